// Windows of other features that the line-up and battle screens open. Each feature defines its own opener.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/player_card.h"

struct ETechOrigin {  // whose legend is being chosen
    static constexpr int Editor = 0, LineUp = 1, Mirage = 2, Monopoly = 3;
};
void showTechChangeWnd(int origin);  // ETechOrigin
void showNewTechWnd();               // for the legend that kFormation has as `lastFormationId`

void showFlagDetailWnd();              // the player's own
void showTipFlagWnd(BattleFlag flag);  // anybody's

void showTipHeroSkillWnd(int id);  // the skills of a hero's template

void showTipPlayerWnd(TipsInfo info, int kind, std::int64_t param);  // EFormationTip, and its parameter
// `share`: offers to share the team
void showChatFormationInfoWnd(TipsInfo info, bool share);
