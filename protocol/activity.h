// Activities that are always available, and the rankings of a server's first days
#pragma once
#include "protocol/data_change.h"

struct EOpeartePlanType {
    static constexpr int Normal = 1, NewServer = 2, Holiday = 3;
};

// The kinds of timed event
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

struct ZhanlingInfo {  // the level fund; its steps are role levels
    int Active = 0;    // 1: the paid track is bought
    int Reach = 0;
    int LowAward = 0, HighAward = 0;  // free and paid track: claimed up to this level
    int GoodsId = 0;
    FIELDS(ZhanlingInfo, Active, Reach, LowAward, HighAward, GoodsId)
};

inline constexpr int SuperCardStep = 100;  // diamonds per further VIP level
struct SuperCardInfo {
    std::int64_t EndTm = 0;  // 0: not bought
    int GetVip = 0;          // awards are claimed up to this VIP level
    int GoodsId = 0;
    ::AwardList AwardList;
    FIELDS(SuperCardInfo, EndTm, GetVip, GoodsId, AwardList)
};

struct LoginDay {
    int Day = 0, State = 0;  // ECommonState
    FIELDS(LoginDay, Day, State)
};
struct NoviceLoginInfo {
    std::int64_t StartTm = 0;
    std::vector<LoginDay> DayList;
    FIELDS(NoviceLoginInfo, StartTm, DayList)
};

struct BubbleGoods {
    int Id = 0;
    std::int64_t EndTm = 0;
    int Price = 0, Discount = 0;  // Price: in diamonds, already reduced; Discount: tenths taken off
    ::AwardList AwardList;
    FIELDS(BubbleGoods, Id, EndTm, Price, Discount, AwardList)
};
struct BubbleGift {            // the offer of the elf in the city
    int IsOpen = 1;            // 0: no new offers
    std::int64_t WaitEnd = 0;  // when the next offer is due
    std::optional<BubbleGoods> GoodsItem;
    FIELDS(BubbleGift, IsOpen, WaitEnd, GoodsItem)
};

struct SignTarget {
    int TargetIndex = 0, TargetState = 0;  // a row of qnSignTargetTable
    FIELDS(SignTarget, TargetIndex, TargetState)
};
struct DailySignInfo {
    int SignDay = 0, DailyState = 0;  // today's row of qnSignTable; those before it are signed
    int SignTotal = 0, TargetState = 0;
    std::optional<SignTarget> TargetAward;  // none: all are claimed
    FIELDS(DailySignInfo, SignDay, DailyState, SignTotal, TargetState, TargetAward)
};

struct TiliPack {
    std::int64_t TiliTm = 0;  // when it can be claimed; also identifies the pack
    int TiliCount = 0;
    FIELDS(TiliPack, TiliTm, TiliCount)
};
struct TiliBank {  // stamina waiting to be collected
    std::vector<TiliPack> TiliList;
    int MaxCount = 0;
    FIELDS(TiliBank, TiliList, MaxCount)
};

struct LuckyDiamond {
    int Diamond = 0;  // price of the next try; 0: no tries left
    int NeedVip = 0, MaxIncome = 0;
    FIELDS(LuckyDiamond, Diamond, NeedVip, MaxIncome)
};

inline constexpr int DepositDays = 7, DepositLevel = 30;  // how long a deposit runs; role level that unlocks it
struct DepositInfo {
    int DailyAward = 0;             // 1: today's award is claimed
    std::int64_t EndTm = 0;         // 0: no deposit is running
    int Level = 1, ReachCount = 0;  // row of qnDepositTable; deposits collected
    int Invest = 0, Revenue = 0, LeftDays = 0;
    FIELDS(DepositInfo, DailyAward, EndTm, Level, ReachCount, Invest, Revenue, LeftDays)
    int daysThatCount(std::int64_t now) const {  // whole days left for diamonds deposited now
        constexpr int Day = 86400;
        return EndTm ? int(std::clamp<std::int64_t>((EndTm - now) / Day, 0, DepositDays)) : DepositDays;
    }
};

struct Rebate {
    int State = 0;
    int Amount = 0;  // recharged during the closed test
    ::AwardList AwardList;
    FIELDS(Rebate, State, Amount, AwardList)
};
struct RebateAward {
    std::optional<Rebate> RechargeRebate, Login7Rebate;
    FIELDS(RebateAward, RechargeRebate, Login7Rebate)
};

struct ActivityInfo {
    std::optional<::DepositInfo> DepositInfo;
    std::optional<DailySignInfo> DailySign;
    std::optional<::TiliBank> TiliBank;
    std::optional<::LuckyDiamond> LuckyDiamond;
    std::optional<ZhanlingInfo> Zhanling;
    std::optional<SuperCardInfo> SuperCard;
    std::optional<NoviceLoginInfo> NoviceLogin;
    std::optional<::BubbleGift> BubbleGift;
    std::optional<::RebateAward> RebateAward;
    std::optional<Json> Turntable;  // stored but never read
    FIELDS(ActivityInfo, DepositInfo, DailySign, TiliBank, LuckyDiamond, Zhanling, SuperCard, NoviceLogin, BubbleGift,
           RebateAward, Turntable)
};

struct OpsRankBasic {
    std::int64_t SettleTm = 0;
    FIELDS(OpsRankBasic, SettleTm)
};
struct OpsRankHeirloom {
    int WinCount = 0, TargetAward = 0;  // an award is waiting while WinCount exceeds TargetAward
    FIELDS(OpsRankHeirloom, WinCount, TargetAward)
};
struct OpenServerInfo {  // rankings of a server's first days
    std::vector<OpsRankBasic> OpsRankBasicList;
    std::int64_t OpsRankEndTm = 0;
    std::optional<::OpsRankHeirloom> OpsRankHeirloom;
    FIELDS(OpenServerInfo, OpsRankBasicList, OpsRankEndTm, OpsRankHeirloom)
};

SECTION(::ActivityInfo, ActivityInfo)
SECTION(::OpenServerInfo, OpenServerInfo)

struct GS_OpenServer_RankHeirloom_Req {
    FIELDS(GS_OpenServer_RankHeirloom_Req)
};
struct GS_OpenServer_RankHeirloom_Ack : Changed {
    ::OpsRankHeirloom OpsRankHeirloom;
    FIELDS_OF(Changed, GS_OpenServer_RankHeirloom_Ack, OpsRankHeirloom)
};
