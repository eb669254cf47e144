// Roles that are not led through the first chapter.
#pragma once
class Player;

void skipTutorial(Player& player);  // he has won it, with what its levels surely give

inline bool g_rolesBeginPastTutorial = false;  // for tests: whoever comes for the first time finds such a role
