// Runs one scene: its time, its touches, its drawing, and the change to the next one.
#pragma once
#include "engine/scene/node.h"

// A node that can be typed into.
class TextTarget : public Node {
public:
    virtual void onFocus(bool) = 0;
    virtual void onText(std::string_view) = 0;     // typed, pasted, or committed by an input method
    virtual void onEditing(std::string_view) = 0;  // what an input method is still composing
    virtual bool onKey(std::string_view name) = 0;
};

constexpr float LongestWait = 1.5f;  // seconds for which new content may stay unseen until it can be drawn completely

class Stage {
public:
    Stage() = default;
    ~Stage();

    // The old scene stays frozen under the new one until that can be drawn completely and has faded in.
    void replace(std::unique_ptr<Node> scene, float fade = 0);
    Node* scene() const { return scene_.get(); }

    void tick(float dt);
    float frameTime() const { return frameTime_; }  // real seconds, of the last tick
    void draw(Canvas&);
    void touchDown(int id, Point);
    void touchMove(int id, Point);
    void touchUp(int id, Point);
    void cancelTouches();                  // the phone took them or hid the app, or they were switched off
    void keepTouch(int id, Node& keeper);  // cancels this touch for every other node that takes part in it
    void wheel(Point, float lines);

    // The keyboard is open while a node has the focus, and leaves `focused()->screenRect()` in sight. A touch elsewhere
    // ends the focus.
    void focus(TextTarget*);
    TextTarget* focused() const;
    int focusCount() const { return focusCount_; }  // grows with each focus, even if the same node gets it again
    void textInput(std::string_view);
    void textEditing(std::string_view);
    bool key(std::string_view name);  // "Return", "Backspace", "Left"; false if nobody used it

    // Called for every touch that ends, whoever took it: for the sparkle under the finger.
    std::function<void(const Touch&)> onAnyTouch;
    // Called for every control's touch events: for the click sounds.
    std::function<void(Node&, std::string_view event)> onControl;

    float timeScale = 1;             // of everything on the stage; the battle speed
    float frameInterval = 1 / 45.f;  // seconds between two frames
    bool touchEnabled = true;

private:
    friend class Node;
    struct Finger {
        Touch touch;
        std::vector<Weak<Node>> takers{};  // topmost first; several if some don't swallow
        bool kept = false;
        bool meant = true;  // for what is under it: otherwise it doesn't tap
        Node* taker() const { return takers.empty() ? nullptr : takers.back().get(); }
    };
    Finger* finger(int id);
    void offer(int id);
    void tell(const Finger&, void (Node::*)(const Touch&));
    void letGo();
    void sweep();

    std::unique_ptr<Node> scene_, last_;
    std::vector<std::unique_ptr<Node>> gone_;  // removed in this frame
    std::vector<Finger> fingers_;
    Weak<TextTarget> focus_;
    int focusCount_ = 0;
    float frameTime_ = 0;
};

Stage& stage();
bool isReached(const Node&);  // whether it takes touches, and nothing keeps them from it
bool isCovered(const Node&);  // completely, such as by a full-screen window
