/*
 * Holds the battle while the player chooses. Resuming only hides the window, which releases the
 * hold; leaving and replaying both finish the battle, and replaying then opens the line-up that
 * fits the type of combat.
 */
#include "game/battle/screen/pause_wnd.h"

#include "game/battle/line_up/battle_modes.h"
#include "game/battle/screen/combat_wnd.h"

namespace {

class tzCombatPauseWnd : public qnBaseWnd {
public:
    tzCombatPauseWnd() : qnBaseWnd("battle/combat_pause", {.retain = Retain::Lv3, .outside = ""}) {
        onTap("resume", [this] { hide(); });
        onTap("exit", [] { g_CombatSystem->finish(); });  // without a result; this window closes with the battle's
        onTap("replay", [] { onReplay(); });
    }
    void refresh() { part("again").grey = !g_CombatSystem->canReplay(); }
    void onShow() override { hold_.hold(); }
    void onHide() override { hold_.release(); }

private:
    static void onReplay() {
        // Grey is set once in refresh() and does not stop the tap, so the condition is tested
        // again.
        if (!g_CombatSystem->canReplay()) return;
        g_CombatSystem->finish();
        if (g_CombatSystem->getCombatType() == COMBAT_TYPE_MONOPOLY) showMonopolyEmbattleWnd();
        else showEmbattleReplay();
    }

    BattleHold hold_;
};

}

void showCombatPause() { openWnd<tzCombatPauseWnd>(); }

WINDOW(tzCombatPauseWnd, [] {
    showSampleBattle();
    showCombatPause();
})
