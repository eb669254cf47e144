// The rules place rows closer together than a fighter with its bars is tall. On screen, the rows are spread out: every
// position from the battle goes through seenAt.
#pragma once
#include "game/battle/rules/defines.h"

inline constexpr float LowestRow = 385;  // stays where it is, just over the player's hand
inline constexpr float RowSpread = 1.72f;
inline constexpr float FieldDepth = 950;  // how high the backdrop's ground has to reach

inline Point seenAt(Point place) { return {place.x, LowestRow + (place.y - LowestRow) * RowSpread}; }
