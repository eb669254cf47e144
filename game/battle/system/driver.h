// Turns frames into a battle's ticks, and keeps the clocks whose ends are commands: the start of the rounds, the time
// limit, the ring of a timed tap and the flight of the guards. A battle that nobody draws needs one too.
#pragma once
#include "game/battle/rules/battle.h"

inline constexpr double COMBAT_QTE_CIRCLE_TIME = 1.2;
// How a touch is graded, so many of the ring's own seconds after it came.
EQTEEval gradeTap(double ringSeconds);

class BattleDriver {
public:
    static constexpr double DefaultTimeLimit = 600;  // real seconds
    static constexpr double ReadyGoTime = 1.5;       // battle seconds from cue::ReadyGo to cue::RevealHud

    explicit BattleDriver(Battle& battle, double timeLimit = DefaultTimeLimit);
    // Gives a recording's commands at their ticks, and until the last one none of its own.
    BattleDriver(Battle& battle, std::vector<Command> commands);

    int speedIndex = 1;           // of COMBAT_SPEED
    void update(double seconds);  // a frame, in real time; a pause is no call
    void step();                  // one tick
    void runToEnd();

    float timeScale() const;                             // the chosen speed, but for a card's flash and the ending
    double lastFrameTime() const { return frameTime_; }  // battle seconds that the last update ran
    double getCountdown() const { return std::max(countDown_, 0.0); }
    float ringProgress() const;  // 0 to 1, on the clock that grades it

    bool tapRing();
    bool reborn();

private:
    double tickTime() const { return 1.0 / TicksPerSecond / timeScale(); }  // in real seconds
    bool isPlaying() const { return played_ < script_.size(); }
    void playCommands();
    void give(Command::Kind kind);
    void keepClocks(double realSeconds);
    void keepOpening();
    void keepRing(double realSeconds);
    double ringSeconds() const;

    Battle& battle_;
    std::vector<Command> script_;
    std::size_t played_ = 0;
    double owed_ = 0, frameTime_ = 0;
    double countDown_;
    int openingTicks_ = 0, fleeTicks_ = 0;
    int ringSerial_ = 0;
    double ringTime_ = 0, ringStretch_ = 1;
};

BattleResult fightUnseen(const BattleInfo& info, const BattleSetup& setup);  // on auto, without a tap
std::string checksumOf(const Recording& recording);                          // fights it again
