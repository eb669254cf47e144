/*
 * Builds endless actions out of tweens and fades. `move` stops the node's old motion, lets `cycle`
 * choose one round by kind and repeats that round under the name "motion". Layout text comes in
 * through `readLayout`, which leaves missing numbers as they were, and `cycle` replaces a 0 with
 * the default of the kind.
 */
#include "engine/scene/motion.h"

#include "engine/scene/layout/tag.h"

// There and back, relative to wherever the container puts the node.
static Act swing(Point way, float seconds) {
    return tween(2 * seconds, [way, last = Point{}](Node& node, float part) mutable {
        // The cosine makes this 0 at part 0, the whole way at 0.5 and 0 again at 1. Only the
        // difference from the last step is added to the position.
        Point now = way * ((1 - std::cos(part * 2 * std::numbers::pi_v<float>)) / 2);
        node.position = node.position + now - last;
        last = part >= 1 ? Point{} : now;
    });
}

// Two short rattles, like something that wants to be opened, and a long rest.
static Act rattle(float degrees) {
    return tween(6.8f, [degrees](Node& node, float part) {
        // Folds the first 1.8 seconds into two spans of 0.9, so 1.0 becomes 0.1. From 1.8 on the
        // value is 1, which means rest.
        float time = part * 6.8f, within = time < 1.8f ? std::fmod(time, 0.9f) : 1;
        node.rotation = within < 0.6f ? degrees * std::sin(within * 40) * (1 - within / 0.6f) : 0;
    });
}

static Act pulse(float size, float up) {
    float whole = up + 1.2f;
    return tween(whole, [=, own = std::optional<Point>()](Node& node, float part) mutable {
        if (!own) own = node.scale;
        // With `up` at 0.3 it grows for 0.3 seconds, shrinks for 0.2 and rests for the last second
        // of 1.5.
        float time = part * whole, grown = time < up ? time / up : std::max(0.f, 1 - (time - up) / 0.2f);
        node.scale = *own * (1 + (size - 1) * grown);
    });
}

static Act cycle(Motion motion) {
    auto given = [](float value, float usual) { return value ? value : usual; };
    float far = motion.distance, time = motion.seconds;
    switch (motion.kind) {
        case Motion::Pulse: return pulse(given(far, 1.15f), given(time, 0.3f));
        case Motion::Bob: return swing({0, -given(far, 12)}, given(time, 0.5f));
        case Motion::Sway: return swing({-given(far, 12), 0}, given(time, 0.5f));
        case Motion::Spin: return rotateBy(given(time, 2), 360);
        case Motion::Glow: return sequence(fadeTo(given(time, 1.5f), 0.8f), fadeTo(0.7f, 0.1f));
        case Motion::Shake: return rattle(given(far, 9));
        case Motion::None: break;
    }
    return delay(1);
}

void move(Node& node, Motion motion) {
    // Needed for None, which starts nothing in its place.
    node.stop("motion");
    if (motion.kind != Motion::None) node.run(forever(cycle(motion)), "motion");
}

bool readLayout(std::string_view text, Motion& to) {
    std::istringstream words{std::string(text)};
    std::string kind;
    words >> kind >> to.distance >> to.seconds;
    return readWord(kind, to.kind,
                    {{"none", Motion::None},
                     {"pulse", Motion::Pulse},
                     {"bob", Motion::Bob},
                     {"sway", Motion::Sway},
                     {"spin", Motion::Spin},
                     {"glow", Motion::Glow},
                     {"shake", Motion::Shake}});
}
