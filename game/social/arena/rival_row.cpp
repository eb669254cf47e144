// Another player, as a row of a contest's list.
#include "game/battle/line_up/player_head.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/formats.h"
#include "game/social/arena/arena_windows.h"
#include "game/social/friends/friend_handler.h"
#include "protocol/player_card.h"
#include "game/common/foundation/message.h"

void showRival(Panel row, RoleBaseInfo role, WithServer server) {
    if (server == WithServer::Yes) role.RoleName = setServerString(role.ServerId) + "  " + role.RoleName;
    auto style = qnPlayerStyleTable.getRecord(role.StyleId);
    row.picture("style", (style ? *style : qnPlayerStyleTable.records().front()).longIcon);
    showPlayer(row, role);
    row.text("power", role.FV);
}

void showPlayerCard(std::int64_t roleId) {
    int kind = g_Self::kFriendHandler->isFriendByRoleId(roleId) ? EFormationTip::Friend : EFormationTip::Stranger;
    send(GS_Formation_TipsInfo_Req{.PlayerId = roleId, .kind = kind});
}
