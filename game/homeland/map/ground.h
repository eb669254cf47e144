// What lies on the homeland's map beneath its buildings.
#pragma once
#include "engine/scene/node.h"
#include "game/common/tables/home_grid.h"

// The drawing order on the map. Between Ground and Lifted, things lower on the map cover those higher up.
struct HomeOrder {
    static constexpr int Ground = 0, Lifted = 10'000, Darkness = 10'001, Controls = 10'002, Finger = 10'003;
    static int standingAt(float y) { return Lifted / 2 - int(y); }
};

// The meadow with its flowers and stones, the woods and mountains around it, and the square in its middle.
class HomeGround : public Node {
public:
    explicit HomeGround(const Node& view);  // draws only what is visible there
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    struct Piece {
        TextureRef picture;
        Rect place;
    };
    void lay(std::string_view picture, Point middle, float scale = 1);
    void sow();

    const Node& view_;
    std::vector<Piece> pieces_;  // from back to front
};

// Lines along the borders of cells, in the map's own space.
class GridLines : public Node {
public:
    static std::unique_ptr<GridLines> ofLand();
    static std::unique_ptr<GridLines> ofRange(int length, int range);  // around a building's lowest corner
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    std::vector<std::pair<Point, Point>> lines_;
};
