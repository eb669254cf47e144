// A mode may step in between the end of a battle and its result, to offer a revival.
#pragma once
#include "engine/std.h"

// By combat type. Asked every frame until it returns false; returning true holds the battle while the player decides.
inline std::map<int, bool (*)()> g_lastChance;

inline bool offersLastChance(int combatType) {
    auto offer = g_lastChance.find(combatType);
    return offer != g_lastChance.end() && offer->second();
}
