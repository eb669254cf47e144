#include "game/heroes/equipment/equip_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/window/function_lock.h"
#include "game/heroes/equipment/gem_handler.h"

// Stars and gems are only pointed out for a piece that is worth them.
static bool isWorth(const EquipInfo& piece, int function, int quality) {
    return piece.Quality >= quality && piece.Level >= gameCommonTable->equip.levelLimit && !isLockNoTip(function) &&
           qnEquipTable.getRecord(piece.TemplateId);
}

std::vector<Ref<EquipInfo>> qnEquipHandler::getEquipByHeroPos(int equipType, int heroType) const {
    std::vector<Ref<EquipInfo>> pieces;
    for (auto& piece : *g_GameData::EquipList)
        if (qnEquipTable[piece->TemplateId].fits(equipType, heroType)) pieces.push_back(piece);
    std::ranges::stable_sort(pieces, std::greater{},
                             [](auto& piece) { return std::pair(piece->Quality, piece->Level); });
    return pieces;
}

bool qnEquipHandler::getEquipCanUpgrade(const EquipInfo& piece) const {
    if (piece.Level >= g_Self::getLevel() || !qnEquipTable.getRecord(piece.TemplateId)) return false;
    const int* cost = equipLevelCost(piece.Level + 1);
    return cost && hasEnoughMoney(EMoneyType::Gold, *cost);
}

bool qnEquipHandler::getEquipCanStarUp(const EquipInfo& piece) const {
    if (!g_VersionMgr::isOpen_EquipStar() || !isWorth(piece, EFuncType::EquipStar, EQuality::Red)) return false;
    auto next = qnEquipStarUpgradeTable.getRecord(piece.Star + 1);
    if (!next || piece.Level < next->equipLvl) return false;
    return std::ranges::all_of(next->costList(qnEquipTable[piece.TemplateId].type),
                               [](auto& cost) { return getResourceByType(cost.Type, cost.Id) >= cost.Count; });
}

bool qnEquipHandler::getEquipCanEnchant(const EquipInfo& piece) const {
    if (!isWorth(piece, EFuncType::EquipGem, EQuality::Purple)) return false;
    return std::ranges::any_of(piece.GemList, [&](const GemHole& hole) {
        return hole.GemTid ? getEnchantItemRed(hole, piece)
                           : !g_Self::kGemHandler->getGemsAtType(hole.Shape, &piece).empty();
    });
}

bool qnEquipHandler::getEnchantItemRed(const GemHole& hole, const EquipInfo& piece) const {
    int level = qnGemTable[hole.GemTid].type;
    if (level >= EGemType::MaxNum) return false;
    auto gems = g_Self::kGemHandler->getGemsAtType(hole.Shape, &piece);
    return !gems.empty() && qnGemTable[gems.front().Id].type > level;
}

bool qnEquipHandler::getGemCanUp(const EquipInfo& piece) const {
    if (!isWorth(piece, EFuncType::EquipGem, EQuality::Purple)) return false;
    return std::ranges::any_of(piece.GemList, [](const GemHole& hole) {
        auto gem = qnGemTable.getRecord(hole.GemTid);
        return gem && g_Self::kGemHandler->previewRed(gem->type, gem->gemShape, GemsPerLevel - 1);
    });
}

bool qnEquipHandler::getEquipNonUpgradeRed(const EquipInfo& piece) const {
    return getEquipCanEnchant(piece) || getEquipCanStarUp(piece) || getGemCanUp(piece);
}
