#include "engine/scene/label.h"

constexpr float Smallest = 0.55f;  // of the style's size: below this a text can't be read on a phone

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    stale = true;
}

void Label::setStyle(const TextStyle& style) {
    if (style == style_) return;
    style_ = style;
    stale = true;
}

void Label::setRoom(Size room) {
    if (room == room_) return;
    room_ = room;
    stale = true;
}

static bool fits(Size text, Size room) {
    return (room.width <= 0 || text.width <= room.width + 0.5f) && (room.height <= 0 || text.height <= room.height + 0.5f);
}

Size Label::measure() const {
    block_ = shapeText(text_, style_);
    for (float part = 1; !fits(block_->size, room_) && part > Smallest;) {
        float wanted = room_.width > 0 ? part * room_.width / block_->size.width : 1;
        part = std::max(Smallest, std::min(part * 0.94f, wanted));
        TextStyle smaller = style_;
        smaller.size *= part;
        smaller.outlineWidth *= part;
        block_ = shapeText(text_, smaller);
    }
    return block_->size;
}

bool Label::clipped() const {
    size();
    return block_ && !fits(block_->size, room_);
}

void Label::paint(Canvas& canvas, const Transform& place, Color tint, bool) {
    size();
    if (block_) block_->draw(canvas, place, tint);
}
