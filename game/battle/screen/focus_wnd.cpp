/*
 * Puts an aim button over each living enemy that has a view, and sends the serial of the tapped
 * one as a Focus command. Positions are worked out once, in refresh(), from the field of the
 * battle's window, which must therefore exist.
 */
#include "game/battle/screen/focus_wnd.h"

#include "engine/scene/layout/layout.h"
#include "game/battle/screen/combat_wnd.h"

tzCombatFocusWnd::tzCombatFocusWnd() : qnBaseWnd("battle/combat_focus", {.outside = ""}) {
    onTap("outside", [this] { hide(); });
}

void tzCombatFocusWnd::refresh() {
    Node& targets = part("targets");
    targets.clear();
    // The layout must be settled before ownPoint() converts screen points.
    arrangeNow(root());
    const BattleField& field = findWnd<qnCombatWnd>()->field();
    for (int number = 0; const qnHero* enemy : g_CombatSystem->battle().right.heros) {
        // Counted before the skip, so that the number stays a place in the list: with the second
        // enemy dead, the buttons are "target1" and "target3".
        ++number;
        const HeroView* view = field.viewOf(enemy);
        if (enemy->isDie() || !view) continue;
        Panel target(targets.adopt(loadTemplate(root(), "target")));
        target.root().position = targets.ownPoint(field.screenPoint(view->getFocusPos()));
        target.onTap("aim", [this, number] { onTouch(number); });
        target.part("aim").id = format("target%d", number);
    }
}

void tzCombatFocusWnd::onTouch(int number) {
    const Heroes& enemies = g_CombatSystem->battle().right.heros;
    if (number < 1 || number > std::ssize(enemies)) return;
    hide();
    g_CombatSystem->command(Command::Focus, enemies[number - 1]->serial);
}

void showCombatFocus() {
    if (g_isFighting()) openWnd<tzCombatFocusWnd>();
}
WINDOW(tzCombatFocusWnd, [] {
    showSampleBattle();
    showCombatFocus();
})
