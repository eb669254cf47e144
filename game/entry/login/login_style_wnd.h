// Lets the player choose the background of the login screen.
#pragma once
#include "engine/std.h"

void showLoginStyleWnd(int current, std::function<void(int style)> chosen);
bool hasNewLoginStyle();  // whether there is one that this window hasn't shown yet
