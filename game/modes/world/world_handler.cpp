/*
 * Works out dungeon progress, fog, stored gains and node contents anew at each call, so nothing
 * here has to be kept in step when a new WorldInfo arrives. The current level and chapter come
 * from progress(), and the questions about gains rest on gains() and getIdleTime().
 * updateWorldNodeRes() is the one method here that writes, and it announces this with
 * Event_Update_WorldRes. It also checks that WorldInfo exists; the other readers need it loaded.
 */
#include "game/modes/world/world_handler.h"

#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "protocol/entry_of.h"

static int passLevel() { return g_GameData::WorldInfo->DungeonInfo.PassLevel; }
static bool gains() { return !isLockNoTip(EFuncType::World) && passLevel() > 0; }

DungeonProgress qnWorldHandler::progress() const {
    return dungeonProgress(g_GameData::WorldInfo->DungeonInfo, g_Self::getLevel());
}

// The first test guards the lookup: a PassLevel of 0 means that no level is passed yet, so there
// is no row to ask for a chapter.
bool qnWorldHandler::getCurLevelIsMax() const {
    return passLevel() && passLevel() == getMaxDungeonLevelId(qnDungeonLevelTable[passLevel()].chapterId);
}

// Compares with the chapter of the current level: while the player is in chapter 3, chapters 1 and
// 2 are passed and 3 is not.
bool qnWorldHandler::isChapterPass(int chapterId) const {
    return chapterId < qnDungeonLevelTable[getCurLevelId()].chapterId;
}

bool qnWorldHandler::getChapterIsOpen(int chapterId) const {
    auto chapter = qnDungeonChapterTable.getRecord(chapterId);
    return chapter && chapter->roleLvl <= g_Self::getLevel();
}

// PlayerList may hold an entry for the player too. If the player stands on this level, that entry
// is dropped and a new one with the current RoleBaseInfo goes to the end, so the player appears
// once.
std::vector<DungeonPlayer> qnWorldHandler::getDungeonPlayers(int levelId) const {
    bool standsHere = passLevel() == levelId;
    std::vector<DungeonPlayer> players;
    for (auto& other : PlayerList)
        if (other.LevelId == levelId && !(standsHere && other.RoleBaseInfo.RoleId == g_Self::getPlayerId()))
            players.push_back(other);
    if (standsHere) players.push_back({levelId, *g_GameData::RoleBaseInfo});
    return players;
}

bool qnWorldHandler::isAreaOpenById(int areaId) const {
    return std::ranges::count(g_GameData::WorldInfo->AreaList, areaId);
}

// Takes the smallest required chapter above PassChapter: with 3 passed and areas that need 2, 5
// and 8 the result is 5. NoChapter comes back when no area is left, so real chapter ids have to
// stay below 100.
int qnWorldHandler::getNextOpenNeedDungeonId() const {
    int next = NoChapter;
    for (auto& area : qnWorldMapAreaTable)
        if (area.dungeonId > g_GameData::WorldInfo->DungeonInfo.PassChapter) next = std::min(next, area.dungeonId);
    return next;
}

const WorldMapAreaRow* qnWorldHandler::isNeedOpenFog() const {
    for (auto& area : qnWorldMapAreaTable)
        if (!isAreaOpenById(area.id) && progress().liftsFogOf(area)) return &area;
    return nullptr;
}

// The lower bound keeps the time from going negative if GainTm lies ahead of the server's clock;
// the upper one stops the store at MostIdleTime. The result is 0 while the world is locked or no
// level is passed.
std::int64_t qnWorldHandler::getIdleTime() const {
    return gains() ? std::clamp<std::int64_t>(serverSecond() - g_GameData::WorldInfo->IdleInfo.GainTm, 0, MostIdleTime)
                   : 0;
}
bool qnWorldHandler::canGain() const { return getIdleTime() > LeastIdleTime; }
bool qnWorldHandler::hasDungeonFastGainNotify() const { return gains() && !g_GameData::WorldInfo->IdleInfo.FastGain; }
RED_POINT(World) { return g_Self::kWorldHandler->hasRedPoint(); }

const NodeRes* qnWorldHandler::getResInfoByNodeId(int nodeId) const {
    return entryOf(g_GameData::WorldInfo->ResList, &NodeRes::NodeId, nodeId);
}

// Replaces a node that is already listed and ignores an unknown one, though the event is sent in
// both cases. The new entry goes to the end, so neither positions nor pointers from
// getResInfoByNodeId() may be kept across this call.
void qnWorldHandler::updateWorldNodeRes(const NodeRes& node) {
    if (!g_GameData::WorldInfo) return;
    auto& nodes = g_GameData::WorldInfo.edit().ResList;
    if (auto old = std::ranges::find(nodes, node.NodeId, &NodeRes::NodeId); old != nodes.end()) {
        nodes.erase(old);
        nodes.push_back(node);
    }
    Event_Update_WorldRes.send();
}

// The first live event found wins, and further kinds are skipped. A node that is merely in
// PrepareList gives a SiteEvent of kind Prepare with EndTm 0, which differs from the empty result
// for a node without any event.
std::optional<SiteEvent> qnWorldHandler::getEventInfoByNodeId(int nodeId) const {
    std::optional<SiteEvent> found;
    forEachKind(g_GameData::WorldInfo->EventInfo, [&](auto& list, int kind) {
        if (auto* event = found ? nullptr : liveEvent(list, nodeId, serverNow())) found = {kind, event->EndTm};
    });
    if (!found && std::ranges::count(g_GameData::WorldInfo->EventInfo.PrepareList, nodeId)) return SiteEvent{};
    return found;
}
