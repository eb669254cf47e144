/*
 * Builds the cairo path of a layer's shape inside a box; filling or stroking it is left to the
 * caller. makePath clears the old path, looks the shape up by name and passes the box to the
 * function that draws it. Sizes and counts come from the layer's text values, with a default for
 * those that are missing. Here y grows downwards, so r.y is the upper edge and r.top() the lower
 * one.
 */
#include "engine/draw/paths.h"
#include "engine/draw/values.h"

namespace {

constexpr double Pi = std::numbers::pi;

// At least 1, since the shapes divide by it, and at most 500, which bounds the length of a path.
int countOf(std::string_view text, float otherwise) { return int(std::clamp(numberOf(text, otherwise), 1.f, 500.f)); }

void box(cairo_t* cr, const Layer& layer, const Rect& r) {
    std::vector<float> corners = numbers(layer["radius"]);  // one, or upper left, upper right, lower right, lower left
    if (corners.empty()) corners = {0};
    // Corners not given take the first radius: "8 4" becomes 8, 4, 8, 8.
    corners.resize(4, corners[0]);
    // No more than half of either side, or neighbouring arcs would overlap: a radius of 15 in a
    // box of 40 by 20 becomes 10.
    for (float& corner : corners) corner = std::min({corner, r.width / 2, r.height / 2});
    cairo_new_sub_path(cr);
    // Each corner is a quarter turn, starting at 180 degrees for the upper left one and going on
    // clockwise. cairo_arc joins the arcs with straight lines, which are the sides.
    auto corner = [&](int i, float x, float y) { cairo_arc(cr, x, y, corners[i], Pi * (i + 2) / 2, Pi * (i + 3) / 2); };
    corner(0, r.x + corners[0], r.y + corners[0]);
    corner(1, r.right() - corners[1], r.y + corners[1]);
    corner(2, r.right() - corners[2], r.top() - corners[2]);
    corner(3, r.x + corners[3], r.top() - corners[3]);
    cairo_close_path(cr);
}

void oval(cairo_t* cr, const Layer&, const Rect& r) {
    // The scale makes an ellipse of the unit circle. It is undone before the caller strokes, so
    // the line keeps an even width, while the points already in the path stay where they are.
    cairo_save(cr);
    cairo_translate(cr, r.center().x, r.center().y);
    cairo_scale(cr, r.width / 2, r.height / 2);
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, 0, 1, 0, 2 * Pi);
    cairo_close_path(cr);
    cairo_restore(cr);
}

void star(cairo_t* cr, const Layer& layer, const Rect& r) {
    int points = countOf(layer["points"], 5);
    float inner = numberOf(layer["inner_radius"], 0.5f);
    for (int i = 0; i < points * 2; ++i) {
        // Corners alternate between the outer and the inner radius, starting straight up: 5 points
        // make 10 corners, 36 degrees apart.
        double angle = Pi * i / points, radius = i % 2 ? inner : 1;
        cairo_line_to(cr, r.center().x + std::sin(angle) * radius * r.width / 2,
                      r.center().y - std::cos(angle) * radius * r.height / 2);
    }
    cairo_close_path(cr);
}

// Beams from the centre, each as wide as the gap beside it.
void rays(cairo_t* cr, const Layer& layer, const Rect& r) {
    int beams = countOf(layer["points"], 12);
    for (int i = 0; i < beams; ++i) {
        cairo_move_to(cr, r.center().x, r.center().y);
        // A quarter of a step to either side: 12 beams are 30 degrees apart, and each reaches from
        // -7.5 to 7.5 degrees around its middle.
        for (double side : {-0.25, 0.25}) {
            double angle = 2 * Pi * (i + side) / beams;
            cairo_line_to(cr, r.center().x + std::sin(angle) * r.width / 2,
                          r.center().y - std::cos(angle) * r.height / 2);
        }
        cairo_close_path(cr);
    }
}

// The upper edge is rolling or jagged, the lower one is the box's.
void land(cairo_t* cr, const Layer& layer, const Rect& r, bool jagged) {
    std::minstd_rand random = randomOf(layer);
    // Skips one number; without this every seed would give another outline.
    random();
    int waves = countOf(layer["waves"], 3);
    float rise = numberOf(layer["rise"], r.height / 3);
    std::vector<Point> tops;
    for (int i = 0; i <= waves * 2; ++i) {
        // Odd tops are crests of 0.6 to 1 times the rise, even ones are dips of at most 0.35. With
        // a rise of 40 and a part of 0.5, a crest is 32 high and a dip 7. All tops are drawn
        // before the jags, so hills and peaks with the same seed share them.
        float part = (random() % 1000) / 1000.f, height = i % 2 ? rise * (0.6f + 0.4f * part) : rise * 0.35f * part;
        tops.push_back({r.x + r.width * i / (waves * 2), r.y + rise - height});
    }
    cairo_move_to(cr, r.x, r.top());
    cairo_line_to(cr, tops[0].x, tops[0].y);
    for (std::size_t i = 1; i < tops.size(); ++i) {
        Point a = tops[i - 1], b = tops[i];
        if (!jagged) {
            // Both control points lie level with their ends, so the curve is flat at each top and
            // the pieces join without a kink.
            float middle = (a.x + b.x) / 2;
            cairo_curve_to(cr, middle, a.y, middle, b.y, b.x, b.y);
            continue;
        }
        // Three points between two tops, each moved up or down by at most 0.08 of the rise.
        for (int k = 1; k < 4; ++k) {
            float part = k / 4.f, off = (random() % 1000 / 1000.f - 0.5f) * rise * 0.16f;
            cairo_line_to(cr, a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part + off);
        }
        cairo_line_to(cr, b.x, b.y);
    }
    cairo_line_to(cr, r.right(), r.top());
    cairo_close_path(cr);
}

void cloud(cairo_t* cr, const Layer&, const Rect& r) {
    // Radii go by the height alone, so the circles stay round in a wide box. The outer two touch
    // the lower edge, and the rectangle between their centres fills the flat base. All parts run
    // the same way round, so overlaps stay filled under cairo's winding rule.
    for (auto [x, y, radius] :
         {std::array{0.2f, 0.7f, 0.3f}, {0.42f, 0.42f, 0.42f}, {0.66f, 0.5f, 0.36f}, {0.84f, 0.74f, 0.26f}}) {
        cairo_new_sub_path(cr);
        cairo_arc(cr, r.x + r.width * x, r.y + r.height * y, radius * r.height, 0, 2 * Pi);
        cairo_close_path(cr);
    }
    cairo_rectangle(cr, r.x + r.width * 0.2f, r.y + r.height * 0.6f, r.width * 0.64f, r.height * 0.4f);
}

// d="M 0 0 L 50 100 C x y x y x y Z": coordinates from the box's lower left corner (0, 0) to its upper right one (100,
// 100). After S the line winds through all the points that follow.
void path(cairo_t* cr, const Layer& layer, const Rect& r) {
    auto words = splitWords(layer["d"], ' ');
    std::size_t at = 0;
    // Reads 0 when the words run out, so a path that is cut short still ends.
    auto next = [&] { return at < words.size() ? numberOf(words[at++], 0) : 0; };
    auto point = [&] {
        // x is read in a statement of its own because each next() moves on by a word. In a box at
        // 10, 10 of 200 by 50, "50 100" is the point 110, 10.
        float x = r.x + next() * r.width / 100;
        return Point{x, r.top() - next() * r.height / 100};
    };
    // A letter stays in force for the numbers after it, except that further points after M are
    // lines, as M moves only once.
    for (char order = 'M'; at < words.size();) {
        if (std::isalpha(words[at][0])) order = words[at++][0];
        if (order == 'M') {
            Point p = point();
            cairo_move_to(cr, p.x, p.y);
            order = 'L';
        } else if (order == 'L') {
            Point p = point();
            cairo_line_to(cr, p.x, p.y);
        } else if (order == 'C') {
            // Three declarations are read in order; as arguments of one call the points could be
            // read in any order.
            Point a = point(), b = point(), c = point();
            cairo_curve_to(cr, a.x, a.y, b.x, b.y, c.x, c.y);
        } else if (order == 'S') {
            double x = 0, y = 0;
            // The curve starts where the last order ended. With no point before it, cairo reports
            // 0, 0, which needn't lie in the box, so S should follow another order.
            cairo_get_current_point(cr, &x, &y);
            std::vector<Point> way{{float(x), float(y)}};
            while (at < words.size() && !std::isalpha(words[at][0])) way.push_back(point());
            for (std::size_t i = 0; i + 1 < way.size(); ++i) {
                // Each point is passed in the direction from its neighbour before to the one
                // after, a sixth of that distance giving the control points. Through 0,0 30,30
                // 60,0 the middle point gets controls at 20,30 and 40,30. The first and last
                // points stand in for their own missing neighbours.
                Point a = way[i] + (way[i + 1] - way[i ? i - 1 : 0]) * (1 / 6.f);
                Point b = way[i + 1] + (way[i] - way[std::min(i + 2, way.size() - 1)]) * (1 / 6.f);
                cairo_curve_to(cr, a.x, a.y, b.x, b.y, way[i + 1].x, way[i + 1].y);
            }
        } else {
            cairo_close_path(cr);
            order = 'M';
        }
    }
}

}

std::minstd_rand randomOf(const Layer& layer) {
    // Seeds 0, 1 and 2 become 1, 7920 and 15839. Unsigned arithmetic lets a negative seed wrap
    // round.
    return std::minstd_rand(unsigned(int(numberOf(layer["seed"], 1))) * 7919u + 1);
}

bool makePath(cairo_t* cr, const Layer& layer, const Rect& r) {
    static const std::unordered_map<std::string_view, std::function<void(cairo_t*, const Layer&, const Rect&)>> shapes{
        {"box", box},
        {"oval", oval},
        {"star", star},
        {"rays", rays},
        {"cloud", cloud},
        {"path", path},
        {"hills", [](auto* cr, auto& layer, auto& r) { land(cr, layer, r, false); }},
        {"peaks", [](auto* cr, auto& layer, auto& r) { land(cr, layer, r, true); }},
    };
    auto shape = shapes.find(layer.shape);
    cairo_new_path(cr);
    // Checked for every shape that has a "d", not just for paths. path() depends on it: there, any
    // letter other than M, L, C and S closes the outline. On failure the context is left with an
    // empty path.
    if (shape == shapes.end() || layer["d"].find_first_not_of("MLCSZ -.0123456789") != std::string_view::npos)
        return false;
    shape->second(cr, layer, r);
    return true;
}
