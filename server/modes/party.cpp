/*
 * Keeps a group of heroes between fights: HPPct carries their wounds, and Index holds a hero's
 * field slot, with 0 for off the field. The heroes are chosen once; then lineUp gives out slots,
 * team turns those on the field into a BattleTeam, and carryWounds writes that battle's outcome
 * back. In between, add, freezeOne, restore and changeHealth alter the same list, and place fills
 * the slots that become free. Pointers and references from the finders point into this list, so
 * they must not be used after an add.
 */
#include "server/modes/party.h"

#include "engine/base/random.h"
#include "game/common/tables/hero_growth_tables.h"
#include "protocol/entry_of.h"
#include "server/common/battles.h"

Party Party::chosenBy(const Player& player, const EventTeamChoice& choice) {
    Party party{.legend = choice.FormationId};
    need(legendOf(player, choice.FormationId).FormationId != 0, EErrorCode::NotOwned);
    for (auto& fighter : teamOf(player, choice.Layout).HeroList) party.heroes.push_back({fighter});
    need(!party.heroes.empty());
    return party;
}

EventHeroInfo* Party::find(int templateId) { return entryOf(heroes, &EventHeroInfo::TemplateId, templateId); }

EventHeroInfo* Party::fallen() {
    auto hero = std::ranges::find_if_not(heroes, &EventHeroInfo::lives);
    return hero == heroes.end() ? nullptr : &*hero;
}

EventHeroInfo* Party::weakest() {
    EventHeroInfo* found = nullptr;
    for (auto& hero : heroes)
        if (hero.lives() && (!found || hero.HPPct < found->HPPct)) found = &hero;
    return found;
}

int Party::livingCount() const { return int(std::ranges::count_if(heroes, &EventHeroInfo::lives)); }

EventHeroInfo& Party::anyLiving() {
    need(livingCount() > 0);
    // Counts down over the living. With A alive, B fallen and C alive, a draw of 2 passes A, skips
    // B without counting and stops at C. The check above ensures that someone is found.
    int drawn = random(1, livingCount());
    return *std::ranges::find_if(heroes, [&](auto& hero) { return hero.lives() && --drawn == 0; });
}

int Party::level() const {
    int levels = 0;
    for (auto& hero : heroes) levels += hero.Level;
    return levels / std::max(int(heroes.size()), 1);
}

std::int64_t Party::power() const {
    std::int64_t power = 0;
    for (auto& hero : heroes) power += hero.FV;
    return power;
}

void Party::lineUp(const std::vector<int>& layout) {
    auto field = std::span(layout).first(std::min<std::size_t>(layout.size(), FieldSlots));
    for (auto& hero : heroes) {
        auto slot = std::ranges::find(field, hero.TemplateId);
        // A hero missing from the layout gets 0, so no slot from an earlier line-up survives.
        bool stands = slot != field.end() && hero.canFight();
        hero.Index = stands ? int(slot - field.begin()) + 1 : 0;
    }
    need(std::ranges::any_of(heroes, &EventHeroInfo::Index));
}

BattleTeam Party::team(const Player& player) const {
    BattleTeam team = teamOf(player, {});
    team.Formation = legendOf(player, legend);
    team.RoleBaseInfo.FV = 0;
    for (auto& hero : heroes) {
        if (!hero.Index) continue;
        team.HeroList.push_back(hero);
        team.RoleBaseInfo.FV += hero.FV;
    }
    // Heroes stand in the party in the order they joined, not by slot.
    std::ranges::sort(team.HeroList, {}, &BattleHeroDetail::Index);
    return team;
}

void Party::carryWounds(const BattleInfo& battle, const BattleResult& result) {
    for (auto& fighter : battle.Self.front().HeroList) {
        // Results are listed by HeroId but the party is searched by TemplateId, so the battle's
        // own team links the two. A fighter without a row keeps the old wounds.
        auto row = std::ranges::find(result.Self, fighter.HeroId, &HeroFightRow::HeroId);
        EventHeroInfo* hero = find(fighter.TemplateId);
        if (!hero || row == result.Self.end()) continue;
        // A survivor reported at 0 is kept at 1, since IsDie alone decides who has fallen.
        hero->HPPct = row->IsDie ? 0 : std::clamp(row->HPPct, 1, FullPct);
        hero->MPPct = row->IsDie ? 0 : std::clamp(row->MPPct, 0, FullPct);
        if (row->IsDie) hero->Index = 0;
    }
    // Thawing comes last, when the fallen have already given up their slots.
    for (auto& hero : heroes)
        if (std::exchange(hero.Frozen, false)) place(hero);
}

// In a slot that suits the hero, or else any. If the field is full, the hero waits.
void Party::place(EventHeroInfo& hero) {
    if (hero.Index) return;
    auto isFree = [this](int slot) {
        return slot <= FieldSlots && !std::ranges::count(heroes, slot, &EventHeroInfo::Index);
    };
    auto& liked = qnHeroTable[hero.TemplateId].position;
    // Liked slots are tried first. If a hero likes 2 and it is taken, the search goes on with 1,
    // 2, 3 and so on.
    std::vector<int> slots(liked.begin(), liked.end());
    for (int slot = 1; slot <= FieldSlots; ++slot) slots.push_back(slot);
    if (auto slot = std::ranges::find_if(slots, isFree); slot != slots.end()) hero.Index = *slot;
}

void Party::add(EventHeroInfo hero) {
    hero.Index = 0;
    place(heroes.emplace_back(std::move(hero)));
}

bool Party::freezeOne() {
    if (livingCount() < 2 || std::ranges::any_of(heroes, &EventHeroInfo::Frozen)) return false;
    EventHeroInfo& hero = anyLiving();
    hero.Frozen = true;
    hero.Index = 0;
    for (auto& other : heroes)
        if (other.canFight()) place(other);
    return true;
}

void Party::restore(EventHeroInfo& hero, int health) {
    // This has to be asked before the health is set, or a fallen hero would count as living and
    // get no slot.
    if (!hero.lives()) place(hero);
    hero.HPPct = health;
}

void Party::changeHealth(int change) {
    for (auto& hero : heroes) ::changeHealth(hero, change);
}

BattleTeam teamWorth(LineUpRow row, double power) {
    // Measures the team at a `diff` of 1, then scales: if that is worth 2000 and 3000 is wanted,
    // `diff` becomes 1.5.
    row.diff = 1;
    row.diff = power / double(std::max<std::int64_t>(enemyTeam(row).RoleBaseInfo.FV, 1));
    return enemyTeam(row);
}

void changeHealth(EventHeroInfo& hero, int change) {
    if (hero.lives()) hero.HPPct = std::clamp(hero.HPPct + change, 1, FullPct);
}

void teach(EventHeroInfo& hero, int abilityId) {
    auto& abilities = hero.Arms.AbilityList;
    if (!abilities.empty()) abilities.erase(abilities.begin());
    // A second copy is removed, so teaching 7 to a hero with 5, 7, 9 leaves 7, 9.
    std::erase(abilities, abilityId);
    abilities.insert(abilities.begin(), abilityId);
}

// They ward off critical hits or keep enemies from dodging. The computer's heroes do neither.
static bool isForDuels(const HeroAbilityRow& ability) { return ability.buffId >= 20030 && ability.buffId <= 20039; }

std::vector<int> drawAbilities(int count, int lowestQuality, int highestQuality) {
    std::vector<int> pool, drawn;
    for (auto& ability : qnHeroAbilityOtherTable)
        if (ability.quality >= lowestQuality && ability.quality <= highestQuality && !isForDuels(ability))
            pool.push_back(ability.id);
    for (int place : getRandomIndex(int(pool.size()), count)) drawn.push_back(pool[place - 1]);
    return drawn;
}
