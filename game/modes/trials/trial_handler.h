// The four trials: when each is open, how far the player has come, and today's remaining attempts.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/trial.h"

EVENT(Event_Update_TrialInfo)
EVENT(Event_Trial_FightResult_Ack)  // also for trial bosses

class qnTrialHandler : public Handler {
public:
    void openTrial(int enter = 0) const;  // opens the window, and in it the trial `enter` unless that is 0
    void updateTrialInfo(std::optional<TrialInfo> info) const;

    const TrialEntry& getTrial(int trialType) const;  // a missing trial counts as level 1 and never open
    int getTrialLevel(int trialType) const { return getTrial(trialType).Level; }
    bool isTrialOpen(int trialType) const;
    std::string getLeftTime(int trialType) const;  // until it opens; after its end, fetches its next period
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
