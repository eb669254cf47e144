// The windows of the bloody contest.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/bloody.h"

void showBloodyEnterWnd();  // the five levels
void showBloodyMainWnd();   // the run: team, opponent and shop
void showBloodyRuleWnd();
void showBloodyRankWnd();
void showBloodyInfoWnd(const BloodyTeamInfo& team);  // another player's

void showBloodyConfirmWnd();  // before a fight: keep the food?
void showBloodyBalance();     // after it: whatever fits its outcome
void showBloodyRestartWnd();  // settles the run, and begins another

// Both the entry and the main window have the money bar with food, and a <bloodyAttacks/>.
void showBloodyFood(Panel window);
void bindBloodyAttacks(Panel window);
void showBloodyAttacks(Panel window);
void buyBloodyAttacks();

std::string getBloodyWinsText(int wins);  // "7/10", and on the top level "7"
