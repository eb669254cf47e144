// Seasons: a hero of the month with a pool, tasks and shops; and the first season of new players.
#pragma once
#include "game/common/tables/draw_tables.h"
#include "game/common/tables/task_tables.h"
#include "protocol/season.h"

struct SeasonHeroListRow : BarSpecialHeroRow {
    // Five separate fields, not a list, so ways() has to name each of them; a sixth would have to
    // be added there and in FIELDS_OF as well.
    AwardInfo exchangeList1, exchangeList2, exchangeList3, exchangeList4, exchangeList5;  // for season score
    FIELDS_OF(BarSpecialHeroRow, SeasonHeroListRow, exchangeList1, exchangeList2, exchangeList3, exchangeList4,
              exchangeList5)
    void ways() const {
        for (auto& award : {exchangeList1, exchangeList2, exchangeList3, exchangeList4, exchangeList5})
            obtainable(EItemGetWayType::GetWay_SeasonScore, award);
    }
};
TABLE(SeasonHeroListRow, qnSeasonHeroListTable, "config/season/tz_seasonHeroListCsv")

struct SeasonHeroPoolRow {
    int type = 0, id = 0;
    FIELDS(SeasonHeroPoolRow, type, id)
};
// Without key fields, as neither type nor id has to be unique.
TABLE(SeasonHeroPoolRow, qnSeasonHeroPoolTable, "config/season/tz_seasonHeroPoolCsv", {.keys = 0})

struct SeasonHeroRow {
    // Year and month form one number, so comparing numbers compares dates: 202512 is less than
    // 202601.
    int month = 0, seasonHero = 0;  // month: 202601
    FIELDS(SeasonHeroRow, month, seasonHero)
};
// Has no key, so a hero may occur in several rows. The functions below walk the table in its
// order.
TABLE(SeasonHeroRow, qnSeasonHeroTable, "config/season/tz_seasonHeroCsv", {.keys = 0})
int getSeasonMonth(int hero);                     // of the hero's first season; 0: never
// Includes upToMonth itself and names each hero once, even if several rows have the same one.
std::vector<int> getSeasonHeroes(int upToMonth);  // latest first

// Plain int constants in a struct keep their prefix but compare directly with the type column of
// the table. Their values must therefore agree with the table's data.
struct ESeasonChallengeType {
    static constexpr int SeasonBar = 1, HeroDrawn = 2, HeroShared = 3, HeroStar = 4, HeroFateWeapon = 5,
                         HeroFateMount = 6, HeroFates = 7, Invasion = 8, LegionBoss = 9, Bgz = 10, Voyage = 11,
                         Arena = 12, GradeRace = 13;
};
// The text in desc takes arguments that depend on the type: the season bar gets only the value,
// all others the hero's name first. A new type whose value isn't meant as a plain number needs its
// own case in getTaskDesc.
struct SeasonChallengeTypeRow {
    int type = 0;
    std::string link;
    TextKey name, desc;
    FIELDS(SeasonChallengeTypeRow, type, link, name, desc)
    std::string getTaskDesc(int value, const std::string& heroName) const;
};
TABLE(SeasonChallengeTypeRow, qnSeasonChallengeTypeTable, "config/task/tz_seasonChallengeTypeCsv")

struct SeasonChallengeTaskRow {
    int id = 0, type = 0, targetM = 0, index = 0, preTask = 0;  // preTask: must be claimed first
    AwardList awardList;
    FIELDS(SeasonChallengeTaskRow, id, type, targetM, index, preTask, awardList)
};
TABLE(SeasonChallengeTaskRow, qnSeasonChallengeTaskTable, "config/task/tz_seasonChallengeTaskCsv")

struct SeasonChallengeShopRow {
    // Each good has its currency and price in two numbers here, unlike SeasonShopRow, whose cost
    // is an award with type, id and count.
    int id = 0, moneyType = 0, price = 0, sort = 0, limit = 0;
    AwardInfo award;
    FIELDS(SeasonChallengeShopRow, id, moneyType, price, sort, limit, award)
    void ways() const { obtainable(EItemGetWayType::GetWay_SeasonChallengeShop, award); }
};
TABLE(SeasonChallengeShopRow, qnSeasonChallengeShopTable, "config/season/tz_seasonChallengeShopCsv")

struct SeasonShopRow {                            // a layer opens once the previous one is sold out
    // The entries of a SeasonShopInfo refer to these rows by id, and the layer is found only here,
    // not in the entry.
    int id = 0, layer = 0, goodsId = 0, off = 0;  // goodsId: sold for real money
    AwardInfo award, cost;
    FIELDS(SeasonShopRow, id, layer, goodsId, off, award, cost)
    void ways() const { obtainable(EItemGetWayType::GetWay_SeasonShop, award); }
};
// Both shops share the row type, so the compiler can't tell their tables apart. Callers of the
// functions below must pass the table that belongs to the shop, or ids are looked up among the
// wrong goods.
TABLE(SeasonShopRow, qnSeasonShopTable, "config/season/tz_seasonShopCsv")
TABLE(SeasonShopRow, qnSeasonNewerShopTable, "config/season/tz_seasonNewerShopCsv")
std::vector<SeasonShopEntry> getSeasonShopList(const SeasonShopInfo& shop, const Table<SeasonShopRow>& goods,
                                               int layer);
// Judges by the entries in the shop's records, not by the table: goods without an entry don't hold
// the next layer back.
bool isSeasonShopLayerLock(const SeasonShopInfo& shop, const Table<SeasonShopRow>& goods, int layer);

struct SeasonNewerTaskRow {
    int type = 0, targetN = 0, targetM = 0, active = 0;
    FIELDS(SeasonNewerTaskRow, type, targetN, targetM, active)
};
TABLE(SeasonNewerTaskRow, qnSeasonNewerTaskTable, "config/task/tz_seasonNewerTaskCsv")
TABLE(ActiveTargetRow, qnSeasonNewerTaskTargetTable, "config/task/tz_seasonNewerTaskTargetCsv")

struct SeasonBase {
    AwardList monthAward;
    FIELDS(SeasonBase, monthAward)
};
SETTINGS(SeasonBase, kSeasonBaseTable, "config/season/tz_seasonBaseJson")
