// A paused battle: the player can resume it, leave it, or line up for it again.
#pragma once

void showCombatPause();

void showMonopolyEmbattleWnd();  // the board game has a line-up of its own
