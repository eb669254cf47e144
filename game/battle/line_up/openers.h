// Windows of other features to which the line-up and the battle screens lead. Each says beside its code how it opens.
#pragma once
#include "game/common/window/openers.h"
#include "protocol/player_card.h"

struct ETechOrigin {  // whose legend is being chosen
    static constexpr int Editor = 0, LineUp = 1, Mirage = 2, Monopoly = 3;
};
void showTechChangeWnd(int origin);  // ETechOrigin
void showNewTechWnd();               // the legend `lastFormationId` of kFormation has woken

void showFlagDetailWnd();              // the player's own
void showTipFlagWnd(BattleFlag flag);  // anybody's

void showTipHeroSkillWnd(int id);  // the skills of a hero's template

void showTipPlayerWnd(TipsInfo info, int kind, std::int64_t param);  // EFormationTip, and its parameter
// true: it offers to share the team
void showChatFormationInfoWnd(TipsInfo info, bool share);
