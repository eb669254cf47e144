// Buttons and switches.
#pragma once
#include "engine/scene/label.h"
#include "engine/scene/sprite.h"

// How anything gives way under a finger, and springs back.
void sink(Node&);
void spring(Node&);

// What the player operates. The stage's onControl hears each event: "down", "leave" and "enter" while the finger stays
// on the screen, then "tap", "up" (let go elsewhere) or "cancel" (a list took over); and "change" of a value.
class Control : public Node {
public:
    std::string sound;  // a word for what is heard on a tap; empty: the usual click
    std::function<void(std::string_view event)> onEvent;

    bool enabled() const { return enabled_; }
    // A disabled control still keeps touches from what lies beneath it. It doesn't turn grey by itself.
    virtual void setEnabled(bool on) { enabled_ = on; }

protected:
    void report(std::string_view event);

private:
    bool enabled_ = true;
};

// A picture and a title style for each state, an icon before the title, and whatever else is added: all of it sinks
// under the finger and springs back.
//
//     auto& claim = panel.add<Button>("ui/button_green", "Claim");
//     claim.onTap = [] { ... };
class Button : public Control {
public:
    enum State { Normal, Pressed, Disabled, Selected };

    explicit Button(std::string_view picture = {}, std::string_view title = {});

    void setPicture(std::string_view name, State = Normal);  // a state without its own looks like the normal one
    void setTitleStyle(const TextStyle&, State = Normal);
    void setTitle(std::string_view text);
    const std::string& title() const { return title_->text(); }
    void setIcon(std::string_view picture);
    void setEnabled(bool on) override;
    void setSelected(bool on);
    bool selected() const { return selected_; }

    Size wanted() const { return measure(); }  // for its picture and title, whatever size it was given
    float leastWidth() const;                  // with its title as small as it may get

    std::function<void()> onTap;
    std::function<void()> onDoubleTap;  // the second tap is then no tap of its own
    std::function<void()> onLongPress;  // letting go is then no tap
    float longPressTime = 0.5f;         // real seconds
    bool repeats = false;               // a held button taps again and again, ever faster
    void tap();                         // what a finger would do
    // What has just come under a hasty finger doesn't take its second tap. Tests know what they tap, however fast.
    static void forgetLastTap();

    Node& inside() override { return face_ ? *face_ : *this; }
    bool onTouchBegan(const Touch&) override;
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch&) override;
    void onTick(float dt) override;
    void onExit() override;
    void arrange() override;

protected:
    // What a tap does. A finger does what this gave as it came down: another row or slot may have come under it since.
    virtual std::function<void()> action() { return onTap; }
    Size measure() const override;
    virtual Rect body() const { return rect(); }  // where its picture stands: a text may hang below it

private:
    struct Look {
        TextureRef picture;
        std::optional<TextStyle> title;
    };
    float iconScale(float height) const;
    void press(bool down);
    void act(const std::function<void()>& meant);
    bool isMeant() const;  // not a tap for what lay here a moment ago
    void showState();
    void resized();  // the size follows the content unless one was given

    std::array<Look, 4> looks_;
    Node* face_ = nullptr;
    Sprite *picture_, *glow_, *icon_;
    Label* title_;
    mutable Size natural_;
    std::function<void()> meant_;
    int finger_ = -1, repeated_ = 0;
    float held_ = 0, next_ = 0, sinceTap_ = 1;
    bool pressed_ = false, selected_ = false, spent_ = false;  // spent: this touch has done its work before it ended
};

// A checkbox or switch: a button that stays selected until it is tapped again.
class Toggle : public Button {
public:
    using Button::Button;
    std::function<void(bool on)> onChange;

protected:
    std::function<void()> action() override;
};
