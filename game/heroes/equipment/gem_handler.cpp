#include "game/heroes/equipment/gem_handler.h"

#include "game/common/tables/equip_tables.h"

// An attack of the wrong kind is of no use.
static bool suits(const GemRow& gem, const EquipRow& piece) {
    if (piece.heroType.empty() || gem.attr.empty()) return true;
    bool magic = piece.heroType.front() == EHeroType::INT;
    return gem.attr.front().Attr != (magic ? EAttrType::PhysicAttack : EAttrType::MagicAttack);
}

static std::int64_t worth(int level) { return level > 1 ? GemsPerLevel * worth(level - 1) : 1; }  // in gems of level 1

std::vector<StackInfo> qnGemHandler::getGemsAtType(int shape, const EquipInfo* piece) const {
    auto& kind = qnEquipTable[piece ? piece->TemplateId : 0];
    std::vector<StackInfo> gems;
    for (auto& stack : *g_GameData::GemList)
        if (auto& gem = qnGemTable[stack.Id]; gem.gemShape == shape && suits(gem, kind)) gems.push_back(stack);
    std::ranges::stable_sort(gems, std::greater{}, [](auto& stack) { return qnGemTable[stack.Id].type; });
    return gems;
}

bool qnGemHandler::previewRed(int level, int shape, int count) const {
    if (level >= EGemType::MaxNum) return false;
    std::int64_t owned = 0;
    for (auto& stack : *g_GameData::GemList)
        if (auto& gem = qnGemTable[stack.Id]; gem.gemShape == shape && gem.type <= level)
            owned += worth(gem.type) * stack.Count;
    return owned >= worth(level) * count;
}
