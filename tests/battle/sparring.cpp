// Sets up and runs the battles for the tests of buffs and skills.
#include "tests/battle/sparring.h"

// Turns the short descriptions into a wave of the battle record. A templateId of 0 leaves the
// template that plain() has chosen.
static Wave waveOf(const Fighters& fighters) {
    Wave wave;
    for (auto& fighter : fighters) {
        wave.push_back(plain(fighter.slot, {{EAttrType::HP, FullHp}, {EAttrType::Tough, 100}, {EAttrType::Hit, 100}},
                             fighter.skills));
        if (fighter.templateId) wave.back().TemplateId = fighter.templateId;
    }
    return wave;
}

BattleInfo recordOf(const Fighters& left, const Fighters& right) { return record(waveOf(left), waveOf(right)); }

// The boss stands in slot 5, and each unit takes its skills from its own row in the hero table. A
// Hydra gets two pairs of companions, so five units stand there; a Dragon gets one pair.
Fighters lairOf(int boss) {
    Fighters units;
    auto add = [&](int templateId, std::initializer_list<int> slots) {
        auto& skills = qnHeroTable[templateId].skillId;
        for (int slot : slots) units.push_back({slot, {skills.begin(), skills.end()}, templateId});
    };
    add(boss, {5});
    if (boss == BossTemplate::Hydra) add(BossTemplate::Snake, {1, 3});
    if (boss == BossTemplate::Hydra) add(BossTemplate::Rune, {4, 6});
    if (boss == BossTemplate::Dragon) add(BossTemplate::Phantom, {4, 6});
    return units;
}

// The fillers share the template of `special` but have no skills.
Fighters fullSide(const Fighter& special) {
    Fighters side;
    for (int slot = 1; slot <= SlotCount; ++slot)
        side.push_back(slot == special.slot ? special : Fighter{slot, {}, special.templateId});
    return side;
}

// Ticks through the preparations, so a test starts with a battle that is already fighting.
Sparring::Sparring(BattleInfo info, int combatType) : Duel(std::move(info), {.combatType = combatType}) {
    while (!battle.isFighting()) battle.tick();
}

// The buff has no caster. Without an amount, param1 stays empty.
void Sparring::give(qnHero& hero, int buffId, std::optional<double> amount) {
    buffs.createCommonBuff(nullptr, hero, buffId, {.param1 = amount});
}

// Each of the two buffs names the other hero as partner, and the guard is the caster of both.
void Sparring::link(qnHero& guard, qnHero& ward) {
    buffs.createCommonBuff(&guard, guard, BuffId::Guarding, {.partner = &ward});
    buffs.createCommonBuff(&guard, ward, BuffId::Guarded, {.partner = &guard});
}

void Sparring::wait(double seconds) {
    for (int ticks = ticksOf(seconds); ticks > 0; --ticks) battle.tick();
}

void Sparring::use(qnHero& hero, int place) {
    hero.curSkill = hero.getSkillBySequence(place);
    // A failed assertion leaves only this method; the calling test goes on.
    ASSERT_TRUE(hero.curSkill);
    hero.curSkill->execSkill();
    while (hero.hasSkillExecing()) battle.tick();
    // Checked as soon as the skill is over, before the hero has run home and the last missiles
    // have landed, which the next loop waits for.
    EXPECT_FALSE(battle.dark.isDarking()) << "skill " << hero.curSkill->skillId << " has ended in the dark";
    while (hero.isRunning() || !battle.flights.empty()) battle.tick();
}

// Ticks at least once, so a hero still in AllEnd from an earlier turn doesn't end the loop at
// once.
void Sparring::takeTurn(qnHero& hero) {
    hero.setCurrSubState(HeroSubState_ActionBegin);
    do battle.tick();
    while (hero.subState() != HeroSubState_AllEnd);
    hero.roundEnded = false;
}

// The place must hold a skill, as the pointer is used unchecked.
double Sparring::hit(qnHero& attacker, qnHero& target, int place) {
    Heroes targets = {&target};
    return calcDamage(attacker, target, *attacker.getSkillBySequence(place), &targets).amount;
}

bool Sparring::runToRound(int round) {
    return until([&] { return battle.rounds.getCurRound() >= round; });
}
