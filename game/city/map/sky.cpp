/*
 * Paints the moving scenery anew in each frame from a running clock, without keeping a state for
 * single clouds, birds or waves. Their places follow from the time, their index and a repeatable
 * scatter function, and fmod sends them round again. CitySky also turns the server's hour into a
 * darkness from 0 to 1, which sets the veil and the glow of the lamps that shine() has collected
 * beforehand.
 */
#include "game/city/map/sky.h"

#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"

namespace {

// Half is half a turn in radians: sin(part * Half) swells from 0 to 1 and sinks back to 0 as part
// goes from 0 to 1.
constexpr float Side = 1800, Half = std::numbers::pi_v<float>;

// The river from the waterfall to the sea, as drawn on the land's picture
constexpr Point River[] = {{1466, 1470}, {1440, 1450}, {1385, 1310}, {1380, 1190}, {1335, 1070}, {1285, 950},
                           {1300, 820},  {1290, 690},  {1235, 570},  {1300, 430},  {1450, 310}};
constexpr Point Sea[] = {{1500, 250}, {1620, 330}, {1740, 440}, {1400, 110},
                         {1560, 120}, {1700, 220}, {1760, 90},  {1480, 40}};

// Foam is left out within 80 of these points, so that it doesn't float across a bridge.
constexpr Point Bridges[] = {{1347, 1102}, {1293, 684}};

struct Flow {
    Point at, way;
};
// Takes a part from 0 to 1 and gives the point there with a direction of length 1. Each of the 10
// legs gets the same share, whatever its length: 0.25 is 2.5 legs, halfway along the third, at
// (1382.5, 1250). The min keeps part 1 on the last leg instead of reading past the end.
Flow alongRiver(float part) {
    float at = part * (std::size(River) - 1);
    auto leg = std::min(std::size_t(at), std::size(River) - 2);
    Point way = River[leg + 1] - River[leg];
    return {River[leg] + way * (at - float(leg)), way * (1 / way.length())};
}

void put(Canvas& canvas, const Transform& t, const Texture& picture, Point at, Size s, Color color,
         Canvas::Blend blend = Canvas::Normal) {
    Rect whole{0, 0, picture.size.width, picture.size.height};
    canvas.picture(picture, t, whole, {at.x - s.width / 2, at.y - s.height / 2, s.width, s.height}, color, blend);
}

// Scatters seeds over 0 to 1. The same seed gives the same value in every frame, which keeps
// things from jumping about.
float unsteady(float seed) { return std::fmod(std::abs(std::sin(seed * 12.9898f) * 43758.5453f), 1.f); }

}

// Full daylight from 7:00 to 18:00, dusk until 21:00; the night ends at 5:00.
static float darkness(double hour) {
    // At 6:00 this is 0.5, as it is at 19:30, and the curve below makes that a darkness of 0.5.
    // Hours in the night come out negative and are clamped to 0, which is full darkness.
    float day = float(hour < 12 ? (hour - 5) / 2 : (21 - hour) / 3);
    day = std::clamp(day, 0.f, 1.f);
    return 1 - day * day * (3 - 2 * day);
}

// The corner is worked out from the whole texture, since the sprite can be smaller while its
// building is under construction. The sprite is kept by address and read in evening(), so it must
// live as long as this sky is painted.
void CitySky::shine(const Sprite& on, Point standing) {
    Size whole = on.texture()->size;
    Point corner = standing - Point{whole.width * on.anchor.x, whole.height * on.anchor.y};
    for (auto& light : lightsOf(on)) lamps_.push_back({&on, corner + light.at, light.size});
}

void CitySky::onTick(float dt) {
    time_ += dt;
    if (!g_Self::exists()) return;
    double now = serverNow() + g_Self::kTimeHandler->getTimeZoneDelt();
    dark_ = darkness(std::fmod(now / 3600, 24));
}

void CitySky::paint(Canvas& canvas, const Transform& t, Color, bool) {
    clouds(canvas, t);
    birds(canvas, t);
    // Last, so that the veil lies over clouds and birds, too.
    if (dark_ > 0) evening(canvas, t);
}

void CitySky::clouds(Canvas& canvas, const Transform& t) {
    for (int i = 0; i < 4; ++i) {
        // A cloud drifts from -400 to 2200 in about 186 seconds and then starts again.
        float x = std::fmod(time_ * 14 + float(i) * 640, 2600.f) - 400;
        float y = 350 + 380 * unsteady(float(i)) + float(i % 2) * 450;
        for (Point part : {Point{0, 0}, {150, 40}, {-140, -30}})
            put(canvas, t, *glow_, Point{x, y} + part, {560, 300}, Color{10, 40, 60, 60});
    }
}

// Three flocks, beating their wings.
void CitySky::birds(Canvas& canvas, const Transform& t) {
    for (int flock = 0; flock < 3; ++flock) {
        // A round takes 50 seconds and reaches beyond both sides of the map. The odd flock flies
        // from right to left.
        float way = std::fmod(time_ * 60 + float(flock) * 1100, 3000.f) - 300;
        Point first{flock % 2 ? Side - way : way, 700 + 330 * float(flock) + 90 * std::sin(way / 260)};
        for (int i = 0; i < 5; ++i) {
            // Gives 0, 34, 34, 68, 68: a leader and two pairs behind it, which the sign below
            // spreads into a V.
            float behind = float((i + 1) / 2) * 34, beat = std::sin(time_ * 9 + float(i) * 1.7f);
            Point at = first + Point{flock % 2 ? behind : -behind, (i % 2 ? 1.f : -1.f) * behind * 0.5f};
            put(canvas, t, *gull_, at, {40 - 4 * beat, 17 + 7 * beat}, White);
        }
    }
}

void CitySky::evening(Canvas& canvas, const Transform& t) {
    // Goes from the dusk colour to the night colour as it darkens. At 0.5 red is 125 and the
    // veil's opacity 54 of 255.
    auto mix = [this](int dusk, int night) { return std::uint8_t(float(dusk) + float(night - dusk) * dark_); };
    Color veil{mix(235, 16), mix(96, 22), mix(60, 128), std::uint8_t(108 * dark_)};
    canvas.fill(t, {0, 0, Side, Side}, veil, veil);
    for (auto& [on, at, size] : lamps_) {
        if (on->size() != on->texture()->size) continue;  // still being built
        // The lamp's place shifts the phase, so that lamps don't flicker in step.
        float width = size * (1 + 0.05f * std::sin(time_ * 7 + at.x));
        put(canvas, t, *glow_, at, {width, width}, Color{255, 190, 90}.withAlpha(0.75f * dark_), Canvas::Add);
    }
}

void CityWater::paint(Canvas& canvas, const Transform& t, Color, bool) {
    constexpr int Waves = 26;
    for (int i = 0; i < Waves; ++i) {
        // The waves are spread evenly along the river and take 45 seconds each from the waterfall
        // to the sea, up to 22 off the middle line.
        float part = std::fmod(time_ / 45 + float(i) / Waves, 1.f), side = (unsteady(float(i)) - 0.5f) * 44;
        auto [at, way] = alongRiver(part);
        Point middle = at + Point{-way.y, way.x} * side;
        if (std::ranges::any_of(Bridges, [=](Point bridge) { return (middle - bridge).length() < 80; })) continue;
        // Turns the x axis downstream, so that the long side of the foam lies along the current.
        Transform turned = t * Transform{way.x, way.y, -way.y, way.x, middle.x, middle.y};
        Color foam = White.withAlpha(0.6f * std::sin(part * Half));
        // Foam is invisible at both ends of the river, which hides its jump from the sea back to
        // the waterfall.
        put(canvas, turned, *glow_, {}, {46, 9}, foam);
    }
    for (int i = 0; i < 12; ++i) {  // the waterfall, and the spray below it
        float part = std::fmod(time_ * 0.6f + unsteady(float(i)), 1.f), side = 44 * unsteady(float(i) + 3) - 22;
        put(canvas, t, *glow_, {River[0].x + side, 1650 - 180 * part}, {9, 60}, White.withAlpha(0.6f));
        Point spray{River[0].x + side * 1.6f, 1466 + 24 * part};
        put(canvas, t, *glow_, spray, {20 + 50 * part, 20 + 50 * part}, White.withAlpha(0.5f - part / 2));
    }
    for (int i = 0; i < 40; ++i) {
        // Each round lasts about 1.4 seconds and has its own seed, hence a new spot. The size is 0
        // at both ends of a round, so a glint moves while it can't be seen. Even ones go to the
        // river, odd ones to the sea.
        double life = time_ * 0.7f + unsteady(float(i)) * 9, round = std::floor(life), seed = float(i) + round * 7;
        Point spot = i % 2 ? Sea[i / 2 % std::size(Sea)] : alongRiver(unsteady(seed)).at;
        float spread = i % 2 ? 130 : 50, size = 26 * std::sin((life - round) * Half);
        spot += Point{(unsteady(seed + 1) - 0.5f) * spread, (unsteady(seed + 2) - 0.5f) * spread * 0.7f};
        put(canvas, t, *spark_, spot, {size, size * 0.7f}, White);
    }
}
