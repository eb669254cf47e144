// Places the layers of a recipe; the brush colours them.
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/brush.h"
#include "engine/draw/image_file.h"
#include "engine/draw/ink.h"
#include "engine/draw/paths.h"
#include "engine/draw/values.h"

namespace {

using PathRef = std::shared_ptr<cairo_path_t>;

class Painter {
public:
    Painter(cairo_t* cr, float scale, int depth) : cr(cr), scale(scale), depth(depth), inker(cr) {}

    // All boxes here have their upper left corner at x, y.
    void paint(const Recipe& recipe, const Rect& all) {
        if (!recipe.file.empty() && paintFile(recipe, all)) return;
        for (const Layer& layer : recipe.layers) {
            std::vector<Rect> boxes = boxesOf(layer, all);
            isScattered = boxes.size() > 1;
            stamps.clear();
            for (const Rect& box : boxes)
                if (box.width != 0 && box.height != 0)  // Cairo draws nothing more once it was told to scale by 0
                    turned(layer, box, [&] { paintLayer(recipe, layer, box); });
        }
    }

private:
    // Keeps its proportions, unless it is made to be stretched. False if it is damaged.
    bool paintFile(const Recipe& recipe, const Rect& box) {
        auto pixels = loadImage(recipe.file);
        if (!pixels) warning("%s: damaged picture, drawn by its recipe", recipe.file);
        if (!pixels) return false;
        float across = box.width / pixels->width, down = box.height / pixels->height;
        if (recipe.stretch == Insets{}) across = down = std::min(across, down);
        cairo_save(cr);
        cairo_translate(cr, box.center().x, box.center().y);
        cairo_scale(cr, across, down);
        cairo_set_source_surface(cr, Surface(*pixels).surface, -pixels->width / 2., -pixels->height / 2.);
        cairo_paint(cr);
        cairo_restore(cr);
        return true;
    }

    static std::vector<Rect> boxesOf(const Layer& layer, const Rect& all) {
        std::vector<float> count = numbers(layer["count"]);
        return count.empty() ? std::vector{boxOf(layer, all)} : scatter(layer, all, int(std::min(count[0], 2000.f)));
    }

    // `in=` is the distance to the edges; `at=` and `size=` place the box by its centre, from the lower left corner.
    static Rect boxOf(const Layer& layer, const Rect& all) {
        Insets in = insetsOf(layer["in"]);
        Rect box{all.x + in.left, all.y + in.top, all.width - in.left - in.right, all.height - in.top - in.bottom};
        std::vector<float> at = numbers(layer["at"]), size = numbers(layer["size"]);
        Point middle = at.size() == 2 ? Point{all.x + at[0], all.y + all.height - at[1]} : box.center();
        if (!size.empty()) {
            box.width = size.front();
            box.height = size.back();
        }
        return {middle.x - box.width / 2, middle.y - box.height / 2, box.width, box.height};
    }

    // Repeats a shape many times: stars, flowers, trees. `vary=` is the range of its random size, `near=` how much
    // larger it is at the lower edge than at the upper one.
    static std::vector<Rect> scatter(const Layer& layer, const Rect& all, int count) {
        std::minstd_rand random = randomOf(layer);
        auto between = [&](float low, float high) { return low + (high - low) * (random() % 10000) / 10000.f; };
        std::vector<float> vary = numbers(layer["vary"]), size = numbers(layer["size"]);
        if (vary.size() != 2) vary = {1, 1};
        if (size.empty()) size = {10};
        float near = numberOf(layer["near"], 1);
        Insets in = insetsOf(layer["in"]);
        float height = all.height - in.top - in.bottom;
        std::vector<Rect> boxes;
        for (int i = 0; i < count; ++i) {
            float down = between(0, 1), x = between(all.x + in.left, all.right() - in.right);
            float f = between(vary[0], vary[1]) * (1 + (near - 1) * down), w = size.front() * f, h = size.back() * f;
            boxes.push_back({x - w / 2, all.y + in.top + height * down - h, w, h});
        }
        std::ranges::sort(boxes, {}, [](const Rect& r) { return r.y + r.height; });  // nearer ones cover those behind
        return boxes;
    }

    // Also mirrored and faded, if the layer says so.
    void turned(const Layer& layer, const Rect& box, const std::function<void()>& draw) {
        float opacity = numberOf(layer["opacity"], 1);
        cairo_save(cr);
        cairo_translate(cr, box.center().x, box.center().y);
        cairo_rotate(cr, numberOf(layer["turn"], 0) * std::numbers::pi / 180);
        if (!layer["mirror"].empty()) cairo_scale(cr, -1, 1);
        cairo_translate(cr, -box.center().x, -box.center().y);
        if (opacity < 1) {
            Rect room = grown(box, std::max(box.width, box.height) / 4);  // the clip also limits the size of the group
            cairo_rectangle(cr, room.x, room.y, room.width, room.height);
            cairo_clip(cr);
            cairo_push_group(cr);
        }
        draw();
        if (opacity < 1) {
            cairo_pop_group_to_source(cr);
            cairo_paint_with_alpha(cr, opacity);
        }
        cairo_restore(cr);
    }

    void paintLayer(const Recipe& recipe, const Layer& layer, const Rect& box) {
        bool inside = !layer["inside"].empty() && last;
        if (layer.shape == "picture") return cutIf(inside, [&] { paintOther(recipe, layer, box); });
        if (Inker::draws(layer))
            return cutIf(inside && layer.shape == "part", [&] { paintDrawing(recipe, layer, box); });
        if (inside) {
            cairo_new_path(cr);
            cairo_append_path(cr, last.get());
            cairo_clip(cr);
        }
        Brush brush(cr, scale);
        if (layer.shape == "glyph") {
            const Layer glyph = picked(layer);
            if (auto sign = signFor(glyph["text"])) return paintSign(*sign, glyph, box);
            return brush.glyph(glyph, box);
        }
        if (!makePath(cr, layer, box)) {
            warning("%s: unknown shape '%s', left out", recipe.where, layer["d"].empty() ? layer.shape : layer["d"]);
            return;
        }
        PathRef path(cairo_copy_path(cr), cairo_path_destroy);
        cairo_new_path(cr);
        brush.shape(layer, box, path.get());
        if (!inside) last = path;
    }

    // The origin is the centre of the box.
    void paintDrawing(const Recipe& recipe, const Layer& layer, const Rect& box) {
        cairo_translate(cr, box.center().x, box.center().y);
        inker.draw(recipe, layer);
    }

    // Clipping the finished drawing once costs far less than clipping each of its forms.
    void cutIf(bool cut, const std::function<void()>& draw) {
        if (cut) cairo_push_group(cr);
        draw();
        if (!cut) return;
        cairo_pop_group_to_source(cr);
        cairo_append_path(cr, last.get());
        cairo_fill(cr);
    }

    // `pick=3 text="a b c"` takes the third. Larger numbers start over, and a word always picks the same one.
    static Layer picked(Layer layer) {
        auto choice = splitWords(layer["text"], ' ');
        if (choice.empty() || !std::ranges::count(layer.values, "pick", &std::pair<std::string, std::string>::first))
            return layer;
        std::int64_t read = 0;
        readNumber(layer["pick"], read);
        auto number = std::uint32_t(read);
        if (!number)
            for (char c : layer["pick"]) number = number * 31 + std::uint8_t(c);
        std::string text(choice[(number + choice.size() - 1) % choice.size()]);
        for (auto& [key, value] : layer.values)
            if (key == "text") value = text;
        return layer;
    }

    // Where somebody has drawn an emoji, the drawing takes its place everywhere.
    std::optional<Recipe> signFor(std::string_view text) const {
        const bool isLetter = text.empty() || std::uint8_t(text[0]) < 0xE2;
        return isLetter || depth > 8 ? std::nullopt : findRecipe("emoji/" + std::string(text));
    }

    // It has an outline of its own, which takes the room of the layer's.
    void paintSign(const Recipe& sign, const Layer& layer, const Rect& box) {
        const float line = layer["line"].empty() ? 0 : numberOf(splitWords(layer["line"], ',')[0], 2);
        const float side = std::min(box.width, box.height) + 2 * line;
        const Size size = sizeOf(sign);
        const float zoom = side / std::max(size.width, size.height);
        cairo_translate(cr, box.center().x, box.center().y);
        cairo_scale(cr, zoom, zoom);
        Painter(cr, scale * zoom, depth + 1).paint(sign, {-size.width / 2, -size.height / 2, size.width, size.height});
    }

    // A picture with fixed edges is laid out again for the box; any other is scaled to it.
    void paintOther(const Recipe& recipe, const Layer& layer, const Rect& box) {
        auto other = findRecipe(layer["name"]);
        if (!other || depth > 8) {
            warning("%s: no recipe for picture '%s', left out", recipe.where, layer["name"]);
            return;
        }
        if (other->stretch != Insets{}) return Painter(cr, scale, depth + 1).paint(*other, box);
        Size size = sizeOf(*other);
        Rect whole{0, 0, size.width, size.height};
        cairo_translate(cr, box.x, box.y);
        cairo_scale(cr, box.width / size.width, box.height / size.height);
        if (isScattered) return printStamp(*other, whole);
        Painter(cr, scale * box.width / size.width, depth + 1).paint(*other, whole);
    }

    // A repeated picture is painted once for each power of two of its size, then stamped in every place.
    void printStamp(const Recipe& other, const Rect& whole) {
        const Rect room = grown(whole, std::max(whole.width, whole.height) / 4);  // a crown may reach beyond its size
        double density = 1, none = 0;
        cairo_user_to_device_distance(cr, &density, &none);
        density = std::exp2(std::ceil(std::log2(std::hypot(density, none))));
        auto [at, isNew] = stamps.try_emplace(density);
        if (isNew) {
            at->second = Pixels(int(std::ceil(room.width * density)), int(std::ceil(room.height * density)));
            Surface to(at->second);
            cairo_scale(to, density, density);
            cairo_translate(to, -room.x, -room.y);
            Painter(to, float(density), depth + 1).paint(other, whole);
        }
        cairo_translate(cr, room.x, room.y);
        cairo_scale(cr, 1 / density, 1 / density);
        cairo_set_source_surface(cr, Surface(at->second).surface, 0, 0);
        cairo_pattern_set_filter(cairo_get_source(cr), CAIRO_FILTER_BILINEAR);
        cairo_paint(cr);
    }

    cairo_t* cr;
    float scale;
    int depth;
    Inker inker;
    PathRef last;                     // `inside` clips to this
    bool isScattered = false;         // whether the current layer repeats its shape
    std::map<double, Pixels> stamps;  // the current layer's pictures, by pixels per unit
};

}

Pixels paintRecipe(const Recipe& recipe, Size size, float scale) {
    scale *= recipe.detail;
    Pixels pixels(std::max(1, int(std::lround(size.width * scale))),
                  std::max(1, int(std::lround(size.height * scale))));
    Surface to(pixels);
    cairo_scale(to, pixels.width / size.width, pixels.height / size.height);
    Painter(to, scale, 0).paint(recipe, {0, 0, size.width, size.height});
    std::exchange(Brush::spareSheet, {});  // by assignment, since a plain {} would keep the memory
    return pixels;
}
