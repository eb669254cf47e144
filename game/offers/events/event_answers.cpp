// Handles the server's answers about events. Most apply their change, replace their kind's list and notify windows.
#include "game/offers/events/event_answers.h"

#include "game/common/foundation/sync.h"
#include "game/common/window/bubble.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/operate_handler.h"

// Names the one list of OperateInfo that an answer replaces. Several answers may share a list, as
// the three for the scratch card do.
#define KEEP(List) PUT_IN(OperateInfo, List)
// The usual order for an answer: change, then list, then event. Event_Update_Operate has to come
// last, because the hubs rebuild their tabs from the lists when they receive it.
#define ON_EVENT_ACK(Name, List) ON_ACK(Name, change, KEEP(List), Event_Update_Operate)

// This answer replaces the whole of OperateInfo rather than one list. onNewEvents stands between
// the data and the event, so it works on the new data and windows see its results.
SYNC(GS_Operate_Data)
ON_ACK(GS_Operate_Data, PUT(OperateInfo), [] { g_Self::kOperateHandler->onNewEvents(); }, Event_Update_Operate)

ON_EVENT_ACK(GS_Operate_RechargeDaily, RechargeDailyList)
ON_EVENT_ACK(GS_Operate_RechargeDailySingle, RechargeDailySingleList)
ON_EVENT_ACK(GS_Operate_RechargeDailySum, RechargeDailySumList)
ON_EVENT_ACK(GS_Operate_RechargeSingle, RechargeSingleList)
ON_EVENT_ACK(GS_Operate_RechargeSum, RechargeSumList)
ON_EVENT_ACK(GS_Operate_ConsumDailySum, ConsumDailySumList)
ON_EVENT_ACK(GS_Operate_ConsumSum, ConsumSumList)
ON_EVENT_ACK(GS_Operate_LoginSum, LoginSumList)
ON_EVENT_ACK(GS_Operate_BarDraw, BarDrawList)
ON_EVENT_ACK(GS_Operate_CollectHero, CollectHeroList)
ON_EVENT_ACK(GS_Operate_DailyActive, DailyActiveList)
ON_EVENT_ACK(GS_Operate_LimitTimeShop, LimitTimeShopList)
ON_EVENT_ACK(GS_Operate_PropsExchange, PropsExchangeList)
ON_EVENT_ACK(GS_Operate_PropsExchangeTarget, PropsExchangeList)
ON_EVENT_ACK(GS_Operate_JiZi, JiZiList)
ON_EVENT_ACK(GS_Operate_ResourceExchange, ResourceExchangeList)

// --- The games. Answers that an animation reveals are handled beside their window: see offers/games/game_wnd.h

ON_EVENT_ACK(GS_Operate_ScratchCard, ScratchCardList)
ON_EVENT_ACK(GS_Operate_ScratchCardTarget, ScratchCardList)
ON_EVENT_ACK(GS_Operate_ScratchCardReset, ScratchCardList)
ON_EVENT_ACK(GS_Operate_CipherBox, CipherBoxList)
ON_EVENT_ACK(GS_Operate_BarrageCmd, BarrageCmdList)
ON_EVENT_ACK(GS_Operate_PrayLanternTarget, PrayLanternList)
ON_EVENT_ACK(GS_Operate_PrayLanternUltimate, PrayLanternList)

static void tellOfWish() { g_Bubble.bubbleInfo(11518); }  // "Your wish hangs on the lantern!"
// Sends two events: the general one, which makes the hubs rebuild their tabs, and one of its own
// for the game's window. The answers below it, up to the holiday's tasks, send just their own
// event, so they don't cause the hubs to refill.
ON_ACK(GS_Operate_PrayLanternSelect, tellOfWish, change, KEEP(PrayLanternList), Event_Update_Operate,
       Event_PrayLanternSelect_Ack)
ON_ACK(GS_Operate_LimitVipHeroAward, change, KEEP(LimitVipHeroList), Event_VipHeroBox_Ack)
ON_ACK(GS_Operate_LimitTimeRouletteTarget, change, KEEP(LimitTimeRouletteList), Event_LimitTimeRouletteTarget_Ack)
ON_ACK(GS_Operate_LimitTimeCatcherAward, change, KEEP(LimitTimeCatcherList), Event_GmLimitTimeCatcher_Ack)
ON_ACK(GS_Operate_LimitTimeCatcherCoin, change, KEEP(LimitTimeCatcherList), Event_GmLimitTimeCatcher_CoinAck)
ON_ACK(GS_Operate_InfiniteGiftFree, change, KEEP(InfiniteGiftList), Event_InfiniteGiftFree_Ack)
ON_ACK(GS_Operate_InfiniteGiftTarget, change, KEEP(InfiniteGiftList), Event_InfiniteGiftTarget_Ack)

// --- The holiday's tasks

static void openOrTell(const GS_Operate_HolidayTaskData_Ack&, const GS_Operate_HolidayTaskData_Req& req) {
    // Read after KEEP has replaced the list, so this is the list that came with the answer.
    auto& events = g_GameData::OperateInfo->HolidayTaskList;
    // The request travels along with its answer and tells whether the sender wanted the window
    // opened. If so, the first event's window opens and no event is sent. Without that wish, or
    // with an empty list, listeners are told instead.
    if (req.open && !events.empty()) showHolidayTaskWnd(events.front().BaseInfo.UUID);
    else Event_HolidayTask_Ack.send();
}
// The amount comes from the request, not from the answer, so the sender has to fill in lastExp for
// the message to appear.
static void tellOfExp(const GS_Operate_HolidayTaskTaskAward_Ack&, const GS_Operate_HolidayTaskTaskAward_Req& req) {
    // An amount of 0 gives no bubble.
    if (req.lastExp > 0) g_Bubble.bubbleInfo(11496, req.lastExp);  // "Event experience +%d"
}
// No event is listed for this answer, because openOrTell decides whether to send one. It must stay
// behind KEEP, as it looks for the first event in the new list.
SYNC(GS_Operate_HolidayTaskData)
ON_ACK(GS_Operate_HolidayTaskData, KEEP(HolidayTaskList), openOrTell)
ON_ACK(GS_Operate_HolidayTaskTaskAward, change, KEEP(HolidayTaskList), Event_HolidayTask_Ack, tellOfExp)
ON_ACK(GS_Operate_HolidayTaskLevelAward, change, KEEP(HolidayTaskList), Event_HolidayTask_Ack)
ON_ACK(GS_Operate_HolidayTaskBuyLevel, change, KEEP(HolidayTaskList), Event_HolidayTask_Ack)
ON_ACK(GS_Operate_HolidayTaskScoreAward, change, KEEP(HolidayTaskList), Event_HolidayTask_Ack)
