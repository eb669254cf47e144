// Ares, Zeus and Hades. Each has a big skill that kills outright and, from the fifth round on, ends every turn with a
// blast that grows until nobody can withstand it.
#include "game/battle/rules/formula.h"
#include "game/battle/skills/bosses/phase_skill.h"

using enum ETargetType;

// Rounds since the late blasts began; negative: they haven't yet.
static int lateRounds(const Battle& battle) {
    constexpr int FirstLateRound = 5;
    return battle.rounds.getCurRound() - FirstLateRound;
}

namespace {

// Hits everybody, twice as hard each round.
template <int buffId>
class LateBlast : public PhaseSkill {
public:
    explicit LateBlast(const SkillSeat& seat) : PhaseSkill(seat, EPassiveTriggerType::ActionEnd, "skill5") {}
    double getDamageRatio(const qnHero&) override { return ratio() * std::exp2(std::max(lateRounds(battle), 0)); }

private:
    static constexpr double BlastTime = 1;

    bool isDue() override { return lateRounds(battle) >= 0 && !(targets = enemies(All)).empty(); }
    void start() override {
        playStart();
        if (buffId == BuffId::Burning)
            for (qnHero* target : targets) target->showEffect(skillRecord.targetEffectId, {}, effectDelay(BlastTime));
        Point place = getFormationRowCenterPos(hero.side.other().forceType, MiddleOfTheBack);
        battle.createBombEffect(hero.forceType, place, skillRecord.targetEffectId, effectDelay(BlastTime));
        battle.playSound("audio/sound/tz_bomb_2.mp3");
    }
    void play(TimedSteps& steps) override {
        steps.at(BlastTime).blow([this] {
            for (qnHero* target : targets) {
                target->resume();
                if (Hit hit = calcDamage(hero, *target, *this, &targets); hit.amount > 0)
                    give(*this, *hit.struck, buffId);
            }
        });
    }
    Heroes targets;
};

// ---- Ares

// Armour of Embers
struct ArmourOfEmbers : PhaseSkill {
    explicit ArmourOfEmbers(const SkillSeat& seat) : PhaseSkill(seat, EPassiveTriggerType::ActionBegin, "skill4") {}
    void play(TimedSteps& steps) override {
        steps.at(frames(20)).blow([this] {
            cleanses(*this, hero);
            give(*this, hero, BuffId::FireShield);
        });
    }
};

// ---- Zeus

// Chain of Olympus: the bolt jumps on from each unit it strikes.
class ChainOfOlympus : public Volley {
public:
    explicit ChainOfOlympus(const SkillSeat& seat)
        : Volley(seat, {.sequence = "skill3", .rule = Random_2, .at = {27}, .length = 80, .unguarded = true}) {}

    void hited(const Hit& hit) override {
        if (hit.amount > 0) give(*this, *hit.struck, BuffId::Dazed);
        qnHero* from = targets.front();
        qnHero* next = getTarget(from);
        if (++strikes >= MostStrikes || !next) return allArrived();
        targets = {next};
        createMissileEffectPath(*from, *next, *this, false);
    }

private:
    static constexpr int MostStrikes = 6;

    bool chooseTargets() override {
        strikes = 0;
        targets = {getTarget(nullptr)};
        return targets.front();
    }
    // The first of two random targets, unless the bolt has just come from there.
    qnHero* getTarget(const qnHero* last) {
        Heroes drawn = selectTargets();
        std::size_t place = !drawn.empty() && drawn.front() == last ? 1 : 0;
        return place < drawn.size() ? drawn[place] : nullptr;
    }
    int strikes = 0;
};

// Storm Guard: halves ranged damage, and dazes attackers who come close.
struct StormGuard : Passive {
    explicit StormGuard(const SkillSeat& seat) : Passive(seat, EPassiveTriggerType::BeHurting) {}
    double actionBeHurting(double damage, qnHero& attacker, qnBaseSkill& skill, bool) override {
        if (isCoolDowning()) return damage;
        bool distant = skill.hasTag(ESkillTag::Distant), near = skill.hasTag(ESkillTag::Near);
        popupSkillBubble();
        if (distant) hero.showEffect(skillRecord.riseEffectId);
        if (near) give(*this, attacker, BuffId::Dazed);
        if (distant || near) {
            calCallNumber(distant + near);
            skillTrigger = true;
        }
        return distant ? damage / 2 : damage;
    }
};

// Wrath of the Sky: bolts at random enemies, five more each round.
class WrathOfTheSky : public PhaseSkill {
public:
    explicit WrathOfTheSky(const SkillSeat& seat) : PhaseSkill(seat, EPassiveTriggerType::ActionEnd, "skill5") {}

private:
    static constexpr int BoltsPerRound = 5;

    bool isDue() override { return lateRounds(battle) >= 0 && !(targets = enemies(Random_1)).empty(); }
    void play(TimedSteps& steps) override {
        steps.at(frames(20));
        for (int bolts = BoltsPerRound * (1 + lateRounds(battle)); bolts > 0; --bolts)
            steps.then([this] { aim(); }).wait(frames(5)).blow([this] { strike(); });
    }
    void aim() {
        if (Heroes next = enemies(Random_1); !next.empty()) targets = next;
        targets.front()->showEffect(skillRecord.targetEffectId);
    }
    void strike() {
        targets.front()->resume();
        Hit hit = calcDamage(hero, *targets.front(), *this, &targets);
        if (hit.amount > 0) give(*this, *hit.struck, BuffId::Dazed);
    }
    Heroes targets;
};

// ---- Hades

// Reaper
struct Reaper : Lunge {
    explicit Reaper(const SkillSeat& seat)
        : Lunge(seat, {.sequence = "skill1_1", .at = {12}, .length = 15, .rider = leaves(BuffId::Crippled)},
                {.windUp = 30, .strike = "skill1_2"}) {}
};

// Gate of the Dead: the damage becomes a shield for Hades.
struct GateOfTheDead : Lunge {
    explicit GateOfTheDead(const SkillSeat& seat)
        : Lunge(seat, {.sequence = "skill2_1", .at = {46}, .length = 95, .rider = harvests},
                {.windUp = 45, .strike = "skill2_2"}) {}
    bool canMustKill(const qnHero&) override { return true; }
    static void harvests(ActingSkill& skill, const Hit& hit) {
        give(skill, skill.hero, BuffId::BloodShield, hit.amount);
    }
};

// Toll of the Ferryman: the enemy with the most morale loses its shields, and then its morale or its life.
class TollOfTheFerryman : public Lunge {
public:
    explicit TollOfTheFerryman(const SkillSeat& seat)
        : Lunge(seat,
                {.sequence = "skill3_1",
                 .rule = Condition_MaxMp,
                 .at = {12},
                 .length = 30,
                 .shows = OnTargets,
                 .unguarded = true},
                {.windUp = 48, .strike = "skill3_2"}) {}
    bool canMustKill(const qnHero& target) override { return target.curMp < Toll; }

private:
    static constexpr double Toll = 50;

    void play(TimedSteps& steps) override {
        steps.at(frames(26)).then([this] {
            for (qnHero* target : targets) battle.buffs->clearHeroShield(*target);
        });
        Lunge::play(steps);
    }
    Hit strike(qnHero& target) override {
        Hit hit = Lunge::strike(target);
        if (!hit.killed) stealMorale(hero, target, target.curMp);
        return hit;
    }
};

// Harvest: a kill takes all enemies' morale and hits them all. Further kills set it off again.
struct Harvest : Passive {
    explicit Harvest(const SkillSeat& seat) : Passive(seat, EPassiveTriggerType::KillHero) {}
    void actionKillHero(qnHero&, qnBaseSkill*, double) override {
        if (isCoolDowning()) return;
        Heroes targets = enemies(All);
        if (targets.empty()) return popupSkillBubble();
        fire();
        for (qnHero* target : targets) {
            target->resume();
            target->addMp(-target->curMp);
            calcDamage(hero, *target, *this, &targets);
        }
    }
};

}

// clang-format off
static const bool strikes = registerRows<Strike>({
    // Ares: Burning Spear, Sea of Flames, Charge of War
    {.id = 900010, .sequence = "skill1", .run = 20, .at = {58}, .rider = leaves(BuffId::Burning)},
    {.id = 900011, .sequence = "skill2", .rule = All, .run = Dash, .runsFirst = true, .at = {60},
     .kills = has(BuffId::Burning), .rider = leaves(BuffId::Burning)},
    {.id = 900012, .sequence = "skill3", .rule = DefaultRow, .run = 20, .at = {64}, .length = 105, .unguarded = true},
    // Zeus: Five Thunders
    {.id = 900021, .sequence = "skill2", .rule = All, .at = {60, 65, 70, 75, 80}, .pause = 5, .length = 95, .shows = OverBackRow,
     .spreads = true, .kills = has(BuffId::Stunned), .rider = leaves(BuffId::Dazed)},
});

static const bool boltOfZeus = registerRows<Volley>({
    {.id = 900020, .sequence = "skill1", .at = {42}, .spreads = true, .rider = leaves(BuffId::Dazed)},
});
// clang-format on

static const bool registered[] = {
    registerSkill<ArmourOfEmbers>(900013), registerSkill<LateBlast<BuffId::Burning>>(900014),
    registerSkill<ChainOfOlympus>(900022), registerSkill<StormGuard>(900023),
    registerSkill<WrathOfTheSky>(900024),  registerSkill<Reaper>(900030),
    registerSkill<GateOfTheDead>(900031),  registerSkill<TollOfTheFerryman>(900032),
    registerSkill<Harvest>(900033),        registerSkill<LateBlast<BuffId::Crippled>>(900034),
};
