// The heroes' big skills that don't fit into a row.
#include "game/battle/rules/formula.h"
#include "game/battle/skills/deeds.h"
#include "game/common/foundation/animation_names.h"

// Dead or alive.
static qnHero* whoStandsBefore(const qnHero& hero) { return hero.side.getHeroByIndex(hero.slot - 3); }

namespace {

// Caesar sacrifices some of his own health and deals it as damage, shared out across the row.
class CaesarsSacrifice : public Strike {
public:
    explicit CaesarsSacrifice(const SkillSeat& seat)
        : Strike(seat, {.rule = ETargetType::DefaultRow, .run = 20, .at = {71}, .rider = leaves(BuffId::Burning)}) {}
    double getDamageAbs(const qnHero&) override { return xianjiHp / targets.size(); }

private:
    static constexpr double Share = 0.3, LeastHealth = 10, SacrificeFrame = 45, Distance = 150;

    Point destination() const override {
        return getFormationLineFristFrontPos(targets.front()->forceType, targets.front()->slot, Distance);
    }
    void play(TimedSteps& steps) override {
        steps.at(frames(SacrificeFrame)).then([this] {
            xianjiHp = hero.curHp > LeastHealth ? hero.curHp * Share : 0;
            hero.addHp(nullptr, -xianjiHp, {.bubbles = 0});
        });
        Strike::play(steps);
    }
    double xianjiHp = 0;
};

// Bai Qi lands a critical hit in the back, and then deals the same damage to whoever stands in front of the target.
class BaiQisBackstab : public Strike {
public:
    explicit BaiQisBackstab(const SkillSeat& seat)
        : Strike(seat, {.rule = ETargetType::BackDefault, .at = {42, 74}, .shows = OnTargets}) {}
    bool isMustViolent(const qnHero&) override { return true; }

private:
    void start() override {
        Strike::start();
        before = whoStandsBefore(*targets.front());
        if (before) battle.dark.pushTargetList(hero, {before});
    }
    void blow() override {
        if (blows == 1) {
            first = strike(*targets.front());
        } else if (before && !before->isDie() && first.struck && first.struck != before) {
            calcOnlyShieldValue(&hero, *before, first.amount);
            before->playBehitAnimation(skillRecord.hitEffectId);
        }
    }
    qnHero* before = nullptr;
    Hit first;
};

// Zhuge Liang blows the helpful buffs off all enemies with nobody in front of them.
class ZhugeLiangsGale : public Strike {
public:
    explicit ZhugeLiangsGale(const SkillSeat& seat)
        : Strike(seat, {.rule = ETargetType::All, .at = {33}, .shows = OverTargetSide, .rider = strips}) {}

private:
    static void strips(ActingSkill& skill, const Hit& hit) {
        if (!whoStandsBefore(*hit.struck)) buffsOf(skill.battle).removeHeroAllOkbuff(*hit.struck);
    }
};

// The Heavy Infantry shields itself, and adds all its shields to the blow.
class HeavyInfantrysShield : public Strike {
public:
    explicit HeavyInfantrysShield(const SkillSeat& seat) : Strike(seat, {.run = 20, .at = {35}}) {}
    double getDamageAbs(const qnHero&) override { return buffsOf(battle).caclAbsorbShield(hero); }

private:
    static constexpr double Share = 0.05;
    void start() override {
        Strike::start();
        give(*this, hero, BuffId::PlainShield, hero.maxHp * Share);
    }
};

// Hannibal raises an ice shield twice. The shields he has after the first time are added to his blow.
class HannibalsIce : public Strike {
public:
    explicit HannibalsIce(const SkillSeat& seat)
        : Strike(seat, {.rule = ETargetType::Condition_MinHpPercent, .run = 20, .at = {65}, .uncounted = true}) {}
    double getDamageAbs(const qnHero&) override { return shieldReduceValue; }

    void action() override {
        raiseIce();
        calCallNumber();  // even without a target
        shieldReduceValue = buffsOf(battle).caclAbsorbShield(hero);
        Strike::action();
    }

private:
    static constexpr double Share = 0.1;
    void raiseIce() { give(*this, hero, BuffId::IceShield, hero.maxHp * Share); }
    void blow() override {
        raiseIce();
        Strike::blow();
    }
    double shieldReduceValue = 0;
};

// Cyrus strikes five times, each in its own pose. The last blow crushes an enemy who is already fully dazed.
class CyrussFiveBlows : public Strike {
public:
    explicit CyrussFiveBlows(const SkillSeat& seat)
        : Strike(seat, {.length = 12, .spreads = true, .rider = leaves(BuffId::Dazed)}) {}

    double getDamageRatio(const qnHero& target) override {
        bool crushes = blows == Strikes && buffsOf(battle).hasAllLayers(target, BuffId::Dazed);
        return crushes ? CrushingRatio : getDamageRatioBase();
    }

private:
    static constexpr int Strikes = 5, FirstPoseEffect = 130111;
    static constexpr double CrushingRatio = 4;

    void takePose(int number) {
        pose(number == 1 ? std::string(sequenceName) : format("%s_%d", sequenceName, number),
             FirstPoseEffect + number - 1);
        battle.playSound("audio/sound/tz_skill_fly.mp3");
    }
    void start() override {
        battle.dark.pushTargetList(hero, targets);
        takePose(1);
    }
    void play(TimedSteps& steps) override {
        steps.wait(2).moveTo(destination(), FIGHT_CHARGE_TIME);
        for (int strike = 1; strike <= Strikes; ++strike) {
            addBlow(steps.then([this, strike] { takePose(1 + strike); }).wait(frames(13)));
            steps.wait(frames(6));
        }
        steps.mark();
    }
    void land(TimedSteps& steps) override {
        steps.then([this] { takePose(Strikes + 2); }).wait(frames(41));
    }
};

// A big skill in two halves. The first takes its unit out of everybody's reach; the second, described by the row, is
// its next turn.
class VanishingStrike : public Strike {
public:
    using Strike::Strike;

    void action() final {
        actioning = true;
        calCallNumber();
        TimedSteps steps;
        playBigSkillScreenAnim(steps);
        steps.mark().then([this] { hero.hasVanished = true; });
        vanish(steps);
        steps.then([this] { hero.look = hiddenLook(); }).moveHome().then([this] {
            liftDarkness();
            enterIdle();
        });
        endStep(steps);
        hero.run(std::move(steps));
    }

    void actionContinue() final {
        hero.hasVanished = false;
        hero.look = {};
        actioning = chooseTargets();
        if (actioning) perform();
    }

private:
    virtual void vanish(TimedSteps& steps) = 0;
    virtual qnHero::Look hiddenLook() const = 0;
};

// The Ninja fades, and stuns from the shadows.
class NinjasShadow : public VanishingStrike {
public:
    explicit NinjasShadow(const SkillSeat& seat)
        : VanishingStrike(seat, {.run = Dash,
                                 .runsFirst = true,
                                 .at = {39},
                                 .shows = OnSelf,
                                 .noFrame = true,
                                 .rider = leaves(BuffId::Stunned)}) {}

private:
    void vanish(TimedSteps& steps) override {
        steps.then([this] { pose("attack_special_1", skillRecord.riseEffectId); });
        steps.at(1).then([this] { hero.showEffect(skillRecord.riseAttackEffectId); }).at(frames(34));
    }
    qnHero::Look hiddenLook() const override { return {.opacity = 100}; }
    void start() override {
        pose(sequenceName, skillRecord.targetEffectId);
        hero.showEffect(skillRecord.riseAttackEffectId);
    }
};

// Alexander rides off the field, and gallops back through a whole row.
class AlexandersRide : public VanishingStrike {
public:
    explicit AlexandersRide(const SkillSeat& seat)
        : VanishingStrike(seat, {.sequence = "attack_special_2",
                                 .rule = ETargetType::DefaultRow,
                                 .run = 20,
                                 .at = {20, 25},
                                 .noFrame = true,
                                 .unguarded = true,
                                 .rider = leaves(BuffId::Frozen),
                                 .afterwards = gives(BuffId::Charging)}) {}

private:
    static constexpr float OffTheField = 500;  // from its centre

    Point edge(float direction, float y) const {
        return {getCombatCenterPos().x + direction * towardsEnemy(hero.forceType) * OffTheField, y};
    }
    Point destination() const override {
        const qnHero& target = *targets.front();
        return {getFormationRowCenterPos(target.forceType, MiddleOfTheBack).x, target.position().y};
    }
    void vanish(TimedSteps& steps) override {
        steps.then([this] { pose(ANIMATION_SEQUENCE_SKILL1, skillRecord.riseEffectId); });
        steps.at(frames(40)).then([this] {
            battle.playSound("audio/sound/tz_move.mp3");
            hero.setAnimation(ANIMATION_SEQUENCE_RUN, true);
        });
        steps.moveTo(edge(1, hero.fixPosition.y), frames(40)).at(frames(89));
    }
    qnHero::Look hiddenLook() const override { return {.visible = false, .hudVisible = false}; }
    void start() override {
        hero.setPosition(edge(-1, targets.front()->position().y));
        pose(sequenceName, skillRecord.riseAttackEffectId);
    }
    void blow() override {
        if (std::size_t place = row.at.size() - blows; place < targets.size()) strike(*targets[place]);
    }
};

// Ashoka winds up, dashes at the weakest, and lands.
struct AshokasLanding : Lunge {
    explicit AshokasLanding(const SkillSeat& seat)
        : Lunge(
              seat,
              {.rule = ETargetType::Condition_MinHpPercent, .at = {12}, .length = 64, .rider = leaves(BuffId::Stunned)},
              {.windUp = 35, .strike = "attack_special_2", .landing = "attack_special_3", .landingLength = 10}) {}
};

}

static const bool registered[] = {
    registerSkill<CaesarsSacrifice>(10011),     registerSkill<AlexandersRide>(11011),
    registerSkill<BaiQisBackstab>(12031),       registerSkill<ZhugeLiangsGale>(12101),
    registerSkill<HeavyInfantrysShield>(12921), registerSkill<CyrussFiveBlows>(13011),
    registerSkill<HannibalsIce>(16011),         registerSkill<NinjasShadow>(18911),
    registerSkill<AshokasLanding>(21011),
};
