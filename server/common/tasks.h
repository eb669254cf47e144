// What players have done and what they are, counted in one place for all tasks and events. A rule reports a deed:
//
//     did(player, ETaskType::Arena);
//
// `pay` and `give` count what is spent and earned. A type that asks what a player is, not what they did, has a measure:
//
//     MEASURE(PataLevel) { return player.read(g_GameData::PataInfo).Level; }  // with the task's numbers `n` and `m`
//
// A list of tasks updates its progress: updateTask(player, task, row.type, row.targetN, row.targetM, today().start).
#pragma once
#include "game/common/tables/task_tables.h"
#include "protocol/task.h"
#include "server/common/player.h"

// `kind`: for types whose second number tells kinds apart, such as the trials.
void did(Player& player, int taskType, std::int64_t count = 1, int kind = 0);

// The season's challenge (ESeasonChallengeType) counts a deed that was done with the hero of the month.
void didChallenge(Player& player, int type, int hero);

// Since the start of the day that contains `since`, at most a year ago: today().start, thisWeek().start, an event's
// start. 0: since the role began. ETaskType::Recharge counts cents.
std::int64_t counted(const Player& player, int taskType, std::int64_t since = 0, int kind = 0);

void updateTask(const Player& player, TaskInfo& task, int type, int n, int m, std::int64_t since = 0);

using Measure = std::int64_t (*)(const Player& player, int n, int m);
bool addMeasure(int taskType, Measure measure);
#define MEASURE(Type)                                                                          \
    static std::int64_t measure_##Type(const Player&, int, int);                               \
    [[maybe_unused]] static const bool measured_##Type = addMeasure(ETaskType::Type, measure_##Type); \
    static std::int64_t measure_##Type(const Player& player, [[maybe_unused]] int n, [[maybe_unused]] int m)
