// Heroes who can be drawn for a limited time. Each draw brings score, which buys more.
#include "protocol/time_hero.h"

#include "protocol/activity.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/lottery.h"
#include "server/common/players.h"
#include "server/common/tasks.h"

constexpr std::int64_t FreeEvery = Day;
constexpr int ScoreOfADraw = 10;

static std::vector<TimeHeroEvent>& eventsOf(Player& player) {
    return player[g_GameData::OperateInfo].LimitTimeHeroList;
}

// Returns a reference into the player's saved list, so changes to it last. An unknown UUID and an
// event outside its time are refused alike.
static TimeHeroEvent& runningEvent(Player& player, const std::string& uuid) {
    for (auto& event : eventsOf(player))
        if (auto& base = event.BaseInfo; base.UUID == uuid && Period{base.StartTm, base.EndTm + 1}.isOpen())
            return event;
    refuse(EErrorCode::NotInOpenTime);
}

SERVE(GS_Operate_Data) { ack.OperateInfo = player.read(g_GameData::OperateInfo); }

SERVE(GS_Operate_LimitTimeHeroDraw) {
    need(req.Count == 1);
    TimeHeroData& draws = runningEvent(player, req.UUID).BaseData;
    // The next free draw counts from this one and not from the time it fell due, so free draws
    // that weren't used don't add up.
    if (draws.NextFreeTm <= serverTime()) draws.NextFreeTm = serverTime() + FreeEvery;
    else player.pay(EMoneyType::LimitTimeHero, draws.OnceCost);
    // TotalScore only grows, while LeftScore is the balance that the score items are paid from.
    draws.TotalScore += draws.OnceScore;
    draws.LeftScore += draws.OnceScore;
    auto& prize = drawLot(TimeHeroPrizes, &TimeHeroPrize::weight);
    // The prize row gives only type and count. The id is that of the event's hero, so one prize
    // table serves all guests.
    player.give(prize.type, draws.HeroTid, prize.count);
    did(player, ETaskType::Bar);
    did(player, ETaskType::BarLimit);
    ack.LimitTimeHeroList = eventsOf(player);
}

SERVE(GS_Operate_LimitTimeHeroScore) {
    TimeHeroEvent& event = runningEvent(player, req.UUID);
    auto item = std::ranges::find(event.ScoreList, req.Index, &TimeHeroScoreItem::Index);
    need(item != event.ScoreList.end());
    // The checks stand before the first change, so a refused purchase leaves score and count as
    // they were.
    need(!item->soldOut(), EErrorCode::SoldOut);
    need(item->Score <= event.BaseData.LeftScore, EErrorCode::TargetNotReached);
    event.BaseData.LeftScore -= item->Score;
    ++item->Count;
    player.give(item->AwardList);
    ack.LimitTimeHeroList = eventsOf(player);
}

static TimeHeroEvent makeEvent(int hero, Period round) {
    using Type = EResourceType;
    TimeHeroEvent event;
    // The round is part of the UUID: hero 2201 in round 7 has timeHero2201_7. A request that still
    // names round 6 then finds no event and can't spend the score of round 7.
    event.BaseInfo = {format("timeHero%d_%d", hero, round.number), EOpeartePlanType::Normal, round.start, round.end};
    event.BaseData = {.HeroTid = hero, .OnceCost = 1, .OnceScore = ScoreOfADraw};
    // Item 1 returns the price of a draw, 1 LimitTimeHero, for the 10 score that one draw brings,
    // and does so once a round.
    event.ScoreList = {
        {.Index = 1, .Score = 10, .LimitNum = 1, .AwardList = {{Type::Money, EMoneyType::LimitTimeHero, 1}}},
        {.Index = 2, .Score = 50, .LimitNum = 3, .AwardList = {{Type::HeroFrag, hero, 10}}},
        {.Index = 3,
         .Score = 100,
         .LimitNum = 2,
         .AwardList = {{Type::HeroFrag, hero, 15}, {Type::Money, EMoneyType::Diamond, 200}}},
        {.Index = 4, .Score = 20, .AwardList = {{Type::Money, EMoneyType::Gold, 50'000}}}};
    return event;
}

// Two guests come to those who have the season, each in rounds of his own. A round begins with no score.
ENTERS(timeHero) {
    struct Guest {
        int hero;
        Cycle rounds;
    };
    constexpr Guest Guests[] = {{2201, {.every = Week, .begins = 4 * Day}}, {2301, {.every = 2 * Week, .begins = Day}}};
    // Players without the season leave before the clearing as well, so an ended event can stay in
    // their list. runningEvent therefore checks the time itself.
    if (!hasFunction(player, EFuncType::MonthSeason)) return;
    auto& events = eventsOf(player);
    // Ended events must go first. One left in the list would count as its hero's event below and
    // keep the new round out. The score that wasn't spent goes with it.
    std::erase_if(events, [](auto& event) { return event.BaseInfo.EndTm <= serverTime(); });
    // A hero whose event still runs keeps it, with its score and purchases. The rounds don't
    // depend on the player, so one who enters late gets only the rest of the round.
    for (auto& [hero, rounds] : Guests)
        if (!std::ranges::count(events, hero, [](auto& event) { return event.BaseData.HeroTid; }))
            events.push_back(makeEvent(hero, rounds.current()));
}
