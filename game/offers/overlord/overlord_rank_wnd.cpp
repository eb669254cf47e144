// Who has come furthest on the track, and what each place wins at the period's end.
#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "game/social/friends/friend_handler.h"

constexpr int Places = 50, Medals = 3;

static void showPlace(Panel cell, const OverlordRankEntry& entry) {
    auto& [role, place] = entry;
    cell.state("", !role.RoleId ? "free" : role.RoleId == g_Self::getPlayerId() ? "own" : "");
    cell.show("medal", place.Rank <= Medals);
    cell.show("rank", place.Rank > Medals);
    if (place.Rank <= Medals) cell.picture("medal", format("rank/%d", place.Rank));
    cell.text("rank", place.Rank);
    auto tier = overlordRankAwards.reached(place.Rank);
    cell.slots("awards").fill(tier ? tier->awardList : AwardList{});
    if (!role.RoleId) return;
    showPlayer(cell.panel("player"), role);
    cell.text("value", place.Value);
    cell.onTap("player", [id = role.RoleId] { showPlayerCard(id); });
}

namespace {
class tzOverlordRankWnd : public qnBaseWnd {
public:
    tzOverlordRankWnd() : qnBaseWnd("offers/overlord_rank") {}
    void refresh() {
        auto places = g_Self::kOverlordHandler->OverlordRankList;
        while (places.size() < Places) places.push_back({.RankData = {int(places.size()) + 1}});
        list("places").fill(places, showPlace).scrollTo(0);
    }
};
}

void showOverlordRankWnd() { openWnd<tzOverlordRankWnd>(); }
WINDOW(tzOverlordRankWnd, [] { send(GS_Overlord_RankList_Req{.open = true}); })
