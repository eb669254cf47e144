/*
 * Paints one layer with Cairo, either a path or a glyph, by reading its look from the layer's text
 * entries. Both entry points work from back to front: the outer shadow, then the body; shapes add
 * an inner shadow and grain on top. `softly` carries the blurred steps: it hands the drawing
 * function either the real context or one for a temporary sheet, which is blurred and pasted back.
 * Drawing functions must therefore use the context they are given rather than `cr`.
 */
#include "engine/draw/brush.h"
#include "engine/draw/values.h"

namespace {

struct Shadow {
    explicit Shadow(std::string_view text) {  // right, down, softness, colour
        auto words = splitWords(text, ',');
        if (words.size() < 4) return;
        x = numberOf(words[0], 0);
        y = numberOf(words[1], 0);
        soft = numberOf(words[2], 0);
        color = paletteColor(words[3]);
    }
    float x = 0, y = 0, soft = 0;
    Color color = Clear;
};

// Takes over `pattern`: the context holds its own reference once it is the source, so ours is
// given up here. Colours are spread evenly, three of them at 0, 0.5 and 1; a single one fills
// everything.
void setGradient(cairo_t* to, cairo_pattern_t* pattern, std::span<const std::string_view> colors) {
    for (std::size_t i = 0; i < colors.size(); ++i) {
        Color c = paletteColor(colors[i]);
        double at = colors.size() > 1 ? double(i) / (colors.size() - 1) : 0;
        cairo_pattern_add_color_stop_rgba(pattern, at, c.r / 255., c.g / 255., c.b / 255., c.a / 255.);
    }
    cairo_set_source(to, pattern);
    cairo_pattern_destroy(pattern);
}

// The first entry with any colours wins, in the order fill, across, radial. Without one the
// context's source stays as it was, and false tells the caller not to fill.
bool setFill(cairo_t* to, const Layer& layer, const Rect& box) {
    if (auto colors = splitWords(layer["fill"], ','); !colors.empty()) {
        setGradient(to, cairo_pattern_create_linear(0, box.y, 0, box.top()), colors);
    } else if (colors = splitWords(layer["across"], ','); !colors.empty()) {
        setGradient(to, cairo_pattern_create_linear(box.x, 0, box.right(), 0), colors);
    } else if (colors = splitWords(layer["radial"], ','); !colors.empty()) {
        cairo_pattern_t* pattern = cairo_pattern_create_radial(0, 0, 0, 0, 0, 0.5);
        cairo_matrix_t matrix;
        // The pattern is a circle of radius 0.5 around 0, and the matrix leads from the box to it.
        // In a box 40 wide with its centre at 10, x = 30 becomes (30 - 10) / 40 = 0.5, so the last
        // colour is reached at the box's sides even if it isn't square.
        cairo_matrix_init_scale(&matrix, 1 / box.width, 1 / box.height);
        cairo_matrix_translate(&matrix, -box.center().x, -box.center().y);
        cairo_pattern_set_matrix(pattern, &matrix);
        setGradient(to, pattern, colors);
    } else {
        return false;
    }
    return true;
}

}

void Brush::shape(const Layer& layer, const Rect& box, cairo_path_t* path) {
    outerShadow(layer, box, [&](cairo_t* to) {
        cairo_append_path(to, path);
        cairo_fill(to);
    });
    softly(numberOf(layer["blur"], 0), box, [&](cairo_t* to) { fillAndLine(to, layer, box, path); });
    innerShadow(layer, box, path);
    if (float amount = numberOf(layer["grain"], 0); amount > 0) grain(path, amount);
}

void Brush::fillAndLine(cairo_t* to, const Layer& layer, const Rect& box, cairo_path_t* path) {
    cairo_append_path(to, path);
    if (setFill(to, layer, box)) cairo_fill_preserve(to);
    auto line = splitWords(layer["line"], ',');  // width, colour, optional colour at the bottom; drawn inside the edge
    if (line.size() >= 2) {
        cairo_save(to);
        cairo_clip_preserve(to);
        // Half of the stroke falls outside and is clipped away, so a line of 3 is stroked with 6.
        cairo_set_line_width(to, 2 * numberOf(line[0], 2));
        cairo_set_line_join(to, CAIRO_LINE_JOIN_ROUND);
        setGradient(to, cairo_pattern_create_linear(0, box.y, 0, box.top()), std::span(line).subspan(1));
        cairo_stroke_preserve(to);
        cairo_restore(to);
    }
    // Roads and rivers run along the outline. Each pen is a width (or width x height, where the ground is seen from the
    // side) and a colour; later ones lie on top.
    auto road = splitWords(layer["road"], ',');
    cairo_set_line_join(to, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(to, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_width(to, 1);
    for (std::size_t i = 0; i + 1 < road.size(); i += 2) {
        auto pen = numbers(road[i], 'x');
        if (pen.empty() || pen.front() <= 0 || pen.back() <= 0) continue;
        setColor(to, paletteColor(road[i + 1]));
        cairo_save(to);
        // The path is already fixed in device space, so this scales only the pen: "8x4" makes the
        // pen of width 1 into an ellipse 8 wide and 4 high. A scale of 0 would put the context
        // into an error state, hence the check above.
        cairo_scale(to, pen.front(), pen.back());
        cairo_stroke_preserve(to);
        cairo_restore(to);
    }
    cairo_new_path(to);
}

// An outline for any picture: stamps its silhouette all around, at the given distance.
static void stampAround(cairo_t* cr, cairo_pattern_t* picture, const Rect& room, double distance) {
    constexpr int Stamps = 24;
    constexpr double Thick = 3;  // pixels; from here on whole pixels are exact enough, at a tenth of the cost
    cairo_save(cr);
    cairo_rectangle(cr, room.x, room.y, room.width, room.height);
    cairo_clip(cr);
    // Only the alpha is kept, so the outline has a single colour whatever the picture's own
    // colours are.
    cairo_push_group_with_content(cr, CAIRO_CONTENT_ALPHA);
    cairo_set_source(cr, picture);
    cairo_paint(cr);
    // The group's pattern is destroyed at once, so its surface needs a reference of its own until
    // the last stamp.
    cairo_surface_t* silhouette = cairo_surface_reference(cairo_get_group_target(cr));
    cairo_pattern_destroy(cairo_pop_group(cr));
    cairo_restore(cr);
    for (int i = 0; i < Stamps; ++i) {
        double angle = 2 * std::numbers::pi * i / Stamps;
        double x = std::cos(angle) * distance, y = std::sin(angle) * distance;
        cairo_user_to_device_distance(cr, &x, &y);
        if (std::hypot(x, y) >= Thick) {
            x = std::round(x);
            y = std::round(y);
        }
        cairo_save(cr);
        // The silhouette is already in device pixels, as is the offset by now. The colour is the
        // one the caller set as source.
        cairo_identity_matrix(cr);
        cairo_mask_surface(cr, silhouette, x, y);
        cairo_restore(cr);
    }
    cairo_surface_destroy(silhouette);
}

void Brush::glyph(const Layer& layer, const Rect& box) {
    auto colors = splitWords(layer["fill"], ',');  // for letters; an emoji has its own colours
    // Several colours can't be baked into the letter, so it is drawn white and serves below as a
    // mask for the gradient.
    Color color = colors.size() == 1 ? paletteColor(colors[0]) : White;
    Rect room = grown(box, 2);
    cairo_save(cr);
    cairo_rectangle(cr, room.x, room.y, room.width, room.height);
    cairo_clip(cr);
    cairo_push_group(cr);
    drawGlyph(cr, layer["text"], box, color);
    std::unique_ptr<cairo_pattern_t, decltype(&cairo_pattern_destroy)> image(cairo_pop_group(cr),
                                                                             cairo_pattern_destroy);
    cairo_restore(cr);
    outerShadow(layer, box, [&](cairo_t* to) { cairo_mask(to, image.get()); });
    if (auto line = splitWords(layer["line"], ','); line.size() >= 2) {
        setColor(cr, paletteColor(line[1]));
        stampAround(cr, image.get(), room, numberOf(line[0], 2));
    }
    softly(numberOf(layer["blur"], 0), box, [&](cairo_t* to) {
        if (colors.size() > 1) {
            setFill(to, layer, box);
            cairo_mask(to, image.get());
        } else {
            cairo_set_source(to, image.get());
            cairo_paint(to);
        }
    });
}

void Brush::outerShadow(const Layer& layer, const Rect& box, const std::function<void(cairo_t*)>& silhouette) {
    Shadow shadow(layer["shadow"]);
    if (!shadow.color.a) return;
    // The box moves along with the shadow, or the sheet could cut off its far side.
    softly(shadow.soft, {box.x + shadow.x, box.y + shadow.y, box.width, box.height}, [&](cairo_t* to) {
        cairo_save(to);
        cairo_translate(to, shadow.x, shadow.y);
        setColor(to, shadow.color);
        silhouette(to);
        cairo_restore(to);
    });
}

void Brush::innerShadow(const Layer& layer, const Rect& box, cairo_path_t* path) {
    Shadow shadow(layer["inner"]);
    if (!shadow.color.a) return;
    cairo_save(cr);
    cairo_append_path(cr, path);
    cairo_clip(cr);
    softly(shadow.soft, box, [&](cairo_t* to) {  // everything except the shifted shape
        cairo_save(to);
        cairo_translate(to, shadow.x, shadow.y);
        cairo_append_path(to, path);
        // With the even-odd rule the shape becomes a hole in this huge rectangle. The clip leaves
        // only what lies inside the unshifted shape.
        cairo_rectangle(to, -9999, -9999, 19998, 19998);
        cairo_set_fill_rule(to, CAIRO_FILL_RULE_EVEN_ODD);
        setColor(to, shadow.color);
        cairo_fill(to);
        cairo_restore(to);
    });
    cairo_restore(cr);
}

// A hint of paper or stone.
void Brush::grain(cairo_path_t* path, float amount) {
    static Pixels noise = [] {
        Pixels rough(272, 272), made(256, 256);  // blurring darkens the edges, which are cut off
        std::minstd_rand random(5);
        for (std::uint32_t& p : rough.data) p = random() % 2 ? 0xFFFFFFFF : 0xFF000000;
        blur(rough, 2);
        for (int y = 0; y < made.height; ++y) std::copy_n(rough.row(y + 8) + 8, made.width, made.row(y));
        for (std::uint32_t& p : made.data) {  // middle grey changes nothing, the rest darkens or lightens
            // A value of 138 becomes white with alpha 20, 118 becomes black with alpha 20. Colours
            // are premultiplied, so white is the alpha in all four bytes.
            int light = (int(p & 0xFF) - 128) * 2;
            auto alpha = std::uint32_t(std::min(255, std::abs(light)));
            p = alpha << 24 | (light > 0 ? alpha * 0x10101 : 0);
        }
        return made;
    }();
    Surface from(noise);
    cairo_save(cr);
    cairo_append_path(cr, path);
    cairo_clip(cr);
    // One pixel of noise covers one pixel of the picture at any scale; mirrored tiles then meet
    // without a seam.
    cairo_scale(cr, 1 / scale, 1 / scale);
    cairo_set_source_surface(cr, from.surface, 0, 0);
    cairo_pattern_set_extend(cairo_get_source(cr), CAIRO_EXTEND_REFLECT);
    cairo_paint_with_alpha(cr, amount);
    cairo_restore(cr);
}

// Draws on a sheet of its own, just large enough for the box and the blur around it.
void Brush::softly(float soft, const Rect& box, const std::function<void(cairo_t*)>& draw) {
    if (soft <= 0) return draw(cr);
    soft = std::min(soft, 200.f);
    const float radius = std::min(soft * scale, 400.f);
    Rect room = grown(box, soft * 1.6f + 2);
    double left = 1e9, top = 1e9, right = 0, bottom = 0;
    for (auto [x, y] :
         {std::pair{room.x, room.y}, {room.right(), room.y}, {room.x, room.top()}, {room.right(), room.top()}}) {
        double px = x, py = y;
        cairo_user_to_device(cr, &px, &py);
        left = std::min(left, px);
        top = std::min(top, py);
        right = std::max(right, px);
        bottom = std::max(bottom, py);
    }
    // Blur from just outside the picture still reaches into it.
    cairo_surface_t* whole = cairo_get_group_target(cr);
    double margin = radius * 1.6 + 2;
    // Whole pixels, so that the sheet is pasted back without being resampled.
    left = std::floor(std::max(left, -margin));
    top = std::floor(std::max(top, -margin));
    right = std::min(right, cairo_image_surface_get_width(whole) + margin);
    bottom = std::min(bottom, cairo_image_surface_get_height(whole) + margin);
    if (right <= left || bottom <= top) return;

    Pixels sheet;
    sheet.width = int(right - left) + 1;
    sheet.height = int(bottom - top) + 1;
    // Takes the memory of the last sheet and returns it at the end; every pixel is set to 0, or
    // the earlier drawing would show through.
    sheet.data = std::exchange(spareSheet, {});
    sheet.data.assign(std::size_t(sheet.width) * sheet.height, 0);
    {
        Surface to(sheet);
        cairo_matrix_t matrix;
        cairo_get_matrix(cr, &matrix);
        // Device pixel (left, top) becomes (0, 0) of the sheet, while scale and rotation stay the
        // same.
        matrix.x0 -= left;
        matrix.y0 -= top;
        cairo_set_matrix(to, &matrix);
        draw(to);
    }
    blur(sheet, radius);
    Surface from(sheet);
    cairo_save(cr);
    cairo_identity_matrix(cr);
    cairo_set_source_surface(cr, from.surface, left, top);
    cairo_paint(cr);
    cairo_restore(cr);
    spareSheet = std::move(sheet.data);
}
