// Awards for the functions that a player has opened.
#include "protocol/function.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/function_tables.h"
#include "protocol/force.h"
#include "server/common/serve.h"

static bool isOpen(Player& player, const FunctionRow& row) {
    if (row.unlockType == EUnlockType::RoleLevel) return player[g_GameData::RoleBaseInfo].Level >= row.unlockVal;
    return player[g_GameData::ForceInfo].LevelId >= getMaxForceLevelId(row.unlockVal);
}

SERVE(GS_Func_UnlockAward) {
    auto row = qnFunctionUnlockTable.getRecord(req.FuncType);
    auto& taken = player[g_GameData::FuncAwardInfo].FuncList;
    need(row && !row->awardList.empty());
    need(isOpen(player, *row), EErrorCode::FunctionLocked);
    need(!std::ranges::count(taken, row->id), EErrorCode::AwardTaken);
    taken.push_back(row->id);
    player.give(row->awardList);
    ack.FuncAwardInfo = player[g_GameData::FuncAwardInfo];
}
