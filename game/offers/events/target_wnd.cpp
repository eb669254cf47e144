// The window shared by all events that count something and give an award at each target.
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/common/window/quality.h"
#include "game/offers/draw/bar_wnd.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/events/event_wnd.h"
#include "protocol/bar.h"
#include "protocol/event_messages.h"

using Type = EOperateType;
using State = ECommonState;

namespace {
// Sum and Draws compare the event's count with the target's amount, and Days compares a number of
// days with the target's index. Nothing hides the progress. Draws also caps the number shown and
// lets an unreached row lead to the tavern.
enum class Counts { Sum, Days, Nothing, Draws };  // what a row compares with its target
// Never keeps the list at the top. ToWaiting looks for the first award that can be claimed, and
// ToWaitingOrNext falls back to the first target not reached yet.
enum class Scrolls { Never, ToWaiting, ToWaitingOrNext };

// All that differs between the kinds of event. The function pointers hide which list an event is
// in and which request claims its award, so the window itself handles only TargetEvent.
struct TargetKind {
    int type;
    const TargetEvent* (*find)(const GivenId& uuid);
    const TargetEvent* (*newest)(bool holiday, int type);
    void (*claim)(const GivenId& uuid, int index);
    Counts counts;
    Scrolls scrolls;
    int rowText;                      // filled in with the target
    int headText = 0, countText = 0;  // above the list; 0 for none
};
}

// The list is a template argument, so each list gets a plain function that fits TargetKind::find.
// The event types must derive from TargetEvent for the returned pointer to convert.
template <auto list>
static const TargetEvent* in(const GivenId& uuid) {
    return qnOperateHandler::byActId(list, uuid);
}
// The type is passed on because a list can serve two kinds: BarDrawNormal and BarDrawCountry both
// read BarDrawList.
template <auto list>
static const TargetEvent* newest(bool holiday, int type) {
    return newestRound(list, holiday, type);
}
// Fills the request by position, so each request type used here must begin with the event's id and
// then the target's index.
template <class Req>
static void by(const GivenId& uuid, int index) {
    send(Req{uuid, index});
}

// Gives find, newest and claim in the order of TargetKind's fields. KIND(LoginSum) reads
// LoginSumList and sends GS_Operate_LoginSum_Req, so a new kind needs a list and a request named
// after the same word.
#define KIND(Name) in<&OperateInfo::Name##List>, newest<&OperateInfo::Name##List>, by<GS_Operate_##Name##_Req>
// clang-format off
static const TargetKind kinds[] = {
    {Type::RechargeDaily,       KIND(RechargeDaily),       Counts::Days,    Scrolls::ToWaiting,       11122},
    {Type::RechargeDailySingle, KIND(RechargeDailySingle), Counts::Nothing, Scrolls::ToWaiting,       10521},
    {Type::RechargeSingle,      KIND(RechargeSingle),      Counts::Nothing, Scrolls::ToWaiting,       10520},
    {Type::RechargeDailySum,    KIND(RechargeDailySum),    Counts::Sum,     Scrolls::ToWaiting,       10501, 10501, 11522},
    {Type::RechargeSum,         KIND(RechargeSum),         Counts::Sum,     Scrolls::ToWaitingOrNext, 10505, 10505, 11522},
    {Type::ConsumSum,           KIND(ConsumSum),           Counts::Sum,     Scrolls::ToWaitingOrNext, 10504, 10504, 10502},
    {Type::ConsumDailySum,      KIND(ConsumDailySum),      Counts::Sum,     Scrolls::Never,           10506, 10506, 10502},
    {Type::LoginSum,            KIND(LoginSum),            Counts::Sum,     Scrolls::ToWaiting,       11123, 10503, 10026},
    {Type::BarDrawNormal,       KIND(BarDraw),             Counts::Draws,   Scrolls::Never,           11129, 10511, 10514},
    {Type::BarDrawCountry,      KIND(BarDraw),             Counts::Draws,   Scrolls::Never,           11129, 10513, 10514},
    {Type::CollectHero,         KIND(CollectHero),         Counts::Sum,     Scrolls::ToWaiting,       11143},
};
// clang-format on

static void goDrawing(int type) {
    if (type == Type::BarDrawNormal) return showBarWnd(EBarTab::Normal);
    // Without a Special entry there is no tab to open, so the player gets a message and stays
    // here.
    if (!g_GameData::BarInfo->Special) return g_Bubble.bubbleInfo(10517);  // "No limited recruiting at the moment."
    showBarWnd(EBarTab::Limit, EBarLimitTab::Special);
}

static void showProgress(Panel row, Counts counts, std::int64_t reached, const OperateTarget& target) {
    // In a Days event, Index is the number of days needed and Target the amount in the row's text.
    // A row with Index 3 is therefore measured against 3, whatever its amount.
    std::int64_t need = counts == Counts::Days ? target.Index : target.Target;
    // Twelve draws towards a target of ten read 10/10. The other kinds show the full count, even
    // beyond the target.
    if (counts == Counts::Draws) reached = std::min(reached, need);
    row.show("progress", counts != Counts::Nothing && target.State != State::END);
    row.bar("bar", double(reached), double(need));
    row.text("reached", reached);
    row.text("need", "/%d", need);
    row.part("reached").color = reached >= need ? FONT_COLOR_WHITE : FONT_COLOR_GOLD;
}

// YES means that the award waits to be claimed, and END that it has been taken. Waiting goes first
// in each choice below, so a reached row of a draw event offers the claim and not the way to the
// tavern.
static void showTarget(Panel row, const TargetKind& kind, const GivenId& uuid, const OperateTarget& target) {
    row.root().id = format("target%d", target.Index);
    if (kind.counts == Counts::Days) row.say("desc", kind.rowText, target.Index, target.Target);
    else row.say("desc", kind.rowText, target.Target);
    row.slots("awards").fill(target.AwardList);

    bool draws = kind.counts == Counts::Draws, waits = target.State == State::YES;
    row.state("", waits ? "" : target.State == State::END ? "taken" : draws ? "go" : "notYet");
    row.root().grey = target.State == State::END;
    row.say("get", waits ? 10218 : draws ? 10134 : 11080);  // "Claim", "Go", "Not yet"
    row.badge("get", [waits] { return waits; });
    // The kind can be held by reference, as it lies in the static table. The id and the index are
    // copied, because the event itself may be replaced while the row is on screen.
    row.onTap("get", [=, &kind, index = target.Index] {
        if (waits) kind.claim(uuid, index);
        else if (draws) goDrawing(kind.type);
        else g_Bubble.bubbleInfo(11692);  // "You haven't reached this goal yet."
    });
}

// The index of the target to scroll to, 0 by default.
static int placeToShow(const std::vector<OperateTarget>& targets, Scrolls scrolls) {
    // For the states END, END, YES, NO this gives 2. If the third were END as well,
    // ToWaitingOrNext would give 3 and ToWaiting 0.
    auto found = std::ranges::find(targets, State::YES, &OperateTarget::State);
    if (found == targets.end() && scrolls == Scrolls::ToWaitingOrNext)
        found = std::ranges::find(targets, State::NO, &OperateTarget::State);
    return scrolls == Scrolls::Never || found == targets.end() ? 0 : int(found - targets.begin());
}

// The last, once all are reached.
static std::int64_t nextTarget(const TargetEvent& event) {
    // Relies on the targets being in ascending order. With 100, 500 and 1000, a count of 500 gives
    // 1000, since a target just reached is no longer the next one.
    for (auto& target : event.TargetList)
        if (target.Target > event.Count) return target.Target;
    return event.TargetList.empty() ? 0 : event.TargetList.back().Target;
}

namespace {
// One window serves each kind in the table. It is retained, so refresh may find the kind and id of
// the event shown before.
class tzOperateWnd_Targets : public qnBaseWnd {
public:
    tzOperateWnd_Targets() : qnBaseWnd("offers/events/targets", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
        onEvent(Event_Update_Operate, [this] { fill(); });
    }

    void refresh(int type, GivenId uuid) {
        auto kind = std::ranges::find(kinds, type, &TargetKind::type);
        // A type that has no row in the table can't be shown, so the window hides before kind_ is
        // touched.
        if (kind == std::end(kinds)) return hide();
        // Must run before the two members are overwritten. Another event starts at the top, while
        // reopening the same one keeps the place where the player left the list.
        if (kind != kind_ || uuid != uuid_) list("targets").view.scrollTo(Point{}, 0);
        kind_ = kind;
        uuid_ = std::move(uuid);
        fill();
        // The numbers at hand are shown first, and the request for newer ones follows.
        askForCount();
    }
    void onRestoreRender() override { askForCount(); }  // the player may be back from the tavern

private:
    // The server reports by itself when a target is reached, but not the progress towards it.
    static void askForCount() { send(GS_Operate_Data_Req{}, Quiet{}); }

    void fill() {
        constexpr int RowsInSight = 6;
        // The lookup is repeated at each fill and gives null once the event is over. The newest
        // round of the same type then takes its place, from the plan that holiday_ remembers of
        // the event shown last. Only when there is none either does the window close.
        const TargetEvent* event = kind_->find(uuid_);
        if (!event) event = kind_->newest(holiday_, kind_->type);
        if (!event) return closeOver(*this);
        // After a change of round, the claims and the next lookup must use the new event's id.
        uuid_ = event->BaseInfo.UUID;
        holiday_ = qnOperateHandler::isHoliday(*event);
        g_Self::kOperateHandler->setActRead(*event);
        showEventHead(*this, kind_->type, *event);
        showCount(*event);
        std::int64_t reached = kind_->counts == Counts::Days ? getRechargeDailyDays(*event) : event->Count;
        // The rows get copies of the kind and the id instead of the window's members, which change
        // when another event is opened.
        list("targets").fill(event->TargetList, [reached, kind = kind_, uuid = uuid_](Panel row, auto& target) {
            showTarget(row, *kind, uuid, target);
            showProgress(row, kind->counts, reached, target);
        });
        // Places 0 to 5 are in sight without scrolling, so the list moves only from the seventh
        // row on. This also leaves the player's own position alone when there is nothing to point
        // out.
        if (int place = placeToShow(event->TargetList, kind_->scrolls); place >= RowsInSight)
            list("targets").scrollTo(place);
    }

    void showCount(const TargetEvent& event) {
        bool collects = kind_->type == Type::CollectHero;
        // CollectHero has no headText but still needs the head, for its rarity picture and count.
        // Other kinds without a headText hide it, and their texts are then left unset.
        show("head", collects || kind_->headText);
        show("heading", !collects);
        show("rarity", collects);
        if (collects) {
            // The cast rests on the table above: the row for CollectHero takes its events from
            // CollectHeroList alone.
            int rarity = static_cast<const CollectHeroEvent&>(event).Rarity;
            picture("rarity", format("image/tz_icon/herotag/rarity%d.png", rarity));
            text("count", getStringTable(11140) + std::to_string(event.Count));  // "Collected: "
        } else if (kind_->headText) {
            say("heading", kind_->headText, nextTarget(event));
            say("count", kind_->countText, event.Count);
        }
    }

    // Points into the static table, so it stays valid for as long as the window is retained.
    const TargetKind* kind_ = nullptr;
    GivenId uuid_;
    bool holiday_ = false;
};
}

void showOperateTargetWnd(int type, GivenId uuid) { openWnd<tzOperateWnd_Targets>(type, std::move(uuid)); }
WINDOW(tzOperateWnd_Targets, [] { showOperateTargetWnd(Type::RechargeSum, firstOf(&OperateInfo::RechargeSumList)); })
