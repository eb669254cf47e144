// Texts: shaped once, then drawn as one quad for each letter. Plain words go straight to the shaper, everything else
// (other scripts, emoji, wrapping) through Pango.
#include <hb.h>
#include "engine/base/direction.h"
#include "engine/draw/allowance.h"
#include "engine/draw/glyphs.h"
#include "engine/draw/screen.h"
#include "engine/draw/words.h"

namespace {

// Line height above and below the baseline, per unit of font size, so that capitals and digits are vertically centred.
constexpr float Above = 1.007f, Below = 0.293f, LineHeight = Above + Below;

// A font takes milliseconds to open, so it is opened in one size only. Without hinting it scales to any other.
constexpr float FontSize = 32;

// Texts shrink to any size, but letters are only made in steps of half a unit.
float shareOfFont(const TextStyle& style) { return std::clamp(std::floor(style.size * 2) / 2, 1.f, 500.f) / FontSize; }

// Texts with an outline or a shadow stand on pictures and buttons: they are set heavier, with round corners. By how much
// their letters grow on each side. In Chinese, Japanese and Korean, their strokes would soon run together.
float heavier(const TextStyle& style, std::string_view text) {
    if (!style.bold || !(style.outline.a || style.shadow.a)) return 0;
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
std::map<std::pair<std::string, bool>, Font> fonts;

const Font& fontOf(const TextStyle& style) {
    Font& font = fonts[{style.font, style.bold}];
    if (!font.font) {
        font.description = pango_font_description_new();
        pango_font_description_set_family(font.description, (style.font.empty() ? languageFont : style.font).c_str());
        pango_font_description_set_absolute_size(font.description, FontSize * PANGO_SCALE);
        if (style.bold) pango_font_description_set_weight(font.description, PANGO_WEIGHT_BOLD);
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

// For each line, Pango seeks a break in all that is left of a word. With thousands of letters that takes a second, so
// such a text may break anywhere.
bool hasEndlessWord(std::string_view text) {
    constexpr int Endless = 500;  // bytes
    int length = 0;
    return std::ranges::any_of(text, [&length](std::uint8_t c) {
        length = c <= ' ' || c >= 0xE0 ? 0 : length + 1;  // scripts without spaces break within their words
        return length > Endless;
    });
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
        evenOut(layout);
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
        keepTogether(of, list);
        pango_layout_set_attributes(layout, list);
        pango_attr_list_unref(list);
        if (style.wrapWidth > 0) {
            pango_layout_set_width(layout, int(std::ceil(style.wrapWidth / unit)));
            pango_layout_set_wrap(layout, hasEndlessWord(of) ? PANGO_WRAP_CHAR : PANGO_WRAP_WORD_CHAR);
        }
        return layout;
    }

    // Marks what no line's end may part. Pango's time grows with the square of the marks, so endless texts get none.
    void keepTogether(std::string_view of, PangoAttrList* list) const {
        constexpr std::size_t Endless = 3000;  // bytes
        if (of.size() > Endless) return;
        auto keep = [&](std::size_t begin, std::size_t end, float letters) {
            if (letters * (style.size + made->heavier * Spacing) >= 1.03f * style.wrapWidth) return;  // it must break
            PangoAttribute* together = pango_attr_allow_breaks_new(false);
            together->start_index = guint(begin);
            together->end_index = guint(end);
            pango_attr_list_insert(list, together);
        };
        // A number stays with the sign before it, as in "+5" and "Lv.60".
        constexpr float Digit = 0.6f;  // the width of a letter is 1
        for (auto sign = of.find_first_of("+."); sign != of.npos; sign = of.find_first_of("+.", sign + 1)) {
            const auto end = std::min(of.find_first_not_of("0123456789", sign + 1), of.size());
            keep(sign, end, Digit * float(end - sign));
        }
        // The Thai dictionary would part a foreign name from its last, silent letter.
        constexpr std::size_t Letter = 3, Syllable = 3 * Letter;  // in bytes
        for (auto silent = of.find("์", Syllable); silent != of.npos; silent = of.find("์", silent + Syllable))
            if (std::uint8_t(of[silent - Syllable]) == 0xE0) keep(silent - Syllable, silent + Letter, 3);
        for (std::size_t at = 0, length; at < of.size(); at += std::max<std::size_t>(length, 1))
            if ((length = wordLength(of.substr(at)))) keep(at, at + length, float(length / Letter));
    }

    // Thai has spaces between phrases only, and Chinese and Japanese have signs: a line that ends there parts no word.
    static bool endAtPauses(PangoLayout* layout) {
        constexpr std::array<std::string_view, 8> Pauses{" ", "\n", "・", "、", "，", "。", "！", "？"};
        const std::string_view whole = pango_layout_get_text(layout);
        for (int i = 1; i < pango_layout_get_line_count(layout); ++i) {
            const auto before = whole.substr(0, pango_layout_get_line_readonly(layout, i)->start_index);
            if (std::ranges::none_of(Pauses, [before](auto pause) { return before.ends_with(pause); })) return false;
        }
        return true;
    }

    // Makes centred lines about as long as each other, so that none holds a single word.
    void evenOut(PangoLayout* layout) const {
        constexpr int MostLines = 4, Steps = 4;
        const int lines = pango_layout_get_line_count(layout), room = pango_layout_get_width(layout);
        if (style.align != TextStyle::Center || room <= 0 || lines < 2) return;
        if (lines > (style.maxLines > 0 ? style.maxLines : MostLines)) return;
        auto widthOf = [layout](int line) {
            PangoRectangle taken;
            pango_layout_line_get_extents(pango_layout_get_line_readonly(layout, line), nullptr, &taken);
            return taken.width;
        };
        int all = 0, most = 0;
        for (int i = 0; i < lines; ++i) {
            all += widthOf(i);
            most = std::max(most, widthOf(i));
        }
        if (widthOf(lines - 1) * 4 > most * 3) return;
        const bool wellParted = widthOf(lines - 1) * 2 > most && endAtPauses(layout);
        int least = all / lines, enough = room;
        const PangoWrapMode usual = pango_layout_get_wrap(layout);
        pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
        for (int step = 0; step < Steps; ++step) {
            const int middle = (least + enough) / 2;
            pango_layout_set_width(layout, middle);
            int width = 0;
            pango_layout_get_size(layout, &width, nullptr);
            (pango_layout_get_line_count(layout) == lines && width <= room ? enough : least) = middle;
        }
        pango_layout_set_width(layout, enough);
        if (wellParted && !endAtPauses(layout)) pango_layout_set_width(layout, enough = room);
        if (enough == room) pango_layout_set_wrap(layout, usual);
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
// first. Others keep "06-15" and "16-4" from turning round.
std::string markedRightToLeft(std::string_view text) {
    constexpr std::string_view ToLeft = "\u200F", ToRight = "\u200E";
    auto isDigit = [text](std::size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
    std::string marked(ToLeft);
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool joins = text[i] == '-' && isDigit(i - 1) && isDigit(i + 1);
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

void setTextLanguage(const std::string& code, const std::string& font) {
    PangoLanguage* language = pango_language_from_string(code.c_str());
    languageRunsLeft = pango_language_matches(language, "ar");
    languageFont = languageRunsLeft ? font + ",Noto Sans Arabic" : font;  // otherwise any Arabic font might be used
    pango_context_set_language(pangoContext(), language);
    fonts.clear();  // the old ones stay alive: letters on the screen still use them
}
