// A unit in a battle. It lives as long as the battle does, even after its wave has left the field.
#pragma once
#include "game/battle/rules/buff_seam.h"
#include "game/battle/rules/cues.h"
#include "game/battle/rules/modifiers.h"
#include "game/battle/rules/targets.h"
#include "game/battle/rules/timeline.h"

struct HeroRow;
struct HeroAvatarRow;

// The states of a unit's life, and of its turn. A requested change takes effect on the unit's next tick.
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
    HeroSubState_TargetDo,  // the units it has hit may react
    HeroSubState_AllEnd
};

// How a change of health came about, and how it is shown.
struct HpChange {
    bool violent = false;
    int bubbles = 1;  // how many numbers to show; 0: none
    double delay = 0.1, interval = 0.2;
    double absorbed = 0;  // what shields took of this hit
};

enum class Mirror { None, Held, Over };  // Over and dead: it lost the duel, and nothing revives it

class qnHero {
public:
    static constexpr double maxMp = 100;
    qnHero(qnCombatPlayer& side, const BattleHeroDetail& detail, double factor, int serial);
    qnHero(const qnHero&) = delete;
    ~qnHero();

    // ---- Who it is
    Battle& battle;
    qnCombatPlayer& side;
    const int forceType;
    const int serial;  // its index among the battle's units; commands use it, as a HeroId may occur twice
    const BattleHeroDetail& battleHeroDetail;
    const double attrFactor;
    const HeroRow& heroRecord;
    const HeroAvatarRow& avatarRecord;
    int slot;                // a boss may change its slot
    double fv = 0, vip = 0;  // its owner's fight power and VIP level
    bool onField = true;     // until its wave leaves

    const GivenId& getHeroId() const { return battleHeroDetail.HeroId; }
    int getTemplateId() const { return battleHeroDetail.TemplateId; }
    int getAvatarId() const;
    int getLevel() const { return std::max(battleHeroDetail.Level, 1); }
    double getFightValue() const { return double(battleHeroDetail.FV); }
    int heroType() const;  // EHeroType
    bool isPhysicHero() const;
    bool isLeft() const { return forceType == ForceType::Left; }
    bool isHelper() const { return battleHeroDetail.State == EBattleHeroState::Helper; }
    bool hasBossState() const { return battleHeroDetail.State == EBattleHeroState::Boss; }
    bool isBigBoss() const;  // the boss of a guild or of the world
    bool isEndless() const;  // health never runs out: a guild's boss, or anybody on the world boss's side
    bool isSame(const qnHero* other) const { return other && other->forceType == forceType && other->slot == slot; }

    // ---- Its values
    Modifiers mods;
    double attr(int attrType) const;  // EAttrType; includes modifiers, and HP is the maximum
    double baseAttr(int attrType) const { return base_[attrType]; }
    bool isIntact() const { return seal_ == sumOfBase(); }  // false: changed from outside the game
    double getAttack() const;                               // physical or magic, depending on the hero

    double curHp = 0, maxHp = 0, baseMaxHp = 0, curMp = 0;
    bool isDie() const { return curHp <= 0 && !has(BuffId::Soul); }
    int getHpPercent() const;
    int getMpPercent() const;
    int getMsPercent() const;     // what is left of its shields
    int getGaugePercent() const;  // the hydra's gauge

    double addHp(qnHero* attacker, double value, HpChange how = {});  // negative: a loss; returns the change applied
    void addMp(double value, bool showBubble = true);
    double useDamageShield(double damage);  // returns the damage that gets past its shields and cage
    void restoreMp(double hpBefore);        // a strength hero gains morale for the health lost since then
    // Shares of the base maximum. Adding also heals, even the dead; changing only shifts a living unit's health.
    void addBuffMaxHp(double share, bool showBubble = true);
    void reduceBuffMaxHp(double share);
    void changeBuffMaxHp(double share);

    std::int64_t damageStat = 0, behitStat = 0, cureStat = 0;
    int killStat = 0;
    bool isHaveDamageStat = true;  // listed in the results
    double getMvpData() const;

    // ---- What buffs and skills set

    // Flags go by buff id and are counted, as buffs may share one: hero.has(BuffId::Stunned). Runes are flags too.
    bool has(int buffId) const { return std::ranges::find(flags_, buffId) != flags_.end(); }
    void raiseFlag(int buffId) { flags_.push_back(buffId); }
    void lowerFlag(int buffId);
    bool isImmunePhysic() const;
    bool isImmuneMagic() const;
    bool isCanAction() const { return !has(BuffId::Soul) && !has(BuffId::Stunned); }

    // The buffs that an arms ability names, by the ability's own buff: 20600 to 20610. 20604 lists refused ones.
    std::vector<int>& armsList(int armsBuffId) { return armsLists_[armsBuffId - FirstArmsList]; }
    ETargetType skill0TargetType = ETargetType::None, skill0TargetSelfType = ETargetType::None;  // for normal attacks
    qnHero* taunter = nullptr;
    qnHero *protects = nullptr, *protectedBy = nullptr;     // the unit it guards, and the unit guarding it
    bool willCharge = false, hasCharged = false;            // has to spend a turn charging a blow; has spent it
    bool strikesCharged = false;                            // this turn's blow is the charged one
    Mirror asModel = Mirror::None, asImage = Mirror::None;  // as the fox's model, and as her mirror image
    bool isMirror(Mirror state) const { return asModel == state || asImage == state; }
    Absorb cage;
    bool hasVanished = false;       // by its own big skill, whose second half is its next turn
    bool legionBossImmune = false;  // immune for the first five rounds
    bool nextMustViolent = false;
    bool wasHealthiest = false;           // it was its side's healthiest when an enemy last chose targets
    bool lastStandUsed = false;           // the last-stand rune saves it only once
    bool arms20608Used = false;           // the first of the two heals that list 20608 serves is done
    double gauge = 0, fullGauge = 100;    // the hydra's gauge
    double sunkenHp = 0;                  // the health with which a sunken rune returns
    std::optional<cue::Effect> runeAura;  // a rune's aura; ends when the rune dies and returns when it revives

    // Skills that the rules look up by name. Each puts itself here when it is made.
    const qnBaseSkill *untouchable = nullptr, *snack = nullptr;
    qnBaseSkill* flowingShield = nullptr;  // told about each skill that starts

    // ---- Its skills and its turn
    std::vector<std::unique_ptr<qnBaseSkill>> skillList;
    qnBaseSkill *bigSkill = nullptr, *curSkill = nullptr;
    qnBaseSkill* getSkillById(int skillId) const;
    qnBaseSkill* getSkillBySequence(int skillSeqIndex) const;

    bool roundEnded = false;
    int accumRoundCount = 0;  // turns this unit has had
    Heroes hitedTargetList;   // every unit it has hit, each once
    qnHero* lastAttacker = nullptr;
    int lastMpFullAccumTime = 0;  // ticks for which its morale has been full

    HeroSubState subState() const { return subState_; }
    bool isInTurn() const { return subState_ != HeroSubState_AllEnd || nextSubState_ != HeroSubState_Unknown; }
    void setCurrSubState(HeroSubState state);
    // A passive that takes over one of these phases calls the function again when it is done.
    void createActionBegin();
    void createActionEnd();
    void createTargetDo();  // called on the attacker
    void roundEnd();
    void clearRoundFlag();

    bool hasSkillExecing() const;
    bool isExecBigSkilling() const;
    bool isCanExecBigSkill() const;
    bool checkAndExecBigSkill();

    // ---- Its life
    bool isReadyFight = false;  // has run in and finished its entrance
    bool isRealDied = false;    // has finished dying
    HeroState state() const { return state_; }
    void setCurrState(HeroState state);
    bool isReviving() const { return state_ == HeroState_Revive; }

    // ---- Its time and its place
    void run(TimedSteps steps);  // replaces whatever it was doing
    void stopAllActions() { run({}); }
    bool isRunning() const { return timeline_.isRunning(); }
    void pause() { frozen_ = true; }  // stops its steps, its death and its figure
    void resume() { frozen_ = false; }
    bool isFrozen() const { return frozen_; }
    int awakeTicks() const { return awakeTicks_; }
    bool flashing = false;  // its big skill is waiting for its card to stop flashing

    Point fixPosition;  // its home
    void takeSlot(int other);
    Point position() const;
    void setPosition(Point place) { move_ = {place, place}; }
    bool isMoving() const { return awakeTicks_ < move_.started + move_.ticks; }
    Point destination() const { return move_.to; }
    Point getBeattackPosition(const qnHero& attacker, std::string_view sequence) const;  // where the attacker stands
    float getBeattackOffset(std::string_view sequence) const;                            // how far its attack reaches
    // Jumps in for its ward, then goes home. In the middle of its own action, it takes the hit where it stands.
    void jumpInFor(qnHero& ward);

    // ---- Looks
    struct Look {
        bool visible = true, hudVisible = true;
        int opacity = 255;    // of the figure only
        bool turned = false;  // away from the enemy
    } look;
    double getAnimDuration(std::string_view sequence) const;  // from a table, so that art never changes a result
    std::string_view getIdleWeakSequence() const;
    void setAnimation(std::string_view sequence, bool loop = false);  // unless looped, also carries the blows to come
    void playAnimationOnce(std::string_view sequence);                // then idles
    void playIdle() { setAnimation(getIdleWeakSequence(), true); }
    void playBehitAnimation(int effectId = 0);  // also resumes a frozen unit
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
    int stateTicksLeft_ = 0;  // until its entrance or revival is over
    int deadTicks_ = 0;
    bool execDiedEnd_ = false;
    HeroSubState subState_ = HeroSubState_AllEnd, nextSubState_ = HeroSubState_Unknown;

    Timeline timeline_{this}, dying_;
    bool frozen_ = false;
    bool guarding_ = false;  // has jumped in for its ward and isn't home yet
    int awakeTicks_ = 0;
    struct {
        Point from, to;
        int started = 0, ticks = 0;
    } move_;
};
