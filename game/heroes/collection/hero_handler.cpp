// Looking up heroes, and sorting them for lists
#include "game/heroes/collection/hero_handler.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/heroes/collection/formation_handler.h"
#include "protocol/entry_of.h"
#include "protocol/handbook.h"

// The result keeps the order of HeroList. getHeroByTabType passes that order on, while the other
// callers sort afterwards.
static HeroRefs heroesWho(auto fits) {
    HeroRefs heroes;
    for (auto& hero : *g_GameData::HeroList)
        if (fits(*hero)) heroes.push_back(hero);
    return heroes;
}

// `keys` builds a pair or tuple from a hero's base info. These are compared from left to right,
// and std::greater puts the largest first. The sort is stable, so heroes with equal keys stay in
// the order they came in. The list is taken by value, so getSortedHeros can pass the player's own
// HeroList without reordering it.
static HeroRefs highestFirst(HeroRefs heroes, auto keys) {
    std::ranges::stable_sort(heroes, std::greater{}, [&](auto& hero) { return keys(hero->HeroBaseInfo); });
    return heroes;
}

static bool isInFormation(const HeroInfo& hero) {
    return g_Self::kFormation->isInFormation(hero.HeroBaseInfo.TemplateId);
}

// A tab number is the hero type plus 1, so tab 2 shows the heroes of type 1. A hero whose table
// row has id 0 appears on the All tab only.
static bool isOnTab(const HeroInfo& hero, int tab) {
    return tab == EHeroTab::All || (templateOf(hero).id && templateOf(hero).heroType == tab - 1);
}

Ref<EquipInfo> qnHeroHandler::getHeroEquipByPos(int templateId, int equipType) const {
    auto hero = getHeroByTemplateId(templateId);
    return hero ? getWornEquip(*hero, equipType) : nullptr;
}

Ref<MowenInfo> qnHeroHandler::getHeroMowenByPos(int templateId, int mowenType) const {
    auto hero = getHeroByTemplateId(templateId);
    // While runes are closed the answer is null, even for a hero whose data has one in that slot.
    return hero && g_VersionMgr::isOpen_Mowen() ? getWornMowen(*hero, mowenType) : nullptr;
}

// The pointer leads into the hero that wears the piece and is valid only as long as that hero
// object, so use it at once instead of storing it. Empty slots are skipped before the ids are
// compared.
const HeroBaseInfo* qnHeroHandler::getHeroBaseByEquipId(std::string_view equipId) const {
    for (auto& hero : *g_GameData::HeroList)
        for (auto& worn : hero->EquipList)
            if (worn.Equip && worn.Equip->EquipId == equipId) return &hero->HeroBaseInfo;
    return nullptr;
}

const HeroBaseInfo* qnHeroHandler::getHeroBaseByMowenId(std::string_view mowenId) const {
    for (auto& hero : *g_GameData::HeroList)
        for (auto& worn : hero->MowenList)
            if (worn.Mowen && worn.Mowen->MowenId == mowenId) return &hero->HeroBaseInfo;
    return nullptr;
}

const SkillBookInfo* qnHeroHandler::getSkillById(int skillId) const {
    return entryOf(*g_GameData::SkillBookList, &SkillBookInfo::SkillId, skillId);
}

std::vector<WornEquip> qnHeroHandler::getAllHeroEquips(int heroType, int equipType) const {
    std::vector<WornEquip> pieces;
    // getWornEquip has already settled the slot, so only the hero type is left to check. It is
    // checked against the piece, not its wearer: a hero of another type still contributes a piece
    // that fits `heroType`.
    for (auto& hero : *g_GameData::HeroList)
        if (auto piece = getWornEquip(*hero, equipType); piece && qnEquipTable[piece->TemplateId].fits(heroType))
            pieces.push_back({{.EquipType = equipType, .Equip = piece}, hero->HeroBaseInfo.TemplateId});
    return pieces;
}

int qnHeroHandler::getEquipMaxQuality() const {
    int best = 0;
    for (auto& hero : *g_GameData::HeroList)
        for (auto& worn : hero->EquipList)
            if (worn.Equip) best = std::max(best, worn.Equip->Quality);
    for (auto& piece : *g_GameData::EquipList) best = std::max(best, piece->Quality);
    // A stack can be empty and must not count then. Fragments have no piece yet to ask, so the
    // quality comes from the table row of the piece they belong to. If the player has no equipment
    // or fragments at all, the result stays 0.
    for (auto& fragments : *g_GameData::EquipFragList)
        if (fragments.Count > 0) best = std::max(best, qnEquipTable[fragments.Id].quality);
    return best;
}

// A suit is as good as its weakest piece: with qualities 5, 4 and 5 the result is 4. A single
// empty slot between Weapon and Boots ends the search with White and false. The same comes out for
// a hero the player doesn't have, as getHeroEquipByPos then finds nothing.
SuitQuality qnHeroHandler::getSuitQuality(int templateId) const {
    int lowest = EQuality::Max;
    for (int slot = EEquipType::Weapon; slot <= EEquipType::Boots; ++slot) {
        auto piece = getHeroEquipByPos(templateId, slot);
        if (!piece) return {EQuality::White, false};
        lowest = std::min(lowest, piece->Quality);
    }
    return {lowest, true};
}

bool qnHeroHandler::getHandbookAvtive(int templateId) const {
    return std::ranges::count(g_GameData::HandbookInfo->HeroList, templateId);
}

int qnHeroHandler::getHasCountryNum(int country) const {
    return int(std::ranges::count_if(*g_GameData::HeroList, [&](auto& hero) {
        return templateOf(*hero).country == country && templateOf(*hero).heroBookShow == 1;
    }));
}

// Stacks come out in the order of HeroFragList. Those whose id has no row in the hero table are
// left out, but heroes the player already has are not, unlike in getSortedHeroFragsByType.
std::vector<StackInfo> qnHeroHandler::getHerosByRarityType(const std::vector<int>& rarities) const {
    std::vector<StackInfo> stacks;
    for (auto& fragments : *g_GameData::HeroFragList)
        if (auto row = qnHeroTable.getRecord(fragments.Id); row && std::ranges::count(rarities, row->rarity))
            stacks.push_back(fragments);
    return stacks;
}

HeroRefs qnHeroHandler::getWorkHeros() const {
    // The template id only decides between heroes of equal FV, so that their order doesn't depend
    // on the order of HeroList.
    return highestFirst(heroesWho(isInFormation), [](auto& hero) { return std::pair(hero.FV, hero.TemplateId); });
}

HeroRefs qnHeroHandler::getNoUseHeros() const {
    // Rarity outweighs strength here: a hero of rarity 4 with FV 100 comes before one of rarity 3
    // with FV 9000.
    return highestFirst(heroesWho(std::not_fn(isInFormation)), [](auto& hero) {
        return std::tuple(qnHeroTable[hero.TemplateId].rarity, hero.FV, hero.TemplateId);
    });
}

HeroRefs qnHeroHandler::getSortedHeros() const {
    return highestFirst(*g_GameData::HeroList,
                        [](auto& hero) { return std::tuple(hero.FV, hero.Quality, hero.Level); });
}

HeroRefs qnHeroHandler::getHeroByTabType(int tab) const {
    return heroesWho([tab](auto& hero) { return isOnTab(hero, tab); });
}

std::vector<int> qnHeroHandler::getHeroByCountry(int countryChoice, int tab) const {
    HeroRefs chosen = heroesWho([=](auto& hero) {
        // The choice is the country plus 1, so choice 3 means country 2. Choice 1 would come out
        // as country 0, which is why AllCountries is tested separately below.
        bool fromThere = templateOf(hero).id && templateOf(hero).country == countryChoice - 1;
        return (countryChoice == AllCountries || fromThere) && isOnTab(hero, tab);
    });
    auto keys = [](auto& hero) {
        // true is greater than false, so working heroes come first whatever their FV. Within both
        // groups FV decides, then level.
        return std::tuple(g_Self::kFormation->isWorking(hero.TemplateId), hero.FV, hero.Level);
    };
    std::vector<int> ids;
    for (auto& hero : highestFirst(std::move(chosen), keys)) ids.push_back(hero->HeroBaseInfo.TemplateId);
    return ids;
}

int qnHeroFragHandler::getHeroComposeNeeds(int id) const { return getHeroComposeNeed(id).frag; }

// For a hero the player has, this adds up the fragments of the remaining levels of the current
// star, from StarLevel to MaxStarLevel inclusive. At the highest star there is no next one, so
// `last`, used as the number 1, steps back one star and the sum starts from level 0: a hero with 5
// stars as the maximum gets the whole cost listed under star 4.
int qnHeroFragHandler::getHeroNextNeeds(int id) const {
    auto owned = getHeroByTemplateId(id);
    if (!owned) return getHeroComposeNeeds(id);
    auto& hero = owned->HeroBaseInfo;
    const bool last = isStarMax(hero);  // then, what the last star has cost
    int sum = 0;
    for (int level = last ? 0 : hero.StarLevel; level <= MaxStarLevel; ++level)
        sum += getHeroStarNeed(hero.Star - last, level).frag;
    return sum;
}

std::vector<StackInfo> qnHeroFragHandler::getSortedHeroFragsByType() const {
    std::vector<StackInfo> stacks = *g_GameData::HeroFragList;
    for (auto& hero : qnHeroTable)
        if (hero.released() && !hasEnoughHeroFrag(hero.id, 0)) stacks.push_back({.Id = hero.id});
    // This must follow the loop above, which adds heroes without asking whether the player has
    // them.
    std::erase_if(stacks, [](auto& fragments) { return getHeroByTemplateId(fragments.Id) != nullptr; });

    std::ranges::stable_sort(stacks, std::greater{}, [this](const StackInfo& fragments) {
        int need = getHeroComposeNeeds(fragments.Id);
        auto& start = qnHeroRarityTable[qnHeroTable[fragments.Id].rarity];
        // The first key is the share already collected: 15 of 30 fragments give 0.5, and 45 of 30
        // give 1.5 and rank higher still. The cast keeps this from being a whole-number division.
        // Heroes without a fragment price get -1 and so end up behind even the empty stacks, which
        // have 0. Equal shares are ordered by the starting quality and star of the hero's rarity.
        return std::tuple(need > 0 ? double(fragments.Count) / need : -1, start.qualityLvl, start.star);
    });
    return stacks;
}

std::optional<int> qnHeroFragHandler::hastHeroFragComposeNotify() const {
    // The list is sorted by collected share, so the hero found is the one with the most fragments
    // in proportion to the need. Souls are not looked at here; hasRedPoint does that.
    for (auto& fragments : getSortedHeroFragsByType())
        if (int need = getHeroComposeNeeds(fragments.Id); need > 0 && fragments.Count >= need) return fragments.Id;
    return {};
}

// Fragments of heroes the player already has only make them stronger, so they don't count.
bool qnHeroFragHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::HeroFragList, [](const StackInfo& fragments) {
        if (getHeroByTemplateId(fragments.Id)) return false;
        auto [frag, soul] = getHeroComposeNeed(fragments.Id);
        // Without the test for a price above 0, an empty stack of a hero that has none would pass,
        // as 0 >= 0.
        return frag > 0 && fragments.Count >= frag && hasEnoughMoney(EMoneyType::HeroSoul, soul);
    });
}
