// The grade race's seasons, which last a month.
#pragma once
#include "protocol/grade_race.h"
#include "server/common/player.h"

GradeRaceInfo& raceOf(Player& player);  // for the current season; refuses while the race is locked for the player
void setGrade(GradeRaceInfo& race, int gradeId);
void countFight(Player& player, bool won);
