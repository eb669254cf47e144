// A paused battle: the player goes on, leaves it, or lines up for it anew.
#pragma once

void showCombatPause();
void pauseForBackground();  // the same, when the app is put away in the middle of a fight that may be paused
