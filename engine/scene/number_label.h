// A number written with glyphs from one picture, where they are side by side and equally wide.
#pragma once
#include "engine/scene/node.h"

class NumberLabel : public Node {
public:
    explicit NumberLabel(std::string_view picture = {}, std::string glyphs = "0123456789");
    void setPicture(std::string_view name);
    void setGlyphs(std::string glyphs);  // in the picture's order
    void setText(std::string_view text);
    const std::string& text() const { return text_; }
    void paint(Canvas&, const Transform&, Color, bool grey) override;

protected:
    Size measure() const override;

private:
    Size cell() const {
        return {picture_->size.width / std::max<std::size_t>(1, glyphs_.size()), picture_->size.height};
    }
    TextureRef picture_;
    std::string glyphs_, text_;
};
