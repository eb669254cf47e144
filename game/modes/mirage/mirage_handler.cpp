/*
 * Keeps the mirage's season, map and heroes as the server sends them, and derives from them where
 * the player may step and what he may claim. Opening the mirage sends a request; the answer is
 * stored by keep, then change and the update event follow, and the window opens last. Most other
 * answers take the same path without the window. A battle goes from preview to line-up, start and
 * result, with the node's index passed along to tell the server which node was fought for.
 */
#include "game/modes/mirage/mirage_handler.h"

#include "engine/base/at_start.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/red_point.h"
#include "game/modes/mirage/mirage_wnds.h"
#include "protocol/entry_of.h"

static auto& mirage = g_Self::kMirageHandler;

qnMirageHandler::qnMirageHandler()
    : EventTeam({.slotsAfterReset = LineUpSlots,
                 .formationChanged = Event_Update_MirageFormation,
                 .sendLayout = [](std::vector<int> slots) { send(GS_Mirage_SetLayout_Req{std::move(slots)}); }},
                FirstFormation) {
    // A layout the server refuses is taken back here. An accepted one returns through
    // updateServerFormation.
    listeners_.on(Event_Failed<GS_Mirage_SetLayout_Req>, [this] { takeBack(); });
}

bool qnMirageHandler::hasMirageNewTag() const { return !isLockNoTip(EFuncType::Mirage) && read.hasUnread(); }

bool qnMirageHandler::hasRedPoint() const {
    auto& season = *g_GameData::MirageBaseInfo;
    // A locked mirage or one without an end time shows no dot, whatever else holds.
    if (isLockNoTip(EFuncType::Mirage) || !season.RestTm) return false;
    if (haveRedPoint) return true;
    double left = secondsUntil(season.RestTm);
    // A reminder for the last day of a season not yet passed: with an hour left it lights up, with
    // two days left it doesn't. The check for more than 0 leaves out a season that has ended.
    if (season.Pass != ETrueORFalse::True && left > 0 && left < SecondsOfADay) return true;
    return std::ranges::any_of(std::array{1, 2, 3}, [this](int layer) { return canClaim(layer); });
}
RED_POINT(Mirage) { return mirage->hasRedPoint(); }

void qnMirageHandler::updateMirageInfoData(MirageInfo info) {
    MirageMapInfo = std::move(info.MirageMapInfo);
    // The server sends row, then column, while the rest of the code reads column, then row. The
    // swap must happen exactly once for each map received, so new maps have to come in through
    // this method.
    for (auto& node : MirageMapInfo.MapInfo) std::swap(node.XY[0], node.XY[1]);
    g_GameData::MirageBaseInfo.edit() = std::move(info.MirageBaseInfo);
}

// Null if no node has this index. currentNode passes that on, so its callers have to check.
const MirageNode* qnMirageHandler::getDataByIndex(int index) const {
    return entryOf(MirageMapInfo.MapInfo, &MirageNode::Index, index);
}

// From column 3 in row 2, the next steps are columns 2 and 4 in row 3. Straight up doesn't count,
// and without a current node nothing does.
bool qnMirageHandler::isNextStep(const MirageNode& node) const {
    auto here = currentNode();
    return here && node.XY[1] == here->XY[1] + 1 && std::abs(node.XY[0] - here->XY[0]) == 1;
}

bool qnMirageHandler::layerAwardGet(int layer) const {
    return std::ranges::count(g_GameData::MirageBaseInfo->LayerAward, layer);
}

bool qnMirageHandler::canClaim(int layer) const {
    return isLayerDone(*g_GameData::MirageBaseInfo, layer) && !layerAwardGet(layer);
}

// ---- Messages

static constexpr auto keep = [](auto& ack) {
    // An answer may carry either part, both or neither; what is absent stays as it was. Both are
    // moved out of the answer, so steps after keep must read them from the handler.
    if (ack.MirageInfo) mirage->updateMirageInfoData(std::move(*ack.MirageInfo));
    if (ack.MirageHeroList) mirage->heroList = std::move(*ack.MirageHeroList);
};

LINK(mirage) { send(GS_Mirage_Data_Req{}); }
// The slots are set up after keep, when the new heroes are in place, and before the window that
// shows them opens.
ON_ACK(GS_Mirage_Data, keep, change, Event_Update_MirageInfo, [] { mirage->initSlots(); }, showMirageWnd)
ON_ACK(GS_Mirage_ChooseHero, keep, change, Event_Update_MirageInfo)
ON_ACK(GS_Mirage_SetLayout, [](auto& ack) { mirage->updateServerFormation(ack.SelfTeam); })
ON_ACK(GS_Mirage_Revive, keep, change, Event_Update_MirageInfo)
ON_ACK(GS_Mirage_LayerAward, keep, change, Event_Update_MirageInfo)

ON_ACK(GS_Mirage_EventBuff, keep, change, Event_Update_MirageInfo)
ON_ACK(GS_Mirage_RefreshBuff, keep, change, Event_MirageRefreshBuff_Ack)
ON_ACK(GS_Mirage_EventBox, keep, change, Event_Update_MirageInfo)
ON_ACK(GS_Mirage_EventPortal, keep, change, Event_MirageEventPortal_Ack)
ON_ACK(GS_Mirage_EventSpring, keep, change, Event_Update_MirageInfo)
ON_ACK(GS_Mirage_EventAltar, keep, change, Event_Update_MirageInfo,
       [](auto& ack) { showMirageAltarWnd(ack.RecoverHero); })
ON_ACK(GS_Mirage_EventBarrack, showMirageBarrackWnd)
ON_ACK(GS_Mirage_ChooseBarrackHero, keep, change, Event_Update_MirageInfo)

// ---- Around the battle

ON_ACK(GS_Mirage_FightPreview, [](auto& ack) {
    mirage->updateServerFormation(ack.SelfTeam);
    // Stored twice: in the shared game data, and in the handler as part of the event team.
    g_GameData::EnemyTeam.edit() = mirage->enemyTeam = ack.EnemyTeam;
    showMirageEmbattleWnd(ack.Index);
})
ON_ACK(GS_Mirage_FightStart, [](auto& ack) {
    // If the last battle can't be left, nothing of this answer is applied and no new battle
    // begins.
    if (!leaveLastBattle()) return;
    change(ack);
    enterBattle(ack, COMBAT_TYPE_MIRAGE);
})
ON_ACK(GS_Mirage_FightResult, keep, changeQuietly, balance, Event_MirageFightResult_Ack)

static const ResultRoute route({COMBAT_TYPE_MIRAGE}, Event_MirageFightResult_Ack, showMirageBalanceWnd,
                               [](const GS_Mirage_FightStart_Ack& start, const BattleResult& result) {
                                   // The node's index comes from the answer that started the
                                   // battle, not from where the player stands now.
                                   return GS_Mirage_FightResult_Req{{start.Index}, result};
                               });
// A function is registered, so the carried heroes are read when they are needed and not at program
// start.
static const AtStart carries([] { carriedHeroes()[COMBAT_TYPE_MIRAGE] = [] { return mirage->carried(); }; });

// For the general line-up and win windows, in case a mirage battle goes through them.
BATTLE_MODE(mirage, {COMBAT_TYPE_MIRAGE},
            {.fight = [](const Fight& fight) { send(GS_Mirage_FightStart_Req{{int(fight.param1)}}); },
             .closed = [] { send(GS_Mirage_Data_Req{}); }})
