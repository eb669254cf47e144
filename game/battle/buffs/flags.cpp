// The flags. Each gives its heroes a bonus as they enter; five also act once per battle, at the start of a round.
#include "engine/base/log.h"
#include "game/battle/rules/battle.h"
#include "game/common/tables/resource_tables.h"

namespace {

struct FlagAction {
    int round = 0;                                 // within a wave; 0: any
    qnHero* (*choose)(qnCombatPlayer&) = nullptr;  // waits until there is a target; null: its whole side
    int aimEffectId = 0;                           // shown on that target, or over its side
    // From hit to end is thirty frames for Rally (20 and 50). Both sides stay paused until the end
    // step, so endFrame also sets how long the battle stands still.
    int hitFrame = 0, endFrame = 0;
    void (*hit)(qnHero&) = nullptr;
    std::string_view sound;
};

// One kind of flag as constant data. Rows without an action are pure bonuses, which newRound
// passes over, and a row whose word stays Unknown shows no text when its heroes enter.
struct FlagSkillRow {
    std::vector<Mod> mods;
    ECombatBubble word = ECombatBubble::Unknown;
    int heroType = 0;
    const FlagAction* action = nullptr;
};

// One side's flag. execInitPassiveSkill works hero by hero, while newRound starts the action at
// most once and leaves the rest to four timed steps: freeze, aim, hit and end.
class FlagSkill : public qnBaseFlagSkill {
public:
    // The row is kept by reference and so must outlive the flag. Those in FlagSkills do, being
    // static.
    FlagSkill(qnCombatPlayer& side, int templateId, const FlagSkillRow& row, double value)
        : side(side), battle(side.battle), templateId(templateId), row(row), value(value) {}

    // Heroes of the other side are turned away here. Nothing remembers who has had the bonus, so a
    // second call for the same hero adds it again.
    void execInitPassiveSkill(qnHero& hero) override {
        if (hero.forceType != side.forceType) return;
        for (Mod mod : row.mods) hero.mods.add(mod, value, row.heroType);
        if (row.word != ECombatBubble::Unknown) hero.showText(row.word);
    }

    // A round that doesn't fit or has no target leaves the flag unspent. Revive, with round 0,
    // therefore tries again each round until a friend has fallen.
    void newRound(int round, double delay) override {
        const FlagAction* action = row.action;
        if (!action || triggered || (action->round && action->round != round)) return;
        // Chosen before the delay and kept for aim and hit, so the hero that is aimed at is also
        // the one that is hit.
        target = action->choose ? action->choose(side) : nullptr;
        if (action->choose && !target) return;
        // Nothing sets triggered back, which limits the flag to one action per battle. actioning
        // is taken back by end().
        triggered = actioning = true;

        TimedSteps steps;
        // The freeze stands ahead of the wait, so both sides are already still while the delay
        // runs.
        steps.then([this] { freeze(); }).wait(delay).mark().then([this] { aim(); });
        steps.at(frames(action->hitFrame)).then([this] { hit(); });
        steps.at(frames(action->endFrame)).then([this] { end(); });
        // The steps call back into this object, so it has to live until the last of them has run.
        timeline.run(std::move(steps));
    }

private:
    void freeze() {
        battle.left.pause();
        battle.right.pause();
    }
    void aim() {
        battle.show(cue::FlagActs{side.forceType});
        // Without a target and with effect 0, as for Rally, nothing is shown here; rally() puts
        // its own effect on each hero instead.
        if (int effectId = row.action->aimEffectId; target) target->showEffect(effectId);
        else if (effectId)
            battle.createBombEffect(side.forceType, getCombatHeroPos(side.forceType, MiddleOfTheBack), effectId);
    }
    // With no chosen target the living are looked up now, not when the round began. The sound
    // plays once, however many heroes are hit.
    void hit() {
        battle.log.add(REPORT_TYPE_FLAGSKILL, side.forceType, templateId);
        for (qnHero* hero : target ? Heroes{target} : side.living()) row.action->hit(*hero);
        if (!row.action->sound.empty()) battle.playSound(row.action->sound);
    }
    // Undoes freeze() for both sides, and also lifts the darkening of either side's legend. A side
    // may have none, hence the test.
    void end() {
        for (qnCombatPlayer* each : {&battle.left, &battle.right}) {
            if (each->legend.legender) each->legend.legender->darkening = false;
            each->resume();
        }
        actioning = false;
    }

    qnCombatPlayer& side;
    Battle& battle;
    const int templateId;
    const FlagSkillRow& row;
    const double value;
    bool triggered = false;
    qnHero* target = nullptr;
};

}

// Ties go to the lowest slot.
template <auto measure>
static qnHero* greatestEnemy(qnCombatPlayer& side) {
    // The empty case must be caught first, since max_element would return the end of the list,
    // which can't be dereferenced.
    Heroes enemies = side.other().living();
    return enemies.empty() ? nullptr : *std::ranges::max_element(enemies, {}, measure);
}

// Works on a copy of the side's list, so erasing the living and the mirrors leaves the side itself
// alone. The random pick is drawn only if somebody is left: with three fallen, from 0 to 2.
static qnHero* anyFallenFriend(qnCombatPlayer& side) {
    Heroes fallen = side.heros;
    std::erase_if(fallen, [](qnHero* hero) { return !hero->isDie() || hero->isMirror(Mirror::Over); });
    return fallen.empty() ? nullptr : fallen[side.battle.pick(0, int(fallen.size()) - 1)];
}

static void rally(qnHero& hero) {
    constexpr int Effect = 1000000, Morale = 10;
    hero.showEffect(Effect);
    hero.addMp(Morale);
}

// The buff gets no giver, because a flag is not a hero.
static void stun(qnHero& enemy) {
    constexpr int Effect = 1001;
    enemy.playBehitAnimation(Effect);
    enemy.battle.buffs->createCommonBuff(nullptr, enemy, BuffId::Stunned);
}

// Takes exactly what the enemy has at the hit: with 60 it adds -60.
static void humble(qnHero& enemy) {
    constexpr int Effect = 1002;
    enemy.playBehitAnimation(Effect);
    enemy.addMp(-enemy.curMp);
}

// The hero counts as its own healer, and the cure is as large as its whole maxHp.
static void revive(qnHero& hero) { calcCure2(&hero, hero, nullptr, hero.maxHp); }
static void fortify(qnHero& hero) { hero.changeBuffMaxHp(0.2); }

// clang-format off
static constexpr FlagAction
    Rally = {.round = 1, .hitFrame = 20, .endFrame = 50, .hit = rally, .sound = "audio/sound/tz_cure.mp3"},
    Stun = {.round = 3, .choose = greatestEnemy<&qnHero::getFightValue>, .aimEffectId = 1000010,
            .hitFrame = 20, .endFrame = 40, .hit = stun},
    Humble = {.round = 2, .choose = greatestEnemy<&qnHero::getMpPercent>, .aimEffectId = 1000020,
              .hitFrame = 20, .endFrame = 39, .hit = humble, .sound = "audio/sound/tz_attack_lxh_rx.mp3"},
    Revive = {.choose = anyFallenFriend, .aimEffectId = 1000030, .hitFrame = 14, .endFrame = 35, .hit = revive},
    Fortify = {.round = 1, .aimEffectId = 1000040, .hitFrame = 35, .endFrame = 70, .hit = fortify,
               .sound = "audio/sound/tz_cure.mp3"};
// clang-format on

static const std::vector<Mod> AllDealt = {Mod::PhysicDamageRatio, Mod::MagicDamageRatio};
// Both lists must stay above FlagSkills, which copies them while it is being built. Statics in one
// file are initialised from top to bottom.
static const std::vector<Mod> AllTaken = {Mod::PhysicDamageDefendRatio, Mod::MagicDamageDefendRatio};

// Flags 10 to 14 carry an action on top of their bonus; the others only change modifiers. A
// heroType is passed on with the modifier, and 0 stands for none.
static const std::map<int, FlagSkillRow> FlagSkills = {
    // by FlagRow::skillid
    {10, {.mods = AllDealt, .word = ECombatBubble::PhysicMagicDamageUp, .action = &Rally}},
    {11, {.mods = AllTaken, .word = ECombatBubble::PhysicMagicDefendUp, .action = &Stun}},
    {12, {.mods = AllTaken, .word = ECombatBubble::PhysicMagicDefendUp, .action = &Humble}},
    {13, {.mods = AllTaken, .word = ECombatBubble::PhysicMagicDefendUp, .action = &Revive}},
    {14, {.mods = AllTaken, .word = ECombatBubble::PhysicMagicDefendUp, .action = &Fortify}},
    {15, {.mods = {Mod::TypeDefendRatio}, .heroType = EHeroType::AGI}},
    {16, {.mods = {Mod::TypeDefendRatio}, .heroType = EHeroType::STR}},
    {17, {.mods = {Mod::TypeDefendRatio}, .heroType = EHeroType::INT}},
    {18, {.mods = {Mod::SingleDefendRatio}}},
    {19, {.mods = {Mod::MutilDefendRatio}}},
    {20, {.mods = {Mod::MagicDamageDefendRatio}, .word = ECombatBubble::MagicDefendUp}},
    {21, {.mods = {Mod::PhysicDamageDefendRatio}, .word = ECombatBubble::PhysicDefendUp}},
    {22, {.mods = {Mod::Skill0DefendRatio}}},
    {23, {.mods = {Mod::Skill1DefendRatio}}},
    {24, {.mods = AllTaken, .word = ECombatBubble::PhysicMagicDefendUp}},
};

// May return null, so the caller must cope with a side that has no flag. An unknown template is
// logged, a skill without a row here is not.
std::unique_ptr<qnBaseFlagSkill> createFlag(qnCombatPlayer& side, const BattleFlag& battleGod) {
    const FlagRow* record = qnFlagTable.getRecord(battleGod.TemplateId);
    if (!record) {
        warning("invalid flag ActionSkill: there is no flag %d", battleGod.TemplateId);
        return nullptr;
    }
    auto row = FlagSkills.find(record->skillid);
    if (row == FlagSkills.end()) return nullptr;
    // Grows by stars above the initial ones: base 0.10, growth 0.02, 5 stars and 3 initial ones
    // give 0.10 + 0.02 x 2 = 0.14.
    double value = record->baseVar + record->growthVar * (battleGod.Star - record->initStar);
    return std::make_unique<FlagSkill>(side, battleGod.TemplateId, row->second, value);
}
