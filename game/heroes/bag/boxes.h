// Opening the player's boxes.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/bag.h"

EVENT(Event_RandBoxOpen_Ack)
EVENT(Event_SelectBoxOpen_Ack)

// What an Open button does. A single random box opens at once; of several he says how many; of others what he wants.
void openBox(const StackInfo& boxes);
bool canOpenBox(const StackInfo& boxes);  // a compose box needs all its pieces

void showBagBoxOpenWnd(const StackInfo& boxes);
void showBagBoxPreViewWnd(int boxId, const AwardList& selectList);
