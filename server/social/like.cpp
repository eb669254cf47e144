// Likes are kept with the player who gets them, online or not.
#include "protocol/like.h"

#include "game/common/tables/common_tables.h"
#include "server/common/calendar.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/serve.h"
#include "server/common/world.h"

constexpr int DailyLikes = 5;

static const Kept<std::vector<LikeRecord>> likes{"Likes"};

static std::int64_t totalLikes(const Player& player) {
    std::int64_t sum = 0;
    for (auto& record : player.read(likes)) sum += record.LikeCount;
    return sum;
}

// Keeps one record per admirer. A repeated like raises its count and renews the admirer's data and
// the time.
static void addLike(Player& liked, const RoleBaseInfo& admirer) {
    auto& records = liked[likes];
    auto record = std::ranges::find(records, admirer.RoleId, [](auto& by) { return by.RoleBaseInfo.RoleId; });
    // Inserting may move the records, so the iterator is taken anew from insert(). The fresh
    // record starts the count for the line below.
    if (record == records.end()) record = records.insert(record, LikeRecord{});
    *record = {admirer, record->LikeCount + 1, serverTime()};
}

// From the second day on, an invented player of a similar level likes the player each day.
static const Kept<bool> isKnown{"KnownToOthers"};
NEW_DAY(likes) {
    player.common().DailyLike = DailyLikes;
    // The exchange returns false on a player's first new day, which ends the rule there, and true
    // from then on.
    if (isInvented(player.id()) || !std::exchange(player[isKnown], true)) return;
    // A beginner's admirer is looked for around levelLimit, the level from which GS_Like_Click
    // lets players like others.
    int level = std::max(player.level(), gameCommonTable->like.levelLimit);
    for (Player* other : playersNear(player.world(), level, 1)) addLike(player, other->read(g_GameData::RoleBaseInfo));
}

RICH_ROLE(likes) {
    // Gives counts of 1, 2 and 3, dated 121, 640 and 903 minutes ago.
    for (int count = 0; int place : {121, 640, 903})
        player[likes].push_back({player.world().find(inventedId(place))->read(g_GameData::RoleBaseInfo), ++count,
                                 serverTime() - place * Minute});
}

SERVE(GS_Like_TotalCount) {
    // For an unknown player the total is left at its default instead of failing.
    if (Player* asked = player.world().find(req.PlayerId)) ack.Total = totalLikes(*asked);
}

SERVE(GS_Like_RecordList) { ack.RecordList = player.read(likes); }

SERVE(GS_Like_Click) {
    const RoleBaseInfo& role = player[g_GameData::RoleBaseInfo];
    RoleCommonInfo& common = player[g_GameData::RoleCommonInfo];
    need(req.PlayerId != role.RoleId);
    Player& liked = need(player.world().find(req.PlayerId), EErrorCode::PlayerNotFound);
    need(role.Level >= gameCommonTable->like.levelLimit, EErrorCode::LevelTooLow);
    need(common.DailyLike > 0, EErrorCode::NoAttempts);
    // Taken off only after all checks, so a refused like doesn't use up one of the day's.
    --common.DailyLike;
    addLike(liked, role);
    ack = {common, totalLikes(liked)};
}
