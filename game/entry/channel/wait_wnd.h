// Makes the player wait while the phone's store is busy.
#pragma once
void showWaitMomentWnd();
void hideWaitMomentWnd();
