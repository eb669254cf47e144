/*
 * Writes a text as equally wide cells cut out of one texture. The setters, which the layout tag
 * uses too, store picture, glyphs and text and mark the size as stale; `measure` and `paint` then
 * work from the same cell.
 */
#include "engine/scene/number_label.h"

#include "engine/scene/layout/tag.h"

static LayoutTag<NumberLabel> tag{
    "number",
    {{"picture", &NumberLabel::setPicture}, {"glyphs", &NumberLabel::setGlyphs}, {"value", &NumberLabel::setText}}};

NumberLabel::NumberLabel(std::string_view picture, std::string glyphs) : glyphs_(std::move(glyphs)) {
    if (!picture.empty()) setPicture(picture);
}

void NumberLabel::setPicture(std::string_view name) {
    picture_ = findTexture(name);
    stale = true;
}

void NumberLabel::setGlyphs(std::string glyphs) {
    glyphs_ = std::move(glyphs);
    stale = true;
}

void NumberLabel::setText(std::string_view text) {
    text_ = text;
    stale = true;
}

Size NumberLabel::measure() const {
    // `cell` reads the picture, so this test must come first.
    if (!picture_) return {};
    return {cell().width * text_.size(), cell().height};
}

void NumberLabel::paint(Canvas& canvas, const Transform& place, Color tint, bool) {
    if (!picture_) return;
    Rect to{0, 0, cell().width, cell().height};
    for (char glyph : text_) {  // a character without a glyph leaves a gap
        // In a picture 200 wide with ten glyphs a cell is 20, so the eighth glyph is cut out at
        // 140.
        if (auto at = glyphs_.find(glyph); at != glyphs_.npos)
            canvas.picture(*picture_, place, {at * to.width, 0, to.width, to.height}, to, tint);
        to.x += to.width;
    }
}
