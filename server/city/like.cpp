// Likes belong to whoever gets them, and he may not be there: they have a file of their own.
#include "protocol/like.h"

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "game/common/tables/common_tables.h"
#include "server/common/players.h"
#include "server/common/serve.h"

constexpr int DailyLikes = 5;

namespace {
// One entry for each player who is liked, with one record for each player who likes him.
struct Liked {
    std::int64_t PlayerId = 0;
    std::vector<LikeRecord> RecordList;
    FIELDS(Liked, PlayerId, RecordList)
    std::int64_t total() const {
        std::int64_t sum = 0;
        for (auto& record : RecordList) sum += record.LikeCount;
        return sum;
    }
};
}
static std::string likesFile() { return userPath("server/likes.json"); }
static std::vector<Liked> readLikes() { return fromJson<std::vector<Liked>>(readFile(likesFile()).value_or("[]")); }
// Adds an empty entry for a player who has none. The two requests that only read never write the
// file, so there it just yields a total of 0 or an empty list. The reference points into `all`,
// and adding another entry may invalidate it.
static Liked& likesOf(std::vector<Liked>& all, std::int64_t player) {
    auto found = std::ranges::find(all, player, &Liked::PlayerId);
    return found != all.end() ? *found : all.emplace_back(Liked{player, {}});
}

NEW_DAY(likes) { player.common().DailyLike = DailyLikes; }

SERVE(GS_Like_TotalCount) {
    auto all = readLikes();
    ack.Total = likesOf(all, req.PlayerId).total();
}

SERVE(GS_Like_RecordList) {
    auto all = readLikes();
    ack.RecordList = likesOf(all, player[g_GameData::RoleBaseInfo].RoleId).RecordList;
}

SERVE(GS_Like_Click) {
    const RoleBaseInfo& role = player[g_GameData::RoleBaseInfo];
    RoleCommonInfo& common = player[g_GameData::RoleCommonInfo];
    // Nobody can like himself.
    need(req.PlayerId > 0 && req.PlayerId != role.RoleId);
    need(role.Level >= gameCommonTable->like.levelLimit, EErrorCode::LevelTooLow);
    need(common.DailyLike > 0, EErrorCode::NoAttempts);
    --common.DailyLike;

    // The whole file is read, changed and written back, so the new count only lasts once writeFile
    // has run.
    auto all = readLikes();
    Liked& liked = likesOf(all, req.PlayerId);
    auto record = std::ranges::find(liked.RecordList, role.RoleId, [](auto& by) { return by.RoleBaseInfo.RoleId; });
    // The first like inserts a blank record at the end. Later ones raise the count of the same
    // record and refresh the giver's details and time.
    if (record == liked.RecordList.end()) record = liked.RecordList.insert(record, LikeRecord{});
    *record = {role, record->LikeCount + 1, std::int64_t(os_timenow())};
    writeFile(likesFile(), toJson(all));
    ack = {common, liked.total()};
}
