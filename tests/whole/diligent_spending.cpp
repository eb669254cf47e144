// Where the player fights, and how stamina and money are spent.
#include "game/common/tables/event_tables.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/tables/shop_tables.h"
#include "game/common/tables/world_tables.h"
#include "protocol/activity_messages.h"
#include "protocol/arena.h"
#include "protocol/exchange.h"
#include "protocol/expedition.h"
#include "protocol/force_fights.h"
#include "protocol/formation.h"
#include "protocol/legion_messages.h"
#include "protocol/shop.h"
#include "protocol/tower.h"
#include "protocol/trial.h"
#include "protocol/world.h"
#include "tests/whole/diligent.h"

// ---- Stamina

void Diligent::advance() {
    // The level is worked out anew each round. Stamina is tested first, so no fight is requested
    // with less than ForceTili.
    while (money(EMoneyType::Tili) >= ForceTili &&
           fight(GS_Force_FightStart_Req{nextLevel()}, GS_Force_FightResult_Req{}, COMBAT_TYPE_FORCE)) {
    }
    auto nextElite = [this] { return getNextEliteLevelId(read(g_GameData::ForceEliteInfo).LevelId); };
    while (fight(GS_ForceElite_FightStart_Req{nextElite()}, GS_ForceElite_FightResult_Req{}, COMBAT_TYPE_FORCEELITE)) {
    }
}

void Diligent::spendStamina() {
    // First tries one level higher, and sweeps the present level if that fight fails. The combat
    // types follow each other, so boss 3 uses COMBAT_TYPE_TRIALBOSS1 + 2.
    for (auto boss : read(g_GameData::TrialBossInfo).BossList)
        if (!fight(GS_TrialBoss_FightStart_Req{boss.BossId, boss.Level + 1}, GS_TrialBoss_FightResult_Req{},
                   COMBAT_TYPE_TRIALBOSS1 + boss.BossId - 1))
            may(GS_TrialBoss_SaoDang_Req{boss.BossId, boss.Level, 1});
    may(GS_ForceElite_SaoDang_Req{read(g_GameData::ForceEliteInfo).LevelId, 1});
    // Stones come before the general sweep, which is repeated and could leave no stamina for them.
    sweepForStones();
    if (int level = lastPerfect([](auto&) { return true; })) repeat(GS_Force_SaoDang_Req{level, 1});
}

// Goes through the whole table and keeps the last match, so if 10 and 20 qualify, the result is
// 20. Zero means none, and callers test for it. A level without awards never matches, even when
// drops accepts everything, as any_of is false for an empty list.
int Diligent::lastPerfect(const std::function<bool(const DropInfo&)>& drops) const {
    int last = 0;
    for (auto& level : qnForceLevelTable)
        if (level.isBig() && read(g_GameData::ForceInfo).starsOf(level.id) == EBattleResult::Win3 &&
            std::ranges::any_of(level.awardList, drops))
            last = level.id;
    return last;
}

// For the heroes' next qualities.
void Diligent::sweepForStones() {
    constexpr int Sweeps = 5;
    // A set, so an item that several heroes need is swept for once.
    std::set<int> lacking;
    for (int hero : team_) {
        auto& base = findHero(hero)->HeroBaseInfo;
        auto& next = qnHeroQualityTable(qnHeroTable[hero].qualityId, base.QualityLevel + 1);
        // A cost counts only if the hero's level already allows the next quality: with heroLvl 40,
        // a hero at 39 asks for nothing. Having 20 of 30 is lacking, having 30 is not.
        for (auto& cost : next.costList)
            if (next.heroLvl <= base.Level && count(cost.Type, cost.Id) < cost.Count) lacking.insert(cost.Id);
    }
    for (int item : lacking)
        if (int level = lastPerfect([=](auto& drop) { return drop.Id == item; }))
            may(GS_Force_SaoDang_Req{level, Sweeps});
}

// ---- Daily attempts

void Diligent::fightTrials() {
    for (int trial = ETrialType::RoundKill; trial < ETrialType::RoundKill + TrialKinds; ++trial) {
        fight(GS_Trial_FightStart_Req{trial}, GS_Trial_FightResult_Req{}, COMBAT_TYPE_TRIAL1 + trial - 1, trial);
        repeat(GS_Trial_SaoDang_Req{trial});
    }
}

void Diligent::climbTower() {
    may(GS_Pata_Forward_Req{});  // if the last visit ended with a win
    // Claims a waiting award before fighting, and each accepted award starts the round afresh.
    // After a fight the step forward must be accepted too; otherwise the climb ends.
    while (
        may(GS_Pata_AwardLevel_Req{}) ||
        (fight(GS_Pata_FightStart_Req{}, GS_Pata_FightResult_Req{}, COMBAT_TYPE_PATA) && may(GS_Pata_Forward_Req{}))) {
    }
    repeat(GS_Pata_SaoDang_Req{});
}

void Diligent::goOnExpedition() {
    constexpr int Attempts = 20;
    // The award and the clue are asked for before the roads, so what a fight makes available is
    // picked up in the next round.
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        may(GS_Bgz_PassAward_Req{});
        may(GS_Bgz_OpenClue_Req{});
        for (int road = 1; road <= BgzRoads; ++road)
            if (read(g_GameData::BgzInfo).canFight(road))
                fight(GS_Bgz_FightStart_Req{road}, GS_Bgz_FightResult_Req{}, COMBAT_TYPE_BGZ);
    }
    may(GS_Bgz_DailyAward_Req{});
}

void Diligent::fightInArena() {
    constexpr int Attempts = 5, Above = 3;  // a rival slightly above the player
    for (int attempt = 0; attempt < Attempts && may(GS_Arena_CombatList_Req{}); ++attempt) {
        auto rivals = fromJson<GS_Arena_CombatList_Ack>(answer_).PlayerList;
        // The empty list must be caught first, or size() - 1 below would wrap round to a huge
        // number.
        if (!rivals || rivals->empty()) return;
        // Index 3 is the fourth rival; with only two in the list, the second is taken.
        auto& rival = rivals->at(std::min<std::size_t>(Above, rivals->size() - 1));
        fight(GS_Arena_FightStart_Req{rival.RoleBaseInfo.RoleId, rival.Rank}, GS_Arena_FightResult_Req{},
              COMBAT_TYPE_ARENA);
    }
}

void Diligent::serveGuild() {
    constexpr int Dishes = 3;
    may(GS_Legion_JoinQuick_Req{});
    repeat(GS_LegionAux_Donate_Req{1});
    for (auto& target : qnLegionDonateTargetTable) may(GS_LegionAux_DonateTarget_Req{target.target});
    may(GS_LegionAux_Rolling_Req{});
    may(GS_LegionAux_RollingEnd_Req{});
    for (int dish = 1; dish <= Dishes; ++dish) may(GS_LegionAux_Dinner_Req{dish});
    for (auto& boss : qnLegionBossTable) may(GS_LegionBoss_PassAward_Req{boss.id});
    while (fight(GS_LegionBoss_FightStart_Req{}, GS_LegionBoss_FightResult_Req{}, COMBAT_TYPE_LEGIONBOSS)) {
    }
}

void Diligent::exploreWorld() {
    for (auto& area : qnWorldMapAreaTable) may(GS_World_OpenFog_Req{area.id});
    while (fight(GS_WorldDungeon_FightStart_Req{}, GS_WorldDungeon_FightResult_Req{}, COMBAT_TYPE_WORLDDUNGEON)) {
    }
    may(GS_World_FastGain_Req{});
}

// ---- Money

static bool isForOtherLegends(int item) {
    // Only the id is compared, not the resource type, and the grades of FirstFormation don't
    // count.
    auto isCost = [=](auto& grade) {
        return grade.id != FirstFormation && std::ranges::count(grade.costList, item, &AwardInfo::Id);
    };
    return std::ranges::any_of(qnFormationGradeCsvTable, isCost);
}

// Saves some of each money for expensive things.
bool Diligent::canSpare(const AwardInfo& price) const {
    // A price of 100 in gold or diamonds needs 1000 in stock, in anything else 300.
    const bool everyday =
        price.Type == EResourceType::Money && (price.Id == EMoneyType::Gold || price.Id == EMoneyType::Diamond);
    return count(price.Type, price.Id) >= price.Count * (everyday ? 10 : 3);
}

// Never delays fragments of the team's heroes.
bool Diligent::wants(const ShopRow& goods) const {
    using R = EResourceType;
    // Hero fragments and flags are decided by these early returns, before canSpare() is reached,
    // so the saving rule doesn't hold them back.
    if (goods.type == R::HeroFrag) return std::ranges::count(team_, goods.id);
    if (goods.type == R::Flag) return !qnFlagTable[goods.id].change;
    if (goods.type == R::Props && !std::ranges::count(qnArtifactTable, goods.id, &ArtifactRow::propsId)) return false;
    if (goods.type == R::EquipFrag || isForOtherLegends(goods.id)) return false;
    return canSpare({R::Money, goods.moneyType, goods.price});
}

// For the interest.
void Diligent::saveDiamonds() {
    repeat(GS_Activity_LuckyDiamond_Req{});
    may(GS_Activity_DepositGain_Req{});
    const auto deposit = read(g_GameData::ActivityInfo).DepositInfo;
    if (!deposit || deposit->Invest) return;
    auto& terms = qnDepositTable[deposit->Level];
    // Offers half of the diamonds, within the terms: with 900 diamonds and bounds of 100 and 300,
    // 450 is cut to 300. With 150 diamonds, half is 75 and nothing is deposited.
    if (auto spare = money(EMoneyType::Diamond) / 2; spare >= terms.depositMin)
        may(GS_Activity_DepositAdd_Req{std::min(int(spare), terms.depositMax)});
}

void Diligent::shop() {
    constexpr int Urgent = 600, Rich = 5000, Ten = 10, Plenty = 50;
    may(GS_World_IdleGain_Req{});
    for (int type : AllShops) {
        // Pointers, so the rotation below moves no rows of the table. With 10 goods on day 3, 21 %
        // 10 = 1, and the second goods come first.
        std::vector<const ShopRow*> goods;
        for (auto& row : goodsOfShop(type)) goods.push_back(&row);
        // Starts at a different place each day, or all money would go to the first goods.
        std::ranges::rotate(goods, goods.begin() + day * 7 % std::ssize(goods));
        for (auto* row : goods) {
            const int most = row->limit ? row->limit : Plenty;
            // The whole amount is asked for at once; if that is refused, single pieces are tried
            // up to the same count. wants() looks at the price of one piece.
            if (wants(*row) && !may(GS_Shop_Buy_Req{type, row->index, most}))
                repeat(GS_Shop_Buy_Req{type, row->index}, most);
        }
    }
    for (auto& target : qnShopTargetTable) may(GS_Shop_TargetAward_Req{target.shopType, target.target});
    // Comes before the exchanges, so that the deposit is reckoned from diamonds they haven't yet
    // spent.
    saveDiamonds();
    may(GS_Exchange_Money_Req{EMoneyType::Gold});
    repeat(GS_Exchange_Money_Req{EMoneyType::BarSoldier});
    // At most two purchases of Tili, each only while more than 600 diamonds remain; exactly 600 is
    // too few.
    for (int times = 0; times < 2 && money(EMoneyType::Diamond) > Urgent; ++times)
        may(GS_Exchange_Money_Req{EMoneyType::Tili});
    while (money(EMoneyType::Diamond) > Rich && may(GS_Exchange_Money_Req{EMoneyType::BarGeneral, Ten})) {
    }
}
