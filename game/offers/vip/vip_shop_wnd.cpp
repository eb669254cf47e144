// The VIP shop: seven pages. The visible one follows the player's data.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/link.h"
#include "game/common/window/money.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/task_row.h"
#include "game/entry/channel/pay.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_pages.h"
#include "game/offers/vip/vip_wnds.h"

using namespace g_Self;

void showVipInfo(Panel strip) {
    constexpr double FullestBar = 99.99;  // per cent
    constexpr int NobleLevel = 10;
    strip.onTap("rule", [] { showVipRuleWnd(); });
    strip.onTap("addExp", [] { showGetWayWnd(EResourceType::Money, EMoneyType::VipExp, 0); });
    // The two taps are set before this return, so they work even while there is no VipExpInfo.
    if (!g_GameData::VipExpInfo) return;
    auto [exp, next] = std::pair(g_GameData::VipExpInfo->VipExp, g_GameData::VipExpInfo->NextExp);
    strip.text("vipLevel", getVipLevel());
    showCappedBar(strip, "vipBar", double(exp), double(next), FullestBar);
    if (getVipLevel() >= getMaxVipLevel()) strip.say("vipExp", 10298);  // "This is the highest level."
    else strip.text("vipExp", "%d/%d", exp, next);
    // Level 9 gets vip_itembg11.png, level 10 and above vip_itembg15.png.
    strip.picture("", format("image/tz_vip/vip_itembg%d.png", getVipLevel() >= NobleLevel ? 15 : 11));
}

namespace {

// The id names the tab's button, and with "_page" added, the panel of its page. Openers and links
// pass the same ids, so renaming one means changing the layout and those callers too.
struct VipTab {
    std::string id;
    void (*fill)(Panel page);  // null: the privileges, which keep a state of their own
    bool (*waits)();
};
// The position here is the tab's index: the constructor hands the ids to tabs() in this order, and
// selectedTab() is used to index this array.
const VipTab Tabs[] = {
    {"rechargeGift", showRechargeGiftPage, [] { return kVipHandler->hasRechargeGiftNotify(); }},
    {"twoCard", showTwoCardPage, [] { return kVipHandler->hasTwoCardNotify(); }},
    {"upgrade", showLevelFundPage, [] { return kActivityHandler->hasZhanlingNotify(); }},
    {"dailyGift", showDailyGiftPage, [] { return kVipHandler->hasDailyPackInfoNotify(); }},
    {"freeGift", showFreeGiftPage, [] { return kVipHandler->hasDailyAwardNotify(); }},
    {"recharge", showRechargePage, [] { return false; }},
    {"vip", nullptr, [] { return kVipHandler->hasLevelPackNotify(); }},
};

// Choosing a tab leads through enter() to fill(), and so does each event below, which refills only
// the page in view. Six pages are plain functions without memory; the privileges have an object
// that must be told when they are left.
class tzVipShopWnd : public qnBaseWnd {
public:
    tzVipShopWnd() : qnBaseWnd("offers/vip/vipshop", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        std::vector<std::string> ids;
        for (const VipTab& tab : Tabs) {
            ids.push_back(tab.id);
            panel(tab.id).badge("icon", tab.waits);
        }
        // This tab can have two marks: the badge for a free pack to claim, and this tag for level
        // packs that are still marked as new.
        panel("vip").newTag("icon", [] { return kNewTagHandler->levelPacks.anyOpen(); });
        tabs(ids, [this](int tab) { enter(Tabs[tab]); });
        showMoney();
        // Closing by the button also announces a shop update, so listeners elsewhere look at the
        // data again. A hide() from another place sends nothing.
        onTap("close", [this] {
            hide();
            Event_Update_VipShopInfo.send();
        });
        for (Event<>* event :
             {&Event_Update_Money, &Event_Update_VipShopInfo, &Event_Update_VipActivity, &Event_Update_Operate,
              &Event_Vip_LevelPack_Ack, &Event_Vip_DailyAward_Ack, &Event_Activity_Ack})
            onEvent(*event, [this] { fill(); });
    }

    // Without a tab, it stays on the last one.
    void refresh(const std::string& tab) { selectTab(tab.empty() && selectedTab() < 0 ? "freeGift" : tab); }
    void refresh(int level, int VipRow::* line) {
        // A refresh that nobody asked for must not pull the player away from his page, so it only
        // refills that one.
        if (isUnasked()) return fill();
        // The tab is selected before turnTo, so that the level and line asked for are applied
        // last, to a page that is already open.
        selectTab("vip");
        privileges_.turnTo(level, line);
    }

    void onShow() override { qnChannelUtil_Pay::verifyLocalPurchaseCache(); }
    // Hiding the window doesn't go through enter(), so the privileges are closed here as well.
    void onHide() override { privileges_.onTabClose(); }

private:
    // Everywhere else the diamonds lead to this shop, so here they only explain themselves.
    void showMoney() {
        // Diamond comes first in the list, yet its panel is taken from the end of the children.
        // This depends on the order in which money() adds them.
        Panel diamonds(*money({EMoneyType::Diamond, EMoneyType::Voucher}).children().back());
        diamonds.show("add", false);
        diamonds.onTap("", [] { showAwardTip(EResourceType::Money, EMoneyType::Diamond); });
    }

    void enter(const VipTab& chosen) {
        // Tabs are told apart by address, so `chosen` must refer to an element of Tabs and not to
        // a copy.
        for (const VipTab& tab : Tabs) picture(tab.id, &tab == &chosen ? "ui/menu_on" : "vip/tab");
        // This runs on each move to one of the other pages, even if the privileges weren't open
        // before.
        if (chosen.fill) privileges_.onTabClose();
        fill();
    }

    void fill() {
        // Events can come before a tab has been selected; the index is negative then and must not
        // reach Tabs.
        if (selectedTab() < 0) return;
        const VipTab& tab = Tabs[selectedTab()];
        if (tab.fill) tab.fill(panel(tab.id + "_page"));
        else privileges_.refresh();
    }

    // Initialised after the base class has been constructed with the layout, which panel() needs,
    // and before the constructor's body, where selecting a tab may use it.
    tzVipShop_VipTequan privileges_{panel("vip_page")};
};

}

// The && chain registers the openers in order, and goes on only while by() returns true. The
// recharge opener goes through showVipWnd, so all three share one window; the arguments choose
// between its two refresh() methods.
static const bool opens = showVipWnd.by([](std::string tab) { openWnd<tzVipShopWnd>(tab); }) &&
                          showRechargeWnd.by([] { showVipWnd("recharge"); }) &&
                          showVipLevelWnd.by([](int level, int VipRow::* line) { openWnd<tzVipShopWnd>(level, line); });
// The link's page serves as the tab id, so it has to be one of those in Tabs.
LINK(vip) { showVipWnd(page); }
LINK(voucher) {  // premium points, not the diamonds that they buy on the same page
    showRechargeWnd();
    // The window is looked up after it has been asked for. If it isn't there, the link ends
    // without moving to the points.
    if (auto* shop = findWnd<tzVipShopWnd>()) goToPoints(shop->panel("recharge_page"));
}

// The tab is named because an empty one would leave an open shop on its last page.
WINDOW(tzVipShopWnd, [] { showVipWnd("freeGift"); })
WINDOW(tzVipShopWnd__RechargeGift, [] { showVipWnd("rechargeGift"); })
WINDOW(tzVipShopWnd__TwoCard, [] { showVipWnd("twoCard"); })
WINDOW(tzVipShopWnd__Upgrade, [] { showVipWnd("upgrade"); })
WINDOW(tzVipShopWnd__DailyGift, [] { showVipWnd("dailyGift"); })
WINDOW(tzVipShopWnd__Recharge, [] { showRechargeWnd(); })
WINDOW(tzVipShopWnd__Privileges, [] { showVipLevelWnd(getVipLevel(), &VipRow::arenaBuy); })
