// What the rules of the two seasons share.
#pragma once
#include "game/common/tables/season_tables.h"
#include "protocol/season.h"
#include "server/common/player.h"

// Both refuse unless the player is taking part in that season.
SeasonInfo& monthSeason(Player& player);
SeasonNewerInfo& newerSeason(Player& player);
bool inMonthSeason(const Player& player);
bool inNewerSeason(const Player& player);

SeasonHeroPool makeSeasonPool(const SeasonHeroListRow& list);
void endSeasonTasks(Player& player);  // before the next season replaces the record
