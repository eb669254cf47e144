// Runs things on a screen one after another: run("content").play("title", "enter").wait(1).then(showAwards).
//
// A sequence belongs to the part of the window on which it runs: a new one there ends the old one, and all end with the
// window. Nothing waits for missing pictures: an animation that doesn't exist lasts its default time.
#pragma once
#include "engine/scene/node.h"

class Sequence {
public:
    explicit Sequence(Node& place) : place_(&place) {}

    Sequence& play(std::string_view part, std::string animation);  // a layout's timeline or a skeleton's animation
    Sequence& act(std::string_view part, Act action);
    Sequence& wait(float seconds) { return act("", delay(seconds)); }
    Sequence& then(std::function<void()> f) { return act("", call(std::move(f))); }
    // Continues once `next` is called: .waitFor([=](auto next) { showBarGetHeroCardWnd(heroes, next); })
    Sequence& waitFor(std::function<void(std::function<void()> next)> begin);

    void skip();  // does the rest at once, without waiting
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
    bool begun_ = false;
};
