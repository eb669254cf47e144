// The windows of the board game.
#pragma once
#include "game/battle/screen/pause_wnd.h"
#include "game/modes/monopoly/monopoly_handler.h"

void showMonopolyForceWnd(int board = 0);  // the choice of a map; 0 preselects the current one
void showMonopolyWnd();
void showMonopolyLandInfoWnd(const MonopolyLand& land);
void showMonopolySceneInfoWnd(int board);
void showMonopolyPassWnd();

void showMonopolyFormationWnd(int board);
void showMonopolyHeroWnd();
void showMonopolyBalanceWnd();

// Landings
void showMonopolyFightWnd(MonopolyTrigger trigger, const BattleTeam& enemies);
void showMonopolyFightAckWnd();  // after a lost fight
void showMonopolyAbilityWnd(MonopolyTrigger trigger, int abilityId);
void showMonopolyRecoverWnd(MonopolyTrigger trigger);
void showMonopolyRandomWnd(int eventType);

// The heroes that the landings' windows suggest, as template ids; 0 for nobody.
int recommendForAbility(const EventHeroes& heroes, int offeredQuality);
int recommendForRecovery(const EventHeroes& heroes);

void enterSampleBoard(int board = 1);  // for the windows' samples
