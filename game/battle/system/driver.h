// Turns frames into battle ticks, and runs the clocks that end in a command: the start of the rounds, the time limit,
// the ring of a timed tap and the guards' escape. A battle that isn't drawn needs a driver too.
#pragma once
#include "game/battle/rules/battle.h"

inline constexpr double COMBAT_QTE_CIRCLE_TIME = 1.2;
// Grades a tap by the seconds since the ring appeared, on the ring's own clock.
EQTEEval gradeTap(double ringSeconds);

class BattleDriver {
public:
    static constexpr double DefaultTimeLimit = 600;  // real seconds
    static constexpr double ReadyGoTime = 1.5;       // battle seconds from cue::ReadyGo to cue::RevealHud

    explicit BattleDriver(Battle& battle, double timeLimit = DefaultTimeLimit);
    // Replays a recording's commands at their ticks, and gives none of its own before the last one.
    BattleDriver(Battle& battle, std::vector<Command> commands);

    int speedIndex = 1;           // index into COMBAT_SPEED
    void update(double seconds);  // once per frame, in real time; not called during a pause
    void step();                  // one tick
    void runToEnd();

    float timeScale() const;                             // the chosen speed, except in a card's flash and the ending
    double lastFrameTime() const { return frameTime_; }  // battle seconds covered by the last update
    double getCountdown() const { return std::max(countDown_, 0.0); }
    float ringProgress() const;  // 0 to 1, on the clock that grades taps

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

BattleResult fightUnseen(const BattleInfo& info, const BattleSetup& setup);  // on auto, without taps
std::string checksumOf(const Recording& recording);                          // found by fighting it again
