/*
 * Checks the texts made from durations, dates and numbers, mostly as pairs of input and result.
 * The functions also depend on two globals, g_eLanguage and g_ServerZone, so a test sets these
 * before the calls that need them. The forms differ in rounding, in where they change units and in
 * what they do with negative input, and the cases sit at those borders.
 */
#include "game/common/text/formats.h"

#include "game/common/text/language.h"
#include "tests/expect.h"

TEST(FormatsTest, Durations) {
    struct Case {
        std::string (*form)(double);
        double seconds;
        std::string expected;
    };
    // The first entry has to name Case, since the type of the whole list follows from it.
    for (auto& [form, seconds, expected] : {
             // The clock forms round to full seconds first: 86399.6 becomes a whole day, which
             // SprintfHHMMSS shows as 00:00:00. getPassTime1 cuts 59.9 to 59, and getPassTime2
             // raises 59.2 to 60. The No24 form lets hours run past 24 and rounds negative ones
             // down, so -1 second is -1:59:59. TimeMainBtn changes to hours above 3600, not at it.
             // getPassTime and getPassTime5D count the minute that has begun: 240 seconds are 5m.
             Case{SprintfHHMM, 3599.5, "01:00"},
             {SprintfHHMMSS, 86399.6, "00:00:00"},
             {SprintfHHMMSS, -1, "23:59:59"},
             {SprintfHHMMSSNo24, -1, "-1:59:59"},
             {SprintfHHMMSSNo24, 90061, "25:01:01"},
             {SprintfMMSS, 3600, "00:00"},
             {SprintfMMSSHave60, 3600, "60:00"},
             {SprintfMMSSHave60, 3599.7, "60:00"},
             {SprintfMMSSHave60, 3599.4, "59:59"},
             {SprintfDayHHMMSS, 86399.6, "1 d"},
             {SprintfDayHHMMSS, 3661, "01:01:01"},
             {getPassTime1, 0, "Ended"},
             {getPassTime1, 90000, "1d 01:00:00"},
             {getPassTime1, 59.9, "00:00:59"},
             {getPassTime2, 59.2, "60s"},
             {getPassTime2, 3900, "1h5m"},
             {getPassTime2, 90000, "1d 01:00:00"},
             {getPassTime2, 0, ""},
             {getPassTime4, 90000, "01:00:00"},
             {getPassTime4, -5, ""},
             {getExpireTime, 0, "0s"},
             {getExpireTime, 90000, "1d"},
             {TimeMainBtn, 3601, "1h"},
             {TimeMainBtn, 3600, "60:00"},
             {TimeMainBtn, 0, ""},
             {getPassTime, 30, "1m"},
             {getPassTime, 3900, "1h5m+"},
             {getPassTime, 90000, "1d1h+"},
             {getPassTime, 300000, "3d+"},
             {getPassTimeShort, 90000, "1d+"},
             {getPassTime5D, 240, "5m"},
             {getPassTime5D, 864000, "5d+"},
             {getPassTime3, 7300, "2h ago"},
         })
        EXPECT_EQ(form(seconds), expected) << seconds;
    // 3720 seconds are an hour and two minutes; looking at the minutes alone would wrongly accept
    // them.
    EXPECT_FALSE(inXMinutues(3720, 5));
    EXPECT_TRUE(inXMinutues(299, 5));
}

TEST(FormatsTest, DatesOfTheDeviceAndHoursOfTheServer) {
    const auto instant = GetTimeByDate("2026-12-20 08:30:00");
    EXPECT_EQ(SprintfYYYYMMDD(instant), "2026-12-20");
    EXPECT_EQ(SprintfYYYYMM(instant), "202612");
    EXPECT_EQ(SprintfMMDD(instant), "12-20");
    EXPECT_EQ(getDateBySecond(instant), "2026/12/20");
    EXPECT_EQ(GetTimeByDate("2026-12-20 08:30:05") - instant, 5);
    g_ServerZone = -5 * 3600;
    EXPECT_EQ(SprintfDDHH(GetTimeByDate("2026-12-20 12:00:00")).substr(0, 6), "Day 20");
    // This is 00:30 UTC, which is 19:30 five hours to the west, and the minutes are dropped.
    EXPECT_EQ(SprintfDDHH(3600 * 24 * 200 + 1800).substr(7), " 19:00");
    g_ServerZone = 0;
    // Seconds that can't be read count as 0, which leaves 3600 + 120.
    EXPECT_EQ(GetTimeByStr("01:02:x"), 3720);
    EXPECT_EQ(SprintfHHCh("2026-12-20 08:30:00"), "08:00");
    EXPECT_EQ(SprintfMMDDCh("2026-12-20 08:30:00"), "12/20");
}

TEST(FormatsTest, Numbers) {
    EXPECT_EQ(formatMoney(99999), "99999");
    EXPECT_EQ(formatMoney(100000), "100K");
    // Shortened amounts are cut, not rounded, so nobody is shown more than they have.
    EXPECT_EQ(formatMoney(9999999), "9999K");
    EXPECT_EQ(formatMoney(10000000), "10M");
    // A text that isn't a plain number is returned as it is.
    EXPECT_EQ(formatMoney("12/50"), "12/50");
    EXPECT_EQ(formatMoney2(10000), "10K");
    EXPECT_EQ(formatBossHurt(25000000000), "25G");
    EXPECT_EQ(foramatCurrency(2345678), "2,345,678");
    EXPECT_EQ(foramatCurrency(999), "999");
    // The sign mustn't count as a digit, or a comma would follow it.
    EXPECT_EQ(foramatCurrency(-100'000), "-100,000");
    // The last character marks the unit, ";" for thousands and "<" for millions. No digits are
    // lost, and zeros at the end are left out.
    for (auto [number, expected] : {std::pair(999, "999"),
                                    {1000, "1;"},
                                    {1500, "1.5;"},
                                    {2345678, "2.345678<"},
                                    {1000500, "1.0005<"},
                                    {1000000, "1<"}})
        EXPECT_EQ(formatABBNum(number), expected);
    EXPECT_EQ(setServerString(10023), "S-23");
    // Joined, the three are empty only if each one is.
    EXPECT_EQ(changeRoman(11) + changeRoman(0) + getOperateTitleRoman(1, 0), "");
    EXPECT_EQ(getOperateTitleRoman(2, 1), changeRoman(2));
    EXPECT_EQ(getNumberBig(21), "21");

    g_eLanguage = ELanguageType::zh_cn;
    EXPECT_EQ(formatMoney(100000), "10万");
    EXPECT_EQ(formatMoney(99999), "99999");
    // The four results are 十, 十五, 二十 and 二十一: a single ten has no 一 before it.
    EXPECT_EQ(getNumberBig(10) + getNumberBig(15) + getNumberBig(20) + getNumberBig(21), "十十五二十二十一");
    EXPECT_EQ(getWeekBig(6) + getWeekBig(7) + getWeekBig(0), "六日0");
}
