/*
 * Turns pictures held as pixels into PNG files, blurs them in place, and draws a single letter or
 * emoji into a box on a Cairo context. Cairo and the plain loops work on the same memory: a
 * Surface wraps a Pixels that must outlive it. A letter or emoji is first drawn on a sheet of its
 * own at the density of the screen, then sharpened there, and only then painted into the caller's
 * context.
 */
#include "engine/draw/surface.h"
#include <hb-ot.h>
#include "engine/draw/glyphs.h"
#include "engine/draw/image_file.h"

// Cairo takes parts from 0 to 1 and multiplies the colour by its alpha itself, so the channels go
// in unmultiplied.
void setColor(cairo_t* cr, Color c) { cairo_set_source_rgba(cr, c.r / 255., c.g / 255., c.b / 255., c.a / 255.); }

bool savePng(const Pixels& pixels, const std::string& path) {
    // Alpha is raised in a copy, so the caller's picture keeps its glow. A pixel of 0x00400000 is
    // saved as 0x40400000.
    Pixels copy = pixels;
    for (std::uint32_t& pixel : copy.data)  // light may be brighter than its alpha, which no file can store
        pixel = std::max({pixel >> 24, pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255}) << 24 | (pixel & 0xFFFFFF);
    Surface surface(copy);
    return cairo_surface_write_to_png(surface.surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
}

// The channels of one pixel, and of four side by side. (GCC loses an attribute that depends on a template.)
using Bytes = std::uint8_t __attribute__((vector_size(4)));
using Sums = std::uint32_t __attribute__((vector_size(16)));
using Bytes4 = std::uint8_t __attribute__((vector_size(16)));
using Sums4 = std::uint32_t __attribute__((vector_size(64)));

// The running average of a row or column of pixels, or of several columns side by side.
template <class Bytes, class Sums>
static void average(std::uint32_t* data, int count, int step, int reach) {
    // A division as a multiplication in 65536ths. With a reach of 1 it is 21845: three white
    // pixels sum to 765, and adding 32768 before the shift gives 255 again, where plain truncation
    // would give 254 and darken with each pass.
    const std::uint32_t part = 65536 / (2 * reach + 1);
    static thread_local std::vector<Sums> line;
    // The averages read from this copy, so results can be written straight back into the picture.
    // Entry i + reach holds pixel i.
    line.assign(count + 2 * reach + 1, Sums{});  // with empty pixels on both sides
    for (int i = 0; i < count; ++i) {
        Bytes pixels;
        std::memcpy(&pixels, &data[std::size_t(i) * step], sizeof pixels);
        line[i + reach] = __builtin_convertvector(pixels, Sums);
    }
    Sums sum{};
    // The sum starts one entry short of a full window. Each round adds the newest entry, writes
    // the average, then drops the oldest, so the cost doesn't grow with the reach.
    for (int i = 0; i < 2 * reach; ++i) sum += line[i];
    for (int i = 0; i < count; ++i) {
        sum += line[i + 2 * reach];
        Bytes pixels = __builtin_convertvector((sum * part + 32768) >> 16, Bytes);
        std::memcpy(&data[std::size_t(i) * step], &pixels, sizeof pixels);
        sum -= line[i];
    }
}

// Three running averages in a row come close to a bell curve.
void blur(Pixels& pixels, float radius) {
    constexpr int Side = 4;
    // A radius below 1 rounds to no reach and leaves the picture alone. A radius of 10 gives a
    // reach of 5, so light spreads up to 15 pixels over the three rounds.
    const int reach = int(std::lround(radius / 2)), width = pixels.width, height = pixels.height;
    if (reach < 1) return;
    for (int i = 0; i < 3; ++i) {
        for (int y = 0; y < height; ++y) average<Bytes, Sums>(pixels.row(y), width, 1, reach);
        int x = 0;
        // Four columns fit one Bytes4, as neighbours in a row lie side by side in memory. With a
        // width of 10, columns 8 and 9 are left for the single loop.
        for (; x + Side <= width; x += Side) average<Bytes4, Sums4>(pixels.data.data() + x, height, width, reach);
        for (; x < width; ++x) average<Bytes, Sums>(pixels.data.data() + x, height, width, reach);
    }
}

// The colour font's own picture for a text of one emoji. Cairo could draw it too, but would keep a copy for every size
// it was asked for.
static std::optional<Pixels> emojiOf(PangoLayout* layout) {
    const GSList* runs = pango_layout_get_line_readonly(layout, 0)->runs;
    if (!runs || runs->next || pango_layout_get_line_count(layout) > 1) return {};
    auto* run = static_cast<const PangoGlyphItem*>(runs->data);
    std::span glyphs(run->glyphs->glyphs, std::size_t(run->glyphs->num_glyphs));
    auto takesRoom = [](const PangoGlyphInfo& glyph) { return glyph.geometry.width > 0; };
    if (!run->item->analysis.font || std::ranges::count_if(glyphs, takesRoom) != 1) return {};
    std::unique_ptr<hb_blob_t, decltype(&hb_blob_destroy)> png(
        hb_ot_color_glyph_reference_png(pango_font_get_hb_font(run->item->analysis.font), glyphs[0].glyph),
        hb_blob_destroy);
    unsigned length = 0;
    const char* bytes = hb_blob_get_data(png.get(), &length);
    // Without a PNG in the font the blob is empty, and the caller draws the text as ordinary
    // letters.
    return length ? readPng({bytes, length}) : std::nullopt;
}

void drawGlyph(cairo_t* cr, std::string_view text, const Rect& box, Color color) {
    constexpr float Size = 100, Strike = 109;  // the colour font's pictures are made for letters of 109 pixels
    PangoLayout* layout = pango_layout_new(pangoContext());
    PangoFontDescription* font = pango_font_description_from_string("Noto Sans Bold");
    pango_font_description_set_absolute_size(font, Size * PANGO_SCALE);
    pango_layout_set_font_description(layout, font);
    pango_font_description_free(font);
    pango_layout_set_text(layout, text.data(), int(text.size()));
    std::optional<Pixels> emoji = emojiOf(layout);
    PangoRectangle ink{};
    if (!emoji) pango_layout_get_extents(layout, &ink, nullptr);
    float width = emoji ? float(emoji->width) * Size / Strike : float(ink.width) / PANGO_SCALE;
    float height = emoji ? float(emoji->height) * Size / Strike : float(ink.height) / PANGO_SCALE;
    // A blank such as a space has no ink, and would divide by zero below.
    if (width > 0 && height > 0 && box.width > 0 && box.height > 0) {
        double pixels = 1, none = 0;
        cairo_user_to_device_distance(cr, &pixels, &none);
        // For a shape of 80 by 100 in a box of 50 by 50, the scale is 0.5. At a density of 2 the
        // sheet is 84 by 104, with two spare pixels on each side. The limit keeps its longer side
        // near 4096.
        float scale = std::min(box.width / width, box.height / height),
              largest = 4096 / (std::max(width, height) * scale);
        float density = std::min(float(std::hypot(pixels, none)), largest);
        Pixels sheet(int(std::ceil(width * scale * density)) + 4, int(std::ceil(height * scale * density)) + 4);
        {
            // This surface must be gone before sharpen changes the same pixels directly.
            Surface to(sheet);
            cairo_translate(to, 2, 2);
            cairo_scale(to, scale * density, scale * density);
            if (emoji) {
                cairo_scale(to, Size / Strike, Size / Strike);
                cairo_set_source_surface(to, Surface(*emoji).surface, 0, 0);
                cairo_paint(to);
            } else {
                // Moves the upper left corner of the ink, not of the line, to the origin.
                cairo_translate(to, -float(ink.x) / PANGO_SCALE, -float(ink.y) / PANGO_SCALE);
                setColor(to, color);
                pango_cairo_show_layout(to, layout);
            }
        }
        sharpen(sheet, scale * density * Size / Strike);
        Surface from(sheet);
        cairo_save(cr);
        cairo_translate(cr, box.center().x - width * scale / 2, box.center().y - height * scale / 2);
        cairo_scale(cr, 1 / density, 1 / density);
        // The context now counts in sheet pixels, so this takes back the margin of two.
        cairo_set_source_surface(cr, from.surface, -2, -2);
        cairo_paint_with_alpha(cr, color.a / 255.);
        cairo_restore(cr);
    }
    g_object_unref(layout);
}
