/*
 * Lists the servers in pages of ten, with a first tab for those where the player has a role.
 * onShow empties the window and requests the list; when it arrives, refresh copies it, builds the
 * tabs and opens the page of the last server used. showTab picks the servers for a tab, and a tap
 * on one stores its id in g_Login, closes the window and sends Event_Select_Server.
 */
#include "game/entry/login/server_list_wnd.h"

#include "game/common/tables/player_tables.h"
#include "game/common/text/formats.h"
#include "game/common/text/language.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item_icon.h"
#include "game/entry/login/login.h"
#include "protocol/entry_of.h"

constexpr int PageSize = 10;

namespace {
struct StateLook {
    const char *picture, *color, *name;
};
StateLook lookOf(int status) {
    if (status == EServerStatus::Closed) return {"ui/server_closed", "grey.edge", "closed"};
    if (status == EServerStatus::Good) return {"ui/server_good", "green.edge", ""};
    // Any status other than closed and good looks busy, including values unknown here.
    return {"ui/server_busy", "orange.edge", "busy"};
}

class tzServerListWnd : public qnBaseWnd {
public:
    tzServerListWnd() : qnBaseWnd("entry/serverlist") {
        onEvent(Event_Refresh_ServerList, [this] { refresh(); });
        list("pages").view.onTap = [this](int tab) { showTab(tab); };
    }
    void onShow() override {
        show("none", false);
        // Old tabs and rows are removed, so that nothing outdated can be tapped while the new list
        // is on its way.
        list("pages").fill(std::vector<int>(), [](Panel, int) {});
        fillServers({});
        g_Login->reqAreaList();
    }
    // One tab for the player's roles, then the pages from the highest down.
    void refresh() {
        if (!g_Login->areaInfo || g_Login->areaInfo->ServerList.empty()) return;
        // The window needs its own copy, because reqAreaList empties the one in g_Login while
        // these rows are still in use.
        area_ = *g_Login->areaInfo;
        int count = int(area_.ServerList.size());
        // Rounds up: 23 servers make (23 + 9) / 10 = 3 pages.
        pages_ = (count + PageSize - 1) / PageSize;
        std::vector<std::string> titles{getStringTable(10434)};  // "My characters"
        // With 23 servers, the tabs after the first read S21--S23, S11--S20 and S1--S10. So tab 1
        // is page 3, and in general tab = pages_ - page + 1.
        for (int page = pages_; page > 0; --page)
            titles.push_back(format("S%d--S%d", (page - 1) * PageSize + 1, std::min(page * PageSize, count)));
        auto& view = list("pages").view;
        list("pages").fill(titles, [&view](Panel cell, const std::string& title, int tab) {
            cell.text("title", title);
            cell.state("", tab == view.selected() ? "on" : "");
        });
        auto* last = g_Login->getServerById(g_Login->lastServerId);
        // The last server may have gone from the list; the default takes its place. If that is
        // missing too, no tab is opened.
        if (!last) last = g_Login->getServerById(area_.DefaultSid);
        if (!last) return;
        // SortId 15 is on page 14 / 10 + 1 = 2, which with three pages is tab 3 - 2 + 1 = 2.
        // Numbers below 1 count as 1, and one beyond the last page leads to the last tab, the page
        // from S1.
        int page = (std::max(1, last->SortId) - 1) / PageSize + 1;
        showTab(page <= pages_ ? pages_ - page + 1 : pages_);
    }

private:
    void showTab(int tab) {
        auto& all = area_.ServerList;
        list("pages").view.select(tab);
        list("pages").scrollTo(tab);
        std::vector<ServerEntry> shown;
        if (tab == 0) {
            std::ranges::copy_if(all, std::back_inserter(shown),
                                 [this](auto& server) { return roleOn(server.ServerId); });
        } else {
            // With three pages, tab 1 begins at index 20 and tab 3 at 0. Pages are cut by
            // position, so the titles fit only if the list is ordered by SortId, from 1 and
            // without gaps.
            int first = (pages_ - tab) * PageSize;
            shown = {all.begin() + first, all.begin() + std::min<int>(first + PageSize, int(all.size()))};
            // Only the page itself is sorted, highest number first like the tabs.
            std::ranges::stable_sort(shown, std::greater(), &ServerEntry::SortId);
        }
        show("none", shown.empty());
        fillServers(shown);
    }
    void fillServers(const std::vector<ServerEntry>& shown) {
        // The handler keeps a copy of the servers in these rows, as the caller's list is gone by
        // the time of a tap.
        list("servers").view.onTap = [this, shown](int row) { choose(shown[row]); };
        list("servers")
            .fill(shown, [this](Panel row, const ServerEntry& server) { showServer(row, server); })
            .scrollTo(0);
    }
    void choose(const ServerEntry& server) {
        // The id must be set before the event is sent, since the login window reads it when
        // handling the event.
        g_Login->selectServerId = server.ServerId;
        hide();
        Event_Select_Server.send();
    }

    const ServerRoleEntry* roleOn(int server) const {
        auto& roles = area_.RoleList;
        // Gives null if the player has no role there. The pointer leads into area_, so it mustn't
        // be kept beyond the next refresh.
        return entryOf(roles, &ServerRoleEntry::ServerId, server);
    }
    void showServer(Panel row, const ServerEntry& server) const {
        row.state("", server.ServerId == g_Login->selectServerId ? "on" : "");
        row.text("name", "S-" + std::to_string(server.SortId));
        row.part("name").color = paletteColor(lookOf(server.Status).color);
        row.picture("state", lookOf(server.Status).picture);
        row.state("stateName", lookOf(server.Status).name);
        auto* role = roleOn(server.ServerId);
        row.show("role", role);
        // Without a role, the fields below keep their old content, which is hidden together with
        // the role part.
        if (!role) return;
        row.picture("head", getPlayerHeadIconPath(role->HeadId));
        row.picture("frame", qnHeadFrameTable[role->HeadFrameId].icon);
        row.show("flag", role->FlagTid);
        if (role->FlagTid) row.picture("flag", getAwardIconPath(EResourceType::Flag, role->FlagTid));
        row.plainText("roleName", role->RoleName);
        row.text("level", "Lv." + std::to_string(role->Level));
        row.text("power", foramatCurrency(role->FV));
    }

    AreaInfo area_;
    int pages_ = 0;
};
}
const char* serverStatePicture(int status) { return lookOf(status).picture; }
void showServerList() { openWnd<tzServerListWnd>(); }
WINDOW(tzServerListWnd, [] { showServerList(); })
