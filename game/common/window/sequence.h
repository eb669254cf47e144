// What happens on a screen one thing after another: run("content").play("title", "enter").wait(1).then(showAwards);
//
// A sequence belongs to the part of the window on which it runs: a new one there ends the old, and all end with the
// window. Nothing waits for a missing picture: an animation that isn't there lasts its default time.
#pragma once
#include "engine/scene/node.h"

class Sequence {
public:
    explicit Sequence(Node& place) : place_(&place) {}

    Sequence& play(std::string_view part, std::string animation);  // a timeline of the layout, or what a skeleton plays
    Sequence& act(std::string_view part, Act action);
    Sequence& wait(float seconds) { return act("", delay(seconds)); }
    Sequence& then(std::function<void()> f) { return act("", call(std::move(f))); }
    // Goes on when what was begun says so: .waitFor([=](auto next) { showBarGetHeroCardWnd(heroes, next); })
    Sequence& waitFor(std::function<void(std::function<void()> next)> begin);

    void pause(bool on = true) { paused_ = on; }
    void skip();  // does all that is left, at once; nothing is waited for
    void end() { at_ = steps_.size(); }
    bool running() const { return at_ < steps_.size(); }
    void tick(float dt);

private:
    struct Step {
        Weak<Node> node;
        Act action;
    };
    bool begin(Step&);  // false: its node is gone

    Node* place_;
    std::vector<std::unique_ptr<Step>> steps_;
    std::size_t at_ = 0;
    bool begun_ = false, paused_ = false;
};
