// Heroes who can be drawn for a limited time, once a day for free. Each draw adds to a score that can be spent.
#include "protocol/time_hero.h"

#include "server/common/calendar.h"
#include "server/common/lottery.h"
#include "server/common/tasks.h"
#include "server/offers/events/events.h"

static std::vector<TimeHeroEvent>& eventsOf(Player& player) {
    return player[g_GameData::OperateInfo].LimitTimeHeroList;
}

SERVE(GS_Operate_LimitTimeHeroDraw) {
    need(req.Count == 1);
    TimeHeroData& draws = runningEvent(player, &OperateInfo::LimitTimeHeroList, req.UUID).BaseData;
    if (draws.NextFreeTm <= serverTime()) draws.NextFreeTm = today().end;
    else player.pay(EMoneyType::LimitTimeHero, draws.OnceCost);
    draws.TotalScore += draws.OnceScore;
    draws.LeftScore += draws.OnceScore;
    auto& prize = drawLot(TimeHeroPrizes, &TimeHeroPrize::weight);
    player.give(prize.type, draws.HeroTid, prize.count);
    did(player, ETaskType::Bar);
    did(player, ETaskType::BarLimit);
    ack.LimitTimeHeroList = eventsOf(player);
}

SERVE(GS_Operate_LimitTimeHeroScore) {
    TimeHeroEvent& event = runningEvent(player, &OperateInfo::LimitTimeHeroList, req.UUID);
    auto item = std::ranges::find(event.ScoreList, req.Index, &TimeHeroScoreItem::Index);
    need(item != event.ScoreList.end());
    need(!item->soldOut(), EErrorCode::SoldOut);
    need(item->Score <= event.BaseData.LeftScore, EErrorCode::TargetNotReached);
    event.BaseData.LeftScore -= item->Score;
    ++item->Count;
    player.give(item->AwardList);
    ack.LimitTimeHeroList = eventsOf(player);
}
