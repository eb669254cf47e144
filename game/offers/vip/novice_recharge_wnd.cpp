// The newcomer's offer: bought once, it gives awards on three days, with a tab for each.
#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/entry/channel/pay.h"
#include "game/offers/vip/offer_wnd.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_handler.h"
#include "game/offers/vip/vip_wnds.h"
#include "protocol/vip_messages.h"

using namespace g_Self;

constexpr int Caesar = 1001;
constexpr int Days = 3;

// Without data from the handler this gives a default offer, so callers need no null check.
static RechargeOffer progress() {
    auto* offer = kVipHandler->getNoviceRechargeData();
    return offer ? *offer : RechargeOffer{};
}

// Count is the number of days already claimed, so just the day after them can wait: with a Count
// of 1, that is day 2.
static bool waits(int day) { return progress().waits() && day == progress().Count + 1; }

namespace {

// Keeps no copy of the offer's progress; each check asks the handler again. After an update it is
// therefore enough to show the selected tab once more.
class tzNoviceRechargeWnd : public OfferWnd {
public:
    tzNoviceRechargeWnd() : OfferWnd("offers/vip/novicerecharge", {.outside = ""}) {
        say("title", 11903);  // "Starter pack"
        part<qnHeroAvatar>("hero").refresh(Caesar);
        // Tabs count from 0, days from 1.
        tabRow("days", [this](int tab) { fill(tab + 1); });
        for (int day = 1; day <= Days; ++day)
            text(format("days%d", day), getStringTable(11444, getNumberBig(day)));  // "Day %s"
        onTap("rule", [] { showVipRuleWnd(); });
        onTap("close", [this] { progress().isBought() ? hide() : flyAway(); });
        onTap("recharge", [this] { progress().isBought() ? claim() : buy(); });
        onEvent(Event_Update_VipShopInfo, [this] {
            // Without a place, flyAway() merely hides the window, so after an update of the shop
            // it no longer flies into its button.
            place_ = {};
            showTab(panel("days").selectedTab());
        });
        // buy() disables the button to stop a second tap. It comes back when the payment fails or
        // reaches the store, or when fill() runs again.
        onEvent(Event_Pay_Failed, [this] { enable("recharge"); });
        onEvent(Event_Pay_AtStore, [this] { enable("recharge"); });
    }

    void refresh(std::optional<Point> place) {
        place_ = place;
        kVipHandler->firstNoviceRecharge = false;
        // Opens at the next unclaimed day: a Count of 1 gives tab 1, which is day 2. Once all
        // three are claimed it keeps the selected tab, with 0 as the lowest.
        showTab(progress().Count < Days ? progress().Count : std::max(0, panel("days").selectedTab()));
    }

    void onShow() override {
        OfferWnd::onShow();
        part<qnHeroAvatar>("hero").playShowOrWinAnimation();
        g_Audio->playSound(qnHeroAvatarTable[Caesar].voice(ETalkType::Introduce));
    }

private:
    Button& button() const { return part<Button>("recharge"); }

    void showTab(int tab) {
        // fill() returns before it sets the shade if the offer isn't bought, so the shade is
        // cleared here.
        button().grey = false;
        show("rule", !progress().isBought());
        for (int day = 1; day <= Days; ++day) badge(format("days%d", day), [day] { return waits(day); });
        // Selecting the tab is what leads to fill(), through the callback of the tab row.
        panel("days").selectTab(tab);
    }

    void fill(int day) {
        auto& days = kVipBaseTable->noviceGoods.dayAwardList;
        bool claimed = progress().isBought() && day <= progress().Count;
        // A day beyond the table's list shows no awards.
        slots("awards").fill(day <= std::ssize(days) ? days[day - 1] : AwardList{}, [=](Panel slot, auto& award) {
            slot.item("award").refreshAward(award, {.name = false, .effect = award.Type == EResourceType::Hero});
            slot.state("", claimed ? "taken" : "");
        });
        button().setEnabled(true);
        picture("recharge", progress().isBought() ? "ui/button_green" : "ui/button_orange");
        badge("recharge", [day] { return waits(day); });
        // The returns below leave this at 0, so that claim() isn't held back by the time of a day
        // selected earlier.
        opensAt_ = 0;
        countdown("recharge", 0);
        if (!progress().isBought()) return showPrice();
        button().grey = claimed;
        if (claimed || waits(day)) return say("recharge", claimed ? 10213 : 10218);  // "Claimed", "Claim"
        // If today's award is taken, the next day to claim opens tomorrow; otherwise that one
        // still waits today and the one after it opens tomorrow. With a Count of 1 and TodayState
        // set, day 2 opens at the next refresh and day 3 a day later. With a Count of 0 and
        // TodayState unset, day 1 waits and day 2 opens at the refresh.
        int tomorrow = progress().Count + (progress().TodayState ? 1 : 2);
        opensAt_ = serverNow() + kTimeHandler->getRefreshLeft() + (day == tomorrow ? 0 : SecondsOfADay);
        countdown("recharge", opensAt_, {.form = SprintfHHMMSSNo24});
    }

    void showPrice() {
        auto* goods = kVipHandler->getNoviceShop();
        // Without the server's goods no price is passed on, and storePriceText() takes the
        // table's.
        text("recharge",
             storePriceText(kVipBaseTable->noviceGoods.goodsId, goods ? std::optional(goods->Price) : std::nullopt));
    }

    void buy() {
        enable("recharge", false);
        qnChannelUtil_Pay::onPay(kVipBaseTable->noviceGoods.goodsId);
    }

    // Grey means that the day is already claimed, and a later opensAt_ that its countdown still
    // runs. The request names no day.
    void claim() {
        if (!button().grey && opensAt_ <= serverNow()) send(GS_VipShop_NoviceRecharge_Req{});
    }

    double opensAt_ = 0;  // when the selected day opens
};

}

void showNoviceRechargeWnd(std::optional<Point> place) { openWnd<tzNoviceRechargeWnd>(place); }

WINDOW(tzNoviceRechargeWnd, [] { showNoviceRechargeWnd(); })
