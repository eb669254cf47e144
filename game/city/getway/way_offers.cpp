/*
 * Decides whether a way named in the tables really gives a thing at present, and finds a last
 * resort when no other way is known. isOnOfferNow is the filter that getWaysNoForce applies to
 * each table entry; it sends the way to the check for its shop, season or event. Most of these
 * checks, and getLastWay too, search award tables through anyGives. The season checks first choose
 * between the newcomers' data and the regular data.
 */
#include "game/city/getway/way_offers.h"

#include "game/city/getway/way_kinds.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/home_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/tables/wild_tables.h"
#include "game/common/window/function_lock.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/mine/endless_mine_handler.h"
#include "game/offers/season/season_handler.h"
#include "protocol/grade_race.h"

using std::ranges::any_of;
namespace W = EItemGetWayType;

// Whether `awardsOf` finds the thing in one of the rows
static bool anyGives(const auto& rows, auto awardsOf, const AwardInfo& thing) {
    // A whole hero in the awards counts as a source of his fragments: an award of hero 1001
    // matches a wish for HeroFrag 1001. Only the award is converted, so a thing of type Hero
    // matches nothing.
    auto isIt = [&](const AwardInfo& award) {
        int type = award.Type == EResourceType::Hero ? EResourceType::HeroFrag : award.Type;
        return type == thing.Type && award.Id == thing.Id;
    };
    // `awardsOf` may be a member pointer or a lambda, and may yield one award or a list; the
    // braces make a list of either.
    return any_of(rows, [&](auto& row) { return any_of(AwardList{std::invoke(awardsOf, row)}, isIt); });
}

static bool isNewcomer() { return g_Self::kSeasonNewerHandler->isSeasonNewer(); }

static bool isSoldForScore(const AwardInfo& thing) {
    auto pool = isNewcomer() ? g_Self::kSeasonNewerHandler->getSeasonHeroDrawInfo()
                             : g_Self::kSeasonHandler->getSeasonHeroDrawInfo(ESeasonHeroType::First);
    // Without a current draw there is no pool, and so nothing is sold for score.
    return pool && anyGives(pool->ScoreList, &SeasonScoreEntry::AwardList, thing);
}

static bool isInSeasonShop(const AwardInfo& thing) {
    return anyGives(isNewcomer() ? qnSeasonNewerShopTable : qnSeasonShopTable, &SeasonShopRow::award, thing);
}

static bool isSeasonTarget(const AwardInfo& thing) {
    if (isNewcomer()) return anyGives(qnSeasonNewerTaskTargetTable, &ActiveTargetRow::awardList, thing);
    // The last two digits are the month, so 202403 gives 3. The regular targets hold different
    // awards for each month.
    int month = g_GameData::SeasonInfo->RaceYm % 100;
    return anyGives(qnMonthTaskTargetTable, [=](auto& target) { return target.award(month); }, thing);
}

static bool isGradeAward(const AwardInfo& thing) {
    int month = g_GameData::GradeRaceInfo->OpenInfo.month();
    return anyGives(qnGradeTable, &GradeRow::settleAward, thing) ||
           anyGives(qnGradeTargetAwardTable, [=](auto& target) { return target.award(month); }, thing);
}

// Some goods are sold only to those who can use them.
static bool isInShop(int shop, const AwardInfo& thing) {
    // The first row that sells the thing decides. A row without a function sells to everyone,
    // otherwise that function must be unlocked.
    for (auto& row : goodsOfShop(shop))
        if (row.type == thing.Type && row.id == thing.Id) return !row.function || !isLockNoTip(row.function);
    // A thing that the shop's rows don't mention still counts as on offer, so the entry in the way
    // table stands.
    return true;
}

bool isOnOfferNow(const GetWayEntry& entry) {
    const AwardInfo thing{entry.itemType, entry.itemId};
    switch (entry.wayType) {
        case W::GetWay_OperateForce:
        case W::GetWay_OperateElite:
        // The event handler is asked by id alone; the type of the thing plays no part here.
        case W::GetWay_OperateTrialBoss: return g_Self::kOperateHandler->isPropsDropping(thing.Id);
        case W::GetWay_Shop1:
        case W::GetWay_Shop2:
        case W::GetWay_Shop3:
        // The way numbers of the four shops follow one another, so GetWay_Shop1 becomes shop 1 and
        // GetWay_Shop4 shop 4.
        case W::GetWay_Shop4: return isInShop(entry.wayType - W::GetWay_Shop1 + 1, thing);
        case W::GetWay_SeasonScore: return isSoldForScore(thing);
        case W::GetWay_SeasonShop: return isInSeasonShop(thing);
        case W::GetWay_SeasonTask: return isSeasonTarget(thing);
        case W::GetWay_Grade: return isGradeAward(thing);
    }
    // Ways without a check of their own are taken at the table's word.
    return true;
}

static bool isFoundAtHome(const AwardInfo& thing) {
    return anyGives(homeHandBookRecords, &HomeHandBookRow::awardList, thing) ||
           anyGives(homeForceRecords, &HomeForceRow::awardList, thing) ||
           anyGives(homeForceRecords, &HomeForceRow::bossAwardList, thing) ||
           anyGives(wildVillageUpgradeRecords, &WildVillageLevelRow::award, thing);
}

// The mine's ore and tools are found in the mine itself, while its event runs.
static bool isInOpenMine(const AwardInfo& thing) {
    bool itsOwn = thing.Id == MineOre || std::ranges::count(MineTools, thing.Id);
    // The type is tested along with the id, because the same number under another type is a
    // different thing.
    return thing.Type == EResourceType::Props && itsOwn && g_Self::kEndlessMineHandler->isOpen();
}

int getLastWay(int type, int id) {
    // The first match wins, so a thing found both among the rank awards and at home leads to
    // GetWay_Bloody. If nothing matches, the answer is GetWay_None, which is shown as an event.
    if (type == EResourceType::Money && id == EMoneyType::Friendly) return W::GetWay_Friends;
    if (anyGives(bloodyRankAwards, &BloodyRankAwardRow::awardList, {type, id})) return W::GetWay_Bloody;
    if (isInOpenMine({type, id})) return W::GetWay_Mine;
    return isFoundAtHome({type, id}) ? W::GetWay_Homeland : W::GetWay_None;
}
