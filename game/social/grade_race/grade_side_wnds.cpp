// The side windows of the grade race: its three kinds of award, the line-up, and the log of fights.
#include "game/battle/line_up/formation_wnd.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/bubble.h"
#include "game/common/window/new_tag.h"
#include "game/social/arena/arena_windows.h"
#include "game/social/grade_race/grade_emblem.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/grade_race/grade_windows.h"

// Shows parts of the race data in small windows that keep no copy of it. Buttons for claiming only
// send a request; the handler stores the answer and sends an event, on which the history window
// redraws and the season window gives way to the main one. The log is different: its entries
// arrive with the answer and are handed to the window, which takes only the totals from the race
// data. The reference returned here points at live data, so its contents change with each answer.
static const GradeRaceInfo& race() { return *g_GameData::GradeRaceInfo; }

// "66.67%", "37.5%", "100%"
static std::string winRate(int wins, int fights) {
    // Multiplying before rounding keeps two decimals: 2 wins in 3 fights give 6666.67, rounded to
    // 6667, shown as 66.67. Without fights a dash avoids dividing by zero.
    return fights ? percent(std::round(10'000.0 * wins / fights) / 100) : "-";
}

static void showLogEntry(Panel row, const GradeLogEntry& entry) {
    const ResultInfo& result = entry.ResultInfo;
    // A fight may come without opponents. The row then shows a blank role and leaves out the
    // server.
    showRival(row, result.Enemy.empty() ? RoleBaseInfo{} : result.Enemy.front().RoleBaseInfo,
              result.Enemy.empty() ? WithServer::No : WithServer::Yes);
    row.text("time", SprintfMMDD(double(entry.Time)) + " " + getTimeOfDay(double(entry.Time)));
    row.say("outcome", result.Result ? 10039 : 10038);  // "Attack won", "Attack lost"
    row.state("outcome", result.Result ? "" : "lost");
    // The result is copied, since the log passed to the window may be gone when the row is tapped.
    row.onTap("touch", [result] { showComBalanceDataWnd(result); });
}

namespace {
class tzGradeSubjectWnd : public qnBaseWnd {
public:
    tzGradeSubjectWnd() : qnBaseWnd("social/grade_subject", {.newTag = ENewTagType::Grade}) {
        onTap("claim", [] { send(GS_GradeRace_SeasonInit_Req{}); });
        // The handler stores the new season before sending this event, so the main window opens
        // with current data.
        onEvent(Event_Grade_SeasonInit_Ack, [this] {
            showGradeWnd();
            hide();
        });
    }

    void refresh() {
        auto& award = race().SelfInfo.SeasonAward;
        slots("awards").fill(award.AwardList);
        // The first season has no predecessor, so the line about last season is hidden.
        show("ended", race().OpenInfo.Season > 1);
        say("ended", 11821, qnGradeTable[award.GradeId].name());  // "You ended last season as %s"
        part<tzGradeEffect>("emblem").refreshGradeId(award.GradeId);
    }
};

class tzGradeAwardWnd : public qnBaseWnd {
public:
    tzGradeAwardWnd() : qnBaseWnd("social/grade_award", {.retain = Retain::Lv3}) {
        auto& grades = qnGradeTable.records();
        // Filled once on construction, because it depends on the table alone. The reversed copy
        // puts the highest grade at the top.
        list("grades").fill(std::vector(grades.rbegin(), grades.rend()), [](Panel row, const GradeRow& grade) {
            row.picture("icon", grade.icon);
            row.text("name", grade.name);
            row.text("points", getStringTable(11192) + std::to_string(grade.score));  // "Points: "
            row.slots("awards").fill(grade.settleAward);
        });
    }
};

class tzGradeHistoryWnd : public qnBaseWnd {
public:
    tzGradeHistoryWnd() : qnBaseWnd("social/grade_history") {
        // Claiming changes the award's state or replaces the award, and this redraws the window
        // for either.
        onEvent(Event_Update_GradeRaceInfo, [this] { refresh(); });
    }

    void refresh() {
        auto& award = race().SelfInfo.HistoryAward;
        // The award is optional. When there is none, the window closes instead of reading an empty
        // value.
        if (!award) return hide();
        say("goal", 11827, qnGradeTable[award->GradeId].name());        // "Reach %s"
        // Any state but END is labelled "Claim", even if the goal isn't reached yet. The tap below
        // explains why it can't be claimed.
        say("get", award->State == ECommonState::END ? 10213 : 10218);  // "Claimed", "Claim"
        // "You have claimed everything here.", "You haven't got that far yet."
        const int whyNot = award->State == ECommonState::END ? 10265 : 11828;
        // A zero lets the tap through to the request. Otherwise the number picks the message:
        // 10265 for an award already claimed, 11828 for one not yet earned.
        onTap("get", award->State == ECommonState::YES ? 0 : whyNot, [] { send(GS_GradeRace_HistoryAward_Req{}); });
        slots("awards").fill(award->AwardList);
        showGradeBadge(panel("current"), race().AchieveInfo.GradeId);
        showGradeBadge(panel("best"), race().AchieveInfo.HistoryBest);
    }
};

class tzGradeFormationWnd : public qnBaseWnd {
public:
    tzGradeFormationWnd() : qnBaseWnd("social/grade_formation", {.full = true, .outside = ""}) {}
    void refresh() { part<tzFormationWnd>("formation").refresh(); }
    // The embedded line-up isn't opened as a window of its own, so its refresh and its teardown
    // are both driven from here.
    void onHide() override { part<tzFormationWnd>("formation").doDestroy(); }
};

class tzGradeLogWnd : public qnBaseWnd {
public:
    tzGradeLogWnd() : qnBaseWnd("social/grade_log", {.full = true, .outside = ""}) {}

    void refresh(const std::vector<GradeLogEntry>& log) {
        // The totals come from the player's record, so they don't depend on how many entries the
        // log holds.
        auto& own = race().AchieveInfo;
        text("fights", own.FightCount);
        text("wins", own.WinCount);
        text("rate", winRate(own.WinCount, own.FightCount));
        show("empty", log.empty());
        // Goes back to the top, where a reused list might still be scrolled down.
        list("log").fill(log, showLogEntry).scrollTo(0);
    }
};
}

void showGradeSubjectWnd() { openWnd<tzGradeSubjectWnd>(); }
void showGradeAwardWnd() { openWnd<tzGradeAwardWnd>(); }
void showGradeHistoryWnd() { openWnd<tzGradeHistoryWnd>(); }
void showGradeFormationWnd() { openWnd<tzGradeFormationWnd>(); }
void showGradeLogWnd(const std::vector<GradeLogEntry>& log) { openWnd<tzGradeLogWnd>(log); }

WINDOW(tzGradeSubjectWnd, showGradeSubjectWnd)
WINDOW(tzGradeAwardWnd, showGradeAwardWnd)
WINDOW(tzGradeHistoryWnd, showGradeHistoryWnd)
WINDOW(tzGradeFormationWnd, showGradeFormationWnd)
WINDOW(tzGradeLogWnd, [] { showGradeLogWnd({{serverSecond(), sampleResult()}}); })
