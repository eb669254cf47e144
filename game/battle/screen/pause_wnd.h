// A paused battle: the player goes on, leaves it, or lines up for it anew.
#pragma once

void showCombatPause();

void showMonopolyEmbattleWnd();  // the board game has a line-up of its own
