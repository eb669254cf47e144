// Events in which players exchange one thing for another.
#include "protocol/event_messages.h"
#include "server/common/lottery.h"
#include "server/offers/events/events.h"

// Works on its own copy, so the row in the event keeps the price and gain of a single exchange.
static AwardList times(AwardList things, int count) {
    for (AwardInfo& thing : things) thing.Count *= count;
    return things;
}

// The shared path of all exchanges. `cost` and `gain` are for one exchange, and `taken` refers to
// the counter in the event's row, so the next request sees what this one used.
static void trade(Player& player, const AwardList& cost, const AwardList& gain, int count, int limit, int& taken) {
    // The second condition keeps the counter within an int: at 2147483600, at most 47 more are
    // accepted.
    need(count <= timesLeft(limit, taken) && count <= std::numeric_limits<int>::max() - taken,
         EErrorCode::LimitReached);
    // Payment comes first, so the things gained can't help to pay for themselves.
    player.pay(times(cost, count));
    player.give(times(gain, count));
    taken += count;
}

SERVE(GS_Operate_LimitTimeShop) {
    auto& goods = rowOf(runningEvent(player, &OperateInfo::LimitTimeShopList, req.UUID).ItemList, req.Index);
    AwardInfo price{EResourceType::Money, EMoneyType::Diamond, goods.SalePrice};
    trade(player, {price}, {goods.AwardDetail}, req.Count, goods.LimitNum, goods.Count);
    ack.LimitTimeShopList = player.read(g_GameData::OperateInfo).LimitTimeShopList;
}

// The props spent also count towards its boxes.
SERVE(GS_Operate_PropsExchange) {
    auto& event = runningEvent(player, &OperateInfo::PropsExchangeList, req.UUID);
    auto& row = rowOf(event.ExchangeList, req.Index);
    trade(player, {{EResourceType::Props, event.PropsId, row.PropsNum}}, row.AwardList, req.Count, row.LimitNum,
          row.Count);
    // Widened before multiplying, so the product is formed in 64 bits. Three exchanges at 5 props
    // each add 15. It follows trade(), so a refused exchange adds nothing.
    event.Count += std::int64_t(row.PropsNum) * req.Count;
    // Only marks the boxes as reached. They are claimed through GS_Operate_PropsExchangeTarget.
    reachTargets(event.TargetList, event.Count);
    ack.PropsExchangeList = player.read(g_GameData::OperateInfo).PropsExchangeList;
}

SERVE(GS_Operate_JiZi) {
    auto& row = rowOf(runningEvent(player, &OperateInfo::JiZiList, req.UUID).ExchangeList, req.Index);
    trade(player, row.cost(), row.AwardList, req.Count, row.LimitNum, row.Count);
    ack.JiZiList = player.read(g_GameData::OperateInfo).JiZiList;
}

SERVE(GS_Operate_ResourceExchange) {
    auto& row = rowOf(runningEvent(player, &OperateInfo::ResourceExchangeList, req.UUID).ExchangeList, req.Index);
    trade(player, row.SrcList, row.DstList, req.Count, row.Limit, row.Count);
    ack.ResourceExchangeList = player.read(g_GameData::OperateInfo).ResourceExchangeList;
}

AwardList findEventProps(const Player& player, int function) {
    bool isHard = function == EFuncType::ForceElite || function == EFuncType::TrialBoss;
    // Any other mode gets a chance of 0, which the lot from 1 to 100 can't meet.
    int chance = isHard ? EliteEventPropsChance : function == EFuncType::Force ? EventPropsChance : 0;
    // Rolls anew for each event, so a single win can bring props for several events or for none.
    auto isFound = [chance](const OperateEvent& event) { return isRunning(event) && random(1, 100) <= chance; };
    const OperateInfo& events = player.read(g_GameData::OperateInfo);
    AwardList found;
    for (auto& event : events.PropsExchangeList)
        if (isFound(event)) found.push_back({EResourceType::Props, event.PropsId, 1});
    for (auto& event : events.ScratchCardList)
        if (isFound(event)) found.push_back({EResourceType::Props, event.PropsId, 1});
    // Here a second lot chooses which letter is found: the first number of an entry is the prop's
    // id and the second its weight.
    for (auto& event : events.JiZiList)
        if (isFound(event))
            found.push_back({EResourceType::Props, drawLot(event.Props, [](auto& letter) { return letter[1]; })[0], 1});
    return found;
}
