/*
 * Lets figures walk about an area without bumping into each other. On its first tick with a known
 * size each figure takes a free place; from then on it rests, picks a goal that keeps its distance
 * from the others' places and goals, walks there and rests again. All figures of an area read each
 * other's position and goal, and for the name plates also those of neighbouring areas. The area
 * itself matches the number of figures to the list and passes on what they should say.
 */
#include "game/common/window/stroll.h"

#include "engine/base/random.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"
#include "engine/scene/stage.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/openers.h"
#include "game/common/window/tip_talk.h"

constexpr float Speed = 100;          // points a second, sideways
constexpr float ShortestWalk = 3;     // seconds
constexpr float LayoutScale = 0.65f;  // of the figure in its layout
constexpr int SideMargin = 20, EndMargin = 40;
constexpr int PlacesTried = 8;
constexpr float NameGap = 3, NameSpeed = 150;

static LayoutTag<Stroll> tag{"stroll", {{"figures", &Stroll::figures}, {"apart", &Stroll::apart}}};

class Stroll::tzBarWalkHero : public Node {
public:
    explicit tzBarWalkHero(Stroll& area) : area_(area), panel_(adopt(loadLayout("common/tb_randomwalkhero"))) {
        panel_.root().anchor = {0.5f, 0};
        opacity = 0;  // until it has a place
    }

    // Also called on a figure that already stands somewhere: it keeps its place, drops its walk
    // and chooses a new goal on a following tick.
    void refresh(const Stroller& who) {
        // Must come before the avatar changes, as it compares with the hero shown until now.
        if (who.hero != heroTid()) tipTalk_.resetBubbleState();
        panel_.root().scale = Point{1, 1} * (area_.figures / LayoutScale);
        panel_.plainText("name", who.name);
        panel_.show("medal", !who.badge.empty());
        if (!who.badge.empty()) panel_.picture("medal", who.badge);
        panel_.onTap("touch", who.onTap ? who.onTap : [this] { showOff(); });
        avatar().refresh(who.hero);
        walk_ = rest_ = 0;
    }

    int heroTid() { return avatar().heroTemplateId; }
    tzTipTalk& tipTalk() { return tipTalk_; }

    void onTick(float dt) override {
        if (area_.size().width <= 0) return;  // its container hasn't placed it yet
        liftName(dt);
        // Follows the top of the name plate, so that the speech bubble rises with a lifted name.
        tipTalk_.position.y = ownPoint(plate_.screenPoint({0, plate_.size().height})).y;
        const bool isNew = !placed_;
        if (isNew) {
            // With no free place it takes any random one: a crowded area still shows everybody.
            position = goal_ = freePlace().value_or(getRandPos());
            opacity = 1;
            placed_ = true;
        }
        if (area_.pinned) position = area_.rect().center();
        else if (walk_ > 0) walk(dt);
        else if (!isNew && (rest_ -= dt) <= 0) randMove();  // once all others have a place, too
        setOrder(-int(position.y));                         // lower figures are in front
    }

private:
    qnHeroAvatar& avatar() { return panel_.part<qnHeroAvatar>("hero"); }

    Point getRandPos() const {
        // The upper bound never falls below the edge: a width of 30 with a margin of 20 gives 20,
        // not a reversed range.
        auto within = [](int edge, float length) { return float(random(edge, std::max(edge, int(length) - edge))); };
        return {within(SideMargin, area_.size().width), within(EndMargin, area_.size().height)};
    }
    // How near they come if this one walks there, wherever the other is on its way by then.
    float nearestTo(const tzBarWalkHero& other, Point goal) const {
        // Checks 13 points of this walk against the whole stretch that the other still has to go.
        constexpr int Steps = 12;
        float nearest = INFINITY;
        for (int i = 0; i <= Steps; ++i) {
            const Point at = position + (goal - position) * (float(i) / Steps), way = other.goal_ - other.position;
            const Point off = at - other.position;
            // How far along its way the other is nearest. If it goes from (0, 0) to (100, 0), the
            // point (50, 30) gives 0.5 and a distance of 30. For one that stands still, the 1
            // avoids a division by zero and its own position counts.
            const float part = (off.x * way.x + off.y * way.y) / std::max(1.f, way.x * way.x + way.y * way.y);
            nearest = std::min(nearest, (off - way * std::clamp(part, 0.f, 1.f)).length());
        }
        return nearest;
    }
    // Of a few random places, the one farthest to the side of where the others stand or are going. Others never stand
    // in the way there: nobody has to step aside. None: there is no such place.
    std::optional<Point> freePlace() const {
        std::optional<Point> best;
        // Blocked places have room 0 and so never win: if all tries are blocked, the result stays
        // empty.
        float most = 0;
        for (int i = 0; i < PlacesTried; ++i) {
            const Point place = getRandPos();
            float room = area_.size().width;
            for (auto* other : area_.randHero) {
                if (other == this || !other->placed_) continue;
                const float now = (position - other->position).length();
                // Two that already stand closer than `apart` may still part: at a distance of 30
                // the limit is 29 instead of 49, otherwise neither could ever leave. A figure
                // without a place has no path to check yet.
                const bool isInTheWay = placed_ && nearestTo(*other, place) < std::min(now, area_.apart) - 1;
                room = isInTheWay ? 0 : std::min(room, std::abs(other->goal_.x - place.x));
            }
            if (room > most) best = place, most = room;
        }
        return best;
    }
    void randMove() {
        goal_ = position;
        auto place = freePlace();
        // Boxed in for now, it tries again after the next rest.
        if (!place) return rest();
        goal_ = *place;
        // Only the way sideways counts: 500 points take 5 seconds, while 100 points, or a walk
        // straight up, take the least of 3.
        walk_ = std::max(ShortestWalk, std::abs(goal_.x - position.x) / Speed);
        avatar().playMoveAnimation();
        if (auto* skeleton = avatar().anim->skeleton) skeleton->mirrored = goal_.x >= position.x;
    }
    void walk(float dt) {
        // The share of the time left gives an even speed: with 300 points and 3 seconds to go, a
        // tick of 0.1 covers 10 points, and so does the next. The limit of 1 lets the last tick
        // land on the goal.
        position += (goal_ - position) * std::min(1.f, dt / walk_);
        if ((walk_ -= dt) <= 0) rest();
    }
    void rest() {
        walk_ = 0;
        // A standing figure's goal is its position, which the others rely on when they look for
        // room.
        goal_ = position;
        rest_ = float(random(3, 10));
        avatar().playIdleAnimation();
    }
    bool standsBehind(const tzBarWalkHero& other) const {
        float own = screenPoint({}).y, theirs = other.screenPoint({}).y;
        // At equal height the address decides, so that exactly one of two figures gives way.
        // Screen positions are compared because the other may belong to another area.
        return own > theirs || (own == theirs && this > &other);
    }
    Rect nameOnScreen() const {  // with its medal
        Rect written = name_.screenRect();
        if (!medal_.visible) return written;
        float left = std::min(written.x, medal_.screenRect().x);
        return {left, written.y, written.right() - left, written.height};
    }
    // Names never cross: that of a figure farther back rises above those in front, also of a neighbouring area.
    void liftName(float dt) {
        if (!plate_.home) return;
        // All boxes are brought into the coordinates in which the plate is moved, so the lift can
        // be added to its position directly.
        const Transform toOwn = plate_.parent()->toScreen().inverse();
        std::vector<Rect> inFront;
        for (Node* area : area_.parent()->children())
            if (auto* stroll = dynamic_cast<Stroll*>(area); stroll && stroll->visible)
                for (auto* other : stroll->randHero)
                    if (other != this && standsBehind(*other)) inFront.push_back(toOwn.box(other->nameOnScreen()));
        // From the lowest up: a name pushed above one box is then checked against the next higher
        // one, so a single pass is enough.
        std::ranges::sort(inFront, {}, &Rect::y);
        Rect own = toOwn.box(nameOnScreen());
        // Starts from where the name would be without its present lift, or the lifts would add up
        // from tick to tick.
        own.y -= nameLift_;
        const float home = own.y;
        for (const Rect& other : inFront) {
            Rect shared = own.intersect(other);
            // A name at 100 that meets a box from 90 to 110 moves to 113.
            if (shared.width > 0 && shared.height > 0) own.y = other.top() + NameGap;
        }
        const float lift = own.y - home;
        // Slides towards the wanted lift, by at most 3 points in a tick of 0.02 seconds, so names
        // don't jump when figures pass each other.
        nameLift_ += std::clamp(lift - nameLift_, -NameSpeed * dt, NameSpeed * dt);
        plate_.position.y = plate_.home->y + nameLift_;
    }
    void showOff() {
        // Stops the walk first, so it doesn't glide while performing; resting starts the idle
        // animation, so the show has to come after it.
        rest();
        avatar().playShowOrWinAnimation();
    }

    Stroll& area_;
    Panel panel_;
    // These refer into panel_, so they must be declared after it.
    Node &plate_ = panel_.part("plate"), &name_ = panel_.part("name"), &medal_ = panel_.part("medal");
    tzTipTalk& tipTalk_ = add<tzTipTalk>();
    bool placed_ = false;
    Point goal_;
    float walk_ = 0, rest_ = 0;  // seconds left
    float nameLift_ = 0;
};

void Stroll::refresh(const std::vector<Stroller>& strollers) {
    // Surplus figures leave from the end; the rest are reused and keep their places.
    for (; randHero.size() > strollers.size(); randHero.pop_back()) randHero.back()->remove();
    while (randHero.size() < strollers.size()) randHero.push_back(&add<tzBarWalkHero>(*this));
    for (std::size_t i = 0; i < strollers.size(); ++i) randHero[i]->refresh(strollers[i]);
}

void Stroll::refresh(const std::vector<int>& heroes) {
    std::vector<Stroller> strollers;
    for (int hero : heroes) strollers.push_back({hero});
    refresh(strollers);
}

void Stroll::refreshNamed(const std::vector<int>& heroes) {
    std::vector<Stroller> strollers;
    for (int hero : heroes)
        strollers.push_back({hero, qnHeroTable[hero].name(), "icon/info", [hero] { showHeroIntroduceWnd(hero); }});
    refresh(strollers);
}

void Stroll::refreshTalk(int index) {
    // An index without a figure is ignored, which talkNowAndThen relies on when there is nobody at
    // all.
    if (index < 0 || index >= int(randHero.size())) return;
    randHero[index]->tipTalk().refreshTouchTalk(randHero[index]->heroTid(), ETalkType::Introduce);
}

void Stroll::say(int index, const std::string& words) {
    for (int i = 0; i < int(randHero.size()); ++i)
        if (i == index) randHero[i]->tipTalk().refreshSlogan(words);
}

void Stroll::talkNowAndThen(Stroll* others) {
    auto anybody = [=, this] {
        // Figures of both areas have the same chance: with 3 here and 2 there, index 3 is the
        // first of the others.
        int here = int(randHero.size()), all = here + (others ? int(others->randHero.size()) : 0);
        int index = random(0, std::max(0, all - 1));
        if (!shown() || isCovered(*this)) return;  // a voice without a face, such as while drawn heroes are revealed
        if (index < here) refreshTalk(index);
        else if (others) others->refreshTalk(index - here);
    };
    // The long pause is drawn once, when the talk starts. `others` is kept as a plain pointer and
    // must live as long as the talk runs.
    run(forever(sequence(delay(2), call(anybody), delay(float(random(20, 35))))), "talk");
}
