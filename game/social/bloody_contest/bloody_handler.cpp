// The contest's state, and its messages.
#include "game/social/bloody_contest/bloody_handler.h"

#include "game/battle/results/battle_figures.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/social/bloody_contest/bloody_windows.h"

using g_Self::kBloodyHandler;

// Stores the server's reports on the contest and connects its messages to the windows. In the
// lists of steps for an answer, state is updated ahead of the event or window that shows it; the
// other way round, old data would be drawn. Attacks and the red point aren't stored but worked out
// on request from that state and the server clock. A fight goes from its start answer into battle
// and comes back through the result route.
constexpr int LeastRoleLevel = 25;

void qnBloodyHandler::updateBloodyInfoData(const std::optional<BloodyInfo>& info) {
    // A report without data leaves the last state in place.
    if (!info) return warning("invalid BloodyInfo");
    g_GameData::BloodyBaseInfo.edit() = info->BloodyBaseInfo;
    BloodyTeamInfo = info->BloodyTeamInfo;
    EnemyTeamInfo = info->EnemyTeamInfo;
    BloodyShopInfo = info->BloodyShopInfo;
}

// Places count from 1 and Layout from 0, so swapping 2 and 5 swaps entries 1 and 4. at() throws
// for a place out of range. The team kept here stays unchanged until the server's answer replaces
// it.
void qnBloodyHandler::exchange(int from, int to) const {
    GS_Bloody_SetLayout_Req request;
    for (int place = 1; place <= BloodyPlaces; ++place)
        if (auto hero = BloodyTeamInfo.at(place)) request.Layout[place - 1] = hero->TemplateId;
    std::swap(request.Layout.at(from - 1), request.Layout.at(to - 1));
    if (from != to) send(request);
}

qnBloodyHandler::Attacks qnBloodyHandler::attacks() const {
    auto& contest = bloodyContest();
    const double period = kBloodyBaseTable->attack.recover;
    // Without a restore time or a period there is nothing to add, so the server's number stands.
    if (!contest.AttackRecover || period <= 0) return {contest.AttackNum};
    Attacks now{contest.AttackNum, secondsUntil(contest.AttackRecover)};
    // Adds one attack for each period gone by. With 2 of 5 attacks, a period of 3600 and a restore
    // time 4000 seconds ago, nextIn goes from -4000 to -400 to 3200, and left ends at 4.
    for (; now.left < contest.AttackMax && now.nextIn <= 0; now.nextIn += period) ++now.left;
    // At the maximum nothing more is restored, so nextIn goes back to 0.
    return now.left < contest.AttackMax ? now : Attacks{now.left};
}

bool qnBloodyHandler::isBloodyShow() const {
    return !isLockNoTip(EFuncType::Bloody) && g_Self::getLevel() >= LeastRoleLevel &&
           isNowBetween(bloodyContest().StartTm, bloodyContest().EndTm);
}

bool qnBloodyHandler::hasRedPoint() const {
    auto& contest = bloodyContest();
    // The contest can still be visible after SettleTm, but the season is settled then, so it no
    // longer calls for attention.
    if (!isBloodyShow() || double(contest.SettleTm) <= serverNow()) return false;
    return haveRedPoint || (attacks().left > 0 && contest.WinBest <= BloodyPassWins);
}

RED_POINT(Bloody) { return kBloodyHandler->hasRedPoint(); }
LINK(bloody) { send(GS_Bloody_Data_Req{}); }

// ---- The season

constexpr auto update = [](auto& ack) { kBloodyHandler->updateBloodyInfoData(ack.BloodyInfo); };

ON_ACK(
    GS_Bloody_Data, update, [](auto& ack) { kBloodyHandler->SelfRank = ack.SelfRank; }, Event_BloodyData_Ack,
    showBloodyEnterWnd)
ON_ACK(GS_Bloody_LevelStart, update, Event_BloodyLevelStart_Ack, showBloodyMainWnd)
ON_ACK(GS_Bloody_AttackBuy, update, change, Event_BloodyMain__Ack)
ON_ACK(GS_Bloody_PassLevelAward, update, change, Event_BloodyPassLevelAward_Ack)
ON_ACK(GS_Bloody_RankList, [](auto& ack) { kBloodyHandler->RankList = ack.RankList; }, showBloodyRankWnd)
ON_ACK(GS_Bloody_PlayerTeam, [](auto& ack) { showBloodyInfoWnd(ack.BloodyTeamInfo); })

// ---- The shop and the team

ON_ACK(GS_Bloody_ShopRefresh, update, Event_BloodyMain__Ack)
ON_ACK(GS_Bloody_ShopSlotActive, update, change, Event_BloodyMain__Ack)
ON_ACK(GS_Bloody_ShopItemLock, update, Event_BloodyShopItemLock__Ack)
ON_ACK(GS_Bloody_ShopItemUnlock, update, Event_BloodyShopItemLock__Ack)
ON_ACK(GS_Bloody_ShopHeroBuy, update, toast(10678), Event_BloodyMain__Ack)  // "Bought!"
ON_ACK(GS_Bloody_ShopAbilityBuy, update, Event_BloodyMain__Ack)
ON_ACK(GS_Bloody_HeroSale, update, Event_BloodyMain__Ack)
ON_ACK(GS_Bloody_SetLayout, update, Event_Bloody_FightLayout_Ack)

static const OnAck<GS_Bloody_HeroTips_Ack, NoRequest> onHeroTips{
    [](auto& ack) { showTipHeroWnd(asHero(ack.HeroDetail), false, 1); }};

// ---- A fight

ON_ACK(GS_Bloody_FightStart, [](auto& ack) {
    // Checked before anything is stored: if the last battle can't be left, the whole answer is
    // dropped.
    if (!leaveLastBattle()) return;
    change(ack);
    update(ack);
    // Kept aside here because the answer to the result will overwrite Shiel.
    kBloodyHandler->lastShiel = bloodyContest().Shiel;
    enterBattle(ack, COMBAT_TYPE_BLOODY);
})

static const ResultRoute route({COMBAT_TYPE_BLOODY}, Event_BloodyFightResult_Ack, showBloodyBalance,
                               [](const GS_Bloody_FightStart_Ack& start, const BattleResult& result) {
                                   return GS_Bloody_FightResult_Req{start.PlayerId, result};
                               });

// Stands first in the list below, so the food won is known before balance runs.
static void keepFood(const GS_Bloody_FightResult_Ack& ack) { kBloodyHandler->SettleFood = ack.SettleFood; }
ON_ACK(GS_Bloody_FightResult, keepFood, update, changeQuietly, balance, Event_BloodyFightResult_Ack)
