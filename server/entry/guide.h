// Roles that skip the first chapter.
#pragma once
class Player;

void skipTutorial(Player& player);  // it counts as won, with the certain awards of its levels

inline bool g_rolesBeginPastTutorial = false;  // for tests: new players get such a role
