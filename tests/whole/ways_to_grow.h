// How long each way to grow takes: its cost from the first to the last step, against what a player earns each day.
#pragma once
#include "tests/whole/diligent.h"

struct Need {
    std::map<Thing, double> things;  // alternatives, with the value of each
    double count = 0;
};
struct WayToGrow {
    std::string name;
    std::vector<Need> needs;
    int function = 0;                                     // the EFuncType that unlocks it; 0: always open
    double days(const Things& gained, int inDays) const;  // infinite if one of the things never comes
};
std::vector<WayToGrow> waysToGrow(const std::vector<int>& team);
