/*
 * Fills the player's panel from the role data, and fills it again at each Event_Update_BaseInfo,
 * so a new level, name or power appears without reopening the window.
 */
#include "game/city/main_screen/head_panel.h"

#include "game/common/foundation/self_role.h"
#include "game/common/foundation/version.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/set_handler.h"
#include "game/heroes/bag/item_handler.h"

static void refresh(Panel panel) {
    int level = g_Self::getLevel(), vip = g_Self::getVipLevel();
    panel.picture("portrait", getRoundHeadPath(g_Self::getHeadId()));
    panel.picture("frame", qnHeadFrameTable[g_Self::getHeadFrameId()].icon);
    panel.text("name", "Lv." + std::to_string(level) + " " + g_Self::getName());
    panel.text("power", foramatCurrency(g_Self::getFightValue()));
    panel.text("vipLevel", "VIP " + std::to_string(vip));
    panel.show("vip", vip > 0);
    bool last = level >= MAX_ROLE_LEVEL;
    // At the last level the bar is drawn as 1 of 1, which is full, and getExpNeed isn't asked
    // about a level that has no next one.
    panel.bar("exp", last ? 1 : double(g_GameData::RoleCommonInfo->RoleExp), last ? 1 : getExpNeed(level));
}

void showHead(Panel panel) {
    refresh(panel);
    panel.onTap("face", [] { showSetWnd(); });
    panel.badge("rim", ERedPointType::HeadFrame);
    panel.onEvent(Event_Update_BaseInfo, [=] { refresh(panel); });
}
