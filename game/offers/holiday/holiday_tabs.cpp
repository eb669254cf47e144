/*
 * Fills the three pages of the holiday's tasks from a HolidayTaskEvent and the static tables: the
 * days, the levels and the exchange. The functions keep no state of their own. A tap either sends
 * a request built from values copied at fill time or calls back to the window, which is expected
 * to fill the page again. Limits, prices and claim states are worked out anew on each fill, so a
 * page is only as fresh as the event passed to it.
 */
#include "game/offers/holiday/holiday_tabs.h"

#include "game/common/tables/event_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/set_handler.h"
#include "game/common/window/task_row.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/games/game_wnd.h"

using g_Self::kSetHandler;
using State = ECommonState;

// The number of rows serves as the top level, which holds only while the table numbers its levels
// from 1 without gaps.
static int maxLevel() { return int(qnHolidayTaskLevelTable.size()); }

// --- The tasks of six days

static bool isCompleteByDay(const HolidayTaskEvent& event, int day) {
    // An event without tasks is never complete. Tasks that have no table row are ignored, and one
    // task of the day that isn't at END is enough to keep the day open.
    return !event.TaskList.empty() && std::ranges::none_of(event.TaskList, [day](const HolidayTaskItem& task) {
        auto* row = qnHolidayTaskTaskTable.getRecord(task.TaskId);
        return row && row->day == day && task.State != State::END;
    });
}

static std::vector<TaskInfo> getTaskList(const HolidayTaskEvent& event, int day) {
    std::vector<TaskInfo> tasks;
    // The table decides which tasks appear and the event supplies their progress. A row without
    // progress is left out with a warning, so the page still shows the others.
    for (const HolidayTaskRow* row : holidayTasksOfDay[day]) {
        if (!row->show) continue;
        auto done = std::ranges::find(event.TaskList, row->id, &HolidayTaskItem::TaskId);
        if (done == event.TaskList.end()) {
            warning("the holiday's task %d has no progress", row->id);
            continue;
        }
        TaskInfo& task = tasks.emplace_back();
        task.TaskId = done->TaskId;
        task.TaskType = done->TaskType;
        task.Reach = done->Reach;
        task.Target = done->Target;
        task.State = done->State;
    }
    return sortedTasks(std::move(tasks));
}

static void showTask(Panel cell, const TaskInfo& task, const GivenId& event, bool later) {
    const HolidayTaskRow& row = qnHolidayTaskTaskTable[task.TaskId];
    // The request is built here and copied into the claim callback, because the button is pressed
    // long after the references passed to this function are gone.
    GS_Operate_HolidayTaskTaskAward_Req claim{.UUID = event, .TaskId = row.id, .lastExp = row.exp};
    cell.root().id = format("task%d", row.id);
    showTaskRow(cell.panel("row"), task,
                {.desc = getTaskDesc(row.type, row.targetN, row.targetM), .cap = 99, .later = later, .claim = [claim] {
                     send(claim);
                 }});
    cell.text("worth", "+%d", row.exp);
}

void showHolidayDays(Panel page, const HolidayTaskEvent& event, int chosen, std::function<void(int)> choose) {
    int today = getHolidayTaskToday(event);
    for (int day = 1; day <= HolidayTaskDays; ++day) {
        Panel sheet = page.panel(format("day%d", day));
        // Tomorrow can be looked at but not played. If today is 3, days 1 to 3 are open or done,
        // day 4 can be chosen and has no state, and days 5 and 6 are locked.
        bool locked = day > today + 1;
        sheet.state("", locked ? "locked" : day > today ? "" : isCompleteByDay(event, day) ? "done" : "open");
        sheet.text("number", day);
        sheet.part("sheet").grey = day != chosen;
        sheet.text("name", day == chosen ? getStringTable(11444, getNumberBig(day)) : "");  // "Day %s"
        sheet.badge("pick", [waits = hasTaskGiftByDay(event, day)] { return waits; });
        sheet.onTap("pick", [=] {
            if (locked) g_Bubble.bubbleInfo(11628, day);  // "Day %d isn't open yet."
            else choose(day);
        });
    }
    page.list("tasks").fill(getTaskList(event, chosen),
                            [id = event.BaseInfo.UUID, later = chosen > today](Panel cell, const TaskInfo& task) {
                                showTask(cell, task, id, later);
                            });
}

// --- The levels

static int stateOf(int level, int claimed, int reached) {
    // One number records what was taken, so all levels up to it count as taken. With claimed 3 and
    // reached 5, levels 1 to 3 are END, 4 and 5 are YES, and 6 is NO.
    return level <= claimed ? State::END : level <= reached ? State::YES : State::NO;
}

static void showLine(PanelSlots places, const AwardList& awards, int state) {
    places.fill(awards, [state](Panel place, const AwardInfo& award) {
        place.item("award").refreshAward(award, {.name = false});
        place.state("", state == State::YES ? "waits" : state == State::END ? "taken" : "");
        place.badge("", [state] { return state == State::YES; });
    });
}

static void showLevel(Panel row, const HolidayLevelRow& level, const HolidayTaskEvent& event) {
    AwardList bought = level.awardHigh;
    // The hero belongs to the event and not to the level table, so the fragments are added here to
    // a copy of the row's awards.
    if (level.actAward > 0) bought.push_back({EResourceType::HeroFrag, event.HeroId, level.actAward});
    int low = stateOf(level.level, event.LowAwardLevel, event.Level);
    // Without the pass the reached level counts as 0, so no level above 0 waits on the bought
    // line, whatever the player's level is.
    int high = stateOf(level.level, event.HighAwardLevel, event.ActiveState ? event.Level : 0);
    row.root().id = format("level%d", level.level);
    row.say("level", 10014, level.level);  // "Lv.%d"
    row.picture("", level.level == event.Level ? "ui/cell_on" : "ui/cell");
    showLine(row.slots("free"), level.awardLow, low);
    showLine(row.slots("bought"), bought, high);
    // A line without awards doesn't count, or the button would offer a level that has nothing to
    // give.
    row.show("take", (low == State::YES && !level.awardLow.empty()) || (high == State::YES && !bought.empty()));
    row.onTap("take", [ask = GS_Operate_HolidayTaskLevelAward_Req{event.BaseInfo.UUID, level.level}] { send(ask); });
}

void showHolidayLevels(Panel page, const HolidayTaskEvent& event) {
    bool waits = hasLevelGift(event);
    page.enable("claimAll", waits);
    page.badge("claimAll", [waits] { return waits; });
    // This is the same request as for a single level, sent with the player's current level.
    page.onTap("claimAll",
               [ask = GS_Operate_HolidayTaskLevelAward_Req{event.BaseInfo.UUID, event.Level}] { send(ask); });
    page.state("", event.ActiveState ? "bought" : "");
    page.onTap("activate", [id = event.BaseInfo.UUID] { showHolidayTaskActiveWnd(id); });
    std::vector<HolidayLevelRow> levels(qnHolidayTaskLevelTable.begin(), qnHolidayTaskLevelTable.end());
    page.list("levels").fill(levels,
                             [event](Panel row, const HolidayLevelRow& level) { showLevel(row, level, event); });
}

// --- The exchange

static int mostOf(const HolidayTaskEvent& event, const HolidayExchangeItem& row) {
    // A free row skips the division by zero, and only its count limit applies. With 500 points
    // earned, 120 spent and a cost of 50, the points pay for 380 / 50 = 7 exchanges; if 4 times
    // are left, the result is 4.
    int paid = row.ScoreCost > 0 ? (event.TotalScore - event.ExchangeScore) / row.ScoreCost : Unlimited;
    return std::min(paid, timesLeft(row.LimitCount, row.ExchangeCount));
}

static void onScore(const GivenId& event, const HolidayExchangeItem& row, int most) {
    // Adding the negated empty() moves the end by one or by zero, so the dialog gets the first
    // award, or an empty list if the row has none.
    const AwardList first(row.AwardList.begin(), row.AwardList.begin() + !row.AwardList.empty());
    showItemBatchWnd({.most = most, .awards = first, .confirm = [event, row](int count) {
                          send(GS_Operate_HolidayTaskScoreAward_Req{event, row.Index, count});
                      }});
}

static void showExchange(Panel cell, const HolidayTaskEvent& event, const HolidayExchangeItem& row) {
    int most = mostOf(event, row);
    cell.root().id = format("row%d", row.Index);
    cell.state("", event.Level >= maxLevel() && event.ActiveState ? "" : "closed");
    cell.slots("awards").fill(row.AwardList);
    cell.text("name", row.AwardList.empty() ? "" : getAwardName(row.AwardList[0].Type, row.AwardList[0].Id));
    cell.say("opens", 11465, maxLevel());     // "Opens at event Lv.%d"
    cell.say("price", 10066, row.ScoreCost);  // "%d points"
    cell.say("exchange", 10066, row.ScoreCost);
    cell.show("left", row.LimitCount);
    cell.text("left", "%s%d/%d", getStringTable(11466), row.LimitCount - row.ExchangeCount, row.LimitCount);
    // "Not enough points.", "...reached the limit."
    const int whyNot = timesLeft(row.LimitCount, row.ExchangeCount) ? 10467 : 10441;
    // The limit goes before the points: a row with no times left gives that reason even if the
    // points are short as well.
    cell.onTap("exchange", most < 1 ? whyNot : 0, [id = event.BaseInfo.UUID, row, most] { onScore(id, row, most); });
    cell.picture("tick", kSetHandler->getHolidayTaskScoreTishiState(row.Index) ? "ui/check_on" : "ui/check");
    cell.badge("exchange", [waits = hasScoreExchangeGiftByIndex(event, row.Index)] { return waits; });
}

void showHolidayExchange(Panel page, const HolidayTaskEvent& event, std::function<void()> remindersChanged) {
    constexpr int Rows = 5;
    auto rows = event.ExchangeList;
    // Works on a copy, because the event is const and its list may come in another order or with
    // indexes outside 1 to 5.
    std::erase_if(rows, [](auto& row) { return row.Index < 1 || row.Index > Rows; });
    std::ranges::sort(rows, {}, &HolidayExchangeItem::Index);
    // "Points left: "
    page.text("points", getStringTable(11572) + std::to_string(event.TotalScore - event.ExchangeScore));
    page.list("rows").fill(rows, [=](Panel cell, const HolidayExchangeItem& row) {
        showExchange(cell, event, row);
        cell.onTap("remind", [=, index = row.Index] {
            // The new setting is stored before the callback runs, since a refill reads it for the
            // tick.
            kSetHandler->setHolidayTaskScoreTishiState(index, !kSetHandler->getHolidayTaskScoreTishiState(index));
            remindersChanged();
        });
    });
}
