// Draws a recipe's layers. Each layer is a shape in a box, with its light and shadow as in a style sheet.
#include "engine/base/log.h"
#include "engine/draw/paths.h"
#include "engine/draw/recipe.h"
#include "engine/draw/surface.h"
#include "engine/draw/values.h"

namespace {

class Painter {
public:
    Painter(Pixels& pixels, float scale, int depth) : pixels(pixels), scale(scale), depth(depth), cr(pixels) {
        cairo_scale(cr, scale, scale);
    }

    // All boxes here have their upper left corner at x, y.
    void paint(const Recipe& recipe, const Rect& all) {
        for (const Layer& layer : recipe.layers) {
            if (layer.shape == "picture") {
                paintOther(recipe, layer, boxOf(layer, all));
                continue;
            }
            std::vector<float> many = numbers(layer["count"]);
            if (many.empty()) {
                place(recipe, layer, boxOf(layer, all));
            } else {
                scatter(recipe, layer, all, int(many[0]));
            }
        }
    }

private:
    // `in=` keeps a distance to the edges, `at=` and `size=` put a box's middle somewhere, from the lower left corner.
    static Rect boxOf(const Layer& layer, const Rect& all) {
        Insets in = insetsOf(layer["in"]);
        Rect box{all.x + in.left, all.y + in.top, all.width - in.left - in.right, all.height - in.top - in.bottom};
        std::vector<float> at = numbers(layer["at"]), size = numbers(layer["size"]);
        Point middle = at.size() == 2 ? Point{all.x + at[0], all.y + all.height - at[1]} : box.center();
        if (size.size() == 1) size.push_back(size[0]);
        if (size.size() == 2) box.width = size[0], box.height = size[1];
        if (size.size() == 2 || at.size() == 2) box.x = middle.x - box.width / 2, box.y = middle.y - box.height / 2;
        return box;
    }

    void paintOther(const Recipe& recipe, const Layer& layer, const Rect& box) {
        auto other = findRecipe(layer["name"]);
        if (!other || depth > 8) {
            warning("%s: no recipe for picture '%s', left out", recipe.where, layer["name"]);
            return;
        }
        ++depth;
        turned(layer, box, [&] { paint(*other, box); });
        --depth;
    }

    // The same shape many times: stars, clouds, flowers, sparks.
    void scatter(const Recipe& recipe, const Layer& layer, const Rect& all, int count) {
        std::minstd_rand random(unsigned(numberOf(layer["seed"], 1)) * 7919u + 1);
        auto between = [&](float low, float high) { return low + (high - low) * (random() % 10000) / 10000.f; };
        std::vector<float> vary = numbers(layer["vary"]);
        if (vary.size() != 2) vary = {1, 1};
        Insets in = insetsOf(layer["in"]);
        std::vector<float> size = numbers(layer["size"]);
        if (size.empty()) size = {10};
        std::vector<Rect> boxes;
        for (int i = 0; i < count; ++i) {
            float f = between(vary[0], vary[1]), w = size[0] * f, h = size.back() * f;
            float x = between(all.x + in.left, all.x + all.width - in.right);
            float y = between(all.y + in.top, all.y + all.height - in.bottom);
            boxes.push_back({x - w / 2, y - h / 2, w, h});
        }
        std::ranges::sort(boxes, {}, [](const Rect& r) { return r.y + r.height; });  // the nearer stands before
        for (const Rect& box : boxes) place(recipe, layer, box);
    }

    template <class Draw>
    void turned(const Layer& layer, const Rect& box, Draw draw) {
        float turn = numberOf(layer["turn"], 0), opacity = numberOf(layer["opacity"], 1);
        cairo_save(cr);
        cairo_translate(cr, box.center().x, box.center().y);
        cairo_rotate(cr, -turn * std::numbers::pi / 180);
        if (!layer["mirror"].empty()) cairo_scale(cr, -1, 1);
        cairo_translate(cr, -box.center().x, -box.center().y);
        if (opacity < 1) cairo_push_group(cr);
        draw();
        if (opacity < 1) {
            cairo_pop_group_to_source(cr);
            cairo_paint_with_alpha(cr, opacity);
        }
        cairo_restore(cr);
    }

    void place(const Recipe& recipe, const Layer& layer, const Rect& box) {
        turned(layer, box, [&] {
            bool inside = !layer["inside"].empty() && last;
            if (inside) {
                cairo_new_path(cr);
                cairo_append_path(cr, last.get());
                cairo_clip(cr);
            }
            float soft = numberOf(layer["blur"], 0);
            if (layer.shape == "glyph") {
                separately(soft, [&](cairo_t* to) {
                    drawGlyph(to, layer["text"], box, paletteColor(layer["fill"].empty() ? "#fff" : layer["fill"]));
                });
                return;
            }
            if (!makePath(cr, layer, box)) {
                warning("%s: unknown shape '%s', left out", recipe.where, layer.shape);
                return;
            }
            std::shared_ptr<cairo_path_t> path(cairo_copy_path(cr), cairo_path_destroy);
            cairo_new_path(cr);
            outerShadow(layer, path.get());
            separately(soft, [&](cairo_t* to) { fillAndLine(to, layer, box, path.get()); });
            innerShadow(layer, path.get());
            if (float grain = numberOf(layer["grain"], 0); grain > 0) addGrain(path.get(), grain);
            if (!inside) last = path;
        });
    }

    void fillAndLine(cairo_t* to, const Layer& layer, const Rect& box, cairo_path_t* path) {
        cairo_new_path(to);
        cairo_append_path(to, path);
        if (setSource(to, layer, box)) cairo_fill_preserve(to);
        auto line = splitWords(layer["line"], ',');  // width, colour and perhaps the colour at the bottom; inside
        if (line.size() >= 2) {
            cairo_save(to);
            cairo_clip_preserve(to);
            cairo_set_line_width(to, 2 * numberOf(line[0], 2));
            cairo_set_line_join(to, CAIRO_LINE_JOIN_ROUND);
            gradient(to, cairo_pattern_create_linear(0, box.y, 0, box.top()), std::span(line).subspan(1));
            cairo_stroke(to);
            cairo_restore(to);
        }
        cairo_new_path(to);
    }

    static void gradient(cairo_t* to, cairo_pattern_t* pattern, std::span<const std::string_view> colors) {
        for (std::size_t i = 0; i < colors.size(); ++i) {
            Color c = paletteColor(colors[i]);
            double at = colors.size() > 1 ? double(i) / (colors.size() - 1) : 0;
            cairo_pattern_add_color_stop_rgba(pattern, at, c.r / 255., c.g / 255., c.b / 255., c.a / 255.);
        }
        cairo_set_source(to, pattern);
        cairo_pattern_destroy(pattern);
    }

    static bool setSource(cairo_t* to, const Layer& layer, const Rect& box) {
        if (auto colors = splitWords(layer["fill"], ','); !colors.empty()) {
            gradient(to, cairo_pattern_create_linear(0, box.y, 0, box.top()), colors);
        } else if (colors = splitWords(layer["across"], ','); !colors.empty()) {
            gradient(to, cairo_pattern_create_linear(box.x, 0, box.right(), 0), colors);
        } else if (colors = splitWords(layer["radial"], ','); !colors.empty()) {
            cairo_pattern_t* pattern = cairo_pattern_create_radial(0, 0, 0, 0, 0, 0.5);
            cairo_matrix_t matrix;
            cairo_matrix_init_scale(&matrix, 1 / box.width, 1 / box.height);
            cairo_matrix_translate(&matrix, -box.center().x, -box.center().y);
            cairo_pattern_set_matrix(pattern, &matrix);
            gradient(to, pattern, colors);
        } else {
            return false;
        }
        return true;
    }

    // On a sheet of its own, which is blurred before it is laid over the picture.
    template <class Draw>
    void separately(float soft, Draw draw) {
        if (soft <= 0) return draw(cr);
        Pixels sheet(pixels.width, pixels.height);
        {
            Surface to(sheet);
            cairo_matrix_t matrix;
            cairo_get_matrix(cr, &matrix);
            cairo_set_matrix(to, &matrix);
            draw(to);
        }
        blur(sheet, soft * scale);
        Surface from(sheet);
        cairo_save(cr);
        cairo_identity_matrix(cr);
        cairo_set_source_surface(cr, from.surface, 0, 0);
        cairo_paint(cr);
        cairo_restore(cr);
    }

    // Both shadows: right, down, softness, colour.
    void outerShadow(const Layer& layer, cairo_path_t* path) {
        auto s = splitWords(layer["shadow"], ',');
        if (s.size() < 4) return;
        separately(numberOf(s[2], 0), [&](cairo_t* to) {
            cairo_save(to);
            cairo_translate(to, numberOf(s[0], 0), numberOf(s[1], 0));
            cairo_append_path(to, path);
            setColor(to, paletteColor(s[3]));
            cairo_fill(to);
            cairo_restore(to);
        });
    }

    void innerShadow(const Layer& layer, cairo_path_t* path) {
        auto s = splitWords(layer["inner"], ',');
        if (s.size() < 4) return;
        cairo_save(cr);
        cairo_append_path(cr, path);
        cairo_clip(cr);
        separately(numberOf(s[2], 0), [&](cairo_t* to) {  // everything but the shape, which has moved
            cairo_save(to);
            cairo_translate(to, numberOf(s[0], 0), numberOf(s[1], 0));
            cairo_append_path(to, path);
            cairo_rectangle(to, -9999, -9999, 19998, 19998);
            cairo_set_fill_rule(to, CAIRO_FILL_RULE_EVEN_ODD);
            setColor(to, paletteColor(s[3]));
            cairo_fill(to);
            cairo_restore(to);
        });
        cairo_restore(cr);
    }

    // A hint of paper or stone.
    void addGrain(cairo_path_t* path, float amount) {
        static Pixels noise = [] {
            Pixels made(256, 256);
            std::minstd_rand random(5);
            for (std::uint32_t& p : made.data) p = random() % 2 ? 0xFFFFFFFF : 0xFF000000;
            blur(made, 2);
            for (std::uint32_t& p : made.data) {  // middle grey changes nothing, the rest darkens or lightens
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
        cairo_scale(cr, 1 / scale, 1 / scale);
        cairo_set_source_surface(cr, from.surface, 0, 0);
        cairo_pattern_set_extend(cairo_get_source(cr), CAIRO_EXTEND_REPEAT);
        cairo_paint_with_alpha(cr, amount);
        cairo_restore(cr);
    }

    Pixels& pixels;
    float scale;
    int depth;
    Surface cr;
    std::shared_ptr<cairo_path_t> last;
};

}

Pixels paintRecipe(const Recipe& recipe, Size size, float scale) {
    scale *= recipe.detail;
    Pixels pixels(std::max(1, int(std::lround(size.width * scale))), std::max(1, int(std::lround(size.height * scale))));
    Painter(pixels, scale, 0).paint(recipe, {0, 0, size.width, size.height});
    return pixels;
}
