// The server's clock as the client knows it (time_handler.h), in seconds.
#pragma once
#include "game/common/foundation/time_handler.h"

inline constexpr int SecondsOfAnHour = 3600, SecondsOfADay = 24 * SecondsOfAnHour;

inline double serverNow() { return g_Self::kTimeHandler->getServerTime(); }
inline std::int64_t serverSecond() { return std::int64_t(serverNow()); }  // in whole seconds, as records hold times

inline double secondsUntil(double time) { return time - serverNow(); }  // below 0 once it has passed
inline double secondsSince(double time) { return serverNow() - time; }
