// The homeland: its buildings and their levels, research, tasks, light, handbook, invasions and blessings.
#pragma once
#include "game/common/tables/table.h"
#include "game/common/text/markup.h"
#include "protocol/enums.h"
#include "protocol/homeland_info.h"

inline constexpr int HomeMoneys[] = {EMoneyType::HomeLight, EMoneyType::HomeWood, EMoneyType::HomeOre,
                                     EMoneyType::HomeFood};
inline constexpr int MostHomeLight = 5, MostHomeHeroPlaces = 5, MostInvaders = 7;

struct HomeBuildRow {
    int type = 0, length = 5;                 // the side of its footprint, in cells
    int range = 0, addType = 0;               // for a booster: its range, and the type that it helps
    int useto = 0;                            // 1: heroes live or work in it; 2: a booster
    int destroy = 0, handBook = 0, sort = 0;  // 1: can be torn down; 1: listed in the handbook
    SoundPath sound;
    SkeletonPath bone;
    std::string buildbg;  // plus a level's `animation` and ".png": its still picture
    PicturePath attrIcon;
    TextKey name, desc;
    FIELDS(HomeBuildRow, type, length, range, addType, useto, destroy, handBook, sort, sound, bone, buildbg, attrIcon,
           name, desc)
    bool isOffered() const { return type != EHomeBuildType::MainTower && type != EHomeBuildType::WarFortress; }
};
TABLE(HomeBuildRow, homeBuildRecords, "config/homeland/tz_homeBuildCsv")
std::vector<const HomeBuildRow*> getHandbookRecords();  // by `sort`

struct HomeLevelRow {  // a building's level, and what it takes to get there
    int type = 0, level = 0, time = 0;
    AwardList costList;
    int techId = 0, heroNum = 0;
    std::array<int, 2> output{};  // for a producer: a currency, and its amount per hour
    double value = 0;             // for all others: a rate, the warehouse's factor, or a plain number
    int score = 0, handBook = 0, animation = 1;
    PicturePath icon;
    FIELDS(HomeLevelRow, type, level, time, costList, techId, heroNum, output, value, score, handBook, animation, icon)
};
TABLE(HomeLevelRow, homeBuildUpgradeRecords, "config/homeland/tz_homeBuildUpgradeCsv", {.keys = 2})
const HomeLevelRow& levelOf(const HomeBuild& build);  // the last known one, if its level is new on the server
inline const HomeLevelRow* nextLevelOf(const HomeBuild& build) {  // null at the top level
    return homeBuildUpgradeRecords.getRecord(build.Type, build.Level + 1);
}

struct HomeTechRow {
    static constexpr int MainLine = 1;
    int id = 0, type = 0;                     // the main line, or a branch from 2 to 4
    int buildingType = 0, buildingLimit = 0;  // how many of these may stand afterwards
    int time = 0, unlockLvl = 0;              // tower level needed
    std::vector<int> unlock;                  // research needed
    AwardList costList;
    PicturePath icon;
    TextKey name, desc;
    FIELDS(HomeTechRow, id, type, buildingType, buildingLimit, time, unlockLvl, unlock, costList, icon, name, desc)
    std::string description() const { return GetTempStringTranslate(desc()); }
};
TABLE(HomeTechRow, homeTechRecords, "config/homeland/tz_homeTechCsv")

struct HomeMainTaskRow {
    int id = 0, mainLvl = 0, type = 0, targetN = 0, targetM = 0, countM = 0;
    AwardList awardList;
    FIELDS(HomeMainTaskRow, id, mainLvl, type, targetN, targetM, countM, awardList)
};
TABLE(HomeMainTaskRow, homeMainTaskRecords, "config/homeland/tz_homeMainTaskCsv")

struct HomeSpeedItemRow {
    int id = 0, minute = 0;
    FIELDS(HomeSpeedItemRow, id, minute)
    bool speeds(int itemType) const;  // EItemType::HomeBuildSpeed or HomeTechSpeed
};
TABLE(HomeSpeedItemRow, homeSpeedItemRecords, "config/homeland/tz_homeSpeedItemCsv")

struct HomeLightRow {
    int light = 0;
    double attrAdd = 0;  // for the heroes who fight for the land
    TextKey desc;
    FIELDS(HomeLightRow, light, attrAdd, desc)
    std::string description() const { return attrAdd ? desc(attrAdd * 100) : desc(); }
};
TABLE(HomeLightRow, homeLightRecords, "config/homeland/tz_homeLightCsv")

struct HomeHandBookRow {
    int score = 0;
    AwardList awardList;
    FIELDS(HomeHandBookRow, score, awardList)
};
TABLE(HomeHandBookRow, homeHandBookRecords, "config/homeland/tz_homeHandBookCsv")

struct HomeForceRow {  // an invasion
    int id = 0, lv = 1;
    double diff = 1;
    int bossId = 0, bossLvl = 1;
    double bossDiff = 1;
    int darkIn = 0, darkOut = 0;  // darkIn: number of invaders
    AwardInfo fightCost;
    AwardList awardList, bossAwardList;
    FIELDS(HomeForceRow, id, lv, diff, bossId, bossLvl, bossDiff, darkIn, darkOut, fightCost, awardList, bossAwardList)
};
TABLE(HomeForceRow, homeForceRecords, "config/homeland/tz_homeForceCsv")

struct HomeForceBossRow {
    int id = 0, boss = 0;    // the boss's slot
    std::array<int, 6> p{};  // heroes by slot
    TextKey desc1, desc2;
    FIELDS(HomeForceBossRow, id, boss, p, desc1, desc2)
};
TABLE(HomeForceBossRow, homeForceBossRecords, "config/homeland/tz_homeForceBossCsv")
int getBossTemplateId(int bossId);  // also the boss's avatar; -1: no such boss

struct BlessCardRow {
    int id = 0, gid = 0, lvl = 0, buffId = 0, param1 = 0, param2 = 0, cost = 0, quality = 0, time = 0, weight = 0;
    PicturePath showIcon;
    std::string name, desc1, desc2;  // text keys; no screen shows them, so they have no texts
    FIELDS(BlessCardRow, id, gid, lvl, buffId, param1, param2, cost, quality, time, weight, showIcon, name, desc1,
           desc2)
};
TABLE(BlessCardRow, blessCardRecords, "config/homeland/tz_blessCardCsv")

struct BlessFavorRow {
    int id = 0, isRepeat = 0, weight = 0;
    PicturePath showIcon;
    std::string name, desc1;
    FIELDS(BlessFavorRow, id, isRepeat, weight, showIcon, name, desc1)
};
TABLE(BlessFavorRow, blessFavorRecords, "config/homeland/tz_blessFavorCsv")

struct HomeBase {
    struct FirstBuilding {
        int type = 0;
        HomeCell position{};
        FIELDS(FirstBuilding, type, position)
    };
    struct InitMap {
        std::vector<FirstBuilding> buildingList;
        std::vector<int> techList;
        AwardList gift;  // given on the first visit
        FIELDS(InitMap, buildingList, techList, gift)
    } initMap;
    struct Speed {
        int minuteDiamond = 0;
        FIELDS(Speed, minuteDiamond)
    } speed;
    struct Work {
        struct Queue {
            int initNum = 1, buyNum = 0;
            AwardInfo buyCost;
            FIELDS(Queue, initNum, buyNum, buyCost)
        } queue;
        FIELDS(Work, queue)
    } build, tech;
    struct Tower {
        struct Buff {
            AwardInfo cost;
            int incr = 1, minute = 1;  // light gained, and for how many minutes
            FIELDS(Buff, cost, incr, minute)
        } buff;
        FIELDS(Tower, buff)
    } mainTower;
    struct Capacity {
        int moneyType = 0, baseVar = 0;
        FIELDS(Capacity, moneyType, baseVar)
    };
    struct Warehouse {
        std::vector<Capacity> capacity;
        FIELDS(Warehouse, capacity)
    } warehouse;
    struct Force {
        int startMinute = 0, endMinute = 0;  // minutes of the invaders' approach, and of their stay
        FIELDS(Force, startMinute, endMinute)
    } force;
    struct FightStep {
        int interval = 0, total = 0;
        FIELDS(FightStep, interval, total)
    };
    struct Wild {
        int eventAwardMax = 0, eventFightMax = 0;
        double eventFightDiff = 1;
        std::vector<FightStep> eventFight;
        FIELDS(Wild, eventAwardMax, eventFightMax, eventFightDiff, eventFight)
    } wildEvent;
    struct Bless {
        int buyPointDiamond = 0, buyPointLimit = 0, cardBuffLimt = 0, cardTargetNum = 0, dailyFavorLimt = 0,
            lockLimit = 0;
        FIELDS(Bless, buyPointDiamond, buyPointLimit, cardBuffLimt, cardTargetNum, dailyFavorLimt, lockLimit)
    } bless;
    FIELDS(HomeBase, initMap, speed, build, tech, mainTower, warehouse, force, wildEvent, bless)
};
SETTINGS(HomeBase, kHomeBaseTable, "config/homeland/tz_homeBaseJson")

// Prices in diamonds, shared by client and server.
std::int64_t diamondsForTime(std::int64_t seconds);                            // less than a minute is free
std::int64_t diamondsForShortfall(const AwardInfo& cost, std::int64_t owned);  // in whole lots of the exchange
