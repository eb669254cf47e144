// Where each research stands in its tree, from what leads to it. The main line is one row; in a branch the levels of a
// building follow each other in a row, and what else a research opens begins a new row below.
#pragma once
#include "game/common/tables/home_tables.h"

struct TechPlace {
    int column = 0, row = 0;  // the column of the tower level that opens it, at the earliest; the row within its branch
    int parent = 0;           // the research of its own branch from which its line comes; 0: none
};
std::map<int, TechPlace> placeTechs();  // by id
