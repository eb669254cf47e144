// The merge event: the saved board, the targets for its score, and the scores of the player's friends.
#include "game/offers/merge_board/fusion_board.h"
#include "protocol/friends.h"
#include "server/common/world.h"
#include "server/offers/events/events.h"
#include "server/social/ranks.h"

namespace {
struct SavedGame {
    std::string round;  // the event's UUID; a new round begins without a board
    FusionData board;
    std::int64_t bestSince = 0;
    FIELDS(SavedGame, round, board, bestSince)
};
}
static const Kept<SavedGame> savedGame{"FusionGame"};

static FusionEvent& eventOf(Player& player) {
    updateEvents(player);
    auto& event = player[g_GameData::OperateInfo].FusionInfo;
    need(event.has_value(), EErrorCode::NotInOpenTime);
    if (player.read(savedGame).round != event->BaseInfo.UUID) player[savedGame] = {event->BaseInfo.UUID};
    return *event;
}

SERVE(GS_Operate_FusionData) {
    ack.FusionInfo = eventOf(player);
    ack.Data = player.read(savedGame).board;
}

// The best score is one that a board has shown, whatever the client says. After the end of the event the board is still
// saved, but earns nothing.
SERVE(GS_Operate_FusionUpdate) {
    FusionEvent& event = eventOf(player);
    ack.FusionInfo = event;
    if (!req.UUID.empty() && req.UUID != event.BaseInfo.UUID) return;  // sent just as that round ended
    FusionBase& counters = event.FusionBase;
    FusionBoard board;
    need(req.Data.empty() || (board.restore(req.Data) && board.score() == req.Score));
    const int best = std::max(counters.BestScore, req.Data.empty() ? 0 : req.Score);
    counters.BestScore = std::min(req.BestScore, best);
    counters.Score = req.Data.empty() ? std::min(req.Score, best) : req.Score;
    counters.Clean = req.Clean;
    need(arePlausible(counters));

    player[savedGame].board = req.Data;
    counters.HistoryScore = std::max(counters.HistoryScore, counters.BestScore);
    if (isRunning(event) && counters.BestScore > counters.ActScore) {
        counters.ActScore = counters.BestScore;
        player[savedGame].bestSince = serverTime();
        reachTargets(counters.TargetList, counters.ActScore);
    }
    ack.FusionInfo = event;
}

SERVE(GS_Operate_FusionAward) {
    FusionEvent& event = eventOf(player);
    auto& targets = event.FusionBase.TargetList;
    auto target = std::ranges::find(targets, req.Target, &OperateTarget::Target);
    need(target != targets.end());
    claimTarget(player, targets, target->Index);
    ack.FusionInfo = event;
}

static RankData standingOf(const Player& player, const OperateBaseInfo& round) {
    constexpr int Least = 30'000, Step = 990, Steps = 150;  // tapping at random reaches some 80'000
    if (int place = placeOf(player.id()))
        return {.Value = Least + Step * (place * 37 % Steps),
                .RankTm = std::min(round.StartTm + place * Minute, serverTime())};
    auto& event = player.read(g_GameData::OperateInfo).FusionInfo;
    if (!event || event->BaseInfo.StartTm != round.StartTm) return {};
    return {.Value = event->FusionBase.ActScore, .RankTm = player.read(savedGame).bestSince};
}

SERVE(GS_Operate_FusionFriendsRank) {
    const OperateBaseInfo round = eventOf(player).BaseInfo;
    auto enlist = [&](const Player* one) {
        if (RankData standing = one ? standingOf(*one, round) : RankData{}; standing.Value > 0)
            ack.RankList.push_back({one->read(g_GameData::RoleBaseInfo), standing});
    };
    enlist(&player);
    for (auto& other : player.read(g_GameData::FriendsList)) enlist(player.world().find(other.RoleBaseInfo.RoleId));
    putInOrder(ack.RankList);
}
