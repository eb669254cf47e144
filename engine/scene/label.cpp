#include "engine/scene/label.h"

#include "engine/base/text.h"

// In letters: nobody reads more, and shaping it would hold up the frame.
constexpr std::size_t LongestText = 6000, LongestTypedLine = 500;
constexpr float Smallest = 0.55f;  // of the style's size: anything smaller can't be read on a phone
constexpr float ForAWord = 0.6f;   // text gets this small before one of its words is broken

constexpr std::string_view SoftHyphen = "\u00AD";

// The share of its size at which every word fits on a line, or each part of a word that may be divided. For scripts
// without spaces, see wordLength.
static float sizeForWholeWords(std::string_view text, const TextStyle& style, float room) {
    auto parts = [](unsigned char c) { return c <= ' ' || c == '-' || c == '[' || c == ']' || c >= 0xE0; };
    float part = 1;
    for (auto begin = text.begin(); begin != text.end();) {
        const auto length = std::ptrdiff_t(wordLength({begin, text.end()}));
        const auto end = length ? begin + length : std::find_if(begin, text.end(), parts);
        std::string word(begin, end);
        if (!length && end != text.end() && *end == '-') word += '-';  // it ends the line
        const auto hyphen = word.find(SoftHyphen);
        if (hyphen != word.npos) word.replace(hyphen, word.npos, "-");
        const bool mayBeWide = word.size() * style.size > room && word.find('=') == word.npos;  // '=' means markup
        if (mayBeWide && (word[0] & 0xC0) != 0x80) part = std::min(part, room / shapeText(word, style)->size.width);
        if (hyphen != word.npos) begin += std::ptrdiff_t(hyphen + SoftHyphen.size());
        else begin = length || end == text.end() ? end : end + 1;
    }
    return part < ForAWord ? 1 : part;
}

void Label::setText(std::string_view text) {
    const std::size_t longest = style_.plain && !wrap_ ? LongestTypedLine : LongestText;
    if (text.size() > longest) {
        auto rest = text;
        for (std::size_t i = 0; i < longest && !rest.empty(); ++i) takeLetter(rest);
        text.remove_suffix(rest.size());
    }
    if (text == text_) return;
    text_ = text;
    whole_.reset();
    stale = true;
}

void Label::setStyle(const TextStyle& style) {
    if (style == style_) return;
    style_ = style;
    whole_.reset();
    stale = true;
}

void Label::setRoom(Size room) {
    if (room == room_) return;
    room_ = room;
    stale = true;
}

void Label::setWrap(bool wrap) {
    if (wrap == wrap_) return;
    wrap_ = wrap;
    stale = true;
}

Size Label::wanted() const {
    if (!whole_) whole_ = shapeText(text_, style_);
    return whole_->size;
}

Size Label::measure() const {
    auto fits = [this](const TextBlock& block) {
        return (room_.width <= 0 || block.size.width <= room_.width + 0.5f) &&
               (room_.height <= 0 || block.size.height <= room_.height + 0.5f) &&
               (style_.maxLines <= 0 || block.lines <= style_.maxLines);
    };
    wanted();
    block_ = whole_;
    clipped_ = false;
    if (fits(*block_)) return block_->size;

    TextStyle style = style_;
    if (wrap_ && room_.width > 0) style.wrapWidth = room_.width;
    style.maxLines = 0;
    const float first = style.wrapWidth > 0 ? sizeForWholeWords(text_, style_, room_.width) : 1;
    const float area = room_.width * room_.height;  // 0: unlimited
    // What it takes up at full size, however it wraps
    const float needed = 0.8f * whole_->size.width * whole_->size.height / float(whole_->lines);
    for (float part = first;; part = std::max(Smallest, part * 0.94f)) {
        if (!wrap_ && room_.width > 0) part = std::clamp(room_.width / whole_->size.width, Smallest, part);
        if (area > 0 && part > Smallest && needed * part * part > area) continue;
        style.size = style_.size * part;
        style.outlineWidth = style_.outlineWidth * part;
        block_ = shapeText(text_, style);
        if (fits(*block_)) return block_->size;
        if (part <= Smallest) break;
    }
    clipped_ = true;  // text that doesn't fit ends in an ellipsis and covers no neighbour
    style.wrapWidth = room_.width;
    style.maxLines = std::max(1, wrap_ ? style_.maxLines : 1);
    block_ = shapeText(text_, style);
    return block_->size;
}

bool Label::isCut() const {
    size();
    return clipped_;
}

void Label::paint(Canvas& canvas, const Transform& place, Color tint, bool grey) {
    size();
    const bool fades = grey && style_.outlineWidth <= 0;  // an outline would show through the letters
    if (block_) block_->draw(canvas, place, fades ? tint.withAlpha(0.65f) : tint);
}
