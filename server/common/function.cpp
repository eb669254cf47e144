// The functions that a player has unlocked, and the awards for them.
#include "server/common/function.h"

#include "game/common/tables/force_tables.h"
#include "game/common/tables/function_tables.h"
#include "protocol/force.h"
#include "protocol/function.h"
#include "server/common/serve.h"

// Any unlock type other than RoleLevel is measured by the player's LevelId in ForceInfo. There an
// `unlockVal` of 0 means open from the start.
static bool isOpen(const Player& player, const FunctionRow& row) {
    if (row.unlockType == EUnlockType::RoleLevel) return player.level() >= row.unlockVal;
    return !row.unlockVal || player.read(g_GameData::ForceInfo).LevelId >= getMaxForceLevelId(row.unlockVal);
}

// An id without a row in the table counts as locked.
bool hasFunction(const Player& player, int function) {
    auto row = qnFunctionUnlockTable.getRecord(function);
    return row && isOpen(player, *row);
}

void needFunction(const Player& player, int function) {
    need(hasFunction(player, function), EErrorCode::FunctionLocked);
}

SERVE(GS_Func_UnlockAward) {
    auto row = qnFunctionUnlockTable.getRecord(req.FuncType);
    auto& taken = player[g_GameData::FuncAwardInfo].FuncList;
    need(row && !row->awardList.empty());
    // Comes after the check of `row`, which is dereferenced from here on.
    needFunction(player, row->id);
    need(!std::ranges::count(taken, row->id), EErrorCode::AwardTaken);
    // Noted before the answer is filled in, so that the client gets the list with this award in
    // it.
    taken.push_back(row->id);
    player.give(row->awardList);
    ack.FuncAwardInfo = player[g_GameData::FuncAwardInfo];
}
