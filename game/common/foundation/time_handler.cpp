/*
 * Estimates the server's time as the last value taken plus what getGlobalTime() has advanced
 * since, and derives the countdowns to the daily, weekly and arena refresh from it.
 * setServerTime() takes a value as it is; hearServerTime() moves the clock only if it lies outside
 * the limits that an answer sets.
 */
#include "game/common/foundation/time_handler.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "game/common/text/formats.h"

constexpr double Day = 86400;

qnTimeHandler::qnTimeHandler() { setServerTime(g_GameEnv.ServTime); }

void qnTimeHandler::setServerTime(std::int64_t time) {
    constexpr std::int64_t LateInSeconds = 100'000'000'000;  // the year 5138
    if (time > LateInSeconds) warning("the server's time is in milliseconds, not in seconds: %d", time);
    qwServerTime = double(time);
    qwClientTime = getGlobalTime();
}

void qnTimeHandler::hearServerTime(std::int64_t time, double askedAt) {
    constexpr double Whole = 1;  // a second, as the answer drops the fraction
    // If an answer of 5000 was asked for at 100 and is heard at 103, the clock is kept between
    // 5000 and 5004.
    qwServerTime = std::clamp(getServerTime(), double(time), double(time) + Whole + getGlobalTime() - askedAt);
    qwClientTime = getGlobalTime();
}

double qnTimeHandler::getServerTime() const { return qwServerTime + getGlobalTime() - qwClientTime; }
double qnTimeHandler::getTimeZoneDelt() const { return g_GameEnv.TimeZone * 3600; }

std::string qnTimeHandler::getServerDateTime() const {
    auto now = std::time_t(getServerTime() + getTimeZoneDelt());
    std::tm parts{};
    gmtime_r(&now, &parts);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%F %T", &parts)};
}

double qnTimeHandler::getRefreshLeft() const {
    return double(g_GameData::RoleCommonInfo->NextRefresh) - getServerTime();
}

std::string qnTimeHandler::getRefreshLeftTime() const { return SprintfHHMMSSNo24(getRefreshLeft()); }

std::string qnTimeHandler::getWeekRefreshLeftTime() const {
    // The weekday in the server's time zone: 1970-01-01 was a Thursday, three days after a Monday.
    double days = std::floor((double(g_GameData::RoleCommonInfo->NextRefresh) + getTimeZoneDelt()) / Day) + 3;
    // If the next refresh is on a Wednesday, days leaves 2 and five days are added. On a Monday it
    // leaves 0, and the outer fmod turns 7 into 0.
    double left = getRefreshLeft() + std::fmod(7 - std::fmod(days, 7), 7) * Day;
    return left > Day ? getPassTime1(left) : SprintfHHMMSSNo24(left);
}

std::string qnTimeHandler::getArenaRefreshLeftTime() const {
    // With 10 hours to the refresh, 2 are left; with 3, the result is -5, so the next day's
    // settlement counts, in 19 hours.
    double left = getRefreshLeft() - 8 * 3600;
    return SprintfHHMMSSNo24(left >= 0 ? left : left + Day);
}
