// The homeland's messages: buildings, tower, heroes, handbook, research and visits
#pragma once
#include "protocol/friends.h"
#include "protocol/homeland_info.h"

using SpeedItems = std::vector<std::array<int, 2>>;  // items and their counts

struct HomelandAnswer : Changed {
    // The leading :: names the global type, because the member has the same name. Without it the
    // plain name would change its meaning within the struct, which compilers may reject.
    std::optional<::HomelandInfo> HomelandInfo;
    FIELDS_OF(Changed, HomelandAnswer, HomelandInfo)
};
// Declares an answer that adds no field to Base but is still a type of its own, so code can tell
// answers apart by type. Every line but the last must end in its backslash, and a // comment
// inside would swallow the lines joined after it.
#define HOME_ACK(Name, Base)  \
    struct Name : Base {      \
        FIELDS_OF(Base, Name) \
    };

struct GS_Homeland_Data_Req {
    // Nothing follows the struct's name, so the message has no fields. The callback below is left
    // out of the list on purpose: it only means something to the program that asks.
    FIELDS(GS_Homeland_Data_Req)
    std::function<void()> instead{};  // called instead of opening the homeland
};
HOME_ACK(GS_Homeland_Data_Ack, HomelandAnswer)
struct GS_Homeland_MoneyOutput_Req {
    FIELDS(GS_Homeland_MoneyOutput_Req)
};
// Built directly on Changed, so it has no room for a HomelandInfo, unlike the answer above.
HOME_ACK(GS_Homeland_MoneyOutput_Ack, Changed)

// ---- Buildings. UseDiamond 1: diamonds pay for what is missing, and for the wait.

struct GS_Homeland_BuildCreate_Req {
    int Type = 0;
    // The lowest cell of the footprint, as in HomeBuild. The braces matter: a std::array of int
    // without them would start with indeterminate coordinates.
    HomeCell XY{};
    int UseDiamond = 0;
    FIELDS(GS_Homeland_BuildCreate_Req, Type, XY, UseDiamond)
};
struct GS_Homeland_BuildCreate_Ack : HomelandAnswer {
    // The request can't name a building that doesn't exist yet, so the new id is given here and
    // can be looked up in BuildList.
    int BuildId = 0;
    FIELDS_OF(HomelandAnswer, GS_Homeland_BuildCreate_Ack, BuildId)
};
struct GS_Homeland_BuildUpgrade_Req {
    int BuildId = 0, UseDiamond = 0;
    FIELDS(GS_Homeland_BuildUpgrade_Req, BuildId, UseDiamond)
};
HOME_ACK(GS_Homeland_BuildUpgrade_Ack, HomelandAnswer)
struct GS_Homeland_BuildSpeedItem_Req {
    int BuildId = 0;
    // Pairs of item and count: {{5, 3}, {6, 1}} spends three of item 5 and one of item 6.
    SpeedItems ItemList;
    FIELDS(GS_Homeland_BuildSpeedItem_Req, BuildId, ItemList)
};
HOME_ACK(GS_Homeland_BuildSpeedItem_Ack, HomelandAnswer)
struct GS_Homeland_BuildSpeedDiamond_Req {
    int BuildId = 0;
    FIELDS(GS_Homeland_BuildSpeedDiamond_Req, BuildId)
};
HOME_ACK(GS_Homeland_BuildSpeedDiamond_Ack, HomelandAnswer)
struct GS_Homeland_BuildDestroy_Req {
    int BuildId = 0;
    FIELDS(GS_Homeland_BuildDestroy_Req, BuildId)
};
struct GS_Homeland_BuildDestroy_Ack : HomelandAnswer {
    // Says which building is gone, which a BuildList without it can't do.
    int BuildId = 0;
    FIELDS_OF(HomelandAnswer, GS_Homeland_BuildDestroy_Ack, BuildId)
};
struct GS_Homeland_BuildMove_Req {
    int BuildId = 0;
    HomeCell XY{};
    FIELDS(GS_Homeland_BuildMove_Req, BuildId, XY)
};
struct GS_Homeland_BuildMove_Ack {
    // The whole map instead of one building: a house's EffectRate comes from its neighbours, so a
    // move can change the rates of buildings that stayed where they were.
    std::optional<HomeMapInfo> MapInfo;
    FIELDS(GS_Homeland_BuildMove_Ack, MapInfo)
};

// ---- The main tower

struct GS_Homeland_MainTaskAward_Req {
    int TaskId = 0;
    FIELDS(GS_Homeland_MainTaskAward_Req, TaskId)
};
struct GS_Homeland_MainTaskAward_Ack : Changed {
    std::optional<std::vector<TaskInfo>> MainTask;
    FIELDS_OF(Changed, GS_Homeland_MainTaskAward_Ack, MainTask)
};
struct GS_Homeland_MainTowerBuff_Req {
    FIELDS(GS_Homeland_MainTowerBuff_Req)
};
struct GS_Homeland_MainTowerBuff_Ack : Changed {
    // Carries the tower's Light, which is kept in HomeMapInfo and not in the base info.
    std::optional<HomeMapInfo> MapInfo;
    std::optional<std::vector<TaskInfo>> MainTask;
    FIELDS_OF(Changed, GS_Homeland_MainTowerBuff_Ack, MapInfo, MainTask)
};

// ---- Heroes, in houses and at work

struct HeroesPlaced {
    // Holds both the hero lists and the rates that follow from them.
    std::optional<HomeMapInfo> MapInfo;
    std::optional<std::vector<TaskInfo>> MainTask;
    // Income depends on who works: with BaseNum 100, a TotalRate going from 1.1 to 1.25 lifts
    // perHour() from 110 to 125. So the totals per money can arrive together with the map.
    std::optional<std::vector<HomeMoney>> MoneyList;
    FIELDS(HeroesPlaced, MapInfo, MainTask, MoneyList)
};
struct GS_Homeland_HouseHeroSet_Req {
    int BuildId = 0, SrcHero = 0, DstHero = 0;  // who goes, who comes
    FIELDS(GS_Homeland_HouseHeroSet_Req, BuildId, SrcHero, DstHero)
};
HOME_ACK(GS_Homeland_HouseHeroSet_Ack, HeroesPlaced)
struct GS_Homeland_HouseHeroSetFast_Req {
    // Names no heroes, so the sender learns who moved in from HouseList in the answer's MapInfo.
    int BuildId = 0;
    FIELDS(GS_Homeland_HouseHeroSetFast_Req, BuildId)
};
HOME_ACK(GS_Homeland_HouseHeroSetFast_Ack, HeroesPlaced)
struct GS_Homeland_HouseHeroRemoveFast_Req {
    int BuildId = 0;
    FIELDS(GS_Homeland_HouseHeroRemoveFast_Req, BuildId)
};
HOME_ACK(GS_Homeland_HouseHeroRemoveFast_Ack, HeroesPlaced)
struct GS_Homeland_ProduceHeroSet_Req {
    int BuildId = 0, SrcHero = 0, DstHero = 0;  // who goes, who comes
    FIELDS(GS_Homeland_ProduceHeroSet_Req, BuildId, SrcHero, DstHero)
};
// Same form as the house answer, but the change shows in ProduceList, where the airship is found
// too.
HOME_ACK(GS_Homeland_ProduceHeroSet_Ack, HeroesPlaced)
struct GS_Homeland_ProduceHeroSetFast_Req {
    int BuildId = 0;
    FIELDS(GS_Homeland_ProduceHeroSetFast_Req, BuildId)
};
HOME_ACK(GS_Homeland_ProduceHeroSetFast_Ack, HeroesPlaced)
struct GS_Homeland_ProduceHeroRemoveFast_Req {
    int BuildId = 0;
    FIELDS(GS_Homeland_ProduceHeroRemoveFast_Req, BuildId)
};
HOME_ACK(GS_Homeland_ProduceHeroRemoveFast_Ack, HeroesPlaced)

// ---- The handbook

struct GS_Homeland_HandBookScore_Req {  // collects the next level of that type
    // No level is sent, since it follows from Record. With Record 2 and Reach 5 the next one is
    // level 3, and three requests are needed to collect everything.
    int Type = 0;
    FIELDS(GS_Homeland_HandBookScore_Req, Type)
};
// Has no Changed part: collecting a level adds to the score, and only the targets below pay
// awards.
struct GS_Homeland_HandBookScore_Ack {
    std::optional<HomeHandBook> HandBook;
    FIELDS(GS_Homeland_HandBookScore_Ack, HandBook)
};
struct GS_Homeland_HandBookTargetAward_Req {  // this target, and all below it
    // Claims reach downwards: with targets at 100, 200 and 300 and RecordScore 100, sending 300
    // also claims 200.
    int Score = 0;
    FIELDS(GS_Homeland_HandBookTargetAward_Req, Score)
};
struct GS_Homeland_HandBookTargetAward_Ack : Changed {
    std::optional<HomeHandBook> HandBook;
    FIELDS_OF(Changed, GS_Homeland_HandBookTargetAward_Ack, HandBook)
};

// ---- Research

struct Researched : Changed {
    std::optional<HomeTechInfo> TechInfo;
    // Limits on the number of buildings travel with the research, so both can be updated from one
    // answer.
    std::optional<HomeBuildTypes> BuildType;
    FIELDS_OF(Changed, Researched, TechInfo, BuildType)
};
struct GS_HomelandTech_Active_Req {
    int TechId = 0, UseDiamond = 0;
    FIELDS(GS_HomelandTech_Active_Req, TechId, UseDiamond)
};
HOME_ACK(GS_HomelandTech_Active_Ack, Researched)
struct GS_HomelandTech_SpeedItem_Req {
    int TechId = 0;
    SpeedItems ItemList;
    FIELDS(GS_HomelandTech_SpeedItem_Req, TechId, ItemList)
};
HOME_ACK(GS_HomelandTech_SpeedItem_Ack, Researched)
struct GS_HomelandTech_SpeedDiamond_Req {
    int TechId = 0;
    FIELDS(GS_HomelandTech_SpeedDiamond_Req, TechId)
};
HOME_ACK(GS_HomelandTech_SpeedDiamond_Ack, Researched)

// ---- Buying more queues

struct QueueBought : Changed {
    // HomeBaseInfo holds BuildQueue as well as TechQueue, so one base serves both purchases.
    std::optional<HomeBaseInfo> BaseInfo;
    FIELDS_OF(Changed, QueueBought, BaseInfo)
};
struct GS_Homeland_BuyQueue_Req {
    FIELDS(GS_Homeland_BuyQueue_Req)
};
HOME_ACK(GS_Homeland_BuyQueue_Ack, QueueBought)
struct GS_HomelandTech_BuyQueue_Req {
    FIELDS(GS_HomelandTech_BuyQueue_Req)
};
HOME_ACK(GS_HomelandTech_BuyQueue_Ack, QueueBought)

// ---- Visits

struct PlayerHomeland {
    ::RoleBaseInfo RoleBaseInfo;
    ::PlayerHomelandInfo PlayerHomelandInfo;
    FIELDS(PlayerHomeland, RoleBaseInfo, PlayerHomelandInfo)
};
struct GS_HomelandVisit_Player_Req {
    std::int64_t PlayerId = 0;
    int ServerId = 0;
    FIELDS(GS_HomelandVisit_Player_Req, PlayerId, ServerId)
};
HOME_ACK(GS_HomelandVisit_Player_Ack, PlayerHomeland)
struct GS_HomelandVisit_HelpUpgrade_Req {
    std::int64_t PlayerId = 0;
    int ServerId = 0, BuildId = 0;
    FIELDS(GS_HomelandVisit_HelpUpgrade_Req, PlayerId, ServerId, BuildId)
};
// Brings the visited homeland again in the same form as the visit itself, so one handler can show
// either.
HOME_ACK(GS_HomelandVisit_HelpUpgrade_Ack, PlayerHomeland)
struct GS_HomelandVisit_VisitorList_Req {
    FIELDS(GS_HomelandVisit_VisitorList_Req)
};
struct GS_HomelandVisit_VisitorList_Ack {
    std::vector<FriendsDetail> VisitorList;
    FIELDS(GS_HomelandVisit_VisitorList_Ack, VisitorList)
};
