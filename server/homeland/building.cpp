#include "protocol/building.h"

#include "game/common/tables/function_tables.h"
#include "server/common/players.h"
#include "server/common/serve.h"

// The campaign's own rules check whether the chapter has been passed.
SERVE(GS_Func_BuildingReport) {
    need(req.BuildingId > 0);
    auto& built = player[g_GameData::FuncAwardInfo].BuildingList;
    bool known = std::ranges::find(built, req.BuildingId, &BuildingEntry::BuildingId) != built.end();
    if (!known) built.push_back({req.BuildingId});
    ack.BuildingList = built;
}

// Buildings that are open from the start are finished: the tutorial needs a tavern, not its scaffold.
NEW_ROLE(buildings) {
    for (auto& row : qnMainMapTable) {
        auto lock = qnFunctionUnlockTable.getRecord(row.type);
        if (lock && lock->unlockType == EUnlockType::MainLevel && lock->unlockVal == 0)
            player[g_GameData::FuncAwardInfo].BuildingList.push_back({row.id});
    }
}

RICH_ROLE(buildings) {
    auto& built = player[g_GameData::FuncAwardInfo].BuildingList;
    built.clear();
    for (auto& row : qnMainMapTable) built.push_back({row.id});
}
