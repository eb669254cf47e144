#include "game/common/foundation/tamper.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "game/common/foundation/handler.h"
#include "game/common/foundation/message.h"
#include "game/common/text/language.h"
#include "protocol/login.h"

// The server may adjust its own clock once, but several early heartbeats in a row are no accident.
constexpr double TooFast = 1.5;
constexpr int FastBeats = 3;

namespace {

class TamperWatch : public Handler {
public:
    std::set<int> reported;
    bool logsOut = false;

    double heardAt = 0, serverTime = 0;  // of the last heartbeat
    int fastBeats = 0;

    void update(float) override {
        // "The game and the server no longer agree, so you were logged out. Please log in again."
        if (std::exchange(logsOut, false)) send(GL_Game_LoginOut_Req{.why = getStringTable(12022)});
    }
};
HandlerSlot<TamperWatch> watch;

}

void g_Self::reportZuobi(int type, std::string_view detail, bool logsOut) {
    if (!watch || !watch->reported.insert(type).second) return;
    echoInfo("the client and the server disagree: EZuobiType %d, %s", type, detail);
    send(GS_Game_ReportZuobi_Req{.Type = type, .Detail = std::string(detail)}, Quiet{});
    watch->logsOut |= logsOut;
}

// From an answer to the next request: however bad the connection, the server's clock advances by at least as much.
void g_Self::checkAddSpeedZuobi(std::int64_t serverTime, double askedAt) {
    bool isFirst = watch->serverTime == 0;
    double here = askedAt - std::exchange(watch->heardAt, getGlobalTime());
    double there = double(serverTime) - std::exchange(watch->serverTime, double(serverTime));
    watch->fastBeats = !isFirst && here > there * TooFast ? watch->fastBeats + 1 : 0;
    if (watch->fastBeats >= FastBeats) reportZuobi(EZuobiType::Clock, format("%.1f s in %.1f s", here, there));
}

ON_ACK(GS_Game_ReportZuobi, [] {})
