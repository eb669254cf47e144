// The tavern, where the player draws heroes from the permanent pool and from temporary ones
#pragma once
#include "engine/std.h"

struct EBarTab {
    static constexpr int Normal = 0, Limit = 1;
};
struct EBarLimitTab {
    static constexpr int Special = 0, SeasonNewer = 1, Season = 2, Time = 3, E_MAX = Time;
};

// Without a tab: the limited one, if it is open
void showBarWnd(std::optional<int> tab = EBarTab::Normal, std::optional<int> limitTab = {});
void showBarMoneyWnd(int ticket);  // sells BarSoldier or BarGeneral for diamonds
