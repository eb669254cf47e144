// The presentation of a new grade: the first one, and later each promotion and relegation.
#include "game/common/tables/contest_tables.h"
#include "game/common/window/set_handler.h"
#include "game/social/grade_race/grade_emblem.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/grade_race/grade_windows.h"

// Presents a grade change in two windows: in the first the old emblem can give way to the new one,
// and a tap then opens the second, which compares both grades. The first grade has a window of its
// own that closes by itself. All three share a base that drops taps while locked_ is set, so a
// timed run that starts locked has to clear the flag. The emblem does its own drawing; the code
// here times its steps.
constexpr float EmblemEnters = 23 / 15.f;  // seconds

// Element 0 is the grade before and element 1 the one after, and higher is better: 28 to 27 is a
// relegation. Equal grades count as a promotion.
static bool isDown(const GradeUpgradeInfo& change) { return change.GradeChange[0] > change.GradeChange[1]; }
static int titleOf(const GradeUpgradeInfo& change) {
    return isDown(change) ? 11829 : 11830;  // "Relegated", "Promoted!"
}

namespace {
// While locked, it ignores taps and the back key.
class GradePopup : public qnBaseWnd {
public:
    explicit GradePopup(std::string_view layout) : qnBaseWnd(layout, {.outside = ""}) {
        onTap("anywhere", [this] {
            if (!locked_) onTouch();
        });
    }

    void onBackspace() override {
        if (!locked_) hide();
    }

protected:
    virtual void onTouch() { hide(); }

    tzGradeEffect& emblem() const { return part<tzGradeEffect>("emblem"); }

    // The badge already holds the new grade here, so its name stays transparent until reveal.
    void prepare(int gradeId) const {
        showGradeBadge(panel("badge"), gradeId);
        part("namePlate").opacity = 0;
    }

    void reveal() const {
        part("namePlate").opacity = 1;
        emblem().playStarsEnter();
    }

    bool locked_ = false;
};

class tzGradeChangeBigWnd : public GradePopup {
public:
    tzGradeChangeBigWnd() : GradePopup("social/grade_changebig") {}

    void refresh(const GradeUpgradeInfo& change) {
        say("title", titleOf(change));
        say("comment", isDown(change) ? 11831 : 11832);  // "Don't give up...", "A new tier, new rivals!"
        picture("arrow", isDown(change) ? "image/tz_grade/grade_arrow_down.png" : "image/tz_grade/grade_arrow_up.png");
        showGradeBadge(panel("from"), change.GradeChange[0]);
        showGradeBadge(panel("to"), change.GradeChange[1]);
    }

    void onHide() override { Event_Update_GradeRaceInfo.send(); }
};

class tzGradeChangeWnd : public GradePopup {
public:
    tzGradeChangeWnd() : GradePopup("social/grade_change") {}

    void refresh(const GradeUpgradeInfo& change) {
        constexpr float OldOneStands = 1, OldOneLeaves = 0.9f, StarsEnter = 1;
        // Kept for onTouch, which may run after the argument has gone.
        change_ = change;
        locked_ = true;
        showTitle();
        const int before = change.GradeChange[0], after = change.GradeChange[1];
        prepare(after);

        auto& steps = run();
        // If both grades have bigGrade 0, the new emblem set by prepare stays and only its stars
        // come in. Otherwise the swap takes 1 + 0.9 + 1.53 = 3.43 s before reveal. In both cases
        // the lock lasts 1 s longer.
        if (qnGradeTable[before].bigGrade > 0 || qnGradeTable[after].bigGrade > 0) {
            emblem().refreshGradeId(before);
            steps.wait(OldOneStands).then([this] {
                emblem().hideStars();
                emblem().playerExit();
            });
            steps.wait(OldOneLeaves).then([this, after] {
                emblem().refreshGradeId(after);
                // refreshGradeId shows the stars at once, but they have to wait for reveal.
                emblem().hideStars();
                emblem().playerEnter();
            });
            steps.wait(EmblemEnters);
        }
        steps.then([this] { reveal(); }).wait(StarsEnter).then([this] { locked_ = false; });
    }

    void onHide() override { Event_Update_GradeRaceInfo.send(); }

private:
    void showTitle() const {
        constexpr float TitleDelay = 7 / 15.f;
        auto name = format("scene_duanweisai1_shengjiangji%d", isDown(change_) ? 2 : 1);
        part<qnUIAnimation>("titleEffect").refreshBone(format("scene/scene_ui/%s/%s", name, name));
        part<qnUIAnimation>("titleEffect").playAnimationOnce("enter", "loop");
        say("title", titleOf(change_));
        show("ribbon", false);
        // A run of its own, named "heading", goes on beside the main steps.
        run("heading").wait(TitleDelay).then([this] { show("ribbon"); });
    }

    void onTouch() override {
        constexpr float TitleLeaves = 1 / 3.f;
        // Locked again, so that a second tap during the exit does not start it twice.
        locked_ = true;
        part<qnUIAnimation>("titleEffect").setAnimation("exit");
        show("ribbon", false);
        run().wait(TitleLeaves).then([this] {
            // Opened before this window hides, so that isGradeChangeShown stays true between the
            // two.
            openWnd<tzGradeChangeBigWnd>(change_);
            hide();
        });
    }

    GradeUpgradeInfo change_;
};

class tzGradeFirstWnd : public GradePopup {
public:
    tzGradeFirstWnd() : GradePopup("social/grade_change") { show("heading", false); }

    void refresh() {
        constexpr int FirstGrade = 1;
        constexpr float Stays = 3;
        g_Self::kSetHandler->setGradeFirstInTag();
        locked_ = true;
        prepare(FirstGrade);
        emblem().hideStars();
        emblem().playerEnter();
        auto& steps = run().wait(EmblemEnters).then([this] {
            reveal();
            locked_ = false;
        });
        // Closes about 4.5 s after opening, 1.53 + 3, unless a tap closes it first.
        steps.wait(Stays).then([this] { hide(); });
    }

    // Unlike in the base, the back key works even while locked.
    void onBackspace() override { hide(); }
};
}

void showGradeChangeWnd(const GradeUpgradeInfo& change) { openWnd<tzGradeChangeWnd>(change); }
void showGradeFirstWnd() { openWnd<tzGradeFirstWnd>(); }

bool isGradeChangeShown() { return shownWnd<tzGradeChangeWnd>() || shownWnd<tzGradeChangeBigWnd>(); }

WINDOW(tzGradeFirstWnd, showGradeFirstWnd)
WINDOW(tzGradeChangeWnd, [] { showGradeChangeWnd({.GradeChange = {27, 28}}); })
WINDOW(tzGradeChangeBigWnd, [] { openWnd<tzGradeChangeBigWnd>(GradeUpgradeInfo{.GradeChange = {20, 21}}); })
