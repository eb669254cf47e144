// A fight staged by the player: any heroes on both sides, with any skills. The server isn't involved.
#pragma once
#include "protocol/combat.h"
#include "protocol/formation.h"

struct PracticeHero {
    int templateId = 0;           // 0: the slot is empty
    std::array<int, 2> skills{};  // learned skills; 0: none
};

struct Practice {
    static constexpr int Slots = 2 * FieldSlots;  // the player's side, then the other
    static constexpr int FirstLevel = 60;

    std::array<PracticeHero, Slots> heroes;
    std::array<int, Slots> abilities{};  // stay with their slots, whoever stands there
    std::array<int, 2> levels{FirstLevel, FirstLevel};

    bool place(int templateId);  // into the first empty slot; false: there is none
    int fault() const;           // id of the text that explains why it can't be fought; 0: it can
    BattleInfo battle() const;
};
