// The Hydra with her two snakes, which she eats, and her two rune stones. The stones rise when she falls, charge a
// gauge until she revives, and then sink. Her death is final once both are broken.
#include "game/battle/rules/formula.h"
#include "game/battle/skills/bosses/phase_skill.h"
#include "game/common/foundation/animation_names.h"

using enum ETargetType;

// Runs the fight as a loop over two values kept on units: the Hydra's gauge and each rune's
// sunkenHp. Her death handler in SwallowCourage summons runes if their slots are empty, and
// otherwise cures those whose sunkenHp is above zero. Hum adds to the gauge, and awaken revives
// her when it is full, or earlier through BrokenRune when no rune is left alive. awaken empties
// the gauge and writes sunkenHp, which her next death reads. Devour and its two children stand
// apart from this loop.
static constexpr int HydraSlot = 5;
static constexpr std::array SnakeSlots = {1, 3}, RuneSlots = {4, 6};

static bool isRune(const qnHero* hero) { return hero->getTemplateId() == BossTemplate::Rune; }

// Not a hit, so no passive reacts.
static void killSilently(qnHero& hero) { hero.addHp(nullptr, -(hero.maxHp + 1), {.bubbles = 0}); }

// Revives her with the share of health that the gauge holds. The runes sink, and keep their own health.
static void awaken(qnHero& hydra, qnBaseSkill& skill) {
    // The gauge must be read before the next line empties it. With maxHp 8000, a gauge of 50 and a
    // fullGauge of 100, she is cured by 4000.
    calcCure2(&hydra, hydra, &skill, hydra.maxHp * hydra.gauge / hydra.fullGauge);
    hydra.gauge = 0;
    hydra.addMp(qnHero::maxMp);
    for (qnHero* unit : hydra.side.living()) {
        if (!isRune(unit)) continue;
        // Saved before the kill takes the health away; SwallowCourage cures the rune by this
        // amount at her next death.
        unit->sunkenHp = unit->curHp;
        killSilently(*unit);
    }
}

namespace {

// ---- The Hydra

// Nine Heads
class NineHeads : public Volley {
public:
    explicit NineHeads(const SkillSeat& seat)
        : Volley(seat, {.sequence = "skill2",
                        .rule = Random_1,
                        .at = {35, 38, 43, 53, 58, 70, 73, 80, 88},
                        .length = 105,
                        .aimsAnew = true,
                        .spreads = true,
                        .rider = leaves(BuffId::Poisoned)}) {}

private:
    // The weakest unit is looked up afresh after the base has finished, so the one silenced
    // needn't be one that the volley struck.
    void allArrived() override {
        Volley::allArrived();
        for (qnHero* weakest : selectTarget(hero, *this, sideType, Condition_MinHpPercent))
            give(*this, *weakest, BuffId::Silenced);
    }
};

// Swallow Courage, and what follows her death.
class SwallowCourage : public Strike {
public:
    explicit SwallowCourage(const SkillSeat& seat)
        : Strike(seat, {.sequence = "skill3",
                        .rule = Condition_MaxMp,
                        .at = {38},
                        .length = 70,
                        .shows = OnTargets,
                        .rider = swallows}) {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }

    void actionDeathAttack(qnHero&, qnBaseSkill*, double) override {
        Heroes runes;
        for (int slot : RuneSlots)
            if (qnHero* unit = hero.side.getHeroByIndex(slot)) runes.push_back(unit);
        // all_of also holds for an empty list, so empty slots go on to the summoning, while any
        // other kind of unit in one of them ends it here.
        if (!std::ranges::all_of(runes, isRune)) return;
        bool allBroken = std::ranges::all_of(runes, [](qnHero* rune) { return rune->sunkenHp <= 0; });
        // allBroken is true for an empty list too; without the emptiness test her first death
        // would count as final.
        if (!runes.empty() && allBroken) return;

        hero.showEffect(skillRecord.riseAttackEffectId);
        if (runes.empty()) summonRunes();
        // After a summoning this list is still empty, so fresh runes aren't cured. Otherwise a
        // rune with sunkenHp 300 is cured by 300, and one with 0 stays down beside it.
        for (qnHero* rune : runes)
            if (rune->sunkenHp > 0) calcCure2(rune, *rune, this, rune->sunkenHp);
    }

private:
    static void swallows(ActingSkill& skill, const Hit& hit) {
        constexpr double MostMorale = 20;
        give(skill, *hit.struck, BuffId::Silenced);
        stealMorale(skill.hero, *hit.struck, MostMorale);
    }
    // Goes through the side's first team for rune entries. A summon that yields nothing is
    // skipped, and reorder comes last so that it sorts the new units in.
    void summonRunes() {
        for (auto& detail : hero.side.teamList.front().HeroList) {
            if (detail.TemplateId != BossTemplate::Rune) continue;
            if (qnHero* rune = hero.side.summon(detail, hero.attrFactor)) rune->setCurrState(HeroState_Show);
        }
        reorder(hero.side);
    }
};

// Below half health she eats a snake.
class Devour : public PhaseSkill {
public:
    Devour(const SkillSeat& seat, EPassiveTriggerType phase) : PhaseSkill(seat, phase, "skill4") {}

private:
    virtual void digest() = 0;

    // Exactly 50 percent isn't low enough. Slot 1 is tried before slot 3, and the snake found is
    // remembered for play, which runs only after this has returned true.
    bool isDue() override {
        if (hero.getHpPercent() >= 50) return false;
        for (int slot : SnakeSlots)
            if ((snake = hero.side.getLiveHeroByFormationIndex(slot))) return true;
        return false;
    }
    void play(TimedSteps& steps) override {
        steps.at(frames(40)).blow([this] {
            killSilently(*snake);
            snake->showEffect(skillRecord.hitEffectId);
            digest();
        });
    }
    qnHero* snake = nullptr;
};

// Snack
struct Snack : Devour {
    explicit Snack(const SkillSeat& seat) : Devour(seat, EPassiveTriggerType::ActionBegin) {
        hero.snack = this;  // shows her gauge
    }
    // baseRatio is used as plain morale points here, not as a share of anything.
    void digest() override { hero.addMp(skillRecord.baseRatio); }
};

// Second Helping
struct SecondHelping : Devour {
    explicit SecondHelping(const SkillSeat& seat) : Devour(seat, EPassiveTriggerType::ActionEnd) {}
    void digest() override { calcCure2(&hero, hero, this, ofHealth(*this)); }
};

// ---- The rune stones

// Hum: a turn charges a quarter of the gauge.
class Hum : public qnBaseSkill {
public:
    explicit Hum(const SkillSeat& seat) : qnBaseSkill(seat) {
        sequenceName = "skill1";
        if (!skillRecord.riseEffectId) return;
        hero.runeAura = towardsTheHydra(skillRecord.riseEffectId);
        battle.show(*hero.runeAura);
    }

    // Both runes fill the one gauge on the Hydra, so an empty gauge with a fullGauge of 100 takes
    // four charges between them. The gauge is looked at again after the charge, so the turn that
    // fills it also revives her.
    void action() override {
        qnHero* hydra = hero.side.getHeroByIndex(HydraSlot);
        if (!hydra || isCharged(*hydra)) return;
        actioning = true;
        TimedSteps steps;
        steps.then([this, hydra] { charge(*hydra); }).wait(restAfter(frames(17)));
        steps.then([this, hydra] {
            if (isCharged(*hydra)) awaken(*hydra, *this);
            enterIdle();
        });
        endStep(steps);
        hero.run(std::move(steps));
    }

private:
    static constexpr double Charge = 25;
    static bool isCharged(const qnHero& hydra) { return hydra.gauge >= hydra.fullGauge; }

    cue::Effect towardsTheHydra(int effectId) const {
        return {.hero = &hero, .effectId = effectId, .turn = hero.slot < HydraSlot ? -45.f : 45.f};
    }
    void charge(qnHero& hydra) {
        hero.setAnimation(sequenceName);
        if (skillRecord.riseAttackEffectId) battle.show(towardsTheHydra(skillRecord.riseAttackEffectId));
        // The cap keeps the share that awaken works out at one or less: 90 + 25 becomes 100 of
        // 100.
        hydra.gauge = std::min(hydra.gauge + Charge, hydra.fullGauge);
    }
};

// A broken rune keeps no health. The last one revives the Hydra with what the gauge holds.
struct BrokenRune : Passive {
    explicit BrokenRune(const SkillSeat& seat) : Passive(seat, EPassiveTriggerType::DeathAttack) {}
    void actionDeathAttack(qnHero&, qnBaseSkill*, double) override {
        // Marks the rune as broken before any early return, so that her next death leaves it down.
        hero.sunkenHp = 0;
        qnHero* hydra = hero.side.getHeroByIndex(HydraSlot);
        if (!hydra || !hydra->isDie() || hydra->gauge <= 0) return;
        // While a unit lives in either slot she stays down. When the last one falls, two charges
        // of 25 out of 100 bring her back with half her health.
        if (std::ranges::any_of(RuneSlots, [this](int slot) { return hero.side.getLiveHeroByFormationIndex(slot); }))
            return;
        hero.setAnimation(ANIMATION_SEQUENCE_DIE);
        awaken(*hydra, *this);
    }
};

}

// clang-format off
static const bool venom = registerRows<Volley>({
    // Three Heads
    {.id = 900110, .sequence = "skill1", .at = {35, 38, 40}, .spreads = true, .rider = leaves(BuffId::Poisoned)},
    // A snake's Spit
    {.id = 900150, .sequence = "skill1", .at = {20}, .rider = leaves(BuffId::Poisoned)},
});
static const bool fangs = registerRows<Strike>({
    {.id = 900151, .sequence = "skill2", .at = {28}, .shows = OnTargets, .rider = leaves(BuffId::Poisoned)},
});
// clang-format on

static const bool registered[] = {
    registerSkill<NineHeads>(900111),   registerSkill<SwallowCourage>(900112),
    registerSkill<Snack>(900113),       registerSkill<SecondHelping>(900114),
    registerSkill<Hum>(900140),         registerSkill<BrokenRune>(900142),
    registerSkill<qnBaseSkill>(900141),  // a rune's big skill does nothing
};
