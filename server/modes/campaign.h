// What the campaign shares with other rules: progress, and the drops of levels.
#pragma once
#include "game/common/tables/force_tables.h"
#include "protocol/force_fights.h"
#include "server/common/player.h"

void passLevel(Player& player, const ForceLevelRow& level, int stars);  // neither charges the cost nor gives the drops
std::vector<DropInfo> firstDrops(const ForceLevelRow& level);  // the first win is sure to bring the level's equipment
bool hasPassedChapter(const Player& player, int chapter);

// What a level of any mode costs and gives, each time it is won or swept.
struct Loot {
    int function = 0;  // EFuncType: events may double its drops
    int taskType = 0;
    int tili = 0;
    std::vector<DropInfo> drops;
};
std::vector<DropInfo> sureDrops(const AwardList& awards);
void needTili(const Player& player, int tili);
SweepRounds takeLoot(Player& player, const Loot& loot, int rounds = 1);  // pays, rolls, gives and counts
