// The claw machine. The client names the hero it has caught. Every coin in the machine brings fragments of that hero,
// and perhaps a piece of the set.
#include "game/common/foundation/any_of.h"
#include "protocol/event_games.h"
#include "server/common/lottery.h"
#include "server/offers/events/events.h"

constexpr int PiecePercent = 20;  // players read this in text 11957

static CatcherEvent& machineOf(Player& player, const GivenId& uuid) {
    return runningEvent(player, &OperateInfo::LimitTimeCatcherList, uuid);
}
static auto machinesOf(const Player& player) { return player.read(g_GameData::OperateInfo).LimitTimeCatcherList; }

SERVE(GS_Operate_LimitTimeCatcherCoin) {
    CatcherEvent& machine = machineOf(player, req.UUID);
    need(req.Count <= MostCatcherCoins - machine.CoinCount, EErrorCode::LimitReached);
    player.pay(EMoneyType::CatcherCoin, req.Count);
    machine.CoinCount += req.Count;
    ack.LimitTimeCatcherList = machinesOf(player);
}

static std::vector<CatcherPiece> dropPieces(CatcherEvent& machine, int coins) {
    std::vector<CatcherPiece> drops;
    if (machine.AwardState == ECommonState::YES || machine.TargetList.empty()) return drops;
    std::map<int, int> found;
    for (int coin = 0; coin < coins; ++coin) {
        if (random(1, 100) > PiecePercent) continue;
        CatcherPiece& piece = anyOf(machine.TargetList);
        ++piece.Count;
        ++found[piece.Id];
    }
    for (auto [id, count] : found) drops.push_back({id, count});
    return drops;
}

SERVE(GS_Operate_LimitTimeCatcherGrab) {
    CatcherEvent& machine = machineOf(player, req.UUID);
    need(std::ranges::count(machine.HeroList, req.HeroTid) > 0);
    need(machine.CoinCount > 0, EErrorCode::MoneyNotEnough);
    int coins = std::exchange(machine.CoinCount, 0);
    player.give(EResourceType::HeroFrag, req.HeroTid, coins * machine.FragPerCoin);
    ack.DropList = dropPieces(machine, coins);
    ack.LimitTimeCatcherList = machinesOf(player);
}

static bool isSetFull(const CatcherEvent& machine) {
    return !std::ranges::count(machine.TargetList, 0, &CatcherPiece::Count);
}

SERVE(GS_Operate_LimitTimeCatcherAward) {
    CatcherEvent& machine = machineOf(player, req.UUID);
    need(machine.AwardState == ECommonState::NO, EErrorCode::AwardTaken);
    need(isSetFull(machine), EErrorCode::TargetNotReached);
    machine.AwardState = ECommonState::YES;
    player.give(machine.AwardList);
    ack.LimitTimeCatcherList = machinesOf(player);
}

AwardList unclaimed(const CatcherEvent& machine) {
    AwardList left;
    if (machine.CoinCount) left.push_back({EResourceType::Money, EMoneyType::CatcherCoin, machine.CoinCount});
    if (machine.AwardState == ECommonState::NO && isSetFull(machine))
        std::ranges::copy(machine.AwardList, std::back_inserter(left));
    return left;
}
