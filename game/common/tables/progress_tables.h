// Titles, server-wide milestones, and the overlord track.
#pragma once
#include "game/common/tables/hero_tables.h"

struct PeerageRow {
    int id = 0, colorQuality = 1, sceneId = 171, taskIcon = 1;
    TextKey name;
    PicturePath icon;
    // These awards are also what ways() passes on under the peerage way.
    AwardList upgradeAwardList;
    FIELDS(PeerageRow, id, colorQuality, sceneId, taskIcon, name, icon, upgradeAwardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_Peerage, upgradeAwardList); }
};
TABLE(PeerageRow, qnPeerageTable, "config/peerage/tz_peerageCsv")

struct PeerageTaskRow {
    int id = 0, peerageId = 0, type = 0, targetN = 0, targetM = 0;
    AwardList awardList;
    FIELDS(PeerageTaskRow, id, peerageId, type, targetN, targetM, awardList)
};
// The group below collects the tasks by peerageId, so a task belongs to exactly one peerage.
TABLE(PeerageTaskRow, qnPeerageUpgradeTaskTable, "config/peerage/tz_peerageUpgradeTaskCsv")
inline Group tasksOfPeerage{qnPeerageUpgradeTaskTable, &PeerageTaskRow::peerageId};

struct RankAwardRow {                 // for everybody, once the server's first player gets there
    int type = 0, id = 0, value = 0;  // ERankType
    AwardList awardList;
    FIELDS(RankAwardRow, type, id, value, awardList)
    bool kept() const;
};
// Two key fields, type and id, identify a row, so the same id may occur under different types. The
// group below looks rows up by type and value instead.
TABLE(RankAwardRow, qnRankAwardTable, "config/tz_rankAwardCsv", {.keys = 2})
inline Group rankAwardsOf{qnRankAwardTable, &RankAwardRow::type, &RankAwardRow::value};

// One level of the track with a free line, lowAward, and a paid line, highAward plus the hero
// fragments. Code that shows or grants the paid line needs boughtLine, since highAward alone lacks
// the fragments.
struct OverlordLevelRow {
    int level = 0, heroFrag = 0;  // heroFrag: of the track's hero, on the paid line
    AwardList lowAward, highAward;
    FIELDS(OverlordLevelRow, level, heroFrag, lowAward, highAward)
    AwardList boughtLine(int themeHero) const;
    // Passes on the awards of both lines. The fragments are not among them, because their hero
    // isn't known here.
    void ways() const {
        obtainable(EItemGetWayType::GetWay_Overlord, lowAward);
        obtainable(EItemGetWayType::GetWay_Overlord, highAward);
    }
};
TABLE(OverlordLevelRow, qnOverlordLevelAwardTable, "config/overlord/tz_overlordLevelAwardCsv")

// Merges equal awards and adds up their counts.
AwardList mergeAwards(const AwardList& awards);
// Joins the lists in table order without merging, so a thing can occur several times; mergeAwards
// can add them up. Hero fragments are not included.
AwardList getAllHighAwards(const Table<OverlordLevelRow>& track);

// Inherits Type, Id and Count, which lets the merging code treat it like a plain award. It stays
// an aggregate, so {award, true} is enough to build one.
struct LockedAward : AwardInfo {
    bool locked = false;
};
// All awards of the levels, free ones first. The paid line is locked until it is bought.
std::vector<LockedAward> getLevelUpAwardList(int from, int to, bool active, int themeHero);

// An offer of the exchange. What it hands out must be read through goods, because award is ignored
// as soon as heroFrag is set.
struct OverlordExchangeRow {
    int index = 0, score = 0, numLimit = 0, unlockLvl = 0, heroFrag = 0;  // heroFrag: instead of the award
    AwardInfo award;
    FIELDS(OverlordExchangeRow, index, score, numLimit, unlockLvl, heroFrag, award)
    AwardInfo goods(int themeHero) const {
        // With heroFrag 10 and hero 7 as the theme, the result is ten fragments of hero 7.
        return heroFrag > 0 ? AwardInfo{EResourceType::HeroFrag, themeHero, heroFrag} : award;
    }
    // A limit of 0 means no limit. With a limit of 3, the offer is still open after two exchanges
    // and used up after the third.
    bool isUsedUp(int exchanged) const { return numLimit != 0 && exchanged >= numLimit; }
};
TABLE(OverlordExchangeRow, qnOverlordExchangeTable, "config/overlord/tz_overlordExchangeCsv")

struct OverlordRankAwardRow {
    // With rows at 1, 4 and 11, ranks 4 to 10 belong to the row of 4, so a row needs no last rank.
    int rank = 0;  // first rank of the bracket
    AwardList awardList;
    FIELDS(OverlordRankAwardRow, rank, awardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_Overlord, awardList); }
};
TABLE(OverlordRankAwardRow, qnOverlordRankAwardTable, "config/overlord/tz_overlordRankAwardCsv")
inline Steps overlordRankAwards{qnOverlordRankAwardTable, &OverlordRankAwardRow::rank};  // .reached(rank)

struct OverlordThemeRow {
    int hero = 0, preview = 0;
    FIELDS(OverlordThemeRow, hero, preview)
};
TABLE(OverlordThemeRow, qnOverlordThemeTable, "config/overlord/tz_overlordThemeCsv")

struct OverlordBase {
    int levelExp = 100;
    FIELDS(OverlordBase, levelExp)
};
SETTINGS(OverlordBase, kOverlordBaseTable, "config/overlord/tz_overlordBaseJson")
