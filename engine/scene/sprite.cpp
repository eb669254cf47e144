/*
 * Draws a texture, whole, in part or stretched by its insets, and a two-coloured area. The natural
 * size is remembered to tell a size given from outside from one that merely followed the picture.
 */
#include "engine/scene/sprite.h"

void Sprite::setPicture(std::string_view name) { setTexture(findTexture(name)); }

void Sprite::setTexture(TextureRef texture) {
    bool own = size() != natural_;  // a size that was set from outside stays
    texture_ = std::move(texture);
    greyed_.reset();
    part_.reset();
    natural_ = texture_ ? texture_->size : Size{};
    if (!own) setSize(natural_);
}

void Sprite::setPart(Rect part) {
    part_ = part;
    setSize(natural_ = {part.width, part.height});
}

void Sprite::paint(Canvas& canvas, const Transform& place, Color tint, bool grey) {
    if (!texture_) return;
    // The grey copy is made at the first grey paint and kept until the texture changes.
    if (grey && !greyed_) greyed_ = greyTexture(texture_);
    const Texture& picture = grey ? *greyed_ : *texture_;
    if (!part_ && picture.stretch != Insets{} && size() != natural_)
        canvas.stretched(picture, place, rect(), tint, blend);
    else
        canvas.picture(picture, place, part_.value_or(Rect{0, 0, picture.size.width, picture.size.height}), rect(),
                       tint, blend);
}

void Fill::paint(Canvas& canvas, const Transform& place, Color top, bool grey) {
    // The lower colour fades along with the upper: an alpha of 100 left of 200 gives 0.5. The test
    // avoids dividing by an alpha of 0.
    Color low = bottom.withAlpha(color.a ? float(top.a) / color.a : 0);
    canvas.fill(place, rect(), grey ? top.greyed() : top, grey ? low.greyed() : low);
}
