// The player's profile: the banner, the achievements and the server's clocks
#include "game/city/settings/set_tabs.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/foundation/version.h"
#include "game/common/foundation/web.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/flag_name.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/task_row.h"
#include "game/entry/login/login.h"
#include "game/heroes/bag/item_handler.h"
#include "game/social/guild/legion_windows.h"
#include "game/social/players/looks.h"
#include "protocol/legion.h"
#include "protocol/login.h"
#include "protocol/task.h"

constexpr double FullestBar = 99.9;  // per cent

// Also stores the resource version in g_Login. The first character of curVersion is cut off, so
// "v1.2" is shown as "1.2"; the string must not be empty.
static std::string versionText() {
    g_Login->resVersion = resourceVersion();
    return format("Ver:%s (%s-%s-%s-%s)", g_VersionMgr::curVersion.substr(1), g_Login->resVersion, g_playformType,
                  g_Login->channel, isLanguageZh() ? "zh" : getLanguageKey());
}

static std::string serverClock() {  // date and time of day in UTC
    double now = serverNow();
    return SprintfYYYYMMDD(now - g_ServerZone) + " " + SprintfHHMMSS(now);
}

// Sets up what stays the same for the life of the page; refresh() fills in the data. The taps on
// "toHead" and "toFrame" are left to the window, because they change its tab.
tzSetWnd_Info::tzSetWnd_Info(Panel page) : Panel(page) {
    onTap("rename", showChangeNameWnd);
    onTap("toStyle", showPlayerStyleWnd);
    onTap("like", [] { send(GS_Like_RecordList_Req{}); });
    // The id is read at the tap, and showGuild() hides this button while there is no guild to
    // show.
    onTap("guildInfo", [] { showLegionTips(g_GameData::LegionInfo->LegionId); });
    onTap("toSlogan", [] { showSloganWnd(g_Self::getSloganId()); });
    onTap("community", [] { openCommunity("/community/#/home"); });
    onTap("logout", [] { send(GL_Game_LoginOut_Req{}); });
    badge("toStyle", [] { return g_Self::kItemHandler->hasStyleFirstNotify(); });
    badge("toFrame", [] { return g_Self::kItemHandler->hasHeadFrameFirstNotify(); });
}

// Reads everything anew from the player's global data, so it can be called after any update. The
// role, guild and peerage data must have arrived by then, as their pointers are used unchecked,
// except for the guild's details.
void tzSetWnd_Info::refresh() const {
    const RoleBaseInfo& role = *g_GameData::RoleBaseInfo;
    showBanner(*this, role.StyleId, role.HeadId, role.HeadFrameId);
    setFlagAndName(panel("who"), role.RoleName, role.FlagTid);
    part<qnHeroAvatar>("figure").refresh(role.AvatarId);
    panel("toHead").picture("icon", getPlayerHeadIconPath(role.HeadId));
    panel("toFrame").picture("icon", qnHeadFrameTable[role.HeadFrameId].icon);
    // The button for the community is left out while g_TSCheck is set.
    show("community", !g_TSCheck);
    text("version", versionText());
    text("likes", g_Self::state().selfLikeCount);
    text("vip", "VIP%d", role.VipLevel);
    text("fv", foramatCurrency(role.FV));
    text("playerId", role.RoleId);
    text("server", setServerString(role.ServerId));
    text("slogan", qnSloganTable[role.SloganId].desc);
    // The peerage id leads to one table row, which gives both the name and the color it is shown
    // in.
    auto& title = qnPeerageTable[g_GameData::PeerageInfo->BaseInfo.PeerageId];
    text("peerage", title.name);
    quality("peerage", title.colorQuality);
    showLevel();
    showGuild();
    // The callback holds a copy of the panel instead of a pointer to this page. Just these two
    // texts change with time, so the rest of the page is not rebuilt each second.
    everySecond("clocks", [page = Panel(*this)] {
        page.text("refreshIn", g_Self::kTimeHandler->getRefreshLeftTime());
        page.text("clock", serverClock());
    });
}

// Below the last level the text reads like "30/120" and the bar gets both numbers. At
// MAX_ROLE_LEVEL there is no next level to reach: the text shows the experience alone, and the bar
// gets a need of 0 in place of the table's value.
void tzSetWnd_Info::showLevel() const {
    int level = g_Self::getLevel(), need = getExpNeed(level);
    auto exp = g_GameData::RoleCommonInfo->RoleExp;
    bool last = level >= MAX_ROLE_LEVEL;
    text("roleLevel", last ? "MAX Lv.%d" : "Lv.%d", level);
    text("expText", last ? "exp:%d" : "%d/%d", exp, need);
    showCappedBar(*this, "exp", double(exp), last ? 0 : need, FullestBar);
}

void tzSetWnd_Info::showGuild() const {
    // The guild's id can be there without its details, and the name is in the details. Until both
    // are present the page shows "None" and hides the button.
    bool known = g_GameData::LegionInfo->LegionId > 0 && g_GameData::LegionDetail;
    plainText("guild", known ? g_GameData::LegionDetail->LegionBaseInfo.LegionName : getStringTable(10296));  // "None"
    show("guildInfo", known);
}
