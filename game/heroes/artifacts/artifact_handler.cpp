/*
 * Answers what the player owns and may raise among artifacts and bonds, reading
 * g_GameData::ArtifactInfo on each call and keeping no copy. The acknowledgements below put new
 * data there and raise Event_Artifact_Data_Ack, on which the windows refresh. The red point joins
 * the checks for single artifacts and for bonds.
 */
#include "game/heroes/artifacts/artifact_handler.h"

#include "game/common/foundation/message.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/heroes/growth/growth_parts.h"

ON_ACK(GS_Artifact_Data, PUT(ArtifactInfo), Event_Artifact_Data_Ack)
ON_ACK(GS_Bag_ArtifactActive, change, PUT(ArtifactInfo), Event_Artifact_Data_Ack)
ON_ACK(GS_Artifact_LevelUpgrade, change, PUT(ArtifactInfo), Event_Artifact_Data_Ack)
ON_ACK(GS_Artifact_StarUpgrade, change, PUT(ArtifactInfo), Event_Artifact_Data_Ack)
ON_ACK(GS_Artifact_FateActive, change, PUT(ArtifactInfo), Event_Artifact_Data_Ack)
ON_ACK(GS_Artifact_FateUpgrade, change, PUT(ArtifactInfo), Event_Artifact_Data_Ack)

const ArtifactEntry* tzArtifactHandler::getArtifactInfo(int id) const {
    for (auto& artifact : g_GameData::ArtifactInfo->ArtifactList)
        if (artifact.Id == id) return &artifact;
    return nullptr;
}

int tzArtifactHandler::getArtifactLevel(int id) const {
    auto own = getArtifactInfo(id);
    return own ? own->Level : 0;
}

int tzArtifactHandler::getFateLevel(int fateId) const {
    for (auto& fate : g_GameData::ArtifactInfo->FateList)
        if (fate.FateId == fateId) return fate.Level;
    return 0;
}

std::vector<ArtifactEntry> tzArtifactHandler::getMaxLevelArtifactList() const {
    // This is a copy, so erasing from it leaves the player's own list whole.
    auto artifacts = g_GameData::ArtifactInfo->ArtifactList;
    std::erase_if(artifacts, [](auto& artifact) { return artifact.Level != getArtifactMaxLevel(); });
    return artifacts;
}

bool tzArtifactHandler::canUpgradeOrActive(int id) const {
    auto row = qnArtifactTable.getRecord(id);
    int level = getArtifactLevel(id);
    // Level 0 stands for not awakened, so level + 1 asks for the costs of level 1 and one check
    // serves both awakening and upgrading. The row must be tested before it is dereferenced.
    return row && level < getArtifactMaxLevel() && ownsAll(getArtifactCosts(*row, level + 1));
}

bool tzArtifactHandler::fateCanUpgrade(int fateId) const {
    auto row = qnArtifactFateTable.getRecord(fateId);
    int level = getFateLevel(fateId);
    // A bond at level 3 can rise only when each artifact in its set is at level 4 or more.
    return row && level < getArtifactMaxLevel() &&
           std::ranges::all_of(row->setList, [&](int id) { return getArtifactLevel(id) > level; });
}

bool tzArtifactHandler::hasRedPoint() const {
    if (isLockNoTip(EFuncType::Artifact) || !g_VersionMgr::isOpen_Artifact()) return false;
    return std::ranges::any_of(qnArtifactFateTable, [this](auto& fate) {
        return fateCanUpgrade(fate.id) ||
               std::ranges::any_of(fate.setList, [this](int id) { return canUpgradeOrActive(id); });
    });
}
RED_POINT(Artifact) { return g_Self::kArtifactHandler->hasRedPoint(); }
