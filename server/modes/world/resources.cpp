// The resource nodes of a player's map. An invented player holds each until driven out.
#include "engine/base/random.h"
#include "game/common/tables/player_tables.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/heroes/line_up.h"
#include "server/modes/world/world.h"

// Keeps the resource nodes, from their first holder to the player's conquest. HoldTm decides whose
// a node is: zero means the invented player in Holder, any other value the player. drawNode makes
// a node when the fog lifts and again at a refresh, nodeOf finds it for the requests, and holderOf
// says whose line-up defends it. A won fight sets HoldTm and pays at once. The choice of a rival
// by level also serves the riders among the events.
std::int64_t pickRival(Player& player, int level) {
    auto near = playersNear(player.world(), level, 1);
    need(!near.empty(), EErrorCode::PlayerNotFound);
    return near.front()->id();
}

// Holders are as strong as the first chapter after their area's fog has lifted.
static NodeRes drawNode(Player& player, int nodeId) {
    auto& area = qnWorldMapAreaTable[qnWorldMapNodeTable[nodeId].aid];
    const Player& holder = *player.world().find(pickRival(player, qnDungeonChapterTable[area.dungeonId + 1].roleLvl));
    auto& role = holder.read(g_GameData::RoleBaseInfo);
    // Each row has the same chance: with 5 rows the index runs from 0 to 4.
    auto& mine = *std::next(qnWorldResTable.begin(), random(0, int(qnWorldResTable.size()) - 1));
    // HoldTm and RefreshTm are left at their defaults, so the new holder is the invented player.
    return {.NodeId = nodeId, .ResId = mine.id, .Holder = role, .SloganId = role.SloganId};
}

void settleNode(Player& player, int nodeId) {
    player[g_GameData::WorldInfo].ResList.push_back(drawNode(player, nodeId));
}

static NodeRes& nodeOf(Player& player, std::int64_t nodeId) {
    auto& nodes = player[g_GameData::WorldInfo].ResList;
    auto node = std::ranges::find(nodes, nodeId, &NodeRes::NodeId);
    need(node != nodes.end());
    // The player's own details may have changed since the win, so they are renewed at each look.
    if (node->HoldTm) node->Holder = player.read(g_GameData::RoleBaseInfo);
    return *node;
}

// For a held node the player's current line-up is used, not one from the time of the win.
static const Player& holderOf(Player& player, const NodeRes& node) {
    return node.HoldTm ? player : need(player.world().find(node.Holder.RoleId), EErrorCode::PlayerNotFound);
}

SERVE(GS_WorldRes_NodeData) {
    ack.NodeRes = nodeOf(player, req.NodeId);
    ack.DefendList = lineUpOf(holderOf(player, ack.NodeRes)).HeroList;
}

SERVE(GS_WorldRes_FightStart) {
    auto& node = nodeOf(player, req.NodeId);
    need(!node.HoldTm, EErrorCode::OwnedAlready);
    ack.NodeId = node.NodeId;
    ack.BattleInfo = openBattle(player, {.type = EFuncType::WorldRes,
                                         .subject = node.NodeId,
                                         .enemy = {teamOf(holderOf(player, node))},
                                         .cost = {kWorldBaseTable->fightCost}});
}

// One yield is ready for the winner.
SERVE_RESULT(GS_WorldRes_FightResult, EFuncType::WorldRes) {
    auto& node = nodeOf(player, battle.subject);
    did(player, ETaskType::WorldFight);
    if (battle.won()) {
        node.HoldTm = serverTime();
        // nodeOf didn't fill this in, because HoldTm was still zero when it ran.
        node.Holder = player.read(g_GameData::RoleBaseInfo);
        node.SloganId = node.Holder.SloganId;
        ack.AwardList = {qnWorldResTable[node.ResId].outRes};
        player.give(ack.AwardList, false);
    }
    ack.NodeRes = node;
}

SERVE(GS_WorldRes_Refresh) {
    auto& node = nodeOf(player, req.NodeId);
    need(node.RefreshTm <= serverTime(), EErrorCode::Cooling);
    player.pay({kWorldBaseTable->refreshCost});
    // Replaces the whole record, HoldTm included, so a node the player held goes to an invented
    // holder again. The new RefreshTm must therefore be set after it.
    node = drawNode(player, node.NodeId);
    node.RefreshTm = serverTime() + kWorldBaseTable->refreshCD;
    ack.NodeRes = node;
    ack.DefendList = lineUpOf(holderOf(player, node)).HeroList;
}

SERVE(GS_WorldRes_ClearRefreshCD) {
    auto& node = nodeOf(player, req.NodeId);
    // Costs nothing once the wait is over.
    if (node.RefreshTm > serverTime()) player.pay({kWorldBaseTable->clearCost});
    node.RefreshTm = 0;
    ack.NodeRes = node;
}

SERVE(GS_WorldRes_SloganId) {
    auto& node = nodeOf(player, req.NodeId);
    need(node.HoldTm > 0, EErrorCode::NotOwned);
    // The id comes from the client, so the row found must carry that very id.
    need(qnSloganTable[req.SloganId].id == req.SloganId);
    node.SloganId = req.SloganId;
    ack.NodeRes = node;
}
