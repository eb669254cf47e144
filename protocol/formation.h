// The team that the player sends into battle, the teams that he has saved, and the legends that can lead them.
#pragma once
#include "protocol/section.h"

inline constexpr int FieldSlots = 6;    // 1 to 3 in front, 4 to 6 behind them
inline constexpr int LineUpSlots = 12;  // as the client sends them; the server keeps those of the field
inline constexpr int MaxSavedTeams = 10;
inline constexpr int FirstFormation = 1;  // the legend that everybody has
inline constexpr int FullBless = 100;

struct BattleLayout {
    std::vector<int> Layout;  // heroes by their places in the field; 0: none stands there
    int FormationId = 0;      // their legend
    std::string FlagId;       // the flag that they fight under,
    int ChangeTid = 0;        // and the one that it is made to look like
    int ZhanweiId = 0;        // how far the field is opened; today all of it always is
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
    int Bless = 0;                         // of failed tries; with FullBless the next level is certain
    FIELDS(FormationSkillEntry, SkillId, Type, Level, Bless)
};
struct FormationEntry {
    int FormationId = 0, Level = 1, Grade = 1;
    std::vector<FormationSkillEntry> SkillList;
    double AttrPct = 0;  // what it adds to all heroes
    FIELDS(FormationEntry, FormationId, Level, Grade, SkillList, AttrPct)
};
struct FormationInfo {
    std::vector<FormationEntry> FormationList;  // the legends that he has woken
    double AttrPct = 0;                         // what all of them add to his heroes: 0.1 is 10 %
    FIELDS(FormationInfo, FormationList, AttrPct)
};

SECTION(::BattleLayout, BattleLayout)
SECTION(std::vector<SavedTeam>, LayoutInfo)
SECTION(::FormationInfo, FormationInfo)
