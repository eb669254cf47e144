#pragma once
#include "protocol/holdings.h"

// Lets the player choose one of `gems` as a material.
void showGemComSelectWnd(std::vector<StackInfo> gems, std::function<void(int gemTid)> chosen);
