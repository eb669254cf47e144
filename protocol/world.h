// The world map: its dungeon, and what the heroes gain there while the player is away.
#pragma once
#include "protocol/section.h"

struct DungeonInfo {
    int PassChapter = 0, PassLevel = 0;  // the last ones passed
    FIELDS(DungeonInfo, PassChapter, PassLevel)
};
struct IdleInfo {
    std::int64_t GainTm = 0;  // when it was last collected
    int FastGain = 0;         // 0: today's free one waits
    FIELDS(IdleInfo, GainTm, FastGain)
};
struct WorldInfo {
    ::DungeonInfo DungeonInfo;
    ::IdleInfo IdleInfo;
    FIELDS(WorldInfo, DungeonInfo, IdleInfo)
};

SECTION(::WorldInfo, WorldInfo)
