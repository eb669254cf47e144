#include "game/social/bloody_contest/bloody_handler.h"

#include "game/common/foundation/self_role.h"
#include "game/common/window/function_lock.h"
#include "game/offers/events/operate_handler.h"
#include "protocol/enums.h"

bool qnBloodyHandler::isBloodyShow() const {
    auto& contest = *g_GameData::BloodyBaseInfo;
    return !isLockNoTip(EFuncType::Bloody) && g_Self::getLevel() >= 25 &&
           qnOperateHandler::isShowTime({.StartTm = contest.StartTm, .EndTm = contest.EndTm});
}
