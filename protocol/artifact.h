// Artifacts, and the fates that three of them share.
#pragma once
#include "protocol/section.h"

struct ArtifactEntry {
    int Id = 0, Level = 1, Star = 0, StarExp = 0;
    FIELDS(ArtifactEntry, Id, Level, Star, StarExp)
};
struct ArtifactFateEntry {
    int FateId = 0, Level = 1;
    FIELDS(ArtifactFateEntry, FateId, Level)
};
struct ArtifactInfo {  // those that are awake
    std::vector<ArtifactEntry> ArtifactList;
    std::vector<ArtifactFateEntry> FateList;
    FIELDS(ArtifactInfo, ArtifactList, FateList)
};

SECTION(::ArtifactInfo, ArtifactInfo)
