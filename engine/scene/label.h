// A text. It is shaped when its size is first asked for or when it is first drawn, however often it was changed before.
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
    // The room there is: a text that would be wider or higher is set smaller until it fits. 0: any length.
    void setRoom(Size room);
    Size room() const { return room_; }
    void setWrap(bool wrap);  // a text that is wider than the room goes on in a new line before it gets smaller
    bool wrap() const { return wrap_; }
    Size wanted() const;   // its size if there were all the room
    bool clipped() const;  // it did not fit even at its smallest

    void paint(Canvas&, const Transform&, Color, bool grey) override;

protected:
    Size measure() const override;

private:
    TextStyle style_;
    std::string text_;
    Size room_;
    bool wrap_ = false;
    mutable TextRef whole_, block_;  // as it would like to be, and as it fits the room
    mutable bool clipped_ = false;
};
