// What the rich test account finds on the main screen: a bit of everything that comes and goes.
#include "game/common/tables/function_tables.h"
#include "protocol/activity.h"
#include "protocol/task.h"
#include "server/common/calendar.h"
#include "server/common/players.h"

RICH_ROLE(mainScreen) {
    const std::int64_t now = serverTime();
    for (auto row : functionsBy(EUnlockType::MainLevel))  // all awards but the last are claimed
        if (row->id != EFuncType::Homeland) player[g_GameData::FuncAwardInfo].FuncList.push_back(row->id);
    player[g_GameData::NoviceTask7Info].BaseInfo = {now - 2 * Day, now + 4 * Day + 7 * Hour, 3};
}
