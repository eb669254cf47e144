#include "engine/draw/fit.h"

#include "engine/draw/values.h"

Fit::Fit(cairo_t* cr, std::string_view text) {
    cairo_get_matrix(cr, &place);
    for (std::string_view word : splitWords(text, ',')) {
        std::vector<float> n = numbers(word, ':');
        if (n.size() >= 3) heights.push_back({n[0], n[1], n[2], n.size() > 3 ? n[3] : 0});
    }
}

Point Fit::moved(Point p) const {
    auto below = std::ranges::find_if(heights, [p](auto& height) { return height.from >= p.y; });
    if (below == heights.begin() || below == heights.end()) {
        const Height& end = below == heights.end() ? heights.back() : heights.front();
        return {p.x * end.width + end.shift, p.y - end.from + end.to};
    }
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
    cairo_matrix_multiply(&there, &here, &there);  // from the part's own space to that of the fit
    cairo_matrix_t back = there;
    cairo_matrix_invert(&back);
    auto bent = [&](Point p) {
        double x = p.x, y = p.y;
        cairo_matrix_transform_point(&there, &x, &y);
        const Point to = moved({float(x), float(y)});
        x = to.x;
        y = to.y;
        cairo_matrix_transform_point(&back, &x, &y);
        return Point{float(x), float(y)};
    };
    for (Outline& outline : outlines) {
        cairo_new_path(cr);
        Point pen, start;
        auto curveTo = [&](Point a, Point b, Point to) {
            constexpr int Pieces = 4;  // since only the ends and handles of each are moved
            auto place = [&](float t) {
                const float s = 1 - t;
                return pen * (s * s * s) + a * (3 * s * s * t) + b * (3 * s * t * t) + to * (t * t * t);
            };
            auto handle = [&](float t) {
                const float s = 1 - t;
                return ((a - pen) * (s * s) + (b - a) * (2 * s * t) + (to - b) * (t * t)) * (1.f / Pieces);
            };
            for (int i = 0; i < Pieces; ++i) {
                const float start = float(i) / Pieces, end = float(i + 1) / Pieces;
                const Point p = bent(place(start) + handle(start)), q = bent(place(end) - handle(end));
                const Point r = bent(place(end));
                cairo_curve_to(cr, p.x, p.y, q.x, q.y, r.x, r.y);
            }
            pen = to;
        };
        auto lineTo = [&](Point to) { curveTo(pen + (to - pen) * (1 / 3.f), pen + (to - pen) * (2 / 3.f), to); };
        const cairo_path_t& path = *outline.path;
        for (int i = 0; i < path.num_data; i += path.data[i].header.length) {
            auto point = [&](int n) { return Point{float(path.data[i + n].point.x), float(path.data[i + n].point.y)}; };
            switch (path.data[i].header.type) {
                case CAIRO_PATH_MOVE_TO: {
                    pen = start = point(1);
                    const Point p = bent(pen);
                    cairo_move_to(cr, p.x, p.y);
                    break;
                }
                case CAIRO_PATH_LINE_TO: lineTo(point(1)); break;
                case CAIRO_PATH_CURVE_TO: curveTo(point(1), point(2), point(3)); break;
                case CAIRO_PATH_CLOSE_PATH:
                    lineTo(start);
                    cairo_close_path(cr);
                    break;
            }
        }
        double x = outline.box.center().x, y = outline.box.center().y;
        cairo_matrix_transform_point(&there, &x, &y);
        outline = takeOutline(cr);
        outline.thickness = widthAt(float(y));
    }
}
