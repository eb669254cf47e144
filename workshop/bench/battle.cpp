// The cost of a battle without drawing it.
#include "game/battle/system/driver.h"
#include "game/battle/system/test_battle.h"
#include "workshop/bench/measure.h"

// `desktop` gives the heroes so much health that all twelve survive the minute.
static double minuteOfBattle(const BattleInfo& info) {
    auto start = Clock::now();
    Battle battle(info, {.combatType = COMBAT_TYPE_LOCALTEST, .desktop = true});
    BattleDriver driver(battle);
    while (battle.now() < 60 * TicksPerSecond) driver.step();
    return since(start);
}

void benchBattle() {
    std::vector<double> times;
    for (int i = 0; i < 21; ++i) times.push_back(minuteOfBattle(qnCombatTest().levelBattleReadyAck.BattleInfo));
    std::ranges::sort(times);
    report("six against six, a minute of battle time, undrawn (median)", times[times.size() / 2], "ms");
}
