// The wild area around the homeland: its events, fights and villages.
#pragma once
#include "game/common/tables/table.h"

struct WildEventAwardRow {  // a scouting trip by airship
    int id = 0, level = 1, minute = 0, quality = 0, weight = 0;
    AwardList costList, awardList;
    PicturePath image;
    TextKey name, desc;
    FIELDS(WildEventAwardRow, id, level, minute, quality, weight, costList, awardList, image, name, desc)
    // In seconds. The better the scout, the closer to half its time.
    double tripTime(double rate) const { return minute * 60 * 0.5 * (1 + 1 / (1 + rate)); }
};
TABLE(WildEventAwardRow, wildEventAwardRecords, "config/homeland/tz_wildEventAwardCsv")

struct WildEventFightRow {
    int id = 0, minute = 0, weight = 0;
    AwardList costList, awardList;
    TextKey name, desc;
    FIELDS(WildEventFightRow, id, minute, weight, costList, awardList, name, desc)
};
TABLE(WildEventFightRow, wildEventFightRecords, "config/homeland/tz_wildEventFightCsv")

struct WildEventNodeRow {
    int id = 0;
    std::array<int, 2> position{};
    FIELDS(WildEventNodeRow, id, position)
};
TABLE(WildEventNodeRow, wildEventNodeRecords, "config/homeland/tz_wildEventNodeCsv")

struct WildVillageRow {
    int id = 0, eventNum = 0;  // eventNum: events needed to find it
    std::array<int, 2> position{};
    AwardList costList;
    PicturePath image;
    TextKey name, desc;
    FIELDS(WildVillageRow, id, eventNum, position, costList, image, name, desc)
};
TABLE(WildVillageRow, wildVillageRecords, "config/homeland/tz_wildVillageCsv")

struct WildVillageLevelRow {
    int id = 0, lv = 0, taskNum = 0;
    AwardInfo cost, award;  // for one exchange
    AwardList buildCost;    // to reach the next level
    FIELDS(WildVillageLevelRow, id, lv, taskNum, cost, award, buildCost)
};
TABLE(WildVillageLevelRow, wildVillageUpgradeRecords, "config/homeland/tz_wildVillageUpgradeCsv", {.keys = 2})
