// Tells the homeland's screens about the server's answers, once the land has been updated.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_Homeland_Data_Ack)
EVENT(Event_Homeland_Build_Ack)                  // buildings, research, tasks or queues have changed
EVENT(Event_Homeland_BuildCreated, int buildId)  // before Build_Ack: the map shows dust and leaves move mode
EVENT(Event_Homeland_Speed_Ack)
EVENT(Event_Homeland_MainTowerBuff_Ack)
EVENT(Event_Homeland_HeroSet_Ack)
EVENT(Event_Homeland_HandBook_Ack)
EVENT(Event_Homeland_TechActive_Ack)
EVENT(Event_Homeland_Visit_Ack)
EVENT(Event_Homeland_VisitorList_Ack)

EVENT(Event_Update_HomelandWild)
EVENT(Event_HomelandWild_EventStart_Ack)
EVENT(Event_HomelandWild_EventFightResult_Ack)
EVENT(Event_HomelandForce_FightResult_Ack)
EVENT(Event_HomelandBoss_FightResult_Ack)

// While the tower's upgrade window is open, the map shows the tower, and the head and money above it are hidden.
EVENT(Event_Homeland_TowerInView, bool shown)
