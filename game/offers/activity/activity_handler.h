// Activities that are always there: sign-in, the growth pass, the super card.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/activity.h"

EVENT(Event_Activity_Ack)

class qnActivityHandler : public Handler {
public:
    void onAfterEnterGame() override { refreshSetState(); }
    void update(float dt) override;  // asks for what the elf of the city offers next

    bool isZhanlingActive() const;      // the growth pass is bought
    bool hasSuperCardGift() const;      // the super card gives more to his VIP level than he has taken
    bool getNoviceLoginNotify() const;  // a day's award waits
    bool hasAccountBindNotify() const;  // the award for an account that isn't a guest's waits
    bool isDepositShow() const;
    bool hasBubbleGiftRandReq() const;  // the elf's next offer is due

    void refreshSetState();
    std::array<bool, 3> tiliRequireNotify{};  // he is to be reminded of that stamina
};
HANDLER(37, kActivityHandler, qnActivityHandler)

class qnOverlordHandler : public Handler {
public:
    bool isOverlordActive() const { return g_GameData::OverlordInfo->BaseInfo.Active == 1; }  // the track is bought
};
HANDLER(38, kOverlordHandler, qnOverlordHandler)
