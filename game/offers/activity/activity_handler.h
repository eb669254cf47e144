// Activities that are always available: sign-in, stamina, lucky cat, savings, login awards, level fund and super card.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/openers.h"
#include "protocol/activity_messages.h"

EVENT(Event_Activity_Ack)
EVENT(Event_Activity_LuckyDiamond_Ack, int HitDiamond)  // already owned, but not shown yet
EVENT(Event_Activity_LuckyDiamondRecord_Ack)
EVENT(Event_RebateAward_Ack)

void showActivityDepositWnd();  // called by the answer to GS_Activity_DepositData
void showRebateWnd();
void showLoginAwardWnd();
void showActivitySignWnd();
void showActivityTiliWnd();
void showActivityBubbleGiftWnd();  // the elf's offer

class qnActivityHandler : public Handler {
public:
    void onAfterEnterGame() override { refreshSetState(); }
    void update(float dt) override;     // fetches the next offer of the city's elf when it is due
    bool hasBubbleGiftRandReq() const;  // the elf's next offer is due

    // The awards for a new player's first thirty days.
    int getCreateDay() const;                    // from 1
    int getNoviceLoginState(int day) const;      // ECommonState
    bool getNoviceLoginNotify() const;           // a day's award can be claimed
    bool isNoviceLoginOpen() const;              // until all awards are claimed
    bool isFirstWeekClaimed() const;             // then the later days are shown
    int getNoviceLoginMainDay() const;           // the day to highlight
    std::string getNoviceLoginNextTime() const;  // until the next day with an award; empty if there is none

    // The level fund.
    const ZhanlingInfo* getZhanlingData() const;
    bool isZhanlingActive() const;  // the paid track has been bought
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
    bool hasSuperCard() const;            // bought, and still valid
    bool hasSuperCardGift() const;        // there is more to claim at the player's VIP level
    bool hasAccountBindNotify() const;    // an account that isn't a guest's can claim its award
    static int getStateValue(int state);  // for sorting: claimable first, then unfinished, then claimed

    void refreshSetState();
    std::array<bool, 3> tiliRequireNotify{};  // whether to remind the player of each stamina meal

    std::vector<DiamondRecord> DepositRecordList, RecordList;  // winners of the savings, and of the lucky cat
    int turntableSoltType = 1;
    std::optional<GS_Activity_Turntable_Ack> turnTableData;
};
HANDLER(kActivityHandler, qnActivityHandler)

namespace ENewTagType {
inline constexpr int Deposit = 39;
}
