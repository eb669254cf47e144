// The server's calendar. It is computed, not listed, so it never runs out. Days begin at midnight UTC, weeks on Monday.
#pragma once
#include "engine/base/record.h"

inline constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day;

std::int64_t serverTime();

struct Period {
    std::int64_t start = 0, end = 0;  // the end is exclusive
    int number = 0;                   // months: 202612; otherwise a running count
    bool holds(std::int64_t time) const { return start <= time && time < end; }
    bool isOpen() const { return holds(serverTime()); }
};
Period dayAt(std::int64_t time), weekAt(std::int64_t time), monthAt(std::int64_t time);
inline Period today() { return dayAt(serverTime()); }
inline Period thisWeek() { return weekAt(serverTime()); }
inline Period thisMonth() { return monthAt(serverTime()); }  // also the current season
int weekday();                                               // 0: Monday

// Anything that recurs: an event, a boss's hours. Also a record, for calendars in config/.
//
//     constexpr Cycle BossHours{.every = Day, .begins = 12 * Hour, .lasts = 10 * Hour};
//     need(BossHours.current().isOpen(), EErrorCode::NotInOpenTime);
struct Cycle {
    std::int64_t every = Day;
    std::int64_t begins = 0;  // counted from midnight on Monday
    std::int64_t lasts = 0;   // 0: until the next one
    FIELDS(Cycle, every, begins, lasts)
    Period at(std::int64_t time) const;  // the one running at that time, or else the next
    Period current() const { return at(serverTime()); }
};

// Something that refills piece by piece up to a cap: stamina, dice, attempts. Kept beside what it fills.
struct Refill {
    std::int64_t since = 0;  // when the wait for the next piece began; 0: full
    FIELDS(Refill, since)
    std::int64_t take(std::int64_t held, std::int64_t cap, std::int64_t every);  // returns the number of pieces due
};
