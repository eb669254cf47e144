// Events that the game's operators start and end, in one list per kind. A limit of 0 means none; states are
// ECommonState.
#pragma once
#include "protocol/enums.h"
#include "protocol/holdings.h"

// Describes timed events as plain records and gathers them in OperateInfo, which arrives whole in
// GS_Operate_Data_Ack. Each list holds events of one kind; they derive from OperateEvent, so every
// listed event has a BaseInfo with its id and time span, and most kinds add rows of their own.
// Rows that can run out pair a limit with a count, which timesLeft turns into the times that
// remain. forEachEventList lets one generic visitor treat all the lists alike. A new kind needs a
// member in OperateInfo, an entry in its FIELDS and one in forEachEventList.
struct OperateBaseInfo {
    GivenId UUID;
    int Type = 0;  // EOpeartePlanType
    std::int64_t StartTm = 0, EndTm = 0;
    FIELDS(OperateBaseInfo, UUID, Type, StartTm, EndTm)
};
// How often a row of a shop or an exchange can still be taken
inline constexpr int Unlimited = 999'999;
// A limit of 5 with 3 taken leaves 2; with 7 taken it leaves 0, not -2. Limit 0 gives Unlimited,
// an ordinary large number, so callers can compare it or take a minimum without a special case.
inline int timesLeft(int limit, int taken) { return limit ? std::max(limit - taken, 0) : Unlimited; }

// Also used as it stands, for SuperCardList, whose events have nothing beyond the base.
struct OperateEvent {
    OperateBaseInfo BaseInfo;
    FIELDS(OperateEvent, BaseInfo)
};

// --- Targets to reach

struct OperateTarget {
    int Index = 0;
    std::int64_t Target = 0;
    int State = 0;
    ::AwardList AwardList;
    FIELDS(OperateTarget, Index, Target, State, AwardList)
};
// Eight lists of OperateInfo use this type directly, so the type alone does not tell recharging
// from spending or logging in; the list an event stands in does.
struct TargetEvent : OperateEvent {
    std::int64_t Count = 0;  // amount recharged or spent, or days logged in, for kinds that count
    std::vector<OperateTarget> TargetList;
    FIELDS_OF(OperateEvent, TargetEvent, Count, TargetList)
};

struct BarDrawEvent : TargetEvent {
    int BarType = 0;
    FIELDS_OF(TargetEvent, BarDrawEvent, BarType)
};
struct CollectHeroEvent : TargetEvent {
    int Rarity = 0;
    FIELDS_OF(TargetEvent, CollectHeroEvent, Rarity)
};
// The threshold is fixed here because DailyActiveEvent brings none: it has just one State and one
// AwardList for the whole event.
inline constexpr int ActiveNeeded = 100;  // daily task points
struct DailyActiveEvent : OperateEvent {
    int State = 0;
    ::AwardList AwardList;
    FIELDS_OF(OperateEvent, DailyActiveEvent, State, AwardList)
};
struct DoubleDropEvent : OperateEvent {
    int FuncType = 0;  // the mode whose drops are doubled
    FIELDS_OF(OperateEvent, DoubleDropEvent, FuncType)
};

// --- Shops and exchanges

struct TimeShopItem {
    int Index = 0;
    AwardInfo AwardDetail;
    int SalePrice = 0, Discount = 0, LimitNum = 0, Count = 0;
    FIELDS(TimeShopItem, Index, AwardDetail, SalePrice, Discount, LimitNum, Count)
};
struct TimeShopEvent : OperateEvent {
    std::vector<TimeShopItem> ItemList;
    FIELDS_OF(OperateEvent, TimeShopEvent, ItemList)
};

struct PropsExchangeItem {
    // PropsNum is an amount of the event's PropsId. The row does not name the item itself, so a
    // price can't be shown from the row alone.
    int Index = 0, PropsNum = 0, LimitNum = 0, Count = 0;
    ::AwardList AwardList;
    FIELDS(PropsExchangeItem, Index, PropsNum, LimitNum, Count, AwardList)
};
// Deriving from TargetEvent gives this kind a Count and a TargetList besides its ExchangeList, so
// code that handles TargetEvent accepts it too.
struct PropsExchangeEvent : TargetEvent {
    int PropsId = 0;
    std::vector<PropsExchangeItem> ExchangeList;
    FIELDS_OF(TargetEvent, PropsExchangeEvent, PropsId, ExchangeList)
};

struct JiZiItem {
    int Index = 0;
    // The order is kept and ids may repeat, as in a word that has the same letter twice.
    std::vector<int> Props;  // one of each is spent
    int LimitNum = 0, Count = 0;
    ::AwardList AwardList;
    FIELDS(JiZiItem, Index, Props, LimitNum, Count, AwardList)
    ::AwardList cost() const {
        ::AwardList letters;
        // Repeated ids are not merged: Props {5, 5, 8} gives three entries of amount 1, so two of
        // item 5 are needed. Code that checks the player's stock entry by entry would miss this;
        // it has to add up equal ids first.
        for (int id : Props) letters.push_back({EResourceType::Props, id, 1});
        return letters;
    }
};
struct JiZiEvent : OperateEvent {           // words to collect
    // Each pair is read by position: [0] is the id and [1] the weight.
    std::vector<std::array<int, 2>> Props;  // id and weight
    std::vector<JiZiItem> ExchangeList;
    FIELDS_OF(OperateEvent, JiZiEvent, Props, ExchangeList)
};

struct ResourceExchangeItem {
    int Index = 0;
    ::AwardList SrcList, DstList;
    // The same pair as LimitNum and Count in other rows, under a different name; generic code that
    // looks for LimitNum will not find it here.
    int Limit = 0, Count = 0;
    FIELDS(ResourceExchangeItem, Index, SrcList, DstList, Limit, Count)
};
struct ResourceExchangeEvent : OperateEvent {
    std::vector<ResourceExchangeItem> ExchangeList;
    FIELDS_OF(OperateEvent, ResourceExchangeEvent, ExchangeList)
};

// --- Games of chance

struct TimeHeroData {
    int HeroTid = 0, OnceCost = 0, OnceScore = 0, TotalScore = 0, LeftScore = 0;
    std::int64_t NextFreeTm = 0;
    FIELDS(TimeHeroData, HeroTid, OnceCost, OnceScore, TotalScore, LeftScore, NextFreeTm)
};
struct TimeHeroScoreItem {
    // soldOut() needs a positive LimitNum, since 0 means no limit: with LimitNum 3 a row is sold
    // out from Count 3 on, with LimitNum 0 at no Count. For limits of 0 or more this agrees with
    // timesLeft being 0.
    int Index = 0, Score = 0, LimitNum = 0, Count = 0;
    ::AwardList AwardList;
    FIELDS(TimeHeroScoreItem, Index, Score, LimitNum, Count, AwardList)
    bool soldOut() const { return LimitNum > 0 && Count >= LimitNum; }
};
struct TimeHeroEvent : OperateEvent {
    TimeHeroData BaseData;
    std::vector<TimeHeroScoreItem> ScoreList;
    FIELDS_OF(OperateEvent, TimeHeroEvent, BaseData, ScoreList)
};

struct LuckyDrawData {
    int HeroTid = 0, OnceCost = 0, TenCost = 0, Count = 0, LimitVip = 0;
    int Lucky = 0, OnceLucky = 0, MaxLucky = 0;
    FIELDS(LuckyDrawData, HeroTid, OnceCost, TenCost, Count, LimitVip, Lucky, OnceLucky, MaxLucky)
};
struct LuckyDrawSlot {
    int Index = 0;
    AwardInfo AwardDetail;
    int Rare = 0;
    FIELDS(LuckyDrawSlot, Index, AwardDetail, Rare)
};
// One type serves two lists, LimitVipHeroList and LimitTimeRouletteList. It holds OperateTarget
// rows without being a TargetEvent, so its Count is in BaseData, and code written for TargetEvent
// does not accept it.
struct LuckyDrawEvent : OperateEvent {  // the draw for VIPs, and the roulette
    LuckyDrawData BaseData;
    std::vector<LuckyDrawSlot> RandList;
    std::vector<OperateTarget> TargetList;
    FIELDS_OF(OperateEvent, LuckyDrawEvent, BaseData, RandList, TargetList)
};

struct CatcherPiece {
    int Id = 0, Count = 0;
    FIELDS(CatcherPiece, Id, Count)
};
struct CatcherEvent : OperateEvent {
    std::vector<int> HeroList;
    int CoinCount = 0, FragPerCoin = 0;
    // The rows here are CatcherPiece, not OperateTarget. Several events use the name TargetList
    // for row types of their own, so a template must test the type of the rows and not just the
    // member's name.
    std::vector<CatcherPiece> TargetList;
    ::AwardList AwardList;  // for a full set
    // Belongs to the one AwardList of the event; the pieces have no state of their own.
    int AwardState = 0;
    FIELDS_OF(OperateEvent, CatcherEvent, HeroList, CoinCount, FragPerCoin, TargetList, AwardList, AwardState)
};

struct BarrageText {
    int Lang = 0;
    std::string Content;
    FIELDS(BarrageText, Lang, Content)
};
struct BarrageEvent : OperateEvent {  // a red bag, sent with a message
    int LimitNum = 0, Count = 0;
    ::AwardList AwardList;
    // One message in several languages: each row pairs a Lang with its text, so a reader picks a
    // row by Lang and not by position.
    std::vector<BarrageText> LangList;
    FIELDS_OF(OperateEvent, BarrageEvent, LimitNum, Count, AwardList, LangList)
};

struct ScratchTarget {
    int Index = 0, State = 0, Prize = 0;
    std::vector<int> CardList;
    ::AwardList AwardList;
    FIELDS(ScratchTarget, Index, State, Prize, CardList, AwardList)
};
struct ScratchCardEvent : OperateEvent {
    int PropsId = 0, ResetDiamond = 0;
    // As 0 marks a covered cell, no picture may have the number 0.
    std::vector<int> ScratchList;  // the picture in each of nine cells, 0: not scratched
    std::vector<ScratchTarget> TargetList;
    FIELDS_OF(OperateEvent, ScratchCardEvent, PropsId, ResetDiamond, ScratchList, TargetList)
};

struct CipherTarget {
    // Rows of this kind have no Index; the text itself tells them apart.
    std::string Cipher;
    int State = 0;
    AwardInfo Award;
    FIELDS(CipherTarget, Cipher, State, Award)
};
struct CipherBoxEvent : OperateEvent {
    int LimitNum = 0, Count = 0;
    std::vector<CipherTarget> TargetList;
    FIELDS_OF(OperateEvent, CipherBoxEvent, LimitNum, Count, TargetList)
};

struct LanternFloor {
    int Floor = 0, State = 0;
    AwardInfo Award;
    FIELDS(LanternFloor, Floor, State, Award)
};
struct LanternChoice {
    int Index = 0;
    AwardInfo Award;
    int Selected = 0;
    FIELDS(LanternChoice, Index, Award, Selected)
};
struct LanternUltimate {
    int State = 0;
    std::vector<LanternChoice> UltimateAwardList;
    FIELDS(LanternUltimate, State, UltimateAwardList)
};
struct PrayLanternEvent : OperateEvent {
    // The default equals the value for a waiting draw, so a newly made event reads as if today's
    // draw were still free.
    int DailyFree = 0;  // 0: today's free draw waits
    std::vector<int> UnlockList;
    std::vector<LanternFloor> TargetList;
    // Stands apart from the floors because it has one State for the whole but several awards to
    // choose from, with the choice marked in the rows.
    LanternUltimate Ultimate;
    FIELDS_OF(OperateEvent, PrayLanternEvent, DailyFree, UnlockList, TargetList, Ultimate)
};

struct FusionBase {
    int Score = 0, BestScore = 0, HistoryScore = 0, ActScore = 0;
    int Clean = 0;  // clears left
    std::vector<OperateTarget> TargetList;
    FIELDS(FusionBase, Score, BestScore, HistoryScore, ActScore, Clean, TargetList)
};
struct FusionEvent : OperateEvent {  // the merge board
    ::FusionBase FusionBase;
    FIELDS_OF(OperateEvent, FusionEvent, FusionBase)
};

// --- Tracks and gifts

struct HolidayExchangeItem {
    // LimitCount and ExchangeCount are this row's limit and count, the pair that timesLeft
    // expects.
    int Index = 0, ScoreCost = 0, LimitCount = 0, ExchangeCount = 0;
    ::AwardList AwardList;
    FIELDS(HolidayExchangeItem, Index, ScoreCost, LimitCount, ExchangeCount, AwardList)
};
struct HolidayTaskItem {
    int TaskId = 0, TaskType = 0;
    // Progress and goal are both 64 bits wide, so they can be compared without narrowing.
    std::int64_t Reach = 0, Target = 0;
    int State = 0;
    FIELDS(HolidayTaskItem, TaskId, TaskType, Reach, Target, State)
};
struct HolidayTaskEvent : OperateEvent {
    int HeroId = 0, GoodsId = 0, ActiveState = 0;  // what buys the paid track; whether it is bought
    int Level = 0, Exp = 0, LowAwardLevel = 0, HighAwardLevel = 0, TotalScore = 0, ExchangeScore = 0;
    std::vector<HolidayExchangeItem> ExchangeList;
    std::vector<HolidayTaskItem> TaskList;
    FIELDS_OF(OperateEvent, HolidayTaskEvent, HeroId, GoodsId, ActiveState, Level, Exp, LowAwardLevel, HighAwardLevel,
              TotalScore, ExchangeScore, ExchangeList, TaskList)
};

struct ChainGoods {
    // GoodsId also decides how a gift is obtained: 0 must not be sent to the store as goods to
    // buy.
    int Index = 0, GoodsId = 0, State = 0, Score = 0;  // GoodsId 0: free
    ::AwardList AwardList;
    FIELDS(ChainGoods, Index, GoodsId, State, Score, AwardList)
};
struct InfiniteGiftEvent : OperateEvent {
    // BuyCount covers the whole chain, including taken gifts that GoodsList no longer holds;
    // ClientIndex relies on this.
    int BuyCount = 0, TotalScore = 0;
    // Empty differs from 0: an empty optional compared with 0 is false, so an event without this
    // state does not look as if a gift were waiting.
    std::optional<int> DailyFreeState;  // 0: today's gift waits
    ::AwardList DailyFreeAward;
    // ClientIndex counts from 1 and calls front(), so this list must not be empty then. With
    // BuyCount 3 and a first row in state END, that row is the third gift and the next the fourth;
    // if the first row is not yet taken, it is the fourth itself. This holds while no row after
    // the first is taken.
    std::vector<ChainGoods> GoodsList;
    std::vector<OperateTarget> TargetList;
    FIELDS_OF(OperateEvent, InfiniteGiftEvent, BuyCount, TotalScore, DailyFreeState, DailyFreeAward, GoodsList,
              TargetList)
    // Position of GoodsList[at] in the whole chain: the first gift not taken yet follows the BuyCount taken ones.
    int ClientIndex(int at) const { return BuyCount + at + (GoodsList.front().State == ECommonState::END ? 0 : 1); }
};

struct OperateGoods {
    int GoodsId = 0;
    double Price = 0;
    int LimitNum = 0, BoughtCount = 0;
    ::AwardList AwardList;
    FIELDS(OperateGoods, GoodsId, Price, LimitNum, BoughtCount, AwardList)
};
struct OperateDirect {
    // Unlike OperateGoods, the row has no price or awards; they must be looked up through this id.
    int DirectId = 0;  // a row of qnVipDirectShopTable
    int LimitNum = 0, BoughtCount = 0;
    FIELDS(OperateDirect, DirectId, LimitNum, BoughtCount)
};
struct RechargeGiftEvent : OperateEvent {
    std::vector<OperateGoods> GoodsList;
    std::vector<OperateDirect> DirectList;
    FIELDS_OF(OperateEvent, RechargeGiftEvent, GoodsList, DirectList)
};
struct FreeRechargeGift {
    // OperateInfo holds this gift as an optional, so that having no gift at all is not taken for
    // State 0.
    int State = 0;  // 0: it can be claimed
    ::AwardList AwardList;
    FIELDS(FreeRechargeGift, State, AwardList)
};

struct OperateInfo {
    std::vector<TargetEvent> RechargeDailyList, RechargeDailySingleList, RechargeDailySumList, RechargeSingleList,
        RechargeSumList, ConsumDailySumList, ConsumSumList, LoginSumList;
    std::vector<BarDrawEvent> BarDrawList;
    std::vector<CollectHeroEvent> CollectHeroList;
    std::vector<DailyActiveEvent> DailyActiveList;
    std::vector<DoubleDropEvent> DoubleDropList;
    std::vector<OperateEvent> SuperCardList;
    std::vector<TimeShopEvent> LimitTimeShopList;
    std::vector<PropsExchangeEvent> PropsExchangeList;
    std::vector<JiZiEvent> JiZiList;
    std::vector<ResourceExchangeEvent> ResourceExchangeList;
    std::vector<TimeHeroEvent> LimitTimeHeroList;
    std::vector<LuckyDrawEvent> LimitVipHeroList, LimitTimeRouletteList;
    std::vector<CatcherEvent> LimitTimeCatcherList;
    std::vector<BarrageEvent> BarrageCmdList;
    std::vector<ScratchCardEvent> ScratchCardList;
    std::vector<CipherBoxEvent> CipherBoxList;
    std::vector<PrayLanternEvent> PrayLanternList;
    std::vector<HolidayTaskEvent> HolidayTaskList;
    std::vector<InfiniteGiftEvent> InfiniteGiftList;
    std::vector<RechargeGiftEvent> RechargeGiftList;
    // This and the free gift below are optionals, not lists. forEachEventList passes them by, so
    // code that walks all events must handle them separately and check that they hold a value.
    std::optional<FusionEvent> FusionInfo;
    std::optional<FreeRechargeGift> RechargeGiftFreeAward;
    FIELDS(OperateInfo, RechargeDailyList, RechargeDailySingleList, RechargeDailySumList, RechargeSingleList,
           RechargeSumList, ConsumDailySumList, ConsumSumList, LoginSumList, BarDrawList, CollectHeroList,
           DailyActiveList, DoubleDropList, SuperCardList, LimitTimeShopList, PropsExchangeList, JiZiList,
           ResourceExchangeList, LimitTimeHeroList, LimitVipHeroList, LimitTimeRouletteList, LimitTimeCatcherList,
           BarrageCmdList, ScratchCardList, CipherBoxList, PrayLanternList, HolidayTaskList, InfiniteGiftList,
           RechargeGiftList, FusionInfo, RechargeGiftFreeAward)
};
SECTION(::OperateInfo, OperateInfo)

template <class Kind>
using EventList = std::vector<Kind> OperateInfo::*;

// Calls `visit` with each EventList.
void forEachEventList(auto visit) {
    using O = OperateInfo;
    // The fold over the comma calls `visit` once per list, from left to right. The lists differ in
    // type, so `visit` must be generic. It gets a pointer to a member, not a vector: apply it as
    // info.*list, which also lets one visitor compare the same list in two OperateInfo objects.
    auto each = [&](auto... lists) { (visit(lists), ...); };
    // A list left out here still compiles and is silently skipped by every caller.
    each(&O::RechargeDailyList, &O::RechargeDailySingleList, &O::RechargeDailySumList, &O::RechargeSingleList,
         &O::RechargeSumList, &O::ConsumDailySumList, &O::ConsumSumList, &O::LoginSumList, &O::BarDrawList,
         &O::CollectHeroList, &O::DailyActiveList, &O::DoubleDropList, &O::SuperCardList, &O::LimitTimeShopList,
         &O::PropsExchangeList, &O::JiZiList, &O::ResourceExchangeList, &O::LimitTimeHeroList, &O::LimitVipHeroList,
         &O::LimitTimeRouletteList, &O::LimitTimeCatcherList, &O::BarrageCmdList, &O::ScratchCardList,
         &O::CipherBoxList, &O::PrayLanternList, &O::HolidayTaskList, &O::InfiniteGiftList, &O::RechargeGiftList);
}

// Chance that a won level drops one of an event's props, in per cent
inline constexpr int EventPropsChance = 25, EliteEventPropsChance = 100;

struct GS_Operate_Data_Req {
    FIELDS(GS_Operate_Data_Req)
};
// With no event running, the lists are simply empty; there is no separate sign for that.
struct GS_Operate_Data_Ack {
    ::OperateInfo OperateInfo;
    FIELDS(GS_Operate_Data_Ack, OperateInfo)
};
