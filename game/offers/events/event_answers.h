// What the windows of the games hear of their answers.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/event_games.h"

// An answer that an animation reveals. Its window hears of it first, while the player's data is still that of before:
// there it sees which heroes are new and which lanterns were lit. Right after that the change
// and the new list are applied, and no award is shown: that is left to the window.
EVENT(Event_VipHero_Ack, GS_Operate_LimitVipHeroDraw_Ack ack)
EVENT(Event_TimeRoulette_Ack, GS_Operate_LimitTimeRouletteDraw_Ack ack)
EVENT(Event_GmLimitTimeCatcher_GrabAck, GS_Operate_LimitTimeCatcherGrab_Ack ack)
EVENT(Event_PrayLanternDraw_Ack, GS_Operate_PrayLanternDraw_Ack ack)
EVENT(Event_InfiniteGiftAward_Ack, GS_Operate_InfiniteGiftAward_Ack ack)

// The others, after their answer is applied.
EVENT(Event_VipHeroHide_Ack)
EVENT(Event_VipHeroBox_Ack)
EVENT(Event_TimeRouletteHide_Ack)
EVENT(Event_LimitTimeRouletteTarget_Ack)
EVENT(Event_GmLimitTimeCatcher_Ack)
EVENT(Event_GmLimitTimeCatcher_CoinAck)
EVENT(Event_PrayLanternSelect_Ack)
EVENT(Event_InfiniteGiftFree_Ack)
EVENT(Event_InfiniteGiftTarget_Ack)
EVENT(Event_HolidayTask_Ack)
