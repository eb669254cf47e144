// The season's challenge: tasks around the hero of the month, and the shop for their score.
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"
#include "game/common/window/task_row.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/season/season_wnds.h"
#include "game/offers/shops/buy_confirm.h"
#include "game/offers/tasks/featured_hero.h"
#include "protocol/season_shop.h"
#include "protocol/task_lists.h"

using g_Self::kSeasonHandler;

constexpr int MostLockedRows = 4, RowsInSight = 7, ScrolledPast = 3;

// Gives 0 while no pool of the first type is running.
static int heroOfMonth() {
    auto pool = kSeasonHandler->getSeasonHeroDrawInfo(ESeasonHeroType::First);
    return pool ? qnSeasonHeroListTable[pool->Id].mainHero : 0;
}

// A task without an id stands for one that is still locked.
static std::vector<TaskInfo> listedTasks() {
    auto tasks = sortedTasks(g_GameData::SeasonChallengeTaskInfo->TaskList, &TaskInfo::TaskType);
    // Unknown ids must go before the locked tasks are counted, as isSeasonChallengeUnlocked() is
    // false for them too. showTask() also relies on each id other than 0 having a row.
    keepKnown(tasks, [](const TaskInfo& task) { return qnSeasonChallengeTaskTable.getRecord(task.TaskId); });
    auto locked =
        std::erase_if(tasks, [](auto& task) { return !kSeasonHandler->isSeasonChallengeUnlocked(task.TaskId); });
    // erase_if gave the number of tasks it removed: 2 locked tasks put 2 empty entries in front, 9
    // put only 4.
    tasks.insert(tasks.begin(), std::min<std::size_t>(locked, MostLockedRows), TaskInfo{});
    return tasks;
}

// The task is taken by value because its counts may be rewritten for display.
static void showTask(Panel cell, TaskInfo task) {
    if (!task.TaskId) return showLockedTaskRow(cell);
    auto& row = qnSeasonChallengeTaskTable[task.TaskId];
    auto& type = qnSeasonChallengeTypeTable[row.type];
    int grade = row.index + 1;
    if (row.type == ESeasonChallengeType::HeroFateWeapon || row.type == ESeasonChallengeType::HeroFateMount) {
        // With Target 5 and Reach 3 the row gets 0 of 1, and with Reach 5 it gets 1 of 1. The
        // grade and the comparison need the old Target, so it is replaced last.
        grade = int(task.Target);  // a quality is either reached or not
        task.Reach = task.Reach >= task.Target;
        task.Target = 1;
    }
    showTaskRow(cell, task,
                {.desc = type.getTaskDesc(row.targetM, getAwardName(EResourceType::Hero, heroOfMonth())),
                 .awards = row.awardList,
                 .link = type.link,
                 .subject = heroOfMonth(),
                 .grade = grade,
                 .claim = [&row] { send(GS_SeasonChallengeTask_Award_Req{row.id}); }});
}

// Returns whether the shop is open.
static bool showTime(Panel place) {
    // Before the start the text counts down to it and runs is false. Without a season, or after
    // its end, the text is empty and runs is false as well.
    auto [text, runs] = kSeasonHandler->getSeasonChallengeTime();
    place.text("time", text);
    place.part<Label>("time").color = runs ? FONT_COLOR_RED : FONT_COLOR_WHITE;
    return runs;
}

void showSeasonChallenge(Panel page) {
    if (int hero = heroOfMonth()) showFeaturedHero(page.panel("champion"), hero);
    // The clock and the lock are renewed together, so the shop unlocks on an open page without a
    // refresh.
    page.everySecond("time", [page] { page.show("shopLock", !showTime(page)); });
    page.onTap("challengeShop", showSeasonChallengeShopWnd);
    page.badge("challengeShop", [] { return kSeasonHandler->hasSeasonChallengeShopNotify(); });
    auto tasks = listedTasks();
    // Up to 7 rows stay at the start. From 8 on the target is 3 + 7 / 2 = 6 in whole numbers;
    // behind 4 locked rows that index is the third open task.
    int middle = std::ssize(tasks) > RowsInSight ? ScrolledPast + RowsInSight / 2 : 0;
    page.list("tasks").fill(tasks, showTask).scrollTo(middle);
}

static void buy(const SeasonChallengeGoods& entry) {
    auto& row = qnSeasonChallengeShopTable[entry.Id];
    showShopBuyConfirm({.type = EBuyConfirmType::SeasonChallengeShop,
                        .goods = row.award,
                        .moneyType = row.moneyType,
                        .price = row.price,
                        .limit = entry.LimitNum,
                        .bought = entry.BuyCount,
                        .answered = &Event_Update_Season,
                        .buy = [&row](int count) { send(GS_Season_ChallengeShopBuy_Req{row.id, count}); }});
}

static void showGoods(Panel cell, const SeasonChallengeGoods& entry) {
    auto& row = qnSeasonChallengeShopTable[entry.Id];
    bool special = row.award.Type == EResourceType::Flag && getAwardQuality(row.award.Type, row.award.Id) == 5;
    cell.picture("", format("image/tz_season/season_shop%d.png", special ? 1 : 2));
    cell.item("goods").refreshAward(row.award, {.name = false});
    cell.cost("cost", row.moneyType, row.price);
    // The entry is copied, since refresh() fills the list from a local vector that is gone by the
    // time of the tap.
    cell.onTap("buy", entry.soldOut() ? 10741 : 0, [entry] { buy(entry); });  // "You have bought all of these."
    cell.show("stock", entry.LimitNum != 0);
    cell.text("stock", "%s%d/%d", getStringTable(11966), entry.LimitNum - entry.BuyCount,
              entry.LimitNum);  // "Supply: "
    cell.everySecond("lock", [cell] { cell.state("", kSeasonHandler->getSeasonChallengeTime().runs ? "" : "locked"); });
}

namespace {
class tzSeasonChallengeShopWnd : public qnBaseWnd {
public:
    tzSeasonChallengeShopWnd() : qnBaseWnd("offers/season_challengeshop", {.full = true, .outside = ""}) {
        money({EMoneyType::SeasonScore});
        everySecond("time", [this] { showTime(*this); });
        onEvent(Event_Update_Season, [this] { refresh(); });
    }
    void refresh() {
        // hasSeasonChallengeShopNotify() needs this flag, so clearing it puts out the badge on the
        // shop's button.
        kSeasonHandler->isFirstChallengeShop = false;
        auto entries = g_GameData::SeasonInfo->SeasonChallengeShop;
        // Entries without a table row must go first, because the sorting and showGoods() look
        // theirs up without a check. Only the copy is changed, not SeasonInfo.
        std::erase_if(entries, [](auto& entry) { return !qnSeasonChallengeShopTable.getRecord(entry.Id); });
        // Entries with an equal sort value keep the order they had in SeasonInfo.
        std::ranges::stable_sort(entries, {}, [](auto& entry) { return qnSeasonChallengeShopTable[entry.Id].sort; });
        list("goodsList").fill(entries, showGoods);
    }
};
}

void showSeasonChallengeShopWnd() { openWnd<tzSeasonChallengeShopWnd>(); }
WINDOW(tzSeasonChallengeShopWnd, showSeasonChallengeShopWnd)
