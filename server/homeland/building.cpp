#include "protocol/building.h"

#include "game/common/tables/function_tables.h"
#include "server/common/players.h"
#include "server/common/serve.h"

// Whether the chapter is passed is asked where the campaign is kept.
SERVE(GS_Func_BuildingReport) {
    need(req.BuildingId > 0);
    auto& built = player[g_GameData::FuncAwardInfo].BuildingList;
    bool known = std::ranges::find(built, req.BuildingId, &BuildingEntry::BuildingId) != built.end();
    if (!known) built.push_back({req.BuildingId});
    ack.BuildingList = built;
}

RICH_ROLE(buildings) {
    auto& built = player[g_GameData::FuncAwardInfo].BuildingList;
    for (auto& row : qnMainMapTable) built.push_back({row.id});
}
