/*
 * Fills the column of timed activities on the main screen, with one changing VIP offer. A table
 * describes each activity by its remaining time, its action and its marks; showActivities wires up
 * buttons and marks once, and refresh runs every second to show, hide and count down the entries.
 * The remaining time doubles as visibility: no value hides an entry, zero shows it without a
 * clock. When the column is folded, its unfold button gathers the marks of the entries that allow
 * it.
 */
#include "game/city/main_screen/activities.h"

#include "game/city/main_screen/ways.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/function_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/notices.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/first_weeks/novice_task_handler.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "game/social/bloody_contest/bloody_handler.h"
#include "game/social/ranks/ops_rank_handler.h"
#include "protocol/event_games.h"
#include "protocol/novice_task.h"

using namespace g_Self;

namespace {
// The best VIP offer at the moment
struct VipOffer {
    const char* picture;
    std::string title;
    std::function<void()> open;
    bool common = false;  // everything else is bought; only the shop remains
};
}
// The order is the priority: starter pack, the two cards, level fund, overlord, and the plain shop
// once none of these is left. Nothing is remembered, so each call reflects the latest purchases.
static VipOffer vipOffer() {
    if (!kVipHandler->isNoviceRecharge())
        // "Starter pack"
        return {"image/tz_main/main_lu_vip1.png", getStringTable(11903),
                [] { showNoviceRechargeWnd(mainPlace("vip")); }};
    // One expired card of the two is enough to offer both again.
    if (kVipHandler->isVipCardExpire(EVipCard::Month) || kVipHandler->isVipCardExpire(EVipCard::Week))
        return {"image/tz_main/main_lu_vip2.png", getStringTable(11904), [] { showVipWnd("twoCard"); }};
    if (!kActivityHandler->isZhanlingActive())
        return {"image/tz_main/main_lu_vip3.png", getStringTable(11106), [] { execLink("upgrade"); }};  // "Level fund"
    if (!kOverlordHandler->isOverlordActive())
        return {"image/tz_main/main_lu_vip4.png", getFuncNameAndDesc(EFuncType::Overlord).first,
                [] { execLink("overlord"); }};
    return {"image/tz_main/main_lu_vip.png", getStringTable(13132), [] { execLink("vip"); }, true};  // "Gift packs"
}

// Seconds left; 0 or less: no countdown; none: the activity isn't shown
using Left = std::optional<double>;
// For activities that vanish when their time is up: 5 stays 5, while 0 or less becomes none
// instead of an entry without a clock.
static Left whileLeft(double left) { return left > 0 ? Left(left) : Left(); }

// Has a value in every case, so the season's entry stays visible; a result of 0 only removes the
// clock. The second handler is asked when the first has 0 left.
static Left season() {
    double month = kSeasonHandler->getSeasonLeftTime(ESeasonHeroType::First);
    return month ? month : kSeasonNewerHandler->getSeasonLeftTime();
}
static Left growthGift() {
    auto gifts = kVipHandler->getGrowthGiftList();
    // The clock follows the first gift in the list. Its time isn't passed through whileLeft, so
    // the entry stays as long as the list has a gift.
    return gifts.empty() ? Left() : secondsUntil(gifts.front().ExpireTm);
}
static Left holidayTask() {
    auto event = kOperateHandler->live(g_GameData::OperateInfo->HolidayTaskList);
    return event ? secondsUntil(event->BaseInfo.EndTm) : Left();
}
static bool holidayTaskWaits() {
    auto event = kOperateHandler->live(g_GameData::OperateInfo->HolidayTaskList);
    return event && hasHolidayTaskGift(*event);
}
constexpr double SurveyEnd = 1711054800;  // of March 2024

template <class Kind>
static bool isUnread(const std::vector<Kind>& events) {
    auto event = kOperateHandler->live(events);
    // Read marks go by the event's UUID, so the next event of the same kind counts as new again.
    return event && !kOperateHandler->normalRead.isRead(event->BaseInfo.UUID);
}
// The card may also be on sale during a holiday.
static bool isSuperCardNew() {
    auto& events = g_GameData::OperateInfo->SuperCardList;
    // A regular sale decides alone, even if it has been read. Only without one is the holiday sale
    // looked up, which has its own read marks.
    if (kOperateHandler->live(events)) return isUnread(events);
    auto event = kOperateHandler->live(events, true);
    return event && !kOperateHandler->holidayRead.isRead(event->BaseInfo.UUID);
}

namespace {
struct Activity {
    // Also the name of the entry's panel in the layout, so the two must match.
    const char* id;
    int title;  // 0: as in the layout
    std::function<Left()> left;
    std::function<void()> open;
    // Either may be empty for an activity without that mark; test before calling.
    std::function<bool()> isNew = {}, waits = {};
    bool marksFolded = true;  // also marks the button that unfolds the column
};
}
// Rebate and heirloom have no deadline, so they give 0 while there is something to collect and
// none otherwise. The survey turns a level below 20 into 0 seconds, which whileLeft hides.
static const Activity activities[] = {
    {"season", 13107, season, link("season"), tag(ENewTagType::Season), point(ERedPointType::Season)},
    {"growthGift", 13108, growthGift, [] { showGrowthGiftWnd(mainPlace("growthGift")); },
     [] { return kVipHandler->isAllGrowthNewTag(); }},
    {"superCard", 0, [] { return whileLeft(secondsUntil(kOperateHandler->getSuperCardEndTm())); },
     showOperateSuperCardWnd, isSuperCardNew, [] { return kActivityHandler->hasSuperCardGift(); }},
    {"noviceTask7", 0, [] { return whileLeft(kNoviceTaskHandler->getNoviceTask7LeftTime()); },
     [] { send(GS_NoviceTask7_Data_Req{.open = true}); }, tag(ENewTagType::NoviceTask7),
     point(ERedPointType::NoviceTask7)},
    {"noviceTask14", 0, [] { return whileLeft(kNoviceTaskHandler->getNoviceTask14LeftTime()); },
     [] { send(GS_NoviceTask14_Data_Req{.open = true}); }, tag(ENewTagType::NoviceTask14),
     point(ERedPointType::NoviceTask14)},
    {"bloody", 13109,
     [] { return kBloodyHandler->isBloodyShow() ? secondsUntil(g_GameData::BloodyBaseInfo->SettleTm) : Left(); },
     link("bloody"), [] { return kBloodyHandler->hasBloodyNewTag(); }, point(ERedPointType::Bloody)},
    {"holidayTask", 13110, holidayTask, [] { send(GS_Operate_HolidayTaskData_Req{.open = true}); },
     [] { return isUnread(g_GameData::OperateInfo->HolidayTaskList); }, holidayTaskWaits},
    {"investigation", 13111, [] { return whileLeft(getLevel() >= 20 ? secondsUntil(SurveyEnd) : 0); },
     showInvestigationWnd},
    {"rebate",
     0,
     [] { return kActivityHandler->hasRebateNotify() ? Left(0) : Left(); },
     showRebateWnd,
     {},
     [] { return kActivityHandler->hasRebateNotify(); }},
    {"heirloom",
     0,
     [] { return kOpsRankHandler->hasHeirloom() ? Left(0) : Left(); },
     [] { send(GS_OpenServer_RankHeirloom_Req{}); },
     {},
     [] { return kOpsRankHandler->hasHeirloom(); },
     false},
};

// The member pointer picks which mark to ask for, isNew or waits. An empty function is skipped, as
// calling it would throw.
static bool any(std::function<bool()> Activity::* mark) {
    return std::ranges::any_of(
        activities, [=](auto& activity) { return activity.marksFolded && activity.*mark && (activity.*mark)(); });
}

static void refresh(Panel panel) {
    VipOffer offer = vipOffer();
    panel.panel("vip").text("name", offer.title);
    panel.panel("vip").picture("icon", offer.picture);
    for (auto& activity : activities) {
        Panel entry = panel.panel(activity.id);
        Left left = activity.left();
        entry.show("", left.has_value());
        // An empty optional compares less than any number, so this is false both for none and for
        // 0, and the value below is read only when it exists. With 90 seconds left, entry and
        // clock both show.
        entry.show("time", left > 0);
        if (left > 0) entry.text("time", TimeMainBtn(*left));
    }
}

static void fold(Panel panel, bool away) {
    panel.show("entries", !away);
    panel.show("fold", !away);
    panel.show("unfold", away);
}

void showActivities(Panel panel) {
    // Works out the offer again at the tap, so a purchase since the last refresh can't open an
    // outdated one.
    panel.onTap("vip", [] { vipOffer().open(); });
    // The tag and the badge belong to the shop, so they stay off while a special offer takes its
    // place.
    panel.newTag("vip", [] { return vipOffer().common && kNewTagHandler->levelPacks.anyOpen(); });
    panel.badge("vip", [] { return vipOffer().common && hasRedPoint(ERedPointType::Vip); });
    panel.badge("unfold", [] { return any(&Activity::waits); });
    panel.newTag("unfold", [] { return any(&Activity::isNew); });
    for (auto& activity : activities) {
        // Each activity is handed over as a list of one, with its panel's name, action and marks.
        // The table is static, so its functions outlive the panel.
        showWays(panel, std::array{Way{activity.id, activity.open, activity.isNew, activity.waits}});
        if (activity.title) panel.panel(activity.id).text("name", getStringTable(activity.title));
    }
    panel.lock("season", EFuncType::MonthSeason);
    panel.onTap("fold", [=] { fold(panel, true); });
    panel.onTap("unfold", [=] { fold(panel, false); });
    // Starts unfolded; this also sets which of the two buttons is visible.
    fold(panel, false);
    // Besides moving the clocks, this is what makes entries appear or vanish and swaps the VIP
    // offer while the screen stays open.
    panel.everySecond("activities", [=] { refresh(panel); });
}
