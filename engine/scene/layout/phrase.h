// Phrases that a row puts together from pieces: "Ends in", "3:00", or "Win up to", a diamond, "200". One that begins in
// a right-to-left script continues to the left. The rest of the screen is the same in every language.
#pragma once
#include "engine/base/direction.h"
#include "engine/scene/label.h"
#include "engine/scene/layout/element.h"
#include "engine/scene/sprite.h"

// `line` holds the slots of a row that was laid out from the left. The whole row is one phrase, unless something in it
// grows or is an arrow from before to after. Then only neighbouring labels that are as long as their text form phrases.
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

// A text that can wrap over the whole width begins at the right edge, however short it is.
inline bool isRightToLeftParagraph(const Node& node, const Place& place) {
    auto* label = place.length[0] == Place::Fill ? dynamic_cast<const Label*>(&node) : nullptr;
    return label && label->wrap() && hasRightToLeftLetters(label->text());
}
