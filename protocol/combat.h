// Battles: the record from which the client computes one, the result it reports, and what is saved of it
#pragma once
#include "protocol/data_change.h"
#include "protocol/enums.h"
#include "protocol/skill.h"

// Kinds of battle. Those of trials and trial bosses are consecutive: the first one's number + trial type or boss - 1.
inline constexpr int COMBAT_TYPE_UNKNOWN = 0, COMBAT_TYPE_ARENA = 2, COMBAT_TYPE_BGZ = 3, COMBAT_TYPE_PATA = 7;
inline constexpr int COMBAT_TYPE_LOCALTEST = 8;  // built on the client: practice
inline constexpr int COMBAT_TYPE_TRIAL1 = 12, COMBAT_TYPE_TRIAL2 = 13, COMBAT_TYPE_TRIAL3 = 14, COMBAT_TYPE_TRIAL4 = 15;
inline constexpr int COMBAT_TYPE_FRIEND = 17, COMBAT_TYPE_LEGIONBOSS = 18, COMBAT_TYPE_WORLDBOSS = 21;
inline constexpr int COMBAT_TYPE_FORCE = 37, COMBAT_TYPE_FORCEELITE = 39;
inline constexpr int COMBAT_TYPE_GRADERACERANDOM = 40, COMBAT_TYPE_GRADERACESELECT = 41,
                     COMBAT_TYPE_GRADERACEUPGRADE = 42;
inline constexpr int COMBAT_TYPE_BLOODY = 50, COMBAT_TYPE_MIRAGE = 51;
inline constexpr int COMBAT_TYPE_TRIALBOSS1 = 52, COMBAT_TYPE_TRIALBOSS2 = 53, COMBAT_TYPE_TRIALBOSS3 = 54;
inline constexpr int COMBAT_TYPE_MONOPOLY = 55, COMBAT_TYPE_WORLDDUNGEON = 56, COMBAT_TYPE_WORLDRES = 57,
                     COMBAT_TYPE_WORLDHORSE = 58;
inline constexpr int COMBAT_TYPE_HOMELANDWILD = 59, COMBAT_TYPE_HOMELANDFORCE = 60, COMBAT_TYPE_HOMELANDBOSS = 61;

constexpr bool isCombatTypeTrial(int type) { return type >= COMBAT_TYPE_TRIAL1 && type <= COMBAT_TYPE_TRIAL4; }
constexpr bool isCombatTypeTrialBoss(int type) {
    return type >= COMBAT_TYPE_TRIALBOSS1 && type <= COMBAT_TYPE_TRIALBOSS3;
}
constexpr bool isCombatTypeBigBoss(int type) { return type == COMBAT_TYPE_LEGIONBOSS || type == COMBAT_TYPE_WORLDBOSS; }
constexpr bool isCombatTypeGradeRace(int type) {
    return type >= COMBAT_TYPE_GRADERACERANDOM && type <= COMBAT_TYPE_GRADERACEUPGRADE;
}
constexpr bool isCombatTypePvP(int type) {
    return type == COMBAT_TYPE_ARENA || type == COMBAT_TYPE_FRIEND || type == COMBAT_TYPE_BLOODY ||
           isCombatTypeGradeRace(type);
}

// The player is always on the left.
struct ForceType {
    static constexpr int Left = 1, Right = 2;
};

struct EBattleResult {
    static constexpr int Fail = 0, Win1 = 1, Win2 = 2, Win3 = 3;
};

struct EBattleHeroState {
    static constexpr int Normal = 0, Boss = 1, Helper = 2;
};

// ---- The input of a battle

struct BattleBuff {  // also sent as [Id, Value1, Value2]
    int Id = 0;
    double Value1 = 0, Value2 = 0;
    FIELDS(BattleBuff, Id, Value1, Value2)
    static constexpr bool fromList = true;
};
struct BattleSkill {
    int Index = 0;  // 1 the normal attack, 2 the big skill, 3 to 6 passives
    int SkillId = 0, Level = 1, State = ESkillState::ActiveDefault;
    FIELDS(BattleSkill, Index, SkillId, Level, State)
};
struct BattleArms {
    int Type = 0, Level = 0;
    std::vector<int> AbilityList;
    FIELDS(BattleArms, Type, Level, AbilityList)
};
struct BattleHeroDetail {
    GivenId HeroId;                    // unique over both sides and all waves
    int TemplateId = 0, AvatarId = 0;  // avatar 0: the template's
    int Index = 0;                     // slot: 1 to 3 in front, from the top; 4 to 6 behind them
    int Level = 1, Star = 1, QualityLevel = 1;
    std::int64_t FV = 1;
    int State = EBattleHeroState::Normal;
    std::vector<BattleSkill> SkillList;
    BattleArms Arms;
    std::vector<AttrTriple> AttrList;  // all fifteen, multiplied by the team's Factor; for a boss the plain HP
    std::vector<BattleBuff> BuffList;  // from gems and runes; not multiplied by Factor
    FIELDS(BattleHeroDetail, HeroId, TemplateId, AvatarId, Index, Level, Star, QualityLevel, FV, State, SkillList, Arms,
           AttrList, BuffList)
};

struct LegendSkillInfo {
    int SkillId = 0, Type = ESkillType::Passive, Level = 0;
    FIELDS(LegendSkillInfo, SkillId, Type, Level)
};
struct BattleFormation {             // a team's legend
    int FormationId = 0, Level = 0;  // id 0: no legend
    LegendSkillInfo ActSkill;
    std::vector<LegendSkillInfo> PasSkill;
    std::vector<LegendSkillInfo> SkillList;  // what counts in battle: the active skill and the opened passives
    int Energy = 0;                          // left from the last battle
    int Grade = 0;
    FIELDS(BattleFormation, FormationId, Level, ActSkill, PasSkill, SkillList, Energy, Grade)
};
struct BattleFlag {
    int TemplateId = 0, Star = 0, ChangeTid = 0;  // template 0: no flag
    FIELDS(BattleFlag, TemplateId, Star, ChangeTid)
};
struct BattleTeam {  // one wave of one side
    ::RoleBaseInfo RoleBaseInfo;
    double Factor = 1;                 // its heroes' attributes and the values of its buffs are divided by it
    std::vector<BattleBuff> BuffList;  // team buffs
    BattleFormation Formation;
    BattleFlag Flag;
    std::vector<BattleHeroDetail> HeroList;
    FIELDS(BattleTeam, RoleBaseInfo, Factor, BuffList, Formation, Flag, HeroList)
};
struct BattleInfo {
    std::string UUID;    // its third colon-separated field is the battle's time
    int BattleType = 0;  // EFuncType
    std::int64_t RandomSeed = 0;
    int MaxRound = 20;
    std::int64_t EndTm = 0;  // latest end, in server time; 0: ten minutes after the start
    std::vector<BattleTeam> Self, Enemy;
    std::string Sign{};  // see tamper.h; empty in battles built on the client
    FIELDS(BattleInfo, UUID, BattleType, RandomSeed, MaxRound, EndTm, Self, Enemy, Sign)
};

// Base of every answer that starts a battle
struct BattleReady : Changed {
    ::BattleInfo BattleInfo;
    FIELDS_OF(Changed, BattleReady, BattleInfo)
};

// ---- What the client reports

struct HeroFightRow {  // sent as a list
    GivenId HeroId;
    std::int64_t Damage = 0, Cure = 0, Behit = 0;
    int IsBest = 0, Kills = 0, IsDie = 0;       // IsBest (of its side), IsDie: 1 if true
    int HPPct = 0, MPPct = 0;                   // at the end
    std::vector<std::array<int, 2>> SkillList;  // id and uses of up to four skills, without the normal attack
    std::array<double, 15> AttrList{};          // at the end, by EAttrType from 1
    FIELDS(HeroFightRow, HeroId, Damage, Cure, Behit, IsBest, Kills, IsDie, HPPct, MPPct, SkillList, AttrList)
    static constexpr bool fromList = true;
};
struct BattleResult {
    std::string UUID;
    int BattleType = 0, Round = 0;  // the rounds of all waves
    std::int64_t RandomSeed = 0;
    int Result = EBattleResult::Fail;
    int Energy = 0;                         // of the player's legend
    std::vector<HeroFightRow> Self, Enemy;  // of each side's last wave on the field, without helpers
    std::string Sign{};                     // see tamper.h
    FIELDS(BattleResult, UUID, BattleType, Round, RandomSeed, Result, Energy, Self, Enemy, Sign)
};

// ---- The server's record of it

struct SkillUse {
    int SkillId = 0, Count = 0;
    FIELDS(SkillUse, SkillId, Count)
};
struct HurtData {
    std::int64_t Damage = 0, Behit = 0, Cure = 0;
    int IsDie = ECommonState::NO, IsBest = ECommonState::NO;
    std::vector<SkillUse> SkillList;
    FIELDS(HurtData, Damage, Behit, Cure, IsDie, IsBest, SkillList)
};
struct ResultHero {
    BattleHeroDetail HeroDetail;  // attributes already divided by the team's Factor
    ::HurtData HurtData;
    FIELDS(ResultHero, HeroDetail, HurtData)
};
struct ResultTeam {
    ::RoleBaseInfo RoleBaseInfo;
    std::vector<ResultHero> HeroList;
    FIELDS(ResultTeam, RoleBaseInfo, HeroList)
};
struct ResultInfo {
    std::string UUID;
    int BattleType = 0, Result = EBattleResult::Fail;
    std::vector<ResultTeam> Self, Enemy;  // one per wave
    FIELDS(ResultInfo, UUID, BattleType, Result, Self, Enemy)
};

// Base of every answer to a battle's result
struct BattleBalance : Changed {
    ::ResultInfo ResultInfo;
    FIELDS_OF(Changed, BattleBalance, ResultInfo)
};

// ---- The log

// Kinds of line, and the values that follow the kind. Saved battles store these numbers.
inline constexpr int REPORT_TYPE_REALDAMAGE = 1,  // hero, damage
    REPORT_TYPE_VIOLENTSHIELD = 2,                // hero, damage, absorbed
    REPORT_TYPE_VIOLENTDAMAGE = 3,                // hero, damage
    REPORT_TYPE_NORMALSHIELD = 4,                 // hero, damage, absorbed
    REPORT_TYPE_NORMALDAMAGE = 5,                 // hero, damage
    REPORT_TYPE_ADDHP = 6,                        // hero, amount
    REPORT_TYPE_FANTAN = 7,                       // hero, value
    REPORT_TYPE_IMMUNE = 8,                       // hero
    REPORT_TYPE_BUFFENTER = 9,                    // hero, buff
    REPORT_TYPE_BUFFEXIT = 10,                    // hero, buff
    REPORT_TYPE_BUFFREFRESH = 11,                 // hero, buff
    REPORT_TYPE_FLAG = 12,                        // side, flag
    REPORT_TYPE_HEROBEGIN = 13,                   // hero
    REPORT_TYPE_HEROEND = 14,                     // hero
    REPORT_TYPE_LEGENDLEFT = 15,                  // formation, side
    REPORT_TYPE_LEGENDRIGHT = 16,                 // formation, side
    REPORT_TYPE_LEGENDBUFF = 17,                  // hero, buff
    REPORT_TYPE_MPUP = 18,                        // hero, amount
    REPORT_TYPE_MPDOWN = 19,                      // hero, amount below 0
    REPORT_TYPE_QTEENTER = 20,                    // hero
    REPORT_TYPE_QTEXIT = 21,                      // hero
    REPORT_TYPE_WINLEFT = 22,                     // result
    REPORT_TYPE_WINRIGHT = 23,                    // result
    REPORT_TYPE_SKILL = 24,                       // hero, skill
    REPORT_TYPE_UNHIT = 25,                       // hero
    REPORT_TYPE_DIE = 26,                         // hero
    REPORT_TYPE_REVIVE = 27,                      // hero
    REPORT_TYPE_MPFULL = 28,                      // hero, skill
    REPORT_TYPE_DIANRAN = 29,                     // hero
    REPORT_TYPE_SHIELD = 32,                      // hero, damage with the absorbed part, absorbed
    REPORT_TYPE_DAMAGE = 33,                      // hero, damage
    REPORT_TYPE_FLAGSKILL = 34,                   // side, flag
    REPORT_TYPE_LINGHUN = 35,                     // hero, value
    REPORT_TYPE_LEGENDPASSIVE = 36,               // the formation's skill, side
    REPORT_TYPE_ABILITY = 37,                     // hero, ability
    REPORT_TYPE_GEMBUFF = 38,                     // hero, buff
    REPORT_TYPE_MOWENBUFF = 39,                   // hero, buff
    REPORT_TYPE_READY = 101,                      // 0
    REPORT_TYPE_ROUND = 102,                      // the round within its wave
    REPORT_TYPE_SECTION = 103;                    // the wave

// A list: `code[0].whole()` is its kind, `code[1].text()` a hero's id, whether sent as a number or as text.
using ReportCode = Json;
struct BattleReplay {
    std::string version;
    std::vector<ReportCode> reports;
    FIELDS(BattleReplay, version, reports)
};

struct GS_Game_FightQuit_Ntf {  // the server calls the battle off
    int ErrorCode = 0;
    FIELDS(GS_Game_FightQuit_Ntf, ErrorCode)
};
