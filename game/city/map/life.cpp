/*
 * Gives the city's pictures their moving details and tells where their lights are. Both come from
 * one table, searched by the name of a sprite's texture. bringToLife() makes a node for each
 * matching row except lights, places it and starts its motion, while lightsOf() returns just the
 * lights. Cloth, smoke and drops compute their shape from their age whenever they are painted; the
 * other things are sprites moved by endless actions.
 */
#include "game/city/map/life.h"

#include "engine/base/random.h"
#include "engine/base/text.h"

namespace {

constexpr float Round = 2 * std::numbers::pi_v<float>;

// Flag to Drops animate themselves while painting, Turn to Glow get an action from move(). Light
// makes no node at all and only appears in lightsOf().
enum How { Turn, Bob, Flicker, Glow, Flag, Banner, Smoke, Drops, Light };
// For Glow, `picture` is the name of a palette colour, since the glow's texture is fixed. `size`
// is a scale factor, except for Glow, where it is the width to reach, and for Light, which passes
// it on as it is.
struct Moving {
    std::string_view on;  // name of a picture; * matches any letters
    How how;
    const char* picture;
    Point at;  // from the picture's lower left corner, as in its recipe
    float size = 1;
};
// Several rows may match one picture: a red cottage gets its smoke from its own row and two lights
// from the rows with the *. `at` is where the thing's anchor goes: the held edge for cloth, the
// base for a flame, the middle for other sprites.
const Moving Things[] = {
    {"city/mill", Turn, "city/sails", {75, 140}, 0.8f},
    {"city/fountain", Drops, "effect/drop", {75, 106}},
    {"city/cottage_red", Smoke, "effect/smoke", {116, 128}, 0.5f},
    {"city/cottage_orange", Smoke, "effect/smoke", {116, 128}, 0.5f},
    {"city/cottage_*", Light, "", {100, 56}, 46},
    {"city/cottage_*", Light, "", {126, 58}, 46},
    {"city/islet", Bob, "glyph/⛵", {-90, 90}, 0.8f},
    {"city/islet", Light, "", {130, 52}, 90},
    {"city/lamp", Light, "", {20, 90}, 150},
    {"city/stall_*", Light, "", {65, 60}, 90},

    {"city/building_1", Bob, "city/crystal_purple", {125, 156}},
    {"city/building_1", Glow, "purple.top", {125, 156}, 200},
    {"city/building_1", Light, "", {52, 184}, 130},
    {"city/building_1", Light, "", {198, 184}, 130},
    {"city/building_2", Glow, "gold", {130, 60}, 130},
    {"city/building_2", Light, "", {130, 70}, 150},
    {"city/building_3", Smoke, "effect/smoke", {190, 214}},
    {"city/building_3", Glow, "orange.top", {60, 46}, 110},
    {"city/building_3", Light, "", {60, 50}, 170},
    {"city/building_4", Flag, "city/pennant_orange", {184, 160}, 0.8f},
    {"city/building_4", Light, "", {182, 70}, 120},
    {"city/building_5", Glow, "q8", {125, 110}, 220},
    {"city/building_5", Light, "", {125, 80}, 200},
    {"city/building_6", Flicker, "city/soul", {135, 68}},
    {"city/building_6", Glow, "blue.top", {135, 100}, 150},
    {"city/building_6", Light, "", {135, 96}, 190},
    {"city/building_7", Banner, "city/banner_red", {44, 186}},
    {"city/building_7", Banner, "city/banner_green", {140, 186}},
    {"city/building_8", Smoke, "effect/smoke", {222, 224}},
    {"city/building_8", Light, "", {104, 66}, 90},
    {"city/building_8", Light, "", {14, 66}, 90},
    {"city/building_8", Light, "", {142, 92}, 80},
    {"city/building_8", Light, "", {186, 96}, 80},
    {"city/building_9", Flag, "city/pennant_red", {136, 254}},
    {"city/building_9", Flag, "city/pennant_red", {39, 224}, 0.8f},
    {"city/building_9", Flag, "city/pennant_red", {233, 224}, 0.8f},
    {"city/building_9", Light, "", {135, 70}, 150},
    {"city/building_10", Glow, "orange.bottom", {140, 60}, 210},
    {"city/building_10", Smoke, "effect/smoke", {140, 210}, 1.4f},
    {"city/building_10", Light, "", {140, 60}, 260},
    {"city/building_11", Turn, "city/swirl", {125, 122}},
    {"city/building_11", Glow, "blue.top", {125, 122}, 190},
    {"city/building_11", Light, "", {125, 122}, 230},
    {"city/building_12", Flag, "city/pennant_blue", {30, 214}},
    {"city/building_12", Flag, "city/pennant_red", {94, 228}},
    {"city/building_12", Flag, "city/pennant_red", {200, 228}},
    {"city/building_12", Flag, "city/pennant_blue", {264, 214}, 0.7f},
    {"city/building_12", Light, "", {145, 140}, 240},
    {"city/building_13", Light, "", {76, 74}, 130},
    {"city/building_14", Glow, "gold", {110, 382}, 120},
    {"city/building_14", Bob, "city/star", {110, 384}},
    {"city/building_14", Light, "", {110, 238}, 80},
    {"city/building_14", Light, "", {110, 152}, 120},
    {"city/building_15", Bob, "glyph/⛵", {214, 96}, 1.5f},
    {"city/building_15", Glow, "gold", {66, 218}, 130},
    {"city/building_15", Light, "", {66, 218}, 300},
    {"city/building_16", Bob, "city/balloon", {194, 168}},
    {"city/building_16", Light, "", {86, 148}, 110},
    {"city/building_17", Glow, "gold", {135, 164}, 130},
    {"city/building_17", Light, "", {135, 150}, 200},
    {"city/building_18", Bob, "city/isle", {130, 150}},
    {"city/building_18", Glow, "purple.top", {130, 180}, 260},
    {"city/building_18", Light, "", {130, 180}, 240},
};

// Base of things that know their age
class Lively : public Node {
public:
    void onTick(float dt) override { time_ += dt; }

protected:
    // A random start of up to about ten seconds, so that equal things side by side don't move in
    // step.
    double time_ = random(0, 1000) / 100.;
};

// Cloth in the wind, held at its left or upper edge
class Cloth : public Lively {
public:
    Cloth(std::string_view picture, bool hangs) : cloth_(findTexture(picture)), hangs_(hangs) {
        setSize(cloth_->size);
        // The anchor lies on the edge that is held: the upper left corner of a banner, the middle
        // of a flag's left side.
        anchor = {0, hangs ? 1.f : 0.5f};
    }
    // The cloth is a strip of 6 folds, bounded by 7 pairs of points. Each fold is two triangles
    // that share an edge; the first uses points 0, 1, 2 and 2, 1, 3. That makes 14 points and 36
    // corners, which the array sizes must match.
    void paint(Canvas& canvas, const Transform& t, Color tint, bool) override {
        constexpr int Folds = 6;
        Vertex points[2 * Folds + 2];
        int order[6 * Folds], *next = order;
        Size s = size();
        for (int i = 0; i <= Folds; ++i) {
            // The factor `part` keeps the held edge still and lets the free one sway by up to 4.
            // As time grows, the wave runs from the held edge to the free one, a whole cloth
            // length per second.
            float part = float(i) / Folds, sway = std::sin(part * 5 - time_ * 5) * part * 4;
            for (int side : {0, 1}) {
                // `part` runs along the cloth, away from the held edge: down for a banner, to the
                // right for a flag. Texture coordinates count from the top but points from the
                // bottom, hence 1 - uv.y below.
                Point uv = hangs_ ? Point{float(side), part} : Point{part, float(side)};
                Point at{uv.x * s.width, (1 - uv.y) * s.height};
                points[2 * i + side] = {t(at + (hangs_ ? Point{sway, 0} : Point{0, sway})), tint, uv};
            }
            if (int n = 2 * i; i > 0)
                for (int corner : {n - 2, n - 1, n, n, n - 1, n + 1}) *next++ = corner;
        }
        canvas.triangles(cloth_.get(), points, order);
    }

private:
    TextureRef cloth_;
    bool hangs_;
};

// An endless stream of rising puffs or leaping drops
class Stream : public Lively {
public:
    Stream(const char* picture, bool leaps) : picture_(findTexture(picture)), leaps_(leaps) {}
    void paint(Canvas& canvas, const Transform& t, Color tint, bool) override {
        int count = leaps_ ? 12 : 5;
        for (int i = 0; i < count; ++i) {
            // Nothing is stored per puff or drop: its age from 0 to 1 follows from the time, and
            // its number shifts it. Five puffs are 0.2 apart, so whenever one ends, another
            // begins. A puff lives 1 / 0.28, about 3.6 seconds, a drop 0.9.
            float age = std::fmod(time_ * (leaps_ ? 1.1f : 0.28f) + float(i) / count, 1.f);
            // The remainder spreads the drops over four paths, -1.5, -0.5, 0.5 and 1.5, two to
            // each side.
            if (leaps_) drop(canvas, t, tint, age, i % 4 - 1.5f);
            else puff(canvas, t, tint, age, float(i));
        }
    }

private:
    void show(Canvas& canvas, const Transform& t, Color tint, Point at, Size s) {
        Size full = picture_->size;
        Rect place{at.x - s.width / 2, at.y - s.height / 2, s.width, s.height};
        canvas.picture(*picture_, t, {0, 0, full.width, full.height}, place, tint);
    }
    // A puff grows from 16 to 56 while it rises by 80 and drifts to the right, faster and faster.
    // Its opacity is half a sine wave, 0 at both ends, so the jump back to the start can't be
    // seen.
    void puff(Canvas& canvas, const Transform& t, Color tint, float age, float number) {
        float width = 16 + 40 * age;
        Point at{30 * age * age + 5 * std::sin(age * 6 + number), 80 * age};
        show(canvas, t, tint.withAlpha(0.75f * std::sin(age * Round / 2)), at, {width, width});
    }
    // A drop leaps to about 20 at age 0.38 and falls to 34 below its source, while it moves
    // outwards by up to 36. It has a colour of its own and doesn't take on the tint.
    void drop(Canvas& canvas, const Transform& t, Color, float age, float side) {
        Point at{side * 24 * age, 66 * age * (1 - age) * 1.6f - 34 * age * age};
        show(canvas, t, Color{200, 240, 255}.withAlpha(1 - age * 0.6f), at, {6, 9});
    }
    TextureRef picture_;
    bool leaps_;
};

// Light must not get here: it has no picture of its own, and the default case would try to make a
// sprite of it. bringToLife() leaves it out beforehand.
std::unique_ptr<Node> make(const Moving& thing) {
    switch (thing.how) {
        case Flag:
        case Banner: return std::make_unique<Cloth>(thing.picture, thing.how == Banner);
        case Smoke:
        case Drops: return std::make_unique<Stream>(thing.picture, thing.how == Drops);
        default: break;
    }
    auto sprite = std::make_unique<Sprite>(thing.how == Glow ? "effect/glow" : thing.picture);
    // Held at its base, a flame stretches upwards instead of in both directions.
    if (thing.how == Flicker) sprite->anchor = {0.5f, 0};
    if (thing.how == Glow) {
        sprite->color = paletteColor(thing.picture);
        sprite->blend = Canvas::Add;
    }
    return sprite;
}

// Starts from the node's current position.
void move(Node& node, How how) {
    // Each pair of acts has to end where it began, because it repeats forever; a remainder would
    // add up and carry the thing away.
    auto swing = [&](Act there, Act back) { node.run(forever(sequence(std::move(there), std::move(back)))); };
    // Varied so that neighbouring things which bob drift out of step.
    float time = 1.8f + float(random(0, 8)) / 10;
    if (how == Turn) node.run(forever(rotateBy(9, 360)));
    if (how == Bob) swing(moveBy(time, {0, 9}, Ease::Sine), moveBy(time, {0, -9}, Ease::Sine));
    // These scales are absolute and replace the one set by bringToLife(), so a size other than 1
    // in a Flicker row would have no lasting effect.
    if (how == Flicker) swing(scaleTo(0.35f, Point{0.92f, 1.14f}, Ease::Sine), scaleTo(0.3f, 1, Ease::Sine));
    if (how == Glow) swing(fadeTo(1.4f, 0.2f, Ease::Sine), fadeTo(1.4f, 0.55f, Ease::Sine));
}

}

// All things share one parent, which lets the caller hide, pause or extend them together. It is
// made at the first match, so a picture without any gets no extra node and the result is null.
Node* bringToLife(Sprite& on) {
    Node* all = nullptr;
    for (const Moving& thing : Things) {
        if (thing.how == Light || !matches(thing.on, on.texture()->name)) continue;
        if (!all) {
            all = &on.add<Node>();
            all->anchor = {0, 0};
        }
        auto made = make(thing);
        made->position = thing.at;
        // Turns the wanted width of a glow into a scale: 200 on a texture 100 wide gives 2.
        float size = thing.how == Glow ? thing.size / made->size().width : thing.size;
        made->scale = {size, size};
        // Comes after position and scale are set, since the motion is relative to the position.
        move(*made, thing.how);
        all->adopt(std::move(made));
    }
    return all;
}

// Positions and sizes are those of the table, not adjusted to the sprite's own scale or place.
std::vector<CityLight> lightsOf(const Sprite& on) {
    std::vector<CityLight> lights;
    for (const Moving& thing : Things)
        if (thing.how == Light && matches(thing.on, on.texture()->name)) lights.push_back({thing.at, thing.size});
    return lights;
}
