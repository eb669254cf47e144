// Artifacts are woken, and gain levels and stars. A fate is limited by the weakest of its three.
#include "game/common/tables/relic_tables.h"
#include "protocol/artifact.h"
#include "protocol/entry_of.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"

// Requests that reach the artifacts through here, also by way of findArtifact() or findFate(), are
// refused until the player has the function.
static ArtifactInfo& artifactsOf(Player& player) {
    needFunction(player, EFuncType::Artifact);
    return player[g_GameData::ArtifactInfo];
}
// Null if the player doesn't own the artifact; callers turn that into a refusal, or rely on it
// when they wake one.
static ArtifactEntry* findArtifact(Player& player, int id) {
    return entryOf(artifactsOf(player).ArtifactList, &ArtifactEntry::Id, id);
}
static ArtifactFateEntry* findFate(Player& player, int id) {
    return entryOf(artifactsOf(player).FateList, &ArtifactFateEntry::FateId, id);
}

// The level is the one to be reached, so waking an artifact pays for level 1.
static void payLevel(Player& player, const ArtifactRow& artifact, int level) {
    need(level <= getArtifactMaxLevel(), EErrorCode::MaxLevel);
    player.pay(getArtifactCosts(artifact, level));
}

// Each artifact in the fate's setList must be owned and have at least this level. With artifacts
// of levels 5, 3 and 4, a fate can't get beyond 3.
static void needFateLevel(Player& player, int fateId, int level) {
    need(level <= getArtifactMaxLevel(), EErrorCode::MaxLevel);
    for (int id : need(qnArtifactFateTable.getRecord(fateId)).setList)
        need(need(findArtifact(player, id), EErrorCode::NotOwned).Level >= level, EErrorCode::ArtifactLevelTooLow);
}

// Reads the data without artifactsOf(), so the answer doesn't depend on the function being open.
SERVE(GS_Artifact_Data) { ack.ArtifactInfo = player.read(g_GameData::ArtifactInfo); }

SERVE(GS_Bag_ArtifactActive) {
    // The request may carry the artifact's own id or its propsId; the first row that matches
    // either is taken.
    auto row = std::ranges::find_if(
        qnArtifactTable, [&](auto& each) { return each.id == req.TemplateId || each.propsId == req.TemplateId; });
    need(row != qnArtifactTable.end());
    need(!findArtifact(player, row->id), EErrorCode::OwnedAlready);
    // Paying comes before the entry is added, so a refusal here ends the request with the artifact
    // still asleep.
    payLevel(player, *row, 1);
    artifactsOf(player).ArtifactList.push_back({.Id = row->id});
    ack.ArtifactInfo = artifactsOf(player);
}

SERVE(GS_Artifact_LevelUpgrade) {
    ArtifactEntry& artifact = need(findArtifact(player, req.Id), EErrorCode::NotOwned);
    payLevel(player, qnArtifactTable[artifact.Id], ++artifact.Level);
    ack.ArtifactInfo = artifactsOf(player);
}

// Each star takes ten more items than the one before. Items that the gauge has no room for stay in the bag.
SERVE(GS_Artifact_StarUpgrade) {
    constexpr int ItemsPerStar = 10;
    ArtifactEntry& artifact = need(findArtifact(player, req.Id), EErrorCode::NotOwned);
    need(artifact.Star < getArtifactMaxStar(), EErrorCode::MaxLevel);
    need(artifact.Level >= qnArtifactStarTable[artifact.Star].unlockLvl, EErrorCode::ArtifactLevelTooLow);
    // StarExp is a fraction of the gauge and is turned back into whole items: at star 2 the gauge
    // takes 30, and 0.4 means 12. Rounding is needed because the stored fraction may lie just
    // below the exact value, and cutting it off would lose an item.
    int full = ItemsPerStar * (artifact.Star + 1), filled = int(std::lround(artifact.StarExp * full));
    // With 12 of 30 filled, a request for 25 spends 18 and leaves 7 in the bag.
    int spent = std::min(req.Count, full - filled);
    player.pay({{EResourceType::Item, ArtifactStarItem, spent}});
    filled += spent;
    if (filled == full) ++artifact.Star;
    // A full gauge leaves a remainder of 0, so the new star begins empty; 17 of 30 is stored as 17
    // / 30. Here full is still the size of the old star's gauge.
    artifact.StarExp = double(filled % full) / full;
    ack.ArtifactInfo = artifactsOf(player);
}

SERVE(GS_Artifact_FateActive) {
    need(!findFate(player, req.FateId), EErrorCode::OwnedAlready);
    // Nothing is paid for a fate. The levels of its artifacts are the condition, and the artifacts
    // keep them.
    needFateLevel(player, req.FateId, 1);
    artifactsOf(player).FateList.push_back({.FateId = req.FateId});
    ack.ArtifactInfo = artifactsOf(player);
}

SERVE(GS_Artifact_FateUpgrade) {
    ArtifactFateEntry& fate = need(findFate(player, req.FateId), EErrorCode::NotOwned);
    needFateLevel(player, req.FateId, ++fate.Level);
    ack.ArtifactInfo = artifactsOf(player);
}

// The first fate is under way; the others are still asleep.
RICH_ROLE(artifacts) {
    player[g_GameData::ArtifactInfo] = {.ArtifactList = {{.Id = 1, .Level = 24, .Star = 2, .StarExp = 0.4},
                                                         {.Id = 2, .Level = 9, .Star = 1},
                                                         {.Id = 3, .Level = 4}},
                                        .FateList = {{.FateId = 1, .Level = 3}}};
}
