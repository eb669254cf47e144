/*
 * Edits one line of text and draws it with caret, selection and the word that an input method
 * still holds open. That word is kept apart from the text proper and joins it only through
 * `onText`; until then it is merely inserted into what the label shows. Typing, pasting and
 * deleting all end in `replace`, which cleans the new text and keeps to the limit. The caret is a
 * byte offset that must lie between letters. Layout turns it into a distance and scrolls the text
 * to keep it in view.
 */
#include "engine/scene/edit_box.h"

#include "engine/base/text.h"
#include "engine/scene/layout/tag.h"
#include "engine/scene/modal.h"

static LayoutTag<EditBox> tag{"edit",
                              {{"picture", &EditBox::setPicture},
                               {"hint", &EditBox::setHint},
                               {"limit", &EditBox::limit},
                               {"secret", &EditBox::secret}}};

constexpr Color Ink{74, 52, 32};

namespace {

std::size_t nextStop(std::string_view text, std::size_t at) {
    auto stops = caretStops(text);
    auto next = std::ranges::upper_bound(stops, at);
    return next == stops.end() ? at : *next;
}
// The nearest stop before `at`, or `at` itself when there is none. With stops 0, 1 and 4, going
// back from 4 gives 1.
std::size_t lastStop(std::string_view text, std::size_t at) {
    auto stops = caretStops(text);
    auto next = std::ranges::lower_bound(stops, at);
    return next == stops.begin() ? at : *std::prev(next);
}

// Line breaks and tabs become blanks, as pasted words would run together without them. What nobody sees is left out,
// since every check would count it; but joiners make emoji and Persian words.
std::string inOneLine(std::string_view typed) {
    static constexpr std::pair<char32_t, char32_t> Unseen[] = {
        {0, 0x1F},        {0x7F, 0x9F},     {0xAD, 0xAD},     {0x61C, 0x61C},   {0x200B, 0x200B},
        {0x200E, 0x200F}, {0x2028, 0x202E}, {0x2060, 0x206F}, {0xFEFF, 0xFEFF}, {0xFFF9, 0xFFFD}};
    std::string line, gap;
    while (!typed.empty()) {
        const auto letter = takeLetter(typed);
        const char32_t code = letter.code;
        // The blank waits for the next visible letter, so a run of breaks gives just one, and
        // those at either end give none: "\na\r\nb\n" becomes "a b".
        if (code == '\n' || code == '\r' || code == '\t' || code == 0x2028 || code == 0x2029) gap = " ";
        if (std::ranges::any_of(Unseen, [=](auto& range) { return code >= range.first && code <= range.second; }))
            continue;
        if (!line.empty()) line += gap;
        gap.clear();
        line += letter.bytes;
    }
    return line;
}

// Hidden branches are skipped whole. The order of the children is the order in which Tab visits
// the boxes.
void findBoxes(Node& node, std::vector<EditBox*>& found) {
    if (!node.visible) return;
    if (auto* box = dynamic_cast<EditBox*>(&node)) return found.push_back(box);
    for (Node* child : node.children()) findBoxes(*child, found);
}

// The next box in the same dialog; after the last comes the first.
EditBox* nextBox(EditBox& box) {
    Node* dialog = &box;
    while (dialog->parent() && !dynamic_cast<ModalLayer*>(dialog)) dialog = dialog->parent();
    std::vector<EditBox*> boxes;
    findBoxes(*dialog, boxes);
    auto at = std::ranges::find(boxes, &box);
    // Happens when the box itself or something around it is hidden; Tab then just takes the focus
    // away.
    if (at == boxes.end()) return nullptr;
    return ++at == boxes.end() ? boxes.front() : *at;
}

}

EditBox::EditBox() : back_(&add<Sprite>()), window_(&add()) {
    window_->clips = true;
    marked_ = &window_->add<Fill>(Color{80, 150, 255, 90});
    hint_ = &window_->add<Label>();
    label_ = &window_->add<Label>();
    caret_ = &window_->add<Fill>(Ink);
    for (Node* node : window_->children()) node->anchor = {0, 0.5f};
    // Plain, so that markup typed by the player shows as it is.
    label_->setStyle({.color = Ink, .plain = true});
    hint_->setStyle({.color = Ink});
    hint_->opacity = 0.5f;
}

void EditBox::setText(std::string_view text) {
    text_.clear();
    at_ = 0;
    composed_.clear();
    replace(0, 0, text);
}

void EditBox::replace(std::size_t from, std::size_t to, std::string_view with) {
    text_.erase(from, to - from);
    at_ = from;
    all_ = false;
    std::string typed = inOneLine(with);
    if (limit > 0) {
        std::string_view rest = typed;
        for (auto count = letterCount(text_); count < std::size_t(limit) && !rest.empty(); ++count) takeLetter(rest);
        // Cuts at a stop, so that a letter made of several characters is dropped whole rather than
        // split. With room for two, "abcd" leaves "cd" as the rest, and the last stop before 4 - 2
        // + 1 = 3 is 2: "ab" stays.
        if (!rest.empty()) typed.resize(lastStop(typed, typed.size() - rest.size() + 1));
    }
    text_.insert(at_, typed);
    at_ += typed.size();
}

// Whoever taps "Send" means all that they see: a Korean syllable, or any word on a phone, stays open until the next.
void EditBox::onFocus(bool on) {
    // Passes a copy, as `onText` clears `composed_` before it uses its argument.
    if (!composed_.empty()) onText(std::string(composed_));
    typing_ = on;
    blink_ = 0;
    all_ = false;
}

void EditBox::onText(std::string_view typed) {
    std::string last = text_;
    composed_.clear();
    replace(all_ ? 0 : at_, all_ ? text_.size() : at_, typed);
    blink_ = 0;
    if (text_ != last) fire(onChange);
}

void EditBox::onEditing(std::string_view text) {
    // The first letter of an open word replaces a selection, just as finished text does.
    if (all_ && !text.empty()) onText("");
    composed_ = text;
}

bool EditBox::onKey(std::string_view key) {
    if (!composed_.empty()) return true;  // the key belongs to the input method
    // The bytes to erase. Unless everything is selected, an empty range leaves the text alone and
    // `onChange` silent, as with Backspace at the start. In "né" with the caret at 3, Backspace
    // steps to 2, finds itself inside the "é" and goes on to 1.
    std::size_t from = at_, to = at_;
    // Character by character, as Thai is corrected; and phones send one for each, to replace a word.
    if (key == "Backspace" && from > 0) --from;
    while ((text_[from] & 0xC0) == 0x80) --from;
    if (key == "Delete") to = nextStop(text_, at_);
    if (from != to || (all_ && (key == "Backspace" || key == "Delete"))) {
        if (all_) {
            from = 0;
            to = text_.size();
        }
        replace(from, to, {});
        fire(onChange);
    }
    if (key == "Left") at_ = lastStop(text_, at_);
    if (key == "Right") at_ = nextStop(text_, at_);
    if (key == "Home") at_ = 0;
    if (key == "End") at_ = text_.size();
    if (key == "Left" || key == "Right" || key == "Home" || key == "End") all_ = false;
    blink_ = 0;
    if (key == "Tab") stage().focus(nextBox(*this));
    if (key == "Return" || key == "Keypad Enter") {
        // Before the callback, so that `onReturn` can give the focus to another box and have it
        // stay there.
        stage().focus(nullptr);
        fire(onReturn);
    }
    return true;
}

void EditBox::onTouchEnded(const Touch& touch) {
    if (!contains(touch.position)) return;
    if (!composed_.empty()) stage().focus(nullptr);  // so that the input method begins anew where the caret will be
    stage().focus(this);
    // Set after the focus, since `onFocus` clears it. `sinceTap_` starts at 1, so the very first
    // tap doesn't select.
    all_ = sinceTap_ < 0.35f && !text_.empty();
    sinceTap_ = 0;
    blink_ = 0;
    float x = label_->ownPoint(touch.position).x, nearest = 1e9f;
    // Widths are measured from where the text begins, here the right edge: in a label 200 wide, a
    // touch at 150 is 50 from the start.
    if (leftward_) x = label_->size().width - x;
    for (std::size_t stop : caretStops(text_)) {
        if (float off = std::abs(width(text_.substr(0, stop)) - x); off < nearest) {
            nearest = off;
            at_ = stop;
        }
    }
}

void EditBox::onExit() {
    if (typing_) stage().focus(nullptr);
}

void EditBox::onTick(float dt) {
    if (typing_ && !isReached(*this)) stage().focus(nullptr);  // a phone's keyboard would hide what covers it
    sinceTap_ += dt;
    blink_ += dt;
}

std::string EditBox::shown(std::string_view part) const {
    if (!secret) return std::string(part);
    std::string dots;
    for (auto count = letterCount(part); count > 0; --count) dots += "•";
    return dots;
}

float EditBox::width(std::string_view part) const {
    if (part.empty()) return 0;
    // Spaces at the end count here, though texts are measured without them.
    return shapeText(shown(part) + "|", label_->style())->size.width - shapeText("|", label_->style())->size.width;
}

void EditBox::arrange() {
    Size s = size();
    back_->setSize(s);
    back_->position = rect().center();
    window_->setSize({std::max(0.f, s.width - 2 * padding), s.height});
    window_->position = rect().center();
    // Inserted into a copy: `text_` and `text()` don't contain the open word yet.
    if (std::string text = shown(std::string(text_).insert(at_, composed_)); text != label_->text()) {
        label_->setText(text);
        leftward_ = shapeText(text, label_->style())->rightToLeft;
    }

    // The 4 leave space for the caret, 3 wide, behind the last letter.
    float room = window_->size().width - 4, length = label_->size().width, middle = s.height / 2;
    hint_->visible = text_.empty() && composed_.empty();
    hint_->setRoom({room, 0});
    hint_->position = {0, middle};
    // Shows the beginning of the text. While a long text is being edited, the last shift stays,
    // and `placeCaret` corrects it.
    if (!typing_ || length < room) shift_ = leftward_ ? room - length : 0;
    if (typing_) placeCaret(room, length);
    else caret_->visible = marked_->visible = false;
    label_->position = {shift_, middle};
}

// Moves the text just far enough to keep the caret in sight.
void EditBox::placeCaret(float room, float length) {
    const std::string before = text_.substr(0, at_);
    float from = width(before), caret = composed_.empty() ? from : width(before + composed_);
    // `composed` is taken before the mirroring below, which would turn its sign.
    const float composed = caret - from, high = label_->style().size * 1.25f, middle = size().height / 2;
    if (leftward_) {
        from = length - from;
        caret = length - caret;
    }
    // Keeps `shift_ + caret` between 0 and `room`. With room 200 and the caret at 260, a shift of
    // 0 becomes -60; back at 100, -60 is still within -100 to 100, so the text stands still.
    shift_ = std::clamp(shift_, -caret, room - caret);
    caret_->visible = std::fmod(blink_, 1.f) < 0.55f;
    caret_->setSize({3, high});
    caret_->position = {shift_ + caret, middle};
    marked_->visible = all_ || composed > 0;
    // A selection covers the line at full height; an open word is only underlined.
    marked_->setSize(all_ ? Size{length, high} : Size{composed, 3});
    marked_->position = all_ ? Point{shift_, middle} : Point{shift_ + std::min(from, caret), middle - high / 2};
}
