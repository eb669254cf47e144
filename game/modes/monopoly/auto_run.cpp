/*
 * Tells the automatic run whether it may go on and when a window should answer for the player.
 */
#include "game/modes/monopoly/auto_run.h"

#include "engine/scene/progress.h"
#include "engine/scene/stage.h"
#include "game/modes/monopoly/monopoly_handler.h"

constexpr double BarTime = 1.5, AnswerAfter = 2;

bool bCanContinue() {
    constexpr const char* Busy[] = {"tzMonopolyFightWnd",   "tzMonopolyEmbattleWnd", "tzMonopolyFightAckWnd",
                                    "tzMonopolyAbilityWnd", "tzMonopolyRecoverWnd",  "tzMonopolyRandomWnd"};
    return std::ranges::none_of(Busy, Windows::shown);
}

// The bar runs empty before the answer is due: at 0.75 seconds it is at 0.5, from 1.5 on at 0, and
// past 2 the function returns true, provided touches are enabled.
bool countDown(Panel window, double secondsShown) {
    bool runs = g_Self::kMonopolyHandler->bAutoRun;
    auto& bar = window.part<ProgressBar>("autoBar");
    bar.visible = runs;
    bar.setValue(float(std::max(1 - secondsShown / BarTime, 0.0)), 0);
    return runs && secondsShown > AnswerAfter && stage().touchEnabled;
}
