// A player's home-land, as the server tells it: whole, or a section at a time. Rates are fractions: 0.15 is 15 %.
#pragma once
#include "protocol/entry_of.h"
#include "protocol/role.h"
#include "protocol/task.h"

struct EHomeBuildType {
    static constexpr int MainTower = 1, MagicHut = 2, Warehouse = 6, House = 9, GoddessStatue = 19, Airship = 20,
                         RelayStation = 21, WarFortress = 22;
};

using HomeCell = std::array<int, 2>;  // x and y on the land's grid

struct HomeBaseInfo {
    int HomeScore = 0, BuildQueue = 1, TechQueue = 1, BuyBuildQueue = 0;
    FIELDS(HomeBaseInfo, HomeScore, BuildQueue, TechQueue, BuyBuildQueue)
};

// ---- Buildings

struct HomeBuild {
    int BuildId = 0, Type = 0, Level = 1;
    HomeCell XY{};           // the lowest cell of its footprint
    std::int64_t EndTm = 0;  // above 0: it is on its way to the next level
    FIELDS(HomeBuild, BuildId, Type, Level, XY, EndTm)
};
struct HomeHouse {
    int BuildId = 0;
    std::vector<int> HeroList;                            // templates
    double BuildRate = 0, EffectRate = 0, TotalRate = 0;  // its own, its neighbours', and both together
    FIELDS(HomeHouse, BuildId, HeroList, BuildRate, EffectRate, TotalRate)
};
struct HomeWorker {
    int HeroTid = 0;
    double Rate = 0;
    FIELDS(HomeWorker, HeroTid, Rate)
};
struct HomeOutput {
    int MoneyType = 0, BaseNum = 0;  // in an hour
    FIELDS(HomeOutput, MoneyType, BaseNum)
};
struct HomeProduce {  // a workplace; the airship is one, too
    int BuildId = 0;
    std::vector<HomeWorker> HeroList;
    std::optional<HomeOutput> Output;
    double HeroRate = 0, EffectRate = 0, TotalRate = 0;  // the last one multiplies the output
    FIELDS(HomeProduce, BuildId, HeroList, Output, HeroRate, EffectRate, TotalRate)

    int perHour() const {
        constexpr double Noise = 1e-6;  // 100 x 1.1 is 110, not a hair more
        return Output ? int(std::ceil(Output->BaseNum * TotalRate - Noise)) : 0;
    }
};
struct HomeTower {
    int Light = 0;  // up to 5
    FIELDS(HomeTower, Light)
};
struct HomeMapInfo {
    std::vector<HomeBuild> BuildList;
    std::vector<HomeHouse> HouseList;
    std::vector<HomeProduce> ProduceList;
    HomeTower MainTower;
    FIELDS(HomeMapInfo, BuildList, HouseList, ProduceList, MainTower)
};

struct HomeMoney {
    int MoneyType = 0;
    std::int64_t Limit = 0, OutNum = 0;  // what can be stored, and what comes in an hour
    FIELDS(HomeMoney, MoneyType, Limit, OutNum)
};

// ---- Research

struct HomeTech {
    int TechId = 0;
    std::int64_t EndTm = 0;
    FIELDS(HomeTech, TechId, EndTm)
};
struct HomeTechInfo {
    std::vector<HomeTech> TechList;  // all that were ever begun
    FIELDS(HomeTechInfo, TechList)
};
struct HomeTypeLimit {
    int Type = 0, Limit = 0;  // so many may be built
    FIELDS(HomeTypeLimit, Type, Limit)
};
struct HomeBuildTypes {
    std::vector<HomeTypeLimit> TypeList;
    FIELDS(HomeBuildTypes, TypeList)
};

// ---- The invasion

struct HomeInvader {
    std::int64_t RoleId = 0;
    int AvatarId = 0, HeadId = 0;
    FIELDS(HomeInvader, RoleId, AvatarId, HeadId)
};
enum class EForceState { Announced = 1, UnderWay, Over };
struct HomeForceInfo {
    int ForceId = 0, BossId = 0, EnemyCount = 0;
    std::int64_t StartTm = 0, EndTm = 0, KillTm = 0;  // the last: when it was beaten; 0 until then
    std::vector<HomeInvader> EnemyList;               // who still stands; after them comes the boss
    FIELDS(HomeForceInfo, ForceId, BossId, EnemyCount, StartTm, EndTm, KillTm, EnemyList)

    EForceState stateAt(std::int64_t now) const {
        if (EndTm <= now || (KillTm && KillTm < now)) return EForceState::Over;
        return StartTm > now ? EForceState::Announced : EForceState::UnderWay;
    }
};

// ---- The wild area

struct WildEventNode {
    int NodeId = 0, EventId = 0, HeroTid = 0;  // hero 0: nobody has been sent
    std::int64_t EndTm = 0;                    // when he is done
    FIELDS(WildEventNode, NodeId, EventId, HeroTid, EndTm)
};
struct WildFightNode {
    int NodeId = 0, EventId = 0;
    std::int64_t EndTm = 0;  // when it goes
    FIELDS(WildFightNode, NodeId, EventId, EndTm)
};
struct WildEventInfo {
    std::vector<WildEventNode> EventList;
    std::vector<WildFightNode> FightList;
    int EventCount = 0, EventTarget = 0;
    FIELDS(WildEventInfo, EventList, FightList, EventCount, EventTarget)
};
struct VillageInfo {
    int VillageId = 0, Level = 1, TaskCount = 0, TaskTarget = 0;
    int TaskState = 0;  // 1: today's exchange is made
    FIELDS(VillageInfo, VillageId, Level, TaskCount, TaskTarget, TaskState)
};
struct WildVillageInfo {
    int DailyCount = 0, DailyLimit = 0;
    std::vector<VillageInfo> VillageList;
    FIELDS(WildVillageInfo, DailyCount, DailyLimit, VillageList)
};

// ---- The handbook

struct HomeBookEntry {
    int Type = 0, Reach = 0, Record = 0;  // the highest level that was reached, and whose score was collected
    FIELDS(HomeBookEntry, Type, Reach, Record)
};
struct HomeHandBook {
    std::vector<HomeBookEntry> BuildList;
    int RecordScore = 0, TotalScore = 0;  // of the highest target that was claimed, and collected in all
    FIELDS(HomeHandBook, BuildList, RecordScore, TotalScore)
};

// ---- All of it

struct HomelandInfo {
    HomeBaseInfo BaseInfo;
    HomeMapInfo MapInfo;
    std::vector<HomeMoney> MoneyList;
    HomeTechInfo TechInfo;
    HomeBuildTypes BuildType;
    std::vector<TaskInfo> MainTask;  // those of the tower's level
    HomeForceInfo ForceInfo;
    WildEventInfo WildEvent;
    WildVillageInfo WildVillage;
    HomeHandBook HandBook;
    FIELDS(HomelandInfo, BaseInfo, MapInfo, MoneyList, TechInfo, BuildType, MainTask, ForceInfo, WildEvent, WildVillage,
           HandBook)
};

// What a visitor sees.
struct PlayerHomelandInfo {
    int HomeScore = 0, Light = 0;
    std::vector<HomeBuild> BuildList;
    FIELDS(PlayerHomelandInfo, HomeScore, Light, BuildList)
};
