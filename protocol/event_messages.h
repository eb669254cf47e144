// Messages of events with targets, shops and exchanges. A request names its event; the answer brings all of that kind.
#pragma once
#include "protocol/data_change.h"
#include "protocol/operate.h"

// Further arguments become int fields: EVENT_REQUEST(GS_Operate_JiZi, Index, Count)
#define EVENT_REQUEST(Name, ...)                            \
    struct Name##_Req {                                     \
        std::string UUID;                                   \
        __VA_OPT__(int __VA_ARGS__;)                        \
        FIELDS(Name##_Req, UUID __VA_OPT__(, ) __VA_ARGS__) \
    };
#define EVENT_ANSWER(Name, List)             \
    struct Name##_Ack : Changed {            \
        decltype(OperateInfo::List) List;    \
        FIELDS_OF(Changed, Name##_Ack, List) \
    };
#define EVENT_MESSAGE(Name, List, ...) EVENT_REQUEST(Name, __VA_ARGS__) EVENT_ANSWER(Name, List)

// --- Claims

EVENT_MESSAGE(GS_Operate_RechargeDaily, RechargeDailyList, Index)
EVENT_MESSAGE(GS_Operate_RechargeDailySingle, RechargeDailySingleList, Index)
EVENT_MESSAGE(GS_Operate_RechargeDailySum, RechargeDailySumList, Index)
EVENT_MESSAGE(GS_Operate_RechargeSingle, RechargeSingleList, Index)
EVENT_MESSAGE(GS_Operate_RechargeSum, RechargeSumList, Index)
EVENT_MESSAGE(GS_Operate_ConsumDailySum, ConsumDailySumList, Index)
EVENT_MESSAGE(GS_Operate_ConsumSum, ConsumSumList, Index)
EVENT_MESSAGE(GS_Operate_LoginSum, LoginSumList, Index)
EVENT_MESSAGE(GS_Operate_BarDraw, BarDrawList, Index)
EVENT_MESSAGE(GS_Operate_CollectHero, CollectHeroList, Index)
EVENT_MESSAGE(GS_Operate_PropsExchangeTarget, PropsExchangeList, Index)
EVENT_MESSAGE(GS_Operate_DailyActive, DailyActiveList)

// --- Buying or exchanging a row a number of times

EVENT_MESSAGE(GS_Operate_LimitTimeShop, LimitTimeShopList, Index, Count)
EVENT_MESSAGE(GS_Operate_PropsExchange, PropsExchangeList, Index, Count)
EVENT_MESSAGE(GS_Operate_JiZi, JiZiList, Index, Count)
EVENT_MESSAGE(GS_Operate_ResourceExchange, ResourceExchangeList, Index, Count)
