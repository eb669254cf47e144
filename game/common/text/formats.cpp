/*
 * Writes durations as clock faces, as time left and as time since. The functions split the seconds
 * with Clock and then choose which parts to show, mostly the largest that isn't zero. Clock faces
 * made through rounded() go to the nearest second, while the others cut down. The zone kept here
 * is what the date functions add to an instant.
 */
#include "game/common/text/formats.h"

#include "game/common/text/language.h"

int g_ServerZone = 0;

// Splits a duration into its parts. All are rounded down, so that a negative one reaches back into the day before.
namespace {
struct Clock {
    // 90061 seconds are 25 hours, hence 1 day, hour 1, minute 1, second 1. For -1 the day is -1
    // and the rest reads 23:59:59.
    explicit Clock(double duration)
        : hours(std::floor(duration / 3600)),
          days(std::floor(hours / 24)),
          hourOfDay(hours - days * 24),
          minutes(std::floor(duration / 60) - hours * 60),
          seconds(std::floor(duration) - std::floor(duration / 60) * 60) {}

    std::string time() const { return format("%02d:%02d:%02d", hourOfDay, minutes, seconds); }
    std::string timeWithDays() const { return (days > 0 ? format("%dd ", days) : "") + time(); }

    // The order matters: members are initialised as declared here, and days, hourOfDay and minutes
    // are worked out from those before them.
    double hours, days, hourOfDay, minutes, seconds;
};
}

// Rounds before splitting, so that a carry reaches every part: 59.5 becomes 01:00 and not 00:60.
static Clock rounded(double duration) { return Clock(std::floor(duration + 0.5)); }

std::string SprintfHHMM(double seconds) {
    const auto clock = rounded(seconds);
    return format("%02d:%02d", clock.hourOfDay, clock.minutes);
}
std::string SprintfHHMMSS(double seconds) { return rounded(seconds).time(); }
std::string SprintfHHMMSSNo24(double seconds) {
    const auto clock = rounded(seconds);
    return format("%02d:%02d:%02d", clock.hours, clock.minutes, clock.seconds);
}
// Whole hours are dropped, so 3600 shows as 00:00.
std::string SprintfMMSS(double seconds) {
    const auto clock = rounded(seconds);
    return format("%02d:%02d", clock.minutes, clock.seconds);
}
// From 3599.5 on, rounding would reach the full hour and SprintfMMSS would start again at 00:00.
std::string SprintfMMSSHave60(double seconds) { return seconds >= 3599.5 ? "60:00" : SprintfMMSS(seconds); }
std::string SprintfDayHHMMSS(double seconds) {
    const auto clock = rounded(seconds);
    return clock.days > 0 ? format("%d d", clock.days) : SprintfHHMMSSNo24(seconds);
}

// "Ended"
std::string getPassTime1(double seconds) { return seconds > 0 ? Clock(seconds).timeWithDays() : getStringTable(10021); }
std::string getPassTime2(double seconds) {
    if (seconds <= 0) return "";
    const Clock clock(seconds);
    if (clock.days > 0) return clock.timeWithDays();
    // Below an hour, getExpireTime shows a single unit, minutes or seconds.
    return clock.hours > 0 ? format("%dh%dm", clock.hours, clock.minutes) : getExpireTime(seconds);
}
std::string getPassTime4(double seconds) { return seconds > 0 ? Clock(seconds).time() : ""; }
std::string getExpireTime(double seconds) {
    const Clock clock(seconds);
    if (clock.days > 0) return format("%dd", clock.days);
    if (clock.hours > 0) return format("%dh", clock.hours);
    // Seconds are rounded up, so that the last fraction still reads 1s instead of 0s.
    return clock.minutes > 0 ? format("%dm", clock.minutes) : format("%ds", std::ceil(seconds));
}
std::string TimeMainBtn(double seconds) {
    if (seconds <= 0) return "";
    // Exactly 3600 still counts as the last hour and shows 60:00; anything above it shows a whole
    // unit, such as 1h.
    return seconds > 3600 ? getExpireTime(seconds) : SprintfMMSSHave60(seconds);
}

std::string getPassTime(double seconds) {
    const Clock clock(seconds);
    // Two days show as 2d+, and three or more as 3d+.
    if (clock.days >= 2) return format("%dd+", std::min(clock.days, 3.0));
    if (clock.days >= 1) return format("%dd%dh+", clock.days, clock.hourOfDay);
    return clock.hours >= 1 ? format("%dh%dm+", clock.hours, clock.minutes) : getPassTimeShort(seconds);
}
std::string getPassTimeShort(double seconds) {
    const Clock clock(seconds);
    if (clock.days >= 1) return format("%dd+", std::min(clock.days, 3.0));
    if (clock.hours >= 1) return format("%dh+", clock.hours);
    return clock.minutes >= 1 ? format("%dm+", clock.minutes) : "1m";
}
std::string getPassTime3(double seconds) {
    const Clock clock(seconds);
    if (clock.days >= 1) return getStringTable(10622, clock.days);    // "%dd ago"
    if (clock.hours >= 1) return getStringTable(10627, clock.hours);  // "%dh ago"
    // "%dmin ago", "Within %dmin"
    return clock.minutes >= 5 ? getStringTable(10628, clock.minutes) : getStringTable(10629, 5);
}
std::string getPassTime5D(double seconds) {
    const Clock clock(seconds);
    if (clock.days >= 1) return format("%dd+", std::min(clock.days, 5.0));
    if (clock.hours >= 1) return format("%dh+", clock.hours);
    return clock.minutes >= 5 ? format("%dm+", clock.minutes) : "5m";
}
// Only whole minutes count: with a limit of 5, 299 seconds are within it and 300 are not.
bool inXMinutues(double seconds, int limit) { return std::floor(seconds / 60) < limit; }
