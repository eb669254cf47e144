// Texts: shaped once, then drawn as one quad for each letter. Plain words go straight to the shaper, everything else
// (other scripts, emoji, wrapping) through Pango.
#include <hb.h>
#include "engine/base/direction.h"
#include "engine/draw/allowance.h"
#include "engine/draw/glyphs.h"
#include "engine/draw/line_ends.h"
#include "engine/draw/screen.h"

namespace {

// Line height above and below the baseline, per unit of font size, so that capitals and digits are vertically centred.
constexpr float Above = 1.007f, Below = 0.293f, LineHeight = Above + Below;

// A font takes milliseconds to open, so it is opened in one size only. Without hinting it scales to any other.
constexpr float FontSize = 32;

// Texts shrink to any size, but letters are only made in steps of half a unit.
float shareOfFont(const TextStyle& style) { return std::clamp(std::floor(style.size * 2) / 2, 1.f, 500.f) / FontSize; }

// Texts with an outline or a shadow stand on pictures and buttons: they are set heavier, with round corners. By how
// much their letters grow on each side. In Chinese, Japanese and Korean, their strokes would soon run together.
float heavier(const TextStyle& style, std::string_view text) {
    if (!style.outline.a && !style.shadow.a) return 0;
    const bool dense = std::ranges::any_of(text, [](std::uint8_t c) { return c >= 0xE3 && c <= 0xED; });
    return std::clamp((style.size - 8) * (dense ? 0.018f : 0.042f), 0.f, 3.5f);
}

struct Pen {
    PangoFont* font;  // kept by the font cache
    PangoGlyph glyph;
    float x, y;  // from the block's lower left corner
    int line;
    std::optional<Color> color;
};

constexpr float Spacing = 1.2f;  // between heavier letters, for each unit that they grow

struct ColorSpan {
    std::size_t begin, end;
    Color color;
};

class ShapedText : public TextBlock {
public:
    std::vector<Pen> pens;
    TextStyle style;
    float heavier = 0;  // how much the letters grow on each side

    ~ShapedText() override { withQuads().erase(this); }

    void draw(Canvas& canvas, const Transform& t, Color tint) const override {
        Screen* screen = openedScreen();
        if (&canvas != screen || (tint.a == 0 && !canvas.rehearsing)) return;
        float density = std::hypot(t.a, t.b) * screen->unitPixels();
        if (density <= 0) return;
        // Letters are made at a few scales and stretched in between.
        float steps = std::ceil(std::log2(density / pixelScale()) * 2 - 0.3f);
        float wanted = pixelScale() * std::exp2(std::clamp(steps, -6.f, 4.f) / 2);
        if (wanted != scale || epoch != glyphEpoch()) {
            if (canvas.rehearsing && timeForPixels.left() <= 0) return void(++canvas.missed);
            timeForPixels.spend([&] { makeQuads(screen->device(), wanted); });
        }

        const Transform at = fromPixels(t, screen->unitPixels());
        for (std::size_t i = 0, first = 0; i < quads.size(); first = i) {
            while (i < quads.size() && quads[i].page == quads[first].page) ++i;
            addTo(*screen, std::span(quads).subspan(first, i - first), at, tint);
        }
    }

private:
    struct Quad {
        PixelPage* page;
        float left, top, width, height, u, v, u2, v2;  // in pixels at `scale`; u and v within the page
        Color above, below;
    };
    // From the pixels of the letters to the screen.
    Transform fromPixels(Transform t, float unit) const {
        for (float* part : {&t.a, &t.b, &t.c, &t.d}) *part /= scale;
        if (t.b == 0 && t.c == 0 && std::abs(t.a * unit - 1) < 1e-3f) {  // upright: on whole pixels, to stay sharp
            t.tx = std::round(t.tx * unit) / unit;
            t.ty = std::round(t.ty * unit) / unit;
        }
        return t;
    }

    // Letters of the same page.
    static void addTo(Screen& screen, std::span<const Quad> letters, const Transform& at, Color tint) {
        auto tinted = [tint](Color c) {
            c = c * tint;
            auto part = [&](int value) { return std::uint8_t((value * c.a + 127) / 255); };
            return PageVertex{0, 0, part(c.r), part(c.g), part(c.b), c.a, 0, 0};
        };
        static std::vector<PageVertex> vertices;
        vertices.resize(letters.size() * 4);
        PageVertex* to = vertices.data();
        for (const Quad& q : letters) {
            Point corner = at({q.left, q.top}), right{at.a * q.width, at.b * q.width};
            Point down{-at.c * q.height, -at.d * q.height};
            PageVertex above = tinted(q.above), below = q.below == q.above ? above : tinted(q.below);
            auto set = [&to](const PageVertex& color, Point p, float u, float v) {
                *to++ = {p.x, p.y, color.r, color.g, color.b, color.a, u, v};
            };
            set(above, corner, q.u, q.v);
            set(above, corner + right, q.u2, q.v);
            set(below, corner + right + down, q.u2, q.v2);
            set(below, corner + down, q.u, q.v2);
        }
        static std::vector<int> indices;  // only grows, since it is the same for any text
        for (int n = int(indices.size()) / 6 * 4; indices.size() < letters.size() * 6; n += 4)
            for (int k : {0, 1, 2, 0, 2, 3}) indices.push_back(n + k);
        screen.add(*letters.front().page, vertices, std::span(indices).first(letters.size() * 6));
    }

    mutable std::vector<Quad> quads;
    mutable float scale = 0;
    mutable int epoch = -1;

    static std::unordered_set<const ShapedText*>& withQuads() {
        static auto* all = new std::unordered_set<const ShapedText*>;  // outlives the texts that static objects hold
        return *all;
    }
    // Drops quads along with their letters: most belong to hidden windows, which may never be drawn again.
    static void dropStaleQuads() {
        static int seenEpoch = 0;
        if (std::exchange(seenEpoch, glyphEpoch()) == glyphEpoch()) return;
        for (const ShapedText* text : withQuads()) text->quads = std::vector<Quad>();
        withQuads().clear();
    }

    void makeQuads(DrawDevice& device, float wanted) const {
        dropStaleQuads();
        withQuads().insert(this);
        scale = wanted;
        epoch = glyphEpoch();
        float weight = heavier * scale, outline = style.outline.a ? style.outlineWidth * scale : 0;
        quads.clear();
        quads.reserve(pens.size() * (1 + (style.shadow.a > 0) + (outline > 0)));
        // Layer by layer, so that no letter's outline covers its neighbour.
        if (style.shadow.a) addLayer(device, style.shadowOffset, outline + weight, &style.shadow);
        if (outline > 0) addLayer(device, {}, outline + weight, &style.outline);
        addLayer(device, {}, weight, nullptr);
    }

    void addLayer(DrawDevice& device, Point offset, float outline, const Color* flat) const {
        const float fontScale = scale * shareOfFont(style);
        for (const Pen& pen : pens) {
            float x = (pen.x + offset.x) * scale, y = std::round((pen.y + offset.y) * scale);
            float whole = std::floor(x + 0.125f);
            int step = int((x + 0.125f - whole) * 4);
            const GlyphPixels* pixels = &findGlyph(device, pen.font, pen.glyph, fontScale, step, outline);
            if (!pixels->place && flat != &style.outline)
                pixels = &findGlyph(device, pen.font, pen.glyph, fontScale, step, 0);  // an emoji has no outline
            if (!pixels->place) continue;
            const PixelRect& r = pixels->place->rect;
            PixelPage& page = *pixels->place->page;
            Quad q{&page,
                   whole + pixels->left,
                   y + pixels->top,
                   float(r.width),
                   float(r.height),
                   float(r.x) / page.width,
                   float(r.y) / page.height,
                   float(r.x + r.width) / page.width,
                   float(r.y + r.height) / page.height,
                   White,
                   White};
            if (flat) {
                q.above = q.below = *flat;
            } else if (!pixels->colored) {
                q.above = colorAt(pen, q.top - y);
                q.below = colorAt(pen, q.top - q.height - y);
            }
            quads.push_back(q);
        }
    }

    // The gradient runs from the top of the capitals down to the baseline.
    Color colorAt(const Pen& pen, float pixelsAbove) const {
        if (pen.color) return *pen.color;
        if (!style.colorBottom) return style.color;
        float f = std::clamp(pixelsAbove / (style.size * scale * 0.72f), 0.f, 1.f);
        auto mix = [&](int top, int bottom) { return std::uint8_t(bottom + (top - bottom) * f + 0.5f); };
        const Color &a = style.color, &b = *style.colorBottom;
        return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
    }
};

// "[color=0xFF8800]word[/color]" becomes "word" and its colour. Anything else in brackets is text.
std::string takeColors(std::string_view text, std::vector<ColorSpan>& spans) {
    std::string plain;
    constexpr std::string_view Open = "[color=0x", Close = "[/color]";
    std::vector<ColorSpan> open;
    for (std::size_t i = 0; i < text.size();) {
        unsigned rgb = 0;
        std::string_view rest = text.substr(i);
        if (rest.starts_with(Open)) {
            const char* digits = rest.data() + Open.size();
            const char* last = digits + std::min<std::size_t>(6, rest.size() - Open.size());
            auto [end, error] = std::from_chars(digits, last, rgb, 16);
            if (error == std::errc() && end == digits + 6 && rest.size() > Open.size() + 6 && *end == ']') {
                open.push_back({plain.size(), 0, {std::uint8_t(rgb >> 16), std::uint8_t(rgb >> 8), std::uint8_t(rgb)}});
                i += Open.size() + 7;
                continue;
            }
        } else if (!open.empty() && rest.starts_with(Close)) {
            open.back().end = plain.size();
            spans.push_back(open.back());
            open.pop_back();
            i += Close.size();
            continue;
        }
        plain += text[i++];
    }
    for (ColorSpan& span : open) spans.push_back({span.begin, plain.size(), span.color});
    return plain;
}

struct Font {
    PangoFontDescription* description;
    PangoFont* font;
};

std::string languageFont = "Noto Sans";
bool languageRunsLeft = false;
std::map<std::string, Font> fonts;

const Font& fontOf(const TextStyle& style) {
    Font& font = fonts[style.font];
    if (!font.font) {
        font.description = pango_font_description_new();
        pango_font_description_set_family(font.description, (style.font.empty() ? languageFont : style.font).c_str());
        pango_font_description_set_absolute_size(font.description, FontSize * PANGO_SCALE);
        pango_font_description_set_weight(font.description, PANGO_WEIGHT_BOLD);  // phones get no other
        font.font = pango_context_load_font(pangoContext(), font.description);
    }
    return font;
}

// Keeps fonts alive, because the letter cache identifies them by address.
PangoFont* keepFont(PangoFont* font) {
    static std::unordered_set<PangoFont*> kept;
    if (kept.insert(font).second) g_object_ref(font);
    return font;
}

// Thai has no spaces: its lines break by a dictionary. Reading it with the first Thai word would cost a frame.
void readThaiDictionary() {
    PangoLogAttr breaks[4];
    pango_get_log_attrs("ไทย", -1, -1, pango_language_from_string("th"), breaks, std::size(breaks));
}

class Shaper {
public:
    Shaper(std::string_view marked, const TextStyle& style)
        : style(style),
          unit(shareOfFont(style) / PANGO_SCALE),
          text(style.plain ? std::string(marked) : takeColors(marked, colors)),
          made(std::make_shared<ShapedText>()) {
        made->style = style;
        made->heavier = heavier(style, text);
        std::ranges::replace(text, '\t', ' ');  // several in a row would run over the line's end
        if (g_utf8_validate(text.data(), text.size(), nullptr)) return;
        std::unique_ptr<char, decltype(&g_free)> valid(g_utf8_make_valid(text.data(), text.size()), g_free);
        text = valid.get();
    }

    TextRef shape() {
        if (!shapePlain()) shapeWithPango();
        made->lines = std::max<int>(1, int(widths.size()));
        made->size = {widths.empty() ? 0 : *std::ranges::max_element(widths), made->lines * style.size * LineHeight};
        for (Pen& pen : made->pens) {
            float space = made->size.width - widths[pen.line];
            bool end = made->rightToLeft ? style.align == TextStyle::Start : style.align == TextStyle::End;
            pen.x += style.align == TextStyle::Center ? space / 2 : end ? space : 0;
            pen.y += made->size.height - (pen.line * LineHeight + Above) * style.size;
        }
        return made;
    }

private:
    // One line of European letters, digits and punctuation that needs no wrapping.
    bool shapePlain() {
        for (std::size_t i = 0; i < text.size(); ++i) {
            auto c = std::uint8_t(text[i]);
            if (c < ' ' || c > 0xD4 || c == 0xCC || c == 0xCD) return false;  // up to Cyrillic, no combining marks
        }
        PangoFont* font = fontOf(style).font;
        static hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_reset(buffer);
        hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(pango_font_get_hb_font(font), buffer, nullptr, 0);
        unsigned count = 0;
        hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
        hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        float x = 0;
        made->pens.reserve(count);
        for (unsigned i = 0; i < count; ++i) {
            if (!glyphs[i].codepoint) {
                made->pens.clear();  // another font may have it
                return false;
            }
            addPen(font, glyphs[i].codepoint, x + float(places[i].x_offset) * unit, float(places[i].y_offset) * unit, 0,
                   glyphs[i].cluster);
            x += float(places[i].x_advance) * unit + made->heavier * Spacing;
        }
        if (style.wrapWidth > 0 && x > style.wrapWidth) {
            made->pens.clear();
            return false;
        }
        widths = {x};
        return true;
    }

    void shapeWithPango() {
        static const auto dictionary = std::async(std::launch::async, readThaiDictionary);
        PangoLayout* layout = newLayout(text);
        constexpr int MostEven = 4;
        if (style.align == TextStyle::Center) evenOut(layout, style.maxLines > 0 ? style.maxLines : MostEven);
        int count = pango_layout_get_line_count(layout);
        int whole = style.maxLines > 0 && count > style.maxLines ? style.maxLines - 1 : count;
        for (int i = 0; i < whole; ++i) addLine(pango_layout_get_line_readonly(layout, i), 0);
        if (whole < count) {  // the rest goes into one line that ends in an ellipsis
            std::size_t start = pango_layout_get_line_readonly(layout, whole)->start_index;
            std::string rest = text.substr(start);
            std::ranges::replace(rest, '\n', ' ');
            PangoLayout* last = newLayout(rest);
            pango_layout_set_ellipsize(last, PANGO_ELLIPSIZE_END);
            pango_layout_set_height(last, -1);
            addLine(pango_layout_get_line_readonly(last, 0), start);
            g_object_unref(last);
        }
        g_object_unref(layout);
    }

    PangoLayout* newLayout(const std::string& of) {
        PangoLayout* layout = pango_layout_new(pangoContext());
        pango_layout_set_font_description(layout, fontOf(style).description);
        pango_layout_set_text(layout, of.data(), int(of.size()));
        PangoAttrList* list = pango_attr_list_new();
        if (made->heavier > 0 && !languageRunsLeft)
            pango_attr_list_insert(list, pango_attr_letter_spacing_new(int(made->heavier * Spacing / unit)));
        if (style.wrapWidth > 0) {
            keepTogether(of, list, style.wrapWidth / (style.size + made->heavier * Spacing));
            pango_layout_set_width(layout, int(std::ceil(style.wrapWidth / unit)));
            pango_layout_set_wrap(layout, hasEndlessWord(of) ? PANGO_WRAP_CHAR : PANGO_WRAP_WORD_CHAR);
        }
        pango_layout_set_attributes(layout, list);
        pango_attr_list_unref(list);
        return layout;
    }

    void addLine(PangoLayoutLine* line, std::size_t textOffset) {
        int row = int(widths.size()), x = 0;
        if (!row) made->rightToLeft = line->resolved_dir == PANGO_DIRECTION_RTL;
        for (GSList* at = line->runs; at; at = at->next) {
            auto* run = static_cast<PangoGlyphItem*>(at->data);
            PangoFont* font = keepFont(run->item->analysis.font);
            for (int i = 0; i < run->glyphs->num_glyphs; ++i) {
                const PangoGlyphInfo& g = run->glyphs->glyphs[i];
                if (g.glyph != PANGO_GLYPH_EMPTY && !(g.glyph & PANGO_GLYPH_UNKNOWN_FLAG))
                    addPen(font, g.glyph, float(x + g.geometry.x_offset) * unit, -float(g.geometry.y_offset) * unit,
                           row, textOffset + run->item->offset + run->glyphs->log_clusters[i]);
                x += g.geometry.width;
            }
        }
        widths.push_back(float(x) * unit);
    }

    void addPen(PangoFont* font, PangoGlyph glyph, float x, float y, int line, std::size_t byte) {
        std::optional<Color> color;
        for (const ColorSpan& span : colors)
            if (byte >= span.begin && byte < span.end) color = span.color;
        made->pens.push_back({font, glyph, x, y, line, color});
    }

    const TextStyle& style;
    const float unit;  // design units per unit of the shaper
    std::vector<ColorSpan> colors;
    std::string text;
    std::shared_ptr<ShapedText> made;
    std::vector<float> widths;
};

// A paragraph takes its direction from its first letter, which may belong to a player's name. So an invisible mark goes
// first. Others keep a number's signs where they are: "+5%", "-3", "$10", "#1", "06-15". As that brings the digits of
// "name+7" next to the name, a narrow space parts them.
std::string markedRightToLeft(std::string_view text) {
    constexpr std::string_view ToLeft = "\u200F", ToRight = "\u200E", NarrowSpace = "\u202F";
    auto isDigit = [text](std::size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
    auto isNumbersSign = [&](std::size_t at) {
        constexpr std::string_view Leading = "+-$#";
        return text[at] == '%' ? isDigit(at - 1) : isDigit(at + 1) && Leading.find(text[at]) != Leading.npos;
    };
    std::string marked(ToLeft);
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool joins = isNumbersSign(i);
        if (joins && i >= 2 && hasRightToLeftLetters(text.substr(i - 2, 1))) marked += NarrowSpace;
        if (joins) marked += ToRight;
        marked += text[i];
        if (joins) marked += ToRight;
        if (text[i] == '\n') marked += ToLeft;
    }
    return marked;
}

}

TextRef shapeText(std::string_view text, const TextStyle& style) {
    if (languageRunsLeft && hasRightToLeftLetters(text)) return Shaper(markedRightToLeft(text), style).shape();
    return Shaper(text, style).shape();
}

void setTextLanguage(const std::string& code) {
    PangoLanguage* language = pango_language_from_string(code.c_str());
    languageRunsLeft = pango_language_matches(language, "ar");
    // Without a name for it, any Arabic font might be used.
    languageFont = languageRunsLeft ? "Noto Sans,Noto Sans Arabic" : "Noto Sans";
    pango_context_set_language(pangoContext(), language);
    fonts.clear();  // the old ones stay alive: letters on the screen still use them
}
