// The rules place rows closer together than a fighter with its bars is tall, and outer columns so close to the screen's
// edges that capes and animals would be cut off. On screen, the rows are spread out and the columns drawn together:
// every position from the battle goes through seenAt.
#pragma once
#include "game/battle/rules/defines.h"

inline constexpr float LowestRow = 385;  // stays where it is, just over the player's hand
inline constexpr float RowSpread = 1.72f;
inline constexpr float Middle = 360, ColumnSpread = 0.95f;
inline constexpr float FieldDepth = 950;  // how high the backdrop's ground has to reach

inline Point seenAt(Point place) {
    return {Middle + (place.x - Middle) * ColumnSpread, LowestRow + (place.y - LowestRow) * RowSpread};
}
