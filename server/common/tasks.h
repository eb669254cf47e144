// What players have done and are, counted in one place for tasks of every kind. A rule says what was done:
//
//     did(player, ETaskType::Arena);
//
// and a list of tasks reads how far the player is: updateTask(player, task, row.type, row.targetN, row.targetM).
#pragma once
#include "protocol/task.h"
#include "server/common/player.h"

void did(Player& player, int taskType, std::int64_t count = 1);
void updateTask(Player& player, TaskInfo& task, int type, int n, int m);
