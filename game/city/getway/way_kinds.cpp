/*
 * Turns the number of a way into a caption, a lock and a destination, all taken from one table.
 * Callers gather the numbers with getWaysNoForce or getFixedWays, then ask for the caption and the
 * lock, and pass the same number to followWay on a tap. A number that isn't in the table falls
 * back to an events entry without lock or action. Two ways step outside the table: the mine takes
 * its name from the event table, and the voucher shop is locked by VIP level. Ways that get rows
 * of their own are kept out of the general list.
 */
#include "game/city/getway/way_kinds.h"

#include "game/city/getway/way_offers.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/offers/activity/activity_handler.h"
#include "game/offers/draw/bar_wnd.h"
#include "game/offers/mine/endless_mine_handler.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/shops/shop_handler.h"
#include "protocol/activity.h"
#include "protocol/bloody.h"

namespace W = EItemGetWayType;
namespace F = EFuncType;
using Go = std::function<void(const AwardInfo& need)>;

namespace {
// An entry with caption 0 needs a function, since its name then comes from there. The mine has
// neither and is handled in getWayCaption.
struct WayKind {
    int way;
    int caption;   // text id; 0: the name of its function
    int function;  // grey while this is locked; 0: never
    Go go;
    // The function then serves for the name at most. GetWay_LegionBoss, for instance, is called
    // after F::LegionBoss but is grey by the lock of ElegionFuncType::Boss.
    int guildPart = 0;  // if set, only its lock counts
};
}

// Only the pointer is kept, so the keyword must live as long as the table; string literals do.
static Go link(const char* keyword) {
    return [keyword](const AwardInfo&) { execLink(keyword); };
}
static Go vipShop(const char* tab) {
    return [tab](const AwardInfo&) { showVipWnd(tab); };
}
static Go window(void (*open)()) {
    return [open](const AwardInfo&) { open(); };
}
// The shop number is worked out from the function: F::Shop1 gives 1 and, as the values follow one
// another, F::Shop3 gives 3. The lock is tested again at the tap, because a locked way is still
// listed and can be tapped.
static Go shop(int function) {
    return [function](const AwardInfo& need) {
        if (!isLockAndTip(function)) showShopWnd(function - F::Shop1 + 1, need);
    };
}
static void goToDraw(const AwardInfo&) { showBarWnd(EBarTab::Normal); }
// Which tab fits is decided at the tap and not when the table is built, as the player may stop
// being a newcomer in between.
static void goToSeasonDraw(const AwardInfo&) {
    bool isNew = g_Self::kSeasonNewerHandler->isSeasonNewer();
    showBarWnd(EBarTab::Limit, isNew ? EBarLimitTab::SeasonNewer : EBarLimitTab::Season);
}
static void goToMine(const AwardInfo&) { g_Self::kEndlessMineHandler->openEndlessMine(); }
static void goToLegends(const AwardInfo&) {
    if (!isLockAndTip(F::FormationSkill)) execLink("tech");
}
// The required VIP level itself already opens the shop. No function stands for this lock, so
// isWayLocked has to ask here before it looks at the table entry.
static bool isVoucherShopLocked() { return g_Self::getVipLevel() < kVipBaseTable->voucherShop.vipOpen; }
static void goToVoucherShop(const AwardInfo& need) {
    if (isVoucherShopLocked()) g_Bubble.bubbleInfo(13039, kVipBaseTable->voucherShop.vipOpen);  // "Opens at VIP %d"
    else showOlvanePointShopWnd(need);
}

// clang-format off
static const WayKind kinds[] = {
    // Fights
    {W::GetWay_ForceAward,          10943, 0,                  link("force")},
    {W::GetWay_OperateForce,        10943, 0,                  link("force")},
    {W::GetWay_ForceElite,          0,     F::ForceElite,      link("forceelite")},
    {W::GetWay_OperateElite,        0,     F::ForceElite,      link("forceelite")},
    {W::GetWay_TrialBoss,           0,     F::TrialBoss,       link("trialboss")},
    {W::GetWay_OperateTrialBoss,    0,     F::TrialBoss,       link("trialboss")},
    {W::GetWay_Bgz,                 0,     F::Bgz,             link("bgz")},
    {W::GetWay_Mirage,              0,     F::Mirage,          link("mirage")},
    {W::GetWay_Pata,                0,     F::Pata,            link("pata")},
    {W::GetWay_Trial,               10110, F::TrialImageFight, link("trial")},
    {W::GetWay_Arena,               0,     F::Arena,           link("arena")},
    {W::GetWay_Grade,               0,     F::CrossGradeRace,  link("grade")},
    {W::GetWay_World,               0,     F::World,           link("world")},
    {W::GetWay_WorldBoss,           0,     F::WorldBoss,       link("world_boss")},
    {W::GetWay_Bloody,              0,     F::Bloody,          link("bloody")},
    {W::GetWay_Homeland,            0,     F::Homeland,        link("homeland")},
    {W::GetWay_Mine,                0,     0,                  goToMine},
    // Heroes and what they wear
    {W::GetWay_Bar,                 10105, 0,                  goToDraw},
    {W::GetWay_HeroFragSoul,        0,     F::SmeltHeroFrag,   link("smelt_hero")},
    {W::GetWay_EquipFragSoul,       11230, F::SmeltEquipMelt,  link("smelt_equip")},
    {W::GetWay_EquipSoul,           10107, F::SmeltEquipMelt,  link("smelt_equip")},
    {W::GetWay_TechStar,            0,     F::FormationSkill,  goToLegends},
    // Friends and the guild
    {W::GetWay_Friends,             0,     F::Friends,         link("friend")},
    {W::GetWay_LegionBoss,          0,     F::LegionBoss,      link("legion_boss"),    ElegionFuncType::Boss},
    {W::GetWay_LegionDonate,        11238, F::Legion,          link("legion_donate")},
    {W::GetWay_LegionDonateTarget,  11239, F::Legion,          link("legion_donate")},
    {W::GetWay_LegionParty,         11240, 0,                  link("legion_dinner"),  ElegionFuncType::Dinner},
    {W::GetWay_LegionRolling,       11241, 0,                  link("legion_rolling"), ElegionFuncType::Rolling},
    // Tasks and seasons
    {W::GetWay_Task,                11540, 0,                  link("task")},
    {W::GetWay_Peerage,             0,     F::Peerage,         link("peerage")},
    {W::GetWay_Overlord,            0,     F::Overlord,        link("overlord")},
    {W::GetWay_Sign,                10001, 0,                  window(showActivitySignWnd)},
    {W::GetWay_Tili,                10004, 0,                  window(showActivityTiliWnd)},
    {W::GetWay_SeasonHero,          11773, F::MonthSeason,     goToSeasonDraw},
    {W::GetWay_SeasonTask,          11772, F::MonthSeason,     link("season_task")},
    {W::GetWay_SeasonScore,         11460, F::MonthSeason,     link("season_score")},
    {W::GetWay_SeasonShop,          11461, F::MonthSeason,     link("season_shop")},
    {W::GetWay_SeasonChallenge,     11969, F::MonthSeason,     link("season_challenge")},
    {W::GetWay_SeasonChallengeShop, 11972, F::MonthSeason,     link("season_challengeshop")},
    // Shops
    {W::GetWay_Shop1,               0,     F::Shop1,           shop(F::Shop1)},
    {W::GetWay_Shop2,               0,     F::Shop2,           shop(F::Shop2)},
    {W::GetWay_Shop3,               0,     F::Shop3,           shop(F::Shop3)},
    {W::GetWay_Shop4,               0,     F::Shop4,           shop(F::Shop4)},
    {W::GetWay_VipDaily,            10871, 0,                  vipShop("freeGift")},
    {W::GetWay_VipGift,             11706, 0,                  vipShop("freeGift")},
    {W::GetWay_VipDailyGift,        11706, 0,                  vipShop("dailyGift")},
    {W::GetWay_DirectBuy,           13078, 0,                  vipShop("rechargeGift")},
    {W::GetWay_MonthCard,           10869, 0,                  vipShop("twoCard")},
    {W::GetWay_VipShop,             10915, 0,                  vipShop("recharge")},
    {W::GetWay_VipTequan,           11705, 0,                  vipShop("vip")},
    {W::GetWay_Upgrade,             11106, 0,                  link("upgrade")},
    {W::GetWay_Voucher,             13057, 0,                  link("voucher")},
    {W::GetWay_VoucherShop,         13072, 0,                  goToVoucherShop},
};
// clang-format on

static const WayKind& kindOf(int way) {
    static const WayKind events{W::GetWay_None, 10132, 0, {}};  // "Events"
    // The first entry with the number wins, so a second one for the same way would never be
    // reached. Numbers without an entry, GetWay_None among them, share the events entry.
    auto found = std::ranges::find(kinds, way, &WayKind::way);
    return found == std::end(kinds) ? events : *found;
}

std::string getWayCaption(int way) {
    // This must come first: the mine's entry has neither caption nor function, so the general rule
    // would ask for the name of function 0.
    if (way == W::GetWay_Mine) return qnOperateClientTable[EOperateType::EndlessMine].name;
    const WayKind& kind = kindOf(way);
    return kind.caption ? getStringTable(kind.caption) : getFuncNameAndDesc(kind.function).first;
}

bool isWayLocked(int way) {
    const WayKind& kind = kindOf(way);
    if (way == W::GetWay_VoucherShop) return isVoucherShopLocked();
    // Once a guild part is set the answer comes from it alone, and the entry's function isn't
    // asked. With neither a part nor a function the way is never locked.
    if (kind.guildPart) return isLegionLockNoTip(kind.guildPart);
    return kind.function && isLockNoTip(kind.function);
}

// False for a way without an entry, whose `go` is empty. Callers can use this to tell whether a
// tap would lead anywhere.
bool hasWayAction(int way) { return bool(kindOf(way).go); }
void followWay(int way, const AwardInfo& need) { fire(kindOf(way).go, need); }

// These ways are drawn by the row builders for levels, layers and boards. Their GetWay_Operate
// counterparts aren't listed here and so stay in the general list with a plain link.
static bool hasOwnRows(int way) {
    return way == W::GetWay_ForceAward || way == W::GetWay_ForceElite || way == W::GetWay_TrialBoss ||
           way == W::GetWay_Monopoly;
}

int getPassedValue(int way) {
    // These three rank with the open ways even while locked, so they don't sink to the end of the
    // list. isWayLocked still reports them as locked, so only their order is affected.
    bool keepsItsPlace = way == W::GetWay_World || way == W::GetWay_TechStar || way == W::GetWay_VoucherShop;
    return !hasOwnRows(way) && (keepsItsPlace || !isWayLocked(way));
}

std::vector<int> sortGetWays(std::vector<int> ways) {
    // The value is negated to put open ways (-1) before closed ones (0); within each group the
    // lower number comes first. If way 7 is open and ways 3 and 9 are closed, the order is 7, 3,
    // 9. As equal values are settled by number, the result doesn't depend on the order of the
    // input.
    std::ranges::sort(ways, {}, [](int way) { return std::pair(-getPassedValue(way), way); });
    return ways;
}

std::vector<int> getWaysNoForce(int type, int id) {
    std::vector<int> ways;
    // Locked ways stay in and are merely sorted to the back; what is dropped are ways with their
    // own rows and those not giving the thing at present. The result may be empty, and callers
    // have to provide for that.
    for (auto& entry : getWays(type, id))
        if (!hasOwnRows(entry.wayType) && isOnOfferNow(entry)) ways.push_back(entry.wayType);
    return sortGetWays(ways);
}

std::vector<int> getFixedWays(int money) {
    // The lists are returned as written, neither sorted nor filtered by what is on offer. They may
    // hold ways that getWaysNoForce would drop, as the one for RoleExp does. Any other money gets
    // an empty list.
    switch (money) {
        case EMoneyType::SeasonScore: return {W::GetWay_SeasonChallenge};
        case EMoneyType::HeroSoul: return {W::GetWay_HeroFragSoul};
        case EMoneyType::EquipSoul: return {W::GetWay_EquipSoul, W::GetWay_EquipFragSoul};
        case EMoneyType::Arena: return {W::GetWay_Arena, W::GetWay_LegionDonate};  // the guild pays the same honour
        case EMoneyType::Tili: return {W::GetWay_Tili, W::GetWay_LegionParty};
        case EMoneyType::RoleExp:
            return {W::GetWay_ForceAward, W::GetWay_ForceElite, W::GetWay_TrialBoss, W::GetWay_Task};
        case EMoneyType::VipExp: return {W::GetWay_Task, W::GetWay_VipShop, W::GetWay_DirectBuy};
        case EMoneyType::BarSoldier: return {W::GetWay_ExchangeFriend};
    }
    return {};
}

int getGoodsId(int type, int id) {
    using R = EResourceType;
    // Gear and heroes, whole or in fragments, answer 0 without a look at their records. For the
    // rest, a missing record also means 0.
    if (type == R::Equip || type == R::EquipFrag || type == R::Hero || type == R::HeroFrag) return 0;
    auto record = getResourceRecord(type, id);
    return record ? record->goodsId : 0;
}
