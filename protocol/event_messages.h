// Messages of events with targets, shops and exchanges. A request names its event; the answer brings all of that kind.
#pragma once
#include "protocol/operate.h"
#include "protocol/short_forms.h"

// Further arguments become int fields: EVENT_REQUEST(GS_Operate_JiZi_Req, Index, Count)
#define EVENT_REQUEST(Name, ...)                      \
    struct Name {                                     \
        GivenId UUID;                                 \
        __VA_OPT__(int __VA_ARGS__;)                  \
        FIELDS(Name, UUID __VA_OPT__(, ) __VA_ARGS__) \
    };
// List does two jobs: it picks the member of OperateInfo whose type the answer takes, and it names
// the field in the answer. For JiZiList this gives ANSWER(GS_Operate_JiZi_Ack,
// decltype(OperateInfo::JiZiList), JiZiList). decltype reads the declared type without needing an
// OperateInfo object, so changing the type there changes the answers with it, and a misspelt list
// fails to compile. Several answers may share a list, as PropsExchange and PropsExchangeTarget do.
// Uses take no semicolon of their own. An answer that needs a second field cannot use this macro
// and is written as a struct.
#define EVENT_ANSWER(Name, List) ANSWER(Name, decltype(OperateInfo::List), List)

// --- Claims

EVENT_REQUEST(GS_Operate_RechargeDaily_Req, Index)
EVENT_ANSWER(GS_Operate_RechargeDaily_Ack, RechargeDailyList)
EVENT_REQUEST(GS_Operate_RechargeDailySingle_Req, Index)
EVENT_ANSWER(GS_Operate_RechargeDailySingle_Ack, RechargeDailySingleList)
EVENT_REQUEST(GS_Operate_RechargeDailySum_Req, Index)
EVENT_ANSWER(GS_Operate_RechargeDailySum_Ack, RechargeDailySumList)
EVENT_REQUEST(GS_Operate_RechargeSingle_Req, Index)
EVENT_ANSWER(GS_Operate_RechargeSingle_Ack, RechargeSingleList)
EVENT_REQUEST(GS_Operate_RechargeSum_Req, Index)
EVENT_ANSWER(GS_Operate_RechargeSum_Ack, RechargeSumList)
EVENT_REQUEST(GS_Operate_ConsumDailySum_Req, Index)
EVENT_ANSWER(GS_Operate_ConsumDailySum_Ack, ConsumDailySumList)
EVENT_REQUEST(GS_Operate_ConsumSum_Req, Index)
EVENT_ANSWER(GS_Operate_ConsumSum_Ack, ConsumSumList)
EVENT_REQUEST(GS_Operate_LoginSum_Req, Index)
EVENT_ANSWER(GS_Operate_LoginSum_Ack, LoginSumList)
EVENT_REQUEST(GS_Operate_BarDraw_Req, Index)
EVENT_ANSWER(GS_Operate_BarDraw_Ack, BarDrawList)
EVENT_REQUEST(GS_Operate_CollectHero_Req, Index)
EVENT_ANSWER(GS_Operate_CollectHero_Ack, CollectHeroList)
EVENT_REQUEST(GS_Operate_PropsExchangeTarget_Req, Index)
EVENT_ANSWER(GS_Operate_PropsExchangeTarget_Ack, PropsExchangeList)
EVENT_REQUEST(GS_Operate_DailyActive_Req)
EVENT_ANSWER(GS_Operate_DailyActive_Ack, DailyActiveList)

// --- Buying or exchanging a row a number of times

EVENT_REQUEST(GS_Operate_LimitTimeShop_Req, Index, Count)
EVENT_ANSWER(GS_Operate_LimitTimeShop_Ack, LimitTimeShopList)
EVENT_REQUEST(GS_Operate_PropsExchange_Req, Index, Count)
EVENT_ANSWER(GS_Operate_PropsExchange_Ack, PropsExchangeList)
EVENT_REQUEST(GS_Operate_JiZi_Req, Index, Count)
EVENT_ANSWER(GS_Operate_JiZi_Ack, JiZiList)
EVENT_REQUEST(GS_Operate_ResourceExchange_Req, Index, Count)
EVENT_ANSWER(GS_Operate_ResourceExchange_Ack, ResourceExchangeList)
