// Messages of the activities. An answer carries the activity's whole record; if it is missing, the activity is over.
#pragma once
#include "protocol/activity.h"
#include "protocol/short_forms.h"

// Declares the requests about activities and the answers to them. An answer built by this macro
// takes its field's type from the member of ActivityInfo with the same name, so the two can't
// drift apart, and a record that ActivityInfo doesn't have fails to compile. DailySign, for
// example, gives std::optional<DailySignInfo>. Answers with more to tell than one record, such as
// the deposit's news, are written out as structs.
#define ACTIVITY_ANSWER(Name, Record) ANSWER(Name, decltype(ActivityInfo::Record), Record)

PLAIN_REQUEST(GS_Activity_Sign_Req)
ACTIVITY_ANSWER(GS_Activity_Sign_Ack, DailySign)
PLAIN_REQUEST(GS_Activity_SignTargetAward_Req)
ACTIVITY_ANSWER(GS_Activity_SignTargetAward_Ack, DailySign)
PLAIN_REQUEST(GS_Activity_NoviceLogin_Req)
ACTIVITY_ANSWER(GS_Activity_NoviceLogin_Ack, NoviceLogin)
PLAIN_REQUEST(GS_Activity_TiliBankAwardAll_Req)
ACTIVITY_ANSWER(GS_Activity_TiliBankAwardAll_Ack, TiliBank)
PLAIN_REQUEST(GS_Activity_BubbleGiftRand_Req)
ACTIVITY_ANSWER(GS_Activity_BubbleGiftRand_Ack, BubbleGift)
PLAIN_REQUEST(GS_Activity_DepositDailyAward_Req)
ACTIVITY_ANSWER(GS_Activity_DepositDailyAward_Ack, DepositInfo)
PLAIN_REQUEST(GS_Activity_RebateAward_Req)
ACTIVITY_ANSWER(GS_Activity_RebateAward_Ack, RebateAward)
PLAIN_REQUEST(GS_Activity_SuperCardAward_Req)
ACTIVITY_ANSWER(GS_Activity_SuperCardAward_Ack, SuperCard)
PLAIN_REQUEST(GS_Activity_TurntableRefresh_Req)
ACTIVITY_ANSWER(GS_Activity_TurntableRefresh_Ack, Turntable)
PLAIN_REQUEST(GS_Zhanling_Data_Req)
ACTIVITY_ANSWER(GS_Zhanling_Data_Ack, Zhanling)

PLAIN_REQUEST(GS_Activity_Data_Req)
struct GS_Activity_Data_Ack {
    ::ActivityInfo ActivityInfo;
    // ActivityInfo itself isn't optional here, but its members are, so whether an activity is over
    // has to be tested member by member.
    FIELDS(GS_Activity_Data_Ack, ActivityInfo)
};

struct GS_Zhanling_PassAward_Req {
    int Pass = 0;  // a role level
    FIELDS(GS_Zhanling_PassAward_Req, Pass)
};
ACTIVITY_ANSWER(GS_Zhanling_PassAward_Ack, Zhanling)

struct GS_Activity_TiliBankAward_Req {
    // Packs have no other id, so this must be the TiliTm of an entry in TiliBank::TiliList, passed
    // back unchanged.
    std::int64_t TiliTm = 0;
    FIELDS(GS_Activity_TiliBankAward_Req, TiliTm)
};
ACTIVITY_ANSWER(GS_Activity_TiliBankAward_Ack, TiliBank)

struct GS_Activity_BubbleGiftBuy_Req {
    int Id = 0;
    FIELDS(GS_Activity_BubbleGiftBuy_Req, Id)
};
ACTIVITY_ANSWER(GS_Activity_BubbleGiftBuy_Ack, BubbleGift)

// --- The deposit and the lucky diamond; their answers also list what other players have won

struct DiamondRecord {
    std::string RoleName;
    int Diamond = 0;
    FIELDS(DiamondRecord, RoleName, Diamond)
};

// Shared by the answers to DepositData and DepositGain, which add no fields of their own.
// GS_Activity_DepositAdd_Ack isn't built on it and names only DepositInfo, so it brings no new
// RecordList.
struct DepositNews : Changed {
    std::optional<::DepositInfo> DepositInfo;
    std::vector<DiamondRecord> RecordList;
    FIELDS_OF(Changed, DepositNews, DepositInfo, RecordList)
};
PLAIN_REQUEST(GS_Activity_DepositData_Req)
struct GS_Activity_DepositData_Ack : DepositNews {
    FIELDS_OF(DepositNews, GS_Activity_DepositData_Ack)
};
PLAIN_REQUEST(GS_Activity_DepositGain_Req)
struct GS_Activity_DepositGain_Ack : DepositNews {
    FIELDS_OF(DepositNews, GS_Activity_DepositGain_Ack)
};
struct GS_Activity_DepositAdd_Req {
    // How long these diamonds count follows from DepositInfo::daysThatCount: with 302400 seconds
    // to EndTm, 3.5 days are cut to 3; with no deposit running it is the full 7.
    int Diamond = 0;
    FIELDS(GS_Activity_DepositAdd_Req, Diamond)
};
ACTIVITY_ANSWER(GS_Activity_DepositAdd_Ack, DepositInfo)

PLAIN_REQUEST(GS_Activity_LuckyDiamond_Req)
struct GS_Activity_LuckyDiamond_Ack : Changed {
    int HitDiamond = 0;
    // Two cases to tell apart: a record whose Diamond is 0 means that no tries are left, a missing
    // record that the activity is over.
    std::optional<::LuckyDiamond> LuckyDiamond;  // the next tier
    std::vector<DiamondRecord> RecordList;
    FIELDS_OF(Changed, GS_Activity_LuckyDiamond_Ack, HitDiamond, LuckyDiamond, RecordList)
};
PLAIN_REQUEST(GS_Activity_LuckyDiamondRecord_Req)
struct GS_Activity_LuckyDiamondRecord_Ack {
    std::vector<DiamondRecord> RecordList;
    FIELDS(GS_Activity_LuckyDiamondRecord_Ack, RecordList)
};

// --- The turntable, which no screen shows

PLAIN_REQUEST(GS_Activity_Turntable_Req)
struct GS_Activity_Turntable_Ack : Changed {
    int Index = 0;
    std::optional<Json> Turntable;
    FIELDS_OF(Changed, GS_Activity_Turntable_Ack, Index, Turntable)
};
struct GS_Activity_TurntableTargetAward_Req {
    int Count = 0;
    FIELDS(GS_Activity_TurntableTargetAward_Req, Count)
};
ACTIVITY_ANSWER(GS_Activity_TurntableTargetAward_Ack, Turntable)
