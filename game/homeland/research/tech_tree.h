// The place of each research in its tree, derived from what unlocks it. The main line is one row. In a branch, the
// levels of a building follow each other in a row, and anything else that a research unlocks starts a new row below.
#pragma once
#include "game/common/tables/home_tables.h"

struct TechPlace {
    int column = 0, row = 0;  // column: no earlier than the tower level that unlocks it; row: within its branch
    int parent = 0;           // the research in the same branch where its line starts, 0 for none
};
std::map<int, TechPlace> placeTechs();  // by id
