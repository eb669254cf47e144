/*
 * Shows a talk page by page, at normal speed and with the battle held. Each tap calls goTo() with
 * the next page; going past the last one, or pressing back on any page, closes the window through
 * popupCombatWnd().
 */
#include "game/battle/screen/talk_wnd.h"

#include "game/battle/rules/battle.h"
#include "game/battle/screen/battle_hold.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/force_tables.h"

namespace {
class qnTalkWnd : public qnBaseWnd {
public:
    qnTalkWnd() : qnBaseWnd("battle/battle_talk", {.retain = Retain::Lv3, .outside = ""}) {
        onTap("next", [this] { goTo(curStep + 1); });
    }

    void refresh(std::vector<const ForceTalkRow*> pages) {
        talkData = std::move(pages);
        goTo(0);
    }

    void onShow() override {
        // A second show without a hide must not overwrite the battle's speed with 1.
        if (!lastTimeScale) lastTimeScale = g_GameStateMachine->getTimeScale();
        g_GameStateMachine->setTimeScale(1);
        battle_.hold();
    }
    void onHide() override {
        if (lastTimeScale) g_GameStateMachine->setTimeScale(*std::exchange(lastTimeScale, std::nullopt));
        battle_.release();
    }
    void onBackspace() override { popupCombatWnd(); }

private:
    void goTo(std::size_t page) {
        curStep = page;
        // Three pages are 0 to 2, so the tap on the last asks for 3 and closes. An empty list
        // closes on goTo(0).
        if (page < talkData.size()) text("words", talkData[page]->desc);
        else popupCombatWnd();
    }

    void popupCombatWnd() {
        hide();
        // Only a talk after the battle has to report back; one before it just lets go of the hold.
        if (g_CombatSystem->isFighting() && g_CombatSystem->battle().isFinished()) g_CombatSystem->talkOver();
    }

    std::vector<const ForceTalkRow*> talkData;
    std::size_t curStep = 0;
    std::optional<float> lastTimeScale;
    BattleHold battle_;
};
}

void startTalk() { openWnd<qnTalkWnd>(std::vector<const ForceTalkRow*>{}); }
void finishTalk() { startTalk(); }
bool isTalking() { return shownWnd<qnTalkWnd>(); }

WINDOW(qnTalkWnd, [] { openWnd<qnTalkWnd>(forceTalks.begin()->second); })
