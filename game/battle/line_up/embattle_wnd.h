// The window through which game modes enter a battle: both teams face each other where they will fight, and the player
// may still change the line-up. Modes open and configure it through battle_modes.h.
//
// The tutorial points at btnFight, btnAuto, layerLegend, spriteLegendIcon, layerLeft, layerRight, slot1 to slot6,
// enemy1 to enemy6 (each with its spriteHeroOn) and the cells of the list, such as hero1192.
#pragma once
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/line_up/line_up_editor.h"
#include "game/common/window/base_wnd.h"

class tzEmbattleWnd : public qnBaseWnd {
public:
    tzEmbattleWnd();
    void refresh(const Fight& fight);
    void refresh();  // for the same fight again

    void onFight();
    void onAutoFormation() const;
    void onTechTouch() const;
    bool isGuideHeros_10003() const;  // whether the first two heroes stand where the line-up lesson wants them

private:
    void showSides();
    void showEnemy();
    void showPlayers() const;
    void showSlogans() const;
    void chooseScene() const;
    bool followsLesson() const;
    void start();

    LineUpEditor editor_;
    double lastFightClickTime = -std::numeric_limits<double>::infinity();
};
