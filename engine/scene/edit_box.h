// A single line of text input. A tap places the caret, another one right after it selects everything.
#pragma once
#include "engine/scene/label.h"
#include "engine/scene/sprite.h"
#include "engine/scene/stage.h"

class EditBox : public TextTarget {
public:
    EditBox();

    void setPicture(std::string_view name) { back_->setPicture(name); }
    void setHint(std::string_view text) { hint_->setText(text); }  // shown while the box is empty
    void setText(std::string_view text);                           // cuts it to the limit
    const std::string& text() const { return text_; }

    int limit = 0;                   // in characters; 0: none
    bool secret = false;             // shows dots
    float padding = 16;              // left and right
    std::function<void()> onChange;  // after a change by the player
    std::function<void()> onReturn;  // the return or done key

    void onFocus(bool) override;
    void onText(std::string_view) override;
    void onEditing(std::string_view) override;
    bool onKey(std::string_view name) override;
    bool onTouchBegan(const Touch&) override { return true; }
    void onTouchEnded(const Touch&) override;
    void onTick(float dt) override;
    void onExit() override;
    void arrange() override;

private:
    void replace(std::size_t from, std::size_t to, std::string_view with);
    std::string shown(std::string_view part) const;
    float width(std::string_view part) const;
    void placeCaret(float room, float length);

    Sprite* back_;
    Node* window_;
    Label *label_, *hint_;
    Node *caret_, *marked_;
    std::string text_, composed_;
    std::size_t at_ = 0;                 // the caret, in bytes
    bool typing_ = false, all_ = false;  // all: everything is selected
    bool leftward_ = false;              // Arabic and Hebrew are written from right to left
    float blink_ = 0, shift_ = 0, sinceTap_ = 1;
};
