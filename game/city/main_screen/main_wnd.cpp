/*
 * Shows the city map with its marks, the player's panel, the entries at the sides and the bottom
 * menu, and lets other code open the window, hide its controls or locate a part. The constructor
 * builds the parts and subscribes to events; onShow brings everything up to date each time the
 * window appears. setUIVisible decides which controls show, combining the caller's wish with the
 * player's level. One-second timers drive the countdowns and the ranking requests.
 */
#include "game/city/main_screen/main_wnd.h"

#include "engine/phone/device.h"
#include "game/city/main_screen/activities.h"
#include "game/city/main_screen/head_panel.h"
#include "game/city/main_screen/peerage.h"
#include "game/city/main_screen/ways.h"
#include "game/city/map/move_notify.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/music_state.h"
#include "game/heroes/bag/item_handler.h"
#include "game/modes/campaign/new_function.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "game/offers/vip/voucher.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_wnd.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/mail/mail_handler.h"
#include "game/social/ranks/ops_rank_handler.h"
#include "game/social/ranks/rank_handler.h"
#include "protocol/error_code.h"
#include "protocol/hero_intro.h"
#include "protocol/login.h"

constexpr int RankSeconds = 300;  // between requests for the rankings, whose leaders earn awards for everybody
// At level 4 both side columns are hidden; at 5 they appear.
constexpr int AllFeatures = 5;    // role level that unlocks the entries at the sides

// Entries are matched to parts of the layout by id. The optional tests after the target tell
// whether something is new and whether something waits, and an empty one never raises its mark.
static const Way ways[] = {
    {"voucher", link("vouchershop"), tag(ENewTagType::VoucherShop)},
    {"rank", link("rank"), tag(ENewTagType::Rank), point(ERedPointType::Rank)},
    {"friend", link("friend"), tag(ENewTagType::Friend), point(ERedPointType::Friend)},
    {"newFunction", showNewFuncListWnd, {}, [] { return g_Self::kNewFunctions->hasNewFuncNotify(); }},
    {"mail", link("mail"), {}, point(ERedPointType::Mail)},
    {"bag", showBagWnd, tag(ENewTagType::BagBox), point(ERedPointType::Bag)},
    {"chat", [] { openChat(); }, {}, point(ERedPointType::Chat)},
    {"operate", showOperateWnd, [] { return g_Self::kOperateHandler->hasActNewTag(); }, point(ERedPointType::Operate)},
    {"holiday", showHolidayWnd, [] { return g_Self::kOperateHandler->holidayRead.hasUnread(); },
     point(ERedPointType::Holiday)},
    {"opsRank", showOpsRankTopWnd},
    {"refund", showVipRefundWnd},
};

constexpr Insets Panels{.left = 104, .top = 130, .right = 104, .bottom = 230};  // the rails, the header and the dock

namespace {
class tzMainWnd : public qnBaseWnd {
public:
    tzMainWnd()
        : qnBaseWnd("city/main", {.modal = false, .full = true, .retain = Retain::Lv3, .back = false, .outside = ""}) {
        map = &part("map").add<CityMap>();
        // Trials have a link of their own here; for other features the unlock table names the
        // target.
        map->onEnterFeature = [](int function) {
            execLink(function == EFuncType::TrialImageFight ? "trial" : qnFunctionUnlockTable[function].linkUrl);
        };
        // Needs the map, so the map has to be added before it.
        marks = &part("marks").add<tzMainMoveNotify>(*map, Panels);
        show("zoom", getTargetPlatform() == "win32");
        onTap("zoomIn", [this] { map->onTestScale(true); });
        onTap("zoomOut", [this] { map->onTestScale(false); });
        showHead(panel("head"));
        money({EMoneyType::Diamond, EMoneyType::Tili});
        showActivities(panel("activities"));
        showPeerage(*this);
        showMainMenu(panel("menuPanel"), EMainMenuTab::Force);
        showWays(*this, ways);
        onEvent(Event_Update_SeasonNewer, [this] { offerSeasonHeroes(); });
        onEvent(Event_Update_Operate, [this] { refreshEvents(); });
        onEvent(Event_Update_Flag, [this] { map->refresh(true); });
        onEvent(Event_Update_Hero, [this] { map->refreshCityHero(); });
        onEvent(Event_FriendRecommend, [this] { map->refreshCityHero(); });
        onEvent(Event_FriendsReferesh, [this] { map->refreshCityHero(); });
        // Passing on the header's present state matters: if the menu has hidden the controls, a
        // new level updates the entries without bringing the controls back over the menu.
        for (auto* event : {&Event_Update_BaseInfo, &Event_GS_Func_UnlockAward_Ack})  // a new level may open entries
            onEvent(*event, [this] { setUIVisible(part("head").visible); });
        everySecond("banners", [this] { refreshTimes(); });
        everySecond("ranks", [this] {
            if (untilRanks-- > 0) return;
            // After a request, 300 ticks only count down and the next one asks again.
            untilRanks = RankSeconds;
            send(GS_Rank_Top_Req{}, Quiet{});
        });
    }

    void onShow() override {
        if (g_MusicState) g_MusicState->randomCityMusic();
        map->onShow();
        map->refreshCityHero();
        marks->onShow();
        send(GS_Intro_HeroDescribe_Req{}, Quiet{});  // for the red points of stories
        refreshEvents();
        // Undoes any earlier hiding. A window that wants the controls hidden must therefore ask
        // for it after this one is shown.
        setUIVisible(true);
        offerSeasonHeroes();
        auto& refund = g_GameData::VipShopInfo->ChargebackInfo;
        // Only the Danger state leads to a logout, and only once the deadline lies in the past:
        // with ExpireTm 1000, nothing happens at 1000, but at 1001 the request goes out. This is
        // tested when the screen is shown, not by the ticking banner.
        if (refund && refund->State == EChargebackState::Danger && refund->ExpireTm < serverNow())
            send(GL_Game_LoginOut_Req{.why = getErrorCodeMap(EErrorCode::AccountLocked)});
    }
    // Renews what may have changed behind another window, without the requests and checks of
    // onShow.
    void onRestoreRender() override {
        map->mapNodeMgr.initNodes();  // a chapter may have been won, or another flag chosen
        if (g_MusicState) g_MusicState->randomCityMusic();
    }
    void setUIVisible(bool visible) {
        for (auto id : {"top", "head", "money"}) show(id, visible);
        for (auto id : {"left", "right"}) show(id, visible && g_Self::getLevel() >= AllFeatures);
        // This entry and the next ignore the argument: one depends on the VIP level, the other on
        // whether a further function is left to unlock.
        show("voucher", g_Self::getVipLevel() >= kVipBaseTable->voucherShop.vipOpen);
        show("newFunction", g_Self::kNewFunctions->getNextFunction());
    }

private:
    void refreshEvents() {
        auto& holiday = g_Self::kHolidayHandler;
        bool newServer = g_Self::kOperateHandler->hasNewServerOperate();
        panel("operate").text("name", getStringTable(newServer ? 13119 : 13120));  // "New server", "Events"
        panel("operate").picture("banner",
                                 newServer ? "image/tz_main/main_banner1.png" : "image/tz_main/main_banner2.png");
        show("holiday", holiday->hasHoliday());
        // The row is read even without a holiday, which does no harm to the display because the
        // entry is hidden then.
        auto& celebrated = qnHolidayTable[holiday->getHolidayCsvId()];
        panel("holiday").text("name", std::string(celebrated.name));
        // A holiday without an icon leaves the banner as it was.
        if (!celebrated.icon.empty()) panel("holiday").picture("banner", celebrated.icon);
    }

    // Sets the countdown even on a hidden entry. With 90 seconds left it shows the time; at 0 or
    // below it says "Ended" instead of counting on.
    void showTime(std::string_view id, bool shown, std::int64_t end) {
        show(id, shown);
        panel(id).show("time");
        double left = secondsUntil(end);
        panel(id).text("time", left > 0 ? getPassTime1(left) : getStringTable(10021));  // "Ended"
    }
    void refreshTimes() {
        showTime("opsRank", g_Self::kOpsRankHandler->isOpen(), g_Self::kOpsRankHandler->getNearSettleTm());
        // A missing record is replaced by a default one, so the lines below need no test for it.
        auto refund = g_GameData::VipShopInfo->ChargebackInfo.value_or(ChargebackInfo{});
        bool danger = refund.State == EChargebackState::Danger,
             warns = danger || refund.State == EChargebackState::Warning;
        // The banner goes away at the deadline itself, in either state.
        showTime("refund", warns && refund.ExpireTm > serverNow(), refund.ExpireTm);
        panel("refund").picture("banner",
                                danger ? "image/tz_main/main_warning2.png" : "image/tz_main/main_warning1.png");
    }

    // The season's heroes are available as long as it runs.
    void offerSeasonHeroes() {
        // This runs at each show and each newcomer update, so without clearing, the same heroes
        // would be added again.
        seasonWays.clear();
        auto offer = [this](int pool) {
            // A mainHero of 0 means that the pool has no hero to offer.
            if (int hero = qnSeasonHeroListTable[pool].mainHero)
                seasonWays.add(EItemGetWayType::GetWay_SeasonHero, {EResourceType::Hero, hero, 1});
        };
        // Two pools can count at once, the running season's first one and the newcomers' one,
        // whose Id is 0 when there is none.
        if (auto pool = g_Self::kSeasonHandler->getSeasonHeroDrawInfo(ESeasonHeroType::First)) offer(pool->Id);
        if (int pool = g_GameData::SeasonNewerInfo->Id) offer(pool);
    }

    // This and marks point to nodes that the constructor adds to the window's parts; nothing here
    // deletes them.
    CityMap* map;
    tzMainMoveNotify* marks;
    PlayerWays seasonWays;
    // Starting at 1, the first tick only counts down and the second sends the first request.
    int untilRanks = 1;
};
}

void showMain() { openWnd<tzMainWnd>(); }
// False also when the window is shown but its root has been hidden.
bool isMainVisible() {
    auto wnd = shownWnd<tzMainWnd>();
    return wnd && wnd->root().visible;
}
// Finds the window by its class name as text, so renaming the class has to include this string.
bool isOnlyMainVisible() { return Windows::alone("tzMainWnd"); }
void setMainUIVisible(bool visible) {
    // Without a main window there is nothing to hide, so callers needn't check.
    if (auto wnd = findWnd<tzMainWnd>()) wnd->setUIVisible(visible);
}
// Gives the centre of a part in screen coordinates, or nothing if the main window doesn't exist.
std::optional<Point> mainPlace(std::string_view part) {
    auto wnd = findWnd<tzMainWnd>();
    return wnd ? std::optional(wnd->part(part).screenRect().center()) : std::nullopt;
}

WINDOW(tzMainWnd, [] { showMain(); })
