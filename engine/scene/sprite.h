// A picture, and a plain coloured area.
#pragma once
#include "engine/scene/node.h"

class Sprite : public Node {
public:
    Sprite() = default;
    explicit Sprite(std::string_view picture) { setPicture(picture); }
    explicit Sprite(TextureRef texture) { setTexture(std::move(texture)); }

    // Takes the picture's size, unless the sprite was given one: then the picture is stretched to it.
    void setPicture(std::string_view name);
    void setTexture(TextureRef texture);
    const TextureRef& texture() const { return texture_; }
    void setPart(Rect part);  // shows only this part of the picture
    Canvas::Blend blend = Canvas::Normal;

    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    TextureRef texture_, greyed_;
    std::optional<Rect> part_;
    Size natural_;  // the picture's size
};

class Fill : public Node {
public:
    explicit Fill(Color top = Black) : Fill(top, top) {}
    Fill(Color top, Color bottom) : bottom(bottom) { color = top; }
    Color bottom;
    void paint(Canvas&, const Transform&, Color, bool grey) override;
};
