// The chain of gifts, and the gift for a greeting.
#include "protocol/entry_of.h"
#include "protocol/event_games.h"
#include "server/common/goods.h"
#include "server/offers/events/events.h"
#include "server/offers/games/games.h"
#include "server/tables/gift_chain_table.h"

using State = ECommonState;

static const GiftChainRow& linkAt(int place) {  // `place` starts at 1 and has no end
    return qnGiftChainTable[(place - 1) % int(qnGiftChainTable.size()) + 1];
}
static const GiftChainRow& nextLink(const InfiniteGiftEvent& chain) { return linkAt(chain.BuyCount + 1); }

// Starts at the beginning of the row that the player has reached.
static void layOut(InfiniteGiftEvent& chain) {
    int next = chain.BuyCount + 1, first = next - chain.BuyCount % 2;
    chain.GoodsList.clear();
    for (int place = first; place < first + ChainGoodsSent; ++place) {
        const GiftChainRow& link = linkAt(place);
        int state = place < next ? State::END : place == next ? State::YES : State::NO;
        chain.GoodsList.push_back({place, link.goodsId, state, link.score, link.awardList});
    }
}

void layOutChains(Player& player) {
    for (InfiniteGiftEvent& chain : player[g_GameData::OperateInfo].InfiniteGiftList) layOut(chain);
}

static const AwardList& takeNext(InfiniteGiftEvent& chain) {
    const GiftChainRow& link = nextLink(chain);
    ++chain.BuyCount;
    reachTargets(chain.TargetList, chain.TotalScore += link.score);
    layOut(chain);
    return link.awardList;
}

// The free gifts up to the next one that costs money, and the targets that they reach.
AwardList unclaimed(InfiniteGiftEvent chain) {
    AwardList awards;
    while (!nextLink(chain).goodsId) std::ranges::copy(takeNext(chain), std::back_inserter(awards));
    std::ranges::copy(unclaimed<InfiniteGiftEvent>(chain), std::back_inserter(awards));
    return awards;
}

static InfiniteGiftEvent& chainOf(Player& player, const GivenId& uuid) {
    return runningEvent(player, &OperateInfo::InfiniteGiftList, uuid);
}
static auto chainsOf(const Player& player) { return player.read(g_GameData::OperateInfo).InfiniteGiftList; }

SERVE(GS_Operate_InfiniteGiftAward) {
    InfiniteGiftEvent& chain = chainOf(player, req.UUID);
    need(req.Index > chain.BuyCount, EErrorCode::AwardTaken);
    need(req.Index == chain.BuyCount + 1 && !nextLink(chain).goodsId, EErrorCode::Locked);
    player.give(takeNext(chain));
    ack.InfiniteGiftList = chainsOf(player);
}

SERVE(GS_Operate_InfiniteGiftFree) {
    InfiniteGiftEvent& chain = chainOf(player, req.UUID);
    need(chain.DailyFreeState == 0, EErrorCode::AwardTaken);
    chain.DailyFreeState = 1;
    player.give(chain.DailyFreeAward);
    ack.InfiniteGiftList = chainsOf(player);
}

SERVE(GS_Operate_InfiniteGiftTarget) {
    claimTarget(player, chainOf(player, req.UUID).TargetList, req.Index);
    ack.InfiniteGiftList = chainsOf(player);
}

static const GiftChainRow* linkSoldAs(const VipShopRow& goods) {
    return entryOf(qnGiftChainTable, &GiftChainRow::goodsId, goods.goodsId);
}
static InfiniteGiftEvent* chainThatAsksFor(Player& player, const VipShopRow& goods) {
    for (InfiniteGiftEvent& chain : player[g_GameData::OperateInfo].InfiniteGiftList)
        if (isRunning(chain) && nextLink(chain).goodsId == goods.goodsId) return &chain;
    return nullptr;
}

static void deliverLink(Player& player, const VipShopRow& goods) {
    if (auto* chain = chainThatAsksFor(player, goods)) player.give(takeNext(*chain));
    else player.give(linkSoldAs(goods)->awardList);  // the chain has ended since the payment
    player.sync<GS_Operate_Data_Req>();
}

static const Goods paidLink{{
    .is = [](const VipShopRow& goods) { return linkSoldAs(goods) != nullptr; },
    .onOffer = [](Player& player, const VipShopRow& goods) { return chainThatAsksFor(player, goods) != nullptr; },
    .deliver = deliverLink,
}};

SERVE(GS_Operate_BarrageCmd) {
    BarrageEvent& bag = runningEvent(player, &OperateInfo::BarrageCmdList, req.UUID);
    need(bag.Count++ < bag.LimitNum, EErrorCode::NoAttempts);
    player.give(bag.AwardList);
    ack.BarrageCmdList = player.read(g_GameData::OperateInfo).BarrageCmdList;
}
