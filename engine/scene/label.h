// A text. It is only shaped when its size is needed or it is drawn, however often it changes before that.
#pragma once
#include "engine/scene/node.h"

class Label : public Node {
public:
    Label() { stale = true; }
    explicit Label(std::string text, TextStyle style = {}) : style_(std::move(style)), text_(std::move(text)) {
        stale = true;
    }

    void setText(std::string_view text);
    const std::string& text() const { return text_; }
    void setStyle(const TextStyle& style);
    const TextStyle& style() const { return style_; }
    // The available room: text that is too wide or too high gets smaller until it fits. 0: unlimited.
    void setRoom(Size room);
    Size room() const { return room_; }
    void setWrap(bool wrap);  // text that is too wide wraps before it gets smaller
    bool wrap() const { return wrap_; }
    Size wanted() const;  // its size with unlimited room
    bool isCut() const;   // it doesn't fit even at its smallest

    void paint(Canvas&, const Transform&, Color, bool grey) override;

protected:
    Size measure() const override;

private:
    TextStyle style_;
    std::string text_;
    Size room_;
    bool wrap_ = false;
    mutable TextRef whole_, block_;  // at full size, and fitted to the room
    mutable bool clipped_ = false;
};
