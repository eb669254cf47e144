/*
 * Opens the menu over the main screen and reports whether its tab deserves a mark. One table
 * serves both: the window turns it into buttons, and anyWay goes through its tests for isMenuNew
 * and isMenuWaiting, which work without the window being open. While the menu is shown, it hides
 * the controls around the city, since it brings its own player panel and money.
 */
#include "game/city/main_screen/menu_wnd.h"

#include "game/battle/results/results.h"
#include "game/city/main_screen/head_panel.h"
#include "game/city/main_screen/main_wnd.h"
#include "game/city/main_screen/ways.h"
#include "game/city/map/marks.h"
#include "game/city/settings/set_wnd.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/web.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/message_box.h"
#include "game/entry/login/login.h"
#include "game/entry/login/notice_wnd.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/introduce.h"
#include "game/heroes/souls/soul_handler.h"
#include "game/heroes/tech/tech_handler.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/modes/campaign/new_function.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/tasks/task_handler.h"
#include "game/offers/vip/vip_handler.h"

namespace Tag = ENewTagType;
namespace Red = ERedPointType;

// An entry added here with a test also marks the menu's tab on the main screens, unless anyWay
// leaves out its id. Entries without tests, such as "community" and "code", never do. The function
// at the end of some entries plays no part in that.
static const Way ways[] = {
    {"operate", showOperateWnd, [] { return g_Self::kOperateHandler->hasActNewTag(); }, point(Red::Operate)},
    {"vip", link("vip"), [] { return g_Self::kNewTagHandler->levelPacks.anyOpen(); }, point(Red::Vip)},
    {"season", link("season"), tag(Tag::Season), point(Red::Season), EFuncType::MonthSeason},
    {"newFunction", showNewFuncListWnd, {}, [] { return g_Self::kNewFunctions->hasNewFuncNotify(); }},
    {"miji", link("miji"), {}, point(Red::Miji), EFuncType::Miji},
    {"handbook", showHandbookWnd, {}, point(Red::Handbook)},
    {"community", showCommunityWnd},
    {"notices", [] { reqNotices(true); }, [] { return g_Login->hasNoticeNewTag(); }},
    {"herosoul", link("herosoul"), [] { return isBuildingNew(EFuncType::HeroSoul); }, point(Red::HeroSoul),
     EFuncType::HeroSoul},
    {"tech", link("tech"), tag(Tag::Tech), point(Red::Tech), EFuncType::Formation},
    {"mowen", link("mowen"), tag(Tag::Mowen), {}, EFuncType::Mowen},
    {"treasure", link("treasure"), tag(Tag::Treasure), point(Red::Treasure), EFuncType::Treasure},
    {"artifact", link("artifact"), tag(Tag::Artifact), point(Red::Artifact), EFuncType::Artifact},
    {"reports", showCombatCollectWnd},
    {"overlord", link("overlord"), tag(Tag::Overlord), point(Red::Overlord)},
    {"holiday", showHolidayWnd, [] { return g_Self::kOperateHandler->holidayRead.hasUnread(); }, point(Red::Holiday)},
    {"voucher", link("vouchershop")},
    {"settings", [] { showSetWnd(ESetTab::Music, true); }},
    {"code", showCodeWnd},
};

namespace {
class tzMenuWnd : public qnBaseWnd {
public:
    tzMenuWnd() : qnBaseWnd("city/menu", {.retain = Retain::Lv3}) {
        showHead(panel("head"));
        money({EMoneyType::Diamond, EMoneyType::Tili});
        showWays(*this, ways);
        // A tap only asks; the community opens from the button of the message box.
        onTap("site", [] {
            // "Meet other players in our community?": "Go"
            showMessageNewBoxWnd(
                getStringTable(13084), "", [] { openCommunity("/community/#/home"); }, getStringTable(10134));
        });
    }
    void refresh() {
        auto& holiday = g_Self::kHolidayHandler;
        auto& celebrated = qnHolidayTable[holiday->getHolidayCsvId()];
        show("holiday", holiday->hasHoliday());
        panel("holiday").text("name", std::string(celebrated.name));
        if (!celebrated.banner.empty()) panel("holiday").picture("banner", celebrated.banner);
        part("reports").grey = isLockNoTip(EFuncType::BattleResult);  // still opens when tapped
        panel("reports").text("name", getFuncNameAndDesc(EFuncType::BattleResult).first);
        panel("overlord").text("name", getFuncNameAndDesc(EFuncType::Overlord).first);
        show("voucher", g_Self::getVipLevel() >= kVipBaseTable->voucherShop.vipOpen);
    }
    void onShow() override {
        reqNotices(false);
        // Done here rather than in showMenuWnd, so that it happens however the menu gets shown.
        setMainUIVisible(false);
    }
    // The counterpart of onShow. Without it the header and the money would stay hidden until the
    // main screen is next shown, because its own updates keep the header's present state.
    void onHide() override { setMainUIVisible(true); }
};
}

// The season and the overlord already have marks on the main screen.
static bool anyWay(std::function<bool()> Way::* mark) {
    // The argument selects which test of each entry to run, isNew or waits. The search ends at the
    // first entry whose test succeeds, so later ones may not be called.
    return std::ranges::any_of(ways, [=](const Way& way) {
        // As a string_view, the id is compared by its characters.
        std::string_view id = way.id;
        // An entry may lack the selected test, and calling an empty std::function throws, so its
        // presence is checked before anything else.
        return way.*mark && id != "season" && id != "overlord" && (way.*mark)();
    });
}
// With a new tag on "tech" alone this is true; with one on "season" alone it is false.
bool isMenuNew() { return anyWay(&Way::isNew); }
// A running holiday is enough by itself, even if the player has read everything about it.
bool isMenuWaiting() { return g_Self::kHolidayHandler->hasHoliday() || anyWay(&Way::waits); }

void showMenuWnd() { openWnd<tzMenuWnd>(); }
WINDOW(tzMenuWnd, [] { showMenuWnd(); })
