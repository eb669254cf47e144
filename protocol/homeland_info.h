// A player's homeland, as the server sends it: whole or section by section. Rates are fractions: 0.15 is 15 %.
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
    std::int64_t EndTm = 0;  // above 0: being upgraded until then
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
    int MoneyType = 0, BaseNum = 0;  // BaseNum: per hour
    FIELDS(HomeOutput, MoneyType, BaseNum)
};
struct HomeProduce {  // a workplace; the airship counts as one
    int BuildId = 0;
    std::vector<HomeWorker> HeroList;
    std::optional<HomeOutput> Output;
    double HeroRate = 0, EffectRate = 0, TotalRate = 0;  // TotalRate multiplies the output
    FIELDS(HomeProduce, BuildId, HeroList, Output, HeroRate, EffectRate, TotalRate)

    int perHour() const {
        constexpr double Noise = 1e-6;  // keeps 100 x 1.1 from becoming 111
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
    std::int64_t Limit = 0, OutNum = 0;  // storage limit, income per hour
    FIELDS(HomeMoney, MoneyType, Limit, OutNum)
};

// ---- Research

struct HomeTech {
    int TechId = 0;
    std::int64_t EndTm = 0;
    FIELDS(HomeTech, TechId, EndTm)
};
struct HomeTechInfo {
    std::vector<HomeTech> TechList;  // everything ever started
    FIELDS(HomeTechInfo, TechList)
};
struct HomeTypeLimit {
    int Type = 0, Limit = 0;  // how many may be built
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
    std::int64_t StartTm = 0, EndTm = 0, KillTm = 0;  // KillTm: when it was beaten; 0 until then
    std::vector<HomeInvader> EnemyList;               // invaders still standing; the boss comes after them
    FIELDS(HomeForceInfo, ForceId, BossId, EnemyCount, StartTm, EndTm, KillTm, EnemyList)

    EForceState stateAt(std::int64_t now) const {
        if (EndTm <= now || (KillTm && KillTm < now)) return EForceState::Over;
        return StartTm > now ? EForceState::Announced : EForceState::UnderWay;
    }
};

// ---- The wild area

struct WildEventNode {
    int NodeId = 0, EventId = 0, HeroTid = 0;  // hero 0: nobody has been sent
    std::int64_t EndTm = 0;                    // when the hero is done
    FIELDS(WildEventNode, NodeId, EventId, HeroTid, EndTm)
};
struct WildFightNode {
    int NodeId = 0, EventId = 0;
    std::int64_t EndTm = 0;  // when it disappears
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
    int Type = 0, Reach = 0, Record = 0;  // highest level reached; highest level whose score is collected
    FIELDS(HomeBookEntry, Type, Reach, Record)
};
struct HomeHandBook {
    std::vector<HomeBookEntry> BuildList;
    int RecordScore = 0, TotalScore = 0;  // score of the highest claimed target; score collected in total
    FIELDS(HomeHandBook, BuildList, RecordScore, TotalScore)
};

// ---- All of it

struct HomelandInfo {
    HomeBaseInfo BaseInfo;
    HomeMapInfo MapInfo;
    std::vector<HomeMoney> MoneyList;
    HomeTechInfo TechInfo;
    HomeBuildTypes BuildType;
    std::vector<TaskInfo> MainTask;  // tasks of the tower's level
    HomeForceInfo ForceInfo;
    WildEventInfo WildEvent;
    WildVillageInfo WildVillage;
    HomeHandBook HandBook;
    FIELDS(HomelandInfo, BaseInfo, MapInfo, MoneyList, TechInfo, BuildType, MainTask, ForceInfo, WildEvent, WildVillage,
           HandBook)
};

// What a visitor sees
struct PlayerHomelandInfo {
    int HomeScore = 0, Light = 0;
    std::vector<HomeBuild> BuildList;
    FIELDS(PlayerHomelandInfo, HomeScore, Light, BuildList)
};
