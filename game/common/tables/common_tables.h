// Settings that fit in no other table, and content that depends on the date.
#pragma once
#include "game/common/tables/resource_tables.h"

struct LevelLimit {
    int levelLimit = 0;
    FIELDS(LevelLimit, levelLimit)
};
struct FlagPrice {
    int changeDiamond = 0;
    FIELDS(FlagPrice, changeDiamond)
};
struct GemPrices {
    AwardInfo castCost, decompose;  // cost of a new effect; refund for a broken gem
    FIELDS(GemPrices, castCost, decompose)
};
struct FastBattle {
    int lvLimit = 0, vipLimit = 0;  // either one unlocks the third battle speed
    FIELDS(FastBattle, lvLimit, vipLimit)
};
struct GameCommon {
    LevelLimit equip, like;  // equip: below this level, no red point for stars and gems
    FlagPrice flag;
    GemPrices gem;
    FastBattle muilt5;
    FIELDS(GameCommon, equip, like, flag, gem, muilt5)
};
SETTINGS(GameCommon, gameCommonTable, "config/tz_gameCommonJson")

struct ServerSpan {
    std::string startTime, endTime;         // "2026-12-24 18:00:00"; the end is exclusive
    int startServer = 0, endServer = 9999;  // the last four digits of a server's id
    FIELDS(ServerSpan, startTime, endTime, startServer, endServer)
    bool holds(std::string_view time, int server) const {
        return startTime <= time && time < endTime && startServer <= server % 10000 && server % 10000 <= endServer;
    }
};
struct SubjectEntry : ServerSpan {  // a notice shown on entering the game
    PicturePath spritePath;
    int stringTableId = 0, descStringTableId = 0;
    FIELDS_OF(ServerSpan, SubjectEntry, spritePath, stringTableId, descStringTableId)
};
struct HolidayEntry : ServerSpan {
    int holidayCsvId = 1;
    FIELDS_OF(ServerSpan, HolidayEntry, holidayCsvId)
};
struct SubjectSettings {
    std::vector<SubjectEntry> list;
    std::vector<HolidayEntry> holidaylist;
    FIELDS(SubjectSettings, list, holidaylist)
};
SETTINGS(SubjectSettings, subjectTable, "config/tz_subjectJson")
int getHolidayId(std::string_view time, int server);  // 1 if there is none
