// Visits to other players' lands.
#include "protocol/homeland.h"
#include "server/common/population.h"
#include "server/homeland/land.h"

// Shows a player's land to others and keeps a list of the host's latest guests, each of them once.
constexpr int RememberedVisitors = 20, FirstVisitors = 4;
static const Kept<std::vector<std::int64_t>> visitors{"HomeVisitors"};  // latest first

static void noteVisit(Player& host, std::int64_t guest) {
    auto& ids = host[visitors];
    // A returning guest moves to the front: with 5, 3, 8, a visit by 8 gives 8, 5, 3.
    std::erase(ids, guest);
    ids.insert(ids.begin(), guest);
    if (ids.size() > RememberedVisitors) ids.pop_back();
}

SERVE(GS_HomelandVisit_Player) {
    Player& host = need(player.world().find(req.PlayerId), EErrorCode::PlayerNotFound);
    // Looking at one's own land isn't a visit, and none are noted for invented hosts.
    if (&host != &player && !isInvented(host.id())) noteVisit(host, player.id());
    ack.RoleBaseInfo = host.read(g_GameData::RoleBaseInfo);
    ack.PlayerHomelandInfo = lookAtLand(host);
}

// Some invented players have already visited when the player first looks.
SERVE(GS_HomelandVisit_VisitorList) {
    if (player.read(visitors).empty())
        for (Player* guest : playersNear(player.world(), player.level(), FirstVisitors)) noteVisit(player, guest->id());
    // Ids whose player can't be found are left out of the answer but stay in the list.
    for (std::int64_t id : player.read(visitors))
        if (Player* guest = player.world().find(id))
            ack.VisitorList.push_back({guest->read(g_GameData::RoleBaseInfo), stateOf(*guest)});
}
