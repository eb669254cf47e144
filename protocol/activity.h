// Activities that are always there.
#pragma once
#include "protocol/data_change.h"

struct EOpeartePlanType {
    static constexpr int Normal = 1, NewServer = 2, Holiday = 3;
};

// The kinds of operations event.
struct EOperateType {
    static constexpr int RechargeDaily = 1, RechargeDailySingle = 2, RechargeDailySum = 3, RechargeSingle = 4,
                         RechargeSum = 5, RechargeGift = 6, ConsumDailySum = 7, ConsumSum = 8, LimitTimeHero = 9,
                         LimitTimeShop = 10, LimitVipHero = 11, LoginSum = 12, DailyActive = 13, BarDrawNormal = 14,
                         BarDrawCountry = 15, DoubleDropForce = 16, DoubleDropElite = 17, DoubleDropTrial = 18,
                         Bloody = 19, PropsExchange = 20, ScratchCard = 21, JiZi = 22, CollectHero = 23, CipherBox = 24,
                         BarrageCmd = 25, SuperCard = 26, LimitTimeCatcher = 27, HolidayTask = 28, PrayLantern = 30,
                         ResourceExchange = 31, Fusion = 33, NoviceGift = 34, MonthCard = 35, DailySign = 36,
                         LuckyDiamond = 37, DailyTili = 38, LoginAward = 40, LoginAward30 = 41, EndlessMine = 42,
                         Deposit = 45, InfiniteGift = 46, LimitTimeRoulette = 47;
};

struct ZhanlingInfo {  // the growth pass
    int Active = 0;
    FIELDS(ZhanlingInfo, Active)
};
struct SuperCardInfo {
    std::int64_t EndTm = 0;  // 0: not bought
    int GetVip = 0;          // the VIP level up to which its awards were taken
    FIELDS(SuperCardInfo, EndTm, GetVip)
};
struct LoginDay {
    int Day = 0, State = 0;  // ECommonState
    FIELDS(LoginDay, Day, State)
};
struct NoviceLoginInfo {
    std::vector<LoginDay> DayList;
    FIELDS(NoviceLoginInfo, DayList)
};
struct BubbleGoods {
    int Id = 0;
    std::int64_t EndTm = 0;
    FIELDS(BubbleGoods, Id, EndTm)
};
struct BubbleGift {            // what the elf in the city offers
    int IsOpen = 1;            // 0: no new offers
    std::int64_t WaitEnd = 0;  // when the next one is due
    std::optional<BubbleGoods> GoodsItem;
    FIELDS(BubbleGift, IsOpen, WaitEnd, GoodsItem)
};
struct DailySignInfo {
    int SignDay = 0;
    FIELDS(DailySignInfo, SignDay)
};
struct DepositInfo {
    int DailyAward = 0;  // 1: today's is taken
    FIELDS(DepositInfo, DailyAward)
};
struct ActivityInfo {
    std::optional<::DepositInfo> DepositInfo;
    std::optional<DailySignInfo> DailySign;
    std::optional<ZhanlingInfo> Zhanling;
    std::optional<SuperCardInfo> SuperCard;
    std::optional<NoviceLoginInfo> NoviceLogin;
    std::optional<::BubbleGift> BubbleGift;
    FIELDS(ActivityInfo, DepositInfo, DailySign, Zhanling, SuperCard, NoviceLogin, BubbleGift)
};

struct OverlordBaseInfo {
    std::int64_t StartTm = 0, EndTm = 0;
    int Active = 0;  // 1: he has bought this period's track
    FIELDS(OverlordBaseInfo, StartTm, EndTm, Active)
};
struct OverlordInfo {
    OverlordBaseInfo BaseInfo;
    FIELDS(OverlordInfo, BaseInfo)
};

struct BloodyBaseInfo {  // the contest
    std::int64_t StartTm = 0, EndTm = 0, SettleTm = 0;
    FIELDS(BloodyBaseInfo, StartTm, EndTm, SettleTm)
};

struct OpsRankBasic {
    std::int64_t SettleTm = 0;
    FIELDS(OpsRankBasic, SettleTm)
};
struct OpsRankHeirloom {
    int WinCount = 0, TargetAward = 0;  // an award waits while more were won than taken
    FIELDS(OpsRankHeirloom, WinCount, TargetAward)
};
struct OpenServerInfo {  // rankings of a server's first days
    std::vector<OpsRankBasic> OpsRankBasicList;
    std::int64_t OpsRankEndTm = 0;
    std::optional<::OpsRankHeirloom> OpsRankHeirloom;
    FIELDS(OpenServerInfo, OpsRankBasicList, OpsRankEndTm, OpsRankHeirloom)
};

SECTION(::ActivityInfo, ActivityInfo)
SECTION(::OverlordInfo, OverlordInfo)
SECTION(::BloodyBaseInfo, BloodyBaseInfo)
SECTION(::OpenServerInfo, OpenServerInfo)

struct GS_Activity_BubbleGiftRand_Req {
    FIELDS(GS_Activity_BubbleGiftRand_Req)
};
struct GS_Activity_BubbleGiftRand_Ack : Changed {
    ::BubbleGift BubbleGift;
    FIELDS_OF(Changed, GS_Activity_BubbleGiftRand_Ack, BubbleGift)
};

struct GS_OpenServer_RankHeirloom_Req {
    FIELDS(GS_OpenServer_RankHeirloom_Req)
};
struct GS_OpenServer_RankHeirloom_Ack : Changed {
    ::OpsRankHeirloom OpsRankHeirloom;
    FIELDS_OF(Changed, GS_OpenServer_RankHeirloom_Ack, OpsRankHeirloom)
};
