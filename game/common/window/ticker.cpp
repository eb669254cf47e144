/*
 * Writes one line into a strip and, if it is too wide for the room, lets it run to the left in an
 * endless loop.
 */
#include "game/common/window/ticker.h"

#include "engine/scene/label.h"

void runTicker(Node& strip, float room, const std::string& text) {
    constexpr float Height = 30, Gap = 50, Speed = 100, Pause = 3;
    constexpr float Smaller = 0.86f;  // a text stands still if it fits at this share of its size
    // The same text again leaves the strip alone, or each refresh would restart the run.
    if (auto* shown = strip.findAs<Label>("line"); shown && shown->text() == text) return;
    strip.clear();
    auto& belt = strip.add<Node>();
    belt.setSize({room, Height});
    float width = 0;
    auto write = [&] {
        auto& line = belt.add<Label>(text, TextStyle{.size = 22, .color = White});
        line.setRoom({std::max(room, line.size().width * Smaller), 0});
        line.id = "line";
        line.anchor = {0, 0.5f};
        line.position = {width, Height / 2};
        return line.size().width;
    };
    width = write() + Gap;
    if (width - Gap <= room) return;
    // A second copy follows one width behind. Once the belt has moved by that width, the copy
    // stands where the first began, so the jump back can't be seen.
    write();
    belt.run(forever(sequence(delay(Pause), moveBy(width / Speed, {-width, 0}), moveBy(0, {width, 0}))));
}
