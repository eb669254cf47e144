// A buff that changes its unit's modifiers: properties, arms, gems and some runes.
#pragma once
#include "game/battle/buffs/buff.h"

struct ModChange {
    Mod mod;
    double value;
    int heroType = 0;  // the other unit's, for modifiers that depend on it
};

class ModifierBuff : public qnBaseBuff {
public:
    ModifierBuff(const BuffSeat& seat, std::vector<ModChange> changes)
        : qnBaseBuff(seat), changes(std::move(changes)) {}

    void initMy() override {
        for (auto& change : changes) hero.mods.add(change.mod, change.value, change.heroType);
    }
    void free() override {
        for (auto& change : changes) hero.mods.remove(change.mod, change.value, change.heroType);
    }

private:
    const std::vector<ModChange> changes;
};

inline std::vector<ModChange> changesOf(const std::vector<Mod>& mods, double value, int heroType = 0) {
    std::vector<ModChange> changes;
    for (Mod mod : mods) changes.push_back({mod, value, heroType});
    return changes;
}
