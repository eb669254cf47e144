// A scene for trying out widgets, and the fingers to do it.
#pragma once
#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/scene/button.h"
#include "engine/scene/last_tap.h"
#include "engine/scene/stage.h"

// The stage outlives a single test, so both ends of a test empty it, and a test that leaves a node
// behind fails in its own destructor rather than disturbing the next one.
class Fingers : public testing::Test {
protected:
    Fingers() {
        stage().replace(nullptr);  // clears what an earlier test has left
        stage().tick(0);
        // Counted after the tick and before the new scene is built, so the scene's own nodes must
        // be gone again by the destructor.
        before = Node::living;
        auto scene = std::make_unique<Node>();
        scene->anchor = {0, 0};
        scene->setSize({720, 1480});
        root = scene.get();
        stage().replace(std::move(scene));
        forgetLastTap();
    }
    ~Fingers() override {
        stage().replace(nullptr);
        stage().tick(0);
        stage().onControl = nullptr;
        EXPECT_EQ(Node::living, before) << "nodes left over";
    }

    template <class T, class... Args>
    T& place(Rect where, Args&&... args) {
        T& node = root->add<T>(std::forward<Args>(args)...);
        node.anchor = {0, 0};
        node.position = {where.x, where.y};
        node.setSize({where.width, where.height});
        frames(1);
        return node;
    }
    void frames(int count) {
        for (; count > 0; --count) {
            // The clock and the stage go forward by the same 1/45 s, so timings taken from either
            // agree; frames(45) is one second.
            clock.advance(1 / 45.);
            stage().tick(1 / 45.f);
        }
    }
    void down(Point at, int finger = 0) { stage().touchDown(finger, at); }
    void up(Point at, int finger = 0) { stage().touchUp(finger, at); }
    void tap(Point at) {
        down(at);
        frames(1);
        up(at);
    }
    void tap(const Node& node) { tap(node.screenRect().center()); }
    void move(Point from, Point to, int steps = 10, int finger = 0) {
        for (int i = 1; i <= steps; ++i) {
            // The steps end exactly on the goal: of 10 steps, i = 1 goes a tenth of the way and i
            // = 10 the whole of it.
            stage().touchMove(finger, from + (to - from) * (float(i) / steps));
            frames(1);
        }
    }
    void drag(Point from, Point to, int steps = 10) {
        down(from);
        move(from, to, steps);
        up(to);
    }

    TestClock clock;
    int before = 0;
    Node* root;
};
