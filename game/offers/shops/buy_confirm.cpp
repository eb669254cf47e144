/*
 * Shows one purchase at a time and hands the player's decision back to the shop through the buy
 * callback. A refresh stores the purchase, describes the goods and resets the count; changes made
 * with the stepper then go through choose, which redraws the amount and the cost. When the
 * player's money changes, the possible count is worked out again. Buying checks the lock, then the
 * money, and leaves the dialog open; it hides when the shop's answered event comes, if one was
 * given. Goods sold for real money skip the check of the currency.
 */
#include "game/offers/shops/buy_confirm.h"

#include "game/common/foundation/holdings.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/common/window/stepper.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/equip_frag_handler.h"
#include "game/offers/vip/store_price.h"

using R = EResourceType;

constexpr int MostAtOnce = 9999;

// A fragment carries the id of the hero it belongs to, so both types can be looked up in the hero
// table. The same holds for equipment.
static bool isHero(const AwardInfo& goods) { return goods.Type == R::Hero || goods.Type == R::HeroFrag; }
static bool isEquip(const AwardInfo& goods) { return goods.Type == R::Equip || goods.Type == R::EquipFrag; }

static bool hasCount(const ShopPurchase& purchase) {
    return purchase.type != EBuyConfirmType::SeasonShop && purchase.type != EBuyConfirmType::SeasonScore;
}

// The smaller of what the limit leaves and what the money buys: limit 20 with 5 bought leaves 15,
// but 3000 at a price of 500 pays for 6. A price of 0 skips the division.
static int largestCount(const ShopPurchase& purchase) {
    std::int64_t most = purchase.limit ? std::max(0, purchase.limit - purchase.bought) : MostAtOnce;
    if (purchase.price > 0) most = std::min(most, getResourceMoneyByType(purchase.moneyType) / purchase.price);
    return int(most);
}

int nameQuality(const AwardInfo& goods) {
    bool hasNone = goods.Type == R::Money || goods.Type == R::Mowen;
    return hasNone ? EQuality::Golden : getAwardQuality(goods.Type, goods.Id);
}

static std::string description(const AwardInfo& goods) {
    if (goods.Type != R::Flag) return getAwardDesc(goods.Type, goods.Id);
    auto& flag = qnFlagTable[goods.Id];
    return flag.getSkillLabel(flag.initStar);
}

static std::int64_t ownedCount(const AwardInfo& goods) {
    if (goods.Type != R::Flag) return getResourceByType(goods.Type, goods.Id);
    return std::ranges::count(*g_GameData::FlagList, goods.Id, &FlagInfo::TemplateId);  // each is a piece of its own
}

static std::string ownedLine(const AwardInfo& goods) {
    if (goods.Type == R::Hero) return getStringTable(getHeroByTemplateId(goods.Id) ? 10438 : 10379);  // "Not owned"
    std::string line = getStringTable(10436) + std::to_string(ownedCount(goods));                     // "Owned: "
    // For a box that has to be composed, the line also shows the boxCost: 3 owned with a boxCost
    // of 10 ends in 3/10.
    bool composed = goods.Type == R::Box && qnBoxTable[goods.Id].type == EBoxType::ComposeBox;
    return composed ? format("%s/%d", line, qnBoxTable[goods.Id].boxCost) : line;
}

// The number of fragments needed for the next star or for the thing itself; empty if there is no such star, or if it
// isn't made of fragments.
static std::string needLine(const AwardInfo& goods) {
    if (isHero(goods)) {
        auto owned = getHeroByTemplateId(goods.Id);
        if (owned && isStarMax(owned->HeroBaseInfo)) return "";
        return getStringTable(owned ? 10452 : 10453) +
               std::to_string(g_Self::kHeroFragHandler->getHeroNextNeeds(goods.Id));
    }
    if (goods.Type != R::EquipFrag) return "";
    // "Fragments needed: "
    return getStringTable(10453) + std::to_string(g_Self::kEquipFragHandler->getEquipComposeNeeds(goods.Id).frag);
}

namespace {

class tzShopBuyConfirmWnd : public qnBaseWnd {
public:
    tzShopBuyConfirmWnd() : qnBaseWnd("offers/shops/shopbuyconfirm", {.retain = Retain::Lv3}) {
        onTap("buy", [this] { buy(); });
        onEvent(Event_Update_Money, [this] { showCount(); });  // the player may have topped up meanwhile
    }

    void refresh(const ShopPurchase& purchase) {
        purchase_ = purchase;
        // The dialog can be filled again for another shop. The listeners of the earlier purchase
        // are destroyed first, so that its event doesn't close this one.
        answer_.emplace();
        if (purchase.answered) answer_->on(*purchase.answered, [this] { hide(); });
        describe(purchase.goods);
        money(purchase.storeGoods ? std::vector<int>{} : std::vector{purchase.moneyType});
        show("cost", !purchase.storeGoods);
        show("storePrice", purchase.storeGoods != 0);
        if (purchase.storeGoods) text("storePrice", storePriceText(purchase.storeGoods));
        state("deal", purchase.locked ? "locked" : "");
        show("count", hasCount(purchase));
        // Reset before showCount, which would otherwise carry over the count chosen for the
        // earlier goods.
        count_ = 1;
        showCount();
    }

private:
    void showCount() {
        // This is 0 when the money doesn't pay for one or the limit is used up. The upper bound is
        // then raised to 1, because std::clamp needs its bounds in order.
        int most = largestCount(purchase_);
        showStepper(panel("count"), {.most = most,
                                     .count = std::clamp(count_, 1, std::max(1, most)),
                                     .tens = true,
                                     .changed = [this](int count) { choose(count); }});
    }

    void describe(const AwardInfo& goods) {
        text("name", getAwardName(goods.Type, goods.Id));
        setColorName(part<Label>("name"), nameQuality(goods));
        show("rarity", isHero(goods));
        if (isHero(goods)) picture("rarity", getHeroRarityPath(goods.Id));
        text("owned", ownedLine(goods));
        text("need", needLine(goods));
        show("need", !needLine(goods).empty());
        text("desc", description(goods));
    }

    void choose(int count) {
        count_ = count;
        const AwardInfo& goods = purchase_.goods;
        // Goods.Count is the size of one portion: 5 pieces at 500, taken 3 times, show 15 pieces
        // for 1500.
        item("goods").refreshAward(goods.Type, goods.Id, goods.Count * count, {.name = false});
        if (!purchase_.storeGoods) cost("cost", purchase_.moneyType, purchase_.price * count);
    }

    void buy() {
        if (purchase_.locked) return g_Bubble.bubbleInfo(11478);  // "This isn't unlocked yet."
        // The count is at least 1 even if the money doesn't pay for that, so the sum is checked
        // here, and a shortfall opens the ways to get the currency instead.
        if (!purchase_.storeGoods && getResourceMoneyByType(purchase_.moneyType) < purchase_.price * count_)
            return showGetWayWnd(R::Money, purchase_.moneyType, 0);
        fire(purchase_.buy, count_);
    }

    ShopPurchase purchase_;
    int count_ = 1;
    std::optional<Listeners> answer_;
};

}

void showShopBuyConfirm(const ShopPurchase& purchase) {
    const AwardInfo& goods = purchase.goods;
    // Goods without a table row can't be described, so the dialog isn't opened and only a warning
    // is given.
    if ((isHero(goods) && !qnHeroTable.getRecord(goods.Id)) || (isEquip(goods) && !qnEquipTable.getRecord(goods.Id)))
        return warning("a shop sells %d:%d, which the tables lack", goods.Type, goods.Id);
    openWnd<tzShopBuyConfirmWnd>(purchase);
}

WINDOW(tzShopBuyConfirmWnd, [] {
    constexpr int Hannibal = 1601;
    showShopBuyConfirm(
        {.goods = {R::HeroFrag, Hannibal, 5}, .moneyType = EMoneyType::Arena, .price = 500, .limit = 20});
})
