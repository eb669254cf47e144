// The dungeon: the heroes fight on by themselves, and the player sends them to the next level or collects their gains.
#include "engine/scene/stage.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/modes/world/world_windows.h"

using g_Self::kWorldHandler;

// Why the next level can't be fought yet; empty if it can.
static std::string hindrance() {
    // The order of the tests guards the last line: the row after the current chapter is looked up
    // only when the world isn't fully passed and the way is closed. In chapter 4 that reads the
    // roleLvl of chapter 5.
    auto progress = kWorldHandler->progress();
    if (progress.isAllPassed) return getStringTable(18005);  // "The whole world is yours!"
    if (progress.isOpen) return "";
    return getStringTable(18006, qnDungeonChapterTable[progress.chapterId + 1].roleLvl);  // "The way on opens at Lv.%d"
}

// Opens the window only once a level has been passed; a PassLevel of 0 shows the hint instead.
static void whenGaining(void (*open)()) {
    if (g_GameData::WorldInfo->DungeonInfo.PassLevel) open();
    else g_Bubble.bubbleInfo(18007);  // "Win the first level, and your heroes begin to gather."
}

namespace {
// Joins two things: labels drawn from kWorldHandler, and an idle battle that lives in the "field"
// part and is reached through g_GuajiSystem. chapterId_ remembers which chapter that battle was
// built for, so a change of chapter can be noticed and the battle rebuilt.
class tzWorldDungeonWnd : public qnBaseWnd {
public:
    tzWorldDungeonWnd() : qnBaseWnd("modes/world_dungeon", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onTap("btnClose", [this] { hide(); });
        onTap("btnFight", [] { onBoss(); });
        onTap("btnSweep", [] { whenGaining(showWorldDungeonFastWnd); });
        onTap("btnLevels", showWorldDungeonLevelWnd);
        onTap("btnOutput", showWorldOutResWnd);
        onTap("btnFinds", showWorldDungeonAwardWnd);
        onTap("btnGain", [] { whenGaining(showWorldGainWnd); });
        badge("btnSweep", [] { return kWorldHandler->hasDungeonFastGainNotify(); });
        badge("btnGain", [] { return kWorldHandler->canGain(); });
        everySecond("stored", [this] { showStoredTime(); });
        onEvent(Event_Update_WorldInfo, [this] { showLevel(); });
        onEvent(Event_Update_Idle, [this] { showStoredTime(); });
    }

    void refresh() {
        showLevel();
        startIdleBattle();
    }
    void onRestoreRender() override { showLevel(); }
    void onHide() override {
        // Ends just the sweep. The battle and chapterId_ are kept, so showing the same chapter
        // again starts the existing battle.
        if (g_GuajiSystem) g_GuajiSystem->endSweep();
    }

    void onFrameUpdate(float) override {
        // Relies on refresh having run first, since startIdleBattle is what sets g_GuajiSystem.
        auto& idle = *g_GuajiSystem;
        idle.isInSight = !isCovered(root());
        idle.isWatched = Windows::top() == this;
        // While the window is covered or a sweep runs, the battle isn't touched; a change of
        // chapter is picked up on a later frame.
        if (!idle.isInSight || idle.isSweeping()) return;
        // showLevel draws the new chapter's labels but leaves chapterId_ alone, so the next test
        // still sees the difference and rebuilds the battle. That test also restarts a battle
        // whose left line-up isn't shown.
        if (!showsChapter()) showLevel();
        if (!showsChapter() || !idle.leftPlayer.isLineUpShown()) startIdleBattle();
    }

    static void onBoss() {
        if (kWorldHandler->progress().canFight()) send(GS_WorldDungeon_FightPreview_Req{});
        else g_Bubble.bubbleInfo(hindrance());
    }

    void showLevel() const {
        auto progress = kWorldHandler->progress();
        auto& level = qnDungeonLevelTable[progress.levelId];
        int passed = g_GameData::WorldInfo->DungeonInfo.PassLevel;
        text("chapter", chapterName(progress.chapterId));
        text("level", "%d-%d", level.chapterId, level.index);
        text("hindrance", hindrance());
        state("fight", progress.canFight() ? "open" : "closed");
        slots("steps").fill(levelsOfDungeon[progress.chapterId], [&](Panel step, const DungeonLevelRow* row) {
            step.text("number", row->index);
            step.state("", row->id <= passed ? "passed" : row->id == level.id ? "next" : "");
        });
    }

private:
    // Before the first battle chapterId_ is empty, which equals no number, so the first refresh
    // builds one.
    bool showsChapter() const { return chapterId_ == kWorldHandler->getCurChapterId(); }

    void startIdleBattle() {
        if (!showsChapter()) {
            // The sweep must end while the old system still exists. clear() then empties the field
            // it was added to, so the pointer is replaced straight away.
            if (g_GuajiSystem) g_GuajiSystem->endSweep();
            chapterId_ = kWorldHandler->getCurChapterId();
            part("field").clear();
            g_GuajiSystem = &part("field").add<tzGuajiSystem>(*chapterId_);
        }
        g_GuajiSystem->start();
    }

    void showStoredTime() const {
        text("stored", SprintfHHMMSSNo24(double(kWorldHandler->getIdleTime())));
        state("btnGain", kWorldHandler->isFull() ? "full" : "");
    }

    std::optional<int> chapterId_;  // of the idle battle
};
}

void showWorldDungeonWnd() { openWnd<tzWorldDungeonWnd>(); }
WINDOW(tzWorldDungeonWnd, showWorldDungeonWnd)

void refreshWorldDungeonWnd(bool fightsOn) {
    auto* wnd = findWnd<tzWorldDungeonWnd>();
    if (!wnd) return;
    // The labels are brought up to date before the next fight is tried. Without the window nothing
    // happens, even if fightsOn is set.
    wnd->showLevel();
    if (fightsOn) wnd->onBoss();
}
