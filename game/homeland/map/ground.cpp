/*
 * Draws what lies beneath the buildings. HomeGround lays its pictures once, when it is made: four
 * tiles, then woods and mountains, then the square. paint() goes through them in that order and
 * skips those outside the view. GridLines get their lines from ofLand() or ofRange() and paint
 * them as thin quads.
 */
#include "game/homeland/map/ground.h"

#include "engine/base/format.h"
#include "engine/base/random.h"

constexpr float Quarter = HomeMapSide / 4;
constexpr Point Tiles[] = {{1, 3}, {3, 3}, {3, 1}, {1, 1}};  // their middles, in quarters of the map
constexpr float Shore = 620, Foothills = 3660;               // no woods below the first, mountains above the second

HomeGround::HomeGround(const Node& view) : view_(view) {
    for (int tile = 0; tile < 4; ++tile)
        lay(format("image/tz_homeland/home_bg%d.jpg", tile + 1), Tiles[tile] * Quarter);
    sow();
    lay("image/tz_homeland/build/center_bg.png", middleOf(ReservedSquare));
}

void HomeGround::lay(std::string_view picture, Point middle, float scale) {
    TextureRef texture = findTexture(picture);
    Size size = texture->size * scale;
    pieces_.push_back({texture, {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height}});
}

// A tree here would hang over the land.
static bool isNearLand(Point place) {
    constexpr Point Crown[] = {{-170, -60}, {170, -60}, {0, -170}, {0, 150}, {-130, 90}, {130, 90}};
    return std::ranges::any_of(Crown, [=](Point to) { return isOnHomeLand(positionChangePoint(place + to)); });
}

void HomeGround::sow() {
    constexpr int Across = 170, Down = 110, Kinds = 4;
    RandomStream chance(26);  // fixed, so every land looks the same
    // Rows go from the top down, so lower trees cover those behind. Rows are 110 apart and shift
    // by at most 40 each way, so at least 30 remains between them and their order holds.
    for (int y = HomeMapSide; y > Shore; y -= Down)
        for (int x = 0; x <= HomeMapSide; x += Across) {
            // Braces make x draw its number before y. Each spot draws three numbers whatever is
            // laid there, so another outline of the land wouldn't shift the other trees.
            Point place{float(x + chance.between(-60, 60)), float(y + chance.between(-40, 40))};
            int kind = chance.between(0, Kinds - 1);
            // Above the foothills, kinds 0 and 1 give peaks at scale 1.6 and 2.1, while 2 and 3
            // leave the spot empty.
            if (isNearLand(place)) lay(format("homeland/patch_%d", kind), place);
            else if (y < Foothills) lay(format("homeland/grove_%d", kind), place);
            else if (kind < 2) lay("homeland/peak", place, 1.6f + kind * 0.5f);
        }
}

void HomeGround::paint(Canvas& canvas, const Transform& place, Color tint, bool) {
    Rect sight = toScreen().inverse().box(view_.screenRect());
    for (auto& [picture, where] : pieces_)
        if (Rect seen = where.intersect(sight); seen.width > 0 && seen.height > 0)
            canvas.picture(*picture, place, {0, 0, picture->size.width, picture->size.height}, where, tint);
}

std::unique_ptr<GridLines> GridLines::ofLand() {
    auto grid = std::make_unique<GridLines>();
    grid->color = Black.withAlpha(50 / 255.f);
    // The land has eight sides. At y = 0 a row runs from max(62, 61, 26) = 62 to min(177, 221,
    // 299) = 177. The columns below use the same bounds solved for y, so both loops must change
    // together.
    for (int y = -36; y <= 120; ++y)
        grid->lines_.push_back({pointChangePosition(std::max({62 - y, 61, y + 26}), y),
                                pointChangePosition(std::min({y + 177, 221, 299 - y}), y)});
    for (int x = 61; x <= 221; ++x)
        grid->lines_.push_back({pointChangePosition(x, std::max({62 - x, -36, x - 177})),
                                pointChangePosition(x, std::min({x - 26, 299 - x, 120}))});
    return grid;
}

std::unique_ptr<GridLines> GridLines::ofRange(int length, int range) {
    auto grid = std::make_unique<GridLines>();
    grid->color = Color{39, 255, 247}.withAlpha(0.7f);
    auto corner = [](int x, int y) { return pointChangePosition(x, y) - pointChangePosition(0, 0); };
    // A length of 7 with a range of 3 runs from -3 to 10: 14 lines each way, around 13 x 13 cells.
    int first = -range, last = length + range;
    for (int n = first; n <= last; ++n) {
        grid->lines_.push_back({corner(first, n), corner(last, n)});
        grid->lines_.push_back({corner(n, first), corner(n, last)});
    }
    return grid;
}

void GridLines::paint(Canvas& canvas, const Transform& place, Color tint, bool) {
    constexpr Point HalfWidth{0, 0.8f};
    std::vector<Vertex> corners;
    std::vector<int> triangles;
    for (auto [from, to] : lines_) {
        // Uses the number of corners before this line's four are added: the second line gets 4, 5,
        // 6, 4, 6, 7.
        for (int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(int(corners.size()) + corner);
        for (Point at : {from - HalfWidth, to - HalfWidth, to + HalfWidth, from + HalfWidth})
            corners.push_back({place(at), tint, {}});
    }
    canvas.triangles(nullptr, corners, triangles);
}
