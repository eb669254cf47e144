// Artifacts, and the bonds that link three of them
#pragma once
#include "protocol/data_change.h"

// Describes a player's artifacts and bonds, and the messages that awaken or improve them. The
// requests that change something name one artifact or bond by its id. Their answers, like the one
// to the plain data request, all derive from ArtifactsChanged, so the same code can take in the
// new ArtifactInfo whichever request was sent.
struct ArtifactEntry {
    int Id = 0, Level = 1, Star = 0;
    double StarExp = 0;  // towards the next star, from 0 to 1
    FIELDS(ArtifactEntry, Id, Level, Star, StarExp)
};
struct ArtifactFateEntry {
    int FateId = 0, Level = 1;
    FIELDS(ArtifactFateEntry, FateId, Level)
};
struct ArtifactInfo {  // only awakened artifacts and bonds
    // An id that isn't in the list is not awakened yet. A default ArtifactEntry can't stand in for
    // it, since its Level of 1 would look awakened.
    std::vector<ArtifactEntry> ArtifactList;
    std::vector<ArtifactFateEntry> FateList;
    FIELDS(ArtifactInfo, ArtifactList, FateList)
};

SECTION(::ArtifactInfo, ArtifactInfo)

struct ArtifactsChanged : Changed {
    ::ArtifactInfo ArtifactInfo;
    FIELDS_OF(Changed, ArtifactsChanged, ArtifactInfo)
};

struct GS_Artifact_Data_Req {
    FIELDS(GS_Artifact_Data_Req)
};
struct GS_Artifact_Data_Ack : ArtifactsChanged {
    FIELDS_OF(ArtifactsChanged, GS_Artifact_Data_Ack)
};

struct GS_Bag_ArtifactActive_Req {
    int TemplateId = 0;  // the artifact's id, or that of its props
    FIELDS(GS_Bag_ArtifactActive_Req, TemplateId)
};
struct GS_Bag_ArtifactActive_Ack : ArtifactsChanged {
    FIELDS_OF(ArtifactsChanged, GS_Bag_ArtifactActive_Ack)
};

struct GS_Artifact_LevelUpgrade_Req {
    int Id = 0;
    FIELDS(GS_Artifact_LevelUpgrade_Req, Id)
};
struct GS_Artifact_LevelUpgrade_Ack : ArtifactsChanged {
    FIELDS_OF(ArtifactsChanged, GS_Artifact_LevelUpgrade_Ack)
};

struct GS_Artifact_StarUpgrade_Req {
    // Fewer than Count may be used up, so the new Star and StarExp have to be read from the
    // answer.
    int Id = 0, Count = 1;  // Count: star items to use, at most
    FIELDS(GS_Artifact_StarUpgrade_Req, Id, Count)
};
struct GS_Artifact_StarUpgrade_Ack : ArtifactsChanged {
    FIELDS_OF(ArtifactsChanged, GS_Artifact_StarUpgrade_Ack)
};

struct GS_Artifact_FateActive_Req {
    int FateId = 0;
    FIELDS(GS_Artifact_FateActive_Req, FateId)
};
struct GS_Artifact_FateActive_Ack : ArtifactsChanged {
    FIELDS_OF(ArtifactsChanged, GS_Artifact_FateActive_Ack)
};

struct GS_Artifact_FateUpgrade_Req {
    int FateId = 0;
    FIELDS(GS_Artifact_FateUpgrade_Req, FateId)
};
struct GS_Artifact_FateUpgrade_Ack : ArtifactsChanged {
    FIELDS_OF(ArtifactsChanged, GS_Artifact_FateUpgrade_Ack)
};
