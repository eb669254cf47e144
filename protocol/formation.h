// The player's line-up and saved teams, and the legends that can lead them
#pragma once
#include "protocol/section.h"

inline constexpr int FieldSlots = 6;    // 1 to 3 in front, 4 to 6 behind them
inline constexpr int LineUpSlots = 12;  // as the client sends them; the server keeps those of the field
inline constexpr int MaxSavedTeams = 10;
inline constexpr int FirstFormation = 1;  // the legend everybody has
inline constexpr int FullBless = 100;

struct BattleLayout {
    std::vector<int> Layout;  // heroes by place on the field; 0: empty
    int FormationId = 0;      // the legend that leads them
    GivenId FlagId;           // the flag they fight under
    int ChangeTid = 0;        // the flag whose look it takes
    int ZhanweiId = 0;        // how much of the field is open; nowadays always all of it
    FIELDS(BattleLayout, Layout, FormationId, FlagId, ChangeTid, ZhanweiId)
};

struct SavedTeam {
    int Index = 0;  // its place in the list, from 1
    std::string Name;
    std::array<int, FieldSlots> Layout{};
    int FormationId = FirstFormation;
    FIELDS(SavedTeam, Index, Name, Layout, FormationId)
};

struct FormationSkillEntry {
    int SkillId = 0, Type = 0, Level = 0;  // ESkillType; a passive one works from level 0 on
    int Bless = 0;                         // grows with failed tries; at FullBless the next level is certain
    FIELDS(FormationSkillEntry, SkillId, Type, Level, Bless)
};
struct FormationEntry {
    int FormationId = 0, Level = 1, Grade = 1;
    std::vector<FormationSkillEntry> SkillList;
    double AttrPct = 0;  // bonus for all heroes
    FIELDS(FormationEntry, FormationId, Level, Grade, SkillList, AttrPct)
};
struct FormationInfo {
    std::vector<FormationEntry> FormationList;  // awakened legends
    double AttrPct = 0;                         // their total bonus for the player's heroes: 0.1 is 10 %
    FIELDS(FormationInfo, FormationList, AttrPct)
};

SECTION(::BattleLayout, BattleLayout)
SECTION(std::vector<SavedTeam>, LayoutInfo)
SECTION(::FormationInfo, FormationInfo)
