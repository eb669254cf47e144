// While the phone's store has the word, the player can only wait.
#pragma once
void showWaitMomentWnd();
void hideWaitMomentWnd();
