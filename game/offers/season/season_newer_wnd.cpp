// A newcomer's personal season, which begins with the choice of a pool.
#include "game/common/foundation/message.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/carousel.h"
#include "game/common/window/child.h"
#include "game/offers/draw/bar_wnd.h"
#include "game/offers/season/season_base_wnd.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/season/season_wnds.h"
#include "game/offers/tasks/featured_hero.h"
#include "protocol/season_shop.h"

using g_Self::kSeasonNewerHandler;

// Needs SeasonNewerInfo to be present. The handler of GS_SeasonNewer_Data stores it before it
// opens the window.
static const SeasonNewerInfo& season() { return *g_GameData::SeasonNewerInfo; }

static void showTask(Panel cell, const TaskInfo& task) {
    // The claim handler outlives this call. It can capture row by reference because that refers to
    // the table's own record, not to a local copy.
    auto& row = qnSeasonNewerTaskTable[task.TaskType];
    showTaskRow(cell, task,
                {.desc = getTaskDesc(row.type, row.targetN, row.targetM), .points = row.active, .claim = [&row] {
                     send(GS_SeasonNewerTask_Award_Req{row.type});
                 }});
}

static void showTasks(Panel page) {
    // A copy, so that dropping tasks leaves the stored list as it was. Those without a row must go
    // before showTask, which takes the row for granted.
    auto [tasks, reached] = *g_GameData::SeasonNewerTaskInfo;
    keepKnown(tasks, [](const TaskInfo& task) { return qnSeasonNewerTaskTable.getRecord(task.TaskType); });
    page.list("tasks").fill(sortedTasks(tasks, &TaskInfo::TaskType), showTask);
    TargetTrack track{.points = reached.Active, .taken = reached.AwardRecord, .claim = [](int points) {
                          send(GS_SeasonNewerTask_TargetAward_Req{points});
                      }};
    for (auto& row : qnSeasonNewerTaskTargetTable) track.targets.push_back({row.active, row.awardList});
    showTargetTrack(page.panel("track"), track);
    page.everySecond("time", [page] { page.text("taskTime", g_Self::kTimeHandler->getRefreshLeftTime()); });
}

static void showPoolCard(Panel item, int pool) {
    showCandidateCard(childOf(item), qnSeasonHeroListTable[pool].mainHero, false);
    // Pools of the season's own month or a later one are marked as new; those of an earlier month
    // aren't.
    item.show("new", season().RaceYm <= getSeasonMonth(pool));
}

namespace {
class tzSeasonNewerWnd : public SeasonBaseWnd {
public:
    tzSeasonNewerWnd() : SeasonBaseWnd("Newcomer's season") {
        show("challenge", false);
        show("newDay");  // the tasks last as long as the season
        onTap("draw", [] { showBarWnd(EBarTab::Limit, EBarLimitTab::SeasonNewer); });
        onTap("select", [this] { select(); });
        onEvent(Event_Update_SeasonNewer, [this] { onDataUpdate(); });
        onEvent(Event_SeasonNewer_TaskAck, [this] { onDataUpdate(); });
        // Only a failed request clears asked_, so that the player can choose again. After a
        // success it stays set.
        Panel::onEvent(Event_Failed<GS_SeasonNewer_PoolSet_Req>, [this] { asked_ = false; });
    }

private:
    double leftTime() const override { return kSeasonNewerHandler->getSeasonLeftTime(); }

    void askFor(int tab) override {
        if (tab == ESeasonTab::Task) send(GS_SeasonNewerTask_Data_Req{});
    }

    bool hasNotify(int tab) const override {
        if (tab == ESeasonTab::Task) return kSeasonNewerHandler->hasTaskNotify();
        if (tab == ESeasonTab::Shop) return kSeasonNewerHandler->hasSeasonShopNotify();
        return kSeasonNewerHandler->hasSeasonHeroNotify() || !kSeasonNewerHandler->isPoolSeted();
    }

    void showPage(int tab) override {
        bool chosen = kSeasonNewerHandler->isPoolSeted();
        state("heroes_page", chosen ? "" : "choosing");
        // A chosen pool is shown on every tab. Before the choice, only the heroes' tab puts
        // something there: the carousel.
        if (chosen) showPool(season().Id, true);
        else if (tab == ESeasonTab::Hero) showChoice();
        badge("draw", [] { return kSeasonNewerHandler->hasSeasonHeroNotify(); });
        if (tab == ESeasonTab::Task) {
            showTasks(panel("task_page"));
            showWalkers(season().Id);
        }
        if (tab == ESeasonTab::Shop) {
            kSeasonNewerHandler->isFirstShop = false;
            showSeasonShop(panel("shop_page"), season().SeasonNewerShop, qnSeasonNewerShopTable,
                           [](int id) { send(GS_SeasonNewer_ShopBuy_Req{id}); });
        }
    }

    void showChoice() {
        auto pools = getSeasonHeroes(season().RaceYm);
        auto& carousel = part<Carousel>("pools");
        // Only onChange sets curSelectId_, so it is installed before the carousel is filled. It
        // holds its own copy of pools, since it may be called after this method has returned.
        carousel.onChange = [this, pools](int index) { showPool(curSelectId_ = pools[index], false); };
        carousel.fill(int(pools.size()), [&](Panel item, int index) { showPoolCard(item, pools[index]); });
        // With a single pool there is nothing to choose, so it is submitted without a tap.
        if (pools.size() == 1) select();
    }

    void select() {
        // While no pool is picked the id is 0, and the test stops before asked_ is touched.
        // Otherwise exchange sets asked_ and returns its old value, so a second tap, or another
        // showChoice with a single pool, sends nothing while the first request is pending.
        if (curSelectId_ && !std::exchange(asked_, true)) send(GS_SeasonNewer_PoolSet_Req{curSelectId_});
    }

    int curSelectId_ = 0;
    bool asked_ = false;
};
}

void showSeasonNewerWnd(const std::string& tab) { openWnd<tzSeasonNewerWnd>(tab); }

WINDOW(tzSeasonNewerWnd, [] {  // as if it were held this month, after all others
    // The end is borrowed from SeasonInfo, which must be present, and the month from the last
    // record, so the table must not be empty.
    g_GameData::SeasonNewerInfo.edit() = {.EndTm = g_GameData::SeasonInfo->EndTm,
                                          .RaceYm = qnSeasonHeroTable.records().back().month};
    showSeasonNewerWnd();
})
