/*
 * Builds small battles for tests and moves them forward by hand. Hero details are made and altered
 * as plain values, wavesRecord puts them into a battle record with a fixed random seed, and Duel
 * keeps the battle that grows out of it. Time passes there through the driver's steps, so a test
 * can stop between two ticks, read or change a hero, and go on.
 */
#include "tests/battle/rules/teams.h"

// Takes the first released row of the type in table order. The type must have one, since the
// result is used without a look for the end of the table.
static int templateOf(int heroType) {
    auto fits = [heroType](const HeroRow& row) { return row.heroType == heroType && row.released(); };
    return std::ranges::find_if(qnHeroTable, fits)->id;
}

BattleHeroDetail plain(int slot, std::map<int, double> attrs, std::vector<int> skills) {
    BattleHeroDetail hero{.TemplateId = templateOf(EHeroType::STR), .Index = slot, .Level = 10};
    using A = EAttrType;
    // insert skips keys that are already there, so the caller's values win: with {{HP, 500}}
    // health stays 500 and the other four get these defaults.
    attrs.insert({{A::HP, 10000}, {A::PhysicAttack, 1000}, {A::MagicAttack, 1000}, {A::Tough, 25}, {A::Hit, 25}});
    // attrs[type] adds a zero for a type that nobody set, so the list covers the whole range from
    // MinNum to MaxNum.
    for (int type = A::MinNum; type <= A::MaxNum; ++type)
        hero.AttrList.push_back({type, EAttrAdditionType::Fixed, attrs[type]});
    for (int index = 0; int skillId : skills) hero.SkillList.push_back({++index, skillId});
    return hero;
}

BattleHeroDetail asBoss(BattleHeroDetail hero) {
    hero.State = EBattleHeroState::Boss;
    return hero;
}

BattleHeroDetail ofType(int heroType, BattleHeroDetail hero) {
    hero.TemplateId = templateOf(heroType);
    return hero;
}

static std::vector<BattleTeam> teamsOf(const char* side, std::vector<Wave> waves) {
    std::vector<BattleTeam> teams;
    for (Wave& wave : waves) {
        // The team is not in the list yet, so size() + 1 numbers the waves from 1.
        for (auto& hero : wave) hero.HeroId = GivenId(format("%s%d%d", side, teams.size() + 1, hero.Index));
        teams.push_back({.HeroList = std::move(wave)});
    }
    return teams;
}

BattleInfo wavesRecord(std::vector<Wave> left, std::vector<Wave> right) {
    return {.UUID = "1:1:1750000000",
            .RandomSeed = 7,
            .Self = teamsOf("L", std::move(left)),
            .Enemy = teamsOf("R", std::move(right))};
}

TestSkill::TestSkill(qnHero& hero, int skillId, int place) : qnBaseSkill({hero, qnHeroSkillTable[skillId], place}) {
    sideType = ESideType::Enemy;
}

Duel::Duel(BattleInfo info, BattleSetup setup) : battle(std::move(info), std::move(setup), Battle::Cues::Kept) {}

void Duel::run(double battleSeconds) {
    for (int i = ticksOf(battleSeconds); i > 0; --i) driver.step();
}

// The condition is asked before the first step, so one that already holds costs no tick, and once
// more at the end, so one that comes true in the last tick still counts.
bool Duel::until(const std::function<bool()>& is) {
    while (!is() && !battle.isFinished()) driver.step();
    return is();
}

bool Duel::untilLogged(int type, std::size_t times) {
    // Counts from the start of the log, not from this call: to wait for a second death, ask for 2.
    return until(
        [&] { return std::size_t(std::ranges::count(battle.log.lines(), type, &BattleLog::Line::type)) >= times; });
}

int Duel::outcome() {
    driver.runToEnd();
    return battle.result().Result;
}

std::vector<BattleLog::Line> Duel::lines(int type) const {
    auto all = battle.log.lines();
    std::erase_if(all, [type](auto& line) { return line.type != type; });
    return all;
}

std::string Duel::who(int type) const {
    std::string ids;
    for (auto& line : lines(type)) ids += (ids.empty() ? "" : " ") + line.hero->getHeroId();
    return ids;
}
