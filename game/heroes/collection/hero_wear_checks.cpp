// Whether a hero could wear something better, or improve what is worn
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/function_lock.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/equip_frag_handler.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/runes/mowen_handler.h"

// Any fitting piece will do, whatever its quality, which suits an empty slot. A hero without a
// table row has id 0 and gets nothing.
static bool bagHasFor(const HeroRow& hero, int equipType) {
    return hero.id && std::ranges::any_of(*g_GameData::EquipList, [&](auto& piece) {
               return qnEquipTable[piece->TemplateId].fits(equipType, hero.heroType);
           });
}

// `can` is the check to run, given as a member of qnEquipHandler, so that the three gem and star
// checks and the red point share one loop. Empty slots are skipped. The handler is fetched as a
// plain pointer because ->* needs one.
static bool anyWorn(const HeroInfo& hero, bool (qnEquipHandler::*can)(const EquipInfo&) const) {
    const qnEquipHandler* equipment = g_Self::kEquipHandler.operator->();
    return std::ranges::any_of(hero.EquipList,
                               [&](auto& worn) { return worn.Equip && (equipment->*can)(*worn.Equip); });
}

// Of two pieces of the same quality, the one made for this hero is better.
bool qnHeroHandler::hasBestEquipCanChange(const HeroInfo& hero, int equipType) const {
    auto& row = templateOf(hero);
    auto worn = getWornEquip(hero, equipType);
    // An empty slot answers false, since there is nothing to compare with. getHeroEquipNotify asks
    // bagHasFor about those.
    if (!worn || !row.id || isLockNoTip(EFuncType::EquipLevel)) return false;
    return std::ranges::any_of(*g_GameData::EquipList, [&](auto& piece) {
        if (piece->Quality < worn->Quality) return false;
        auto& kind = qnEquipTable[piece->TemplateId];
        if (!kind.fits(equipType, row.heroType)) return false;
        // If quality 4 is worn, a fitting piece of quality 5 counts at once. Another of quality 4
        // counts only if it is a different kind and lists this hero in fateHero.
        return piece->Quality > worn->Quality ||
               (kind.id != worn->TemplateId && std::ranges::count(kind.fateHero, row.id));
    });
}

// Whether fragments make a better piece for one of the hero's slots from `first` to `last`
static bool fragmentsMakeBetter(const HeroInfo& hero, int first, int last) {
    auto& row = templateOf(hero);
    if (!row.id || isLockNoTip(EFuncType::EquipLevel)) return false;
    for (const StackInfo& fragments : *g_GameData::EquipFragList) {
        auto& kind = qnEquipTable[fragments.Id];
        for (int slot = first; slot <= last; ++slot) {
            if (!kind.fits(slot, row.heroType)) continue;
            auto worn = getWornEquip(hero, slot);
            // An empty slot takes any quality, but a worn piece must be beaten outright. Equal
            // quality is not enough here even if the piece is made for this hero, unlike in
            // hasBestEquipCanChange.
            if (worn && kind.quality <= worn->Quality) continue;
            // Whether the fragments suffice is asked last, only for kinds that would be an
            // improvement.
            if (g_Self::kEquipFragHandler->equipFragCanCompose(fragments.Id, fragments.Count)) return true;
        }
    }
    return false;
}

bool qnHeroHandler::hasComposeEquipChange(const HeroInfo& hero, int equipType) const {
    return fragmentsMakeBetter(hero, equipType, equipType);
}

bool qnHeroHandler::heroHasItemCanEquip(const HeroInfo& hero) const {
    // What the hero already wears plays no part: a fitting piece in the bag is enough, even if it
    // is worse than the worn one.
    for (int slot = EEquipType::Weapon; slot <= EEquipType::Boots; ++slot)
        if (bagHasFor(templateOf(hero), slot)) return true;
    return false;
}

bool qnHeroHandler::getHeroEquipCanGemEnchant(const HeroInfo& hero) const {
    return anyWorn(hero, &qnEquipHandler::getEquipCanEnchant);
}
bool qnHeroHandler::getHeroEquipCanGemUp(const HeroInfo& hero) const {
    return anyWorn(hero, &qnEquipHandler::getGemCanUp);
}
bool qnHeroHandler::getHeroEquipCanStar(const HeroInfo& hero) const {
    return anyWorn(hero, &qnEquipHandler::getEquipCanStarUp);
}

// Looks first at what the worn pieces allow, then for pieces in the bag, and last at fragments.
// The first hit ends the search.
bool qnHeroHandler::getHeroEquipNotify(const HeroInfo& hero) const {
    if (isLockNoTip(EFuncType::EquipLevel)) return false;
    if (anyWorn(hero, &qnEquipHandler::getEquipRed)) return true;
    for (int slot = EEquipType::Weapon; slot <= EEquipType::Boots; ++slot) {
        // A filled slot needs something better, an empty one just something that fits.
        bool inBag = getWornEquip(hero, slot) ? hasBestEquipCanChange(hero, slot) : bagHasFor(templateOf(hero), slot);
        if (inBag) return true;
    }
    return fragmentsMakeBetter(hero, EEquipType::Weapon, EEquipType::Boots);
}

bool qnHeroHandler::getHeroMowenNotify(const HeroInfo& hero) const {
    if (isLockNoTip(EFuncType::Mowen)) return false;
    auto& row = templateOf(hero);
    auto& runes = g_Self::kMowenHandler;
    for (int slot = EMowenType::Type1; slot <= EMowenType::Type6; ++slot) {
        auto worn = getWornMowen(hero, slot);
        // A worn rune is judged by its own red point. An empty slot counts if the list of runes
        // for that slot and hero type has an entry. The row is needed for the hero type, so
        // without one empty slots don't count, while worn runes are still checked.
        if (worn ? runes->getMowenRed(*worn) : row.id && !runes->getUnHeroMowenList(slot, row.heroType).empty())
            return true;
    }
    return false;
}
