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
struct Holiday : Playing {
    static const HolidayTaskEvent& tasks() { return *qnOperateHandler::live(events().HolidayTaskList, true); }
    HolidayTaskEvent& tasksOnServer() {
        return onServer().HolidayTaskList.at(&tasks() - events().HolidayTaskList.data());
    }
    void openOnFirstDay() {
        tasksOnServer().BaseInfo.StartTm = today().start;
        openInHoliday(EOperateType::HolidayTask);
    }
    static int firstDaysTask(int type) {
        auto& rows = holidayTasksOfDay[1];
        return (*std::ranges::find(rows, type, &HolidayTaskRow::type))->id;
    }
    const std::string wnd = "tzHolidayTaskWnd";
};
}

TEST_F(Holiday, TheHubWearsItsTheme) {
    game.closeWindows();
    tap("holiday");
    EXPECT_EQ(game.text("title"), qnHolidayTable[g_Self::kHolidayHandler->getHolidayCsvId()].name());
    EXPECT_FALSE(g_Self::kHolidayHandler->firstHoliday);
}

TEST_F(Holiday, ATaskIsDoneThroughItsButtonAndBringsExperience) {
    openOnFirstDay();
    game.tap(in("day3").part("pick").screenRect().center());
    EXPECT_EQ(game.notice(), "Day 3 isn't open yet.");
    std::string recruit = format("task%d", firstDaysTask(ETaskType::Bar));
    tapIn(recruit, "button");
    ASSERT_NE(game.top(), wnd);
    did(game.player(), ETaskType::Bar, 20);
    settleAt(wnd);
    game.run(1);
    tapIn(recruit, "button");
    EXPECT_EQ(game.notice(), "Event experience +50");
    EXPECT_EQ(game.text("exp"), "90/100");

    tapIn("day2", "pick");
    int tomorrows = firstDaysTask(ETaskType::Bar) + 1;
    EXPECT_EQ(in(format("task%d", tomorrows)).part<Button>("button").title(), "Tomorrow");
    EXPECT_EQ(refusal(game.player(), GS_Operate_HolidayTaskTaskAward_Req{tasks().BaseInfo.UUID, tomorrows}),
              EErrorCode::NotInOpenTime);
}

TEST_F(Holiday, TasksOutsideAHolidayHaveTheirRedPointOnTheMainScreen) {
    game.closeWindows();
    auto& list = g_GameData::OperateInfo.edit().HolidayTaskList;
    list.resize(1);
    HolidayTaskEvent& own = list[0];
    own.BaseInfo.Type = EOpeartePlanType::NewServer;
    own.TaskList.clear();
    own.Level = 4;
    g_Self::kOperateHandler->setActRead(own);
    for (int claimed : {0, 4}) {
        own.LowAwardLevel = claimed;
        game.run(2);
        EXPECT_EQ(isMarked(in("holidayTask"), "ui/dot", "icon"), claimed < own.Level);
    }
}

TEST_F(Holiday, ItsSuperCardIsNewOnTheMainScreenUntilItIsOpened) {
    game.closeWindows();
    g_GameData::OperateInfo.edit().SuperCardList.resize(1);
    g_GameData::OperateInfo.edit().SuperCardList[0].BaseInfo = tasks().BaseInfo;
    game.run(2);
    EXPECT_TRUE(isMarked(in("superCard"), "ui/new", "icon"));
    tap("superCard");
    game.closeWindows();
    game.run(2);
    EXPECT_FALSE(isMarked(in("superCard"), "ui/new", "icon"));
}

TEST_F(Holiday, ThePassOpensTheSecondLine) {
    openOnFirstDay();
    tap("level");
    game.shot("holiday_levels");
    tapIn("level4", "take");
    settleAt(wnd);
    EXPECT_EQ(tasks().LowAwardLevel, 4);
    EXPECT_EQ(tasks().HighAwardLevel, 0);
    EXPECT_FALSE(Panel(game.part("level_page")).part<Button>("claimAll").enabled());
    tap("activate");
    payInStore(game.part("buy"));
    ASSERT_TRUE(game.until([&] { return !game.shown("tzHolidayTaskActiveWnd.buy"); }));
    settleAt(wnd);
    auto fragments = getResourceByType(EResourceType::HeroFrag, tasks().HeroId);
    tap("claimAll");
    EXPECT_EQ(getResourceByType(EResourceType::HeroFrag, tasks().HeroId), fragments + 10);
}

TEST(HolidayPass, OneThatIsPaidTwiceOpensTheNextRound) {
    TestClock clock;
    TestPlayer player(Rich);
    const int goods = player.read(g_GameData::OperateInfo).HolidayTaskList.at(0).GoodsId;
    auto round = [&]() -> HolidayTaskEvent& {
        auto& events = player[g_GameData::OperateInfo].HolidayTaskList;
        return *std::ranges::find(events, goods, &HolidayTaskEvent::GoodsId);
    };
    for (int times = 0; times < 2; ++times) deliver(player, qnVipShopTable[goods]);
    for (int hasPass : {1, 1, 0}) {
        EXPECT_EQ(round().ActiveState, hasPass);
        round().BaseInfo.EndTm = 1;  // a fresh one takes its place
        ask<GS_Operate_Data_Ack>(player, GS_Operate_Data_Req{});
    }
}

TEST_F(Holiday, ExperiencePastTheTopIsExchanged) {
    HolidayTaskEvent& own = tasksOnServer();
    own.Level = 19;
    own.Exp = 90;
    own.ActiveState = 1;
    own.ExchangeList[4].LimitCount = 1;
    did(game.player(), ETaskType::Bar, 10);
    openOnFirstDay();
    tap("score");
    EXPECT_FALSE(in("row5").part("exchange").visible);
    tap("task");
    tapIn(format("task%d", firstDaysTask(ETaskType::Bar)), "button");
    EXPECT_EQ(game.text("reached"), "Lv.20");
    tap("score");
    game.shot("holiday_exchange");
    EXPECT_EQ(Panel(game.part("score_page")).part<Label>("points").text(), "Points left: 40");
    EXPECT_TRUE(isMarked(*Windows::top(), "ui/dot", "score"));
    tapIn("row5", "remind");
    EXPECT_FALSE(isMarked(*Windows::top(), "ui/dot", "score"));
    tapIn("row1", "exchange");
    EXPECT_EQ(game.notice(), "Not enough points.");
    tapIn("row5", "exchange");
    tap("confirm");
    settleAt(wnd);
    EXPECT_EQ(tasks().ExchangeScore, 20);
    tapIn("row5", "exchange");
    EXPECT_EQ(game.notice(), "You have reached the limit.");
}
