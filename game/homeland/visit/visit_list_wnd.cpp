/*
 * Lists players from four sources, one to a tab, and asks to visit the one tapped. Selecting a tab
 * sends its request if that is still needed and at once shows what is already held; when an answer
 * arrives, an event redraws the selected tab. The lists themselves live outside the window, which
 * remembers only which tabs have been asked for. A tap on a row just sends the visit request and
 * doesn't open the land.
 */
#include "game/homeland/visit/visit_list_wnd.h"

#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/openers.h"
#include "game/homeland/state/home_handler.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/guild/legion_handler.h"

namespace {

// The values are positions: they must match the order of the names given to `tabs`, and they index
// `isFirsts`.
struct EHomeVisitTab {
    static constexpr int Friend = 0, Legion = 1, Visitor = 2, Random = 3;
};

void showNeighbour(Panel row, const FriendsDetail& player) {
    const RoleBaseInfo& role = player.RoleBaseInfo;
    bool online = player.RoleStateInfo.State == ERoleState::Online;
    row.picture("card", qnPlayerStyleTable[role.StyleId].longIcon);
    showPlayer(row, role);
    row.text("power", role.FV);
    row.state("", online ? "online" : "");
    // Kept from going negative, should the login time lie ahead of the server clock as known here.
    double away = std::max<double>(0, serverSecond() - player.RoleStateInfo.LoginTm);
    row.text("seen", online ? getStringTable(10206) : getPassTimeShort(away));  // "Online"
    // `role` is a reference into `player`, and the capture copies what it refers to, since the tap
    // comes after this call has ended.
    row.onTap("go", [role] { send(GS_HomelandVisit_Player_Req{role.RoleId, role.ServerId}); });
    row.onTap("card", [id = role.RoleId] { showPlayerCard(id); });
}

class tzHomeLandVisitListWnd : public qnBaseWnd {
public:
    tzHomeLandVisitListWnd() : qnBaseWnd("homeland/visit_list", {.retain = Retain::Lv3, .outside = ""}) {
        tabs({"friends", "guild", "visitors", "anybody"}, [this](int tab) { onTabButtons(tab); });
        // An answer for another tab does no more than redraw the present list, because
        // `refreshSelect` reads by the selected tab and not by the event.
        for (auto* event :
             {&Event_FriendsReferesh, &Event_GuildNeighbours, &Event_Homeland_VisitorList_Ack, &Event_FriendRecommend})
            onEvent(*event, [this] { refreshSelect(); });
    }

    void refresh() {
        bool friends = !isLockNoTip(EFuncType::Friends), guild = !isLockNoTip(EFuncType::Legion);
        show("friends", friends);
        show("guild", guild);
        // Picks the first tab that is unlocked. The visitors' tab has no lock here, so there is
        // one to fall back on.
        selectTab(friends ? EHomeVisitTab::Friend : guild ? EHomeVisitTab::Legion : EHomeVisitTab::Visitor);
    }

private:
    // Each list is requested only once, except for the random one.
    void onTabButtons(int tab) {
        // `ask` stands left of `&&`, so it also runs for the random tab, whose flag then stays
        // false and lets the next selection ask again. A guild request that returns false is
        // likewise repeated the next time.
        if (!isFirsts[tab]) isFirsts[tab] = ask(tab) && tab != EHomeVisitTab::Random;
        refreshSelect();
        list("players").scrollTo(0);
    }

    static bool ask(int tab) {
        if (tab == EHomeVisitTab::Legion) return askGuildNeighbours();
        if (tab == EHomeVisitTab::Friend) send(GS_Friends_List_Req{});
        else if (tab == EHomeVisitTab::Visitor) send(GS_HomelandVisit_VisitorList_Req{});
        else send(GS_Friends_Recommend_Req{});
        return true;
    }

    // Returns a copy, so the caller can move it into the list while the shared data stay whole.
    std::vector<FriendsDetail> getResultList() const {
        switch (selectedTab()) {
            case EHomeVisitTab::Friend: return *g_GameData::FriendsList;
            case EHomeVisitTab::Legion: return guildNeighbours();
            case EHomeVisitTab::Visitor: return home->visitorList;
            default: return *g_GameData::FriendsRecommendList;
        }
    }

    void refreshSelect() {
        auto players = getResultList();
        say("title", selectedTab() == EHomeVisitTab::Visitor ? 13183 : 13182);  // "Visitors", "Neighbours"
        // Must be read before the next line moves `players` away.
        show("empty", players.empty());
        list("players").fill(std::move(players), showNeighbour);
    }

    std::array<bool, 4> isFirsts{};
};

}

void showHomeLandVisitListWnd() { openWnd<tzHomeLandVisitListWnd>(); }
WINDOW(tzHomeLandVisitListWnd, [] { showHomeLandVisitListWnd(); })
