// The first visit to the board game: its rules, its boss and its dice.
#include "game/entry/tutorial/stages.h"
#include "game/modes/monopoly/monopoly_handler.h"

static Script explainWindow(std::string button, int talkId, std::string window) {
    co_await tipAt(button, talkId);
    // The script taps the button itself to open the window, then waits for its close button. A
    // target that is missing or no button gives null and isn't tapped.
    if (auto* control = dynamic_cast<Button*>(Target(button).node())) control->tap();
    co_await press(window + ".close");
}

static Script tzGuideMonopoly(bool) {
    co_await explainWindow("tzMonopolyWnd.btnRule", 20282, "tzRuleCommonWnd");
    co_await tipAt("tzMonopolyWnd.nodeBossStep", 20283);
    co_await explainWindow("tzMonopolyWnd.btnSceneInfo", 20284, "tzMonopolySceneInfoWnd");
    co_await tipAt("tzMonopolyWnd.btnNumTouzi", 20285);
    co_await tip(20286);
}
static bool hasPassedBoard() { return !g_Self::kMonopolyHandler->monopolyList.empty(); }

// Initialising this constant is what registers the guide; its value isn't used in this file.
static const bool known = registerGuide(GUIDE_STEP_Monopoly, {tzGuideMonopoly, EFuncType::Monopoly, hasPassedBoard});
