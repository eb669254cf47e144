#pragma once
#include "engine/base/format.h"

// Times, dates and numbers for labels. A duration is in seconds, an instant in seconds since 1970 in UTC. Dates and
// times of day are in the server's time zone, the same for everybody who plays there.

extern int g_ServerZone;  // seconds that the game server's clocks are ahead of UTC

std::string SprintfHHMM(double seconds);
std::string SprintfHHMMSS(double seconds);      // hours start again after a day
std::string SprintfHHMMSSNo24(double seconds);  // 25:01:01
std::string SprintfMMSS(double seconds);
std::string SprintfMMSSHave60(double seconds);  // 60:00 after an hour
std::string SprintfDayHHMMSS(double seconds);   // "2 d" after a day

// Time left
std::string getPassTime1(double seconds);   // "1d 01:00:00", "Ended"
std::string getPassTime2(double seconds);   // "1d 01:00:00", "1h5m", "3m", "59s", ""
std::string getPassTime4(double seconds);   // "01:00:00", ""
std::string getExpireTime(double seconds);  // "1d", "3h", "5m", "59s"
std::string TimeMainBtn(double seconds);    // "3h", in the last hour "59:59", ""

// Time since
std::string getPassTime(double seconds);       // "1d1h+", from "1m" to "3d+"
std::string getPassTimeShort(double seconds);  // "1d+"
std::string getPassTime3(double seconds);      // "5h ago"
std::string getPassTime5D(double seconds);     // from "5m" to "5d+"
bool inXMinutues(double seconds, int limit);

std::string SprintfYYYYMMDD(double instant);
std::string SprintfYYYYMM(double instant);
std::string SprintfMMDD(double instant);
std::string getDateBySecond(double instant);
std::string SprintfDDHH(double instant);
std::string getTimeOfDay(double instant);            // "18:05"
double GetTimeByDate(std::string_view dateTime);     // "2026-12-20 08:30:00"
int GetTimeByStr(std::string_view time);             // "08:30:00"
std::string SprintfHHCh(std::string_view dateTime);  // "08:00"
std::string SprintfMMDDCh(std::string_view dateTime);

std::string getNumberBig(int number);                    // 1 to 99, in words if the language does so
std::string getWeekBig(int day);                         // 1 to 7
std::string changeRoman(int number);                     // 1 to 10
std::string getOperateTitleRoman(int count, int index);  // numbers several events of the same type
std::string setServerString(int serverId);

// Amounts; a text such as "12/50" stays as it is.
std::string formatMoney(const FormatValue& amount);      // 9999K
std::string formatMoney2(const FormatValue& amount);     // 10K, for narrow places
std::string formatBossHurt(double number);               // 25G
std::string foramatCurrency(const FormatValue& amount);  // 2,345,678
std::string formatABBNum(std::int64_t number);
