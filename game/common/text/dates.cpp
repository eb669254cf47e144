/*
 * Converts between instants and the server's calendar. Going out, the zone is added and the result
 * is read as if it were UTC; coming in, the fields are read as UTC and the zone is taken off. The
 * device's own time zone therefore plays no part.
 */
#include "game/common/text/formats.h"

#include "engine/base/text.h"
#include "game/common/text/language.h"

// The instant is rounded down before the cast, which would otherwise cut towards zero and be a
// second late before 1970.
static std::string date(const char* pattern, double instant) {
    const auto time = std::time_t(std::floor(instant)) + g_ServerZone;
    std::tm local{};
    gmtime_r(&time, &local);
    char text[32];
    return {text, std::strftime(text, sizeof text, pattern, &local)};
}

std::string SprintfYYYYMMDD(double instant) { return date("%Y-%m-%d", instant); }
std::string SprintfYYYYMM(double instant) { return date("%Y%m", instant); }
std::string SprintfMMDD(double instant) { return date("%m-%d", instant); }
std::string getDateBySecond(double instant) { return date("%Y/%m/%d", instant); }
std::string getTimeOfDay(double instant) { return date("%H:%M", instant); }
std::string SprintfDDHH(double instant) {
    return getStringTable(10621, tonumber(date("%d", instant)), tonumber(date("%H", instant)));  // "Day %d, %d:00"
}

// The parts of "2026-12-20 08:30:00" or of "08:30:00"; missing ones are empty.
static std::array<std::string, 6> partsOf(std::string_view text) {
    std::array<std::string, 6> parts;
    for (auto& part : parts) {
        // Each single separator ends a part, so "08:30:00" fills parts 0 to 2 and a full date has
        // its hour in part 3.
        const auto end = std::min(text.find_first_of("- :"), text.size());
        part = text.substr(0, end);
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

// With g_ServerZone at 3600, "2026-12-20 08:30:00" is the instant 07:30 UTC of that day.
double GetTimeByDate(std::string_view dateTime) {
    std::array<int, 6> number;
    std::ranges::transform(partsOf(dateTime), number.begin(), wholeNumber);
    auto [year, month, day, hour, minute, second] = number;
    std::tm local{.tm_sec = second,
                  .tm_min = minute,
                  .tm_hour = hour,
                  .tm_mday = day,
                  .tm_mon = month - 1,
                  .tm_year = year - 1900};
    return double(timegm(&local) - g_ServerZone);
}
// Needs a time without a date, as the hour is taken from part 0: "08:30:00" gives 30600.
int GetTimeByStr(std::string_view time) {
    const auto part = partsOf(time);
    return wholeNumber(part[0]) * 3600 + wholeNumber(part[1]) * 60 + wholeNumber(part[2]);
}
std::string SprintfHHCh(std::string_view dateTime) { return getStringTable(10619, partsOf(dateTime)[3]); }  // "%s:00"
std::string SprintfMMDDCh(std::string_view dateTime) {
    const auto part = partsOf(dateTime);
    return getStringTable(10620, part[1], part[2]);  // "%s/%s"
}
