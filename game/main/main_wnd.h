// The home screen: the city, and around it everything that the player reaches from there.
#pragma once

void showMain();
