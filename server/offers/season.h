// What the rules of the two seasons share, and how other rules report to the season's challenge.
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

// A deed (ESeasonChallengeType) counts if it was done with the hero of the month.
void didChallenge(Player& player, int type, int hero);
