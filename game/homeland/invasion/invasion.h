// Shared by the homeland's screen and the invasion's own window.
#pragma once
#include "engine/scene/node.h"

void askNextInvasionFight();  // asks for the preview of the first invader, or of the boss if none are left

// Each picture in the row stands for an invader, beaten ones first. Pictures beyond the last invader show `nobody`.
void showInvaderMarks(Node& row, std::string_view nobody);
