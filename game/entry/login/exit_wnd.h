// "Do you want to leave the game?": what the back key asks on the first screen and on the main one.
#pragma once
void showExitGameWnd();
