#include "engine/draw/surface.h"
#include "engine/draw/glyphs.h"

void setColor(cairo_t* cr, Color c) { cairo_set_source_rgba(cr, c.r / 255., c.g / 255., c.b / 255., c.a / 255.); }

bool savePng(const Pixels& pixels, const std::string& path) {
    Pixels copy = pixels;
    Surface surface(copy);
    return cairo_surface_write_to_png(surface.surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
}

// Three running averages, one after the other, come close to a bell curve.
void blur(Pixels& pixels, float radius) {
    int reach = int(std::lround(radius / 2));
    if (reach < 1) return;
    std::vector<std::uint32_t> line;
    auto pass = [&](std::uint32_t* data, int count, int step) {
        line.resize(count);
        std::uint32_t sum[4] = {}, size = 2 * reach + 1;
        auto change = [&](int at, int sign) {
            if (at < 0 || at >= count) return;
            std::uint32_t pixel = data[std::size_t(at) * step];
            for (int c = 0; c < 4; ++c) sum[c] += sign * int(pixel >> c * 8 & 0xFF);
        };
        for (int i = 0; i < reach; ++i) change(i, 1);
        for (int i = 0; i < count; ++i) {
            change(i + reach, 1);
            line[i] = 0;
            for (int c = 0; c < 4; ++c) line[i] |= (sum[c] + size / 2) / size << c * 8;
            change(i - reach, -1);
        }
        for (int i = 0; i < count; ++i) data[std::size_t(i) * step] = line[i];
    };
    for (int i = 0; i < 3; ++i) {
        for (int y = 0; y < pixels.height; ++y) pass(pixels.row(y), pixels.width, 1);
        for (int x = 0; x < pixels.width; ++x) pass(pixels.data.data() + x, pixels.height, pixels.width);
    }
}

void drawGlyph(cairo_t* cr, std::string_view text, const Rect& box, Color color) {
    PangoLayout* layout = pango_layout_new(pangoContext());
    PangoFontDescription* font = pango_font_description_from_string("Noto Sans Bold");
    pango_font_description_set_absolute_size(font, 100 * PANGO_SCALE);
    pango_layout_set_font_description(layout, font);
    pango_font_description_free(font);
    pango_layout_set_text(layout, text.data(), int(text.size()));
    PangoRectangle ink;
    pango_layout_get_extents(layout, &ink, nullptr);
    if (ink.width > 0 && ink.height > 0) {
        double scale = std::min(box.width / ink.width, box.height / ink.height) * PANGO_SCALE;
        cairo_save(cr);
        cairo_translate(cr, box.center().x, box.center().y);
        cairo_scale(cr, scale, scale);
        cairo_translate(cr, -(ink.x + ink.width / 2.) / PANGO_SCALE, -(ink.y + ink.height / 2.) / PANGO_SCALE);
        setColor(cr, color);
        pango_cairo_show_layout(cr, layout);
        cairo_restore(cr);
    }
    g_object_unref(layout);
}
