// The level fund: an award for each step of the role's level, and a second one for players who have bought it.
#include "game/common/tables/event_tables.h"
#include "game/common/tables/progress_tables.h"
#include "protocol/activity_messages.h"
#include "server/offers/vip/vip_shop.h"
#include "server/tables/vip_terms.h"

static int stepReached(const Player& player) {
    int reached = 0;
    // Looks at all rows, so their order doesn't matter. With steps at 10, 20 and 30, level 25
    // gives 20, and level 5 gives 0.
    for (auto& step : qnZhlLevelTable)
        if (step.pass <= player.level()) reached = std::max(reached, step.pass);
    return reached;
}

// Creates the fund on first use and renews its goods and Reach on each call, so callers can test
// Reach without bringing it up to date themselves.
static ZhanlingInfo& fundOf(Player& player) {
    auto& fund = player[g_GameData::ActivityInfo].Zhanling;
    if (!fund) fund.emplace();
    fund->GoodsId = kVipTerms->fundGoods;
    fund->Reach = stepReached(player);
    return *fund;
}

ENTERS(levelFund) { fundOf(player); }

TIME_PASSES(levelFund) {
    auto& known = player.read(g_GameData::ActivityInfo).Zhanling;
    // Compares with the saved Reach before fundOf overwrites it. The client is told only when a
    // new step is reached, not at each level.
    if (known && known->Reach == stepReached(player)) return;
    fundOf(player);
    if (player.online) player.sync<GS_Zhanling_Data_Req>();
}

// At level 80 this is 70, so the steps from 71 to 80 still wait to be claimed.
RICH_ROLE(levelFund) { fundOf(player).LowAward = player.level() - 10; }

SERVE(GS_Zhanling_Data) { ack.Zhanling = fundOf(player); }

// Everything up to this step that can be claimed.
SERVE(GS_Zhanling_PassAward) {
    ZhanlingInfo& fund = fundOf(player);
    need(qnZhlLevelTable.getRecord(req.Pass));
    need(req.Pass <= fund.Reach, EErrorCode::LevelTooLow);
    // It is enough that one of the two tracks has something left. A player who took the free
    // awards up to 30 and then buys the fund can ask for 30 again and gets only the second awards.
    need(req.Pass > fund.LowAward || (fund.Active && req.Pass > fund.HighAward), EErrorCode::AwardTaken);
    AwardList awards;
    for (auto& step : qnZhlLevelTable) {
        if (step.pass > req.Pass) continue;
        if (step.pass > fund.LowAward) std::ranges::copy(step.lowAward, std::back_inserter(awards));
        if (fund.Active && step.pass > fund.HighAward) std::ranges::copy(step.highAward, std::back_inserter(awards));
    }
    player.give(mergeAwards(awards));
    // The marks only rise. With LowAward 30 and HighAward 0, a claim for step 10 leaves the first
    // at 30 and moves the second to 10; a plain assignment would open the free steps above 10
    // again.
    fund.LowAward = std::max(fund.LowAward, req.Pass);
    if (fund.Active) fund.HighAward = std::max(fund.HighAward, req.Pass);
    ack.Zhanling = fund;
}

static const Goods paidTrack{{
    .is = [](const VipShopRow& goods) { return goods.goodsId == kVipTerms->fundGoods; },
    .onOffer = [](Player& player, const VipShopRow&) { return !fundOf(player).Active; },
    .deliver =
        [](Player& player, const VipShopRow&) {
            // HighAward isn't touched, so the second awards of steps reached before the purchase
            // can still be claimed.
            fundOf(player).Active = 1;
            player.sync<GS_Zhanling_Data_Req>();
        },
}};
