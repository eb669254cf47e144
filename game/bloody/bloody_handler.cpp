/*
 * Decides whether the contest is shown: its function must be unlocked, the player at least level
 * 25, and its start and end times accepted by isShowTime.
 */
#include "game/bloody/bloody_handler.h"

#include "game/foundation/self_role.h"
#include "game/operate/operate_handler.h"
#include "game/window/function_lock.h"
#include "protocol/enums.h"

bool qnBloodyHandler::isBloodyShow() const {
    auto& contest = *g_GameData::BloodyBaseInfo;
    return !isLockNoTip(EFuncType::Bloody) && g_Self::getLevel() >= 25 &&
           qnOperateHandler::isShowTime({.StartTm = contest.StartTm, .EndTm = contest.EndTm});
}
