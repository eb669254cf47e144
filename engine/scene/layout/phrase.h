// Phrases that a row puts together from pieces: "Ends in", "3:00", or "Win up to", a diamond, "200". One that begins in a
// right-to-left script goes on to the left. The rest of a screen is the same in every language.
#pragma once
#include "engine/base/direction.h"
#include "engine/scene/label.h"
#include "engine/scene/layout/element.h"
#include "engine/scene/sprite.h"

// `line` holds the slots of a row that has been laid out from the left. A phrase is the whole row where nothing in it
// grows or points from before to after, and else neighbouring labels, each as long as its text.
void turnPhrases(auto line) {
    auto mayTurn = [](auto& slot) {
        auto* sprite = dynamic_cast<Sprite*>(slot.node);
        const bool points = sprite && sprite->texture() && sprite->texture()->name.ends_with("arrow_right");
        return !points && slot.place->grow == 0 && slot.place->length[0] != Place::Fill;
    };
    auto isWord = [](auto& slot) {
        return slot.place->grow == 0 && slot.place->length[0] == 0 && dynamic_cast<Label*>(slot.node);
    };
    for (auto first = std::ranges::find_if(line, isWord); first != line.end();) {
        const bool isWholeRow = first == line.begin() && std::ranges::all_of(line, mayTurn);
        const auto end = isWholeRow ? line.end() : std::find_if_not(first, line.end(), isWord);
        if (hasRightToLeftLetters(static_cast<Label*>(first->node)->text())) {
            const float edges = first->start[0] + end[-1].start[0] + end[-1].length[0];
            for (auto& piece : std::ranges::subrange(first, end))
                piece.start[0] = edges - piece.start[0] - piece.length[0];
        }
        first = std::find_if(end, line.end(), isWord);
    }
}

// A text that has the whole width to wrap in begins at the right edge, however short it is.
inline bool isRightToLeftParagraph(const Node& node, const Place& place) {
    auto* label = place.length[0] == Place::Fill ? dynamic_cast<const Label*>(&node) : nullptr;
    return label && label->wrap() && hasRightToLeftLetters(label->text());
}
