// "Do you want to leave the game?": what the back key asks on the login and main screens.
#pragma once
void showExitGameWnd();
