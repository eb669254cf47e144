// A unit of a battle. It lives as long as the battle does, also after its wave has left the field.
#pragma once
#include "game/battle/rules/buff_seam.h"
#include "game/battle/rules/cues.h"
#include "game/battle/rules/modifiers.h"
#include "game/battle/rules/targets.h"
#include "game/battle/rules/timeline.h"

struct HeroRow;
struct HeroAvatarRow;

// Its life, and its turn. A change of either that is asked for happens with the unit's next tick.
enum HeroState {
    HeroState_Invalid,
    HeroState_Enter,
    HeroState_Show,
    HeroState_Fight,
    HeroState_Die,
    HeroState_Revive,
    HeroState_Win
};
enum HeroSubState {
    HeroSubState_Unknown,
    HeroSubState_ActionBegin,
    HeroSubState_ActionDo,
    HeroSubState_ActionEnd,
    HeroSubState_TargetDo,  // those whom it has hit may answer
    HeroSubState_AllEnd
};

// How a change of health comes about, and shows.
struct HpChange {
    bool violent = false;
    int bubbles = 1;  // numbers; 0: none
    double delay = 0.1, interval = 0.2;
    double absorbed = 0;  // what shields have taken of this hit
};

enum class Mirror { None, Held, Over };  // Over and dead: it lost, and nothing brings it back

class qnHero {
public:
    static constexpr double maxMp = 100;
    static constexpr int FirstBossAvatar = 90000;
    qnHero(qnCombatPlayer& side, const BattleHeroDetail& detail, double factor, int serial);
    qnHero(const qnHero&) = delete;
    ~qnHero();

    // ---- Who it is
    Battle& battle;
    qnCombatPlayer& side;
    const int forceType;
    const int serial;  // its place among the battle's units, by which commands name it; a HeroId may come twice
    const BattleHeroDetail& battleHeroDetail;
    const double attrFactor;
    const HeroRow& heroRecord;
    const HeroAvatarRow& avatarRecord;
    int slot;                // a boss may change it
    double fv = 0, vip = 0;  // of its owner
    bool onField = true;     // until its wave leaves

    const std::string& getHeroId() const { return battleHeroDetail.HeroId; }
    int getTemplateId() const { return battleHeroDetail.TemplateId; }
    int getAvatarId() const;
    int getLevel() const { return std::max(battleHeroDetail.Level, 1); }
    double getFightValue() const { return double(battleHeroDetail.FV); }
    int heroType() const;  // EHeroType
    bool isPhysicHero() const;
    bool isLeft() const { return forceType == ForceType::Left; }
    bool isHelper() const { return battleHeroDetail.State == EBattleHeroState::Helper; }
    bool hasBossState() const { return battleHeroDetail.State == EBattleHeroState::Boss; }
    bool isBigBoss() const;  // of a guild or of the world
    bool isEndless() const;  // a guild's boss, or anybody on the world boss's side: its health never runs out
    bool isSame(const qnHero* other) const { return other && other->forceType == forceType && other->slot == slot; }

    // ---- Its values
    Modifiers mods;
    double attr(int attrType) const;  // EAttrType, with its modifier; HP is the maximum
    double baseAttr(int attrType) const { return base_[attrType]; }
    bool isIntact() const { return seal_ == sumOfBase(); }  // false: changed from outside the game
    double getAttack() const;                               // physical or magic, as the hero is

    double curHp = 0, maxHp = 0, baseMaxHp = 0, curMp = 0;
    bool isDie() const { return curHp <= 0 && !has(BuffId::Soul); }
    int getHpPercent() const;
    int getMpPercent() const;
    int getMsPercent() const;     // of its shields
    int getGaugePercent() const;  // of the hydra's gauge

    double addHp(qnHero* attacker, double value, HpChange how = {});  // below 0 hurts; answers what it applied
    void addMp(double value, bool showBubble = true);
    double useDamageShield(double damage);  // answers what its shields and its cage leave
    void restoreMp(double hpBefore);        // a strength hero gains morale by what it has lost since
    // By shares of its base. Adding heals, even the dead; changing just moves a living unit's health along.
    void addBuffMaxHp(double share, bool showBubble = true);
    void reduceBuffMaxHp(double share);
    void changeBuffMaxHp(double share);

    std::int64_t damageStat = 0, behitStat = 0, cureStat = 0;
    int killStat = 0;
    bool isHaveDamageStat = true;  // the results list it
    double getMvpData() const;

    // ---- What buffs and skills put on it

    // A flag goes by its buff's id and counts its holders: hero.has(BuffId::Stunned). Runes are flags too.
    bool has(int buffId) const { return std::ranges::find(flags_, buffId) != flags_.end(); }
    void raiseFlag(int buffId) { flags_.push_back(buffId); }
    void lowerFlag(int buffId);
    bool isImmunePhysic() const;
    bool isImmuneMagic() const;
    bool isCanAction() const { return !has(BuffId::Soul) && !has(BuffId::Stunned); }

    // The buffs that an arms ability names, by the ability's own buff: 20600 to 20610. 20604 lists those it refuses.
    std::vector<int>& armsList(int armsBuffId) { return armsLists_[armsBuffId - FirstArmsList]; }
    ETargetType skill0TargetType = ETargetType::None, skill0TargetSelfType = ETargetType::None;  // of its normal attack
    qnHero* taunter = nullptr;                                                                   // who taunts it
    qnHero *protects = nullptr, *protectedBy = nullptr;     // whom it guards, and who guards it
    bool willCharge = false, hasCharged = false;            // it will charge a blow, and has done so
    bool strikesCharged = false;                            // this turn's is the charged one
    Mirror asModel = Mirror::None, asImage = Mirror::None;  // as the model, and as the image
    bool isMirror(Mirror state) const { return asModel == state || asImage == state; }
    Absorb cage;
    bool hasVanished = false;       // by its own big skill, whose second half is its next turn
    bool legionBossImmune = false;  // in the first five rounds
    bool nextMustViolent = false;
    bool wasHealthiest = false;           // it was its side's healthiest when an enemy last chose targets
    bool lastStandUsed = false;           // that rune saves it once
    bool arms20608Used = false;           // that list serves two heals
    double gauge = 0, fullGauge = 100;    // the hydra's gauge
    double sunkenHp = 0;                  // with which a sunken rune comes back
    std::optional<cue::Effect> runeAura;  // a rune's aura, which ends and returns with its life

    // Skills that the rules ask for by name. Each puts itself here when it is made.
    const qnBaseSkill *leonidasBlow = nullptr, *hamilcarsBlow = nullptr;  // their hits break shields
    const qnBaseSkill *untouchable = nullptr, *snack = nullptr;
    qnBaseSkill* flowingShield = nullptr;  // hears of each skill that starts

    // ---- Its skills and its turn
    std::vector<std::unique_ptr<qnBaseSkill>> skillList;
    qnBaseSkill *bigSkill = nullptr, *curSkill = nullptr;
    qnBaseSkill* getSkillById(int skillId) const;
    qnBaseSkill* getSkillBySequence(int skillSeqIndex) const;

    bool roundEnded = false;
    int accumRoundCount = 0;  // its own turns
    Heroes hitedTargetList;   // all that it has hit, each once
    qnHero* lastAttacker = nullptr;
    int lastMpFullAccumTime = 0;  // ticks

    HeroSubState subState() const { return subState_; }
    bool isInTurn() const { return subState_ != HeroSubState_AllEnd || nextSubState_ != HeroSubState_Unknown; }
    void setCurrSubState(HeroSubState state);
    // A passive that has taken over one of these phases calls it again when it is done.
    void createActionBegin();
    void createActionEnd();
    void createTargetDo();  // of the attacker
    void roundEnd();
    void clearRoundFlag();

    bool hasSkillExecing() const;
    bool isExecBigSkilling() const;
    bool isCanExecBigSkill() const;
    bool checkAndExecBigSkill();

    // ---- Its life
    bool isReadyFight = false;  // it has run in and shown itself
    bool isRealDied = false;    // it is done with dying
    HeroState state() const { return state_; }
    void setCurrState(HeroState state);
    bool isReviving() const { return state_ == HeroState_Revive; }

    // ---- Its time and its place
    void run(TimedSteps steps);  // in place of what it was doing
    void stopAllActions() { run({}); }
    bool isRunning() const { return timeline_.isRunning(); }
    void pause() { frozen_ = true; }  // its steps, its dying and its figure stand still
    void resume() { frozen_ = false; }
    bool isFrozen() const { return frozen_; }
    int awakeTicks() const { return awakeTicks_; }
    bool flashing = false;  // its big skill waits for the flash of its card

    Point fixPosition;  // its home
    void takeSlot(int other);
    Point position() const;
    void setPosition(Point place) { move_ = {place, place}; }
    bool isMoving() const { return awakeTicks_ < move_.started + move_.ticks; }
    Point destination() const { return move_.to; }
    Point getBeattackPosition(const qnHero& attacker, std::string_view sequence) const;  // where that one stands
    float getBeattackOffset(std::string_view sequence) const;                            // how far it reaches
    // It jumps in, and goes home again. In the middle of an action of its own it takes the hit where it stands.
    void jumpInFor(qnHero& ward);

    // ---- What is only shown
    struct Look {
        bool visible = true, hudVisible = true;
        int opacity = 255;    // of its figure
        bool turned = false;  // away from the enemy
    } look;
    double getAnimDuration(std::string_view sequence) const;  // from a table: art never changes a result
    std::string_view getIdleWeakSequence() const;
    void setAnimation(std::string_view sequence, bool loop = false);  // an action's: it carries the blows to come
    void playAnimationOnce(std::string_view sequence);                // then it idles
    void playIdle() { setAnimation(getIdleWeakSequence(), true); }
    void playBehitAnimation(int effectId = 0);  // also wakes it
    void playDodgeAnimation();
    void showEffect(int effectId, std::string_view sequence = {}, double delay = 0);
    void showText(ECombatBubble kind, double delay = 0, double duration = 1);
    void showRune(int buffId);

    // ---- For the battle
    void loadSkill();
    void comeIn();
    void dieNow();       // without the usual delay
    void standAtHome();  // drops whatever it was doing
    void advanceTimelines() {
        if (frozen_) return;
        ++awakeTicks_;
        timeline_.advance();
        dying_.advance();
    }
    void update();
    void leaveField();

private:
    friend class Timeline;
    static constexpr int FirstArmsList = 20600;
    void startMove(Point to, int ticks);

    void caclServerProperty();
    void caclLocalProperty();
    void setBaseHp(double hp);
    std::uint64_t sumOfBase() const;
    void setMaxHpShare(double share);
    double heal(qnHero* healer, double value);
    double hurt(qnHero* attacker, double value, double absorbed);
    void onHealthLow();

    void updateLife();
    void changeState();
    void runIn();
    void show();
    void die();
    void leaveDeath();
    void revive();
    void checkPassiveDiedEndSkill();

    void updateTurn();
    void actionBegin();
    void newMyRound();
    void actionDo();

    std::array<double, EAttrType::MaxNum + 1> base_{};
    std::uint64_t seal_ = 0;
    double buffMaxHpAdd_ = 0, callRestoreMp_ = 0;
    bool isFirstHalfHp_ = false;
    std::vector<int> flags_;
    std::array<std::vector<int>, 11> armsLists_;

    HeroState state_ = HeroState_Invalid, nextState_ = HeroState_Invalid;
    int stateTicksLeft_ = 0;  // of its show, or its revival
    int deadTicks_ = 0;
    bool execDiedEnd_ = false;
    HeroSubState subState_ = HeroSubState_AllEnd, nextSubState_ = HeroSubState_Unknown;

    Timeline timeline_{this}, dying_;
    bool frozen_ = false;
    bool guarding_ = false;  // it has jumped in, and isn't home yet
    int awakeTicks_ = 0;
    struct {
        Point from, to;
        int started = 0, ticks = 0;
    } move_;
};
