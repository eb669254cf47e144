// Turns fragments and unworn pieces into souls. The client always sends two lists, of which one may be empty.
#include "protocol/smelt.h"

#include "game/common/tables/equip_rules.h"
#include "game/common/tables/hero_growth_tables.h"
#include "server/common/function.h"
#include "server/heroes/heroes.h"

// What its fragments would give, half the cost of its levels and stars (not counting failures), and its gems.
static AwardList returnsOf(const EquipInfo& piece) {
    auto& row = qnEquipTable[piece.TemplateId];
    AwardList spent, returns = getFragSmeltReturns(row.id, qnEquipQualityTable[row.quality].composeFragNum);
    for (int level = 2; level <= piece.Level; ++level)
        insertAward(spent, {EResourceType::Money, EMoneyType::Gold, qnEquipLevelUpgradeTable[level].cost});
    for (int star = 1; star <= piece.Star; ++star)
        for (auto& cost : qnEquipStarUpgradeTable[star].costList(row.type)) insertAward(spent, cost);
    for (auto& cost : spent) insertAward(returns, {cost.Type, cost.Id, cost.Count / 2});
    for (auto& hole : piece.GemList)
        if (hole.GemTid) insertAward(returns, {EResourceType::Gem, hole.GemTid, 1});
    return returns;
}

// Used by both the preview and the real thing.
static AwardList smeltReturns(const Player& player, const std::vector<std::string>& ids) {
    needFunction(player, EFuncType::SmeltEquipMelt);
    auto bag = player.read(g_GameData::EquipList);
    AwardList returns;
    for (auto& id : ids) {
        auto piece = std::ranges::find(bag, id, &EquipInfo::EquipId);
        need(piece != bag.end(), EErrorCode::NotOwned);
        for (auto& award : returnsOf(**piece)) insertAward(returns, award);
        bag.erase(piece);  // so that none counts twice
    }
    return returns;
}

SERVE(GS_Smelt_EquipMeltCalc) { ack.AwardList = smeltReturns(player, req.EquipList); }

SERVE(GS_Smelt_EquipMeltConfirm) {
    player.give(smeltReturns(player, req.EquipList));
    for (auto& id : req.EquipList) player.remove(EResourceType::Equip, id);
}

SERVE(GS_Smelt_EquipFragMelt) {
    needFunction(player, EFuncType::SmeltEquipMelt);
    player.pay(costOf(EResourceType::EquipFrag, req.FragList));
    AwardList returns;
    for (auto [id, count] : req.FragList)
        for (auto& award : getFragSmeltReturns(id, count)) insertAward(returns, award);
    player.give(returns);
}

SERVE(GS_Smelt_HeroFrag) {
    needFunction(player, EFuncType::SmeltHeroFrag);
    player.pay(costOf(EResourceType::HeroFrag, req.FragList));
    std::int64_t souls = 0;
    for (auto [id, count] : req.FragList) souls += std::int64_t(getHeroFragSoul(id)) * count;
    player.give(EResourceType::Money, EMoneyType::HeroSoul, souls);
}
