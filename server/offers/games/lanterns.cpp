// The wishing lanterns are lit floor by floor. A draw may hit one that is already lit, and gives its award again.
#include "game/common/tables/event_tables.h"
#include "protocol/event_games.h"
#include "server/common/lottery.h"
#include "server/offers/events/events.h"

using State = ECommonState;

static PrayLanternEvent& towerOf(Player& player, const GivenId& uuid) {
    return runningEvent(player, &OperateInfo::PrayLanternList, uuid);
}
static auto towersOf(const Player& player) { return player.read(g_GameData::OperateInfo).PrayLanternList; }

static bool isLit(const PrayLanternEvent& tower, int lantern) { return std::ranges::count(tower.UnlockList, lantern); }

constexpr int AllLit = std::numeric_limits<int>::max();
static int floorInPlay(const PrayLanternEvent& tower) {
    int lowest = AllLit;
    for (auto& lantern : qnPrayLanternAwardTable)
        if (!isLit(tower, lantern.id)) lowest = std::min(lowest, lantern.floor);
    return lowest;
}

static const PrayLanternAwardRow& drawLantern(const PrayLanternEvent& tower) {
    constexpr int Dark = 3, Burning = 1;  // players read this in text 12023
    return drawLot(qnPrayLanternAwardTable, [&, open = floorInPlay(tower)](const PrayLanternAwardRow& lantern) {
        return lantern.floor > open ? 0 : isLit(tower, lantern.id) ? Burning : Dark;
    });
}

static LanternChoice& wishOf(PrayLanternEvent& tower) {
    auto wish = std::ranges::find(tower.Ultimate.UltimateAwardList, 1, &LanternChoice::Selected);
    need(wish != tower.Ultimate.UltimateAwardList.end());
    return *wish;
}

SERVE(GS_Operate_PrayLanternDraw) {
    need(req.Count == 1 || req.Count == 10);
    PrayLanternEvent& tower = towerOf(player, req.UUID);
    wishOf(tower);
    if (req.Count == 1 && !tower.DailyFree) tower.DailyFree = 1;
    else player.pay(EMoneyType::PrayLanternCoin, req.Count);
    for (int draw = 0; draw < req.Count; ++draw) {
        const PrayLanternAwardRow& lantern = drawLantern(tower);
        if (!isLit(tower, lantern.id)) tower.UnlockList.push_back(lantern.id);
        ack.IdList.push_back(lantern.id);
        player.give({lantern.award});
    }
    int open = floorInPlay(tower);
    for (LanternFloor& floor : tower.TargetList)
        if (floor.Floor < open && floor.State == State::NO) floor.State = State::YES;
    if (open == AllLit && tower.Ultimate.State == State::NO) tower.Ultimate.State = State::YES;
    ack.PrayLanternList = towersOf(player);
}

SERVE(GS_Operate_PrayLanternSelect) {
    LanternUltimate& ultimate = towerOf(player, req.UUID).Ultimate;
    need(ultimate.State != State::END, EErrorCode::AwardTaken);
    for (LanternChoice& wish : ultimate.UltimateAwardList) wish.Selected = 0;
    rowOf(ultimate.UltimateAwardList, req.Index).Selected = 1;
    ack.PrayLanternList = towersOf(player);
}

SERVE(GS_Operate_PrayLanternTarget) {
    auto& floors = towerOf(player, req.UUID).TargetList;
    auto floor = std::ranges::find(floors, req.Floor, &LanternFloor::Floor);
    need(floor != floors.end());
    claimOnce(floor->State);
    player.give({floor->Award});
    ack.PrayLanternList = towersOf(player);
}

SERVE(GS_Operate_PrayLanternUltimate) {
    PrayLanternEvent& tower = towerOf(player, req.UUID);
    claimOnce(tower.Ultimate.State);
    player.give({wishOf(tower).Award});
    ack.PrayLanternList = towersOf(player);
}

AwardList unclaimed(const PrayLanternEvent& tower) {
    AwardList left;
    for (const LanternFloor& floor : tower.TargetList)
        if (floor.State == State::YES) left.push_back(floor.Award);
    for (const LanternChoice& wish : tower.Ultimate.UltimateAwardList)
        if (tower.Ultimate.State == State::YES && wish.Selected) left.push_back(wish.Award);
    return left;
}
