// Everything that the lists of tasks ask for.
#pragma once
#include "game/common/tables/event_tables.h"
#include "game/common/tables/home_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/task_tables.h"

// Each entry is a type with its two numbers.
inline std::set<std::tuple<int, int, int>> tasksOfAllLists() {
    std::set<std::tuple<int, int, int>> tasks;
    auto add = [&](auto& list) {
        for (auto& row : list) tasks.emplace(row.type, row.targetN, row.targetM);
    };
    add(qnDailyTaskTable);
    add(qnMijiTaskTable);
    add(qnPeerageUpgradeTaskTable);
    add(qnNoviceTask7Table);
    add(qnNoviceTask14Table);
    add(qnMonthTaskTable);
    add(qnSeasonNewerTaskTable);
    add(qnHolidayTaskTaskTable);
    add(homeMainTaskRecords);
    return tasks;
}
