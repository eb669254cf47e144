// The roulette and the VIP wheel. Their slots are the rows of their rate tables, and the first is the big prize.
#include "game/common/tables/event_tables.h"
#include "protocol/event_games.h"
#include "server/common/lottery.h"
#include "server/common/tasks.h"
#include "server/offers/events/events.h"

// Counts the luck of a draw, and returns whether it brings the big prize.
using Luck = bool (*)(LuckyDrawData& draws);

static bool endsCycle(LuckyDrawData& draws) {
    int cycle = draws.OnceLucky > 0 ? draws.MaxLucky / draws.OnceLucky : 0;
    return cycle > 0 && draws.Count % cycle == 0;
}
static bool fillsLuck(LuckyDrawData& draws) {
    return draws.MaxLucky > 0 && (draws.Lucky += draws.OnceLucky) >= draws.MaxLucky;
}

static std::size_t drawSlot(const Table<RatedPrizeRow>& rates) {
    auto& row = drawLot(rates, [](const RatedPrizeRow& prize) { return int(std::lround(prize.rate * 100)); });
    return &row - &*rates.begin();
}

// Returns how many big prizes were won.
static int spin(Player& player, LuckyDrawEvent& wheel, int count, int money, const Table<RatedPrizeRow>& rates,
                Luck isSure) {
    LuckyDrawData& draws = wheel.BaseData;
    need((count == 1 || count == 10) && wheel.RandList.size() == rates.size());
    need(player.read(g_GameData::RoleBaseInfo).VipLevel >= draws.LimitVip, EErrorCode::VipTooLow);
    player.pay(money, count == 1 ? draws.OnceCost : draws.TenCost);
    int bigPrizes = 0;
    for (int draw = 0; draw < count; ++draw) {
        ++draws.Count;
        std::size_t slot = isSure(draws) ? 0 : drawSlot(rates);
        if (slot == 0) {
            draws.Lucky = 0;
            ++bigPrizes;
        }
        player.give({wheel.RandList[slot].AwardDetail});
    }
    reachTargets(wheel.TargetList, draws.Count);
    return bigPrizes;
}

SERVE(GS_Operate_LimitTimeRouletteDraw) {
    spin(player, runningEvent(player, &OperateInfo::LimitTimeRouletteList, req.UUID), req.Count,
         EMoneyType::SeasonHeroJade, qnLimitTimeRouletteTable, endsCycle);
    ack.LimitTimeRouletteList = player.read(g_GameData::OperateInfo).LimitTimeRouletteList;
}

SERVE(GS_Operate_LimitVipHeroDraw) {
    LuckyDrawEvent& wheel = runningEvent(player, &OperateInfo::LimitVipHeroList, req.UUID);
    int bigPrizes = spin(player, wheel, req.Count, EMoneyType::LimitVipHero, qnLimitVipHeroTable, fillsLuck);
    did(player, ETaskType::LimitVipHero, bigPrizes);
    ack.LimitVipHeroList = player.read(g_GameData::OperateInfo).LimitVipHeroList;
}

SERVE(GS_Operate_LimitTimeRouletteTarget) {
    claimTarget(player, runningEvent(player, &OperateInfo::LimitTimeRouletteList, req.UUID).TargetList, req.Index);
    ack.LimitTimeRouletteList = player.read(g_GameData::OperateInfo).LimitTimeRouletteList;
}

SERVE(GS_Operate_LimitVipHeroAward) {
    claimTarget(player, runningEvent(player, &OperateInfo::LimitVipHeroList, req.UUID).TargetList, req.Index);
    ack.LimitVipHeroList = player.read(g_GameData::OperateInfo).LimitVipHeroList;
}
