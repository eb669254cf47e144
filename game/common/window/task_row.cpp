/*
 * Fills the row of a task from its state and from what its list wants shown. The look, texts and
 * bar come first, then either an award or a medal with points, and last the button, whose state
 * and link decide whether it is there at all. A helper also drops tasks that their table doesn't
 * know.
 */
#include "game/common/window/task_row.h"

#include "engine/scene/progress.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"

void showCappedBar(Panel panel, std::string_view id, double now, double full, double cap) {
    // 995 of 1000 would be 99.5 per cent, but with a cap of 99 it shows 99. For 0 of 0 this branch
    // isn't taken, so nothing is divided by zero.
    if (now < full) panel.bar(id, std::min(100 * now / full, cap), 100);
    else panel.part<Gauge>(id).setValue(float(cap / 100));
}

static void showReward(Panel row, const TaskShow& show) {
    bool hasAward = !show.awards.empty();
    row.show("award", hasAward);
    if (hasAward) row.item("award").refreshAward(show.awards.front(), {.name = false});
    row.show("medal", !hasAward);
    row.text("worth", show.points);
    // Points next to an award are an extra; without an award the medal shows them.
    row.show("score", hasAward && show.points > 0);
    row.text("points", "+%d", show.points);
}

static void showButton(Panel row, const TaskInfo& task, TaskShow show) {
    // An empty link differs from none: it keeps the type's own link from being used, and an
    // unfinished task then has no button.
    std::string link = show.link ? *show.link : getTaskLink(task.TaskType);
    int state = show.later && task.State != ECommonState::END ? ClaimLater : task.State;
    row.show("get", state != ECommonState::NO || !link.empty());
    row.claim("get", state, std::move(show.claim), [link, id = show.subject] { execLink(link, id); });
    row.badge("button", [state] { return state == ECommonState::YES; });
}

static void showGround(Panel row, int grade) {
    // Grade 1 has no number in its file name, grade 3 is task_cell3.png.
    row.picture("", format("image/tz_task/task_cell%s.png", grade > 1 ? std::to_string(grade) : ""));
}

void showTaskRow(Panel row, const TaskInfo& task, TaskShow show) {
    row.state("", task.State == ECommonState::END ? "taken" : "");
    showGround(row, show.grade);
    row.text("name", show.desc);
    row.text("count", "%s/%s", formatBossHurt(double(task.Reach)), formatBossHurt(double(task.Target)));
    showCappedBar(row, "bar", double(task.Reach), double(task.Target), show.cap);
    showReward(row, show);
    // Must come last, as it moves `show` away.
    showButton(row, task, std::move(show));
}

void showLockedTaskRow(Panel row) {
    row.state("", "locked");
    showGround(row, 1);
}

void keepKnown(std::vector<TaskInfo>& tasks, const std::function<bool(const TaskInfo&)>& rowOf) {
    std::erase_if(tasks, [&](const TaskInfo& task) {
        // `rowOf` is asked twice for each task, so it must give the same answer both times.
        if (!rowOf(task)) warning("unknown task %d of type %d", task.TaskId, task.TaskType);
        return !rowOf(task);
    });
}
