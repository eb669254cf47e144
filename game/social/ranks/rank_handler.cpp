/*
 * Stores the server's answers about rankings and works out which awards can be claimed. Answers
 * are stored before a window opens or an event goes out, because the windows read from the stores.
 * The claim check compares the top list with the awards already gained, and serves both the red
 * point and g_rankNotice.
 */
#include "game/social/ranks/rank_handler.h"

#include "engine/base/at_start.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/red_point.h"
#include "game/heroes/souls/soul_handler.h"

LINK(rank) { send(GS_Rank_Top_Req{.open = true}); }

ON_ACK(GS_Rank_Top, PUT(RankTopList), [](auto&, auto& req) {
    if (req.open) showRankWnd();
    else Event_Update_Rank.send();
})
ON_ACK(GS_Rank_List, [](auto& ack, auto& req) {
    g_Self::kRankHandler->updateRankList(ack);
    if (req.open) showRankListWnd(ack.RankType);
})
ON_ACK(GS_Rank_ReachAward, showRankAwardWnd)
ON_ACK(GS_Rank_Award, PUT(RankAwardInfo), change, Event_RankAward_Ack)

int getRankFunction(int rankType) {
    // Rankings without a feature of their own, such as FV or Force, depend on the lock of the
    // rankings themselves.
    switch (rankType) {
        case ERankType::Arena: return EFuncType::Arena;
        case ERankType::WorldDungeon: return EFuncType::World;
        case ERankType::Pata: return EFuncType::Pata;
        case ERankType::HeroSoul: return EFuncType::HeroSoul;
        default: return EFuncType::Rank;
    }
}

void qnRankHandler::updateRankList(GS_Rank_List_Ack ack) {
    rankList[ack.RankType] = std::move(ack.RankList);
    selfRank[ack.RankType] = ack.SelfRank;
    // Sent after both maps are set, since listeners read the list and the own place together.
    Event_Update_Rank.send();
}

const RankDetail* qnRankHandler::getFirstPlayer(int rankType) const {
    // The lowest possible value lets any PassValue through.
    return getFirstPlayerByType(rankType, std::numeric_limits<std::int64_t>::min());
}

const RankDetail* qnRankHandler::getFirstPlayerByType(int rankType, std::int64_t value) const {
    // The first match decides: a PassValue of 50 is enough for 50 but not for 60. The result
    // points into RankTopList, so don't keep it once that list is replaced.
    for (const RankTop& top : *g_GameData::RankTopList)
        if (top.RankType == rankType && top.PassValue >= value) return top.RankDetail ? &*top.RankDetail : nullptr;
    return nullptr;
}

bool qnRankHandler::isGainByTypeAndId(int rankType, int awardId) const {
    return g_GameData::RankAwardInfo->isGained(rankType, awardId);
}

bool qnRankHandler::hasRankAwardNotifyByType(int rankType) const {
    // Either lock silences the notice: that of the rankings, or that of the feature behind this
    // one.
    if (isLockNoTip(EFuncType::Rank) || isLockNoTip(getRankFunction(rankType))) return false;
    return std::ranges::any_of(rankAwardsOf[rankType], [&](const RankAwardRow* row) {
        // Claimable means not yet gained and reached by the ranking's first player.
        return !isGainByTypeAndId(rankType, row->id) && getFirstPlayerByType(rankType, row->value);
    });
}

bool qnRankHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::RankTopList,
                               [this](auto& top) { return hasRankAwardNotifyByType(top.RankType); });
}

RED_POINT(Rank) { return g_Self::kRankHandler->hasRedPoint(); }
static const AtStart marksRankings([] {
    // The handler is looked up at each call, not when this is set at the start.
    g_rankNotice = [](int rankType) { return g_Self::kRankHandler->hasRankAwardNotifyByType(rankType); };
});
