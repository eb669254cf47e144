// The contest's shop, and the team bought there.
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "server/common/lottery.h"
#include "server/common/serve.h"
#include "server/social/bloody_run.h"

constexpr int PoolSize = 15;
constexpr int CopyChance = 350;  // per mille: an offer is one of the player's own heroes

// Grades count from 1, and those outside the list use its nearest end: with 3 prices, grade 0 pays
// the first and grade 5 the third.
static int priceAt(const std::vector<int>& prices, int grade) {
    return prices.at(std::clamp(grade, 1, int(prices.size())) - 1);
}
static int priceOfCopy(int hero) { return priceAt(kBloodyBaseTable->shop.heroFood, qnHeroTable[hero].rarity); }

static void offerHero(BloodyShopSlot& slot, const BloodyRun& run, const BloodyBaseInfo& contest) {
    const bool isCopy = !run.team.HeroList.empty() && isSucceedRate(CopyChance);
    // Stars that need more wins than the player has get a weight of 0 and can't be drawn.
    auto& star = drawLot(bloodyHeroStars.records(), [&](const BloodyHeroStarRow& row) {
        return row.shopWin <= contest.WinCount ? row.shopWeight : 0;
    });
    // The pool may turn up an owned hero too, so copies are somewhat more frequent than CopyChance
    // alone.
    slot.Tid = isCopy ? anyOf(run.team.HeroList).TemplateId : anyOf(run.pool);
    // The first hero must always be affordable.
    if (run.team.HeroList.empty() && priceOfCopy(slot.Tid) > contest.Food)
        slot.Tid = std::ranges::min(run.pool, {}, priceOfCopy);
    slot.Star = star.star;
    slot.Food = priceOfCopy(slot.Tid) * star.shopBuyRate;
}

// Replaces what the slot offers, according to its type, which stays the same for the whole run.
// Heroes depend on the team, the wins and the food, abilities on nothing.
static void stock(Player& player, BloodyShopSlot& slot) {
    if (slot.sellsHero()) return offerHero(slot, player.read(bloodyRun), player.read(g_GameData::BloodyBaseInfo));
    auto& ability = anyOf(qnHeroAbilityOtherTable.records());
    slot.Tid = ability.id;
    slot.Food = priceAt(kBloodyBaseTable->shop.abilityFood, ability.quality);
}

// Fills sold slots as well, because a sale removes the lock.
static void refreshShop(Player& player) {
    for (auto& slot : player[bloodyRun].shop)
        if (slot.Active && !slot.Lock) stock(player, slot);
}

// Call it once the wins are up to date. Slots are opened before the refresh so that new ones get
// an offer at once, and none is closed, so those paid for stay open. Refreshes start again at the
// first price.
void restockShop(Player& player) {
    const int wins = player.read(g_GameData::BloodyBaseInfo).WinCount;
    BloodyRun& run = player[bloodyRun];
    run.refreshes = 0;
    for (auto& slot : run.shop)
        if (kBloodyBaseTable->shop.slot.at(slot.Index - 1).activeWin <= wins) slot.Active = ETrueORFalse::True;
    refreshShop(player);
}

void openShop(Player& player) {
    BloodyRun& run = player[bloodyRun];
    // Drawn once for the whole run, and before restockShop, which picks its offers from it.
    run.pool = pickContestHeroes(PoolSize);
    for (int index = 0; auto& terms : kBloodyBaseTable->shop.slot)
        run.shop.push_back({.Index = ++index, .Type = terms.type});
    restockShop(player);
}

// Slots count from 1. Going through runOf means that each use of the shop also requires a run in
// an open season.
static BloodyShopSlot& slotAt(Player& player, int index) {
    auto& shop = runOf(player).shop;
    need(index >= 1 && index <= std::ssize(shop));
    return shop[index - 1];
}

static BloodyShopSlot& offerAt(Player& player, int index) {
    BloodyShopSlot& slot = slotAt(player, index);
    // A Tid of 0 marks a slot whose offer has been sold.
    need(slot.Active && slot.Tid, EErrorCode::SoldOut);
    return slot;
}

static void payFood(Player& player, int price) {
    int& food = player[g_GameData::BloodyBaseInfo].Food;
    need(food >= price, EErrorCode::MoneyNotEnough);
    food -= price;
}

// Sells the offer for food and returns it as it was, since the slot itself is emptied. The type is
// checked before the payment, so that a hero can't be bought as an ability or the other way round.
static BloodyShopSlot take(Player& player, int index, int type) {
    BloodyShopSlot& slot = offerAt(player, index);
    const BloodyShopSlot bought = slot;
    need(slot.Type == type);
    payFood(player, slot.Food);
    slot.Tid = 0;
    // A lock left on the empty slot would keep refreshShop from filling it again.
    slot.Lock = ETrueORFalse::False;
    return bought;
}

// The reference points into the team's list, so don't add or remove heroes while using it.
static BloodyHero& ownHero(Player& player, int templateId) {
    auto& heroes = runOf(player).team.HeroList;
    auto hero = std::ranges::find(heroes, templateId, &BloodyHero::TemplateId);
    need(hero != heroes.end(), EErrorCode::NotOwned);
    return *hero;
}

SERVE(GS_Bloody_ShopRefresh) {
    BloodyRun& run = runOf(player);
    // The price is read before the refresh is counted: the first one costs the first entry of the
    // list, the second one the next.
    payFood(player, tellContest(player).BloodyShopInfo.RefeshFood);
    ++run.refreshes;
    refreshShop(player);
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_ShopSlotActive) {
    BloodyShopSlot& slot = slotAt(player, req.Index);
    need(!slot.Active, EErrorCode::OwnedAlready);
    // The way to open a slot before its wins are reached, for diamonds instead.
    player.pay(EMoneyType::Diamond, kBloodyBaseTable->shop.slot.at(req.Index - 1).activeCost);
    slot.Active = ETrueORFalse::True;
    // Only this slot gets an offer; the others keep theirs, locked or not.
    stock(player, slot);
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_ShopItemLock) {
    offerAt(player, req.Index).Lock = ETrueORFalse::True;
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_ShopItemUnlock) {
    offerAt(player, req.Index).Lock = ETrueORFalse::False;
    ack.BloodyInfo = tellContest(player);
}

// A hero on the last star takes no more copies. Otherwise the offered star is turned back into the
// copies it is worth, and these are added to the hero's progress, which may raise it by several
// levels at once.
static void addCopies(BloodyHero& hero, int offeredStar) {
    need(bloodyHeroStars.getRecord(hero.Star + 1) != nullptr, EErrorCode::MaxLevel);
    const BloodyStar grown = calFragToStar({hero.Star, hero.StarLevel}, calStarToFrag(offeredStar));
    hero.Star = grown.star;
    hero.StarLevel = grown.starLevel;
}

SERVE(GS_Bloody_ShopHeroBuy) {
    const BloodyShopSlot offer = take(player, req.Index, EBloodyShopSlotType::Hero);
    BloodyTeamInfo& team = runOf(player).team;
    // Either both are null, for a new hero on an empty place, or both are the same hero, for a
    // copy dropped on its owner. A new hero on a taken place is refused, and so is a copy on any
    // other place.
    need(req.LayoutIndex >= 1 && req.LayoutIndex <= BloodyPlaces && team.at(req.LayoutIndex) == team.find(offer.Tid));
    if (team.find(offer.Tid)) addCopies(ownHero(player, offer.Tid), offer.Star);
    else team.HeroList.push_back({req.LayoutIndex, offer.Tid, qnHeroTable[offer.Tid].avatarId, offer.Star});
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_ShopAbilityBuy) {
    const int ability = take(player, req.Index, EBloodyShopSlotType::Ability).Tid;
    // Stores the new ability and compares it with the old one in a single step. A different
    // ability that the hero had is overwritten.
    need(std::exchange(ownHero(player, req.HeroTid).AbilityId, ability) != ability, EErrorCode::OwnedAlready);
    ack.BloodyInfo = tellContest(player);
}

SERVE(GS_Bloody_HeroSale) {
    // Must come before the hero is erased, whose star sets the price. StarLevel adds nothing to
    // it.
    contestOf(player).Food += bloodyHeroStars[ownHero(player, req.HeroTid).Star].sellFood;
    std::erase_if(runOf(player).team.HeroList, [&](auto& hero) { return hero.TemplateId == req.HeroTid; });
    ack.BloodyInfo = tellContest(player);
}

// Must contain each of the player's heroes once, and no others.
SERVE(GS_Bloody_SetLayout) {
    auto& heroes = runOf(player).team.HeroList;
    // As many filled entries as heroes: once each hero is found among them below, there is no room
    // left for a stranger or a duplicate.
    need(BloodyLayoutSize - std::ranges::count(req.Layout, 0) == std::ssize(heroes));
    for (BloodyHero& hero : heroes) {
        // The position in the list becomes the place, counted from 1: the third entry gives Index
        // 3.
        hero.Index = int(std::ranges::find(req.Layout, hero.TemplateId) - req.Layout.begin()) + 1;
        need(hero.Index <= BloodyPlaces);
    }
    ack.BloodyInfo = tellContest(player);
}

SERVE_CHOOSING(GS_Bloody_ShopHeroTips) {
    const BloodyShopSlot& offer = offerAt(player, req.Index);
    need(offer.sellsHero());
    // Uses the same fighter as a battle would, on StarLevel 0 and without an ability, as the hero
    // is when newly bought.
    return answer(player, GS_Bloody_HeroTips_Ack{contestFighter({.TemplateId = offer.Tid, .Star = offer.Star})});
}

SERVE_CHOOSING(GS_Bloody_TeamHeroTips) {
    const BloodyRun& run = runOf(player);
    const BloodyTeamInfo& team = req.TeamType == ETeamType::Self ? run.team : run.enemy;
    // Strength stays at 1 here, so the extra that opponents gain from long streaks isn't shown.
    return answer(player, GS_Bloody_HeroTips_Ack{contestFighter(need(team.at(req.Index)))});
}
