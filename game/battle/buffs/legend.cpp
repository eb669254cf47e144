// The legends' passives, and how their attacks open and close.
#include "game/battle/buffs/legend.h"

#include "engine/base/log.h"
#include "game/common/tables/formation_tables.h"

namespace {

using Attr = EAttrType;
// One legend passive, looked up by skill id. 105 raises Block on its own side and lowers
// PhysicAttack on the other; an empty first list, as in 305, means that it only weakens.
struct Passive {
    std::vector<int> raised, lowered;  // attributes of its own side; of the other side
};

}

// clang-format off
static const std::map<int, Passive> Passives = {
    {102, {{Attr::PhysicAttack, Attr::Violent}}},
    {103, {{Attr::PhysicDefend, Attr::PierceDamage}}},
    {105, {{Attr::Block}, {Attr::PhysicAttack}}},
    {106, {{Attr::Hit}, {Attr::PhysicDefend}}},
    {108, {{Attr::Dodge}, {Attr::HP}}},

    {202, {{Attr::PhysicDefend, Attr::PierceDamage}}},
    {203, {{Attr::Block}, {Attr::PhysicAttack}}},
    {205, {{Attr::Hit}, {Attr::PhysicDefend}}},
    {206, {{Attr::Violent, Attr::PhysicAttack}}},
    {208, {{Attr::HP, Attr::Tough}}},

    {302, {{Attr::Hit}, {Attr::MagicDefend}}},
    {303, {{Attr::Dodge}, {Attr::PhysicDefend}}},
    {305, {{}, {Attr::HP, Attr::Tough}}},
    {306, {{Attr::MagicAttack}, {Attr::PierceDamage}}},
    {308, {{Attr::PhysicAttack, Attr::Block}}},

    {402, {{Attr::MagicAttack, Attr::Violent}}},
    {403, {{Attr::Tough}, {Attr::MagicAttack}}},
    {405, {{Attr::MagicDefend, Attr::Block}}},
    {406, {{Attr::Hit}, {Attr::MagicDefend}}},
    {408, {{Attr::Dodge}, {Attr::HP}}},

    {502, {{Attr::MagicAttack, Attr::PierceDamage}}},
    {503, {{Attr::Block}, {Attr::MagicAttack}}},
    {505, {{Attr::MagicDefend}, {Attr::Dodge}}},
    {506, {{}, {Attr::MagicDefend, Attr::Violent}}},
    {508, {{Attr::HP, Attr::Tough}}},

    {602, {{Attr::PhysicAttack, Attr::Hit}}},
    {603, {{Attr::PhysicDefend, Attr::Dodge}}},
    {605, {{}, {Attr::PhysicAttack, Attr::Violent}}},
    {606, {{}, {Attr::PhysicDefend, Attr::Tough}}},
    {608, {{}, {Attr::HP, Attr::PierceDamage}}},
};
// clang-format on

// Share of the base value: health, attacks and defences change by a tenth, the finer attributes by more.
static double shareOf(int attribute) { return attribute <= Attr::MagicDefend ? 0.1 : 0.15; }

// Health goes in as a share of baseMaxHp but is measured on the current maxHp: with 1200 now and a
// base of 1000, 1200 x 0.1 / 1000 = 0.12. Other attributes get an absolute amount: a base attack
// of 200 gains 20.
static void raise(qnHero& hero, int attribute) {
    if (attribute == Attr::HP) hero.addBuffMaxHp(hero.maxHp * shareOf(attribute) / hero.baseMaxHp, false);
    else hero.mods.add(Mod(attribute), hero.baseAttr(attribute) * shareOf(attribute));
}

// The mirror of raise, except that a big boss keeps its health. Its other attributes are lowered
// like anybody's.
static void lower(qnHero& hero, int attribute) {
    if (attribute != Attr::HP) hero.mods.add(Mod(attribute), -hero.baseAttr(attribute) * shareOf(attribute));
    else if (!hero.isBigBoss()) hero.reduceBuffMaxHp(shareOf(attribute));
}

// battleGod is kept by reference and read again whenever a skill id is built, so it must outlive
// the legend.
Legend::Legend(qnCombatPlayer& side, const BattleFormation& battleGod)
    : side(side), battle(side.battle), battleGod(battleGod) {
    // The first active skill in the list wins and brings its level along. Without one, the
    // formation table supplies just the id, and the level stays at its default.
    auto active = std::ranges::find(battleGod.SkillList, ESkillType::Active, &LegendSkillInfo::Type);
    if (active != battleGod.SkillList.end()) ActSkill = *active;
    else if (auto formation = qnFormationCsvTable.getRecord(battleGod.FormationId))
        ActSkill.SkillId = formation->actSkill;
}

// Runs for heroes of both sides, as some passives weaken the other one. The place is the last
// digit of the id, so 105 has place 5; places 0 and 1 are not treated as passives.
void Legend::execInitPassiveSkill(qnHero& hero) {
    for (auto& skill : battleGod.SkillList) {
        int place = skill.SkillId % 10;
        if (!qnFormationSkillCsvTable.getRecord(skill.SkillId)) {
            if (isFirst) warning("invalid legend PassiveSkillIndex %d", place);
        } else if (place > 1) {
            applyPassive(place, hero);
            if (isFirst) battle.log.add(REPORT_TYPE_LEGENDPASSIVE, skill.SkillId, side.forceType);
        }
    }
    // Cleared after the whole list, so that the first hero's call reports every skill and later
    // calls report none.
    isFirst = false;
}

// A passive in the table changes attributes. One that isn't, such as 104, becomes a flag for has()
// and succeeds(), and only a hero of its own side sets it. The id is rebuilt from the formation: 1
// x 100 + 4.
void Legend::applyPassive(int place, qnHero& hero) {
    bool isFriend = hero.forceType == side.forceType;
    auto passive = Passives.find(skillIdAt(place));
    if (passive == Passives.end()) {
        if (isFriend) flags.insert(skillIdAt(place));
    } else if (isFriend) {
        for (int attribute : passive->second.raised) raise(hero, attribute);
    } else {
        for (int attribute : passive->second.lowered) lower(hero, attribute);
    }
}

// A percentage of its player's fight power.
double Legend::amount() const {
    // A fight power of 5000 and a skill value of 30 give 5000 x 30 / 100 = 1500. An unknown skill
    // is logged and yields 0.
    if (auto skill = qnFormationSkillCsvTable.getRecord(ActSkill.SkillId))
        return actingHero().fv * skill->valueAt(ActSkill.Level) / 100;
    warning("invalid legend ActionSkill %d", ActSkill.SkillId);
    return 0;
}

// open() has paused the target, so it is resumed before its hit animation. The callers hang their
// debuffs on the result, so a blow that took nothing brings none.
bool Legend::strike(qnHero& target, int effectId, int attackType) {
    target.resume();
    target.playBehitAnimation(effectId);
    double taken = calcHitValue(nullptr, target, nullptr, amount(), attackType).amount;
    // The fraction is dropped: 99.7 counts as 99.
    damageStat += std::int64_t(taken);
    return taken > 0;
}

// actioning is set at once, the rest when the steps run. Every open() needs its close(), which
// starts the steps and later lifts the pause, so a legend with nobody to act on must return before
// calling this.
TimedSteps Legend::open(int riseEffectId) {
    actioning = true;
    TimedSteps steps;
    steps.then([this, riseEffectId] {
        darkening = true;
        battle.left.pause();
        battle.right.pause();
        battle.playSound("audio/sound/tz_ui_bigskill.mp3");
        battle.playSound("audio/sound/tz_rise_normal.mp3");
        battle.createBombEffect(side.forceType, getFormationCenterPos(side.forceType), riseEffectId);
    });
    return steps;
}

// Call it last: it hands the steps over to the timeline, and the caller's are spent afterwards.
// endFrame belongs after the legend's own last step.
void Legend::close(TimedSteps& steps, int endFrame) {
    steps.at(frames(endFrame)).then([this] {
        darkening = actioning = false;
        battle.left.resume();
        battle.right.resume();
    });
    timeline.run(std::move(steps));
}
