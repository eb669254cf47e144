// The loading screen between login and game: loads the main screen's pictures, then the player's data.
#pragma once
void showLoadingWnd();
