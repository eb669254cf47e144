/*
 * Turns path text into separate outlines with their boxes. The reader replays each order on the
 * context's current path, and `takeOutline` lifts that path off whenever an M, O, E or P begins a
 * new one, and at the end. A path the caller had begun is therefore lost. The first damage ends
 * the reading and discards the outlines already taken.
 */
#include "engine/draw/outline.h"

#include "engine/base/take_number.h"

namespace {

class OutlineReader {
public:
    OutlineReader(cairo_t* cr, std::string_view data) : cr(cr), rest(data) {}

    Outlines read() {
        cairo_new_path(cr);
        char order = 0;
        for (skipBlanks(); !rest.empty() && !damaged; skipBlanks()) {
            if (std::isalpha(std::uint8_t(rest[0]))) {
                order = rest[0];
                rest.remove_prefix(1);
            }
            relative = std::islower(std::uint8_t(order));
            obey(char(std::toupper(std::uint8_t(order))));
            // Numbers without a letter repeat the last order, but after a move they draw lines:
            // "M0 0 10 0 10 10" is one move and two lines.
            if (order == 'M' || order == 'm') order = relative ? 'l' : 'L';
            if (order == 'Z' || order == 'z') order = 0;  // takes no numbers
        }
        finishOutline();
        return damaged ? Outlines{} : outlines;
    }

private:
    void obey(char order) {
        if (std::string_view("MOEP").find(order) != std::string_view::npos) finishOutline();
        if (order == 'M') moveTo(point());
        else if (order == 'L') lineTo(point());
        else if (order == 'H') lineTo({number() + (relative ? pen.x : 0), pen.y});
        else if (order == 'V') lineTo({pen.x, number() + (relative ? pen.y : 0)});
        else if (order == 'Q') bend();
        else if (order == 'C') curve();
        else if (order == 'Z') cairo_close_path(cr);
        else if (order == 'O' || order == 'E') ellipse(order == 'O');
        else if (order == 'P') petal();
        else damaged = true;
    }

    void moveTo(Point to) {
        pen = to;
        cairo_move_to(cr, to.x, to.y);
    }
    void lineTo(Point to) {
        pen = to;
        cairo_line_to(cr, to.x, to.y);
    }
    void curveTo(Point a, Point b, Point to) {
        pen = to;
        cairo_curve_to(cr, a.x, a.y, b.x, b.y, to.x, to.y);
    }
    // Cairo knows only cubic curves, whose handles lie two thirds of the way to the pull: from 0,0
    // to 60,0 with the pull at 30,60 they are 20,40 and 40,40.
    void bendTo(Point pull, Point to) { curveTo(pen + (pull - pen) * (2 / 3.f), to + (pull - to) * (2 / 3.f), to); }

    void bend() {
        Point pull = point(), to = point();
        bendTo(pull, to);
    }
    void curve() {
        Point a = point(), b = point(), to = point();
        curveTo(a, b, to);
    }
    void ellipse(bool round) {
        Point middle = point();
        float across = number(), down = round ? across : number();
        // Cairo fails for good once scaled by 0, so this has to come before the scaling.
        if (across < 0.1f || down < 0.1f) damaged = true;
        if (damaged) return;
        cairo_save(cr);
        cairo_translate(cr, middle.x, middle.y);
        cairo_scale(cr, across, down);
        cairo_arc(cr, 0, 0, 1, 0, 2 * std::numbers::pi);
        cairo_close_path(cr);
        cairo_restore(cr);
    }
    void petal() {
        Point from = point(), to = point(), along = to - from, middle = from + along * 0.5f;
        // Stands across the petal, as long as its width. A bend reaches half way to its pull: from
        // 0,0 to 10,0 with width 4 the pulls are 4 off the middle and the sides 2, which makes 4
        // in all. The 0.1 avoids dividing by 0 where both points are the same.
        Point side = Point{-along.y, along.x} * (number() / std::max(std::hypot(along.x, along.y), 0.1f));
        moveTo(from);
        bendTo(middle + side, to);
        bendTo(middle - side, from);
        cairo_close_path(cr);
    }

    void finishOutline() {
        if (!cairo_has_current_point(cr)) return;
        outlines.push_back(takeOutline(cr));
    }

    void skipBlanks() { rest.remove_prefix(std::min(rest.find_first_not_of(" ,"), rest.size())); }
    float number() {
        constexpr float Farthest = 4096;
        skipBlanks();
        double value;
        if (!takeNumber(rest, value) || std::abs(value) > Farthest) damaged = true;
        return damaged ? 0 : float(value);
    }
    Point point() {
        // Braces read x before y; the arguments of a plain call have no fixed order. The pen moves
        // only once an order has all its points, so each of them counts from the same place.
        Point read{number(), number()};
        return relative ? pen + read : read;
    }

    cairo_t* cr;
    std::string_view rest;
    Outlines outlines;
    Point pen;
    bool relative = false, damaged = false;
};

}

// Path and box are in the units current at this call. Both must be read before the path is
// cleared.
Outline takeOutline(cairo_t* cr) {
    double left, top, right, bottom;
    cairo_path_extents(cr, &left, &top, &right, &bottom);
    Outline taken{{cairo_copy_path(cr), cairo_path_destroy},
                  {float(left), float(top), float(right - left), float(bottom - top)}};
    cairo_new_path(cr);
    return taken;
}

Outlines readOutlines(cairo_t* cr, std::string_view data) { return OutlineReader(cr, data).read(); }
