// The server's calendar. It is reckoned, not listed, and so never runs out. Days begin at midnight UTC, weeks on Monday.
#pragma once
#include "engine/base/record.h"

inline constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day;

std::int64_t serverTime();

struct Period {
    std::int64_t start = 0, end = 0;  // the end no longer belongs to it
    int number = 0;                   // of a month: 202612; else it counts them
    bool holds(std::int64_t time) const { return start <= time && time < end; }
    bool isOpen() const { return holds(serverTime()); }
};
Period dayAt(std::int64_t time), weekAt(std::int64_t time), monthAt(std::int64_t time);
inline Period today() { return dayAt(serverTime()); }
inline Period thisWeek() { return weekAt(serverTime()); }
inline Period thisMonth() { return monthAt(serverTime()); }  // also the season
int weekday();                                               // 0: Monday

// What comes again and again: an event, a boss's hours. Also a record, for calendars in config/.
//
//     constexpr Cycle BossHours{.every = Day, .begins = 12 * Hour, .lasts = 10 * Hour};
//     need(BossHours.current().isOpen(), EErrorCode::NotInOpenTime);
struct Cycle {
    std::int64_t every = Day;
    std::int64_t begins = 0;  // after the midnight that began a Monday
    std::int64_t lasts = 0;   // 0: until the next one
    FIELDS(Cycle, every, begins, lasts)
    Period at(std::int64_t time) const;  // the one that runs then, else the one that comes next
    Period current() const { return at(serverTime()); }
};

// Something that comes back piece by piece up to a cap: stamina, dice, tries. Kept beside what it fills.
struct Refill {
    std::int64_t since = 0;  // when the wait for the next piece began; 0: it is full
    FIELDS(Refill, since)
    std::int64_t take(std::int64_t held, std::int64_t cap, std::int64_t every);  // the pieces that are due now
};
