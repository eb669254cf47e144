// Where the player calls heroes: the normal pool, and the featured one.
#pragma once

struct EBarTab {
    static constexpr int Normal = 0, Limit = 1;
};
void showBarWnd(int tab = EBarTab::Normal);
