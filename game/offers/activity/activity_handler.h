// Activities that are always there: sign-in, stamina, lucky diamond, deposit, login awards, the level fund, the super card.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/openers.h"
#include "protocol/activity_messages.h"

EVENT(Event_Activity_Ack)
EVENT(Event_Activity_LuckyDiamond_Ack, int HitDiamond)  // they are his, and not shown yet
EVENT(Event_Activity_LuckyDiamondRecord_Ack)
EVENT(Event_RebateAward_Ack)

void showActivityDepositWnd();  // by the answer to GS_Activity_DepositData
void showRebateWnd();

class qnActivityHandler : public Handler {
public:
    void onAfterEnterGame() override { refreshSetState(); }
    void update(float dt) override;     // asks for what the elf of the city offers next
    bool hasBubbleGiftRandReq() const;  // that is due

    // The awards for a new player's first thirty days.
    int getCreateDay() const;                    // from 1
    int getNoviceLoginState(int day) const;      // ECommonState
    bool getNoviceLoginNotify() const;           // a day's award waits
    bool isNoviceLoginOpen() const;              // not all are claimed
    bool isFirstWeekClaimed() const;             // the later days are shown
    int getNoviceLoginMainDay() const;           // the one that is put forward
    std::string getNoviceLoginNextTime() const;  // until the next day with an award; empty: there is none

    // The level fund.
    const ZhanlingInfo* getZhanlingData() const;
    bool isZhanlingActive() const;  // its paid track is bought
    bool isZhanlingLowGetted(int pass) const;
    bool isZhanlingHighGetted(int pass) const;
    bool hasZhanlingNotify() const;

    bool hasSignNotify() const;
    bool hasTiliNotify() const;
    bool isLuckyDiamondShow() const;
    bool hasLuckyDiamondNotify() const;
    bool isDepositShow() const;
    bool hasDepositNotify() const;
    bool hasRebateNotify() const;
    bool hasSuperCard() const;            // it is bought, and still runs
    bool hasSuperCardGift() const;        // it gives more to his VIP level than he has taken
    bool hasAccountBindNotify() const;    // the award for an account that isn't a guest's waits
    static int getStateValue(int state);  // sorts what waits before what is to do, and that before what is claimed

    void refreshSetState();
    std::array<bool, 3> tiliRequireNotify{};  // he is to be reminded of that stamina

    std::vector<DiamondRecord> DepositRecordList, RecordList;  // who has gained by a deposit, by the lucky diamond
    int turntableSoltType = 1;
    std::optional<GS_Activity_Turntable_Ack> turnTableData;
};
HANDLER(kActivityHandler, qnActivityHandler)

namespace ENewTagType {
inline constexpr int Deposit = 39;
}
