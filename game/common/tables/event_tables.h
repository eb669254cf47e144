// Events and activities: the awards of each step. When an event runs, and the player's progress, come from the server.
#pragma once
#include "game/common/tables/progress_tables.h"

// Declares the rows and settings of events such as deposits, signing in, the level fund, holidays
// and the opening rankings, each tied to its config path by TABLE or SETTINGS. Where rows are
// wanted by day or floor, a Steps or Group object is built over the table, and so has to follow
// it. Some rows also have ways(), which reports their awards as obtainable, or kept(), which tests
// them against the version's limits.
struct AccountBind {
    std::string desc;
    AwardList awardList;
    FIELDS(AccountBind, desc, awardList)
};
// The awards sit one level down, in accountBind, which has a desc of its own beside the one here.
struct AccountAward {
    std::string desc;
    AccountBind accountBind;
    FIELDS(AccountAward, desc, accountBind)
};
SETTINGS(AccountAward, kAccountAwardTable, "config/activity/tz_accountAwardJson")

struct LuckyDiamondOutcome {
    int diamond = 0, weight = 0, push = 0;
    FIELDS(LuckyDiamondOutcome, diamond, weight, push)
};
// Outcomes are nested in their tier, so a change to one tier's awardRand leaves the other tiers
// alone.
struct LuckyDiamondTier {
    int diamondCost = 0, needVip = 0;
    std::vector<LuckyDiamondOutcome> awardRand;
    FIELDS(LuckyDiamondTier, diamondCost, needVip, awardRand)
};
struct LuckyDiamondBase {
    std::string desc;
    int expireDays = 0;
    // Holds tiers, unlike the members of the same name elsewhere, which are an AwardList.
    std::vector<LuckyDiamondTier> awardList;
    FIELDS(LuckyDiamondBase, desc, expireDays, awardList)
};
SETTINGS(LuckyDiamondBase, kLuckyDiamondTable, "config/activity/tz_luckyDiamondJson")

struct DepositRow {
    int lv = 0, depositMin = 0, depositMax = 0, upNum = 0;  // upNum: deposits to complete before this level opens
    double dailyRate = 0;
    AwardInfo dailyAward;
    FIELDS(DepositRow, lv, depositMin, depositMax, upNum, dailyRate, dailyAward)
};
TABLE(DepositRow, qnDepositTable, "config/activity/tz_depositCsv")

struct NoviceLoginRow {
    int day = 0;  // since the role was created
    AwardList awardList;
    FIELDS(NoviceLoginRow, day, awardList)
};
TABLE(NoviceLoginRow, qnNoviceLoginTable, "config/activity/tz_noviceLoginCsv")
inline Steps noviceLogins{qnNoviceLoginTable, &NoviceLoginRow::day};

struct SignRow {
    // The underscore keeps the name apart from the keyword double.
    int day = 0, double_ = 0;  // 1: the day has the badge for double awards
    AwardInfo award;
    FIELDS(SignRow, day, double_, award)
    void ways() const { obtainable(EItemGetWayType::GetWay_Sign, award); }
};
TABLE(SignRow, qnSignTable, "config/activity/tz_signCsv")

struct SignTargetRow {
    // These are separate numbers: a player's total of signed days is to be compared with day, not
    // with index.
    int index = 0, day = 0;  // total number of signed days
    AwardList awardList;
    FIELDS(SignTargetRow, index, day, awardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_Sign, awardList); }
};
TABLE(SignTargetRow, qnSignTargetTable, "config/activity/tz_signTargetCsv")

struct ZhlLevelRow {  // the level fund
    // kept() includes the limit itself: at a highest role level of 60, the row for 60 stays and
    // the one for 61 doesn't.
    int pass = 0;     // a role level
    // countDiamonds takes a pointer to either of these members, so both must remain an AwardList.
    AwardList lowAward, highAward;
    FIELDS(ZhlLevelRow, pass, lowAward, highAward)
    bool kept() const { return pass <= g_VersionMgr::getMaxRoleLevel(); }
};
TABLE(ZhlLevelRow, qnZhlLevelTable, "config/activity/tz_zhlLevelCsv")
std::int64_t countDiamonds(AwardList ZhlLevelRow::* line);  // total of all levels

struct HolidayRow {
    int id = 0, sceneId = 0;
    TextKey name;
    PicturePath icon, banner;
    FIELDS(HolidayRow, id, sceneId, name, icon, banner)
};
TABLE(HolidayRow, qnHolidayTable, "config/tz_holidayCsv")

struct HolidayLevelRow {
    int level = 0, actAward = 0;  // actAward: fragments of the event's hero, on the paid line
    // The hero behind actAward depends on the event, so it is a bare number there rather than an
    // entry with an id in these lists.
    AwardList awardLow, awardHigh;
    FIELDS(HolidayLevelRow, level, actAward, awardLow, awardHigh)
};
TABLE(HolidayLevelRow, qnHolidayTaskLevelTable, "config/holidayTask/tz_holidayTaskLevelCsv")

struct HolidayTaskRow {
    int id = 0, day = 0, type = 0, targetN = 0, targetM = 0, exp = 0, show = 1;
    FIELDS(HolidayTaskRow, id, day, type, targetN, targetM, exp, show)
};
// Several tasks can share a day: holidayTasksOfDay gathers them by day, while id tells them apart.
TABLE(HolidayTaskRow, qnHolidayTaskTaskTable, "config/holidayTask/tz_holidayTaskTaskCsv")
inline Group holidayTasksOfDay{qnHolidayTaskTaskTable, &HolidayTaskRow::day};

struct HolidayTaskBase {
    // HolidayLevelRow carries no exp, so levelExp is one figure for all levels.
    int levelExp = 100, buyLevelDiamond = 0, buyLevelLimit = 0, goodsId = 0, upgradeScore = 0;
    FIELDS(HolidayTaskBase, levelExp, buyLevelDiamond, buyLevelLimit, goodsId, upgradeScore)
};
SETTINGS(HolidayTaskBase, kHolidayTaskBaseTable, "config/holidayTask/tz_holidayTaskBaseJson")

struct OperateClientRow {  // how a type of event is presented
    int id = 0;            // EOperateType
    TextKey name, desc;
    PicturePath banner = "image/tz_operate/banner/operate_banner1.jpg";
    FIELDS(OperateClientRow, id, name, desc, banner)
};
TABLE(OperateClientRow, qnOperateClientTable, "config/operate/tz_operateClientCsv")

struct RatedPrizeRow {
    // A row with id 0 has to be resolved against the running event before it can be shown or given
    // as a resource.
    int type = 0, id = 0, count = 0;  // id 0: the event's hero
    double rate = 0;                  // per cent
    FIELDS(RatedPrizeRow, type, id, count, rate)
};
// Without a key, the same type and id may occur in more than one row, so go through the rows
// instead of looking one up.
TABLE(RatedPrizeRow, qnLimitTimeRouletteTable, "config/operate/tz_limitTimeRouletteCsv", {.keys = 0})
TABLE(RatedPrizeRow, qnLimitVipHeroTable, "config/operate/tz_limitVipHeroCsv", {.keys = 0})

struct PrayLanternAwardRow {
    int id = 0, floor = 1;
    AwardInfo award;
    FIELDS(PrayLanternAwardRow, id, floor, award)
};
// The floor isn't part of the key, so an id must not be used again on another floor.
TABLE(PrayLanternAwardRow, qnPrayLanternAwardTable, "config/operate/tz_prayLanternAwardCsv")
inline Group lanternsOfFloor{qnPrayLanternAwardTable, &PrayLanternAwardRow::floor};

// The rankings of a server's first days.
struct OpsRankAwardRow {
    // One exact rank, not the start of a range, since getOpsAward uses the player's rank directly
    // as the index.
    int rank = 0;
    AwardList awardList;
    FIELDS(OpsRankAwardRow, rank, awardList)
};
// The ranking tables share a row type, so getOpsAward can return the awards of whichever one it
// picks. A new ranking needs a table here and a case there.
TABLE(OpsRankAwardRow, opsFV, "config/openServer/tz_opsFVCsv")
TABLE(OpsRankAwardRow, opsPeerage, "config/openServer/tz_opsPeerageCsv")
TABLE(OpsRankAwardRow, opsDiamondRecord, "config/openServer/tz_opsDiamondCostCsv")
TABLE(OpsRankAwardRow, opsHeroSoul, "config/openServer/tz_opsHeroSoulCsv")
TABLE(OpsRankAwardRow, opsIdle, "config/openServer/tz_opsWorldDungeonCsv")
const AwardList& getOpsAward(int rankType, int rank);

struct OpsBase {
    int fvLimit = 0, diamondCostLimit = 0, heroSoulLimit = 0, worldDungeonLimit = 0, peerageLimit = 0;
    FIELDS(OpsBase, fvLimit, diamondCostLimit, heroSoulLimit, worldDungeonLimit, peerageLimit)
};
SETTINGS(OpsBase, kOpsBaseTable, "config/openServer/tz_opsBaseJson")
