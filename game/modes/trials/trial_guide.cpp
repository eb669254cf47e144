// Trials and trial bosses explain themselves on the first visit.
#include "game/common/tables/challenge_tables.h"
#include "game/entry/tutorial/stages.h"
#include "game/modes/trials/trial_boss_handler.h"
#include "game/modes/trials/trial_handler.h"

static Script tzGuideTrial(bool) {
    co_await tip(20112, 340);
    co_await press("tzTrialWnd.trial1.btnTrials");
    // The press before this asks the server for the enemy, and the detail window opens with the
    // ack, so the script has to wait for its button.
    co_await reach("tzTrialDetailWnd.btnFight");
    co_await tip(20113);
    co_await press("tzTrialDetailWnd.btnFight");
}
// A trial's level starts at 1, so a first win makes it 2. Bosses start at 0, hence the other bound
// in hasBeatenBoss().
static bool hasPassedTrial() { return g_Self::kTrialHandler->getTrialLevel(ETrialType::RoundKill) > 1; }

static Script tzGuideTrialBoss(bool) {
    co_await tip(20272);
    co_await press("tzTrialBossWnd.btnRule");
    co_await tip(20273);
    co_await press("tzRuleTrialBossWnd.close");
    co_await tip(20274);
}
static bool hasBeatenBoss() {
    return std::ranges::any_of(qnTrialBossTable,
                               [](auto& boss) { return g_Self::kTrialBossHandler->getTrialBossLevel(boss.id) > 0; });
}

// Initialising this constant registers the guides; the second is registered if the first call
// returns true.
static const bool known = registerGuide(GUIDE_STEP_TRIAL, {tzGuideTrial, EFuncType::Trial, hasPassedTrial}) &&
                          registerGuide(GUIDE_STEP_TrialBoss, {tzGuideTrialBoss, EFuncType::TrialBoss, hasBeatenBoss});
