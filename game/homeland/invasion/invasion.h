// What the home-land's screen and the invasion's own window both do with an invasion.
#pragma once
#include "engine/scene/node.h"

void askNextInvasionFight();  // the preview of the first invader, or of the boss when none is left

// Each picture of the row stands for an invader, the beaten ones first; those beyond the last show `nobody`.
void showInvaderMarks(Node& row, std::string_view nobody);
