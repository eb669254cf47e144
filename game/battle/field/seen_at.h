// The rules set their rows closer than a fighter with his bars is tall. On the screen the rows are drawn apart: whatever
// the battle says of a place goes through seenAt.
#pragma once
#include "game/battle/rules/defines.h"

inline constexpr float LowestRow = 385;  // stays where it is, just over the player's hand
inline constexpr float RowSpread = 1.4f;
inline constexpr float FieldDepth = 860;  // the backdrop's ground has to reach so high

inline Point seenAt(Point place) { return {place.x, LowestRow + (place.y - LowestRow) * RowSpread}; }
