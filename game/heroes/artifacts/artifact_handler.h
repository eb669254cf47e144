// Artifacts, and the bonds that link three of them
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/artifact.h"

EVENT(Event_Artifact_Data_Ack)

// In the same order as getArtifactAttributes
inline constexpr std::array ArtifactAttrType{EAttrType::PhysicAttack, EAttrType::PhysicDefend, EAttrType::MagicAttack,
                                             EAttrType::MagicDefend, EAttrType::HP};

class tzArtifactHandler : public Handler {
public:
    // Null, and level 0, for anything not awakened yet
    const ArtifactEntry* getArtifactInfo(int id) const;
    int getArtifactLevel(int id) const;
    int getFateLevel(int fateId) const;
    std::vector<ArtifactEntry> getMaxLevelArtifactList() const;

    bool canUpgradeOrActive(int id) const;
    bool fateCanUpgrade(int fateId) const;  // or awakened
    bool hasRedPoint() const;               // stars never light it up
};
HANDLER(kArtifactHandler, tzArtifactHandler)

namespace ERedPointType {
inline RedPoint Artifact;
}

inline int nextArtifactLevel(int level) { return std::min(level + 1, getArtifactMaxLevel()); }  // also for bonds
