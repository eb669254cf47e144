#pragma once
#include "protocol/holdings.h"

// The player chooses one of these as a material.
void showGemComSelectWnd(std::vector<StackInfo> gems, std::function<void(int gemTid)> chosen);
