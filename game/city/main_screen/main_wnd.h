// The home screen: the city, surrounded by everything the player can reach from there
#pragma once
#include "engine/scene/geometry.h"

void enterMain();  // right after login; also shows the news
void showMain();
bool isMainVisible();
bool isOnlyMainVisible();             // no other window is open
void setMainUIVisible(bool visible);  // the controls around the city; hidden while the menu covers them
std::optional<Point> mainPlace(std::string_view part);  // where things fly to; none until first shown
