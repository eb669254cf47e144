// The server's clock. Everything compared with the game's calendar uses it, never the phone's, which may be wrong or in
// another time zone. Between messages from the server, time is measured with a clock that nobody can set.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/role.h"

inline GameEnv g_GameEnv;  // as last sent by the server

class qnTimeHandler : public Handler {
public:
    qnTimeHandler();
    void setServerTime(std::int64_t time);
    // Takes the time from an answer to a request sent at `askedAt` (getGlobalTime). The answer may be late, or an old
    // one repeated on a new connection, so it only sets limits for the server's clock.
    void hearServerTime(std::int64_t time, double askedAt);
    double getServerTime() const;
    double getTimeZoneDelt() const;         // seconds from UTC to the server's time zone
    std::string getServerDateTime() const;  // "2026-12-24 18:00:00": the server's local time

    double getRefreshLeft() const;  // seconds until the daily refresh; below 0 until the server names the next one
    std::string getRefreshLeftTime() const;
    std::string getWeekRefreshLeftTime() const;   // until the first daily refresh on a Monday
    std::string getArenaRefreshLeftTime() const;  // the arena settles 8 hours before the refresh

private:
    double qwServerTime = 0, qwClientTime = 0;
};
HANDLER(kTimeHandler, qnTimeHandler)
