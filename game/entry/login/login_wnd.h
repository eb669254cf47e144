// The first screen: a living place, the game's name, and the way in. It starts the login that fits this build's channel, and
// once somebody has logged in asks the directory who that is in the game.
#pragma once
void showLogin();
const char* logoPicture();  // the game's name, as the player's language writes it
