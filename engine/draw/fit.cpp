/*
 * Bends outlines by a table of heights. The constructor reads the table and remembers the
 * context's matrix; `bend` later sends every point of an outline from the current space into that
 * remembered one, through `moved`, and back again. `BentPen` replays the path with moved points
 * onto the context, from where the finished outline is taken.
 */
#include "engine/draw/fit.h"

#include "engine/draw/values.h"

static Point transformed(const cairo_matrix_t& by, Point p) {
    double x = p.x, y = p.y;
    cairo_matrix_transform_point(&by, &x, &y);
    return {float(x), float(y)};
}

namespace {
// Draws with all points moved. Of a curve only the ends and handles are, so it is drawn in pieces.
template <class Move>
class BentPen {
public:
    BentPen(cairo_t* cr, Move moved) : cr(cr), moved(moved) {}

    void follow(const cairo_path_t& path) {
        Point start;
        for (int i = 0; i < path.num_data; i += path.data[i].header.length) {
            auto point = [&](int n) { return Point{float(path.data[i + n].point.x), float(path.data[i + n].point.y)}; };
            switch (path.data[i].header.type) {
                case CAIRO_PATH_MOVE_TO: moveTo(start = point(1)); break;
                case CAIRO_PATH_LINE_TO: lineTo(point(1)); break;
                case CAIRO_PATH_CURVE_TO: curveTo(point(1), point(2), point(3)); break;
                case CAIRO_PATH_CLOSE_PATH:
                    // Closing draws a straight edge, so the way back to the start is bent first.
                    lineTo(start);
                    cairo_close_path(cr);
                    break;
            }
        }
    }

private:
    void moveTo(Point to) {
        const Point end = moved(to);
        cairo_move_to(cr, end.x, end.y);
        pen = to;
    }
    // As a curve with handles at the thirds, a straight line is cut into pieces too and can bend.
    void lineTo(Point to) { curveTo(pen + (to - pen) * (1 / 3.f), pen + (to - pen) * (2 / 3.f), to); }
    void curveTo(Point a, Point b, Point to) {
        constexpr int Pieces = 4;
        auto at = [&](float t) {
            const float s = 1 - t;
            return pen * (s * s * s) + a * (3 * s * s * t) + b * (3 * s * t * t) + to * (t * t * t);
        };
        // A cubic's handle is a third of its derivative, which cancels the derivative's factor 3.
        // A piece covers a quarter of the curve, so its handle is a quarter as long: on a line
        // from 0 to 12 that is 1, a third of the piece's 3.
        auto handle = [&](float t) {
            const float s = 1 - t;
            return ((a - pen) * (s * s) + (b - a) * (2 * s * t) + (to - b) * (t * t)) * (1.f / Pieces);
        };
        for (int i = 0; i < Pieces; ++i) {
            const float from = float(i) / Pieces, till = float(i + 1) / Pieces;
            const Point p = moved(at(from) + handle(from)), q = moved(at(till) - handle(till)), end = moved(at(till));
            cairo_curve_to(cr, p.x, p.y, q.x, q.y, end.x, end.y);
        }
        pen = to;
    }

    cairo_t* cr;
    Move moved;
    Point pen;  // before it is moved
};
}

Fit::Fit(cairo_t* cr, std::string_view text) {
    cairo_get_matrix(cr, &place);
    for (std::string_view word : splitWords(text, ',')) {
        std::vector<float> n = numbers(word, ':');
        if (n.size() >= 3) heights.push_back({n[0], n[1], n[2], n.size() > 3 ? n[3] : 0});
    }
}

// The heights must be given in ascending order of `from`. Beyond the first and last the nearest
// one applies unchanged. For the example in the header, (10, -31) lies halfway: width 1.15 and
// shift 2 give x = 13.5, and y becomes -39.
Point Fit::moved(Point p) const {
    auto below = std::ranges::find_if(heights, [p](auto& height) { return height.from >= p.y; });
    if (below == heights.begin() || below == heights.end()) {
        const Height& end = below == heights.end() ? heights.back() : heights.front();
        return {p.x * end.width + end.shift, p.y - end.from + end.to};
    }
    // `a.from` is less than `p.y` and `b.from` is not, so the division never meets a 0.
    const Height &a = below[-1], &b = *below;
    const float part = (p.y - a.from) / (b.from - a.from), smooth = part * part * (3 - 2 * part);
    return {p.x * std::lerp(a.width, b.width, smooth) + std::lerp(a.shift, b.shift, smooth),
            std::lerp(a.to, b.to, part)};
}

float Fit::widthAt(float y) const { return moved({1, y}).x - moved({0, y}).x; }

void Fit::bend(cairo_t* cr, Outlines& outlines) const {
    if (heights.empty()) return;
    cairo_matrix_t here, there = place;
    cairo_get_matrix(cr, &here);
    cairo_matrix_invert(&there);
    // Cairo applies the first factor first: out to the device by `here`, then into the fit's
    // space.
    cairo_matrix_multiply(&there, &here, &there);  // from the part's own space to that of the fit
    cairo_matrix_t back = there;
    cairo_matrix_invert(&back);
    for (Outline& outline : outlines) {
        // Taken from the centre before the outline is replaced; one thickness serves the whole
        // outline.
        const float height = transformed(there, outline.box.center()).y;
        cairo_new_path(cr);
        BentPen(cr, [&](Point p) { return transformed(back, moved(transformed(there, p))); }).follow(*outline.path);
        outline = takeOutline(cr);
        outline.thickness = widthAt(height);
    }
}
