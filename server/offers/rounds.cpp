// The contests and events that come round after round. All change at midnight, when clients fetch their data anew.
#include "protocol/activity.h"
#include "protocol/challenge.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"

constexpr std::int64_t Thursday = 3 * Day;
constexpr Cycle MirageRounds{.every = Week, .begins = Thursday};

ENTERS(mirageRound) {
    if (!hasFunction(player, EFuncType::Mirage)) return;
    MirageBaseInfo& mirage = player[g_GameData::MirageBaseInfo];
    if (mirage.RestTm && mirage.RestTm <= serverTime()) mirage = {};
    mirage.RestTm = MirageRounds.current().end;
}
