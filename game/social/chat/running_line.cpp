/*
 * Animates the x position of a single label. pass() measures the text and builds the way in, the
 * rest and the way out, while once() and repeat() run that sequence under the shared name "pass",
 * by which a new text takes the place of the old one.
 */
#include "game/social/chat/running_line.h"

#include "engine/base/direction.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"

constexpr float Outside = 750, Margin = 40;
constexpr float ComesIn = 0.6f, Rests = 1.5f, LeastExit = 5, MostExit = 10;  // seconds
constexpr float Speed = 55;  // speed at which the overhang of a long line scrolls by

static LayoutTag<RunningLine> tag{"runningLine"};

namespace {
struct Track : Node, Roaming {};  // its text may leave the screen
}

RunningLine::RunningLine() : label_(static_cast<Label&>(add<Track>().adopt(loadLayout("social/running_line")))) {
    clips = realTime = true;
    label_.anchor = {0, 0.5f};
    label_.position.x = Outside;
}

static Act slide(float time, float from, float to, Ease ease = Ease::Linear) {
    return tween(time, [=](Node& line, float part) { line.position.x = std::lerp(from, to, part); }, ease);
}

Act RunningLine::pass(std::string_view text, const LinePace& pace) {
    label_.setText(text);
    label_.position.x = Outside;
    const float width = label_.wanted().width;
    const bool isLong = width > pace.room;
    const float rest = isLong ? Margin : pace.middle - width / 2;
    // A long line's time follows its overhang, within limits: at width 1230 and room 680, 550 / 55
    // gives 10 seconds; at width 900, 220 / 55 gives 4, which is raised to 5.
    const float exit = isLong ? std::clamp((width - pace.room) / Speed, LeastExit, MostExit) : pace.shortExit;
    if (isLong && hasRightToLeftLetters(text)) {  // such text begins at its right end, and runs the other way
        // Mirrors the margin to the right side. With middle 365 and width 900, right is 730 and
        // the line rests at -210, so its right end stands at 690, 40 short of the edge.
        const float right = 2 * pace.middle, begun = right - Margin - width;
        return sequence(slide(ComesIn, right - Outside - width, begun, Ease::Out), delay(Rests),
                        slide(exit, begun, Outside));
    }
    return sequence(slide(ComesIn, Outside, rest, Ease::Out), delay(Rests), slide(exit, rest, -width));
}

void RunningLine::once(std::string_view text, const LinePace& pace, std::function<void()> gone) {
    label_.run(sequence(pass(text, pace), call(std::move(gone))), "pass");
}

void RunningLine::repeat(std::string_view text, const LinePace& pace) { label_.run(forever(pass(text, pace)), "pass"); }
