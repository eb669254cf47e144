/*
 * Holds an event team's slots and keeps them in step with the server. Windows change `slots` and
 * call save, which passes them to kind.sendLayout; updateServerFormation takes in the server's
 * layout, remembers it in lastSlots and sends formationChanged. takeBack returns to lastSlots if a
 * save was refused.
 */
#include "game/modes/event_team/event_team.h"

#include "game/battle/results/battle_figures.h"
#include "game/battle/system/test_battle.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/heroes/collection/formation_handler.h"
#include "protocol/entry_of.h"

const EventHeroInfo* EventTeam::getHeroData(int templateId) const {
    return entryOf(heroList, &EventHeroInfo::TemplateId, templateId);
}

int EventTeam::heroAt(int slot) const { return isSlot(slot) ? slots[slot - 1] : 0; }

bool EventTeam::isWorking(int templateId) const {
    // `first` requires at least WorkingSlots entries, so slots may never be shorter than that,
    // also after a reset.
    return std::ranges::count(std::span(slots).first(WorkingSlots), templateId);
}

int EventTeam::getWorkingHeroCount() const {
    // Empty slots and ids that are no longer in heroList don't count.
    auto isKnown = [this](int hero) { return getHeroData(hero) != nullptr; };
    return int(std::ranges::count_if(std::span(slots).first(WorkingSlots), isKnown));
}

int EventTeam::getCanFightHeroCount() const { return int(std::ranges::count_if(heroList, &EventHeroInfo::canFight)); }

EventHeroes EventTeam::getSortedHeros() const {
    EventHeroes fit = heroList;
    std::erase_if(fit, [](auto& hero) { return !hero.canFight(); });
    // Power decides first, then quality, then level. The tie holds references, so the projection
    // must take the hero by reference.
    std::ranges::sort(fit, std::greater{}, [](auto& hero) { return std::tie(hero.FV, hero.QualityLevel, hero.Level); });
    return fit;
}

std::vector<CarriedHero> EventTeam::carried() const {
    std::vector<CarriedHero> wounds;
    for (auto& hero : heroList) wounds.push_back({hero.TemplateId, double(hero.HPPct), double(hero.MPPct)});
    return wounds;
}

void EventTeam::initSlots() {
    for (auto& hero : heroList)
        if (isSlot(hero.Index)) slots[hero.Index - 1] = hero.TemplateId;
}

void EventTeam::exchange(int from, int to, int hero) {
    // The inner exchange puts `hero` on the target and returns who stood there. With slots 5, 8 a
    // call of exchange(1, 2, 5) gives 8, 5.
    if (isSlot(from) && isSlot(to)) slots[from - 1] = std::exchange(slots[to - 1], hero);
}

void EventTeam::onAutoFormation() {
    std::vector<Ref<HeroInfo>> best;
    for (auto& hero : getSortedHeros()) best.push_back(makeRef(asHero(hero)));
    reset();
    placeByLiking(slots, best, FieldSlots);
    save();
}

void EventTeam::save() const {
    if (slots != lastSlots) kind.sendLayout(slots);
}

void EventTeam::updateServerFormation(const BattleTeam& team) {
    selfTeam = team;
    // An id of 0 keeps the present legend.
    if (team.Formation.FormationId) formationId = team.Formation.FormationId;
    // The list names only occupied slots; without clearing, a hero that moved would stand in two
    // places.
    std::fill_n(slots.begin(), WorkingSlots, 0);
    for (auto& hero : team.HeroList)
        if (isSlot(hero.Index)) slots[hero.Index - 1] = hero.TemplateId;
    // Stored before the event, so that a handler that saves compares with the new layout.
    lastSlots = slots;
    kind.formationChanged.send();
}

void EventTeam::takeBack() {
    // Until the server has sent a layout, lastSlots is empty and the slots stay as they are.
    if (!lastSlots.empty()) slots = lastSlots;
    kind.formationChanged.send();
}

void giveSampleHeroes(EventTeam& team) {
    constexpr int Healths[] = {100, 64, 35, 88, 0, 52};
    const BattleInfo battle = qnCombatTest().levelBattleReadyAck.BattleInfo;
    BattleTeam own{.RoleBaseInfo = *g_GameData::RoleBaseInfo, .Formation = {.FormationId = FirstFormation}};
    team.heroList.clear();
    for (auto& fighter : battle.Self.front().HeroList) {
        // The healths repeat after six heroes. The fifth gets 0, so it appears in heroList but not
        // in the line-up.
        int health = Healths[team.heroList.size() % FieldSlots];
        EventHeroInfo hero{fighter, health, health / 2};
        if (hero.Index % 2) hero.Arms.AbilityList = {qnHeroAbilityOtherTable.records()[7 * hero.Index].id};
        if (hero.lives()) own.HeroList.push_back(hero);
        team.heroList.push_back(hero);
    }
    team.enemyTeam = battle.Enemy.front();
    BattleHeroDetail& boss = team.enemyTeam.HeroList.back();
    boss.State = EBattleHeroState::Boss;
    team.enemyTeam.RoleBaseInfo.HeadId = boss.TemplateId;
    team.enemyTeam.RoleBaseInfo.Level = boss.Level;
    team.updateServerFormation(own);
}
