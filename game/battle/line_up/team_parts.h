// What stands around the field wherever a team is put together: the heroes to choose from, and the team's five scores.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/combat.h"

struct HeroCellShow {
    bool dimmed = false;
    const char* mark = nullptr;  // a picture over him
    std::function<void()> onTap;
};
// A cell of the layout battle/tb_formation_hero. It is named after its hero, "hero1092"; held, it explains him.
void showHeroCell(Panel cell, int templateId, const HeroCellShow& show);

// The layout battle/team_scores
void explainScores(Panel window);
void showScores(Panel window, std::span<const int> heroes);  // of the player's own
void showScores(Panel window, const std::vector<Ref<HeroInfo>>& team);

std::map<int, int> templatesBySlot(const BattleTeam& team);  // as getArmsScore takes the other side
