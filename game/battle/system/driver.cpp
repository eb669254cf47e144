#include "game/battle/system/driver.h"

constexpr double LongestFrame = 0.25;  // after a longer stall the battle doesn't rush to catch up
constexpr double RoundStartDelay = 0.7;
constexpr double FirstRingStretch = 2.2 / COMBAT_QTE_CIRCLE_TIME;  // a chain's first ring is slower
constexpr double TapTolerance = 0.05;

EQTEEval gradeTap(double ringSeconds) {
    double left = COMBAT_QTE_CIRCLE_TIME - ringSeconds;
    if (left < -TapTolerance) return EQTEEval::Bad;
    if (left < 0.2) return EQTEEval::Perfect;
    return left < 0.7 ? EQTEEval::Great : EQTEEval::Good;
}

BattleDriver::BattleDriver(Battle& battle, double timeLimit) : battle_(battle), countDown_(timeLimit) {}

// Without a time limit: if the time ran out, that is among the commands.
BattleDriver::BattleDriver(Battle& battle, std::vector<Command> commands) : BattleDriver(battle, INFINITY) {
    script_ = std::move(commands);
}

float BattleDriver::timeScale() const {
    if (battle_.isFinished() || battle_.subState() == FightSubState_GuardsFlee) return 1;
    if (speedIndex > 1)
        for (const qnHero* hero : battle_.left.heros)
            if (hero->flashing && !hero->isFrozen()) return COMBAT_SPEED[1];
    return COMBAT_SPEED[speedIndex];
}

// Each tick costs its own share of real time, so no clock depends on where a frame ends.
void BattleDriver::update(double seconds) {
    int before = battle_.now();
    owed_ += std::clamp(seconds, 0.0, LongestFrame);
    while (owed_ >= tickTime()) {
        owed_ -= tickTime();
        step();
    }
    frameTime_ = double(battle_.now() - before) / TicksPerSecond;
}

void BattleDriver::runToEnd() {
    while (!battle_.isFinished() || isPlaying()) step();
}

void BattleDriver::step() {
    if (isPlaying()) playCommands();
    double realSeconds = tickTime();
    battle_.tick();
    if (battle_.isFinished()) return;
    if (!battle_.rounds.isStarted()) keepOpening();
    keepClocks(realSeconds);
}

void BattleDriver::playCommands() {
    for (; isPlaying() && script_[played_].tick <= battle_.now(); ++played_) {
        const Command& command = script_[played_];
        battle_.command(command.kind, command.value);
    }
}

// While a recording has commands left, they include those of its clocks. If it breaks off, these clocks take over.
void BattleDriver::give(Command::Kind kind) {
    if (!isPlaying()) battle_.command(kind);
}

void BattleDriver::keepOpening() {
    if (battle_.state() != CombatState_Fight) return;
    if (openingTicks_ == 0) battle_.show(cue::ReadyGo{});
    if (++openingTicks_ == ticksOf(ReadyGoTime)) battle_.show(cue::RevealHud{});
    if (openingTicks_ >= ticksOf(ReadyGoTime + RoundStartDelay)) give(Command::StartRounds);
}

void BattleDriver::keepClocks(double realSeconds) {
    if (battle_.subState() == FightSubState_GuardsFlee) {
        if (++fleeTicks_ > ticksOf(Battle::FleeTime)) give(Command::GuardsGone);
        return;
    }
    fleeTicks_ = 0;  // a later wave may have a boss, too
    if (battle_.qte.ring().shown) keepRing(realSeconds);
    if (!battle_.rounds.isStarted() || !battle_.isFighting()) return;
    countDown_ -= realSeconds;
    if (countDown_ <= 0 && !battle_.rounds.timeIsUp) give(Command::TimeUp);
}

// A further ring keeps the pace of the previous one, unless that one ran out.
void BattleDriver::keepRing(double realSeconds) {
    const qnCombatQte::Ring& ring = battle_.qte.ring();
    if (std::exchange(ringSerial_, ring.serial) != ring.serial) {
        ringTime_ = 0;
        if (ring.first) ringStretch_ = FirstRingStretch;
    }
    ringTime_ += realSeconds;
    if (ringSeconds() < COMBAT_QTE_CIRCLE_TIME) return;
    give(Command::RingEnd);
    ringStretch_ = 1;
}

double BattleDriver::ringSeconds() const {
    return ringTime_ * COMBAT_SPEED[speedIndex] / COMBAT_SPEED[1] / ringStretch_;
}

float BattleDriver::ringProgress() const { return float(std::min(ringSeconds() / COMBAT_QTE_CIRCLE_TIME, 1.0)); }

bool BattleDriver::tapRing() { return battle_.command(Command::TapGrade, int(gradeTap(ringSeconds()))); }

bool BattleDriver::reborn() {
    if (!battle_.command(Command::Reborn)) return false;
    countDown_ = DefaultTimeLimit;
    return true;
}

BattleResult fightUnseen(const BattleInfo& info, const BattleSetup& setup) {
    Battle battle(info, setup);
    BattleDriver(battle).runToEnd();
    return battle.result();
}

std::string checksumOf(const Recording& recording) {
    Battle battle(recording.info, recording.setup);
    BattleDriver(battle, recording.commands).runToEnd();
    return battle.checksum();
}
