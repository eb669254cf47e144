// Leaves the idle battle running for ten minutes.
#include "engine/scene/stage.h"
#include "game/common/window/scene.h"
#include "game/modes/world/world_windows.h"
#include "workshop/bench/measure.h"

// Runs the idle battle on a TestClock that moves a sixtieth of a second per frame, so the game's
// minutes needn't be waited for. The nodes and memory counted after a first minute are the base
// for the growth over ten more. Then 600 frames are timed on the real clock, less their painting.
constexpr int FramesASecond = 60, Minutes = 10, FramesMeasured = 600;

void benchIdleBattle(Client& client) {
    stage().replace(std::make_unique<GameScene>("bench"));
    client.frame();
    showWorldDungeonWnd();
    TestClock clock(os_timenow());
    auto runMinutes = [&](int minutes) {
        for (int frame = 0; frame < minutes * 60 * FramesASecond; ++frame) {
            clock.advance(1. / FramesASecond);
            client.frame();
            // Draws one frame in sixty: a simulated minute works 3,600 frames and draws 60.
            if (frame % FramesASecond == 0) client.draw();
        }
    };
    runMinutes(1);
    int nodes = Node::living;
    double memory = megabytes();
    runMinutes(Minutes);
    report("the idle battle: more nodes after ten minutes", Node::living - nodes, "");
    report("the idle battle: more memory after ten minutes", megabytes() - memory, "MB");

    double work = 0;
    for (int frame = 0; frame < FramesMeasured; ++frame) {
        clock.advance(1. / FramesASecond);
        auto start = Clock::now();
        client.frame();
        client.draw();
        work += since(start) - client.screen().counts.painting;
    }
    report("the idle battle: one frame before painting", work / FramesMeasured, "ms");
    Windows::top()->hide();
}
