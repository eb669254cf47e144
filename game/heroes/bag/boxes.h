// Opening the player's boxes
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/bag.h"

EVENT(Event_RandBoxOpen_Ack)
EVENT(Event_SelectBoxOpen_Ack)

class qnBoxHandler : public Handler {
public:
    // A great hero is a good moment to ask for a rating.
    bool boxAwardSSR = false;     // the last choice was one
    bool targetAwardSun = false;  // the campaign's last target brought one
};
HANDLER(kBoxHandler, qnBoxHandler)

// What an Open button does: opens a single random box, asks how many of several, and offers a choice for other boxes.
void openBox(const StackInfo& boxes);
bool canOpenBox(const StackInfo& boxes);  // a compose box needs all its pieces
bool isComposeBox(int boxId);
