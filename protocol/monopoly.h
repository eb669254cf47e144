// The board game: dice move a figure round a board, and the server says what happens on its cells.
#pragma once
#include "protocol/event_team.h"

// The messages of a round on a ring of numbered cells. Opening a map sends the team along; a throw
// is then answered with a number and the new state. What happens on a cell arrives as one of the
// Landing answers, whose Trigger says where and what, and some of these wait for a further
// request, such as a choice of hero or a fight. MonopolyRoleState tells whether the figure may
// throw, walks on or is held up.
inline constexpr int MONOPOLY_MAX_CELL = 28;
inline constexpr int BossSteps = 15;  // throws until the guardian comes
inline constexpr int DieFaces = 6, ThrowCost = 1, ChosenThrowCost = 2;

// Cells count from 1, so 0, the default of several Index fields, is not a cell.
constexpr bool isCell(int index) { return index >= 1 && index <= MONOPOLY_MAX_CELL; }
// The remainder closes the ring: 27 gives 28, and 28 gives 0 + 1 = 1. Three steps from cell 27
// thus pass 28 and 1 and end on 2.
constexpr int cellAfter(int index) { return index % MONOPOLY_MAX_CELL + 1; }

// The four resource lands must stay next to each other, because isResourceLand() tests only the
// two ends of their range.
struct EMonopolyLandType {
    static constexpr int Go = 1, Fight = 2, Ability = 3, Recover = 4, Random = 5, ResGold = 6, ResMochen = 7,
                         ResHeroExp = 8, ResDarksteel = 9, Rebirth = 10;
};
constexpr bool isResourceLand(int type) {
    return type >= EMonopolyLandType::ResGold && type <= EMonopolyLandType::ResDarksteel;
}
// Not interchangeable with the land types, though the first five numbers agree. From 6 on they
// part: the four resource lands, 6 to 9, face a single Res = 6, and Rebirth is 7 here but 10
// there. Comparing a LandType of 7 with these values would turn ResMochen into a rebirth.
struct EMonopolyEventType {
    static constexpr int Go = 1, Fight = 2, Ability = 3, Recover = 4, Random = 5, Res = 6, Rebirth = 7;
    // What the boards lay in the way: ice, fire, bandits, strong enemies, fog, traps, floods, sandstorms
    static constexpr int Level1 = 101, Level2 = 102, Level3 = 103, Level4 = 104, Level5 = 105, Level6 = 106,
                         Level7 = 107, Level8 = 108;
    static constexpr int FightElite = 202, FightBoss = 203;
    static constexpr int Random1 = 301, Random5 = 305, Random6 = 306, Random7 = 307;  // 5 to 7: chests
};

// One shape with two uses: the map being played, inside MonopolyInfo, and, under the name
// MonopolyEntry, the items of MonopolyList.
struct MonopolyOpenInfo {
    int MonopolyId = 0;  // 0: no map is open
    int Passed = ETrueORFalse::False, PassAward = ECommonState::END;
    FIELDS(MonopolyOpenInfo, MonopolyId, Passed, PassAward)
};
using MonopolyEntry = MonopolyOpenInfo;  // of a completed map
struct MonopolyLand {
    // LandType takes its values from EMonopolyLandType, EventType from EMonopolyEventType.
    int Index = 0, LandId = 0, LandType = 0, LandStar = 1, EventType = 0;
    FIELDS(MonopolyLand, Index, LandId, LandType, LandStar, EventType)
};
struct MonopolyRoleState {
    int Index = 1;
    int State = ECommonState::END;  // otherwise a landing is waiting for its answer
    int Step = 0;                   // cells still to go
    FIELDS(MonopolyRoleState, Index, State, Step)
    bool mayThrow() const { return State == ECommonState::END && Step == 0; }
    // Excludes mayThrow(). With State at END, Step 0 allows a throw and Step 2 means walking on.
    // With another State both are false, even if steps remain, so the landing has to be settled
    // first.
    bool goesOn() const { return State == ECommonState::END && Step > 0; }
};
struct MonopolyBossInfo {
    int MoveStep = 0;
    FIELDS(MonopolyBossInfo, MoveStep)
};
struct MonopolyInfo {
    MonopolyOpenInfo OpenInfo;
    std::vector<MonopolyLand> LandList;
    MonopolyRoleState RoleState;
    MonopolyBossInfo BossInfo;
    FIELDS(MonopolyInfo, OpenInfo, LandList, RoleState, BossInfo)
};

// Each part may be absent. A missing MonopolyList says nothing about completed maps, while an
// empty one says there are none.
struct MonopolyState : Changed {
    std::optional<::MonopolyInfo> MonopolyInfo;
    std::optional<std::vector<MonopolyEntry>> MonopolyList;
    std::optional<EventHeroes> MonopolyHeroList;
    FIELDS_OF(Changed, MonopolyState, MonopolyInfo, MonopolyList, MonopolyHeroList)
};

struct GS_Monopoly_Data_Req {
    FIELDS(GS_Monopoly_Data_Req)
};
struct GS_Monopoly_Data_Ack : MonopolyState {
    FIELDS_OF(MonopolyState, GS_Monopoly_Data_Ack)
};
// The team choice in the base travels with the map's id, so one message settles both.
struct GS_Monopoly_Open_Req : EventTeamChoice {
    int MonopolyId = 0;
    FIELDS_OF(EventTeamChoice, GS_Monopoly_Open_Req, MonopolyId)
};
struct GS_Monopoly_Open_Ack : MonopolyState {
    FIELDS_OF(MonopolyState, GS_Monopoly_Open_Ack)
};
struct GS_Monopoly_Close_Req {
    FIELDS(GS_Monopoly_Close_Req)
};
struct GS_Monopoly_Close_Ack : MonopolyState {
    FIELDS_OF(MonopolyState, GS_Monopoly_Close_Ack)
};
struct GS_Monopoly_PassAward_Req {
    int MonopolyId = 0;
    FIELDS(GS_Monopoly_PassAward_Req, MonopolyId)
};
struct GS_Monopoly_PassAward_Ack : MonopolyState {
    FIELDS_OF(MonopolyState, GS_Monopoly_PassAward_Ack)
};
struct GS_Monopoly_SetLayout_Req {
    std::vector<int> Layout;
    FIELDS(GS_Monopoly_SetLayout_Req, Layout)
};
struct GS_Monopoly_SetLayout_Ack {
    BattleTeam SelfTeam;
    FIELDS(GS_Monopoly_SetLayout_Ack, SelfTeam)
};
struct GS_Monopoly_GoStart_Req {
    int Step = 0;  // the chosen number; 0: the die decides
    FIELDS(GS_Monopoly_GoStart_Req, Step)
};
struct GS_Monopoly_GoStart_Ack : MonopolyState {
    // Take the number thrown from here, as the request's Step is 0 when the die decides.
    int RandStep = 1;
    FIELDS_OF(MonopolyState, GS_Monopoly_GoStart_Ack, RandStep)
};
struct GS_Monopoly_AbilitySet_Req {
    int HeroTid = 0;  // 0: nobody takes it
    FIELDS(GS_Monopoly_AbilitySet_Req, HeroTid)
};
struct GS_Monopoly_AbilitySet_Ack : MonopolyState {
    FIELDS_OF(MonopolyState, GS_Monopoly_AbilitySet_Ack)
};
struct GS_Monopoly_RecoverSet_Req {
    int HeroTid = 0;
    FIELDS(GS_Monopoly_RecoverSet_Req, HeroTid)
};
struct GS_Monopoly_RecoverSet_Ack : MonopolyState {
    FIELDS_OF(MonopolyState, GS_Monopoly_RecoverSet_Ack)
};
struct GS_Monopoly_FightStart_Req {
    FIELDS(GS_Monopoly_FightStart_Req)
};
struct GS_Monopoly_FightStart_Ack : BattleReady {
    FIELDS_OF(BattleReady, GS_Monopoly_FightStart_Ack)
};
struct GS_Monopoly_FightResult_Req {
    ::BattleResult BattleResult;
    FIELDS(GS_Monopoly_FightResult_Req, BattleResult)
};
// Its base is BattleBalance, so the three optional parts of MonopolyState are repeated. Keep both
// lists of fields in step.
struct GS_Monopoly_FightResult_Ack : BattleBalance {
    std::optional<::MonopolyInfo> MonopolyInfo;
    std::optional<std::vector<MonopolyEntry>> MonopolyList;
    std::optional<EventHeroes> MonopolyHeroList;
    FIELDS_OF(BattleBalance, GS_Monopoly_FightResult_Ack, MonopolyInfo, MonopolyList, MonopolyHeroList)
};

// ---- Each of these is answered with one of the landings below

struct GS_Monopoly_GoContinue_Req {
    FIELDS(GS_Monopoly_GoContinue_Req)
};
struct GS_Monopoly_RandomTrigger_Req {
    FIELDS(GS_Monopoly_RandomTrigger_Req)
};
struct GS_Monopoly_FightSkip_Req {
    FIELDS(GS_Monopoly_FightSkip_Req)
};
struct GS_Monopoly_BlessTrigger_Req {
    FIELDS(GS_Monopoly_BlessTrigger_Req)
};

struct MonopolyTrigger {  // where it happens, and what happens
    int Index = 0, EventType = 0;
    FIELDS(MonopolyTrigger, Index, EventType)
};
// Extends MonopolyState, so a landing can also bring new lands, heroes and the figure's state
// along with its Trigger.
struct Landing : MonopolyState {
    MonopolyTrigger Trigger;
    FIELDS_OF(MonopolyState, Landing, Trigger)
};
struct FightLanding : Landing {
    BattleTeam SelfTeam, EnemyTeam;
    FIELDS_OF(Landing, FightLanding, SelfTeam, EnemyTeam)
};
struct LandsChanged : Landing {
    // Numbers counted from 1, as in isCell(). Match them with MonopolyLand::Index instead of using
    // them as positions in LandList.
    std::vector<int> ChangeList;  // cells
    FIELDS_OF(Landing, LandsChanged, ChangeList)
};

struct GS_Monopoly_EventFight_Ack : FightLanding {
    FIELDS_OF(FightLanding, GS_Monopoly_EventFight_Ack)
};
struct GS_Monopoly_EventFlashFight_Ack : FightLanding {  // the walker is whisked there
    FIELDS_OF(FightLanding, GS_Monopoly_EventFlashFight_Ack)
};
struct GS_Monopoly_EventAbility_Ack : Landing {
    int AbilityId = 0;
    FIELDS_OF(Landing, GS_Monopoly_EventAbility_Ack, AbilityId)
};
struct GS_Monopoly_EventRecover_Ack : Landing {
    FIELDS_OF(Landing, GS_Monopoly_EventRecover_Ack)
};
struct GS_Monopoly_EventRandom_Ack : Landing {
    // Separate from the inherited Trigger.EventType, so a handler must be clear about which of the
    // two it reads. The default 0 is none of the EMonopolyEventType values.
    int EventType = 0;
    FIELDS_OF(Landing, GS_Monopoly_EventRandom_Ack, EventType)
};
struct GS_Monopoly_EventRes_Ack : Landing {
    FIELDS_OF(Landing, GS_Monopoly_EventRes_Ack)
};
struct GS_Monopoly_EventBoxAward_Ack : Landing {
    FIELDS_OF(Landing, GS_Monopoly_EventBoxAward_Ack)
};
// Adds no field to Landing, so only the type tells it from its neighbours. As msgId() is computed
// from the name, renaming such a struct changes its number on the wire.
struct GS_Monopoly_ChangeRes_Ack : Landing {
    FIELDS_OF(Landing, GS_Monopoly_ChangeRes_Ack)
};
struct GS_Monopoly_ChangeHero_Ack : Landing {
    FIELDS_OF(Landing, GS_Monopoly_ChangeHero_Ack)
};
struct GS_Monopoly_RebirthHero_Ack : Landing {
    FIELDS_OF(Landing, GS_Monopoly_RebirthHero_Ack)
};
// Has the same fields as GS_Monopoly_UpgradeLand_Ack; the cells are in ChangeList, while the
// lands' new data fits in MonopolyInfo.
struct GS_Monopoly_EventTrigger_Ack : LandsChanged {
    FIELDS_OF(LandsChanged, GS_Monopoly_EventTrigger_Ack)
};
struct GS_Monopoly_UpgradeLand_Ack : LandsChanged {
    FIELDS_OF(LandsChanged, GS_Monopoly_UpgradeLand_Ack)
};
