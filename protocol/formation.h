// The team that the player sends into battle.
#pragma once
#include "protocol/section.h"

struct BattleLayout {
    std::vector<int> Layout;  // heroes by their places in the field; 0: none stands there
    std::string FlagId;       // the flag that they fight under,
    int ChangeTid = 0;        // and the one that it is made to look like
    FIELDS(BattleLayout, Layout, FlagId, ChangeTid)
};

SECTION(::BattleLayout, BattleLayout)
