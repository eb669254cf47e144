// The four shops, each with its shelves and its next spending target, and the list of all targets.
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/offers/shops/buy_confirm.h"
#include "game/offers/shops/goods_cell.h"
#include "game/offers/shops/shop_handler.h"

using namespace g_Self;

// A shop without a case of its own, such as Shop1, shows diamonds.
static std::vector<int> moneysOf(int shop) {
    switch (shop) {
        case EShopType::Shop2: return {EMoneyType::HeroSoul, EMoneyType::EquipSoul};
        case EShopType::Shop3: return {EMoneyType::Arena};
        case EShopType::Shop4: return {EMoneyType::Bgz};
    }
    return {EMoneyType::Diamond};
}

static int newTagOf(int shop) { return ENewTagType::Shop + shop - 1; }
static std::string tabOf(int shop) { return format("shop%d", shop); }

// The tap handler keeps a reference to `target`, so callers must pass a row that outlives the
// panel, such as one that targetsOfShop points to, and not a local copy.
static void showClaim(Panel place, const ShopTargetRow& target) {
    int state = kShopHandler->stateOf(target);
    place.slots("awards").fill(target.awardList);
    place.claim("get", state, [&target] { send(GS_Shop_TargetAward_Req{target.shopType, target.target}); });
    place.panel("get").badge("button", [state] { return state == ECommonState::YES; });
}

static void showTargetRow(Panel row, const ShopTargetRow* target) {
    auto* shop = kShopHandler->getShopData(target->shopType);
    // Until the shop is loaded, its targets are listed with nothing spent.
    std::int64_t spent = shop ? shop->TargetCount : 0;
    row.say("desc", 11714, target->target, getAwardName(EResourceType::Money, target->moneyType));  // "Spend %s %s"
    row.text("progress", "%s/%s", formatMoney2(spent), formatMoney2(target->target));
    row.bar("bar", double(spent), target->target);
    row.state("", spent >= target->target ? "reached" : "");
    showClaim(row, *target);
}

static void buy(int shop, const ShopSlot& slot) {
    // Sold-out goods stay tappable and answer with a bubble; the confirmation never opens for
    // them.
    if (slot.soldOut()) return g_Bubble.bubbleInfo(11590);  // "Sold out"
    // Nothing is sent here. The request goes out when the confirmation calls `buy` with the chosen
    // count, by which time `slot` may be gone, so the handler holds a copy of the index.
    showShopBuyConfirm({.goods = slot.Goods,
                        .moneyType = slot.MoneyType,
                        .price = slot.Price,
                        .limit = slot.Limit,
                        .bought = slot.Count,
                        .answered = &Event_Update_ShopDetail,
                        .buy = [shop, index = slot.Index](int count) { send(GS_Shop_Buy_Req{shop, index, count}); }});
}

namespace {

// Lists all targets of one shop and scrolls to the next one to reach or claim. The shop is
// remembered in shop_, because Event_Update_ShopDetail carries none and the refresh after a claim
// has to show the same list.
class tzShopTargetWnd : public qnBaseWnd {
public:
    tzShopTargetWnd() : qnBaseWnd("offers/shops/shop_target", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond});
        onEvent(Event_Update_ShopDetail, [this] { refresh(shop_); });
    }
    void refresh(int shop) {
        shop_ = shop;
        auto& targets = targetsOfShop[shop];
        auto next = std::ranges::find(targets, kShopHandler->getTargetRecord(shop));
        list("targets").fill(targets, showTargetRow);
        // Once all targets are claimed, getTargetRecord gives the last one, whose state is END,
        // and the list isn't moved. With the first two of five claimed, it scrolls to index 2.
        if (next != targets.end() && kShopHandler->stateOf(**next) != ECommonState::END)
            list("targets").scrollTo(int(next - targets.begin()));
    }

private:
    int shop_ = EShopType::Shop1;
};

// Shows one shop at a time. Choosing a tab runs enterShop, which requests missing goods and fills
// the window with what is there; the events of the handler then fill it again. Tabs count from 0
// but shop types from 1, hence the conversions by one.
class tzShopWnd : public qnBaseWnd {
public:
    tzShopWnd()
        : qnBaseWnd("offers/shops/shop",
                    {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Shop}) {
        tabs(
            {"shop1", "shop2", "shop3", "shop4"}, [this](int) { enterShop(); },
            [](int tab) { return tab == 0 || !isLockAndTip(shopFunction(tab + 1)); });
        for (auto way : {"targets", "ringButton"}) onTap(way, [this] { openWnd<tzShopTargetWnd>(shop()); });
        for (Event<>* event : {&Event_Update_Shop, &Event_Update_ShopDetail}) onEvent(*event, [this] { fill(); });
    }

    void refresh(int shop, const AwardInfo& need) {
        // Has to be set before a tab is selected, since entering the shop fills the list and looks
        // for the wanted goods.
        need_ = need;
        selectTab(shop - 1);
        // Covers a shop whose tab was refused, for instance because its function is locked.
        if (selectedTab() < 0) selectTab(0);
        for (int one : AllShops) show(tabOf(one), !isLockNoTip(shopFunction(one)));
        // With a single unlocked shop there is nothing to switch between, so the whole bar goes.
        show("tabs", std::ranges::count_if(AllShops, [](int one) { return !isLockNoTip(shopFunction(one)); }) > 1);
    }

private:
    int shop() const { return selectedTab() + 1; }
    bool isWanted(const ShopSlot& slot) const { return slot.Goods.Type == need_.Type && slot.Goods.Id == need_.Id; }

    void enterShop() {
        // The amounts of two shops aren't comparable. Without this, moving from a shop with 30
        // spent to one with 80 would play the animation for growth.
        lastSpent_.reset();
        // Goods that are already loaded are shown without asking again. Otherwise the list stays
        // empty until the ack adds the shop and Event_Update_Shop fills it.
        if (!kShopHandler->getShopData(shop())) send(GS_Shop_Data_Req{shop()});
        kNewTagHandler->setSeen(newTagOf(shop()));
        money(moneysOf(shop()));
        picture("awning", format("shop/awning/%d", shop()));
        // Comes before fill, which may scroll on to the wanted goods; the other way round, that
        // position would be lost.
        list("goods").scrollTo(0);
        fill();
    }

    // Runs on entering a shop and after each update. It sets the marks of all tabs, not just the
    // selected one, because an update can concern another shop.
    void fill() {
        for (int one : AllShops) {
            badge(tabOf(one), [one] { return kShopHandler->hasShopNotifyByType(one); });
            newTag(tabOf(one), [one] { return one != EShopType::Shop1 && kNewTagHandler->isNewTag(newTagOf(one)); });
        }
        auto slots = kShopHandler->getShopListByType(shop());
        list("goods").fill(slots, [this, shop = shop()](Panel cell, auto& slot) { showGoods(cell, shop, slot); });
        auto wanted = std::ranges::find_if(slots, [this](auto& slot) { return isWanted(slot); });
        // need_ isn't cleared, so each fill that finds the wanted goods scrolls to them.
        if (wanted != slots.end()) list("goods").scrollTo(int(wanted - slots.begin()));
        refreshTarget();
    }

    void showGoods(Panel cell, int shop, const ShopSlot& slot) const {
        auto* row = getShopGoods(shop, slot.Index);
        cell.item("icon").refreshAward(slot.Goods, {.name = false});
        cell.text("name", getAwardName(slot.Goods.Type, slot.Goods.Id));
        cell.cost("price", slot.MoneyType, slot.Price);
        showDiscount(cell, row ? row->off : 0);
        showLimit(cell, slot.Limit, slot.Count, slot.RefreshType);
        cell.state("", slot.soldOut() ? "sold" : "");
        cell.show("wanted", isWanted(slot));
        // Captures a copy of the slot, because the vector it comes from is local to fill and gone
        // by the time of a tap.
        cell.onTap("buy", [shop, slot] { buy(shop, slot); });
    }

    // Shows the next target below the goods, or hides that part while the shop isn't loaded or has
    // no targets.
    void refreshTarget() {
        auto* data = kShopHandler->getShopData(shop());
        auto* target = kShopHandler->getTargetRecord(shop());
        show("target", data && target);
        if (!data || !target) return;
        std::int64_t spent = data->TargetCount;
        int state = kShopHandler->stateOf(*target);
        // NO means that less than the target is spent, so the difference is positive: with 30 of
        // 100 spent, the line asks for 70 more.
        if (state == ECommonState::NO) text("line", "%s%d", getStringTable(11719), target->target - spent);  // "Spend "
        else say("line", state == ECommonState::END ? 10076 : 11617);  // "Completed", "Ready to claim"
        show("more", state == ECommonState::NO);
        for (auto icon : {"lineMoney", "ringMoney"})
            picture(icon, getAwardIconPath(EResourceType::Money, target->moneyType));
        text("amount", formatMoney2(target->target));
        bar("ring", double(spent), target->target);
        // Plays when the amount has risen since the last fill of the same shop, as from 30 to 80.
        // The first fill after entering has no earlier amount and stays still.
        if (lastSpent_ && spent > *lastSpent_)
            run("grown").act("", ::show()).play("", "animation").act("", ::show(false));
        lastSpent_ = spent;
        showClaim(panel("target"), *target);
    }

    AwardInfo need_;
    std::optional<std::int64_t> lastSpent_;
};

}

static const bool opens = showShopWnd.by([](int shop, AwardInfo need) { openWnd<tzShopWnd>(shop, need); });
LINK(shop) { showShopWnd(EShopType::Shop1, {}); }

WINDOW(tzShopWnd, [] { showShopWnd(EShopType::Shop1, {EResourceType::Money, EMoneyType::BarSoldier}); })
WINDOW(tzShopTargetWnd, [] { openWnd<tzShopTargetWnd>(EShopType::Shop3); })
