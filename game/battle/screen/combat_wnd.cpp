// The battle window's life cycle: the fighters' entry, "Fight!", the boss's arrival, and the end.
#include "game/battle/screen/combat_wnd.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "game/battle/field/seen_at.h"
#include "game/battle/system/driver.h"
#include "game/battle/system/test_battle.h"
#include "game/common/foundation/audio.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/music_state.h"
#include "game/common/window/scene.h"

// The campaign levels from which a new player has each control.
constexpr int LegendFrom = 1004, FocusFrom = 1007, ControlsFrom = 1008;
constexpr int StillControlsLevel = 3;  // player level at which the tutorial points at the controls
constexpr float BattleFrame = 1 / 60.f, UsualFrame = 1 / 45.f;

// The campaign level being fought if its boss is to be announced, otherwise null. Music, entrance
// and introduction all depend on it.
static const ForceLevelRow* bossLevel() {
    if (g_CombatSystem->getCombatType() != COMBAT_TYPE_FORCE) return nullptr;
    const ForceLevelRow* level = qnForceLevelTable.getRecord(g_CombatSystem->getLevelId());
    return level && level->bossShow > 0 ? level : nullptr;
}

qnCombatWnd::qnCombatWnd()
    : qnBaseWnd("battle/combat", {.full = true, .retain = Retain::Lv3, .outside = "", .holdsNews = true}) {
    for (int index = 0; auto& card : heroUIList) card = &part("cards").add<qnCombatHeroUI>(++index);
    bindControls();
    onEvent(Event_Combat_Finish, [this] { hide(); });
    onEvent(Event_Main_Interrupted, [this] {
        // Outside the fight itself, an interruption doesn't open the pause window.
        if (battle().state() == CombatState_Fight) onPause();
    });
}

qnCombatWnd::~qnCombatWnd() { stage().frameInterval = UsualFrame; }  // whoever is thrown out leaves it open

void qnCombatWnd::onShow() {
    stage().frameInterval = BattleFrame;
    int type = g_CombatSystem->getCombatType();
    bool boss = bossLevel() || isCombatTypeBigBoss(type) || isCombatTypeTrialBoss(type);
    g_MusicState->randomCombatMusic(boss, battle().usualMusic());
}

void qnCombatWnd::onHide() {
    stage().frameInterval = UsualFrame;
    // The sequence ends by calling showBossWarning(), which mustn't come once the window is
    // hidden.
    part("bossComing").stopActions();
    // Both holds are given back before the battle is finished below, so neither outlasts it.
    bossHold_.release();
    fatigueHold_.release();
    for (auto* name : {"tzCombatPauseWnd", "tzCombatFocusWnd", "tzArmsRelationWnd", "tzTipSkillWnd", "tzTipTechWnd",
                       "tzMessageBoxWnd"})
        hideWnd(name);
    // Nothing may point into the battle any more, as the next one replaces it.
    for (qnCombatHeroUI* card : heroUIList) card->refresh(nullptr);
    if (field_) std::exchange(field_, nullptr)->remove();
    // Event_Combat_Finish hides this window as well, so only a battle still being fought is
    // finished here.
    if (g_CombatSystem->isFighting()) g_CombatSystem->finish();
}

void qnCombatWnd::refresh() {
    // Up to this level auto battle is switched off, and saved so, because the player hasn't had
    // the button to turn it off.
    if (g_Progress.getCurForceLevel() <= ControlsFrom && !battle().isPvP()) {
        g_CombatSystem->setAutoCombat(false);
        g_CombatSystem->saveAutoConfig();
    }
    // Has to be reset before refreshDisplays(), where the boss bar depends on it, and it lets the
    // next RevealHud cue do its full work.
    combatStarted = false;
    loadField();
    refreshControls();
    refreshDisplays();
    // Comes last, since refreshDisplays() may have made the record visible.
    hideUI();
}

void qnCombatWnd::loadField() {
    int& sceneId = g_CombatSystem->combatSceneId;
    const int type = g_CombatSystem->getCombatType();
    const RandomSceneRow* scenes = qnRandomSceneTable.getRecord(type);
    // A scene already set is kept if fromEmbattle matches this type of battle; otherwise one is
    // picked, provided the table has a row for the type. The exchange clears the mark, so it
    // counts for one load only.
    if (std::exchange(g_CombatSystem->fromEmbattle, COMBAT_TYPE_UNKNOWN) != type && scenes)
        sceneId = scenes->pick(sceneId);
    auto& scene = part<qnCombatScene>("scene");
    scene.load(sceneId);
    scene.closeIn(FieldDepth);
    // The scene owns the field and field_ only points to it. The timed tap and the flag buttons
    // are added beneath the field and so go with it.
    field_ = &static_cast<BattleField&>(scene.addHero(std::make_unique<BattleField>(battle()), false, 1));
    timedTap_ = &field_->touchable.adopt(std::make_unique<TimedTap>(*field_), 1);
    addFlagButtons();
}

// Each frame first hands the new cues to the field and the window, then moves the field on by
// battle time, and only then refreshes the displays, which thus show the state after the cues.
void qnCombatWnd::onFrameUpdate(float dt) {
    if (dt > 0) g_CombatSystem->resume(this);
    else g_CombatSystem->pause(this);  // its pictures are still loading, and nobody would see the battle begin
    for (const Cue& cue : g_CombatSystem->takeCues()) {
        field_->take(cue);
        std::visit(
            [this](const auto& moment) {
                // Cues without a matching on() go to the field alone. A changed parameter type
                // would therefore silence a handler without any compile error.
                if constexpr (requires { this->on(moment); }) on(moment);
            },
            cue);
    }
    field_->update(g_CombatSystem->takeBattleTime());
    part<qnCombatScene>("scene").shake(field_->shakeOffset());
    updateDisplays();
    updateFatigueBox();
}

void qnCombatWnd::hideUI() {
    for (auto* id : {"rounds", "record", "boss", "box", "buffTips", "console", "controls", "focusPanel", "legendPanel",
                     "readyGo", "bossComing"})
        show(id, false);
    banner_.clear();
}

void qnCombatWnd::on(const cue::ReadyGo&) {
    auto& figure = part<qnUIAnimation>("readyGoFigure");
    // The speed fits the animation into ReadyGoTime: 3 seconds of animation in 2 seconds of time
    // would play at 1.5.
    figure.setAnimation("animation", false, figure.getAnimDuration("animation") / float(BattleDriver::ReadyGoTime));
    if (!Windows::shown("tzShowNewBossWnd")) g_Audio->playSound("audio/sound/tz_ui_readygo.mp3");
    show("readyGo");
}

void qnCombatWnd::on(const cue::RevealHud&) {
    show("readyGo", false);
    // Later reveals in the same battle only take away "Fight!"; everything below happens once
    // until refresh() resets the flag.
    if (std::exchange(combatStarted, true)) return;
    int type = g_CombatSystem->getCombatType(), level = g_Progress.getCurForceLevel();
    for (auto* id : {"rounds", "console", "buffTips"}) show(id);
    show("legendPanel", battle().left.legend.getId() && level >= LegendFrom && type != COMBAT_TYPE_LOCALTEST);
    show("focusPanel", level >= FocusFrom && !battle().isPvP());
    show("controls", level >= ControlsFrom);
    updateBtnTex();
    show("box", isCombatTypeBigBoss(type));
    for (auto* id : {"console", "legendPanel", "focusPanel", "controls"})
        part(id).veil = paintsAside ? LongestWait : 0;  // each one appears only when complete
    // combatStarted is true by now, so the boss bar may appear.
    refreshBossHud();
    if (!Windows::isGuiding()) {
        root().run(playTimeline("reveal"));
        if (g_Self::getLevel() != StillControlsLevel) root().run(playTimeline("revealControls"));
    }
    checkForceBossShow();
}

void qnCombatWnd::on(const cue::Wave& wave) {
    // refresh() and the reveal have already set up the first wave.
    if (wave.first) return;
    // New heroes have stepped in on the player's side, so the cards must point to them.
    if (wave.side == ForceType::Left) refreshHeroUIList();
    checkForceBossShow();
    refreshBossHud();
}

void qnCombatWnd::on(const cue::Round& round) {
    newRound();
    if (round.round < qnCombatRound::FatigueRound) return;
    show("fatigueGlint");
    part<qnUIAnimation>("fatigueGlint").setAnimation("animation");
    // The notice is asked for only in the first fatigue round, as the order of the conditions
    // matters: taking it may use it up.
    if (round.round == qnCombatRound::FatigueRound && g_CombatSystem->takeFatigueNotice()) onPibei();
}

void qnCombatWnd::on(const cue::SkillUsed& used) {
    if (qnCombatHeroUI* card = cardOf(used.hero)) card->lightSkill(used.skillSeqIndex);
}

void qnCombatWnd::on(const cue::BigSkillFlash& flash) {
    if (qnCombatHeroUI* card = cardOf(flash.hero)) card->flash();
}

void qnCombatWnd::on(const cue::RingGraded& graded) { timedTap_->showGrade(graded.grade); }

void qnCombatWnd::on(const cue::BallGathered& gathered) {
    field_->bubbles.showEnergyBubble(seenAt(gathered.place), gathered.energy, 0);
    // Takes the entry out and sends the ball off in one step; an unknown ball gives an empty
    // result and is passed over.
    if (auto ball = energyBallList.extract(gathered.ball)) ball.mapped()->leave();
}

void qnCombatWnd::checkForceBossShow() {
    const qnCombatPlayer& enemy = battle().right;
    bool lastWaveComes = battle().lastWaveSide() == ForceType::Right && enemy.isLastSection();
    if (!lastWaveComes || !enemy.getBossHero() || !bossLevel()) return;
    // A boss in the first wave holds the battle during its whole entrance. In later waves the
    // fight goes on until showBossWarning() takes the hold.
    if (enemy.curSection == 1) bossHold_.hold();
    auto& figure = part<qnUIAnimation>("bossComingFigure");
    // Length and speed are stretched by the same factor, so the delay ends with the animation: at
    // a factor of 1.25, 2 seconds become 2.5 at speed 0.8.
    float length = figure.getAnimDuration("animation") * COMBAT_SPEED[1];
    figure.setAnimation("animation", false, 1 / COMBAT_SPEED[1]);
    g_Audio->playSound("audio/sound/tz_ui_bosscoming.mp3");
    picture("bossFace", enemy.getBossHero()->avatarRecord.heroIcon);
    show("bossComing");
    part("bossComing").run(sequence(delay(length), ::show(false), call([this] { showBossWarning(); })), "warn");
}

// If the boss can't be introduced, the battle simply continues.
void qnCombatWnd::showBossWarning() {
    // The call can arrive late, through the delay or the closing of the pause window, when the
    // battle window may be gone.
    if (!isShow()) return;
    // Tries again once the pause window has closed, so the two never overlap.
    if (auto* pause = Windows::shown("tzCombatPauseWnd")) return pause->onceHidden([this] { showBossWarning(); });
    const ForceLevelRow* level = bossLevel();
    bool wanted = level && !level->npcList.empty();
    int boss = wanted ? qnForceNpcTable[level->npcList.back()].bossHero() : 0;
    // Without a level, an npc or a hero record, the hold from checkForceBossShow() has to be given
    // back here, or the battle would stay paused.
    if (!qnHeroTable.getRecord(boss)) return bossHold_.release();
    bossHold_.hold();
    // The window is looked up on closing rather than captured, as it may no longer exist by then.
    showNewBossWnd(boss, [] {
        if (auto* wnd = findWnd<qnCombatWnd>()) wnd->bossHold_.release();
    });
}

void showSampleBattle() {
    constexpr float Frame = 0.1f;
    qnCombatTest().play();
    auto& wnd = *findWnd<qnCombatWnd>();
    // Runs the battle in steps of 0.1 seconds until its rounds start, so that the sample opens on
    // a fight under way. In each step the battle moves first, then the window takes its cues, then
    // the animations advance.
    while (!g_CombatSystem->battle().rounds.isStarted()) {
        g_CombatSystem->update(Frame);
        wnd.onFrameUpdate(Frame);
        wnd.root().tick(Frame);
    }
}

void showCombat() { openWnd<qnCombatWnd>(); }
WINDOW(qnCombatWnd, showSampleBattle)
