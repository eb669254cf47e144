// What lies behind the first screen: the player picks a place that he likes.
#pragma once
#include "engine/std.h"

void showLoginStyleWnd(int current, std::function<void(int style)> chosen);
bool hasNewLoginStyle();  // one that this window has not shown yet
