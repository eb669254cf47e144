// The small print of real money: the rules of purchases, the subscription's terms, and the notice of a chargeback.
#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/web.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/notices.h"
#include "game/entry/channel/pay.h"
#include "game/entry/login/login.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/channel.h"

static bool isIos() { return getTargetPlatform() == "ios"; }

// The address is the setting "site_NAME", or by default that page of the game's own site.
static void openPage(const std::string& name) {
    // An empty setting counts as none. For "privacy" it reads "site_privacy", and by default opens
    // "/privacy" under g_site.
    std::string address = qnGameCore::getConfigValue("site_" + name);
    // The language is added as the first parameter, so an address in the settings must not bring a
    // "?" of its own.
    GameCallSDKFunction("openurl", (address.empty() ? g_site + "/" + name : address) + "?lang=" + getLanguageKey());
}

// Joins the texts with line breaks between them and none at the end: three texts get two breaks.
static std::string paragraphs(std::initializer_list<int> texts) {
    std::string all;
    for (int text : texts) all += (all.empty() ? "" : "\n") + getStringTable(text);
    return all;
}

// iOS and OneStore share one text, and the other channels get the second. Both windows below take
// it from here, so they can't disagree.
static int renewalTerms() {
    // "Your subscription renews by itself every month until..."
    return g_Login->channel == EChannelType::onestore || isIos() ? 11736 : 12210;
}

namespace {

// One window serves two texts, the rules of purchases and the renewal terms; the page given to
// refresh() decides.
class tzVipRuleWnd : public qnBaseWnd {
public:
    tzVipRuleWnd() : qnBaseWnd("offers/vip/rule_vip") {}

    void refresh(VipRules page) {
        say("text", page == VipRules::Purchases ? RuleType_Recharge : renewalTerms());
        show("experience", page == VipRules::Purchases);
        // Filled for either page, although "experience" shows only with the purchase rules. The
        // prices come from the table, as no dollars are passed.
        slots("prices").fill(getVipTipRecordList(), [](Panel row, const VipShopRow* goods) {
            row.text("price", storePriceText(goods->goodsId));
            row.text("exp", "+%d", getGoodsVipExp(goods->goodsId));
        });
    }
};

// Shows the terms and starts the purchase, but only after the player has agreed to them.
class tzSubscribeSubWnd : public qnBaseWnd {
public:
    tzSubscribeSubWnd() : qnBaseWnd("offers/vip/subscribe_sub") {
        onTap("cancel", [this] { hide(); });
        onTap("buy", [this] { buy(); });
        onTap("privacy", [] { openPage("privacy"); });
        onTap("terms", [] { openPage(isIos() ? "terms_ios" : "terms"); });
        part<Toggle>("agree").onChange = [this](bool on) { isAgree_ = on; };
    }

    void refresh() {
        say("text", 12014);  // "Terms of purchase..."
        say("renewal", renewalTerms());
        part<ScrollView>("page").scrollTo({}, 0);
        // If the server offers no subscription, the window still opens, with no awards, no price
        // and a plain "Buy" that does nothing.
        slots("awards").fill(goods() ? qnVipShopTable[goods()->GoodsId].awardList : AwardList{});
        std::string price = goods() ? storePriceText(goods()->GoodsId) : "";
        text("price", price);
        text("buy", goods() ? price : getStringTable(10236));  // "Buy"
    }

private:
    // Read anew at each use, because an answer from the server can replace the shop's data while
    // the window is open. Check it before use, as it may be empty.
    static const std::optional<GiftGoods>& goods() { return g_GameData::VipShopInfo->SubscribeInfo.SubscribeGoods; }

    void buy() {
        // The agreement is checked before the goods, so the hint appears even when nothing is on
        // sale.
        if (!isAgree_) return g_Bubble.bubbleInfo(11495);  // "Please read the terms and agree to them first."
        if (!goods()) return;
        qnChannelUtil_Pay::onPay(goods()->GoodsId);
        // Closes as soon as the payment is started, without waiting for its result.
        hide();
    }

    // Follows the toggle; buy() refuses while it is false.
    bool isAgree_ = false;
};

// Shows how much of a chargeback is still to be repaid, and offers goods to repay it with.
class tzVipRefundWnd : public qnBaseWnd {
public:
    tzVipRefundWnd() : qnBaseWnd("offers/vip/vip_refund") {
        // Either event may bring a changed debt. Through refresh() the window then updates its
        // amounts, or closes by itself once the debt is settled.
        for (Event<>* event : {&Event_Update_BaseInfo, &Event_Update_VipShopInfo})
            onEvent(*event, [this] { refresh(); });
    }

    void refresh() {
        auto& debt = g_GameData::VipShopInfo->ChargebackInfo;
        // Covers both a missing debt and one whose state is None; the code below relies on debt
        // being set.
        if (!debt || debt->State == EChargebackState::None) return hide();
        // Danger is the last stage: it changes the look of the window and the choice of
        // paragraphs, while the amounts and the deadline are shown in the same way.
        bool last = debt->State == EChargebackState::Danger;
        state("", last ? "danger" : "");
        // "Last notice", or "Dear player,"; and what follows
        text("text", last ? paragraphs({11102, 11098, 11103, 11104}) : paragraphs({11097, 11098, 11099, 11100, 11101}));
        say("amount", 11092, debt->Repayment, debt->VoidAmount);  // "Still to repay: $%s of $%s"
        auto end = double(debt->ExpireTm);
        say("deadline", 11094,
            SprintfYYYYMMDD(end) + " " + SprintfHHMMSS(end + g_ServerZone));  // "Please repay before %s."
        countdown("time", end, {.text = 11093, .form = getPassTime2});        // "Time left: %s"
        // Repaying is an ordinary purchase of these goods, with no request of its own.
        slots("goods").fill(RepaymentGoods, [](Panel button, int goodsId) {
            button.text("", storePriceText(goodsId));
            button.onTap("", [goodsId] { qnChannelUtil_Pay::onPay(goodsId); });
        });
    }
};

}

void showVipRuleWnd(VipRules page) { openWnd<tzVipRuleWnd>(page); }
void showSubscribeSubWnd() { openWnd<tzSubscribeSubWnd>(); }
void showVipRefundWnd() { openWnd<tzVipRefundWnd>(); }

WINDOW(tzVipRuleWnd, [] { showVipRuleWnd(); })
WINDOW(tzSubscribeSubWnd, showSubscribeSubWnd)
WINDOW(tzVipRefundWnd, [] {
    // Opened this way, the window gets a debt made for the occasion, since without one refresh()
    // would hide it at once. The real debt is kept in own.
    auto& debt = g_GameData::VipShopInfo.edit().ChargebackInfo;
    auto own = std::exchange(debt, ChargebackInfo{.State = EChargebackState::Danger,
                                                  .ExpireTm = serverSecond() + 200000,
                                                  .Repayment = 14.99,
                                                  .VoidAmount = 19.98});
    showVipRefundWnd();
    // Puts the real debt back, so the invented one doesn't stay in the shop's data.
    debt = own;
})
