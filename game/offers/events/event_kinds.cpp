/*
 * Turns events, the mine and the activities into tabs, and answers the tabs' questions through one
 * table of functions. eventTabs walks the table in order and gives each tab a pointer to its row;
 * the methods of EventTab go through that pointer. A tab holds a copy of the event's dates and id,
 * not the event itself, so it can outlive a change of the lists. For that reason runs is asked
 * before any other question: the others may rely on the event being there.
 */
#include "game/offers/events/event_kinds.h"

#include "game/common/foundation/message.h"
#include "game/common/text/formats.h"
#include "game/common/window/link.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/mine/endless_mine_handler.h"

using g_Self::kActivityHandler;
using g_Self::kOperateHandler;
using Events = qnOperateHandler;
using Type = EOperateType;
using Tabs = std::vector<EventTab>;

// One row of the table, with all that a hub needs to know about a kind of event. The functions are
// kept for the whole run of the program and look up the current data at each call.
struct EventKind {
    using Question = std::function<bool(const EventTab&)>;
    // Leaves kind and holiday unset in its tabs; eventTabs fills them in.
    std::function<Tabs(bool holiday)> tabs;
    Question runs;  // whether the event still runs
    // Like isNew and open, asked only after runs has returned true. The lists depend on this,
    // since they dereference the event without a test.
    Question waits;
    std::function<void(const EventTab&)> open;
    Question isNew;
};

// Each hub has its own record of read events. A tab without an id never counts as unread, such as
// the one for a super card that the player already owns.
static bool isUnread(const EventTab& tab) {
    auto& read = tab.holiday ? kOperateHandler->holidayRead : kOperateHandler->normalRead;
    return !tab.base.UUID.empty() && !read.isRead(tab.base.UUID);
}

// --- Events in lists

namespace {
struct Listing {
    // Counted by the type of the tab, not by list, so events of one list that get different types
    // are numbered separately.
    bool numbered = true;  // numerals for events of the same type
    bool onlyFirst = false;
};
}

static void number(Tabs& tabs) {
    // Two passes are needed, because a numeral depends on the total. With three tabs of a type,
    // getOperateTitleRoman gets (3, 0), (3, 1) and (3, 2); a single tab gets no suffix.
    std::map<int, int> all, before;
    for (auto& tab : tabs) ++all[tab.type];
    for (auto& tab : tabs)
        if (all[tab.type] > 1) tab.suffix = getOperateTitleRoman(all[tab.type], before[tab.type]++);
}

template <class Kind>
static Tabs tabsOf(EventList<Kind> list, int type, bool holiday, Listing listing) {
    Tabs tabs;
    auto& events = *g_GameData::OperateInfo.*list;
    // place is the index in the full list, not among the live events. If the first of three isn't
    // live, the two tabs get places 1 and 2, which is where eventOf looks for them.
    for (std::size_t place = 0; place < events.size(); ++place)
        if (const Kind& event = events[place]; Events::isLive(event, holiday))
            tabs.push_back({.type = faceOf(event, type), .base = event.BaseInfo, .place = place});
    // Numbering comes before the cut, so the numerals count all live events and not just the one
    // that onlyFirst keeps.
    if (listing.numbered) number(tabs);
    if (listing.onlyFirst && tabs.size() > 1) tabs.resize(1);
    return tabs;
}

// The tab's event, or null once it is over. It is mostly still where it was: searching for each would take long.
template <class Kind>
static const Kind* eventOf(EventList<Kind> list, const EventTab& tab) {
    auto& events = *g_GameData::OperateInfo.*list;
    // place is only a hint: the size is tested because the list may be shorter now, and the id
    // because another event may have moved there. If the id still fits, the dates alone decide,
    // without a search.
    if (tab.place < events.size() && events[tab.place].BaseInfo.UUID == tab.base.UUID)
        return Events::isShowTime(events[tab.place].BaseInfo) ? &events[tab.place] : nullptr;
    // The list has changed since the tab was made. If an earlier event was removed, a tab with
    // place 2 finds its event here at place 1.
    return Events::byActId(list, tab.base.UUID);
}

// Builds a row for events kept in a list. The lambdas capture by value, since they outlive this
// call. The list is a pointer to a member, so each question reads the current OperateInfo. hasGift
// gets the event itself and needs no test for null, as runs has already found it.
template <class Kind, class Rule>
static EventKind listed(int type, EventList<Kind> list, Rule hasGift, EventOpener show, Listing listing = {}) {
    return {.tabs = [=](bool holiday) { return tabsOf(list, type, holiday, listing); },
            .runs = [=](const EventTab& tab) { return eventOf(list, tab) != nullptr; },
            .waits = [=](const EventTab& tab) { return hasGift(*eventOf(list, tab)); },
            .open = [show](const EventTab& tab) { show(tab.base.UUID); },
            .isNew = isUnread};
}

// Kinds that share the target window. That window wants the type as well as the id, which an
// EventOpener can't pass, so open is replaced and the null opener is never called. It gets the
// tab's type, the one that faceOf chose.
template <class Kind>
static EventKind withTargets(int type, EventList<Kind> list) {
    EventKind kind = listed(type, list, hasTargetGift, nullptr);
    kind.open = [](const EventTab& tab) { showOperateTargetWnd(tab.type, tab.base.UUID); };
    return kind;
}

// For kinds with nothing to claim, so their tabs never show a point. It takes the common
// OperateEvent and thus fits lists of different kinds.
static bool never(const OperateEvent&) { return false; }
// Asks by hub rather than by event: only whether the event is a holiday one reaches the handler.
static bool hasTimeHeroGift(const OperateEvent& event) {
    return kOperateHandler->hasLimitTimeHeroGift(Events::isHoliday(event));
}

// --- Single events

// The tab belongs to the event that sells the card, or else to the card that the player owns.
static EventKind superCard() {
    // Being constexpr, it can be used in the lambdas below without a capture.
    constexpr auto list = &OperateInfo::SuperCardList;
    auto tabs = [](bool holiday) {
        Tabs tabs = tabsOf(list, Type::SuperCard, holiday, {.onlyFirst = true});
        // With no sale running, the owned card supplies a tab with just an end date. Its empty id
        // keeps it from counting as unread, and open then finds no event to mark as read.
        if (tabs.empty() && kActivityHandler->hasSuperCard())
            tabs.push_back({.type = Type::SuperCard, .base = {.EndTm = g_GameData::ActivityInfo->SuperCard->EndTm}});
        return tabs;
    };
    return {.tabs = tabs,
            .runs = [](auto& tab) { return Events::byActId(list, tab.base.UUID) || kActivityHandler->hasSuperCard(); },
            .waits = [](auto&) { return kActivityHandler->hasSuperCardGift(); },
            .open =
                [](const EventTab& tab) {
                    // Only a card on sale has an event to mark; the window opens in either case.
                    if (auto* event = Events::byActId(list, tab.base.UUID)) kOperateHandler->setActRead(*event);
                    showOperateSuperCardWnd();
                },
            .isNew = isUnread};
}

static EventKind mergeBoard() {
    // There is at most one such event, and it may be absent, so it is tested before being
    // dereferenced.
    auto tabs = [](bool holiday) {
        auto& event = g_GameData::OperateInfo->FusionInfo;
        return event && Events::isLive(*event, holiday) ? Tabs{{.type = Type::Fusion, .base = event->BaseInfo}}
                                                        : Tabs{};
    };
    return {.tabs = tabs,
            .runs =
                [=](auto& tab) {
                    // Builds the tabs again and looks for the same id. A tab is therefore over
                    // when its event has ended, has gone or has been replaced by one with another
                    // id. This needs the tab's holiday flag, which eventTabs sets.
                    return std::ranges::count(tabs(tab.holiday), tab.base.UUID,
                                              [](auto& now) { return now.base.UUID; }) > 0;
                },
            .waits = [](auto& tab) { return hasFusionGift(tab.holiday); },
            .open = [](auto&) { execLink("fusion"); },
            .isNew = isUnread};
}

static EventKind mine() {
    // Read anew for each list of tabs, so changed dates show up at the next fill. There is no id,
    // so isNew asks the mine's handler instead of isUnread.
    auto dates = [] {
        return OperateBaseInfo{.StartTm = g_GameData::EndlessMineBaseInfo->StartTm,
                               .EndTm = g_GameData::EndlessMineBaseInfo->EndTm};
    };
    auto tabs = [=](bool holiday) {
        return !holiday && Events::isShowTime(dates()) ? Tabs{{.type = Type::EndlessMine, .base = dates()}} : Tabs{};
    };
    // runs uses the dates copied into the tab, not the current ones.
    return {.tabs = tabs,
            .runs = [](auto& tab) { return Events::isShowTime(tab.base); },
            .waits = [](auto&) { return g_Self::kEndlessMineHandler->hasRedPoint(); },
            .open = [](auto&) { g_Self::kEndlessMineHandler->openEndlessMine(); },
            .isNew = [](auto&) { return g_Self::kEndlessMineHandler->hasEndlessMineNewTag(); }};
}

using Activities = qnActivityHandler;
using AboutActivity = bool (Activities::*)() const;
// A null pointer to member stands for no condition. It is allowed for isShown only; waits is
// invoked without a test.
constexpr AboutActivity Always = nullptr;

// Builds a row for an activity, which appears in the normal hub alone. Its tab has neither id nor
// end, so there is no countdown, and runs is always true: once isShown turns false, the tab goes
// at the next fill. A newTag of 0 means that it is never marked as new.
static EventKind activity(int type, AboutActivity isShown, AboutActivity waits, std::function<void()> open,
                          int newTag = 0) {
    // The handler is fetched when a question is asked, not when the table is built during static
    // initialisation. std::invoke needs the plain pointer that operator-> returns.
    auto ask = [](AboutActivity question) { return std::invoke(question, kActivityHandler.operator->()); };
    auto tabs = [=](bool holiday) { return !holiday && (!isShown || ask(isShown)) ? Tabs{{.type = type}} : Tabs{}; };
    return {.tabs = tabs,
            .runs = [](auto&) { return true; },
            .waits = [=](auto&) { return ask(waits); },
            .open = [=](auto&) { open(); },
            .isNew = [=](auto&) { return newTag && g_Self::kNewTagHandler->isNewTag(newTag); }};
}

// Tapping the deposit tab opens no window here; it only sends this request.
static void askForDeposit() { send(GS_Activity_DepositData_Req{}); }

// --- The table

using Lists = OperateInfo;
// clang-format off
static const EventKind kinds[] = {
    withTargets(Type::RechargeDaily,       &Lists::RechargeDailyList),
    withTargets(Type::RechargeDailySingle, &Lists::RechargeDailySingleList),
    withTargets(Type::RechargeDailySum,    &Lists::RechargeDailySumList),
    withTargets(Type::RechargeSingle,      &Lists::RechargeSingleList),
    withTargets(Type::RechargeSum,         &Lists::RechargeSumList),
    withTargets(Type::ConsumDailySum,      &Lists::ConsumDailySumList),
    withTargets(Type::ConsumSum,           &Lists::ConsumSumList),
    listed(Type::LimitTimeHero,     &Lists::LimitTimeHeroList,     hasTimeHeroGift,         showOperateLimitHeroWnd,
           {.numbered = false, .onlyFirst = true}),
    listed(Type::LimitTimeShop,     &Lists::LimitTimeShopList,     never,                   showOperateTimeShopWnd),
    listed(Type::LimitVipHero,      &Lists::LimitVipHeroList,      hasLuckyDrawGift,        showOperateVipHeroWnd),
    listed(Type::LimitTimeRoulette, &Lists::LimitTimeRouletteList, hasLuckyDrawGift,        showTimeRouletteWnd),
    withTargets(Type::LoginSum,     &Lists::LoginSumList),
    listed(Type::DailyActive,       &Lists::DailyActiveList,       hasDailyActivieGift,     showOperateDailyActiveWnd),
    withTargets(Type::BarDrawNormal, &Lists::BarDrawList),
    listed(Type::DoubleDropForce,   &Lists::DoubleDropList,        never,                   showOperateDoubleDropWnd,
           {.numbered = false}),
    listed(Type::PropsExchange,     &Lists::PropsExchangeList,     hasExchangeGift,         showOperateExchangeWnd),
    listed(Type::ScratchCard,       &Lists::ScratchCardList,       hasScratchCardGift,      showOperateScratchWnd),
    listed(Type::JiZi,              &Lists::JiZiList,              hasJiZiGift,             showOperateJiZiWnd),
    withTargets(Type::CollectHero,  &Lists::CollectHeroList),
    listed(Type::CipherBox,         &Lists::CipherBoxList,         hasCipherBoxGift,        showOperateCipherBoxWnd),
    superCard(),
    listed(Type::LimitTimeCatcher,  &Lists::LimitTimeCatcherList,  hasCatcherCoin,          showOperateTimeCatcherWnd),
    listed(Type::BarrageCmd,        &Lists::BarrageCmdList,        never,                   showOperateRedBagWnd),
    listed(Type::PrayLantern,       &Lists::PrayLanternList,       hasPrayLanternGift,      showOperatePrayLanternWnd),
    listed(Type::ResourceExchange,  &Lists::ResourceExchangeList,  hasResourceExchangeGift, showOperateResourceExchangeWnd),
    listed(Type::HolidayTask,       &Lists::HolidayTaskList,       hasHolidayTaskGift,      showHolidayTaskWnd),
    mergeBoard(),
    mine(),
    listed(Type::InfiniteGift,      &Lists::InfiniteGiftList,      hasInfiniteGift,         showOperateInfiniteGiftWnd),
    activity(Type::LoginAward,   &Activities::isNoviceLoginOpen,  &Activities::getNoviceLoginNotify,  showLoginAwardWnd),
    activity(Type::DailySign,    Always,                          &Activities::hasSignNotify,         showActivitySignWnd),
    activity(Type::LuckyDiamond, &Activities::isLuckyDiamondShow, &Activities::hasLuckyDiamondNotify, showActivityLuckyDiamondWnd),
    activity(Type::DailyTili,    Always,                          &Activities::hasTiliNotify,         showActivityTiliWnd),
    activity(Type::Deposit,      &Activities::isDepositShow,      &Activities::hasDepositNotify,      askForDeposit,
             ENewTagType::Deposit),
};
// clang-format on

Tabs eventTabs(bool holiday) {
    // The order of the table is the order in the hub, and within a kind the order of its tabs
    // function is kept.
    Tabs all;
    for (const EventKind& kind : kinds)
        for (EventTab& tab : kind.tabs(holiday)) {
            // Points into the static table, which never moves, so copies of the tab stay valid.
            // Until this is set, none of the tab's questions may be asked, as they go through
            // kind.
            tab.kind = &kind;
            tab.holiday = holiday;
            all.push_back(std::move(tab));
        }
    return all;
}

// The order matters: isNew may still find an ended event unread, and runs keeps it from being
// shown as new.
bool EventTab::isNew() const { return kind->runs(*this) && kind->isNew(*this); }
bool EventTab::waits() const { return kind->runs(*this) && kind->waits(*this); }

// A super card's end comes from the handler, whatever dates its tab has. For other types, 0 means
// no end.
double EventTab::endTm() const {
    return type == Type::SuperCard ? kOperateHandler->getSuperCardEndTm() : double(base.EndTm);
}

void EventTab::open() const {
    // Asked again at the tap, because the event may have ended since the tabs were filled.
    if (!kind->runs(*this)) return g_Bubble.bubbleInfo(10454);  // "This event is over."
    kind->open(*this);
}
