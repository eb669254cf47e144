// Covers the way from the login into the game: fetches the main screen's pictures, then the player's data.
#pragma once
void showLoadingWnd();
