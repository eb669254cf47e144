// Summoning and raising a hero: level, quality, stars, training and fates.
#include "game/common/tables/hero_rules.h"
#include "protocol/hero_growth.h"
#include "server/common/function.h"
#include "server/heroes/heroes.h"

// Serves the requests that summon a hero and make it stronger. Handlers that cost something check
// first, pay next and change the hero last, through a reference into the player's own data. A
// condition that fails in need refuses the request. The star handlers share their entry check and
// their price, and the two training handlers share the count of missing points, which one fills
// and the other wants at zero.
HeroInfo& needHero(Player& player, int templateId) { return need(player.hero(templateId), EErrorCode::NotOwned); }

AwardInfo itemsOfKind(int itemType, std::int64_t count) {
    // The first item of the type stands for the type, so a type without items must be refused
    // before front() is called.
    need(!itemsOfType[itemType].empty(), EErrorCode::ServerError);
    return {EResourceType::Item, itemsOfType[itemType].front()->id, count};
}

static AwardList priceOf(StarCost cost, int templateId) {
    return {{EResourceType::HeroFrag, templateId, cost.frag}, {EResourceType::Money, EMoneyType::HeroSoul, cost.soul}};
}

SERVE(GS_Hero_Data) {  // the answer brings all that counts as changed
    for (auto& hero : player.read(g_GameData::HeroList)) player.hero(hero->HeroBaseInfo.TemplateId);
}

SERVE(GS_Hero_Compose) {
    need(qnHeroTable[req.TemplateId].released());
    need(!player.findHero(req.TemplateId), EErrorCode::OwnedAlready);
    // No souls: the window asks for fragments only.
    player.pay({{EResourceType::HeroFrag, req.TemplateId, getHeroComposeNeed(req.TemplateId).frag}});
    player.give(EResourceType::Hero, req.TemplateId, 1);
}

// As many levels as the button shows, and at least one.
SERVE(GS_Hero_LevelUpgrade) {
    needFunction(player, EFuncType::HeroLevel);
    int& level = needHero(player, req.TemplateId).HeroBaseInfo.Level;
    need(level < player.level(), EErrorCode::LevelTooLow);
    need(heroLevelCost(level + 1) != nullptr, EErrorCode::MaxLevel);
    auto owned = player.count(EResourceType::Money, EMoneyType::HeroExp);
    // With exp for seven levels and a Count of 5, count is 5. With exp for none it is still 1, so
    // the price below covers at least one level.
    int count = std::clamp(affordableLevels(heroLevelCost, level, owned, player.level()).levels, 1, req.Count);
    // Must come before the level rises, because level refers to the hero's own field and the price
    // starts from it.
    player.pay(EMoneyType::HeroExp, levelCost(heroLevelCost, level, count, player.level()));
    level += count;
}

SERVE(GS_Hero_QualityUpgrade) {
    needFunction(player, EFuncType::HeroQuality);
    HeroBaseInfo& hero = needHero(player, req.TemplateId).HeroBaseInfo;
    auto& next = need(qnHeroQualityTable.getRecord(qnHeroTable[req.TemplateId].qualityId, hero.QualityLevel + 1),
                      EErrorCode::MaxLevel);
    need(hero.Level >= next.heroLvl, EErrorCode::LevelTooLow);
    player.pay(next.costList);
    ++hero.QualityLevel;
}

static HeroBaseInfo& needStarsToGain(Player& player, int templateId) {
    needFunction(player, EFuncType::HeroStar);
    HeroBaseInfo& hero = needHero(player, templateId).HeroBaseInfo;
    need(!isStarMax(hero), EErrorCode::MaxLevel);
    return hero;
}

// Universal fragments replace missing ones, except for heroes of the lowest rarity.
static void payStarStep(Player& player, const HeroBaseInfo& hero, bool universal) {
    StarCost cost = getHeroStarNeed(hero.Star, hero.StarLevel);
    auto lacking = cost.frag - player.count(EResourceType::HeroFrag, hero.TemplateId);
    int rarity = qnHeroTable[hero.TemplateId].rarity;
    if (universal && lacking > 0 && rarity > ERarityType::R) {
        int kind = rarity == ERarityType::SR ? EItemType::SRUniversalFrag : EItemType::SSRUniversalFrag;
        player.pay({itemsOfKind(kind, lacking)});
        // For a step of 50 fragments with 30 owned, 20 universal ones are paid above and the
        // remaining 30 below.
        cost.frag -= int(lacking);
    }
    player.pay(priceOf(cost, hero.TemplateId));
}

static bool affordsStarStep(const Player& player, const HeroBaseInfo& hero) {
    return std::ranges::all_of(priceOf(getHeroStarNeed(hero.Star, hero.StarLevel), hero.TemplateId),
                               [&](auto& part) { return player.count(part.Type, part.Id) >= part.Count; });
}

SERVE(GS_Hero_StarUpgrade) {
    HeroBaseInfo& hero = needStarsToGain(player, req.TemplateId);
    payStarStep(player, hero, req.UseUniversal);
    // StarLevel runs from 0 to MaxStarLevel. The step beyond that becomes a whole star and starts
    // again at 0.
    if (++hero.StarLevel <= MaxStarLevel) return;
    hero.StarLevel = 0;
    ++hero.Star;
}

SERVE(GS_Hero_FastStarUpgrade) {
    HeroBaseInfo& hero = needStarsToGain(player, req.TemplateId);
    // The fast way stops at MaxStarLevel and leaves the step to the next star to
    // GS_Hero_StarUpgrade.
    need(hero.StarLevel < MaxStarLevel, EErrorCode::MaxLevel);
    do {
        // Later steps are tested for affordability beforehand, so running out ends the loop
        // instead of reaching another payment.
        payStarStep(player, hero, false);
        ++hero.StarLevel;
    } while (hero.StarLevel < MaxStarLevel && affordsStarStep(player, hero));
}

// Each point goes to the attribute that is furthest from its cap, so the bars rise together.
static void train(HeroInfo& hero, std::int64_t points) {
    // Shares of the cap are compared, not points: at 0.25 and 0.5 the first attribute gets the
    // next point. Equal shares go to the earlier one in the list.
    auto filled = [&](const AttrTriple& attr) {
        return attr.Value / getXiulianCap(templateOf(hero), hero.Xiulian.Level, attr.Attr);
    };
    while (points-- > 0) ++std::ranges::min_element(hero.Xiulian.AttrList, {}, filled)->Value;
}

// A point costs one item, or one diamond if there are no items.
SERVE(GS_Hero_XiulianUpgrade) {
    needFunction(player, EFuncType::HeroXiulian);
    HeroInfo& hero = needHero(player, req.TemplateId);
    // With 12 points missing, a Count of 50 trains and charges 12.
    auto points = std::min<std::int64_t>(req.Count, getXiulianMissing(hero));
    need(points > 0, EErrorCode::MaxLevel);
    AwardInfo price = itemsOfKind(EItemType::HeroXiulian, points);
    if (req.UseDiamond) {
        // Diamonds are taken only when no items are left. A request for them while some remain is
        // refused.
        need(player.count(price.Type, price.Id) == 0, EErrorCode::DataChanged);
        price = {EResourceType::Money, EMoneyType::Diamond, points};
    }
    player.pay({price});
    train(hero, points);
}

SERVE(GS_Hero_XiulianTupo) {
    needFunction(player, EFuncType::HeroXiulian);
    HeroInfo& hero = needHero(player, req.TemplateId);
    auto& next = need(qnHeroXiulianUpgradeTable.getRecord(templateOf(hero).rarity, hero.Xiulian.Level + 1),
                      EErrorCode::MaxLevel);
    // The points of the present level must be full first. The caps depend on this level, so
    // raising it below sets new ones.
    need(getXiulianMissing(hero) == 0, EErrorCode::TargetNotReached);
    need(hero.HeroBaseInfo.Level >= next.heroLvl, EErrorCode::LevelTooLow);
    player.pay({itemsOfKind(EItemType::HeroTupo, next.cost)});
    ++hero.Xiulian.Level;
}

// A fate's stars are limited by the lower of its two heroes.
SERVE(GS_Hero_FateActive) {
    needFunction(player, EFuncType::HeroFate);
    HeroInfo& hero = needHero(player, req.TemplateId);
    auto& fate = need(qnFateHeroTable.getRecord(req.FateId));
    need(fate.hid == req.TemplateId);
    int star =
        std::min(hero.HeroBaseInfo.Star, need(player.findHero(fate.tid), EErrorCode::NotOwned).HeroBaseInfo.Star);
    // With 5 stars here and 3 on the other hero, the fate gets 3, and can be raised again when the
    // other has 4.
    need(star > getFateStar(hero, fate.id), EErrorCode::MaxLevel);
    // The old entry goes first, so that the fate isn't listed twice.
    std::erase_if(hero.FateHeroList, [&](auto& own) { return own.FateId == fate.id; });
    hero.FateHeroList.push_back({fate.id, star});
}
