// The home screen: the city, and around it everything that the player reaches from there.
#pragma once
#include "engine/scene/geometry.h"

void enterMain();  // right after the login: there is news
void showMain();
bool isMainVisible();
bool isOnlyMainVisible();                               // no other window is open
void setMainUIVisible(bool visible);                    // what stands around the city, while the menu covers it
std::optional<Point> mainPlace(std::string_view part);  // of the screen, for what flies there; none before it was shown
