/*
 * Searches and sorts the player's equipment and decides which upgrades deserve a red point. Unworn
 * pieces and fragments come from their own lists in the game data, while worn pieces are reached
 * through the heroes, so a full search has to visit both. The list methods wrap what they find in
 * entries for the bag and the furnace. The checks for levels, stars and gems compare a piece with
 * the tables and the player's holdings; they change nothing, and the windows call them again after
 * each update.
 */
#include "game/heroes/equipment/equip_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/gem_handler.h"

int BagListEntry::quality() const { return equip ? equip->Quality : qnEquipTable[stack.Id].quality; }

bool BagListEntry::isSame(const BagListEntry& other) const {
    // Once the types are equal, both entries are pieces or both are stacks, so other.equip can be
    // read without a test of its own. Pieces compare by their unique id, stacks by template.
    return type == other.type && (equip ? equip->EquipId == other.equip->EquipId : stack.Id == other.stack.Id);
}

void setEquipName(Label& label, int templateId, const EquipInfo* piece) {
    auto& row = qnEquipTable[templateId];
    label.setText(row.name());
    setColorName(label, piece ? piece->Quality : row.quality);
}

// Searches the bag first, then every hero's gear. A find in the bag leaves the wearer at 0, and an
// unknown id gives a null piece.
FoundEquip qnEquipHandler::getEquipById(std::string_view equipId) const {
    for (auto& piece : *g_GameData::EquipList)
        if (piece->EquipId == equipId) return {piece};
    for (auto& hero : *g_GameData::HeroList)
        for (auto& worn : hero->EquipList)
            if (worn.Equip && worn.Equip->EquipId == equipId) return {worn.Equip, hero->HeroBaseInfo.TemplateId};
    return {};
}

const HeroBaseInfo* qnEquipHandler::isEquipOnHero(const EquipInfo& piece) const {
    return g_Self::kHeroHandler->getHeroBaseByEquipId(piece.EquipId);
}

bool qnEquipHandler::btempIdEquipHave(int templateId) const {
    return std::ranges::any_of(*g_GameData::EquipList, [&](auto& piece) { return piece->TemplateId == templateId; });
}

static bool isInTab(const EquipInfo& piece, int tab) {
    int type = qnEquipTable[piece.TemplateId].type;
    if (tab == EEquipTab::Weapons) return type == EEquipType::Weapon;
    if (tab == EEquipTab::Armour) return type >= EEquipType::Helmet && type <= EEquipType::Boots;
    // Only All, or a value below it, takes pieces of every type. The fragments tab is 4 and gets
    // false here, so it lists no pieces.
    return tab <= EEquipTab::All;
}

BagList qnEquipHandler::getHeroEquipList(int tab) const {
    // A copy, so that sorting by strength leaves the order of the game's own hero list alone.
    auto heroes = *g_GameData::HeroList;
    std::ranges::stable_sort(heroes, std::greater{}, [](auto& hero) { return hero->HeroBaseInfo.FV; });
    BagList entries;
    for (auto& hero : heroes)
        for (auto& worn : hero->EquipList)
            if (worn.Equip && isInTab(*worn.Equip, tab)) entries.push_back({EResourceType::Equip, worn.Equip});
    return entries;
}

BagList qnEquipHandler::getUnHeroEquipList(int tab) const {
    BagList entries;
    for (auto& piece : *g_GameData::EquipList)
        if (isInTab(*piece, tab)) entries.push_back({EResourceType::Equip, piece});
    // Fragments appear only on their own tab; All, despite its name, covers just the pieces.
    if (tab >= EEquipTab::Fragments)
        for (auto& stack : *g_GameData::EquipFragList) entries.push_back({EResourceType::EquipFrag, nullptr, stack});
    // Sorts downwards by template quality, then by strength, then by the negated id, which puts
    // the smaller id first. Fragments count as strength 0: among purple entries a piece with FV
    // 900 comes before a heap of fragments.
    std::ranges::stable_sort(entries, std::greater{}, [](const BagListEntry& entry) {
        int id = entry.templateId();  // also keeps a heap of fragments in its place when some are used
        return std::tuple(qnEquipTable[id].quality, entry.equip ? entry.equip->FV : 0, -id);
    });
    return entries;
}

BagList qnEquipHandler::getBagEquipList(int tab) const {
    BagList entries = getHeroEquipList(tab);
    std::ranges::copy(getUnHeroEquipList(tab), std::back_inserter(entries));
    return entries;
}

BagList qnEquipHandler::getFastSmeltEquip(const std::set<int>& qualities) const {
    BagList entries;
    for (auto& piece : *g_GameData::EquipList)
        if (qualities.contains(piece->Quality)) entries.push_back({EResourceType::Equip, piece});
    return entries;
}

BagList qnEquipHandler::getFastSmeltEquipFrag(const std::set<int>& qualities) const {
    BagList entries;
    for (auto& stack : *g_GameData::EquipFragList)
        if (qualities.contains(qnEquipTable[stack.Id].quality))
            entries.push_back({EResourceType::EquipFrag, nullptr, stack, int(stack.Count)});
    return entries;
}

// Red points for stars and gems appear only on pieces worth the investment.
static bool isWorth(const EquipInfo& piece, int function, int quality) {
    // The test for a table row also protects callers such as getEquipCanStarUp, which read the
    // template's type afterwards.
    return piece.Quality >= quality && piece.Level >= gameCommonTable->equip.levelLimit && !isLockNoTip(function) &&
           qnEquipTable.getRecord(piece.TemplateId);
}

std::vector<Ref<EquipInfo>> qnEquipHandler::getEquipByHeroPos(int equipType, int heroType) const {
    std::vector<Ref<EquipInfo>> pieces;
    for (auto& piece : *g_GameData::EquipList)
        if (qnEquipTable[piece->TemplateId].fits(equipType, heroType)) pieces.push_back(piece);
    // Quality decides before level: a red piece at level 1 comes before a purple one at level 50.
    // The stable sort keeps the list's order among equals.
    std::ranges::stable_sort(pieces, std::greater{},
                             [](auto& piece) { return std::pair(piece->Quality, piece->Level); });
    return pieces;
}

bool qnEquipHandler::getEquipCanUpgrade(const EquipInfo& piece) const {
    // A piece can't pass the player's level: at player level 30, one at 29 may still rise and one
    // at 30 may not.
    if (piece.Level >= g_Self::getLevel() || !qnEquipTable.getRecord(piece.TemplateId)) return false;
    const int* cost = equipLevelCost(piece.Level + 1);
    // Beyond the last level there is no cost, and the answer is no. Gold for a single level is
    // enough for a yes.
    return cost && hasEnoughMoney(EMoneyType::Gold, *cost);
}

bool qnEquipHandler::canUpgradeWorn(const HeroInfo& hero) const {
    return std::ranges::any_of(hero.EquipList,
                               [this](auto& worn) { return worn.Equip && getEquipCanUpgrade(*worn.Equip); });
}

bool qnEquipHandler::getEquipCanStarUp(const EquipInfo& piece) const {
    if (!g_VersionMgr::isOpen_EquipStar() || !isWorth(piece, EFuncType::EquipStar, EQuality::Red)) return false;
    auto next = qnEquipStarUpgradeTable.getRecord(piece.Star + 1);
    // No next row means that the last star is reached. The row's own level limit applies on top of
    // the general one in isWorth.
    if (!next || piece.Level < next->equipLvl) return false;
    return std::ranges::all_of(next->costList(qnEquipTable[piece.TemplateId].type),
                               [](auto& cost) { return getResourceByType(cost.Type, cost.Id) >= cost.Count; });
}

bool qnEquipHandler::getEquipCanEnchant(const EquipInfo& piece) const {
    if (!isWorth(piece, EFuncType::EquipGem, EQuality::Purple)) return false;
    return std::ranges::any_of(piece.GemList, [&](const GemHole& hole) {
        // An empty hole takes any gem that getGemsAtType returns for its shape, a filled one needs
        // a better gem than it has.
        return hole.GemTid ? getEnchantItemRed(hole, piece)
                           : !g_Self::kGemHandler->getGemsAtType(hole.Shape, &piece).empty();
    });
}

bool qnEquipHandler::getEnchantItemRed(const GemHole& hole, const EquipInfo& piece) const {
    int level = qnGemTable[hole.GemTid].type;
    // A gem of the top type can't be surpassed, so the search is skipped.
    if (level >= EGemType::MaxNum) return false;
    auto gems = g_Self::kGemHandler->getGemsAtType(hole.Shape, &piece);
    // Only the first gem is compared, so the answer rests on the order in which getGemsAtType
    // lists them. An equal type isn't enough.
    return !gems.empty() && qnGemTable[gems.front().Id].type > level;
}

bool qnEquipHandler::getGemCanUp(const EquipInfo& piece) const {
    if (!isWorth(piece, EFuncType::EquipGem, EQuality::Purple)) return false;
    return std::ranges::any_of(piece.GemList, [](const GemHole& hole) {
        auto gem = qnGemTable.getRecord(hole.GemTid);
        // The gem in the hole counts as one of those to be combined, so one fewer is needed from
        // elsewhere. If a level took 3 gems, 2 more would do. Holes without a known gem are passed
        // over.
        return gem && g_Self::kGemHandler->previewRed(gem->type, gem->gemShape, GemsPerLevel - 1);
    });
}

// Leaves out levels, which getEquipRed adds, so a caller can ask for the other upgrades alone.
bool qnEquipHandler::getEquipNonUpgradeRed(const EquipInfo& piece) const {
    return getEquipCanEnchant(piece) || getEquipCanStarUp(piece) || getGemCanUp(piece);
}
