/*
 * Draws a button, fits its title and turns touches into taps, repeats, long presses and reports. A
 * touch fixes the action when it begins, moving off and back on toggles the pressed look, and the
 * end of the touch runs the action unless a long press or a repeat has already used it up.
 * Whatever changes the look goes through showState, whatever changes the content through resized,
 * and measure and arrange then work out sizes and places. Toggle differs in the action that it
 * supplies.
 */
#include "engine/scene/button.h"

#include "engine/scene/layout/element.h"
#include "engine/scene/stage.h"

namespace {

constexpr Point Sunk{0, -3};       // offset of a pressed face without a picture for it
constexpr float Padding = 26;      // left and right of the title
constexpr float Gap = 8;           // between icon and title
constexpr float Together = 0.7f;   // titles side by side get smaller together, down to this share of their size
constexpr float Slack = 20;        // how far a finger may slip off a pressed button
constexpr float DoubleTap = 0.3f;  // seconds
constexpr float FirstRepeat = 0.3f, SlowRepeat = 0.03f, FastRepeat = 0.02f;

}

// Large things move by as many units as small ones, not by the same share of their size.
static float give(const Node& node) {
    // Up to 9 units: a side of 300 gives 0.03. One of 60 would give 0.15 and is held at 0.09, one
    // of 1000 is raised to 0.01.
    return std::clamp(9 / std::max({1.f, node.size().width, node.size().height}), 0.01f, 0.09f);
}

// The scale to return to after a press. The node's current scale won't do, as it may be in the
// middle of an animation.
static Point scaleAtRest(const Node& node) {
    return node.layout ? Point{node.layout->place.scale[0], node.layout->place.scale[1]} : Point{1, 1};
}

void sink(Node& node) { node.run(scaleTo(0.05f, scaleAtRest(node) * (1 - give(node)), Ease::Out), "press"); }

void spring(Node& node) {
    const float d = give(node);
    const Point full = scaleAtRest(node);
    // Swings past the goal: with d = 0.05 and a full scale of 1 it gets wide and low (1.035,
    // 0.98), then narrow and high (0.985, 1.02), then rests.
    node.run(sequence(scaleTo(0.08f, {full.x * (1 + d * 0.7f), full.y * (1 - d * 0.4f)}, Ease::Out),
                      scaleTo(0.08f, {full.x * (1 - d * 0.3f), full.y * (1 + d * 0.4f)}, Ease::Sine),
                      scaleTo(0.07f, full, Ease::Sine)),
             "press");
}

void Control::report(std::string_view event) {
    fire(stage().onControl, *this, event);
    fire(onEvent, event);
}

Button::Button(std::string_view picture, std::string_view title) {
    realTime = true;
    // A press scales and shifts this inner node only, so the area that reacts to the finger stays
    // the same.
    Node& face = add();
    picture_ = &face.add<Sprite>();
    glow_ = &face.add<Sprite>();
    glow_->blend = Canvas::Add;
    glow_->opacity = 0;
    icon_ = &face.add<Sprite>();
    title_ = &face.add<Label>(std::string(title));
    face_ = &face;
    // Needs the sprites made above, as it hands them the picture at once.
    if (!picture.empty()) setPicture(picture);
    resized();
}

void Button::setPicture(std::string_view name, State state) {
    // An empty name clears the state, which then looks like the normal one.
    pictures_[state] = name.empty() ? nullptr : findTexture(name);
    if (state == Normal && pictures_[Pressed]) {  // that of the last picture, maybe in another colour
        const std::string pressed = std::string(name) + "_pressed";
        // After a change to "blue" this is "blue_pressed" if it exists; otherwise arrange shifts
        // the face instead.
        pictures_[Pressed] = textureExists(pressed) ? findTexture(pressed) : nullptr;
    }
    showState();
    resized();
}

void Button::setTitleStyle(const TextStyle& style) {
    title_->setStyle(style);
    resized();
}

void Button::setTitle(std::string_view text) {
    title_->setText(text);
    resized();
}

void Button::setIcon(std::string_view picture) {
    icon_->setTexture(picture.empty() ? nullptr : findTexture(picture));
    resized();
}

void Button::setEnabled(bool on) {
    Control::setEnabled(on);
    showState();
}

void Button::setSelected(bool on) {
    selected_ = on;
    showState();
}

void Button::showState() {
    TextureRef picture = pictures_[Normal];
    // The last state that holds and has a picture wins: selected over disabled over pressed.
    for (auto [state, holds] : {std::pair{Pressed, pressed_}, {Disabled, !enabled()}, {Selected, selected_}})
        if (holds && pictures_[state]) picture = pictures_[state];
    picture_->setTexture(picture);
    glow_->setTexture(picture);
}

void Button::resized() {
    // Only a button that still has the size measure last gave it is measured again; one sized in
    // another way keeps its size.
    if (!stale && size() == natural_) stale = true;
}

// Shrinks the icon if the button is too low for it.
float Button::iconScale(float height) const {
    float part = title_->text().empty() ? 0.8f : 0.62f;
    // Never enlarges. In a height of 60 without a title, an icon 96 high may take 48 and gets the
    // scale 0.5.
    return std::min(1.f, height * part / std::max(1.f, icon_->size().height));
}

Size Button::measure() const {
    const TextureRef& picture = pictures_[Normal];
    Size s = picture ? picture->size : icon_->size();
    // A picture that can't stretch keeps its own size, whatever the title.
    if (!title_->text().empty() && (!picture || picture->stretch != Insets{})) {
        // Lifts the limit set by arrange, or the title would be measured in its shrunken form.
        title_->setRoom({});
        s.height = std::max(s.height, title_->size().height);
        float icon = icon_->texture() ? icon_->size().width * iconScale(s.height) + Gap : 0;
        s.width = std::max(s.width, title_->size().width + icon + 2 * Padding);
    }
    return natural_ = s;
}

float Button::leastWidth() const {
    float title = title_->text().empty() ? 0 : title_->wanted().width;
    // Lets the title shrink to 60%: with a wanted width of 200 and a title of 100, that is 160.
    return wanted().width - 0.4f * title;
}

void Button::arrange() {
    Size s{body().width, body().height};
    face_->setSize(s);
    face_->position = body().center() + (pressed_ && !pictures_[Pressed] ? Sunk : Point{});
    Point middle = face_->rect().center();
    for (Sprite* sprite : {picture_, glow_}) {
        sprite->setSize(s);
        sprite->position = middle;
    }
    // Keeps the content off the picture's thick lower edge.
    if (const TextureRef& picture = picture_->texture(); picture && !pressed_)
        middle.y += std::max(0.f, picture->stretch.bottom - picture->stretch.top) / 3;
    float scale = iconScale(s.height), icon = icon_->size().width * scale;
    float gap = icon > 0 && !title_->text().empty() ? Gap : 0;
    auto titleRoom = [](const Button& button) {
        Rect body = button.body();
        float icon = button.icon_->size().width * button.iconScale(body.height);
        // The padding gives way on narrow buttons: 20 in all at a width of 100, the full 52 only
        // from 260 on.
        return std::max(1.f, body.width - std::min(2 * Padding, body.width * 0.2f) - icon - (icon > 0 ? Gap : 0));
    };
    float share = 1;
    if (home && parent() && !title().empty())
        for (Node* node : parent()->children()) {
            if (!node->visible || !node->home || node->home->y != home->y) continue;
            auto* other = dynamic_cast<Button*>(node);
            if (!other || other->title().empty() || other->title_->style().size != title_->style().size) continue;
            share = std::min(share, titleRoom(*other) / other->title_->wanted().width);
        }
    // If the tightest title has room for 80 of 100, a title of 50 here gets 41. Below 0.7 the
    // others stop following, and the tight one shrinks on alone through its own titleRoom.
    float together = share < 1 ? std::max(share, Together) * title_->wanted().width + 1 : 1e6f;
    title_->setRoom({std::min(titleRoom(*this), together), s.height});
    // Centres icon, gap and title as one group: in a width of 200 with 30, 8 and 100, it begins at
    // 31.
    float left = (s.width - icon - gap - title_->size().width) / 2;
    icon_->scale = {scale, scale};
    icon_->position = {left + icon / 2, middle.y};
    title_->position = {left + icon + gap + title_->size().width / 2, middle.y};
}

void Button::press(bool down) {
    if (down == pressed_) return;
    pressed_ = down;
    showState();
    if (down) {
        // Remembered until the next press, so that the release springs back the same nodes that
        // were sunk.
        given_ = {face_};
        for (auto& id : moves) given_.emplace_back(parent()->find(id));
    }
    for (auto& node : given_)
        if (node) (down ? sink : spring)(*node);
    if (down) {
        glow_->stopActions();
        glow_->opacity = 0.22f;
    } else {
        glow_->run(fadeTo(0.2f, 0), "press");
    }
}

void Button::tap() { act(action()); }

void Button::act(const std::function<void()>& meant) {
    if (!enabled()) return;
    bool second = onDoubleTap && sinceTap_ < DoubleTap;
    // After a double tap 1 is more than DoubleTap, so a third quick tap counts as a first one.
    // Taps at 0, 0.2 and 0.4 seconds run the action, onDoubleTap and the action again.
    sinceTap_ = second ? 1 : 0;
    report("tap");
    fire(second ? onDoubleTap : meant);
}

bool Button::onTouchBegan(const Touch& touch) {
    // One finger at a time: others are ignored until the first is lifted or cancelled.
    if (!enabled() || finger_ >= 0) return true;
    meant_ = action();
    if (!meant_ && !onDoubleTap && !onLongPress && !onEvent) return true;  // it is only a picture
    finger_ = touch.id;
    held_ = 0;
    next_ = FirstRepeat;
    repeated_ = 0;
    spent_ = false;
    press(true);
    report("down");
    return true;
}

void Button::onTouchMoved(const Touch& touch) {
    if (touch.id != finger_) return;
    Point p = ownPoint(touch.position);
    bool on = Rect{-Slack, -Slack, size().width + 2 * Slack, size().height + 2 * Slack}.contains(p);
    if (on == pressed_) return;
    press(on);
    report(on ? "enter" : "leave");
}

void Button::onTouchEnded(const Touch& touch) {
    if (touch.id != finger_) return;
    // Takes the last position into account, so a finger lifted outside doesn't tap.
    onTouchMoved(touch);
    finger_ = -1;
    // Has to be read before press(false) clears pressed_.
    bool taps = pressed_ && !spent_;
    press(false);
    if (taps) act(meant_);
    else report("up");
}

void Button::onTouchCancelled(const Touch& touch) {
    if (touch.id != finger_) return;
    finger_ = -1;
    press(false);
    report("cancel");
}

void Button::onTick(float dt) {
    // Runs on without a finger too, as it measures the pause between two taps.
    sinceTap_ += dt;
    if (!pressed_) return;
    held_ += dt;
    if (onLongPress && !spent_ && held_ >= longPressTime) {
        spent_ = true;
        report("hold");
        fire(onLongPress);
    }
    // Checks everything again each round, because the action may disable or release the button. A
    // long frame catches up on several repeats.
    while (repeats && pressed_ && enabled() && held_ >= next_) {
        spent_ = true;
        // Repeats come at 0.3, 0.33, 0.3525 and 0.3725 seconds; from then on the pause stays at
        // FastRepeat.
        next_ += std::max(FastRepeat, SlowRepeat * std::pow(0.75f, float(repeated_++)));
        act(meant_);
    }
}

void Button::onExit() {  // a recycled cell must not come back half pressed
    finger_ = -1;
    pressed_ = false;
    // Resets by hand instead of calling press(false), which would start the spring animation on
    // the way out.
    for (auto& node : std::exchange(given_, {}))
        if (node) {
            node->stop("press");
            node->scale = scaleAtRest(*node);
        }
    glow_->stopActions();
    glow_->opacity = 0;
    showState();
}

std::function<void()> Toggle::action() {
    // Holds copies of both handlers, so one may replace onTap or onChange while it runs. The
    // selection flips first, so both see the new state.
    return [this, tapped = onTap, changed = onChange] {
        setSelected(!selected());
        fire(tapped);
        fire(changed, selected());
    };
}
