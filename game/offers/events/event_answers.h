// How the games' windows learn of the server's answers.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/event_games.h"

// Answers that an animation reveals. The window receives them before the player's data changes, so it can still see
// which heroes are new and which lanterns were lit. Right after that, the change and the new list are applied. The
// window itself has to show the award.
EVENT(Event_VipHero_Ack, GS_Operate_LimitVipHeroDraw_Ack ack)
EVENT(Event_TimeRoulette_Ack, GS_Operate_LimitTimeRouletteDraw_Ack ack)
EVENT(Event_GmLimitTimeCatcher_GrabAck, GS_Operate_LimitTimeCatcherGrab_Ack ack)
EVENT(Event_PrayLanternDraw_Ack, GS_Operate_PrayLanternDraw_Ack ack)
EVENT(Event_InfiniteGiftAward_Ack, GS_Operate_InfiniteGiftAward_Ack ack)

// The others are sent after their answer has been applied.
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
