// The battle window at its busiest: six against six at the third speed, with big skills.
#include "engine/base/clock.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/battle/system/test_battle.h"
#include "workshop/bench/measure.h"

constexpr double Frame = 1 / 60.;
constexpr int FramesMeasured = 1200, Battles = 50, FramesOfEach = 360;

// Leaves out the painting that a graphics card would do.
static double frame(Client& client, TestClock& clock, bool drawn = true) {
    // The game's time moves by a fixed step however long the frame takes, so each run plays the
    // same stretch of battle.
    clock.advance(Frame);
    auto start = Clock::now();
    client.frame();
    if (drawn) client.draw();
    // Without a drawing, the count would still be that of an earlier frame, so nothing is taken
    // off.
    return since(start) - (drawn ? client.screen().counts.painting : 0);
}

static void startFight() {
    qnCombatTest().play();
    g_CombatSystem->setAutoCombat(true);
    g_CombatSystem->setSpeed(3);
}

void benchBattleWindow(Client& client) {
    TestClock clock(os_timenow());
    auto start = Clock::now();
    startFight();
    double first = since(start) + frame(client, clock);
    report("from a battle's start to its first frame, the first time", first, "ms");

    std::vector<double> times, painted;
    for (int i = 0; i < FramesMeasured; ++i) {
        times.push_back(frame(client, clock));
        // frame() has left the painting out, so it is added again here.
        painted.push_back(times.back() + client.screen().counts.painting);
    }
    std::ranges::sort(times);
    std::ranges::sort(painted);
    report("a frame of twelve fighters at the third speed", times[times.size() / 2], "ms");
    report(format("... the longest of %d", FramesMeasured), times.back(), "ms");
    report("... with a processor that paints in place of a graphics card", painted[painted.size() / 2], "ms");

    int nodes = 0;
    double memory = 0, halfway = 0;
    // The first round only ends the fight measured above and takes the baseline, so what a first
    // battle loads is not counted as growth. The last round only ends a fight, which makes 50
    // further battles in 51 rounds.
    for (int battle = 0; battle <= Battles; ++battle) {
        g_CombatSystem->finish();
        for (int i = 0; i < 30; ++i) frame(client, clock, false);
        if (battle == 0) {
            nodes = Node::living;
            memory = megabytes();
        }
        // Taken after 25 battles: memory that still grows in the second half is not just caches
        // filling up.
        if (battle == Battles / 2) halfway = megabytes();
        if (battle == Battles) break;
        startFight();
        for (int i = 0; i < FramesOfEach; ++i) frame(client, clock, i % 60 == 0);
    }
    report(format("nodes more after %d further battles", Battles), Node::living - nodes, "");
    report("... and memory", megabytes() - memory, "MB");
    report("... of that in the second half", megabytes() - halfway, "MB");
}
