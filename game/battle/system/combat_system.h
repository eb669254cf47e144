// Battles for the rest of the client: starts one, drives it every frame, pauses it, and delivers its result.
//
//     ON_ACK(GS_Pata_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_PATA); })
//
// The battle window only shows `battle()` and its cues, and gives commands. See result_routes.h for how a mode's result
// reaches the server.
#pragma once
#include "game/battle/rules/cues.h"
#include "game/battle/rules/recording.h"
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"

EVENT(Event_CommFight_Ack)  // a battle has started: the line-up windows close
EVENT(Event_Combat_Finish)  // a battle has been left, in whatever way: its window closes

void showCombat();
void showBalance();  // the win or the lose window, depending on `combatData.result`
// Before the next battle: closes the last one's result, which may still be open under other windows, as "How to get it"
// leads anywhere from its awards. From a skill's tip, it leads out of a running battle, which is given up. False: a
// battle is on the screen, or its result is about to be.
bool leaveLastBattle();

// By combat type. Set by modes whose heroes keep their wounds.
std::map<int, std::function<std::vector<CarriedHero>()>>& carriedHeroes();

// What the result windows read, until the next battle starts.
struct qnCombatData {
    int result = EBattleResult::Fail;  // as the server has confirmed it
    AwardList awardList;
    std::optional<ResultInfo> balanceAckData;  // none after a practice
};

class Battle;
class BattleDriver;
class ResultDelivery;

class qnCombatSystem : public Handler {
public:
    qnCombatSystem();
    ~qnCombatSystem() override;

    // ---- Start and end
    template <std::derived_from<BattleReady> Ack>
    void startBattle(const Ack& ack, int combatType) {
        Start start{.ack = ack, .info = ack.BattleInfo, .combatType = combatType};
        if constexpr (requires { ack.TrialType; }) start.trialType = ack.TrialType;
        if constexpr (requires { ack.LevelId; }) start.levelId = ack.LevelId;
        begin(std::move(start));
    }
    void replayBattle() { begin(start_); }
    void finish();                   // leaves the battle, paused or not, and sends nothing more
    void update(float dt) override;  // called through g_Self::update

    bool isFighting() const { return battle_ && !isFinish; }  // from its start until its result window closes
    int getCombatType() const { return start_.combatType; }
    bool isPvPCombatType() const { return isCombatTypePvP(getCombatType()); }
    int getLevelId() const { return start_.levelId; }  // from the answer that started the battle, if it has one
    template <class Ack>
    const Ack* fightReadyAckData() const {  // null: the battle was started by another kind of answer
        return std::any_cast<Ack>(&start_.ack);
    }
    void setUUID(std::string uuid) { uuid_ = std::move(uuid); }  // the world boss's revival brings a new one

    // ---- The battle. It stays until the next one starts; there is none before the first.
    bool hasBattle() const { return battle_ != nullptr; }
    const Battle& battle() const { return *battle_; }
    const BattleDriver& driver() const { return *driver_; }
    std::vector<Cue> takeCues();
    double takeBattleTime() { return std::exchange(battleTime_, 0); }  // battle seconds since the view last asked

    bool command(Command::Kind kind, int value = 0);  // false: not allowed right now
    bool tapRing();
    void reborn();
    bool isSkiped() const;

    // ---- Pause: it lasts until everybody who asked for it has resumed.
    void pause(const void* who) { pausers_.insert(who); }
    void resume(const void* who) { pausers_.erase(who); }
    bool isPaused() const { return !pausers_.empty(); }
    bool canPause() const;
    bool canReplay() const;

    // ---- The player's settings
    bool isAutoCombat() const;
    void setAutoCombat(bool on);
    void saveAutoConfig();
    bool isThirdSpeedOpen() const;
    int get1x2xSpeed() const;  // 1 to 3
    void setSpeed(int index);
    bool takeFatigueNotice();  // true once per player; ask in round qnCombatRound::FatigueRound

    int combatSceneId = 1;
    int fromEmbattle = COMBAT_TYPE_UNKNOWN;  // the combat type for which a line-up window has chosen the scene

    // ---- The result
    qnCombatData combatData;
    void setBalanceAwards(std::optional<ResultInfo> info, int result, AwardList awards);
    void setBalanceAwards(const BattleBalance& ack);
    void talkOver();  // after the end: sends the result again

private:
    struct Start {
        std::any ack;
        BattleInfo info;
        int combatType = COMBAT_TYPE_UNKNOWN, trialType = 0, levelId = 0;
    };
    void begin(Start start);
    BattleSetup makeSetup() const;
    void followSpeed();
    void onBattleEnd();

    Start start_;
    std::string uuid_;  // goes out with the result
    std::unique_ptr<Battle> battle_;
    std::unique_ptr<BattleDriver> driver_;
    std::unique_ptr<ResultDelivery> delivery_;
    std::set<const void*> pausers_;
    bool isFinish = false;
    float timeScale_ = 1;
    double battleTime_ = 0;
};
inline HandlerSlot<qnCombatSystem> g_CombatSystem{900};

// Handles the answer to a mode's fight request, unless a battle is running. One that comes too late opens nothing: a
// fight is paid with its result, so whoever taps again may ask for it anew.
template <std::derived_from<BattleReady> Ack>
void enterBattle(const Ack& ack, int combatType) {
    if (!leaveLastBattle() || opensNothing()) return;
    g_CombatSystem->startBattle(ack, combatType);
    Event_CommFight_Ack.send();
}

// For the answer to a result: ON_ACK(GS_Pata_FightResult, changeQuietly, balance, Event_GS_Pata_FightResult_Ack)
inline constexpr auto balance = [](const BattleBalance& ack) { g_CombatSystem->setBalanceAwards(ack); };
