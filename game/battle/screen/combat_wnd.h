// The window for every battle. It shows g_CombatSystem's battle and gives it commands; the rules are elsewhere. Its
// life cycle is in combat_wnd.cpp, what it shows in combat_displays.cpp, and what the player can do in
// combat_controls.cpp.
//
// The tutorial finds it by findWnd<qnCombatWnd>() and points at "card1" to "card6", "speed", "auto", "focus", "legend"
// and "armsTip".
#pragma once
#include "game/battle/screen/battle_hold.h"
#include "game/battle/screen/combat_box.h"
#include "game/battle/screen/field_taps.h"
#include "game/battle/screen/hero_card.h"
#include "game/battle/screen/skill_banner.h"
#include "game/battle/system/combat_system.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"

void showNewBossWnd(int templateId, Next next);  // `next` follows the introduction
void showSampleBattle();                         // the test battle, at the start of its first round

class qnCombatWnd : public qnBaseWnd {
public:
    qnCombatWnd();
    ~qnCombatWnd() override;
    void refresh();
    void hideUI();
    const BattleField& field() const { return *field_; }

    void onPause();
    void onAuto();
    void onSpeed();
    void onMuilt(int index);
    void updateMult();
    void onFocus();
    void onLegendTouch();
    void onFlag(int side);
    void onPibei();

    std::array<qnCombatHeroUI*, SlotCount> heroUIList{};  // the first card is on the right

    void onShow() override;
    void onHide() override;
    void onFrameUpdate(float dt) override;
    void onBackspace() override { onPause(); }

private:
    static const Battle& battle() { return g_CombatSystem->battle(); }

    // Life cycle
    void loadField();
    void on(const cue::Wave&);
    void on(const cue::ReadyGo&);
    void on(const cue::RevealHud&);
    void on(const cue::Round&);
    void on(const cue::SkillUsed&);
    void on(const cue::BigSkillFlash&);
    void on(const cue::RingGraded&);
    void on(const cue::BallGathered&);
    void checkForceBossShow();
    void showBossWarning();

    // Controls
    void bindControls();
    void addFlagButtons();
    void refreshControls();
    void updateBtnTex();
    void updateFatigueBox();

    // Displays
    void refreshDisplays();
    void updateDisplays();
    void newRound();
    void updateRound();
    void refreshRecord();
    void refreshLegend();
    void refreshHeroUIList();
    void refreshBossHud();
    void updateLegendEnergy();
    void updateBossHp();
    void updateWarning();
    void updateFocus();
    void updateEnergyBalls();
    qnCombatHeroUI* cardOf(const qnHero* hero) const;

    BattleField* field_ = nullptr;  // while a battle is shown
    TimedTap* timedTap_ = nullptr;
    qnCombatBox layerBox{part("box")};
    SkillBanner banner_{part("banner")};
    std::map<int, qnCombatEnergyBall*> energyBallList;
    const qnHero* bossHero = nullptr;
    int lastEnergyPercent = 0;
    bool combatStarted = false, lastWarningVisible = false;
    bool legendWaits = false;  // was ready when the round began
    BattleHold bossHold_, fatigueHold_;
};
