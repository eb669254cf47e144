// Runs one scene: its time, its touches, its drawing, and the change to the next one.
#pragma once
#include "engine/scene/node.h"

class Stage {
public:
    Stage() = default;
    ~Stage();

    void replace(std::unique_ptr<Node> scene, float fade = 0, Color through = White);
    Node* scene() const { return scene_.get(); }

    void tick(float dt);
    void draw(Canvas&, Size screen);
    void touchDown(int id, Point);
    void touchMove(int id, Point);
    void touchUp(int id, Point);
    void cancelTouches();  // the app went to the background, or touches were switched off
    void wheel(Point, float lines);

    // Sees every touch that ends, whoever took it: the sparkle under the finger.
    std::function<void(const Touch&)> onAnyTouch;
    // Hears of every control's touch event: the click sounds.
    std::function<void(Node&, std::string_view event)> onControl;

    float timeScale = 1;             // of everything on the stage; the battle speed
    float frameInterval = 1 / 45.f;  // seconds between two frames
    bool touchEnabled = true;

private:
    friend class Node;
    struct Finger {
        Touch touch;
        Weak<Node> taker;
    };
    void sweep();

    std::unique_ptr<Node> scene_;
    std::vector<std::unique_ptr<Node>> gone_;  // removed in this frame
    std::vector<Finger> fingers_;
    float fade_ = 0, fadeTime_ = 0;
    Color fadeColor_;
    std::unique_ptr<Node> next_;
};

Stage& stage();
