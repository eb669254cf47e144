// The server's clock as the client knows it (time_handler.h), in seconds.
#pragma once
#include "game/common/foundation/time_handler.h"

inline constexpr int SecondsOfAnHour = 3600, SecondsOfADay = 24 * SecondsOfAnHour;

inline double serverNow() { return g_Self::kTimeHandler->getServerTime(); }
inline std::int64_t serverSecond() { return std::int64_t(serverNow()); }  // whole seconds, as in records

inline double secondsUntil(double time) { return time - serverNow(); }  // negative once it has passed
inline double secondsSince(double time) { return serverNow() - time; }

// Whether something runs that has a start and an end, such as an event. Without an end, it doesn't exist.
inline bool isNowBetween(std::int64_t start, std::int64_t end) {
    return end && start <= serverNow() && serverNow() <= end;
}
