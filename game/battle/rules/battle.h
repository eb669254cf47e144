// A battle, as a plain object with no node, clock or window. It takes commands and ticks, and emits cues.
//
//     Battle battle(info, {.combatType = COMBAT_TYPE_ARENA});
//     BattleDriver(battle).runToEnd();
//     send(...battle.result()...);
//
// Only its record, set-up and commands decide how it goes; docs/battle.md explains how to keep it that way.
#pragma once
#include "engine/base/random.h"
#include "game/battle/rules/darkness.h"
#include "game/battle/rules/hero.h"
#include "game/battle/rules/log.h"
#include "game/battle/rules/missiles.h"
#include "game/battle/rules/player_aids.h"
#include "game/battle/rules/recording.h"
#include "game/battle/rules/rounds.h"
#include "game/battle/rules/side.h"

enum CombatState {
    CombatState_Ready = 2,  // the units run in
    CombatState_Fight,
    CombatState_Finish,
};
enum FightSubState {
    FightSubState_Fight = 2,
    FightSubState_NextSection,  // a wave runs in
    FightSubState_GuardsFlee,   // their boss is dead; everything else stands still
};

class Battle {
public:
    static constexpr double FleeTime = 2;  // seconds for which a dead boss's guards run away
    enum class Cues { None, Kept };
    Battle(BattleInfo info, BattleSetup setup, Cues cues = Cues::None);
    Battle(const Battle&) = delete;
    ~Battle();

    const BattleInfo info;
    const BattleSetup setup;

    // ---- Driving it
    void tick();
    bool command(Command::Kind kind, int value = 0);  // false: not allowed right now
    std::vector<Cue> takeCues() { return std::exchange(cues_, {}); }

    // ---- Its state
    int now() const { return now_; }  // ticks
    CombatState state() const { return state_; }
    FightSubState subState() const { return subState_; }
    bool isFighting() const { return state_ == CombatState_Fight && subState_ == FightSubState_Fight; }
    bool isFinished() const { return state_ == CombatState_Finish; }
    bool isPvP() const { return isCombatTypePvP(setup.combatType); }
    bool isRoundTrial() const;  // its rounds are counted across all waves
    bool isAutoCombat() const { return auto_; }
    bool isSkiped() const { return skipped_; }
    bool mayFireLegend() const;  // whether the battle allows it; doesn't check the legend's gauge
    bool isLegendFiring() const { return left.legend.isExecBigSkilling() || right.legend.isExecBigSkilling(); }
    bool isFlagActing() const { return left.flag.isExecBigSkilling() || right.flag.isExecBigSkilling(); }
    bool isLegendDarkening() const;
    int lastWaveSide() const { return lastWaveSide_; }  // the side whose wave came last; the enemy's at first
    bool usualMusic() const { return usualMusic_; }     // drawn by the battle, for randomCombatMusic

    // ---- How it ended
    const BattleResult& result() const { return result_; }
    Recording recording() const { return {info, setup, commands_, checksum()}; }
    std::string checksum() const;
    int timeouts = 0;  // actions, turns and darknesses that had to be ended by force

    // ---- Chance. The first random stream decides per-mille chances and random targets, the second small choices. The
    // same battle needs the same order of draws.
    int RandomRange();  // 0 to 100
    bool isSucceedRate(double perMille);
    double randomRange(double low, double high) { return low + RandomRange() * (high - low) / 100; }
    int pick(int low, int high) { return choices_.between(low, high); }
    template <class T>
    void shuffle(std::vector<T>& list) {
        for (int i = int(list.size()) - 1; i > 0; --i) std::swap(list[i], list[pick(0, i)]);
    }

    // ---- For units, skills and buffs
    template <class C>
    void show(C&& cue) {
        if (keepsCues_) cues_.emplace_back(std::forward<C>(cue));
    }
    bool isWatched() const { return keepsCues_; }
    void playSound(std::string_view path);
    void createBombEffect(int side, Point place, int effectId, double delay = 0);
    int numberSpread = 0;  // how far this tick's numbers scatter: NumberSpread when there are several
    static constexpr int NumberSpread = 25;

    qnCombatPlayer& side(int forceType) { return forceType == ForceType::Left ? left : right; }
    const qnCombatPlayer& side(int forceType) const { return forceType == ForceType::Left ? left : right; }
    Heroes everybody() const;  // the waves on the field, the player's first
    qnHero* unit(int serial) const;
    qnHero& addUnit(qnCombatPlayer& side, const BattleHeroDetail& detail, double factor);
    void pauseExclude(qnHero& hero);  // freezes everybody else, except units in a big skill of their own
    void resumeExclude(const qnHero& hero);
    void execInitPassiveSkill(const Heroes& heroes);
    bool checkKillBoss();  // asked at the start of a turn; true: the boss is dead and its guards flee
    void newRound();       // tells the log and the view

private:
    // Declared in the order in which they have to be constructed.
    const bool keepsCues_;
    std::vector<Cue> cues_;
    RandomStream chances_, choices_;
    int draws_ = 0, now_ = 0;
    std::vector<std::unique_ptr<qnHero>> units_;

public:
    BattleLog log;
    qnCombatRound rounds;
    Darkness dark{*this};
    qnCombatFocus focus;
    qnCombatQte qte{*this};
    EnergyBalls balls{*this};
    std::list<Flight> flights;
    int flightCount = 0;
    const std::unique_ptr<BattleBuffs> buffs;
    qnCombatPlayer left, right;

private:
    bool obey(const Command& command);
    void advanceTimelines();
    void updateCourse();
    bool areAllReady() const;
    bool isBeaten(const qnCombatPlayer& side) const;
    bool isOver() const;
    void gotoNextSection(qnCombatPlayer& side);
    void sendIn(qnCombatPlayer& side, bool first);
    void logSection();
    void letGuardsFlee();
    void killGuards();
    void finish();
    bool reborn();

    CombatState state_ = CombatState_Ready;
    FightSubState subState_ = FightSubState_Fight;
    Heroes onField_;  // in order of arrival, which is also the order of their timelines
    bool auto_, skipped_ = false, reborn_ = false, usualMusic_ = true;
    int lastWaveSide_ = ForceType::Right;
    std::vector<Command> commands_;
    BattleResult result_;
};
