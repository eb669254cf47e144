// The four trials: when each is open, how far the player has come in it, and what he has left today.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/trial.h"

EVENT(Event_Update_TrialInfo)
EVENT(Event_Trial_FightResult_Ack)  // also of a boss

class qnTrialHandler : public Handler {
public:
    void openTrial(int enter = 0) const;  // the window, and from there on into one kind
    void updateTrialInfo(std::optional<TrialInfo> info) const;

    const TrialEntry& getTrial(int trialType) const;  // one that is missing is at level 1 and never open
    int getTrialLevel(int trialType) const { return getTrial(trialType).Level; }
    bool isTrialOpen(int trialType) const;
    std::string getLeftTime(int trialType) const;  // until it opens; once it is over, its next period is fetched
    bool hasChallengeNotify(int trialType) const { return isTrialOpen(trialType) && getTrial(trialType).left() > 0; }
    bool hasRedPoint() const;
};
HANDLER(kTrialHandler, qnTrialHandler)

namespace ERedPointType {
inline RedPoint Trial;
}

constexpr int trialCombatType(int trialType) { return COMBAT_TYPE_TRIAL1 + trialType - 1; }

void showTrialWnd(int enter = 0);
void showTrialDetailWnd(int trialType);
