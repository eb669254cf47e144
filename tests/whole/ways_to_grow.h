// How long each way to grow is: what it takes from its first step to its last, against what a player's days bring.
#pragma once
#include "tests/whole/diligent.h"

struct Need {
    std::map<Thing, double> things;  // any of them will do, and each is worth so much
    double count = 0;
};
struct WayToGrow {
    std::string name;
    std::vector<Need> needs;
    int function = 0;                                     // that opens it; 0: it is always open
    double days(const Things& gained, int inDays) const;  // endless, when one of them never comes
};
std::vector<WayToGrow> waysToGrow(const std::vector<int>& team);
