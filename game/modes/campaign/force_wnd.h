// The campaign's main window: a globe of chapters, the next target, and the ways to the elite and the trial bosses.
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"

class Globe;

class tzForceWnd : public qnBaseWnd {
public:
    static constexpr int CurrentChapter = -1;

    tzForceWnd();
    void refresh(int chapter = CurrentChapter);  // closes all other windows
    void gotoNextForce(int chapter);             // walks to that chapter
    int selectedChapter() const { return chapterId; }

    void onChapter() const;
    void onElite();
    void onTrialBoss() const;
    void onAward() const;

    // As another window's background. The trial bosses' window calls setTopScene(Scene::Campaign) when it closes.
    enum class Scene { Campaign = 1, BehindElite = 2 };
    void setTopScene(Scene scene);
    void setTopBossScene(int boss);  // 1 to 3; the boss chases the player round the globe

    void onShow() override;
    void onHide() override;
    void onBackspace() override;
    void onRestoreRender() override;

private:
    void select(int chapter);
    void refreshDetail();
    void showStrip();
    void showChapter(Panel cell, int chapter);
    void showMarker(Panel marker, int chapter);
    void showTarget() const;
    void showEntries() const;
    void onChapterTap(int chapter);
    void onBalanceOver();
    void checkNewChapterShow();

    Globe& globe_;
    int chapterId = 1;
    int shutChapter_ = 0;  // the player wants to go there as soon as their level allows
    double pointerUntil_ = 0;
};

void showForceWnd();
void showForceTargetWnd();
void showNewForceChapterWnd(int chapter, Next next);  // `next` isn't run for chapter 1

// How far the line of the targets' ladder is filled below and above a rung, from 0 to 1.
struct RungLines {
    double lower = 0, upper = 0;
};
RungLines linesOfRung(int target, int perfectCount);
