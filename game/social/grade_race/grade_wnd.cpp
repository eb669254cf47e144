// The grade race's main window: the player's grade, the road of targets, and the way into the next fight.
#include "engine/scene/scroll.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/common/window/set_handler.h"
#include "game/entry/tutorial/guide.h"
#include "game/social/grade_race/grade_emblem.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/grade_race/grade_windows.h"

using g_Self::kGradeHandler;

// Draws the main window from the race data and leads into the fights. refresh() is the single path
// for drawing: it runs on opening, after each update of the race data, and when the clock moves
// the season into another phase. It shows either the road of grades or the promotion series,
// depending on the race state. Taps open other windows or send requests, and their effects come
// back as new race data. Scrolling waits for the second frame after the player opens the window,
// and the large target at the side then follows the strip.
constexpr float BoxPitch = 90;  // on the strip of targets
constexpr int MostBoughtAtOnce = 5;

static const GradeRaceInfo& race() { return *g_GameData::GradeRaceInfo; }

void showSeriesMarks(PanelSlots marks, std::vector<int> record) {
    // Brings the record to the full length, which is why it is taken by value. Fights still to
    // come are zeros and get the undetermined mark, so one win in a series of three shows as win,
    // undetermined, undetermined.
    record.resize(GradeSeriesFights);
    marks.fill(record, [](Panel mark, int fight) {
        auto look = fight == EUpgradeRaceState::Win    ? "win"
                    : fight == EUpgradeRaceState::Fail ? "lose"
                                                       : "undetermined";
        mark.picture("", format("image/tz_grade/grade_%s.png", look));
    });
}

void showStreakMarks(PanelSlots marks, int wins) {
    // The array only sets the number of marks, and its values are ignored. With 2 wins the marks
    // at index 0 and 1 are lit.
    marks.fill(std::array<int, GradeStreak>{}, [wins](Panel mark, int, int index) {
        mark.picture("", index < wins ? "image/tz_grade/grade_fightwin.png" : "image/tz_grade/grade_fightbg.png");
    });
}

static void showTarget(Panel box, const GradeRow& grade) {
    // The awards of a grade vary with the month of the season.
    auto& awards = qnGradeTargetAwardTable[grade.id].award(race().OpenInfo.month());
    const bool taken = kGradeHandler->isTargetGetted(grade.id);
    // With grade 3 claimed last and grade 5 reached, boxes 1 to 3 are taken, 4 and 5 wait, and 6
    // onwards stay plain.
    const bool waits = !taken && race().AchieveInfo.GradeId >= grade.id;
    box.text("points", grade.score);
    box.state("", taken ? "taken" : waits ? "reached" : "");
    box.show("prize", !awards.empty());
    // front() below needs at least one award.
    if (awards.empty()) return;
    box.item("award").refreshAward(awards.front(), {.name = false});
    box.item("award").onTap = nullptr;  // a tap explains it
    // The request names no grade, so a tap on any waiting box asks for the same thing.
    if (waits) box.item("award").onTap = [] { send(GS_GradeRace_TargetAward_Req{}); };
}

// Progress in grades, counted from the first one, including the fraction towards the next.
static double wayOf(int score) {
    // Built on the first call and kept, since the table serves all later calls.
    static const Steps byScore{qnGradeTable, &GradeRow::score};
    auto reached = byScore.reached(score), next = byScore.next(score);
    if (!reached) return 0;
    // If grade 3 starts at 200 points and grade 4 at 300, a score of 250 gives 2 + 50 / 100 = 2.5.
    // In the last grade there is no next step and the fraction is 0; below the first grade the
    // result is 0.
    return reached->id - 1 + (next ? double(score - reached->score) / (next->score - reached->score) : 0);
}

static void onSelectFight() {
    auto& self = race().SelfInfo;
    // Free attempts are used up before buying is offered.
    if (self.SelectNum < self.SelectMax) return showGradeMatchWnd(EGradeFightType::Select);
    showBuyCombatWnd({.price = self.SelectCost,
                      .bought = self.SelectBuy,
                      .allowed = &VipRow::gradeSelectBuy,
                      .atOnce = MostBoughtAtOnce,
                      .buy = [](int count) { send(GS_GradeRace_SelectBuyCombat_Req{count}); }});
}

static void onPromotion() {
    // A finished series has to be settled before another can begin. The handler shows its outcome
    // when the answer comes, so the buff window stays closed.
    if (kGradeHandler->fightInfo().isUnconfirmed()) send(GS_GradeRace_UpgradeConfirm_Req{});  // the first one was lost
    else showGradeBuffWnd();
}

static void onRecord() {
    if (serverNow() < double(race().OpenInfo.StartTm)) g_Bubble.bubbleInfo(11844);  // "There is no record to show."
    else send(GS_GradeRace_LogList_Req{});
}

static std::string attemptsText() {
    auto& self = race().SelfInfo;
    const int left = self.SelectMax - self.SelectNum;
    const int toBuy = qnVipTable[g_Self::getVipLevel()].gradeSelectBuy - self.SelectBuy;
    // With 5 of 5 attempts used, a limit of 3 purchases and 1 already made, this shows 2 to buy.
    // When nothing can be bought either, the line below shows 0 attempts left.
    if (left <= 0 && toBuy > 0) return getStringTable(11609) + std::to_string(toBuy);  // "Can buy: "
    return getStringTable(10279) + std::to_string(left);                               // "Attempts left: "
}

namespace {
class tzGradeWnd : public qnBaseWnd {
public:
    tzGradeWnd()
        : qnBaseWnd("social/grade",
                    {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Grade}) {
        money({EMoneyType::WorldWar});
        onTap("btnRule", [] { showRuleWnd(RuleType_Grade); });
        onTap("btnRecord", onRecord);
        onTap("btnAward", showGradeAwardWnd);
        onTap("btnHistory", showGradeHistoryWnd);
        onTap("btnFormation", showGradeFormationWnd);
        onTap("btnSelect", onSelectFight);
        onTap("btnPromotion", onPromotion);
        onTap("cards", [] { showAwardTip(EResourceType::Money, EMoneyType::GradeRaceScore); });
        // "Every third victory in a row brings extra points."
        onTap("streakTip", [this] { showTextTip(getStringTable(11865), &part("streakTip")); });
        // The award is optional, so it is checked before its state is read.
        badge("btnHistory", [] {
            auto& award = race().SelfInfo.HistoryAward;
            return award && award->State == ECommonState::YES;
        });
        picture("cardIcon", getAwardIconPath(EResourceType::Money, EMoneyType::GradeRaceScore));
        strip().bounces = false;

        onEvent(Event_Update_GradeRaceInfo, [this] { refresh(); });
        onEvent(Event_Update_Money, [this] { showCards(); });
        everySecond("season", [this] {
            // The season starts and ends by the clock, without a message from the server. While
            // the grade change is shown, refresh() returns before storing the phase, so this tries
            // again each second.
            if (phase_ != phase()) refresh();
            showCountdown();
        });
    }

    void refresh() {
        if (isGradeChangeShown()) return;
        // The fight data is dereferenced further down, so without it the window can't be drawn.
        if (!race().FightInfo) return hide();
        // Counting starts over only when the player opened the window. An update from the server
        // thus leaves the strip where the player scrolled it.
        if (!isUnasked()) frames_ = 0;
        phase_ = phase();
        g_Guide->execGuide(GUIDE_STEP_Grade);
        showCountdown();
        showCards();
        text("score", getStringTable(11192) + std::to_string(race().AchieveInfo.Score));  // "Points: "

        auto& fights = *race().FightInfo;
        const bool inSeries = fights.RaceState != EGradeRaceState::Grade;
        state("view", inSeries ? "series" : "grade");
        // The order matters: the end of the season overrides a running series, and a series
        // overrides a season still ahead.
        state("action", phase_ == Over ? "over" : inSeries ? "series" : phase_ == Ahead ? "ahead" : "fight");
        if (inSeries) showSeries(fights);
        else showGrade(fights);
        // The result windows confirm a series themselves. This window may be open beneath them, or beneath the battle.
        const bool isLeftToResult = kGradeHandler->isUpResultAck || g_isFighting();
        if (fights.isUnconfirmed() && !isLeftToResult) send(GS_GradeRace_UpgradeConfirm_Req{});
    }

    void onFrameUpdate(float) override {
        constexpr int Arranged = 2, BoxesInView = 7;
        // Equality makes this happen once per opening, on the second frame, when the strip has
        // been laid out and can be scrolled.
        if (++frames_ == Arranged) {
            scrollToGrade();
            if (race().AchieveInfo.Score <= 0 && g_Self::kSetHandler->getGradeFirstInTag()) showGradeFirstWnd();
        }
        // Looks past the boxes in view: scrolled by 200, the strip gives ceil(200 / 90) = 3, plus
        // 7 makes 10.
        if (strip().scrolling()) showBigTarget(int(std::ceil(strip().scrolled().x / BoxPitch)) + BoxesInView, false);
    }

private:
    enum Phase { Ahead, Running, Over };  // of the season
    static Phase phase() {
        auto& season = race().OpenInfo;
        // The end is tested first. At exactly EndTm the phase is Over, and at exactly StartTm it
        // is Running.
        return serverNow() >= double(season.EndTm) ? Over : serverNow() < double(season.StartTm) ? Ahead : Running;
    }

    ScrollView& strip() const { return part<ScrollView>("strip"); }

    void showCountdown() const {
        auto& season = race().OpenInfo;
        if (phase() == Over) say("time", 10820);  // "The season is over"
        else text("time", getPassTime1(secondsUntil(phase() == Ahead ? season.StartTm : season.EndTm)));
    }

    void showCards() const {
        text("cardCount", "x%s", formatMoney(getResourceMoneyByType(EMoneyType::GradeRaceScore)));
    }

    void showGrade(const GradeRaceFightInfo& fights) {
        constexpr int LooksAhead = 3, LeastBigIndex = 10;
        auto& own = race().AchieveInfo;
        showGradeBadge(panel("current"), own.GradeId);
        // The highest grade has no next record, and the text is then left empty.
        auto next = qnGradeTable.getRecord(own.GradeId + 1);
        text("needed",
             next ? getStringTable(11839, next->score - own.Score) : "");  // "%d more points to the next tier"
        // The maximum matches wayOf, which counts from the first grade: with 10 grades the bar
        // runs from 0 to 9.
        bar("way", wayOf(own.Score), double(qnGradeTable.size() - 1));
        slots("targets").fill(qnGradeTable, showTarget);
        // Grade 4 gives max(7, 10) = 10, and grade 9 gives 12. It is redrawn even if the target is
        // the same, because its award may have been claimed since.
        showBigTarget(std::max(own.GradeId + LooksAhead, LeastBigIndex), true);
        showStreakMarks(slots("streak"), fights.VictoryCount);
        text("attempts", attemptsText());
    }

    void showSeries(const GradeRaceFightInfo& fights) const {
        const int grade = race().AchieveInfo.GradeId;
        showGradeBadge(panel("from"), grade);
        showGradeBadge(panel("to"), grade + 1);
        // In the highest grade there is nothing to be promoted to, so the arrow and the second
        // badge disappear.
        for (auto id : {"arrow", "to"}) show(id, qnGradeTable.getRecord(grade + 1));
        showSeriesMarks(slots("marks"), fights.UpgradeRecord);
    }

    void showBigTarget(int beyond, bool anew) {
        const int grade = getBigGradeId(beyond);
        // The exchange stores the new target and returns the old one, so scrolling redraws the
        // panel only when the target changes.
        if (std::exchange(bigGradeId, grade) != grade || anew) showTarget(panel("big"), qnGradeTable[grade]);
    }

    void scrollToGrade() const {
        constexpr int SeenAtStart = 6, SeenAtEnd = 9, KeptBefore = 3;
        const int grade = race().AchieveInfo.GradeId;
        // Up to grade 6 the strip stays at its start. Grade 10 gives (10 - 3) * 90 = 630, which
        // leaves a few earlier boxes in view.
        float offset = grade <= SeenAtStart ? 0 : float(grade - KeptBefore) * BoxPitch;
        // Near the end of the strip, shows the last grades as long as the player's own stays in view.
        if (grade > int(qnGradeTable.size()) - SeenAtEnd) offset = float(grade - 1) * BoxPitch;
        // The offset near the end may reach beyond the strip, so it is limited to the last
        // position.
        strip().scrollTo({std::min(offset, strip().end().x), 0}, 0);
    }

    // The phase last drawn, compared each second with the current one.
    Phase phase_ = Running;
    int bigGradeId = 1;
    int frames_ = 0;  // since the player last asked for it
};
}

void showGradeWnd() { openWnd<tzGradeWnd>(); }

WINDOW(tzGradeWnd, showGradeWnd)
