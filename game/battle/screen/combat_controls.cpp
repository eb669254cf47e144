// What the player can do in the battle window, and the reasons given when something isn't possible.
#include "engine/scene/layout/box.h"
#include "game/battle/screen/arms_relation_wnd.h"
#include "game/battle/screen/combat_wnd.h"
#include "game/battle/screen/focus_wnd.h"
#include "game/battle/screen/pause_wnd.h"
#include "game/battle/screen/team_tips.h"
#include "game/common/tables/common_tables.h"
#include "game/common/window/message_box.h"

constexpr int ThirdSpeed = 3;
constexpr float TipAfter = 1;  // real seconds of holding
constexpr Size FlagButton{100, 150};

void qnCombatWnd::bindControls() {
    onTap("pause", [this] { onPause(); });
    onTap("auto", [this] { onAuto(); });
    onTap("speed", [this] { onSpeed(); });
    for (int index = 1; index <= ThirdSpeed; ++index)
        onTap(format("speed%d", index), [this, index] { onMuilt(index); });
    onTap("closeSpeeds", [this] { show("speeds", false); });
    onTap("focus", [this] { onFocus(); });
    onTap("armsTip", showArmsRelationWnd);
    onTap("fatigue", [this] { onPibei(); });

    onTap("legend", [this] { onLegendTouch(); });
    auto& legend = part<Button>("legend");
    legend.longPressTime = TipAfter;
    legend.onLongPress = [] {
        showTipTechWnd(battle().left.legend.battleGod);
        // It must not cover anything: the finger holding it open has to be noticed when it lifts.
        if (qnBaseWnd* tip = Windows::find("tzTipTechWnd")) tip->root().parent()->touchable = false;
    };
    legend.onEvent = [](std::string_view event) {
        if (event != "leave" && event != "enter") hideWnd("tzTipTechWnd");
    };
}

void qnCombatWnd::addFlagButtons() {
    for (int side : {ForceType::Left, ForceType::Right}) {
        auto& button = field_->touchable.adopt(std::make_unique<Button>(), -1);
        button.id = side == ForceType::Left ? "leftFlag" : "rightFlag";
        button.setSize(FlagButton);
        button.position = field_->flagOf(side).position + Point{0, FlagButton.height / 2};
        button.sound = "none";
        button.onTap = [this, side] { onFlag(side); };
    }
}

void qnCombatWnd::refreshControls() {
    show("speeds", false);
    show("pause", g_CombatSystem->canPause());
    updateMult();
    updateBtnTex();
}

void qnCombatWnd::onPause() {
    if (g_CombatSystem->canPause()) showCombatPause();
}

void qnCombatWnd::onAuto() {
    if (battle().isPvP()) return g_Bubble.bubbleInfo(10711);  // "Battles against players always run by themselves."
    bool on = !g_CombatSystem->isAutoCombat();
    g_CombatSystem->setAutoCombat(on);
    g_CombatSystem->saveAutoConfig();
    updateBtnTex();
    g_Bubble.bubbleInfo(on ? 10712 : 10713);  // "Auto battle on", "Auto battle off"
}

void qnCombatWnd::updateBtnTex() {
    state("autoSwitch", g_CombatSystem->isAutoCombat() || battle().isPvP() ? "on" : "off");
}

void qnCombatWnd::onSpeed() {
    show("speeds");
    show("speedLock", !g_CombatSystem->isThirdSpeedOpen());
}

void qnCombatWnd::onMuilt(int index) {
    const FastBattle& lock = gameCommonTable->muilt5;
    if (index == ThirdSpeed && !g_CombatSystem->isThirdSpeedOpen())
        return g_Bubble.bubbleInfo(13189, lock.lvLimit, lock.vipLimit);  // "Opens at level %d or VIP %d."
    g_CombatSystem->setSpeed(index);
    show("speeds", false);
    updateMult();
}

void qnCombatWnd::updateMult() {
    picture("speed", format("image/tz_combat/auto_%d.png", g_CombatSystem->get1x2xSpeed()));
}

void qnCombatWnd::onFocus() {
    if (!battle().isFighting() || battle().left.isAllDied() || battle().right.isAllDied()) return;
    if (int rounds = battle().focus.getCountdown()) return g_Bubble.bubbleInfo(10646, rounds);  // "... in %d rounds."
    if (battle().qte.isBusy()) return g_Bubble.bubbleInfo(10723);  // "Not now: strike the ring first!"
    showCombatFocus();
}

void qnCombatWnd::onLegendTouch() {
    const qnCombatLegend& legend = battle().left.legend;
    if (legend.isEmpty()) return g_Bubble.bubbleInfo(10716);  // "No legend stands with you."
    if (battle().isPvP()) return g_Bubble.bubbleInfo(10717);  // "Here the legend strikes by itself."
    bool gathering = legend.getEnergy() > 0 && legend.getEnergy() < qnCombatLegend::FullEnergy;
    if (gathering) return g_Bubble.bubbleInfo(10718);  // "The legend is still gathering energy."
    if (combatStarted && !g_CombatSystem->isPaused() && legend.isCanExec()) g_CombatSystem->command(Command::Legend);
}

void qnCombatWnd::onFlag(int side) {
    const BattleFlag& flag = battle().side(side).getCurPlayerTeam().Flag;
    if (combatStarted && flag.TemplateId) showTipFlagWnd(flag);
}

void qnCombatWnd::onPibei() {
    fatigueHold_.hold();
    arrangeNow(root());  // the button may only have appeared in this frame
    // "Your heroes grow tired..." ("Defence -10% each round")
    std::string text = getStringTable(13095) + "\n(" + getStringTable(13129) + ")";
    showMessageBoxWnd(text, {}, {}, {}, part("fatigue").screenRect().center());
}

// The battle continues however the box is closed.
void qnCombatWnd::updateFatigueBox() {
    if (fatigueHold_.holds() && !Windows::shown("tzMessageBoxWnd")) fatigueHold_.release();
}
