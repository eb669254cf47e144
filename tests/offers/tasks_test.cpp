// The daily tasks, the titles and the secret book, by taps and by the server's rules.
#include "game/common/awards/target_track.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/main_screen.h"
#include "game/offers/tasks/task_handler.h"
#include "protocol/overlord.h"
#include "server/common/calendar.h"
#include "tests/offers/task_journey.h"
#include "tests/server/ask.h"

// The type must be in the list, because the search result is dereferenced without a test for the
// end.
static const TaskInfo& taskOf(const std::vector<TaskInfo>& tasks, int type) {
    return *std::ranges::find(tasks, type, &TaskInfo::TaskType);
}

TEST(DailyTasks, AreDoneClaimedAndFreshOnTheNextDay) {
    TaskJourney game;
    auto& daily = g_GameData::DailyTaskInfo;
    showMain();
    game.run(1);
    game.press("task");
    ASSERT_EQ(game.top(), "tzTaskWnd");
    ASSERT_TRUE(game.shown("daily_page"));

    game.press(game.row("daily_page", 2), "button");  // "Go"
    ASSERT_EQ(game.top(), "tzBarWnd");
    game.changeOnServer([](Player& player) {
        did(player, ETaskType::Bar);
        did(player, ETaskType::CostTili, 100);
    });
    game.backTo("tzTaskWnd");
    EXPECT_EQ(taskOf(daily->TaskList, ETaskType::Bar).State, ECommonState::YES);
    // Row 0 is pressed each time, so this relies on a claimed task giving up the top row to the
    // next one that can be claimed.
    for (int claims = 0; claims < 3; ++claims) {
        game.press(game.row("daily_page", 0), "button");
        game.backTo("tzTaskWnd");
    }
    EXPECT_EQ(game.textIn(game.in("daily_page"), "total"), "25");
    EXPECT_EQ(game.player().read(g_GameData::OverlordInfo).LevelInfo.Exp, 40 + 25);

    auto gold = getResourceMoneyByType(EMoneyType::Gold);
    // The first box needs 20 points, so 25 are enough for it but not for the one at 40. That is
    // why the server then refuses 20 as taken and 40 as not reached.
    game.press(game.child(game.in("daily_page"), "targets", 0), "box");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Gold), gold + qnDailyTaskTargetTable[20].awardList[0].Count);
    EXPECT_EQ(refusal(game.player(), GS_DailyTask_TargetAward_Req{20}), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(game.player(), GS_DailyTask_TargetAward_Req{40}), EErrorCode::TargetNotReached);
    EXPECT_EQ(refusal(game.player(), GS_DailyTask_Award_Req{ETaskType::Bar}), EErrorCode::AwardTaken);
    EXPECT_FALSE(g_Self::kTaskHandler->hasDailyTaskNotify());

    // The test asks for no reload: the client has to learn of the new day while the game runs on.
    // Login is done at once, since the player is still in the game.
    game.clock.advance(Day);
    ASSERT_TRUE(game.until([&] { return daily->TaskTarget.Active == 0; }));
    EXPECT_TRUE(daily->TaskTarget.AwardRecord.empty());
    EXPECT_EQ(taskOf(daily->TaskList, ETaskType::Bar).Reach, 0);
    EXPECT_EQ(taskOf(daily->TaskList, ETaskType::Login).State, ECommonState::YES);
}

TEST(DailyTasks, ComeOnceTheyCanBeDone) {
    TestPlayer beginner;
    auto& tasks = beginner.read(g_GameData::DailyTaskInfo).TaskList;
    // Exactly one entry is demanded, so a task listed twice fails the positive checks too.
    auto has = [&](int type) { return std::ranges::count(tasks, type, &TaskInfo::TaskType) == 1; };
    EXPECT_TRUE(has(ETaskType::Bar) && !has(ETaskType::Shop) && !has(ETaskType::Arena));
    beginner.world().transact([&] {
        beginner.role().Level = 3;
        passTime(beginner);
    });
    EXPECT_TRUE(has(ETaskType::Shop) && !has(ETaskType::Arena));
}

TEST(DailyTasks, OnlyTheFirstThatWasOpenBeforeIsAnnounced) {
    TaskJourney game;
    auto task = [](int type, int state) { return TaskInfo{type, 1, state, 3, 3}; };
    auto open = task(ETaskType::Arena, ECommonState::NO), done = task(ETaskType::Arena, ECommonState::YES);
    auto other = task(ETaskType::Pata, ECommonState::YES);
    // In the first call both tasks go from open to done, yet only Arena, the first, is named. In
    // the second Arena was done before and Pata was not in the former list, so neither counts. In
    // the third nothing has changed.
    EXPECT_EQ(getFulfilledNotice({open, task(ETaskType::Pata, ECommonState::NO)}, {done, other}), "Arena(3/3) ");
    EXPECT_EQ(getFulfilledNotice({done}, {done, other}), "");
    EXPECT_EQ(getFulfilledNotice({open}, {open}), "");
}

TEST(DailyTasks, TheTrackIsFilledBoxByBoxOrToScale) {
    TargetTrack track{.targets = {{10}, {20}, {100}, {200}}};
    // Four boxes share the even track equally: 60 lies halfway from 20 to 100, so 2.5 boxes of 4
    // give 0.625. To scale, the last target is the full length, so 60 of 200 give 0.3. Beyond 200
    // both stop at 1.
    for (auto [points, even, scaled] : {std::tuple{0, 0., 0.}, {20, 0.5, 0.1}, {60, 0.625, 0.3}, {900, 1., 1.}}) {
        track.points = points;
        track.toScale = false;
        EXPECT_DOUBLE_EQ(track.share(), even);
        track.toScale = true;
        EXPECT_DOUBLE_EQ(track.share(), scaled);
    }
}

TEST(Peerage, TheLastClaimOpensTheNextTitleWithItsCelebration) {
    TaskJourney game;
    game.follow("peerage");
    EXPECT_FALSE(game.shown("rise"));
    EXPECT_EQ(refusal(game.player(), GS_Peerage_Upgrade_Req{}), EErrorCode::TargetNotReached);
    // One claim is enough for 3/3, so the journey's player must start with the other two tasks
    // already claimed.
    game.press(game.row("peerage_page", 0), "button");
    game.backTo("tzTaskWnd");
    EXPECT_EQ(game.text("done"), "3/3");

    // The first tap on close comes before the badges are shown and must not end the celebration;
    // only the second one closes it.
    game.press("rise");
    game.press("tzPeerageUpShowWnd.close");  // too early
    EXPECT_FALSE(game.shown("tzPeerageUpShowWnd.badges"));
    game.run(1);
    ASSERT_EQ(game.top(), "tzPeerageUpShowWnd");
    EXPECT_EQ(game.textIn(game.in("new"), "name"), qnPeerageTable[4].name());
    game.shot("peerage_up");
    game.press("close");
    EXPECT_NE(game.top(), "tzPeerageUpShowWnd");
    game.backTo("tzTaskWnd");
    EXPECT_EQ(game.text("done"), "0/3");
    for (auto& task : *g_GameData::PeerageInfo->UpgradeTask)
        EXPECT_EQ(qnPeerageUpgradeTaskTable[task.TaskId].peerageId, 4);
}

TEST(Peerage, TheFingerPointsOnceForABeginnerWithNothingToClaim) {
    TaskJourney game;
    game.changeOnServer([](Player& player) { player[g_GameData::PeerageInfo] = {.BaseInfo = {35}}; });
    // This needs a call of its own: the one before replaces the whole record without setting
    // UpgradeTask, which is dereferenced here and so must have been filled in between. Turning
    // done tasks into claimed ones leaves nothing to claim.
    game.changeOnServer([](Player& player) {
        for (auto& task : *player[g_GameData::PeerageInfo].UpgradeTask)
            if (task.State == ECommonState::YES) task.State = ECommonState::END;
    });
    send(GS_Peerage_Data_Req{});
    showMain();
    game.run(1);
    g_GameData::RoleBaseInfo.edit().Level = 19;
    game.press("peerageIcon");
    ASSERT_EQ(game.top(), "tzTaskWnd");
    EXPECT_TRUE(game.row("peerage_page", 0).part("finger").visible);
    Event_Peerage_Data_Ack.send();
    game.run(0.1);
    EXPECT_FALSE(game.row("peerage_page", 0).part("finger").visible);
}

TEST(Peerage, BeginsWithTheFirstTitleAndEndsWithTheLast) {
    TestPlayer beginner;
    auto& first = beginner.read(g_GameData::PeerageInfo);
    EXPECT_EQ(first.BaseInfo.PeerageId, 1);
    EXPECT_FALSE(first.UpgradeTask) << "a red point for a locked function";
    beginner.world().transact([&] {
        beginner.role().Level = 7;
        passTime(beginner);
    });
    EXPECT_EQ(first.UpgradeTask->size(), 3u);

    TaskJourney game;
    game.player()[g_GameData::PeerageInfo] = {.BaseInfo = {g_Self::kTaskHandler->getMaxPeerageLevel()}};
    game.follow("peerage");
    EXPECT_TRUE(game.shown("highest"));
    EXPECT_FALSE(game.shown("rise"));
    EXPECT_FALSE(g_Self::kTaskHandler->hasPeerageNotify());
    EXPECT_EQ(refusal(game.player(), GS_Peerage_Upgrade_Req{}), EErrorCode::MaxLevel);
}

TEST(SecretBook, AClaimBringsTheNextOfItsKindUntilTheLast) {
    TaskJourney game;
    game.follow("miji");
    ASSERT_EQ(game.top(), "tzMijiWnd");
    int type = g_Self::kTaskHandler->getMijiTasks().front().TaskType;
    game.press(game.row("tasks", 0, ""), "button");
    EXPECT_EQ(taskOf(g_GameData::MijiTaskInfo->TaskList, type).TaskId, 2);

    game.player().role().Level = 80;
    // At level 80 the level tasks can be claimed one after another until the server refuses. If
    // the tap above already took the first of them, the loop counts 7 and the comparison adds 1;
    // otherwise it counts all 8. The last check shows that it stopped because everything was
    // taken, not because a level was missing.
    int claims = 0;
    while (!refusal(game.player(), GS_MijiTask_Award_Req{ETaskType::RoleLevel})) ++claims;
    EXPECT_EQ(claims + (type == ETaskType::RoleLevel), 8);
    EXPECT_EQ(refusal(game.player(), GS_MijiTask_Award_Req{ETaskType::RoleLevel}), EErrorCode::AwardTaken);
}

TEST(SecretBook, WhatWasClaimedUnderAFormerNumberStaysClaimed) {
    TestPlayer player{Rich};
    // TestPlayer has already entered the game once, so the old entry is put in afterwards and
    // enterGame is called again to convert it.
    player[g_GameData::MijiTaskInfo].TaskList = {{.TaskType = 311, .TaskId = 12, .State = ECommonState::END}};
    enterGame(player);
    EXPECT_EQ(taskOf(player.read(g_GameData::MijiTaskInfo).TaskList, ETaskType::ForcePass).TaskId, 12);
}

TEST(DailyTasks, OneThatNoTableKnowsIsLeftOut) {
    TaskJourney game;
    game.follow("task");
    std::string first = game.textIn(game.row("daily_page", 0), "name");
    auto& tasks = g_GameData::DailyTaskInfo.edit().TaskList;
    // The unknown task goes to the front of the client's own list, where it would take row 0 if it
    // were shown.
    tasks.insert(tasks.begin(), {.TaskType = 999, .State = ECommonState::YES});
    expectWarning("unknown task");
    Event_TaskAck.send();
    game.run(0.1);
    EXPECT_EQ(game.textIn(game.row("daily_page", 0), "name"), first);
}

TEST(TaskLists, BeginAtTheTopOnEachVisit) {
    TaskJourney game;
    for (auto [link, place, id] : {std::tuple{"task", "daily_page", "tasks"}, {"miji", "tasks", ""}}) {
        game.follow(link);
        auto& list = game.in(place).part<ListView>(id);
        list.scrollTo(list.count() - 1);
        game.run(0.1);
        // Without this check the test would pass for a list that never moved. The same ListView is
        // used after reopening, so the window must keep it in between.
        EXPECT_GT(list.inSight().first, 0) << link;
        game.closeWindows();
        game.run(1);
        game.follow(link);
        EXPECT_EQ(list.inSight().first, 0) << link;
    }
}
