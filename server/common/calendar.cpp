/*
 * Works out days, weeks, months and other repeating periods from a time in seconds, and how much
 * of a slowly refilling supply is due.
 */
#include "server/common/calendar.h"

#include "engine/base/clock.h"

constexpr std::int64_t FirstMonday = -3 * Day;  // 1970 began on a Thursday

std::int64_t serverTime() { return std::int64_t(os_timenow()); }

Period dayAt(std::int64_t time) { return Cycle{.every = Day}.at(time); }
Period weekAt(std::int64_t time) { return Cycle{.every = Week}.at(time); }
int weekday() { return int((serverTime() - thisWeek().start) / Day); }

Period monthAt(std::int64_t time) {
    using namespace std::chrono;
    auto startOf = [](year_month month) { return sys_days(month / 1).time_since_epoch().count() * Day; };
    year_month_day date{sys_days(days(time / Day))};
    year_month month = date.year() / date.month();
    // The number reads as year and month: March 2024 is 202403.
    return {startOf(month), startOf(month + months(1)), int(date.year()) * 100 + int(unsigned(date.month()))};
}

Period Cycle::at(std::int64_t time) const {
    std::int64_t first = FirstMonday + begins, length = lasts ? lasts : every;
    std::int64_t number = (time - first) / every;
    // Once a period has ended, the next one is returned. If an event lasts two days of each week,
    // day five already gives next week's.
    if (time >= first + number * every + length) ++number;
    std::int64_t start = first + number * every;
    return {start, start + length, int(number)};
}

std::int64_t Refill::take(std::int64_t held, std::int64_t cap, std::int64_t every) {
    std::int64_t now = serverTime();
    if (!since || since > now) since = now;
    std::int64_t due = std::min((now - since) / every, std::max(cap - held, std::int64_t(0)));
    // The remainder isn't lost: with one due every 300 seconds, 700 seconds give 2 and leave 100
    // counted. At the cap the clock stops, and 0 makes the next call start it afresh.
    since = held + due < cap ? since + due * every : 0;
    return due;
}
