// Messages of the activities. An answer carries the activity's whole record; if it is missing, the activity is over.
#pragma once
#include "protocol/activity.h"

#define PLAIN_REQUEST(Name) \
    struct Name##_Req {     \
        FIELDS(Name##_Req)  \
    };
#define ACTIVITY_ANSWER(Name, Record)          \
    struct Name##_Ack : Changed {              \
        decltype(ActivityInfo::Record) Record; \
        FIELDS_OF(Changed, Name##_Ack, Record) \
    };
#define ACTIVITY_MESSAGE(Name, Record) PLAIN_REQUEST(Name) ACTIVITY_ANSWER(Name, Record)

ACTIVITY_MESSAGE(GS_Activity_Sign, DailySign)
ACTIVITY_MESSAGE(GS_Activity_SignTargetAward, DailySign)
ACTIVITY_MESSAGE(GS_Activity_NoviceLogin, NoviceLogin)
ACTIVITY_MESSAGE(GS_Activity_TiliBankAwardAll, TiliBank)
ACTIVITY_MESSAGE(GS_Activity_BubbleGiftRand, BubbleGift)
ACTIVITY_MESSAGE(GS_Activity_DepositDailyAward, DepositInfo)
ACTIVITY_MESSAGE(GS_Activity_RebateAward, RebateAward)
ACTIVITY_MESSAGE(GS_Activity_SuperCardAward, SuperCard)
ACTIVITY_MESSAGE(GS_Activity_TurntableRefresh, Turntable)
ACTIVITY_MESSAGE(GS_Zhanling_Data, Zhanling)

PLAIN_REQUEST(GS_Activity_Data)
struct GS_Activity_Data_Ack {
    ::ActivityInfo ActivityInfo;
    FIELDS(GS_Activity_Data_Ack, ActivityInfo)
};

struct GS_Zhanling_PassAward_Req {
    int Pass = 0;  // a role level
    FIELDS(GS_Zhanling_PassAward_Req, Pass)
};
ACTIVITY_ANSWER(GS_Zhanling_PassAward, Zhanling)

struct GS_Activity_TiliBankAward_Req {
    std::int64_t TiliTm = 0;
    FIELDS(GS_Activity_TiliBankAward_Req, TiliTm)
};
ACTIVITY_ANSWER(GS_Activity_TiliBankAward, TiliBank)

struct GS_Activity_BubbleGiftBuy_Req {
    int Id = 0;
    FIELDS(GS_Activity_BubbleGiftBuy_Req, Id)
};
ACTIVITY_ANSWER(GS_Activity_BubbleGiftBuy, BubbleGift)

// --- The deposit and the lucky diamond; their answers also list what other players have won

struct DiamondRecord {
    std::string RoleName;
    int Diamond = 0;
    FIELDS(DiamondRecord, RoleName, Diamond)
};

struct DepositNews : Changed {
    std::optional<::DepositInfo> DepositInfo;
    std::vector<DiamondRecord> RecordList;
    FIELDS_OF(Changed, DepositNews, DepositInfo, RecordList)
};
PLAIN_REQUEST(GS_Activity_DepositData)
struct GS_Activity_DepositData_Ack : DepositNews {
    FIELDS_OF(DepositNews, GS_Activity_DepositData_Ack)
};
PLAIN_REQUEST(GS_Activity_DepositGain)
struct GS_Activity_DepositGain_Ack : DepositNews {
    FIELDS_OF(DepositNews, GS_Activity_DepositGain_Ack)
};
struct GS_Activity_DepositAdd_Req {
    int Diamond = 0;
    FIELDS(GS_Activity_DepositAdd_Req, Diamond)
};
ACTIVITY_ANSWER(GS_Activity_DepositAdd, DepositInfo)

PLAIN_REQUEST(GS_Activity_LuckyDiamond)
struct GS_Activity_LuckyDiamond_Ack : Changed {
    int HitDiamond = 0;
    std::optional<::LuckyDiamond> LuckyDiamond;  // the next tier
    std::vector<DiamondRecord> RecordList;
    FIELDS_OF(Changed, GS_Activity_LuckyDiamond_Ack, HitDiamond, LuckyDiamond, RecordList)
};
PLAIN_REQUEST(GS_Activity_LuckyDiamondRecord)
struct GS_Activity_LuckyDiamondRecord_Ack {
    std::vector<DiamondRecord> RecordList;
    FIELDS(GS_Activity_LuckyDiamondRecord_Ack, RecordList)
};

// --- The turntable, which no screen shows

PLAIN_REQUEST(GS_Activity_Turntable)
struct GS_Activity_Turntable_Ack : Changed {
    int Index = 0;
    std::optional<Json> Turntable;
    FIELDS_OF(Changed, GS_Activity_Turntable_Ack, Index, Turntable)
};
struct GS_Activity_TurntableTargetAward_Req {
    int Count = 0;
    FIELDS(GS_Activity_TurntableTargetAward_Req, Count)
};
ACTIVITY_ANSWER(GS_Activity_TurntableTargetAward, Turntable)
