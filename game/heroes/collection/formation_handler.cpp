/*
 * Keeps the line-up being edited in slots and, beside it, lastSlots as the reference for what
 * still has to be sent. The editing methods touch only slots; save compares the two arrays and
 * sends a request when they differ, and updateServerFormation makes them equal again and notifies
 * the screens. Questions about placed heroes are answered from slots, those about owned heroes and
 * legends from the lists in g_GameData.
 */
#include "game/heroes/collection/formation_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_tables.h"
#include "protocol/legend.h"
#include "protocol/line_up.h"

// Auto formation fills only these slots, and only these count as placed.
constexpr int PlacedSlots = 9;
constexpr int EnoughHeroes = 5;  // with this many placed, nobody is reminded to place more

static bool isSlot(int slot) { return slot >= 1 && slot <= LineUpSlots; }

void qnFormationHandler::updateServerFormation(const BattleLayout& layout) {
    for (std::size_t i = 0; i < FieldSlots; ++i) slots[i] = i < layout.Layout.size() ? layout.Layout[i] : 0;
    // With both copies equal, save has nothing to send until the next change.
    lastSlots = slots;
    Event_Update_Formation.send();
}

void qnFormationHandler::removeHero(int hero) { std::ranges::replace(slots, hero, 0); }

// The hero is removed before the slot is written; the other way round, the removal would wipe the
// new entry too. Whoever stood in the slot drops out of the line-up. An invalid slot changes
// nothing, so the hero keeps the old place.
void qnFormationHandler::replace(int slot, int hero) {
    if (!isSlot(slot)) return;
    removeHero(hero);
    slots[slot - 1] = hero;
}

// Unlike replace, this doesn't clear a hero's previous slot. The map has to name that slot as
// well, or the hero stands in two places.
void qnFormationHandler::replaceSlots(const std::map<int, int>& heroBySlot) {
    for (auto [slot, hero] : heroBySlot)
        if (isSlot(slot)) slots[slot - 1] = hero;
}

// If slot 2 holds 1001 and slot 5 holds 1002, exchange(2, 5, 1001) leaves 1002 in slot 2 and 1001
// in slot 5. An empty target leaves 0 behind. The caller must pass the hero who stands at `from`;
// it isn't checked.
void qnFormationHandler::exchange(int from, int to, int hero) {
    if (isSlot(from) && isSlot(to)) slots[from - 1] = std::exchange(slots[to - 1], hero);
}

void qnFormationHandler::save(bool byTap) {
    // Set even if nothing is sent, so a plain save() also clears the mark of an earlier tap.
    isSelfClick = byTap;
    if (slots != lastSlots) send(GS_Formation_SetLayout_Req{slots});
}

void placeByLiking(std::span<int> slots, const std::vector<Ref<HeroInfo>>& heroes, int count) {
    // The captured span views the caller's slots, so heroes placed earlier in the loop already
    // count as taken. Positions outside the span are skipped.
    auto isFree = [slots](int slot) { return slot >= 1 && slot <= int(slots.size()) && !slots[slot - 1]; };
    for (int i = 0; i < std::min(count, int(heroes.size())); ++i) {
        auto row = qnHeroTable.getRecord(heroes[i]->HeroBaseInfo.TemplateId);
        if (!row) continue;
        // Positions are tried in the order of the row: with {2, 5} and slot 2 taken, the hero goes
        // to 5.
        auto slot = std::ranges::find_if(row->position, isFree);
        if (slot != row->position.end()) slots[*slot - 1] = row->id;
    }
}

void qnFormationHandler::onAutoFormation() {
    // Without the reset, the heroes already placed would block their slots.
    reset();
    placeByLiking(std::span(slots).first(PlacedSlots), getSortedHeros(), FieldSlots);
    save();
}

int qnFormationHandler::heroAt(int slot) const { return isSlot(slot) ? slots[slot - 1] : 0; }
// Empty slots hold 0, so hero 0 has to be ruled out before counting.
bool qnFormationHandler::isInFormation(int hero) const { return hero > 0 && std::ranges::count(field(), hero); }
bool qnFormationHandler::isWorking(int hero) const { return std::ranges::count(getWorkingHeroId(), hero); }

std::vector<int> qnFormationHandler::getWorkingHeroId() const {
    std::vector<int> heroes;
    for (int hero : std::span(slots).first(PlacedSlots))
        if (hero > 0) heroes.push_back(hero);
    return heroes;
}

std::vector<Ref<HeroInfo>> qnFormationHandler::getWorkingHero() const {
    std::vector<Ref<HeroInfo>> heroes;
    // Placed heroes whom the player doesn't own are dropped here, so the result can be shorter
    // than the list of ids.
    for (int id : getWorkingHeroId())
        if (auto hero = getHeroByTemplateId(id)) heroes.push_back(hero);
    return heroes;
}

bool qnFormationHandler::hasRedPoint() const {
    // With three heroes owned, three placed are enough; with eight owned, the point shows until
    // five are placed.
    return getWorkingHeroCount() < std::min(int(g_GameData::HeroList->size()), EnoughHeroes);
}

std::int64_t qnFormationHandler::getCombatPower() const { return g_Self::getFightValue(); }

std::vector<Ref<HeroInfo>> qnFormationHandler::getSortedHeros() const {
    // A copy of the list, so sorting leaves the order in the game data alone.
    auto heroes = *g_GameData::HeroList;
    std::ranges::stable_sort(heroes, std::greater(), [](const Ref<HeroInfo>& hero) {
        auto& base = hero->HeroBaseInfo;
        auto row = qnHeroTable.getRecord(base.TemplateId);
        // Fight power decides, then rarity, then level; full ties keep the list's order. A hero
        // missing from the table counts as rarity 0.
        return std::tuple(base.FV, row ? row->rarity : 0, base.Level);
    });
    return heroes;
}

// The pointer leads into the legend list itself, so don't keep it across an update of that list.
const FormationEntry* qnFormationHandler::getFormationDetail(int formation) const {
    for (auto& entry : g_GameData::FormationInfo->FormationList)
        if (entry.FormationId == formation) return &entry;
    return nullptr;
}

const FormationSkillEntry* qnFormationHandler::getFormationActSkill(int formation) const {
    if (auto entry = getFormationDetail(formation))
        for (auto& skill : entry->SkillList)
            if (skill.Type == ESkillType::Active) return &skill;
    return nullptr;
}

const FormationSkillEntry* qnFormationHandler::getFormationSkill(int id) const {
    for (auto& entry : g_GameData::FormationInfo->FormationList)
        for (auto& skill : entry.SkillList)
            if (skill.SkillId == id) return &skill;
    return nullptr;
}

bool qnFormationHandler::isPassiveActive(int formation, int id) const {
    auto entry = getFormationDetail(formation);
    auto works = [id](const FormationSkillEntry& skill) { return skill.SkillId == id && skill.Level >= 0; };
    return entry && std::ranges::any_of(entry->SkillList, works);
}

void qnFormationHandler::activateFormation(int formation) {
    lastFormationId = formation;
    send(GS_Formation_Activate_Req{formation});
}

void qnFormationHandler::raiseActSkill(int formation) {
    lastFormationId = formation;
    // Read before sending, because the answer replaces the list that holds the old level.
    if (auto skill = getFormationActSkill(formation)) lastLevel = skill->Level;
    send(GS_Formation_ActSkillLevel_Req{formation});
}

// Saved teams count from 1; any other index gives null.
const SavedTeam* findSavedTeam(int index) {
    auto& teams = *g_GameData::LayoutInfo;
    return index >= 1 && index <= int(teams.size()) ? &teams[index - 1] : nullptr;
}

std::string getFormationBigSkillIcon(int formation) {
    auto row = qnFormationCsvTable.getRecord(formation);
    return row ? qnFormationSkillCsvTable[row->actSkill].icon : "frame/empty";
}
