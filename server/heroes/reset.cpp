// Resets a hero's level, quality and training. Stars stay, and so do the fates that follow from them.
#include "game/common/tables/hero_rules.h"
#include "protocol/hero_reset.h"
#include "server/common/function.h"
#include "server/common/things.h"
#include "server/heroes/heroes.h"

// What the hero's level, quality and training have cost, by the tables.
static AwardList costsOf(const HeroInfo& hero) {
    auto& base = hero.HeroBaseInfo;
    auto& row = templateOf(hero);
    std::map<std::pair<int, int>, std::int64_t> sums;
    auto add = [&](const AwardInfo& cost) { sums[{cost.Type, cost.Id}] += cost.Count; };

    for (int level = 2; level <= base.Level; ++level)
        add({EResourceType::Money, EMoneyType::HeroExp, qnHeroLevelUpgradeTable[level].exp});
    for (int step = qnHeroRarityTable[row.rarity].qualityLvl + 1; step <= base.QualityLevel; ++step)
        std::ranges::for_each(qnHeroQualityTable(row.qualityId, step).costList, add);
    for (int level = 2; level <= hero.Xiulian.Level; ++level)
        add(itemsOfKind(EItemType::HeroTupo, qnHeroXiulianUpgradeTable(row.rarity, level).cost));
    for (auto& points : hero.Xiulian.AttrList) add(itemsOfKind(EItemType::HeroXiulian, std::int64_t(points.Value)));

    AwardList costs;
    for (auto [what, count] : sums)
        if (count > 0) costs.push_back({what.first, what.second, count});
    return costs;
}

// As the preview and the result list it: the costs, and what the hero wears.
static AwardList refundOf(const HeroInfo& hero) {
    need(hero.HeroBaseInfo.Level > 1, EErrorCode::HeroCannot);
    AwardList refund = costsOf(hero);
    for (auto& worn : hero.EquipList)
        if (worn.Equip) refund.push_back({EResourceType::Equip, worn.Equip->TemplateId, 1});
    for (auto& worn : hero.MowenList)
        if (worn.Mowen) refund.push_back({EResourceType::Mowen, worn.Mowen->TemplateId, 1});
    return refund;
}

SERVE(GS_Smelt_HeroResetCalc) { ack.AwardList = refundOf(need(player.findHero(req.TemplateId), EErrorCode::NotOwned)); }

SERVE(GS_Smelt_HeroResetConfirm) {
    needFunction(player, EFuncType::SmeltHeroReset);
    HeroInfo& hero = needHero(player, req.TemplateId);
    ack.AwardList = refundOf(hero);
    if (int cost = getResetCost(hero.HeroBaseInfo)) player.pay({{EResourceType::Item, HeroResetItem, cost}});
    player.give(costsOf(hero), false);
    undress(player, hero);

    HeroInfo fresh = makeHero(hero.HeroBaseInfo.HeroId, req.TemplateId);
    hero.HeroBaseInfo.Level = fresh.HeroBaseInfo.Level;
    hero.HeroBaseInfo.QualityLevel = fresh.HeroBaseInfo.QualityLevel;
    hero.Xiulian = fresh.Xiulian;
    hero.SkillList = fresh.SkillList;  // also frees the hero's skill books
}
