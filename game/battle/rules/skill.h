// What all skills share: record, cooldown and action, the opening of a big skill, and the hooks that the turn and the
// formula call. A skill belongs to one unit and to one place in its list.
#pragma once
#include "game/battle/rules/hero.h"
#include "game/battle/rules/missiles.h"
#include "game/common/tables/skill_tables.h"

// When a passive is triggered; each moment has its hook below.
enum class EPassiveTriggerType {
    Unknown,
    InitShow,  // `action`, when its unit makes its entrance
    ActionBegin,
    ActionAction,
    DamageIng,
    BeHurting,
    KillHero,
    DeathAttack,
    DamageEd,
    BeHurted,
    CureIng,
    BeCureed,
    ActionEnd,
    BeAttacked,
};

struct SkillSeat {
    qnHero& hero;
    const HeroSkillRow& record;
    int seqIndex;
};

class qnBaseSkill {
public:
    static constexpr int NormalAttack = 0, BigSkill = 1;  // places in the list; 2 to 5 are passives
    static constexpr int maxTimeout = 9 * TicksPerRealSecond;

    explicit qnBaseSkill(const SkillSeat& seat);
    qnBaseSkill(const qnBaseSkill&) = delete;
    virtual ~qnBaseSkill() = default;

    qnHero& hero;
    Battle& battle;
    const HeroSkillRow& skillRecord;
    const int skillId, skillSeqIndex;

    // ---- What a kind of skill sets when it is made
    ESideType sideType = ESideType::None;
    ETargetType targetType = ETargetType::None;
    EPassiveTriggerType passiveTriggerType = EPassiveTriggerType::Unknown;
    std::string_view sequenceName;  // default by place: "attack_normal", "attack_special" or none
    double runFrame = FIGHT_CHARGE_TIME, targetFrame = 0, hitFrame = frames(20);
    int hitBubbleCount = 1;
    double hitBubbleInterval = 0.125;

    // ---- Its state
    bool actioning = false;
    bool mustViolent = false;   // in this action
    bool skillTrigger = false;  // has fired; its cooldown starts when the current turn ends
    bool triggered = false;     // for skills that act once in a life
    int thisRoundHitCount = 0, callNumber = 0;
    int skillCD = 0, triggerRound = 0;  // rounds of the whole battle: when it is ready again, when it last fired

    bool isNormalAttack() const { return skillSeqIndex == NormalAttack; }
    bool isBigSkill() const { return skillSeqIndex == BigSkill; }
    bool isDamageSkill() const { return sideType == ESideType::Enemy; }
    bool hasTag(int skillTag) const { return skillRecord.isSkillTag(skillTag); }
    bool isActioning() const { return actioning; }
    int getSkillElement() const;
    double getDamageRatioBase() const { return skillRecord.baseRatio / 100.0; }
    double skillDurationTime() const { return hero.getAnimDuration(sequenceName); }

    int getSkillCD() const;  // rounds to wait
    bool isCoolDowning() const;
    void resetSkillCD();
    void calCallNumber(int uses = 1);
    void popupSkillBubble(double delay = 0);  // a passive's icon

    void execSkill();
    void execSkillContinue();
    void checkTimeout();

    // ---- What actions are made of
    Heroes selectTargets() { return selectTarget(hero, *this, sideType, targetType); }
    Heroes beginAction();  // chooses targets; if there are any, the action starts and a use is counted
    void playStart();      // its icon, its animation and its rise effect
    void enterIdle();
    double restAfter(double seconds) const { return std::max(skillDurationTime() - seconds, 0.1); }

    // In order: `startStep`, its own steps, `closeAction`, `endStep`. A big skill opens with `playBigSkillScreenAnim`.
    void playBigSkillScreenAnim(TimedSteps& steps);    // the card flashes, the field darkens, all others freeze
    void startStep(TimedSteps& steps);                 // `at` counts from here
    void closeAction(TimedSteps& steps, double rest);  // waits, goes home, idles
    void endStep(TimedSteps& steps);                   // not for a volley, which its last missile ends

    // ---- Hooks
    virtual void action() {}
    virtual void actionContinue() {}  // the turn of a unit that has hidden itself
    virtual bool isSkillCanAction() const { return true; }
    virtual void hited(const Hit&) {}  // one of its missiles has hit

    virtual double getDamageRatio(const qnHero& /*target*/) { return getDamageRatioBase(); }
    virtual double getDamageAbs(const qnHero&) { return 0; }
    virtual double getExtraViolentRate(const qnHero&) { return 0; }  // per mille
    virtual bool isMustViolent(const qnHero&) { return mustViolent; }
    virtual bool isCanotUnhit(const qnHero&) { return false; }
    virtual bool canClearShield(const qnHero&) { return false; }
    virtual bool canMustKill(const qnHero&) { return false; }
    virtual std::optional<double> getRealDamage(const qnHero&) { return {}; }  // replaces the formula's damage
    virtual void beforeDamage(qnHero& /*target*/) {}                           // of a big skill's hit

    // Returning true takes over that phase of the turn, until the skill calls the unit's `create...` again.
    virtual bool actionActionBegin() { return false; }
    virtual bool actionActionEnd() { return false; }
    virtual bool actionBeAttacked(qnHero& /*attacker*/) { return false; }
    virtual void actionActionAction(qnBaseSkill& /*started*/) {}  // also called for `flowingShield`

    // During a hit; `other` is the target for the attacker's skills, and the attacker for the target's.
    virtual double actionDamageIng(double damage, qnHero& /*other*/, qnBaseSkill&, bool /*violent*/) { return damage; }
    virtual double actionBeHurting(double damage, qnHero& /*other*/, qnBaseSkill&, bool /*violent*/) { return damage; }
    virtual void actionKillHero(qnHero& /*killed*/, qnBaseSkill* /*if any*/, double /*damage*/) {}
    virtual void actionDeathAttack(qnHero& /*killer*/, qnBaseSkill* /*if any*/, double /*hpBefore*/) {}
    virtual void actionDamageEd(double /*amount*/, qnHero& /*struck*/, qnBaseSkill&, bool /*violent*/) {}
    virtual void actionBeHurted(double /*amount*/, qnHero& /*struck*/, qnBaseSkill&, bool /*violent*/) {}
    virtual void actionOther() {}  // after each hit on its unit, whatever its trigger
    virtual double actionCureIng(double amount, qnHero* /*other*/, qnBaseSkill* /*if any*/) { return amount; }

private:
    void begin();
    void announceBigSkill();
    int lastBeginTime = 0;  // in its unit's awake ticks
};

// Skills register themselves:
//
//     static const bool made = registerSkill<LastSpark>(304);
//     registerSkill(row.id, [row](const SkillSeat& seat) { return std::make_unique<Strike>(seat, row); });
using SkillMaker = std::function<std::unique_ptr<qnBaseSkill>(const SkillSeat&)>;
bool registerSkill(int skillId, SkillMaker maker);
template <class Skill>
bool registerSkill(int skillId) {
    return registerSkill(skillId, [](const SkillSeat& seat) { return std::make_unique<Skill>(seat); });
}
bool isSkillExist(int skillId);
std::unique_ptr<qnBaseSkill> createSkill(qnHero& hero, int skillId, int seqIndex);  // null: unknown id
