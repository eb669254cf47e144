// How the player presents himself: his name, the frame around his head, his style.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_Bag_HeadFrameActive_Ack)
EVENT(Event_Bag_PlayerStyleActive_Ack)

void showChangeNameWnd();
void showActiveWnd(int propsId, bool isStyle = false);  // he has just got a frame or a style: wear it at once?
