// The first screen: an animated place, the game's name, and the way in. It starts the login of this build's channel,
// and then asks the directory for the player's guid and ticket.
#pragma once
void showLogin();
const char* logoPicture();  // the game's name in the player's language

// Loads the first pictures and sounds of the game on other threads, while the player is at the login screen. The city
// knows them.
void preloadGame();
