// Bosses, tower, trials, expedition and mine.
#pragma once
#include "game/common/tables/force_tables.h"

struct WorldBossRow {
    int id = 0, bossShow = 1;  // bossShow: the hero shown as the boss
    FIELDS(WorldBossRow, id, bossShow)
};
TABLE(WorldBossRow, qnWorldBossTable, "config/worldBoss/tz_worldBossCsv")

struct WorldBossBase {
    int buyCost = 0, buyLimit = 0, dailyCount = 0;
    int showHour = 0, startHour = 0, endHour = 0;  // server time
    double diff = 1;                               // boss's strength relative to the player's level
    std::int64_t bestHurt = 0;                     // by the strongest simulated player
    FIELDS(WorldBossBase, buyCost, buyLimit, dailyCount, showHour, startHour, endHour, diff, bestHurt)
};
SETTINGS(WorldBossBase, kWorldBossBaseTable, "config/worldBoss/tz_worldBossBaseJson")

void poolObtainable(int wayType, int pid);  // registers what a random box shows as obtainable that way

struct WorldBossHurtAwardRow {
    int id = 0, pid = 0;
    std::int64_t hurt = 0;  // damage needed to drop it
    FIELDS(WorldBossHurtAwardRow, id, pid, hurt)
    void ways() const { poolObtainable(EItemGetWayType::GetWay_WorldBoss, pid); }
};
TABLE(WorldBossHurtAwardRow, qnWorldBossHurtAwardTable, "config/worldBoss/tz_worldBossHurtAwardCsv")

struct WorldBossRankAwardRow {
    int bossid = 0, rank = 0;  // rank: the last one that gets it
    AwardList awardList;
    FIELDS(WorldBossRankAwardRow, bossid, rank, awardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_WorldBoss, awardList); }
};
TABLE(WorldBossRankAwardRow, qnWorldBossRankAwardTable, "config/worldBoss/tz_worldBossRankAwardCsv", {.keys = 2})
inline Group worldBossRanks{qnWorldBossRankAwardTable, &WorldBossRankAwardRow::bossid, &WorldBossRankAwardRow::rank};
const AwardList& getWorldBossRankAward(int bossId, int place);
struct RankBand {
    std::string label;  // "4 - 10"
    const WorldBossRankAwardRow* row;
};
std::vector<RankBand> getWorldBossRanks(int bossId, int firstPlace = 1);

struct PataPassAwardRow {  // a floor of the tower
    int lvl = 0;
    AwardList awardList, awardBox;
    FIELDS(PataPassAwardRow, lvl, awardList, awardBox)
    void ways() const {
        obtainable(EItemGetWayType::GetWay_Pata, awardList);
        obtainable(EItemGetWayType::GetWay_Pata, awardBox);
    }
};
TABLE(PataPassAwardRow, qnPataPassAwardTable, "config/pata/tz_pataPassAwardCsv")
const PataPassAwardRow& getPataFloor(int floor);  // the top floor for anything above it
inline bool isBoxLayer(int floor) { return floor % 5 == 0; }

struct LevelCapRow {  // the highest level open from a role level on
    int roleLvl = 0, lvl = 0;
    FIELDS(LevelCapRow, roleLvl, lvl)
};
TABLE(LevelCapRow, qnPataUnlockTable, "config/pata/tz_pataUnlockCsv")
inline Steps pataCaps{qnPataUnlockTable, &LevelCapRow::roleLvl};
TABLE(LevelCapRow, qnTrialUnlockCsvTable, "config/trial/tz_trialUnlockCsv")
inline Steps trialCaps{qnTrialUnlockCsvTable, &LevelCapRow::roleLvl};
using LevelCaps = decltype(pataCaps);
inline bool isBeyondCap(const LevelCaps& caps, int roleLevel, int level) {
    auto cap = caps.reached(roleLevel);
    return cap && cap->lvl < level;
}

struct TrialRow {
    int id = 0;
    AwardInfo award;
    FIELDS(TrialRow, id, award)
    void ways() const { obtainable(EItemGetWayType::GetWay_Trial, award); }
};
TABLE(TrialRow, qnTrialCsvTable, "config/trial/tz_trialCsv")

struct TrialBossRow {
    int id = 0, boss = 0, costTili = 0;
    std::array<int, 6> p{};
    std::array<int, 7> openWeek{};  // from Monday
    TextKey desc1, desc2;
    FIELDS(TrialBossRow, id, boss, costTili, p, openWeek, desc1, desc2)
    int heroId() const { return boss >= 1 && boss <= 6 ? p[boss - 1] : -1; }
    std::string getOpenDays() const;
};
TABLE(TrialBossRow, qnTrialBossTable, "config/trialBoss/tz_trialBossCsv")

struct TrialBossLayerRow {
    int layer = 0, roleLvl = 0;
    double diff = 1;  // boss's strength relative to that level
    FIELDS(TrialBossLayerRow, layer, roleLvl, diff)
};
TABLE(TrialBossLayerRow, qnTrialBossLayerTable, "config/trialBoss/tz_trialBossLayerCsv")

struct TrialBossAwardRow {
    int id = 0, layer = 0, awardRandid = -1;  // awardRandid: random box whose weights are the chances of awardshow
    AwardList awardList, awardshow;
    FIELDS(TrialBossAwardRow, id, layer, awardRandid, awardList, awardshow)
    void ways() const {
        obtainable(EItemGetWayType::GetWay_TrialBoss, awardList, id, layer);
        obtainable(EItemGetWayType::GetWay_TrialBoss, awardshow, id, layer);
    }
};
TABLE(TrialBossAwardRow, qnTrialBossAwardTable, "config/trialBoss/tz_trialBossAwardCsv", {.keys = 2})

struct EBgzBoxType {
    static constexpr int Small = 1, Big = 2;
};
struct BgzBoxRow {
    int type = 0, inLvl = 0, weight = 0;  // inLvl: first expedition on which it can be found
    AwardList awardList;
    FIELDS(BgzBoxRow, type, inLvl, weight, awardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_Bgz, awardList); }
};
TABLE(BgzBoxRow, qnBgzBoxTable, "config/bgz/tz_bgzBoxCsv", {.keys = 0})
struct BgzBox {
    const BgzBoxRow* row;
    std::string chance;  // "33.33%"
};
std::vector<BgzBox> getBgzBoxes(int type, int level);  // rarest first

struct BuyCost {
    int buyCost = 0, dailyNum = 0;  // diamonds for one more attempt; attempts per day
    FIELDS(BuyCost, buyCost, dailyNum)
};
struct CombatBase {
    BuyCost combat;
    std::string desc;
    FIELDS(CombatBase, combat, desc)
};
SETTINGS(CombatBase, kPataBaseTable, "config/pata/tz_pataBaseJson")
SETTINGS(CombatBase, kTrialBaseTable, "config/trial/tz_trialBaseJson")

struct BgzClue {
    std::vector<int> cost;  // gold for the first and the following clues of a day
    FIELDS(BgzClue, cost)
    int priceAfter(int bought) const { return cost.empty() ? 0 : cost[std::clamp(bought, 0, int(cost.size()) - 1)]; }
};
struct BgzBase {
    BuyCost combat;
    BgzClue clue;
    FIELDS(BgzBase, combat, clue)
};
SETTINGS(BgzBase, kBgzBaseTable, "config/bgz/tz_bgzBaseJson")

struct MineTool {
    int count = 0, dailyNum = 0, diamond = 0;  // per purchase: number of tools, daily limit, price
    int firstStock = 0, dailyGift = 0;         // given with each new mine and each day
    std::string desc;
    FIELDS(MineTool, count, dailyNum, diamond, firstStock, dailyGift, desc)
};
struct EndlessMineBase {
    MineTool pickaxe, drill, bomb;
    std::vector<int> mapRate;
    std::string desc;
    FIELDS(EndlessMineBase, pickaxe, drill, bomb, mapRate, desc)
    const MineTool& toolOf(int propsId) const;
};
SETTINGS(EndlessMineBase, kEndlessMineBaseTable, "config/endlessMine/tz_endlessMineBaseJson")
