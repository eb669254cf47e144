// What the player has to do with others: friends, mail, his guild, contests and rankings.
#include "protocol/friends.h"
#include "protocol/legion.h"
#include "protocol/mail.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/serve.h"

SERVE(GS_Friends_List) { ack.FriendsList = player[g_GameData::FriendsList]; }
SERVE(GS_Friends_ApplyList) { ack.ApplyList = player[g_GameData::FriendsApplyList]; }
SERVE(GS_Mail_GetList) { ack.MailList = player[g_GameData::MailList]; }
SERVE(GS_Legion_Data) { ack = {player[g_GameData::LegionInfo], player[g_GameData::LegionDetail]}; }

RICH_ROLE(social) {
    auto at = [&](int place) {
        return FriendsDetail{player.world().find(inventedId(place))->read(g_GameData::RoleBaseInfo)};
    };
    player[g_GameData::FriendsList] = {at(121), at(640)};
    player[g_GameData::FriendsApplyList] = {at(903)};
    player[g_GameData::FriendsRecommendList] = {at(77), at(1205)};
    sendMail(player, {.templateId = EMailTemplate::PreRegistration});
    sendMail(player,
             {.templateId = EMailTemplate::Reservation, .awards = {{EResourceType::Money, EMoneyType::Diamond, 100}}});
    for (MailInfo& mail : player[g_GameData::MailList]) mail.ReadState = 1;
    player[g_GameData::LegionInfo].LegionId = 1;
    player[g_GameData::LegionDetail].LegionBaseInfo.Level = 5;
}
