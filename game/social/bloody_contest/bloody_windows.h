// The windows of the bloody contest.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/bloody.h"

void showBloodyEnterWnd();  // the five levels
void showBloodyMainWnd();   // the run: team, opponent and shop
void showBloodyRuleWnd();
void showBloodyRankWnd();
void showBloodyInfoWnd(const BloodyTeamInfo& team);  // another player's team

void showBloodyConfirmWnd();  // asked before a fight: keep the food?
void showBloodyBalance();     // after a fight, shows the window for its outcome
void showBloodyRestartWnd();  // settles the run and begins a new one

// The entry and the main window both have the money bar with food, and a <bloodyAttacks/>.
void showBloodyFood(Panel window);
void bindBloodyAttacks(Panel window);
void showBloodyAttacks(Panel window);
void buyBloodyAttacks();

std::string getBloodyWinsText(int wins);  // "7/10", and on the top level "7"
