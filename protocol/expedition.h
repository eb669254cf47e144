// The expedition: eight steps, each with three roads, one of which leads on
#pragma once
#include "protocol/attempts.h"
#include "protocol/combat.h"
#include "protocol/enums.h"

inline constexpr int BgzSteps = 8, BgzRoads = 3;

struct BgzRoad {
    int Road = 0, State = ECommonState::NO;  // NO: it can still be fought
    FIELDS(BgzRoad, Road, State)
};
struct BgzTarget {
    int Reach = 0;  // completed expeditions
    FIELDS(BgzTarget, Reach)
};
struct BgzInfo : DailyAttempts {
    int Level = 0, MapStep = 0;     // both from 0
    std::vector<BgzRoad> MapRoad;   // of this step
    std::vector<int> MapClue;       // the right road of each step; 0: unknown
    int MapBox = ECommonState::NO;  // YES: the step is won, and its box waits
    int ClueCount = 0;              // bought today
    BgzTarget TargetAward;
    FIELDS_OF(DailyAttempts, BgzInfo, Level, MapStep, MapRoad, MapClue, MapBox, ClueCount, TargetAward)

    static constexpr int BeyondTheMap = -1;
    int clue() const { return MapStep >= 0 && MapStep < std::ssize(MapClue) ? MapClue[MapStep] : BeyondTheMap; }
    bool boxWaits() const { return MapBox == ECommonState::YES; }
    bool isLastStep() const { return MapStep >= BgzSteps - 1; }
    bool canFight(int road) const {  // a known clue leaves only its road open
        auto unfought = [road](auto& way) { return way.Road == road && way.State == ECommonState::NO; };
        return !boxWaits() && (clue() == 0 || clue() == road) && std::ranges::any_of(MapRoad, unfought);
    }
};
SECTION(::BgzInfo, BgzInfo)

struct BgzState : Changed {
    ::BgzInfo BgzInfo;
    FIELDS_OF(Changed, BgzState, BgzInfo)
};

struct GS_Bgz_Data_Req {
    FIELDS(GS_Bgz_Data_Req)
};
struct GS_Bgz_Data_Ack {
    ::BgzInfo BgzInfo;
    FIELDS(GS_Bgz_Data_Ack, BgzInfo)
};
struct GS_Bgz_FightPreview_Req {
    int Road = 0;
    FIELDS(GS_Bgz_FightPreview_Req, Road)
};
struct GS_Bgz_FightPreview_Ack {
    int Road = 0;
    BattleTeam EnemyTeam;
    FIELDS(GS_Bgz_FightPreview_Ack, Road, EnemyTeam)
};
struct GS_Bgz_FightStart_Req {
    int Road = 0;
    FIELDS(GS_Bgz_FightStart_Req, Road)
};
struct GS_Bgz_FightStart_Ack : BattleReady {
    int Level = 0, Step = 0, Road = 0;
    FIELDS_OF(BattleReady, GS_Bgz_FightStart_Ack, Level, Step, Road)
};
struct GS_Bgz_FightResult_Req {
    int Level = 0, Step = 0, Road = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_Bgz_FightResult_Req, Level, Step, Road, BattleResult)
};
struct GS_Bgz_FightResult_Ack : BattleBalance {
    ::BgzInfo BgzInfo;
    FIELDS_OF(BattleBalance, GS_Bgz_FightResult_Ack, BgzInfo)
};
struct GS_Bgz_PassAward_Req {  // opens the box and moves on to the next step
    FIELDS(GS_Bgz_PassAward_Req)
};
struct GS_Bgz_PassAward_Ack : BgzState {
    FIELDS_OF(BgzState, GS_Bgz_PassAward_Ack)
};
struct GS_Bgz_DailyAward_Req {
    FIELDS(GS_Bgz_DailyAward_Req)
};
struct GS_Bgz_DailyAward_Ack : BgzState {
    FIELDS_OF(BgzState, GS_Bgz_DailyAward_Ack)
};
struct GS_Bgz_BuyCombat_Req {
    int Count = 1;
    FIELDS(GS_Bgz_BuyCombat_Req, Count)
};
struct GS_Bgz_BuyCombat_Ack : BgzState {
    FIELDS_OF(BgzState, GS_Bgz_BuyCombat_Ack)
};
struct GS_Bgz_OpenClue_Req {
    FIELDS(GS_Bgz_OpenClue_Req)
};
struct GS_Bgz_OpenClue_Ack : BgzState {
    FIELDS_OF(BgzState, GS_Bgz_OpenClue_Ack)
};
