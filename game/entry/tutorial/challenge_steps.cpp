// Tower, expedition, trials and trial bosses explain themselves on the first visit.
#include "game/entry/tutorial/stages.h"
#include "game/modes/expedition/bgz_handler.h"
#include "game/modes/trials/trial_boss_handler.h"
#include "game/modes/trials/trial_handler.h"
#include "protocol/tower.h"

// The press leads on to another window, so reach holds the script until btnFight is in sight.
// Without it, tip 20043 could come up before the window that it talks about.
static Script tzGuidePata(bool) {
    co_await tip(20042, 540);
    co_await press("tzPataWnd.floor2.btnTouch");
    co_await reach("tzEmbattleWnd.btnFight");
    co_await tip(20043);
}
// The conditions in this file run when a step is requested, not while it plays: if one is true,
// the step doesn't start.
static bool hasClimbed() { return g_GameData::PataInfo->Level > 0; }

static Script tzGuideBgz(bool) {
    co_await tip(20053);
    co_await press("tzBgzWnd.btnTask");
    co_await tip(20054);
    // The finger swallows the touch, so btnBribery's own action doesn't run and the script sends
    // the request itself. It goes on without waiting for the answer.
    co_await finger("tzBgzXiansuoWnd.btnBribery");
    send(GS_Bgz_OpenClue_Req{});
    co_await press("tzBgzXiansuoWnd.close");
    co_await tip(20055);
    // The clue is read after the last tip has closed. A clue of 2 makes the finger point at door2,
    // while 0 ends the step without a door.
    if (int road = g_GameData::BgzInfo->clue(); road > 0) co_await press(format("tzBgzWnd.door%d.btnDoor", road));
}
static bool hasTravelled() { return g_GameData::BgzInfo->MapStep > 0 || g_GameData::BgzInfo->TargetAward.Reach > 0; }

static Script tzGuideTrial(bool) {
    co_await tip(20112, 340);
    co_await press("tzTrialWnd.trial1.btnTrials");
    co_await reach("tzTrialDetailWnd.btnFight");
    co_await tip(20113);
    co_await press("tzTrialDetailWnd.btnFight");
}
// Level 1 still counts as a first visit; the explanation is dropped from level 2 on.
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

// The chain reaches all four steps because registerGuide returns true; a false result would leave
// the later ones unregistered.
static const bool known = registerGuide(GUIDE_STEP_PATA, {tzGuidePata, EFuncType::Pata, hasClimbed}) &&
                          registerGuide(GUIDE_STEP_BGZ, {tzGuideBgz, EFuncType::Bgz, hasTravelled}) &&
                          registerGuide(GUIDE_STEP_TRIAL, {tzGuideTrial, EFuncType::Trial, hasPassedTrial}) &&
                          registerGuide(GUIDE_STEP_TrialBoss, {tzGuideTrialBoss, EFuncType::TrialBoss, hasBeatenBoss});
