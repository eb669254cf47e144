// Buttons and switches.
#pragma once
#include "engine/scene/label.h"
#include "engine/scene/sprite.h"

// Any node can give way under a finger and spring back.
void sink(Node&);
void spring(Node&);

// Anything that the player operates. The stage's onControl receives every event: "down", "leave" and "enter" while the
// finger stays on the screen, then "tap", "up" (let go elsewhere) or "cancel" (a list took over); and "change" when a
// value changes.
class Control : public Node {
public:
    std::string sound;  // name of the sound on a tap; empty: the usual click
    std::function<void(std::string_view event)> onEvent;

    bool enabled() const { return enabled_; }
    // A disabled control still keeps touches from what lies beneath it. It doesn't turn grey by itself.
    virtual void setEnabled(bool on) { enabled_ = on; }

protected:
    void report(std::string_view event);

private:
    bool enabled_ = true;
};

// A button with a picture for each state, an icon before the title, and whatever else is added to it.
// All of it sinks under the finger and springs back.
//
//     auto& claim = panel.add<Button>("ui/button_green", "Claim");
//     claim.onTap = [] { ... };
class Button : public Control {
public:
    enum State { Normal, Pressed, Disabled, Selected };

    explicit Button(std::string_view picture = {}, std::string_view title = {});

    void setPicture(std::string_view name, State = Normal);  // states without a picture look like the normal one
    void setTitleStyle(const TextStyle&);
    void setTitle(std::string_view text);
    const std::string& title() const { return title_->text(); }
    void setIcon(std::string_view picture);
    void setEnabled(bool on) override;
    void setSelected(bool on);
    bool selected() const { return selected_; }

    Size wanted() const { return measure(); }  // the size that picture and title need, whatever size was set
    float leastWidth() const;                  // with the title at its smallest

    std::function<void()> onTap;
    std::function<void()> onDoubleTap;  // the second tap then doesn't call onTap
    std::function<void()> onLongPress;  // letting go then doesn't tap
    float longPressTime = 0.5f;         // real seconds
    bool repeats = false;               // a held button taps again and again, ever faster
    bool eager = false;                 // is tapped quickly on purpose: see last_tap.h
    std::vector<std::string> moves;     // ids of what it only lies over: neighbours that give way with it
    void tap();                         // as a finger would

    Node& inside() override { return face_ ? *face_ : *this; }
    bool onTouchBegan(const Touch&) override;
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;
    void onTick(float dt) override;
    void onExit() override;
    void arrange() override;

protected:
    // What a tap does. Read when the finger comes down: another row or slot may be under it when it lets go.
    virtual std::function<void()> action() { return onTap; }
    Size measure() const override;
    virtual Rect body() const { return rect(); }  // where the picture is: a text may hang below it

private:
    float iconScale(float height) const;
    void press(bool down);
    void act(const std::function<void()>& meant);
    void showState();
    void resized();  // adapts the size to the content, unless one was set

    std::array<TextureRef, 4> pictures_;  // by state
    Node* face_ = nullptr;
    Sprite *picture_, *glow_, *icon_;
    Label* title_;
    mutable Size natural_;
    std::vector<Weak<Node>> given_;  // what gives way under the finger
    std::function<void()> meant_;
    int finger_ = -1, repeated_ = 0;
    float held_ = 0, next_ = 0, sinceTap_ = 1;
    bool pressed_ = false, selected_ = false, spent_ = false;  // spent: this touch has already acted
};

// A checkbox or switch: a button that stays selected until it is tapped again.
class Toggle : public Button {
public:
    using Button::Button;
    std::function<void(bool on)> onChange;

protected:
    std::function<void()> action() override;
};
