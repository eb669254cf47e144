// Activities that are always there: sign-in, the growth pass, the super card.
#pragma once
#include "game/foundation/event.h"
#include "game/foundation/handler.h"
#include "protocol/activity.h"

EVENT(Event_Activity_Ack)

class qnActivityHandler : public Handler {
public:
    bool isZhanlingActive() const;       // the growth pass is bought
    bool hasSuperCardGift() const;       // the super card gives more to his VIP level than he has taken
    bool getNoviceLoginNotify() const;   // a day's award waits
};
HANDLER(37, kActivityHandler, qnActivityHandler)

class qnOverlordHandler : public Handler {
public:
    bool isOverlordActive() const { return g_GameData::OverlordInfo->BaseInfo.Active == 1; }  // the track is bought
};
HANDLER(38, kOverlordHandler, qnOverlordHandler)
