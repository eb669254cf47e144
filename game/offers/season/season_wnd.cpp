// The season of the month, and its gift.
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/bubble.h"
#include "game/offers/draw/bar_wnd.h"
#include "game/offers/season/season_base_wnd.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/season/season_wnds.h"
#include "protocol/season_shop.h"

using g_Self::kSeasonHandler;

// Gives 0 when there is no draw info, so showPool and showWalkers get an id in either case.
static int poolOfMonth() {
    auto pool = kSeasonHandler->getSeasonHeroDrawInfo(ESeasonHeroType::First);
    return pool ? pool->Id : 0;
}

// Looked up by type and id together. The result is null for a task the table lacks, which is why
// showTasks drops such tasks before showTask dereferences it.
static const MonthTaskRow* rowOf(const TaskInfo& task) {
    return qnMonthTaskTable.getRecord(task.TaskType, task.TaskId);
}

static void showTask(Panel cell, const TaskInfo& task) {
    auto& row = *rowOf(task);
    showTaskRow(cell, task,
                {.desc = getTaskDesc(row.type, row.targetN, row.targetM), .points = row.active, .claim = [&row] {
                     send(GS_MonthTask_Award_Req{row.type});
                 }});
}

static void showTasks(Panel page) {
    // Copied, so that only this list loses the unknown tasks and the stored one stays whole.
    auto [tasks, reached] = *g_GameData::MonthTaskInfo;
    keepKnown(tasks, rowOf);
    page.list("tasks").fill(sortedTasks(tasks, &TaskInfo::TaskType), showTask);
    TargetTrack track{.points = reached.Active, .taken = reached.AwardRecord, .claim = [](int points) {
                          send(GS_MonthTask_TargetAward_Req{points});
                      }};
    for (auto& row : qnMonthTaskTargetTable)
        track.targets.push_back({row.active, row.award(g_GameData::SeasonInfo->RaceYm % 100)});
    showTargetTrack(page.panel("track"), track);
}

namespace {
class tzSeasonWnd : public SeasonBaseWnd {
public:
    tzSeasonWnd() : SeasonBaseWnd("Season") {
        onTap("draw", [] { showBarWnd(EBarTab::Limit, EBarLimitTab::Season); });
        onEvent(Event_Update_Season, [this] { onDataUpdate(); });
        onEvent(Event_Season_TaskAck, [this] { onDataUpdate(); });
    }

private:
    double leftTime() const override { return kSeasonHandler->getSeasonLeftTime(); }

    bool opens(int tab) const override {
        // Only the challenge can be shut, and a refusal also tells the player how long to wait.
        if (tab != ESeasonTab::Challenge || kSeasonHandler->isSeasonChallengeOpen()) return true;
        g_Bubble.bubbleInfo(10823,
                            TimeMainBtn(secondsUntil(ChallengeGate)));  // "Starts in %s"
        return false;
    }

    void askFor(int tab) override {
        // The answers arrive as different events, the tasks as Event_Season_TaskAck and the
        // challenge as Event_Update_Season. The constructor listens to both and redraws for
        // either.
        if (tab == ESeasonTab::Task) send(GS_MonthTask_Data_Req{});
        if (tab == ESeasonTab::Challenge) send(GS_SeasonChallengeTask_Data_Req{});
    }

    bool hasNotify(int tab) const override {
        switch (tab) {
            case ESeasonTab::Hero: return kSeasonHandler->hasSeasonHeroNotify();
            case ESeasonTab::Task: return kSeasonHandler->hasTaskNotify();
            case ESeasonTab::Shop: return kSeasonHandler->hasSeasonShopNotify();
            default: return kSeasonHandler->hasSeasonChallengeNotify();
        }
    }

    void showPage(int tab) override {
        showPool(poolOfMonth(), true);
        badge("draw", [] { return kSeasonHandler->hasSeasonHeroNotify(); });
        if (tab == ESeasonTab::Challenge) showSeasonChallenge(panel("challenge_page"));
        if (tab == ESeasonTab::Task) {
            showTasks(panel("task_page"));
            showWalkers(poolOfMonth());
            everySecond("taskTime", [this] { text("taskTime", leftTimeText()); });
        }
        if (tab == ESeasonTab::Shop) {
            kSeasonHandler->isFirstShop = false;
            showSeasonShop(panel("shop_page"), g_GameData::SeasonInfo->SeasonShop, qnSeasonShopTable,
                           [](int id) { send(GS_Season_ShopBuy_Req{id}); });
        }
    }
};

// Claiming takes two round trips. The first answer stores the SeasonInfo and sends
// Event_Season_MonthAward_Ack, upon which goOn requests the season with the remembered tab. The
// second sends Event_Update_Season, which hides this window, and then opens the season's.
class tzSeasonGiftWnd : public qnBaseWnd {
public:
    tzSeasonGiftWnd() : qnBaseWnd("offers/season_gift", {.newTag = ENewTagType::Season}) {
        slots("awards").fill(kSeasonBaseTable->monthAward);
        onTap("get", [this] { claim(); });
        onEvent(Event_Season_MonthAward_Ack, [this] { goOn(); });
        onEvent(Event_Update_Season, [this] { hide(); });
    }
    void refresh(const std::string& tab) {
        tab_ = tab;
        badge("get", [] { return !isTaken(); });
    }

private:
    // SeasonInfo must be present, as the season link checks before it opens this window.
    static bool isTaken() { return g_GameData::SeasonInfo->MonthAward == 1; }
    void claim() {
        // A tap after the claim, for example while the season's data is still on its way, sends no
        // second claim but says so and requests the season again.
        if (!isTaken()) return send(GS_Season_MonthAward_Req{});
        g_Bubble.bubbleInfo(10265);  // "You have claimed everything here."
        goOn();
    }
    void goOn() {
        // Goes on only once the stored gift counts as taken; an answer that leaves MonthAward at
        // another value keeps the window open.
        if (isTaken()) send(GS_Season_Data_Req{.open = tab_});
    }
    std::string tab_;
};
}

void showSeasonWnd(const std::string& tab) { openWnd<tzSeasonWnd>(tab); }
void showSeasonGiftWnd(const std::string& tab) { openWnd<tzSeasonGiftWnd>(tab); }
WINDOW(tzSeasonWnd, [] { showSeasonWnd(); })
WINDOW(tzSeasonWnd__Task, [] { showSeasonWnd("task"); })
WINDOW(tzSeasonWnd__Shop, [] { showSeasonWnd("shop"); })
WINDOW(tzSeasonWnd__Challenge, [] { showSeasonWnd("challenge"); })
WINDOW(tzSeasonGiftWnd, [] { showSeasonGiftWnd(); })
