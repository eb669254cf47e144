// Reports of clients that found themselves tampered with go to the log, for whoever runs the server.
#include "protocol/tamper.h"

#include "engine/base/log.h"
#include "server/common/serve.h"

SERVE(GS_Game_ReportZuobi) {
    constexpr std::size_t Longest = 200;
    echoInfo("role %d reports tampering of kind %d: %s", player[g_GameData::RoleBaseInfo].RoleId, req.Type,
             toJson(req.Detail.substr(0, Longest)));
}
