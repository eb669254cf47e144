/*
 * Draws one recipe layer at a time onto a cairo context. `draw` reads the layer's path data into
 * outlines, bends them to the fit if there is one, drops those out of sight and passes the rest to
 * `forms`, which paints them by shape; a `part` layer instead runs other recipes through nested
 * Inkers. The order of layers matters, since an `inside` layer is clipped to the latest `ink`
 * layer that was not `inside` itself.
 */
#include "engine/draw/ink.h"

#include "engine/base/log.h"
#include "engine/draw/values.h"

namespace {

constexpr Color InkColor{0x33, 0x1E, 0x14}, ShadeColor{0x40, 0x14, 0x38, 52};
constexpr float UsualEdge = 2.8f, UsualPen = 2.5f;
constexpr double CurveTolerance = 0.25;  // pixels; nobody sees the difference, and curves cost half as much
constexpr int DeepestPart = 6;

bool has(const Layer& layer, std::string_view flag) { return !layer[flag].empty(); }

// `light` above 0 goes towards white, below 0 towards black.
void addStop(cairo_pattern_t* to, double at, Color color, float light) {
    // Moves the value towards 255 or 0 by the share `light`: 51 becomes 153 at 0.5 and 25.5 at
    // -0.5, which cairo gets as 0.6 and 0.1.
    auto lit = [light](int value) { return (value + ((light > 0 ? 255 : 0) - value) * std::abs(light)) / 255.; };
    cairo_pattern_add_color_stop_rgba(to, at, lit(color.r), lit(color.g), lit(color.b), color.a / 255.);
}

// Cairo gives the clip in the current units, like the box, so zoomed parts compare rightly. The
// box leaves out the width of lines, hence the margin.
bool isOutOfSight(cairo_t* cr, const Rect& box) {
    constexpr float WidestLine = 20;
    double left, top, right, bottom;
    cairo_clip_extents(cr, &left, &top, &right, &bottom);
    return box.right() + WidestLine < left || box.x - WidestLine > right || box.top() + WidestLine < top ||
           box.y - WidestLine > bottom;
}

// Takes over the caller's reference to the pattern, which must not be used or destroyed again
// afterwards.
void fillWith(cairo_t* cr, const Outline& outline, cairo_pattern_t* pattern) {
    cairo_set_source(cr, pattern);
    cairo_pattern_destroy(pattern);
    cairo_append_path(cr, outline.path.get());
    cairo_fill(cr);
}

}

bool Inker::draws(const Layer& layer) {
    constexpr std::string_view Shapes[] = {"ink", "tint", "pen", "rod", "glow", "part"};
    return std::ranges::count(Shapes, layer.shape);
}

void Inker::draw(const Recipe& recipe, const Layer& layer) {
    if (layer.shape == "part") return parts(recipe, layer);
    Outlines outlines = readOutlines(cr, layer["d"]);
    if (outlines.empty()) return warning("%s: damaged outline '%s', left out", recipe.where, layer["d"]);
    if (fit) fit->bend(cr, outlines);
    std::erase_if(outlines, [this](auto& form) { return isOutOfSight(cr, form.box); });
    cairo_save(cr);
    cairo_set_tolerance(cr, CurveTolerance);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
    const bool inside = has(layer, "inside");
    if (inside) {
        for (auto& outline : last) cairo_append_path(cr, outline.path.get());
        cairo_clip(cr);
    }
    forms(layer, outlines);
    cairo_restore(cr);
    // Kept even if no form was in sight, so that later details never land on an older form.
    if (layer.shape == "ink" && !inside) last = outlines;
}

void Inker::parts(const Recipe& recipe, const Layer& layer) {
    std::vector<float> move = numbers(layer["move"]), zoom = numbers(layer["zoom"]);
    cairo_save(cr);
    // Cairo applies the last change first: a part is zoomed, then tilted, then moved, so `move`
    // counts in the units of the recipe that names it.
    if (move.size() == 2) cairo_translate(cr, move[0], move[1]);
    cairo_rotate(cr, numberOf(layer["tilt"], 0) * std::numbers::pi / 180);
    if (!zoom.empty() && zoom.front() != 0 && zoom.back() != 0) cairo_scale(cr, zoom.front(), zoom.back());
    const Fit own(cr, layer["fit"]);
    for (std::string_view name : splitWords(layer["name"], ',')) {
        // Stops a recipe that names itself: from depth 0 it opens six levels, then warns.
        auto part = depth < DeepestPart ? findRecipe(name) : std::nullopt;
        if (!part) {
            warning("%s: no recipe for part '%s', left out", recipe.where, name);
            continue;
        }
        // A new Inker starts without `last`, so a part clips only to its own ink and leaves the
        // caller's alone.
        Inker inner(cr, depth + 1, has(layer, "fit") ? &own : fit);
        for (const Layer& next : part->layers) inner.draw(*part, next);
    }
    cairo_restore(cr);
}

void Inker::forms(const Layer& layer, const Outlines& outlines) {
    const Color color = has(layer, "fill") ? paletteColor(layer["fill"]) : InkColor;
    const float edge = numberOf(layer["edge"], UsualEdge), width = numberOf(layer["width"], UsualPen);
    const bool outlined = layer.shape == "ink" || layer.shape == "rod", merged = has(layer, "merged");
    auto outlineOf = [&](const Outline& form) {
        // Half of a line lies inside its path, where the fill covers it, so an edge of 2.8 needs a
        // stroke of 5.6. A rod 10 wide gets 15.6 beneath it.
        stroke(form, 2 * edge + (layer.shape == "rod" ? width * form.thickness : 0), InkColor);
    };
    // With all edges drawn before the first fill, overlapping forms run into one; otherwise each
    // edge crosses the forms before it.
    if (outlined && merged) std::ranges::for_each(outlines, outlineOf);
    for (const Outline& form : outlines) {
        if (outlined && !merged) outlineOf(form);
        if (layer.shape == "ink") fillShaded(layer, form);
        else if (layer.shape == "tint") fill(form, color);
        else if (layer.shape == "glow") glow(form, color);
        else stroke(form, layer.shape == "rod" ? width * form.thickness : width, color);
    }
}

// The light comes from the upper right. Metal shines more than cloth, and skin is `soft`: it has no rim of light.
void Inker::fillShaded(const Layer& layer, const Outline& form) {
    const Color color = paletteColor(layer["fill"]);
    const bool metal = has(layer, "metal");
    const Rect& box = form.box;
    cairo_pattern_t* paint =
        cairo_pattern_create_linear(box.x + box.width * 0.65f, box.y, box.x + box.width * 0.35f, box.y + box.height);
    addStop(paint, 0, color, metal ? 0.55f : 0.12f);
    addStop(paint, 0.5, color, 0);
    addStop(paint, 1, color, metal ? -0.16f : -0.04f);
    fillWith(cr, form, paint);
    // A box of 40 by 60 gives 5.2; moving the copy right and up leaves shade at the lower left.
    const float reach = std::clamp(std::min(box.width, box.height) * 0.13f, 1.f, 8.f);
    rim(form, {reach, -reach * 0.6f}, ShadeColor);
    if (!has(layer, "soft")) rim(form, {-reach * 0.25f, reach * 0.45f}, White.withAlpha(metal ? 0.55f : 0.24f));
}

// Colours what remains of a form after cutting away a slightly shifted copy of it.
void Inker::rim(const Outline& form, Point towards, Color color) {
    cairo_save(cr);
    cairo_append_path(cr, form.path.get());
    cairo_clip(cr);
    // Added before the shift, this frame stays in place while `fill` adds the moved copy to the
    // same path. Even-odd then colours the frame without the copy, and the clip keeps that within
    // the form.
    cairo_rectangle(cr, form.box.x - 1, form.box.y - 1, form.box.width + 2, form.box.height + 2);
    cairo_translate(cr, towards.x, towards.y);
    cairo_set_fill_rule(cr, CAIRO_FILL_RULE_EVEN_ODD);
    fill(form, color);
    cairo_restore(cr);
}

void Inker::glow(const Outline& form, Color color) {
    const Point middle = form.box.center();
    // At a width of 100, the colour is full up to 15 from the middle and gone at 50.
    cairo_pattern_t* light = cairo_pattern_create_radial(middle.x, middle.y, 0, middle.x, middle.y, form.box.width / 2);
    addStop(light, 0.3, color, 0);
    addStop(light, 1, color.withAlpha(0), 0);
    fillWith(cr, form, light);
}

void Inker::fill(const Outline& form, Color color) {
    setColor(cr, color);
    cairo_append_path(cr, form.path.get());
    cairo_fill(cr);
}

void Inker::stroke(const Outline& form, float width, Color color) {
    setColor(cr, color);
    cairo_set_line_width(cr, width);
    cairo_append_path(cr, form.path.get());
    cairo_stroke(cr);
}
