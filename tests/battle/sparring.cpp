// Sets up and drives the battles of the tests of buffs and skills.
#include "tests/battle/sparring.h"

BattleHeroDetail detailOf(const Fighter& fighter, int side) {
    BattleHeroDetail hero{.HeroId = std::to_string(side * 10 + fighter.slot), .TemplateId = fighter.templateId, .Index = fighter.slot};
    std::map<int, double> values = {{EAttrType::HP, fighter.hp}, {EAttrType::PhysicAttack, Attack}, {EAttrType::MagicAttack, Attack},
                                    {EAttrType::Tough, 100}, {EAttrType::Hit, 100}};
    for (int type = EAttrType::MinNum; type <= EAttrType::MaxNum; ++type)
        hero.AttrList.push_back({type, EAttrAdditionType::Fixed, values[type]});
    for (int index = 0; int skillId : fighter.skills) hero.SkillList.push_back({++index, skillId});
    return hero;
}

BattleInfo recordOf(const std::vector<Fighter>& left, const std::vector<Fighter>& right) {
    BattleInfo info{.RandomSeed = 1, .Self = {{}}, .Enemy = {{}}};
    for (auto& fighter : left) info.Self[0].HeroList.push_back(detailOf(fighter, ForceType::Left));
    for (auto& fighter : right) info.Enemy[0].HeroList.push_back(detailOf(fighter, ForceType::Right));
    return info;
}

std::vector<Fighter> fullSide(const Fighter& special) {
    std::vector<Fighter> side;
    for (int slot = 1; slot <= SlotCount; ++slot) side.push_back(slot == special.slot ? special : Fighter{slot});
    return side;
}

Sparring::Sparring(BattleInfo info, int combatType) : battle(std::move(info), {.combatType = combatType}) {
    while (!battle.isFighting()) battle.tick();
}

void Sparring::give(qnHero& hero, int buffId, std::optional<double> amount) {
    buffs.createCommonBuff(nullptr, hero, buffId, {.param1 = amount});
}

int Sparring::logged(int type) const { return int(std::ranges::count(battle.log.lines(), type, &BattleLog::Line::type)); }

void Sparring::wait(double seconds) {
    for (int ticks = ticksOf(seconds); ticks > 0; --ticks) battle.tick();
}

void Sparring::use(qnHero& hero, int place) {
    hero.curSkill = hero.getSkillBySequence(place);
    ASSERT_TRUE(hero.curSkill);
    hero.curSkill->execSkill();
    while (hero.hasSkillExecing()) battle.tick();
    EXPECT_FALSE(battle.dark.isDarking()) << "skill " << hero.curSkill->skillId << " has ended in the dark";
    while (hero.isRunning() || !battle.flights.empty()) battle.tick();
}

void Sparring::takeTurn(qnHero& hero) {
    hero.setCurrSubState(HeroSubState_ActionBegin);
    do battle.tick();
    while (hero.subState() != HeroSubState_AllEnd);
    hero.roundEnded = false;
}

double Sparring::hit(qnHero& attacker, qnHero& target, int place) {
    Heroes targets = {&target};
    return calcDamage(attacker, target, *attacker.getSkillBySequence(place), &targets).amount;
}

bool Sparring::runUntil(const std::function<bool()>& done) {
    while (!done() && !battle.isFinished()) driver.update(1.0 / TicksPerRealSecond);
    return done();
}

bool Sparring::runToRound(int round) {
    return runUntil([&] { return battle.rounds.getCurRound() >= round; });
}
