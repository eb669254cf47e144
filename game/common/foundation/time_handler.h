// The server's clock. Everything that is compared with the game's calendar uses it, never the phone's calendar: that may be
// wrong or in another zone. Between two messages of the server the time is measured with a clock that nobody can set.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/role.h"

inline GameEnv g_GameEnv;  // as the server sent it last

class qnTimeHandler : public Handler {
public:
    qnTimeHandler();
    void setServerTime(std::int64_t time);
    // The time in an answer to what was asked at that moment (getGlobalTime). It may be late, or old and repeated on a new
    // line, so it only tells between which times the server's clock stands.
    void hearServerTime(std::int64_t time, double askedAt);
    double getServerTime() const;
    double getTimeZoneDelt() const;         // seconds from UTC to the server's zone
    std::string getServerDateTime() const;  // "2026-12-24 18:00:00": what the server's clocks show

    double getRefreshLeft() const;  // seconds until the daily refresh; below 0 until the server names the next one
    std::string getRefreshLeftTime() const;
    std::string getWeekRefreshLeftTime() const;   // until the first daily refresh on a Monday
    std::string getArenaRefreshLeftTime() const;  // the arena settles 8 hours before the refresh

private:
    double qwServerTime = 0, qwClientTime = 0;
};
HANDLER(kTimeHandler, qnTimeHandler)
