// Opens a very full bag and scrolls it from end to end.
#include "engine/scene/stage.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/scene.h"
#include "game/heroes/bag/item_handler.h"
#include "workshop/bench/measure.h"

constexpr int Entries = 2000, ScrollFrames = 300;

// Counts the thread's own working time, so waiting costs nothing, and takes off the work of
// painting.
double workOfFrame(Client& client, const std::function<void()>& input) {
    client.waitForNextFrame();
    double before = threadTime();
    input();
    client.frame();
    client.draw();
    return threadTime() - before - client.screen().counts.paintingWork;
}

// Swaps the player's props and boxes for the test's and puts them back at the end, as later
// measurements use the same account.
void benchBag(Client& client) {
    stage().replace(std::make_unique<GameScene>("bench"));
    client.frame();
    auto props = std::exchange(g_GameData::PropsList.edit(), {});  // avoids the question about expired ones
    auto boxes = std::exchange(g_GameData::BoxList.edit(), {});
    // Repeats the player's own boxes, of which there must be at least one.
    for (std::size_t i = 0; i < Entries; ++i) g_GameData::BoxList.edit().push_back(boxes[i % boxes.size()]);

    double longest = workOfFrame(client, showBagWnd);
    auto things = Windows::top()->list("things");
    // Spreads the entries over the frames: frame 150 scrolls to entry 999, frame 300 to the last,
    // 1999.
    for (int frame = 1; frame <= ScrollFrames; ++frame)
        longest =
            std::max(longest, workOfFrame(client, [&] { things.scrollTo(frame * (Entries - 1) / ScrollFrames); }));
    report("a bag of 2,000 things, opened and scrolled: the longest frame", longest, "ms");

    Windows::top()->hide();
    g_GameData::PropsList.edit() = props;
    g_GameData::BoxList.edit() = boxes;
}
