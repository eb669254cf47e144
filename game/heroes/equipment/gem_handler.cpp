/*
 * Answers questions about the gems in the player's bag and turns a gem's first attribute into
 * text. The lists returned hold copies of the stacks, so callers such as the compose window can
 * take gems out of them without changing the bag. Nothing is sent or stored here.
 */
#include "game/heroes/equipment/gem_handler.h"

#include "game/common/text/attributes.h"
#include "game/common/text/formats.h"
#include "protocol/gem.h"

bool qnGemHandler::isGemCollect(int gemTid) const { return std::ranges::count(*g_GameData::GemCollectList, gemTid); }

std::vector<StackInfo> qnGemHandler::getGemsAtType(int shape, const EquipInfo* piece) const {
    auto& kind = qnEquipTable[piece ? piece->TemplateId : 0];
    std::vector<StackInfo> gems;
    for (auto& stack : *g_GameData::GemList)
        if (auto& gem = qnGemTable[stack.Id]; gem.gemShape == shape && gemSuits(gem, kind)) gems.push_back(stack);
    // `type` is the gem's level. The sort is stable, so gems of the same level stay in bag order.
    std::ranges::stable_sort(gems, std::greater{}, [](auto& stack) { return qnGemTable[stack.Id].type; });
    return gems;
}

std::vector<StackInfo> qnGemHandler::getGemsAtId(int gemTid) const {
    std::vector<StackInfo> gems;
    if (auto gem = qnGemTable.getRecord(gemTid))
        for (auto& stack : *g_GameData::GemList)
            if (isSameKind(qnGemTable[stack.Id], *gem)) gems.push_back(stack);
    return gems;
}

// Compares total worth, so lower gems of the shape count by what they can become. As five gems
// make one of the next level, two of level 3 and five of level 2 satisfy a count of three at level
// 3. Higher gems are left out, since they cannot be turned back.
bool qnGemHandler::previewRed(int level, int shape, int count) const {
    if (level >= g_VersionMgr::getMaxGemsComposeLevel()) return false;
    std::int64_t owned = 0;
    for (auto& stack : *g_GameData::GemList)
        if (auto gem = qnGemTable.getRecord(stack.Id); gem && gem->gemShape == shape && gem->type <= level)
            owned += gemWorth(gem->type) * stack.Count;
    return owned >= gemWorth(level) * count;
}

// Returns 0 for a gem without attributes; further attributes are ignored, as in the two texts
// below.
int getGemAttrType(const GemRow& gem) { return gem.attr.empty() ? 0 : gem.attr.front().Attr; }

std::string getGemValueStr(const GemRow& gem) {
    if (gem.attr.empty()) return "";
    auto& attr = gem.attr.front();
    // Fixed amounts are shortened and get their plus sign here; other kinds are left to
    // getAttrValueStr.
    return attr.Add == EAttrAdditionType::Fixed ? "+" + formatMoney2(attr.Value) : getAttrValueStr(attr);
}

std::string getGemAttrLine(const GemRow& gem) { return gem.attr.empty() ? "" : getAttrLine(gem.attr.front()); }

std::string getHoleFramePath(int shape) { return format("image/tz_icon/gemstone/gemstone_frame0%d.png", shape); }
std::string getHoleNailPath(int shape) { return format("image/tz_icon/gemstone/gemstone_nail0%d.png", shape); }
