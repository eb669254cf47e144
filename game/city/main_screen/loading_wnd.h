// The loading screen between login and game: loads the main screen's pictures, then the player's data.
#pragma once
void showLoadingWnd();

// Loads the first pictures and sounds of the game on other threads, while the player is at the login screen.
void preloadGame();
