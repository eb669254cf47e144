// Players against players: arena, blood contest, grade race, and the merge board played among friends.
#pragma once
#include "game/common/tables/resource_tables.h"

struct ArenaDailyAwardRow {
    int rank = 0, rankMoney = 0;  // rank: last of the band
    std::string showRank;         // "11—20"
    FIELDS(ArenaDailyAwardRow, rank, rankMoney, showRank)
};
TABLE(ArenaDailyAwardRow, qnArenaDailyAwardTable, "config/arena/tz_arenaDailyAwardCsv")
inline Steps arenaDailyAwards{qnArenaDailyAwardTable, &ArenaDailyAwardRow::rank};  // .from(rank)

struct ArenaBestRankAwardRow {  // diamonds for each rank reached for the first time
    int rank = 0;               // first of the band
    double diamond = 0;
    FIELDS(ArenaBestRankAwardRow, rank, diamond)
};
TABLE(ArenaBestRankAwardRow, qnArenaBestRankAwardTable, "config/arena/tz_arenaBestRankAwardCsv")

struct ArenaBase {
    int buyDiamond = 0, dailyCombatNum = 0;
    AwardList winAwardList, failAwardList;
    FIELDS(ArenaBase, buyDiamond, dailyCombatNum, winAwardList, failAwardList)
};
SETTINGS(ArenaBase, kArenaBaseTable, "config/arena/tz_arenaBaseJson")

struct BloodyHeroStarRow {
    int star = 0, heroNum = 0;  // heroNum: copies for this star
    int sellFood = 0, shopBuyRate = 0, shopWeight = 0, shopWin = 0;
    double rate = 1;
    FIELDS(BloodyHeroStarRow, star, heroNum, sellFood, shopBuyRate, shopWeight, shopWin, rate)
};
TABLE(BloodyHeroStarRow, bloodyHeroStars, "config/bloody/tz_bloodyHeroStarCsv")
struct BloodyLevelRow {
    int id = 0, win = 0, initFood = 0;
    double revise = 1;
    AwardList awardList;
    FIELDS(BloodyLevelRow, id, win, initFood, revise, awardList)
};
TABLE(BloodyLevelRow, bloodyLevels, "config/bloody/tz_bloodyLevelCsv")
struct BloodySettleRow {
    int win = 0, lose = 5, food = 0, resetFood = 0;
    FIELDS(BloodySettleRow, win, lose, food, resetFood)
};
TABLE(BloodySettleRow, bloodySettles, "config/bloody/tz_bloodySettleCsv")
struct BloodyRankAwardRow {
    int rank = 0;
    AwardList awardList;
    FIELDS(BloodyRankAwardRow, rank, awardList)
};
TABLE(BloodyRankAwardRow, bloodyRankAwards, "config/bloody/tz_bloodyRankAwardCsv")

struct BloodyStar {
    int star = 0, starLevel = 0;  // starLevel: copies on the way to the next star
    bool operator==(const BloodyStar&) const = default;
};
int calStarToFrag(int star);  // copies that make up a hero of that star
BloodyStar calFragToStar(BloodyStar hero, int copies);

struct BloodyAttack {
    int buyCost = 0, foodRetain = 0, initNum = 0, maxNum = 0, recover = 1;
    FIELDS(BloodyAttack, buyCost, foodRetain, initNum, maxNum, recover)
};
struct BloodySlot {
    int activeCost = 0, activeWin = 0, type = 0;
    FIELDS(BloodySlot, activeCost, activeWin, type)
};
struct BloodyShop {
    std::vector<int> heroFood, abilityFood;  // price of one hero copy by rarity, and of an ability by quality
    std::vector<int> refeshFood;
    std::vector<BloodySlot> slot;
    FIELDS(BloodyShop, heroFood, abilityFood, refeshFood, slot)
};
struct BloodyBase {
    BloodyAttack attack;
    BloodyShop shop;
    FIELDS(BloodyBase, attack, shop)
};
SETTINGS(BloodyBase, kBloodyBaseTable, "config/bloody/tz_bloodyBaseJson")

struct GradeRow {
    int id = 0, star = 5, bigGrade = 0, score = 0, quality = 1;
    TextKey name;
    PicturePath icon;
    SkeletonPath spine, spine2;
    AwardList settleAward;
    FIELDS(GradeRow, id, star, bigGrade, score, quality, name, icon, spine, spine2, settleAward)
    void ways() const {
        if (g_VersionMgr::isOpen_CrossGradeRace()) obtainable(EItemGetWayType::GetWay_Grade, settleAward);
    }
};
TABLE(GradeRow, qnGradeTable, "config/crossRace/tz_gradeCsv")

struct GradeTargetAwardRow {
    int id = 0, reward = 0;  // reward 1: a large target; above 1: one of the season's great targets
    AwardList month1, month2, month3, month4, month5, month6, month7, month8, month9, month10, month11, month12;
    FIELDS(GradeTargetAwardRow, id, reward, month1, month2, month3, month4, month5, month6, month7, month8, month9,
           month10, month11, month12)
    void ways() const;
    const AwardList& award(int month) const;
};
TABLE(GradeTargetAwardRow, qnGradeTargetAwardTable, "config/crossRace/tz_gradeTargetAwardCsv")
int getBigGradeId(int gradeId);        // the next grade with a large target
AwardList getBigAwardList(int month);  // awards of the great targets
int getSSRBoxScore();

struct GradeScore {
    int gradeWin = 0, gradeFail = 0, upgradeWin = 0, upgradeFail = 0, victory3 = 0;
    FIELDS(GradeScore, gradeWin, gradeFail, upgradeWin, upgradeFail, victory3)
};
struct GradeTries {
    int initNum = 0, recover = 0, buyCost = 0;
    FIELDS(GradeTries, initNum, recover, buyCost)
};
struct GradeUpgrade {
    int buffCost = 0;
    std::vector<int> buffList;
    FIELDS(GradeUpgrade, buffCost, buffList)
};
struct GradeHistory {  // given only once, for reaching this grade
    int gradeId = 0;
    AwardList awardList;
    FIELDS(GradeHistory, gradeId, awardList)
};
struct GradeBase {
    GradeScore score;
    GradeTries random, select;
    GradeUpgrade upgrade;
    GradeHistory history;
    FIELDS(GradeBase, score, random, select, upgrade, history)
};
SETTINGS(GradeBase, kGradeBaseTable, "config/crossRace/tz_gradeBaseJson")

struct FriendBoss {
    std::vector<int> buyCost;
    int reflushCD = 0;
    FIELDS(FriendBoss, buyCost, reflushCD)
};
struct FriendsBase {
    int delDaily = 0;
    FriendBoss boss;
    FIELDS(FriendsBase, delDaily, boss)
};
SETTINGS(FriendsBase, kFriendsBaseTable, "config/friends/tz_friendsBaseJson")

struct FusionLevelRow {
    int lv = 0, exp = 0, score = 0;
    int filltime = 0;  // level that must be on the board before new pieces can have this one
    PicturePath icon;
    FIELDS(FusionLevelRow, lv, exp, filltime, score, icon)
};
TABLE(FusionLevelRow, qnFusionTable, "config/fusion/tz_fusionLevelCsv")
inline Steps fusionByExp{qnFusionTable, &FusionLevelRow::exp};

struct FusionPiece {
    int curLevel = 0, curColor = 0;  // 0: empty
    int curExp = 0;
};
using FusionCells = std::array<std::array<FusionPiece, 5>, 5>;  // [column][row]
FusionPiece randomCurItem(int topLevel, int column, int row, const FusionCells& board, std::int64_t score);

struct FusionSettings {
    int cleanBase = 0, easy = 0, whiteScore = 0;
    std::vector<std::int64_t> cleanScore;
    FIELDS(FusionSettings, cleanBase, easy, whiteScore, cleanScore)
};
SETTINGS(FusionSettings, kFusionBaseTable, "config/fusion/tz_fusionBaseJson")
