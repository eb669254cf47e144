// The arena's state, its messages, and the course of its fights.
#include "game/social/arena/arena_handler.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/results/results.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/red_point.h"
#include "game/social/arena/arena_windows.h"
#include "protocol/line_up.h"

using g_Self::kArenaHandler;

void qnArenaHandler::updateArenaInfo(const std::optional<ArenaInfo>& info, bool keepOld) {
    if (!info) return warning("invalid ArenaInfo");
    // The old ranks must be saved before the new info overwrites them. From rank 120 to 95,
    // oldRank becomes 120. Without keepOld they stay as the last fight left them, so an ordinary
    // update doesn't spoil the comparison.
    if (keepOld && g_GameData::ArenaInfo) {
        oldRank = g_GameData::ArenaInfo->Rank;
        oldBestRank = g_GameData::ArenaInfo->BestRank;
    }
    g_GameData::ArenaInfo.edit() = *info;
    Event_Update_ArenaInfo.send();
}

void qnArenaHandler::updateArenaPlayerList(std::optional<std::vector<ArenaPlayerInfo>> players) {
    if (!players) return warning("invalid PlayerList");
    PlayerList = std::move(*players);
    // Rank 1 comes first. The event follows the sorting, so listeners get the list in order.
    std::ranges::sort(PlayerList, {}, &ArenaPlayerInfo::Rank);
    Event_Update_ArenaCombatList.send();
}

void qnArenaHandler::updateRecordListData(std::optional<std::vector<ArenaFightRecord>> records) {
    if (!records) return warning("invalid recordList");
    // Records of the same time keep the order in which they came. No event is sent here; the
    // message handler below does that.
    std::ranges::stable_sort(*records, std::greater(), &ArenaFightRecord::RecordTm);
    RecordList = std::move(records);
}

bool qnArenaHandler::hasRedPoint() const {
    // The lock is tested first, so ArenaInfo isn't read while the arena is locked.
    return !isLockNoTip(EFuncType::Arena) && (hasArenaCanFight() || recordNotify);
}

int getArenaDailyAward(int rank) {
    // A rank of 0 or less is no place at all and isn't looked up; a rank without a tier gives
    // null. Both end as 0.
    auto tier = rank > 0 ? arenaDailyAwards.from(rank) : nullptr;
    return tier ? tier->rankMoney : 0;
}

RED_POINT(Arena) { return kArenaHandler->hasRedPoint(); }
// The link only asks for the data. `open` stays with the request, and the window is shown when its
// answer comes.
LINK(arena) { send(GS_Arena_Data_Req{.open = true}); }

// ---- Messages

constexpr auto putArena = [](auto& ack) { kArenaHandler->updateArenaInfo(ack.ArenaInfo); };

SYNC(GS_Arena_Data)
ON_ACK(GS_Arena_Data, putArena, [](auto&, auto& req) {
    // Requests without `open` just update the data, with no window popping up.
    if (req.open) showArenaWnd();
})

SYNC(GS_Arena_CombatList)
ON_ACK(GS_Arena_CombatList, putArena, [](auto& ack) { kArenaHandler->updateArenaPlayerList(ack.PlayerList); })

ON_ACK(GS_Arena_BuyCombat, putArena, change)
ON_ACK(GS_Arena_SaoDang, putArena, change)

SYNC(GS_Arena_RecordList)
ON_ACK(
    GS_Arena_RecordList,
    [](auto& ack) {
        // The flag is set before the event goes out: a record window that is listening clears it
        // again as it shows the list. Otherwise it stays and keeps the red point on.
        kArenaHandler->recordNotify = true;
        kArenaHandler->updateRecordListData(ack.RecordList);
    },
    Event_GS_Arena_RecordList_Ack)

ON_ACK(GS_Arena_BattleResult, [](auto& ack) { showComBalanceDataWnd(ack.ResultInfo); })

// ---- A fight

ON_ACK(GS_Arena_FightPreview, PUT(EnemyTeam), [](auto& ack) {
    // The enemy team is stored before the line-up opens. The event comes last because the arena
    // guide waits for it and then points at a button of that window.
    showEmbattleNormal(COMBAT_TYPE_ARENA, ack.PlayerId, ack.Rank);
    Event_GS_Arena_FightPreview_Ack.send(ack.PlayerId, ack.Rank);
})

static void startFight(const Fight& fight) { send(GS_Arena_FightStart_Req{fight.param1, int(fight.param2)}); }
BATTLE_MODE(arena, {COMBAT_TYPE_ARENA}, {.fight = startFight})

ON_ACK(GS_Arena_FightStart, [](auto& ack) { enterBattle(ack, COMBAT_TYPE_ARENA); })

static const ResultRoute route({COMBAT_TYPE_ARENA}, Event_Arena_FightResult_Ack, showBalance,
                               [](const GS_Arena_FightStart_Ack& start, const BattleResult& result) {
                                   // The opponent and rank are taken from the start answer, so the
                                   // result is reported for the fight that was really started.
                                   return GS_Arena_FightResult_Req{start.PlayerId, start.Rank, result};
                               });

static void takeResult(const GS_Arena_FightResult_Ack& ack) {
    // An unchanged FightCount means that this result has been taken before, so this must be read
    // before the update. Say rank 120 with count 7 becomes 95 with count 8, and oldRank 120. If
    // the same answer comes again, 8 equals 8, keepOld is false, and oldRank stays 120 instead of
    // becoming 95.
    bool isRepeated = ack.ArenaInfo && ack.ArenaInfo->FightCount == g_GameData::ArenaInfo->FightCount;
    kArenaHandler->updateArenaInfo(ack.ArenaInfo, !isRepeated);
    // An answer without awards empties the list, so those of an earlier fight don't show up again.
    kArenaHandler->AwardList = ack.AwardList.value_or(AwardList{});
    applyChange(ack, Awards::Hidden);
}
// takeResult comes first, so that the steps after it find the new ranks and awards in place.
ON_ACK(GS_Arena_FightResult, takeResult, balance, Event_Arena_FightResult_Ack)
