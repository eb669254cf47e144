// The door to battles for the rest of the client: starts one, drives it every frame, pauses it, delivers its result.
//
//     ON_ACK(GS_Pata_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_PATA); })
//
// The battle's window only shows `battle()` and its cues, and gives commands. How a mode's result reaches the server
// stands in result_routes.h.
#pragma once
#include "game/battle/system/driver.h"
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"

EVENT(Event_CommFight_Ack)  // a battle has begun: the line-up windows go
EVENT(Event_Combat_Finish)  // it has been left, however: its window goes

void showCombat();
void showBalance();  // the window of a win or of a loss, by `combatData.result`

// Set by the modes whose heroes keep their wounds, under their kinds of battle.
std::map<int, std::function<std::vector<CarriedHero>()>>& carriedHeroes();

// What the result windows read, until the next battle starts.
struct qnCombatData {
    int result = EBattleResult::Fail;  // as the server has confirmed it
    AwardList awardList;
    std::optional<ResultInfo> balanceAckData;  // none after a practice
};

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
    void finish();                   // leaves it, paused or not, and sends nothing more
    void update(float dt) override;  // the player's state calls it

    bool isFighting() const { return battle_ && !isFinish; }  // from its start until its result window closes
    int getCombatType() const { return start_.combatType; }
    bool isPvPCombatType() const { return isCombatTypePvP(getCombatType()); }
    int getLevelId() const { return start_.levelId; }  // of the answer that started it, if that has one
    template <class Ack>
    const Ack* fightReadyAckData() const {  // null: another kind of answer started it
        return std::any_cast<Ack>(&start_.ack);
    }
    void setUUID(std::string uuid) { uuid_ = std::move(uuid); }  // the world boss's revival brings a new one

    // ---- The battle. It stays until the next one starts; there is none before the first.
    bool hasBattle() const { return battle_ != nullptr; }
    const Battle& battle() const { return *battle_; }
    const BattleDriver& driver() const { return *driver_; }
    std::vector<Cue> takeCues();
    double takeBattleTime() { return std::exchange(battleTime_, 0); }  // battle seconds since the view last asked

    bool command(Command::Kind kind, int value = 0);  // false: not now
    bool tapRing() { return isFighting() && !isPaused() && driver_->tapRing(); }
    void reborn();
    bool isSkiped() const { return battle_ && battle_->isSkiped(); }

    // ---- Pause: it lasts until all who asked for it have resumed.
    void pause(const void* who) { pausers_.insert(who); }
    void resume(const void* who) { pausers_.erase(who); }
    bool isPaused() const { return !pausers_.empty(); }
    bool canPause() const;
    bool canReplay() const;

    // ---- The player's settings
    bool isAutoCombat() const { return battle_ && battle_->isAutoCombat(); }
    void setAutoCombat(bool on);
    void saveAutoConfig();
    bool isThirdSpeedOpen() const;
    int get1x2xSpeed() const;  // 1 to 3
    void setSpeed(int index);
    bool takeFatigueNotice();  // true once for each player: ask when a round is qnCombatRound::FatigueRound

    int combatSceneId = 1;
    int fromEmbattle = COMBAT_TYPE_UNKNOWN;  // for which kind of battle a line-up window has chosen the scene

    // ---- The result
    qnCombatData combatData;
    void setBalanceAwards(std::optional<ResultInfo> info, int result, AwardList awards);
    void setBalanceAwards(const BattleBalance& ack);
    void talkOver();  // after the end: sends the result once more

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
    std::string uuid_;  // under which the result goes out
    std::unique_ptr<Battle> battle_;
    std::unique_ptr<BattleDriver> driver_;
    std::unique_ptr<ResultDelivery> delivery_;
    std::set<const void*> pausers_;
    bool isFinish = false;
    float timeScale_ = 1;
    double battleTime_ = 0;
};
inline HandlerSlot<qnCombatSystem> g_CombatSystem{900};

// What the answer to a mode's fight request does, unless a battle is running.
template <std::derived_from<BattleReady> Ack>
void enterBattle(const Ack& ack, int combatType) {
    if (g_CombatSystem->isFighting() || Windows::stay) return;
    g_CombatSystem->startBattle(ack, combatType);
    Event_CommFight_Ack.send();
}

// A step of the answer to a result: ON_ACK(GS_Pata_FightResult, change, balance, Event_GS_Pata_FightResult_Ack)
inline constexpr auto balance = [](const BattleBalance& ack) { g_CombatSystem->setBalanceAwards(ack); };
