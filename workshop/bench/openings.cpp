// Opens every window for the first time, as a player would, and lists those that hold up a frame the longest.
#include "engine/scene/stage.h"
#include "game/common/window/scene.h"
#include "workshop/bench/measure.h"

// Opens each sample on a new scene and measures how long it stays veiled and the most work one of
// its frames took. watchOpening runs frames at their real pace and returns both numbers;
// benchOpenings sorts the results twice, by wait and then by work, and reports from each order
// before making the next.
constexpr double FrameAim = 16.7;     // milliseconds
constexpr double WatchedAfter = 250;  // how long to keep watching a shown window, since late arrivals count too
constexpr double Patience = 1500;
constexpr std::size_t Named = 5;

namespace {
struct Opening {
    std::string name;
    double longestFrame = 0;  // the frame loop's own work, without the device's painting
    double untilShown = 0;
};
}

bool isVeiled() {
    const Node& layer = *Windows::layer();
    // A veil may lie on the layer's parent or on a direct child of the layer; deeper nodes aren't
    // looked at.
    return layer.parent()->veil > 0 || std::ranges::any_of(layer.children(), [](Node* n) { return n->veil > 0; });
}

static Opening watchOpening(Client& client, const WindowSample& sample) {
    stage().replace(std::make_unique<GameScene>("bench"));
    client.frame();
    client.draw();
    Opening opening{sample.name};
    auto start = Clock::now();
    // The end moves along with the veil: one that lifts at 400 ms is watched until 650 ms, and
    // none beyond the patience. A window that is never veiled keeps 0 and gets 250 ms.
    for (bool first = true; since(start) < std::min(opening.untilShown + WatchedAfter, Patience); first = false) {
        double before = threadTime();
        // Opened inside the timed part, so the work of opening counts towards the first frame.
        if (first) sample.open();
        client.frame();
        bool veiled = isVeiled();
        client.draw();
        double work = threadTime() - before - client.screen().counts.paintingWork;
        opening.longestFrame = std::max(opening.longestFrame, work);
        client.waitForNextFrame();
        if (veiled) opening.untilShown = since(start);
    }
    return opening;
}

void benchOpenings(Client& client) {
    std::vector<Opening> openings;
    for (const WindowSample& sample : windowSamples()) openings.push_back(watchOpening(client, sample));

    // Shortest wait first: the middle element is the median and the last one the longest.
    std::ranges::sort(openings, {}, &Opening::untilShown);
    report("a window's wait for its pictures, first opening: the middle one", openings[openings.size() / 2].untilShown,
           "ms");
    report("... the longest, " + openings.back().name, openings.back().untilShown, "ms");

    std::ranges::sort(openings, std::greater(), &Opening::longestFrame);
    // Has to count before the list is cut to the five slowest.
    auto slow = std::ranges::count_if(openings, [](auto& opening) { return opening.longestFrame > FrameAim; });
    report(format("windows with a frame over %s ms of work, of %d", FrameAim, openings.size()), double(slow), "");
    openings.resize(std::min(openings.size(), Named));
    for (const Opening& opening : openings)
        report("... the longest frame of " + opening.name, opening.longestFrame, "ms");
}
