// What surrounds the field on every team screen: the heroes to choose from, and the team's five scores.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/combat.h"

struct HeroCellShow {
    bool dimmed = false;
    const char* mark = nullptr;  // a picture over the hero
    std::function<void()> onTap;
};
// Fills a cell of the layout battle/tb_formation_hero. Its id names the hero, "hero1092"; a long press explains it.
void showHeroCell(Panel cell, int templateId, const HeroCellShow& show);

// The layout battle/team_scores
void explainScores(Panel window);
void showScores(Panel window, std::span<const int> heroes);  // the player's own heroes, by template id
void showScores(Panel window, const std::vector<Ref<HeroInfo>>& team);

std::map<int, int> templatesBySlot(const BattleTeam& team);  // the other side, as getArmsScore expects it
