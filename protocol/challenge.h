// Adventures besides the campaign: its elite levels, the trial bosses and the mirage
#pragma once
#include "protocol/section.h"

struct ETrialType {
    static constexpr int RoundKill = 1, RoundLive = 2, ImageFight = 3, GoldFarming = 4;
};

struct ForceEliteChapter {
    int ForceId = 0;
    bool AwardTaken = false;
    FIELDS(ForceEliteChapter, ForceId, AwardTaken)
};
struct ForceEliteInfo {
    int LevelId = 0;                                // the last one passed; 0: none yet
    std::vector<ForceEliteChapter> ForceEliteList;  // chapters in which the player has won
    FIELDS(ForceEliteInfo, LevelId, ForceEliteList)
};

struct TrialBossEntry {
    int BossId = 0, Level = 1;            // highest layer beaten
    int CostTili = 1;                     // stamina for one attempt
    std::int64_t StartTm = 0, EndTm = 0;  // when the boss can be fought
    FIELDS(TrialBossEntry, BossId, Level, CostTili, StartTm, EndTm)
};
struct TrialBossInfo {
    std::vector<TrialBossEntry> BossList;
    FIELDS(TrialBossInfo, BossList)
};

struct MirageBaseInfo {
    std::int64_t RestTm = 0;      // when this mirage ends and the next begins
    int Pass = 0, Layer = 1;      // Pass: ETrueORFalse; Layer: the current one
    std::vector<int> LayerAward;  // layers whose award was taken
    FIELDS(MirageBaseInfo, RestTm, Pass, Layer, LayerAward)
};

SECTION(::ForceEliteInfo, ForceEliteInfo)
SECTION(::TrialBossInfo, TrialBossInfo)
SECTION(::MirageBaseInfo, MirageBaseInfo)
