/*
 * Keeps a cache of rendered glyphs and one text context per thread. `findGlyph` looks a glyph up
 * by font, size, pen step and outline, and has it drawn through Cairo and placed on the device if
 * it is new. `glyphEpoch` and `trimGlyphs` can empty the whole cache at once; a reference from
 * `findGlyph` holds only until then, and a changed epoch tells that it is gone.
 */
#include "engine/draw/glyphs.h"
#include <cairo/cairo-ft.h>
#include "engine/draw/surface.h"

namespace {

constexpr std::size_t Budget = 8 << 20;  // bytes of pixels; a screen full of text takes less

struct Key {
    PangoFont* font;
    PangoGlyph glyph;
    int scale, step, outline;
    bool operator==(const Key&) const = default;
};
struct Hash {
    std::size_t operator()(const Key& k) const {
        std::size_t h = std::size_t(k.font) >> 4;
        // With a step from 0 to 3, scale and step never mix: 256 and 1 give 1025.
        for (std::size_t part : {std::size_t(k.glyph), std::size_t(k.scale * 4 + k.step), std::size_t(k.outline)})
            h = (h ^ part) * 0x9E3779B97F4A7C15ull;
        return h ^ h >> 32;
    }
};

std::unordered_map<Key, GlyphPixels, Hash> glyphs;
std::size_t bytes = 0;
int epoch = 0, seenPixelEpoch = 0;

void dropGlyphs() {
    glyphs.clear();
    bytes = 0;
    ++epoch;
}

bool isColored(cairo_scaled_font_t* font) {
    FT_Face face = cairo_ft_scaled_font_lock_face(font);
    bool colored = face && FT_HAS_COLOR(face);
    cairo_ft_scaled_font_unlock_face(font);
    return colored;
}

GlyphPixels makeGlyph(DrawDevice& device, const Key& key, float scale, float outline) {
    cairo_scaled_font_t* font = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(key.font));
    bool colored = isColored(font);
    if (colored && outline > 0) return {};
    cairo_glyph_t glyph{key.glyph, 0, 0};
    cairo_text_extents_t box;
    cairo_scaled_font_glyph_extents(font, &glyph, 1, &box);
    if (box.width <= 0 || box.height <= 0) return {};

    float space = outline + 2;
    // Bounds in whole pixels around the pen, y downward. A bearing of 1 and a width of 6 at scale
    // 2 without outline give left 0 and width 16 - 0 + 1 = 17.
    int left = int(std::floor(box.x_bearing * scale - space)), top = int(std::floor(box.y_bearing * scale - space));
    int width = int(std::ceil((box.x_bearing + box.width) * scale + space)) - left + 1;
    int height = int(std::ceil((box.y_bearing + box.height) * scale + space)) - top + 1;
    Pixels pixels(width, height);
    Surface cr(pixels);
    cairo_translate(cr, -left + key.step / 4., -top);
    cairo_scale(cr, scale, scale);
    cairo_set_font_face(cr, cairo_scaled_font_get_font_face(font));
    cairo_matrix_t matrix;
    cairo_scaled_font_get_font_matrix(font, &matrix);
    cairo_set_font_matrix(cr, &matrix);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_hint_style(options, outline > 0 ? CAIRO_HINT_STYLE_NONE : CAIRO_HINT_STYLE_SLIGHT);
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    cairo_set_font_options(cr, options);
    cairo_font_options_destroy(options);
    cairo_set_source_rgb(cr, 1, 1, 1);
    if (outline > 0) {
        cairo_glyph_path(cr, &glyph, 1);
        cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
        // Half the stroke lies inside the letter, and the pen is scaled with the context: an
        // outline of 3 pixels at scale 2 needs a width of 3, which is 6 pixels.
        cairo_set_line_width(cr, 2 * outline / scale);
        cairo_stroke_preserve(cr);
        cairo_fill(cr);
    } else {
        cairo_show_glyphs(cr, &glyph, 1);
    }
    // Cairo may still hold back drawing, and the pixels are read directly after this.
    cairo_surface_flush(cr.surface);
    bytes += pixels.data.size() * 4;
    return {placePixels(device, pixels, false), float(left), float(-top), colored};
}

}

const GlyphPixels& findGlyph(DrawDevice& device, PangoFont* font, PangoGlyph glyph, float scale, int step,
                             float outline) {
    // Scale is rounded to 1/256 and outline to 1/8 pixel, so nearly equal sizes share one picture,
    // drawn at the exact size of whoever asked first.
    Key key{font, glyph, int(std::lround(scale * 256)), step, int(std::lround(outline * 8))};
    auto [at, isNew] = glyphs.try_emplace(key);
    if (isNew) at->second = makeGlyph(device, key, scale, outline);
    return at->second;
}

int glyphEpoch() {
    // `findGlyph` doesn't check this itself, so the epoch has to be asked before cached letters
    // are used on a new screen.
    if (seenPixelEpoch != pixelEpoch) {
        seenPixelEpoch = pixelEpoch;
        dropGlyphs();
    }
    return epoch;
}

void trimGlyphs() {
    if (bytes > Budget) dropGlyphs();
}

PangoContext* pangoContext() {
    thread_local PangoContext* context = [] {
        PangoFontMap* fonts = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);  // not Apple's own
        pango_cairo_font_map_set_resolution(PANGO_CAIRO_FONT_MAP(fonts), 72);
        PangoContext* made = pango_font_map_create_context(fonts);
        // Widths in design units, the same at every resolution.
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        // Otherwise Pango would round glyph positions to whole units, which spoils the spacing at
        // larger scales.
        pango_context_set_round_glyph_positions(made, FALSE);
        return made;
    }();
    return context;
}
