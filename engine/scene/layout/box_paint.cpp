// What a container shows of its own: a picture behind its children, and a shadow.
#include "engine/scene/layout/box.h"

void Box::setPicture(std::string_view name) {
    picture_ = name.empty() ? nullptr : findTexture(name);
    greyed_.reset();
}

void Box::setShadow(bool on) { shadow_ = on ? findTexture("ui/shadow") : nullptr; }

void Box::paint(Canvas& canvas, const Transform& place, Color tint, bool grey) {
    if (!known_) arrange();  // it came during this frame, after its turn
    if (shadow_) {
        Rect r = rect();
        canvas.stretched(*shadow_, place, {r.x - 24, r.y - 32, r.width + 48, r.height + 48}, tint);
    }
    if (!picture_) return;
    if (grey && !greyed_) greyed_ = greyTexture(picture_);
    canvas.stretched(grey ? *greyed_ : *picture_, place, rect(), tint);
}
