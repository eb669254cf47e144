// The holiday's hub and its tasks, from the first task to the exchange.
#include "game/common/tables/event_tables.h"
#include "protocol/event_games.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"
#include "server/common/tasks.h"
#include "tests/offers/games/playing.h"
#include "tests/server/ask.h"

using State = ECommonState;

namespace {
// Works on both copies of the event: the client's, which the windows show, and the server's, which
// has to be changed before the client asks for it.
struct Holiday : Playing {
    // The result is dereferenced at once, so a task event has to be running.
    static const HolidayTaskEvent& tasks() { return *qnOperateHandler::live(events().HolidayTaskList, true); }
    // Finds the server's copy by its position in the client's list: if the running event is the
    // second there, this is at(1). Both lists have to be in the same order.
    HolidayTaskEvent& tasksOnServer() {
        return onServer().HolidayTaskList.at(&tasks() - events().HolidayTaskList.data());
    }
    // Moves the start to the beginning of today, so that day 1 is open, day 2 is tomorrow and day
    // 3 is locked. This comes before the window opens.
    void openOnFirstDay() {
        tasksOnServer().BaseInfo.StartTm = today().start;
        openInHoliday(EOperateType::HolidayTask);
    }
    // The rows are pointers into the task table. The first day has to have a task of this type, as
    // the result of the search isn't checked.
    static int firstDaysTask(int type) {
        auto& rows = holidayTasksOfDay[1];
        return (*std::ranges::find(rows, type, &HolidayTaskRow::type))->id;
    }
    const std::string wnd = "tzHolidayTaskWnd";
};
}

TEST_F(Holiday, TheHubWearsItsTheme) {
    game.closeWindows();
    game.press("holiday");
    EXPECT_EQ(game.text("title"), qnHolidayTable[g_Self::kHolidayHandler->getHolidayCsvId()].name());
    // Opening the hub clears the mark of a first visit.
    EXPECT_FALSE(g_Self::kHolidayHandler->firstHoliday);
}

TEST_F(Holiday, ATaskIsDoneThroughItsButtonAndBringsExperience) {
    openOnFirstDay();
    game.tap(game.in("day3").part("pick").screenRect().center());
    EXPECT_EQ(game.notice(), "Day 3 isn't open yet.");
    std::string recruit = format("task%d", firstDaysTask(ETaskType::Bar));
    game.press(recruit, "button");
    // While the task is undone, its button leads away to the place where it can be done. Once it
    // is done, the same button claims the award.
    ASSERT_NE(game.top(), wnd);
    did(game.player(), ETaskType::Bar, 20);
    settleAt(wnd);
    game.run(1);
    game.press(recruit, "button");
    EXPECT_EQ(game.notice(), "Event experience +50");
    EXPECT_EQ(game.text("exp"), "90/100");

    game.press("day2", "pick");
    // The table lists the same kind of task for the next day under the following id.
    int tomorrows = firstDaysTask(ETaskType::Bar) + 1;
    EXPECT_EQ(game.in(format("task%d", tomorrows)).part<Button>("button").title(), "Tomorrow");
    // The server checks the day too, even if a request comes without the button.
    EXPECT_EQ(refusal(game.player(), GS_Operate_HolidayTaskTaskAward_Req{tasks().BaseInfo.UUID, tomorrows}),
              EErrorCode::NotInOpenTime);
}

TEST_F(Holiday, TasksOutsideAHolidayHaveTheirRedPointOnTheMainScreen) {
    game.closeWindows();
    auto& list = g_GameData::OperateInfo.edit().HolidayTaskList;
    // A single event is left, so no other one can light the dot on the main screen.
    list.resize(1);
    HolidayTaskEvent& own = list[0];
    own.BaseInfo.Type = EOpeartePlanType::NewServer;
    // Without tasks the dot depends on the level awards alone.
    own.TaskList.clear();
    own.Level = 4;
    g_Self::kOperateHandler->setActRead(own);
    // With level 4 reached and nothing claimed there is a dot. With 4 claimed there is none.
    for (int claimed : {0, 4}) {
        own.LowAwardLevel = claimed;
        game.run(2);
        EXPECT_EQ(isMarked(game.in("holidayTask"), "ui/dot", "icon"), claimed < own.Level);
    }
}

TEST_F(Holiday, ItsSuperCardIsNewOnTheMainScreenUntilItIsOpened) {
    game.closeWindows();
    g_GameData::OperateInfo.edit().SuperCardList.resize(1);
    // Takes over the times and the identity of the running holiday, so the card counts as open
    // now.
    g_GameData::OperateInfo.edit().SuperCardList[0].BaseInfo = tasks().BaseInfo;
    game.run(2);
    EXPECT_TRUE(isMarked(game.in("superCard"), "ui/new", "icon"));
    game.press("superCard");
    // Having been opened once is enough to remove the mark. Nothing is bought.
    game.closeWindows();
    game.run(2);
    EXPECT_FALSE(isMarked(game.in("superCard"), "ui/new", "icon"));
}

TEST_F(Holiday, ThePassOpensTheSecondLine) {
    openOnFirstDay();
    game.press("level");
    game.shot("holiday_levels");
    game.press("level4", "take");
    settleAt(wnd);
    // Taking level 4 moves the claimed level of the free line there. The second line stays at 0
    // until it is paid for.
    EXPECT_EQ(tasks().LowAwardLevel, 4);
    EXPECT_EQ(tasks().HighAwardLevel, 0);
    // The free line is empty now and the second is locked, so there is nothing left to claim.
    EXPECT_FALSE(Panel(game.part("level_page")).part<Button>("claimAll").enabled());
    game.press("activate");
    payInStore(game.part("buy"));
    ASSERT_TRUE(game.until([&] { return !game.shown("tzHolidayTaskActiveWnd.buy"); }));
    settleAt(wnd);
    auto fragments = getResourceByType(EResourceType::HeroFrag, tasks().HeroId);
    // The levels already reached can now be claimed a second time, from the paid line.
    game.press("claimAll");
    EXPECT_EQ(getResourceByType(EResourceType::HeroFrag, tasks().HeroId), fragments + 10);
}

TEST(HolidayPass, OneThatIsPaidTwiceOpensTheNextRound) {
    TestClock clock;
    TestPlayer player(Rich);
    const int goods = player.read(g_GameData::OperateInfo).HolidayTaskList.at(0).GoodsId;
    // Looks the event up again at each call, as a new round may replace the entry. The goods id
    // stays the same from round to round.
    auto round = [&]() -> HolidayTaskEvent& {
        auto& events = player[g_GameData::OperateInfo].HolidayTaskList;
        return *std::ranges::find(events, goods, &HolidayTaskEvent::GoodsId);
    };
    for (int times = 0; times < 2; ++times) deliver(player, qnVipShopTable[goods]);
    // The first payment opens the running round, the second is kept for the next one, and the
    // third round has nothing left to open it.
    for (int hasPass : {1, 1, 0}) {
        EXPECT_EQ(round().ActiveState, hasPass);
        round().BaseInfo.EndTm = 1;  // then a new round begins
        ask<GS_Operate_Data_Ack>(player, GS_Operate_Data_Req{});
        passTime(player);
    }
}

TEST_F(Holiday, ExperiencePastTheTopIsExchanged) {
    HolidayTaskEvent& own = tasksOnServer();
    // One level below the top and 10 short of it, so the next award of 50 goes past the end.
    own.Level = 19;
    own.Exp = 90;
    own.ActiveState = 1;
    // The fifth offer can be taken once, which the last press runs into.
    own.ExchangeList[4].LimitCount = 1;
    did(game.player(), ETaskType::Bar, 10);
    openOnFirstDay();
    game.press("score");
    // Nothing can be exchanged before the top level is reached.
    EXPECT_FALSE(game.in("row5").part("exchange").visible);
    game.press("task");
    game.press(format("task%d", firstDaysTask(ETaskType::Bar)), "button");
    EXPECT_EQ(game.text("reached"), "Lv.20");
    game.press("score");
    game.shot("holiday_exchange");
    // 90 and 50 make 140. The last level takes 100 of them, and 40 become points.
    EXPECT_EQ(Panel(game.part("score_page")).part<Label>("points").text(), "Points left: 40");
    EXPECT_TRUE(isMarked(*Windows::top(), "ui/dot", "score"));
    // The player can switch off the reminder for this offer, and the dot goes although the offer
    // is still affordable.
    game.press("row5", "remind");
    EXPECT_FALSE(isMarked(*Windows::top(), "ui/dot", "score"));
    game.press("row1", "exchange");
    EXPECT_EQ(game.notice(), "Not enough points.");
    game.press("row5", "exchange");
    game.press("confirm");
    settleAt(wnd);
    // The fifth offer costs 20 of the 40 points.
    EXPECT_EQ(tasks().ExchangeScore, 20);
    // The 20 points left would pay for it again, so it is the limit that refuses.
    game.press("row5", "exchange");
    EXPECT_EQ(game.notice(), "You have reached the limit.");
}
