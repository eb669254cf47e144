// Covers the way from the login into the game: fetches the main screen's pictures, then the player's data.
#pragma once
void showLoadingWnd();

// Has other threads make the pictures and sounds that the game begins with, while the player is at the login screen.
void preloadGame();
