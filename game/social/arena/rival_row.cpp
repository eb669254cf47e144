// Another player as a row in a contest's list.
#include "game/battle/line_up/player_head.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/formats.h"
#include "game/social/arena/arena_windows.h"

// Fills the row from its own copy of the role, so the server can be put in front of RoleName
// without changing the caller's data. An unknown style takes the first record's picture.
void showRival(Panel row, RoleBaseInfo role, WithServer server) {
    if (server == WithServer::Yes) role.RoleName = setServerString(role.ServerId) + "  " + role.RoleName;
    auto style = qnPlayerStyleTable.getRecord(role.StyleId);
    row.picture("style", (style ? *style : qnPlayerStyleTable.records().front()).longIcon);
    showPlayer(row, role);
    row.text("power", role.FV);
}
