// What the scene tree needs from its renderer. The tree, its layouts and skeletons run without a window: sizes of
// pictures and texts are known as soon as they are asked for, pixels are made when first drawn.
#pragma once
#include "engine/scene/geometry.h"

// A picture: loaded from a file or drawn by a recipe; `size` is in design units, whatever the screen's resolution.
class Texture {
public:
    virtual ~Texture() = default;
    std::string name;  // empty for render targets
    Size size;
    Insets stretch;  // unless all 0, the middle stretches and the edges keep their size
};
using TextureRef = std::shared_ptr<Texture>;

struct TextStyle {
    std::string font;  // empty: the language's font
    float size = 24;
    Color color = White;
    std::optional<Color> colorBottom;  // a vertical gradient from `color` down to this
    Color outline = Clear;
    float outlineWidth = 0;
    Color shadow = Clear;
    Point shadowOffset;
    bool plain = false;                               // shows markup as it was written
    float wrapWidth = 0;                              // 0: no wrapping
    int maxLines = 0;                                 // 0: any number; otherwise the last one ends in an ellipsis
    enum Align { Start, Center, End } align = Start;  // Start is the right edge in a right-to-left text
    bool operator==(const TextStyle&) const = default;
};

struct Vertex {
    Point position;  // in screen space
    Color color;
    Point uv;  // 0 to 1 over the picture, (0, 0) is its upper left corner
};

// Text that has been shaped, wrapped and measured. May hold colour markup: [color=0xRRGGBB]word[/color].
class Canvas;
class TextBlock {
public:
    virtual ~TextBlock() = default;
    Size size;
    int lines = 1;
    bool rightToLeft = false;  // its `Start` is the right edge
    virtual void draw(Canvas&, const Transform&, Color tint) const = 0;
};
using TextRef = std::shared_ptr<const TextBlock>;

// Everything is drawn as triangles, in the order of the calls.
class Canvas {
public:
    enum Blend { Normal, Add };
    virtual ~Canvas() = default;
    virtual void triangles(const Texture*, std::span<const Vertex>, std::span<const int> indices, Blend = Normal) = 0;
    virtual void pushClip(const Rect& screenRect) = 0;  // clips nest: only what lies in all of them shows
    virtual void popClip() = 0;
    virtual void pushTarget(Texture& target, Color clear) = 0;  // until popTarget, points are in the target's own units
    virtual void popTarget() = 0;

    bool rehearsing = false;  // draws nothing, but makes the pixels of pictures and letters
    int missed = 0;           // how much was left out because its pixels are still being made

    // `part` is in the picture's design units, `place` in the node's.
    void picture(const Texture&, const Transform&, const Rect& part, const Rect& place, Color, Blend = Normal);
    void stretched(const Texture&, const Transform&, const Rect& place, Color, Blend = Normal);
    void fill(const Transform&, const Rect& place, Color top, Color bottom);
};

// On: other threads make pixels, and a frame leaves out what isn't ready. Off: every frame waits for everything it
// shows.
inline bool paintsAside = false;

// Implemented by engine/draw. A name without a file or recipe gives a plain placeholder and one warning, never null.
TextureRef findTexture(std::string_view name);
bool textureExists(std::string_view name);  // whether there is a file or a recipe
TextureRef greyTexture(const TextureRef&);  // the same picture without colours
TextureRef makeTarget(Size);                // an empty picture to draw into
TextRef shapeText(std::string_view text, const TextStyle&);

// Korean and Japanese lines may end between any two letters, but are read faster if words stay whole. The bytes of the
// word that `text` begins with: Korean, or Japanese with its endings, which are in hiragana. Nothing for other
// languages, and for what is longer than any word.
std::size_t wordLength(std::string_view text);

// Both ends of a text and all places between its letters, in bytes. A letter may consist of several characters.
std::vector<std::size_t> caretStops(std::string_view text);
// The language ("zh-TW") decides which form letters take that several languages share. Texts that were shaped before
// stay as they are.
void setTextLanguage(const std::string& code);
Color paletteColor(std::string_view);  // "green.top", "#FFF8", "q5-20@50": darker, half transparent
