// Guilds: rights, levels, bosses and unlocked functions.
#pragma once
#include "game/common/tables/challenge_tables.h"

// The numbers skip 4, so they can't be counted through or used as positions in a list.
struct ElegionFuncType {
    static constexpr int Dinner = 1, Task = 2, Rolling = 3, Boss = 5;
};

struct LegionAuthorityRow {
    int id = 0, leader = 0, adviser = 0, member = 0;
    TextKey desc;
    FIELDS(LegionAuthorityRow, id, leader, adviser, member, desc)
};
TABLE(LegionAuthorityRow, qnLegionAuthorityTable, "config/legion/tz_legionAuthorityCsv")

struct LegionLevelRow {
    // maxLegionLevel takes the last record as the highest level, so the rows must stay in rising
    // order.
    int level = 0, exp = 0, member = 0;  // exp: from the previous level
    int donateMax = 0;                   // donations per day that give experience
    // rollPrice doesn't look at rollingNum and goes on quoting its last price, so the daily limit
    // has to be applied separately.
    int tili = 40, rollingNum = 0;       // stamina per dish of the party; rolls that a member can buy per day
    FIELDS(LegionLevelRow, level, exp, member, donateMax, tili, rollingNum)
};
TABLE(LegionLevelRow, qnLegionLevelTable, "config/legion/tz_legionLevelCsv")

struct LegionBossRow {
    int id = 0, tid = 1;
    // An int ends near 2.1 billion, which the summed damage of a whole guild could pass.
    std::int64_t passHurt = 0;  // damage by the whole guild that defeats it
    // ways() reports awardList alone. An item that is only in awardShow doesn't get this boss as a
    // source here.
    AwardList awardList, awardShow;
    FIELDS(LegionBossRow, id, tid, passHurt, awardList, awardShow)
    void ways() const { obtainable(EItemGetWayType::GetWay_LegionBoss, awardList); }
};
TABLE(LegionBossRow, qnLegionBossTable, "config/legion/tz_legionBossCsv")

struct LegionBossHurtAwardRow {
    // The row holds no awards itself: ways() passes on pid, so the items depend on that pool.
    int id = 0, pid = 0;
    std::int64_t hurt = 0;  // damage in one fight that earns a box from that pool
    FIELDS(LegionBossHurtAwardRow, id, pid, hurt)
    void ways() const { poolObtainable(EItemGetWayType::GetWay_LegionBoss, pid); }
};
TABLE(LegionBossHurtAwardRow, qnLegionBossHurtAwardTable, "config/legion/tz_legionBossHurtAwardCsv")

struct LegionDonateTargetRow {
    int target = 0;
    AwardList awardList;
    FIELDS(LegionDonateTargetRow, target, awardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_LegionDonateTarget, awardList); }
};
TABLE(LegionDonateTargetRow, qnLegionDonateTargetTable, "config/legion/tz_legionDonateTargetCsv")

struct LegionUnlockRow {
    int id = 0, legionLvl = 0;  // ElegionFuncType
    TextKey name;
    FIELDS(LegionUnlockRow, id, legionLvl, name)
};
TABLE(LegionUnlockRow, qnLegionUnlockTable, "config/legion/tz_legionUnlockCsv")

struct LegionDonation {
    int cost = 0, exp = 0;
    AwardInfo award;
    FIELDS(LegionDonation, cost, exp, award)
};
struct LegionDonate {
    int dailyCount = 0;
    LegionDonation gold, diamond;
    FIELDS(LegionDonate, dailyCount, gold, diamond)
};
struct LegionCombatBuff {
    int buffId = 0, costDiamond = 0;
    FIELDS(LegionCombatBuff, buffId, costDiamond)
};
struct LegionBossBase {
    int buyDiamond = 0, dailyBuyNum = 0;
    std::vector<LegionCombatBuff> combatBuff;
    FIELDS(LegionBossBase, buyDiamond, dailyBuyNum, combatBuff)
};
struct LegionDinner {
    int diamondCost = 0;
    FIELDS(LegionDinner, diamondCost)
};
struct LegionFreeNum {
    // freeRolls picks one of these by office. Where it is 0, the first roll of the day already
    // costs the first price.
    int leader = 0, adviser = 0, member = 0;
    FIELDS(LegionFreeNum, leader, adviser, member)
};
struct LegionRollingAward {
    // rollingAward looks for exactly this count. With entries for 3 and 5 only, 4 heads give
    // nothing, so each count that pays needs its own entry.
    int headCount = 0;
    AwardList awardList;
    FIELDS(LegionRollingAward, headCount, awardList)
};
struct LegionRolling {
    // One price per paid roll, in order. With {10, 20, 50} and 2 free rolls, the third roll of the
    // day costs 10, the fourth 20, and the fifth and later ones 50. An empty list makes every roll
    // free.
    std::vector<int> costDiamond;
    LegionFreeNum freeNum;
    std::vector<LegionRollingAward> rollingAward;
    FIELDS(LegionRolling, costDiamond, freeNum, rollingAward)
};
struct LegionIcons {
    std::vector<int> iconList;  // for getLegionIconPath
    FIELDS(LegionIcons, iconList)
};
struct LegionBase {
    // Zero is the default for all of these, so a price that isn't set reads as 0 diamonds.
    int createDiamond = 0, nameChangeDiamond = 0, iconChangeDiamond = 0, clearCDDiamond = 0, quitCDHour = 0,
        dailyKickLimit = 0;
    LegionIcons icon;
    LegionDonate donate;
    LegionBossBase boss;
    LegionDinner dinner;
    LegionRolling rolling;
    FIELDS(LegionBase, createDiamond, nameChangeDiamond, iconChangeDiamond, clearCDDiamond, quitCDHour, dailyKickLimit,
           icon, donate, boss, dinner, rolling)
};
SETTINGS(LegionBase, kLegionBaseTable, "config/legion/tz_legionBaseJson")
