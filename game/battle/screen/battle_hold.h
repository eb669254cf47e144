// One reason to pause a running battle, which continues once nobody holds it any more.
#pragma once
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/self_role.h"

class BattleHold {
public:
    BattleHold() = default;
    BattleHold(const BattleHold&) = delete;
    ~BattleHold() { release(); }

    void hold() {
        held_ = g_isFighting();
        if (held_) g_CombatSystem->pause(this);
    }
    void release() {
        if (std::exchange(held_, false) && g_Self::exists()) g_CombatSystem->resume(this);
    }
    bool holds() const { return held_; }

private:
    bool held_ = false;
};
