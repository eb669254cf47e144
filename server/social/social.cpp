// What the player has to do with others: friends, mail, his guild, contests and rankings.
#include "engine/base/clock.h"
#include "game/common/tables/contest_tables.h"
#include "protocol/arena.h"
#include "protocol/friends.h"
#include "protocol/legion.h"
#include "protocol/mail.h"
#include "protocol/rank.h"
#include "server/common/players.h"
#include "server/common/serve.h"

SERVE(GS_Friends_List) { ack.FriendsList = player[g_GameData::FriendsList]; }
SERVE(GS_Friends_ApplyList) { ack.ApplyList = player[g_GameData::FriendsApplyList]; }
SERVE(GS_Mail_GetList) { ack.MailList = player[g_GameData::MailList]; }
SERVE(GS_Legion_Data) { ack = {player[g_GameData::LegionInfo], player[g_GameData::LegionDetail]}; }
SERVE(GS_Arena_Data) { ack.ArenaInfo = player[g_GameData::ArenaInfo]; }
SERVE(GS_Rank_Top) {  // nobody here is ahead of him
    ack.RankTopList = {{ERankType::RoleLevel, player.role().Level}, {ERankType::FV, player.role().FV}};
}

NEW_DAY(arena) { player[g_GameData::ArenaInfo] = {.DailyCount = kArenaBaseTable->dailyCombatNum}; }

static FriendsDetail neighbour(int id, std::string name, int hero) {
    return {
        {.RoleId = id, .RoleName = std::move(name), .Level = 40 + id, .AvatarId = hero, .HeadId = hero, .SloganId = id}};
}
RICH_ROLE(social) {
    player[g_GameData::FriendsList] = {neighbour(1, "Marigold", 1011), neighbour(2, "Tobias", 1012)};
    player[g_GameData::FriendsApplyList] = {neighbour(3, "Juniper", 1013)};
    player[g_GameData::FriendsRecommendList] = {neighbour(4, "Oswin", 1101), neighbour(5, "Linnea", 1003)};
    player[g_GameData::MailList] = {{.ReadState = 1},
                                    {.ReadState = 1, .AwardList = {{EResourceType::Money, EMoneyType::Diamond, 100}}}};
    player[g_GameData::LegionInfo].LegionId = 1;
    player[g_GameData::LegionDetail].LegionBaseInfo.Level = 5;
    auto now = std::int64_t(os_timenow());
    player[g_GameData::GradeRaceInfo] = {.OpenInfo = {now - 86400, now + 20 * 86400},
                                         .SelfInfo = {.SelectNum = 2, .SelectMax = 5, .TargetAward = {4}},
                                         .AchieveInfo = {4}};
}
