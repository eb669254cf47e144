#include "game/modes/world/world_handler.h"

#include "game/common/foundation/time_handler.h"
#include "game/common/window/function_lock.h"
#include "protocol/enums.h"

constexpr double LeastGain = 720;  // seconds

static bool gains() { return !isLockNoTip(EFuncType::World) && g_GameData::WorldInfo->DungeonInfo.PassLevel > 0; }

bool qnWorldHandler::canGain() const {
    return gains() &&
           g_Self::kTimeHandler->getServerTime() - double(g_GameData::WorldInfo->IdleInfo.GainTm) > LeastGain;
}
bool qnWorldHandler::hasDungeonFastGainNotify() const { return gains() && !g_GameData::WorldInfo->IdleInfo.FastGain; }
