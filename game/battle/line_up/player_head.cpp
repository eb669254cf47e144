/*
 * Fills a player's portrait, frame, level and flagged name from the role data.
 */
#include "game/battle/line_up/player_head.h"

#include "game/common/tables/player_tables.h"
#include "game/common/window/flag_name.h"
#include "game/common/window/item_icon.h"

void showPlayerHead(Panel place, const RoleBaseInfo& role) {
    place.show("head", role.HeadId);
    // With a HeadId of 0 the portrait stays hidden and no path is built for it; the frame is set
    // all the same.
    if (role.HeadId) place.picture("head", getRoundHeadPath(role.HeadId));
    place.picture("frame", qnHeadFrameTable[role.HeadFrameId].icon);
}

void showPlayer(Panel place, const RoleBaseInfo& role) {
    showPlayerHead(place, role);
    place.text("level", "Lv.%d", role.Level);
    setFlagAndName(place, role.RoleName, role.FlagTid);
}
