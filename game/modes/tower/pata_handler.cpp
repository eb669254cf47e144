/*
 * Holds what the server tells about the tower and sends the requests that move the climb on.
 * Answers first replace the stored state and then raise events, from which the windows redraw.
 * Winning a floor and climbing to it are two steps: the result sets Pass, and goForward then asks
 * for the climb, which raises the level. The tables at the end tie the tower into the shared
 * battle flow, which calls goForward when the player leaves a fight or goes on to the next.
 */
#include "game/modes/tower/pata_handler.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/social/ranks/rank_handler.h"

static auto& tower = g_Self::kPataHandler;

qnPataHandler::qnPataHandler() {
    listeners_.on(Event_GS_Pata_Forward_Ack, [this] { isForwarding_ = false; });
    // A failed request must release isForwarding_ too, or goForward would not send again. The wish
    // to fight on is dropped with it; after a success it stays set for the window to use up.
    listeners_.on(Event_Failed<GS_Pata_Forward_Req>, [this](auto&, int) { isForwarding_ = goonFight = false; });
}

std::vector<PataPlayer> qnPataHandler::getPlayers(int floor) const {
    // Works on a copy, because PlayerList serves all floors.
    auto there = PlayerList;
    std::erase_if(there,
                  [=](auto& one) { return one.LevelId != floor || one.RoleBaseInfo.RoleId == g_Self::getPlayerId(); });
    return there;
}

bool qnPataHandler::hasRedPoint() const {
    return !isLockNoTip(EFuncType::Pata) &&
           (g_GameData::PataInfo->left() > 0 || g_Self::kRankHandler->hasRankAwardNotifyByType(ERankType::Pata));
}
RED_POINT(Pata) { return tower->hasRedPoint(); }

void qnPataHandler::goForward(bool fightOn) {
    if (g_GameData::PataInfo->Pass != ECommonState::YES) return;  // no floor has been won since the last climb
    // Only ever switched on here: goForward(true) followed by goForward(false) before the answer
    // still leads to the next fight.
    goonFight |= fightOn;
    if (!std::exchange(isForwarding_, true)) send(GS_Pata_Forward_Req{});
}

// ---- Messages

static constexpr auto climb = [](auto& ack) {
    g_GameData::PataInfo.edit() = ack.PataInfo;
    tower->NpcInfo = ack.NpcInfo;
};

LINK(pata) { send(GS_Pata_Data_Req{}); }
ON_ACK(GS_Pata_Data, climb, change, showPataWnd, Event_Update_Pata)
ON_ACK(GS_Pata_PlayerList, [](auto& ack) { tower->PlayerList = std::move(ack.PlayerList); }, Event_Update_PataPlay)
ON_ACK(GS_Pata_FightPreview, PUT(EnemyTeam), [](auto& ack) { Event_GS_Pata_FightPreview_Ack.send(ack.Level); })
ON_ACK(GS_Pata_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_PATA); })
ON_ACK(GS_Pata_FightResult, climb, changeQuietly, balance, Event_GS_Pata_FightResult_Ack)
ON_ACK(GS_Pata_Forward, climb, change, Event_GS_Pata_Forward_Ack)
ON_ACK(GS_Pata_AwardLevel, climb, [](auto& ack) {
    applyChange(ack, Awards::Hidden);
    // An answer without awards sends an empty list, so the window still gets its event and can
    // play the climb.
    Event_GS_Pata_AwardLevel_Req.send(ack.AwardList.value_or(AwardList{}));
})
ON_ACK(GS_Pata_SaoDang, PUT(PataInfo), change, Event_Update_Pata)
ON_ACK(GS_Pata_BuyCombat, PUT(PataInfo), change, Event_GS_Pata_BuyCombat_Ack)

// ---- Around the battle

static const ResultRoute route({COMBAT_TYPE_PATA}, Event_GS_Pata_FightResult_Ack, showBalance,
                               [](const GS_Pata_FightStart_Ack& start, const BattleResult& result) {
                                   return GS_Pata_FightResult_Req{start.Level, result};
                               });

static WinProgress wayToNextBox() {
    // The floor just won is Level + 1, as the climb has not been made yet, so the next one is
    // Level + 2. At level 4, if 10 is the next chest floor, this gives 6 and 10, and false because
    // the chest is not on the very next floor. The search relies on isBoxLayer holding for some
    // floor from there on.
    int next = g_GameData::PataInfo->Level + 2, box = next;
    while (!isBoxLayer(box)) ++box;
    return {getStringTable(11194, next, box), box == next};  // "Next floor: %d · Next chest: %d"
}

BATTLE_MODE(tower, {COMBAT_TYPE_PATA},
            {.fight = [](const Fight&) { send(GS_Pata_FightStart_Req{}); },
             .progress = wayToNextBox,
             .next = [] { tower->goForward(true); },
             .closed = [] { tower->goForward(false); }})
