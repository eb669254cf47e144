/*
 * Shows the numbers, words and pictures that fly up over fighters, reusing bubbles instead of
 * making new ones. A show function takes a hidden bubble of its class, writes on it and hands it
 * to fly, whose motion ends by hiding it, which frees it for the next use. The motion moves the
 * bubble itself, while arrange shifts just the body inside, so keeping numbers apart or on the
 * screen doesn't disturb their course. Bubbles stay in their lists, which grow to the greatest
 * number that were in use at once.
 */
#include "game/battle/field/bubble_pool.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/sprite.h"
#include "engine/scene/stage.h"
#include "game/common/text/attributes.h"
#include "game/common/text/language.h"
#include "game/common/window/quality.h"

namespace {

using enum ECombatBubble;

constexpr float NumberSize = 40, ViolentSize = 48, WordSize = 28, IdleSize = 28, IdleViolentSize = 30;
constexpr float LineHeight = 32;
constexpr float FastestPace = 3;  // beyond this battle speed, bubbles get faster too
constexpr Color Outline{62, 38, 22};
constexpr const char *ArrowUp = "image/tz_combat/bubble/arrowUp.png",
                     *ArrowDown = "image/tz_combat/bubble/arrowDown.png";

// Words listed along with the attributes' names that aren't attributes themselves.
enum AttributeWord {
    // These numbers share one list with EAttrType and go to getItemPropStr. Entries without a
    // number count on, so Defence is 17 and ShieldBreak 24; inserting one would shift the words
    // after it.
    Morale = 16,
    Defence,
    Reflection = 19,
    PhysicalDamage,
    MagicDamage,
    Damage,
    Attributes,
    ShieldBreak
};

struct Change {  // a word with an arrow
    ECombatBubble up, down;
    int word;
};
constexpr Change Changes[] = {
    {PhysicDefendUp, PhysicDefendDown, EAttrType::PhysicDefend},
    {MagicDefendUp, MagicDefendDown, EAttrType::MagicDefend},
    {PhysicMagicDefendUp, PhysicMagicDefendDown, Defence},
    {ViolentUp, ViolentDown, EAttrType::Violent},
    {MaxHpUp, MaxHpDown, EAttrType::HP},
    {MpUp, MpDown, Morale},
    {PhysicDamageUp, PhysicDamageDown, PhysicalDamage},
    {MagicDamageUp, MagicDamageDown, MagicDamage},
    {PhysicMagicDamageUp, PhysicMagicDamageDown, Damage},
    {PropertyUp, PropertyDown, Attributes},
};

struct BubbleText {
    std::string text;
    LabelColor color = LABEL_COLOR_BLUE;
    const char* arrow = "";
};

BubbleText getBubbleText(ECombatBubble kind) {
    // Paired words are looked up first; the switch handles those without a direction.
    for (const Change& change : Changes) {
        if (kind == change.up) return {getItemPropStr(change.word), LABEL_COLOR_BLUE, ArrowUp};
        if (kind == change.down) return {getItemPropStr(change.word), LABEL_COLOR_RED, ArrowDown};
    }
    switch (kind) {
        case Unhit: return {getItemPropStr(EAttrType::Dodge)};
        case Immune: return {getStringTable(10347)};  // "Immune"
        case FanTan: return {getItemPropStr(Reflection)};
        case ClearShield: return {getItemPropStr(ShieldBreak), LABEL_COLOR_RED};
        // Deliberately without text, unlike an unknown kind, which also stays empty but logs a
        // warning.
        case JianMian: return {};
        default: warning("can not find bubbleType: %d", int(kind)); return {};
    }
}

LabelColor getNumColor(ECombatBubble kind) {
    if (kind == AddHp) return LABEL_COLOR_GREEN;
    if (kind == WeakedDecHp) return LABEL_COLOR_RED;
    return kind == UnWeakDecHp ? LABEL_COLOR_GRAY : LABEL_COLOR_YELLOW;
}

LabelColor getViolentColor(ECombatBubble kind) {
    if (kind == WeakedViolentDecHp) return LABEL_COLOR_RED;
    return kind == UnWeakViolentDecHp ? LABEL_COLOR_GRAY : LABEL_COLOR_YELLOW;
}

// Zero becomes "+0"; negative numbers bring their own sign.
std::string withSign(std::int64_t value) { return (value >= 0 ? "+" : "") + std::to_string(value); }
Point scattered(Point from, int range) { return from + Point{float(random(-range, range)), 0}; }

// The three ways to fly.
Act rise(float wait) {
    // Bubbles start at opacity 0, so one that waits can't be seen yet. It then climbs 90 in 0.85
    // seconds.
    return sequence(delay(wait), together(fadeTo(0.125f, 1), moveBy(0.6f, {0, 70})),
                    together(moveBy(0.25f, {0, 20}), fadeTo(0.2f, 0)));
}
Act pop() {
    // Starts from nothing, swells to twice its size and settles, then holds still for 0.4 seconds
    // so that it can be read before it leaves.
    return sequence(fadeTo(0, 1), scaleTo(0, 0), scaleTo(0.2f, 2), scaleTo(0.2f, 1), delay(0.4f), moveBy(0.2f, {0, 70}),
                    together(moveBy(0.125f, {0, 20}), fadeTo(0.125f, 0)));
}
Act drift(float wait) {
    return sequence(delay(wait), together(fadeTo(0.125f, 1), moveBy(2, {0, 60})),
                    together(moveBy(0.3f, {0, 30}), fadeTo(0.3f, 0)));
}

}

std::vector<std::int64_t> splitNumber(std::int64_t number, int pieces) {
    constexpr int Jitter = 4;  // percent
    // No more pieces than there are points, and at least one: 3 points in 5 pieces make three, and
    // 0 makes a single piece of 0.
    std::int64_t count = std::max<std::int64_t>(std::min<std::int64_t>(pieces, std::abs(number)), 1);
    std::int64_t even = number / count;
    std::vector<std::int64_t> parts;
    while (std::ssize(parts) < count - 1) {
        // For -1000 in 3 pieces, the even part is -333, and each of the first two differs from it
        // by at most 13.
        parts.push_back(even + even * random(-Jitter, Jitter) / 100);
        number -= parts.back();
    }
    // The last piece takes what remains, so the pieces add up to the number exactly despite the
    // jitter and the rounding.
    parts.push_back(number);
    return parts;
}

// A text, a picture, or both side by side. Free for reuse while it is invisible.
struct qnBubblePool::Bubble : Node {
    Node& body = add();  // makes way for later numbers while the bubble stays on course
    Sprite& icon = body.add<Sprite>();
    Label& label = body.add<Label>();
    Point source;  // for numbers: where they start before being scattered
    Weak<Node> hero;
    Point offset;  // from the hero

    Bubble() { label.id = "text"; }
    void write(std::string_view text, float size, LabelColor color) {
        label.setStyle({.size = size + layoutSizeAdd,
                        .color = color.top,
                        .colorBottom = color.bottom,
                        .outline = Outline,
                        .outlineWidth = size / 11});
        label.setText(text);
        label.position = {0, size / 2};
    }
    void mark(std::string_view picture, float height, Point place) {
        // Set both ways because the bubble may still carry the picture of its last use.
        icon.visible = !picture.empty();
        if (!icon.visible) return;
        icon.setPicture(picture);
        // Scaled by height to keep its proportions: a picture 80 high shown at 40 is halved.
        icon.scale = Point{1, 1} * (height / icon.size().height);
        icon.position = place;
    }
    float halfWidth() const { return label.size().width / 2; }
    // Even while it pops up at twice its size, or its fighter is thrown back
    void stayWithin(float width) {
        // The icon's height stands in for its width. The bubble's scale is included, so a number
        // at twice its size needs twice the room.
        const float half = (halfWidth() + icon.size().height * icon.scale.y) * scale.x, x = position.x;
        // The shift is divided by the scale because the body sits inside the scaled bubble: to
        // move 30 on the field at double size, it shifts by 15. The conditions rule out a scale of
        // 0 and a bubble wider than the field, for which the clamp would have no valid range. It
        // is worked out anew from position, so it doesn't add up.
        if (half > 0 && width > 2 * half) body.position.x = (std::clamp(x, half, width - half) - x) / scale.x;
    }
    void onTick(float) override {
        // If the fighter is gone, the weak link is empty and the bubble stays where it was.
        if (visible && hero) position = hero->position + offset;
    }
};

qnBubblePool::Bubble& qnBubblePool::take(Class kind, const Node* hero) {
    auto& list = lists_[kind];
    // A fighter's text bubble is taken again even while it is visible, so a new word replaces the
    // old one instead of covering it. Other bubbles come without a hero and skip this.
    auto found = std::ranges::find_if(list, [hero](Bubble* bubble) { return hero && bubble->hero.get() == hero; });
    if (found == list.end()) found = std::ranges::find(list, false, &Node::visible);
    // Lists are separate for each class, so what a class sets once, such as the tilt of critical
    // numbers, can't turn up on another kind.
    return found == list.end() ? *list.emplace_back(&add<Bubble>()) : **found;
}

void qnBubblePool::fly(Bubble& bubble, Point from, Act motion) {
    bubble.position = from;
    // Clears the shift that arrange gave the body in its last flight.
    bubble.body.position = {};
    bubble.opacity = 0;
    bubble.visible = true;
    bubble.toFront();
    bubble.run(sequence(std::move(motion), show(false)), "fly");
}

void qnBubblePool::showNumBubble(Point from, ECombatBubble kind, std::int64_t value, float delay, int range) {
    Bubble& bubble = take(Number);
    bubble.write(withSign(value), NumberSize, getNumColor(kind));
    // Kept without the scatter, so that arrange can recognise numbers from the same fighter by
    // equal starting points.
    bubble.source = from;
    fly(bubble, scattered(from, range), rise(delay));
}

void qnBubblePool::showViolentBubble(Point from, ECombatBubble kind, std::int64_t value, int range) {
    Bubble& bubble = take(Violent);
    bubble.write(withSign(value), ViolentSize, getViolentColor(kind));
    // The text must be written first, because its width decides where the picture goes.
    bubble.mark("image/tz_combat/violent.png", ViolentSize, {-bubble.halfWidth() - 14, ViolentSize * 0.7f});
    bubble.rotation = -6;
    bubble.source = from;
    fly(bubble, scattered(from, range), pop());
}

void qnBubblePool::showTextBubble(Node& hero, float height, ECombatBubble kind, float wait, float duration) {
    Bubble& bubble = take(Text, &hero);
    auto [text, color, arrow] = getBubbleText(kind);
    bubble.write(text, WordSize, color);
    bubble.mark(arrow, WordSize, {bubble.halfWidth() + WordSize / 2, WordSize / 2});
    fly(bubble, hero.position + Point{0, height},
        sequence(delay(wait), fadeTo(0.2f, 1), delay(duration), fadeTo(0.3f, 0)));
    // After fly, which brings the bubble to the front.
    bubble.setOrder(-1);  // behind the numbers, which rise past it
    bubble.hero = &hero;
    // Keeps the height above the fighter, which onTick then follows as the fighter moves.
    bubble.offset = bubble.position - hero.position;
}

void qnBubblePool::liftTextBubble(const Node& hero, float height) {
    // Changes the height alone; onTick puts it into effect.
    for (Bubble* bubble : lists_[Text])
        if (bubble->visible && bubble->hero.get() == &hero) bubble->offset.y = height;
}

void qnBubblePool::showEnergyBubble(Point from, int value, float delay) {
    Bubble& bubble = take(Energy);
    bubble.write(getStringTable(10330, withSign(value)), WordSize, LABEL_COLOR_GREEN);  // "Energy %s"
    fly(bubble, from, rise(delay));
}

void qnBubblePool::showDiedBubble(Point from, float delay) {
    Bubble& bubble = take(Died);
    // The picture stands alone: nothing is ever written on bubbles of this class.
    bubble.mark("image/tz_combat/bubble/died.png", NumberSize, {});
    fly(bubble, from, drift(delay));
}

void qnBubblePool::showReviveBubble(Point from, float delay) {
    Bubble& bubble = take(Revive);
    bubble.mark("image/tz_combat/bubble/relived.png", NumberSize, {});
    fly(bubble, from, drift(delay));
}

void qnBubblePool::showIdleNumBubble(Point from, ECombatBubble kind, std::int64_t value) {
    Bubble& bubble = take(IdleNumber);
    // Written without a plus sign, and scattered up and down as well as sideways. arrange doesn't
    // move these numbers apart.
    bubble.write(std::to_string(value), IdleSize, getNumColor(kind));
    fly(bubble, scattered(from + Point{0, float(random(-20, 20))}, 25), rise(0));
}

void qnBubblePool::showIdleViolentBubble(Point from, ECombatBubble kind, std::int64_t value) {
    Bubble& bubble = take(IdleViolent);
    bubble.write(std::to_string(value), IdleViolentSize, getNumColor(kind));
    fly(bubble, scattered(from - Point{0, 30}, 10), pop());
}

// Numbers in quick succession over one fighter would overlap, and so would long ones over neighbours. So each one
// pushes the earlier ones up a line.
void qnBubblePool::arrange() {
    // Has to come first, because the comparison below uses the shifted x positions.
    for (auto& list : lists_)
        for (Bubble* bubble : list) bubble->stayWithin(width);
    std::vector<Bubble*> numbers;
    for (Class kind : {Number, Violent})
        for (Bubble* bubble : lists_[kind])
            if (bubble->visible && bubble->opacity > 0) numbers.push_back(bubble);
    // Includes the pushes of earlier frames, so a number keeps the line it was given.
    auto height = [](const Bubble* bubble) { return bubble->position.y + bubble->body.position.y; };
    auto meet = [](const Bubble* one, const Bubble* other) {
        constexpr float Gap = 8;
        float apart = std::abs((one->position + one->body.position - other->position - other->body.position).x);
        // Numbers from the same starting point count as meeting even if the scatter put them side
        // by side.
        return one->source == other->source || apart < one->halfWidth() + other->halfWidth() + Gap;
    };
    // Stable, so numbers at the same height keep their order and don't swap places from frame to
    // frame.
    std::ranges::stable_sort(numbers, {}, height);
    for (std::size_t upper = 1; upper < numbers.size(); ++upper)
        for (std::size_t lower = 0; lower < upper; ++lower) {
            // With numbers at 0 and 10, 22 is lacking, so the upper one moves to 32. Heights are
            // read again each time, because a number below may just have been pushed past this
            // one; then the gap is negative and the push is more than a line.
            float lacking = LineHeight - (height(numbers[upper]) - height(numbers[lower]));
            if (lacking > 0 && meet(numbers[upper], numbers[lower])) numbers[upper]->body.position.y += lacking;
        }
}

// Cancels the battle's pace up to the limit: at double speed, bubbles run at half and look the
// same as before. At 6 they run at a third, so they appear twice as fast.
void qnBubblePool::updateBubbleTimeScale() { speed = 1 / std::min(stage().timeScale, FastestPace); }
