// Handles the server's answers about activities. Those about the lucky cat are handled beside its window.
#include "game/common/foundation/sync.h"
#include "game/offers/activity/activity_handler.h"

// Names the one record of ActivityInfo that an answer brings, where the answer to GS_Activity_Data
// uses PUT for ActivityInfo itself.
#define KEEP(Record) PUT_IN(ActivityInfo, Record)

SYNC(GS_Activity_Data)
SYNC(GS_Zhanling_Data)
ON_ACK(GS_Activity_Data, PUT(ActivityInfo), Event_Activity_Ack)
ON_ACK(GS_Zhanling_Data, KEEP(Zhanling), Event_Activity_Ack)
ON_ACK(GS_Zhanling_PassAward, KEEP(Zhanling), change, Event_Activity_Ack)

ON_ACK(GS_Activity_Sign, change, KEEP(DailySign), Event_Activity_Ack)
ON_ACK(GS_Activity_SignTargetAward, change, KEEP(DailySign), Event_Activity_Ack)
ON_ACK(GS_Activity_SuperCardAward, change, KEEP(SuperCard), Event_Activity_Ack)
ON_ACK(GS_Activity_NoviceLogin, KEEP(NoviceLogin), change, Event_Activity_Ack)
ON_ACK(GS_Activity_TiliBankAward, KEEP(TiliBank), change, Event_Activity_Ack)
ON_ACK(GS_Activity_TiliBankAwardAll, KEEP(TiliBank), change, Event_Activity_Ack)
ON_ACK(GS_Activity_RebateAward, KEEP(RebateAward), change, Event_RebateAward_Ack)
ON_ACK(GS_Activity_BubbleGiftRand, KEEP(BubbleGift), change)
ON_ACK(GS_Activity_BubbleGiftBuy, KEEP(BubbleGift), change)

static void keepDeposit(const DepositNews& news) {
    // Serves two answers that share DepositNews. The deposit goes into the game data, while the
    // list of winners goes to the handler, where the deposit window reads it.
    g_GameData::ActivityInfo.edit().DepositInfo = news.DepositInfo;
    g_Self::kActivityHandler->DepositRecordList = news.RecordList;
}
// The news must be kept before the window opens, because its refresh() returns early when there is
// no DepositInfo.
ON_ACK(GS_Activity_DepositData, keepDeposit, [] { showActivityDepositWnd(); })
ON_ACK(GS_Activity_DepositGain, keepDeposit, change, Event_Activity_Ack)
ON_ACK(GS_Activity_DepositAdd, KEEP(DepositInfo), change, Event_Activity_Ack)
ON_ACK(GS_Activity_DepositDailyAward, KEEP(DepositInfo), change, Event_Activity_Ack)

static void keepTurn(const GS_Activity_Turntable_Ack& ack) {
    // The index is kept by itself as well as within the copy of the whole answer.
    g_Self::kActivityHandler->turntableSoltType = ack.Index;
    g_Self::kActivityHandler->turnTableData = ack;
}
// Doesn't raise Event_Activity_Ack, unlike the two answers below, so windows that refresh on that
// event aren't redrawn by this one.
ON_ACK(GS_Activity_Turntable, keepTurn, KEEP(Turntable))
ON_ACK(GS_Activity_TurntableRefresh, change, KEEP(Turntable), Event_Activity_Ack)
ON_ACK(GS_Activity_TurntableTargetAward, change, KEEP(Turntable), Event_Activity_Ack)
