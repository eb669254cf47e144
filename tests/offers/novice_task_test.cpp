// A new player's first week, by taps: what can be claimed, what is still closed, and what the boxes contain.
#include "protocol/novice_task.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/item.h"
#include "game/offers/first_weeks/novice_task_handler.h"
#include "server/common/tasks.h"
#include "tests/game.h"
#include "tests/server/ask.h"

namespace {
// Fixture that plays through the real window: its constructor asks for the first week's data with
// open set, then runs the game so the answer can arrive and the window can show. The tests tap
// parts by name, then compare the texts with what week() holds on the client. The member game has
// a default initializer, so it exists before the constructor's body uses it.
class NoviceTaskTest : public testing::Test {
protected:
    NoviceTaskTest() {
        game.run(1);
        send(GS_NoviceTask7_Data_Req{.open = true});
        game.run(0.5);
    }
    NoviceTrack& week() { return g_Self::kNoviceTaskHandler->week1; }
    Game game{{.start = Start::InGame}};
};
}

TEST_F(NoviceTaskTest, OpensOnTodayAndShowsWhatIsClosed) {
    ASSERT_EQ(game.top(), "tzNoviceTask7Wnd");
    // The other expectations rest on this start: with day 3 as today, day 4 is the tomorrow that
    // can be viewed and day 5 is still closed.
    ASSERT_EQ(week().today(), 3);
    EXPECT_EQ(game.text("days3"), "Day 3");
    game.tap("days5");
    EXPECT_EQ(game.notice(), "Day 5 isn't open yet.");
    // The refused tap must leave the selection alone; a selected day shows the long form "Day 3".
    EXPECT_EQ(game.text("days3"), "Day 3");
    game.tap("days4");  // tomorrow's tasks can be viewed
    EXPECT_EQ(game.text("days4"), "Day 4");
    // A day that can only be viewed must not raise a reminder.
    EXPECT_FALSE(week().hasTaskNotify(4));
    game.tap("type3");
    // Day 4 is still selected, so this tries to buy tomorrow's offer and gets a notice instead.
    game.tap("buy");
    EXPECT_EQ(game.notice(), getStringTable(10237));
}

TEST_F(NoviceTaskTest, AClaimedTaskGivesItsPointsAndGoesToTheEnd) {
    game.tap("days1");
    game.tap("type2");
    auto& list = *Windows::top()->root().findAs<ListView>("tasks");
    // Looks the first cell up anew at each call, because claiming reorders the list.
    auto first = [&] { return Panel(*list.cell(0)).part<Label>("name").text(); };
    std::string task = first();
    int score = week().info->TaskTarget.Score;
    game.tap("button");  // claims the first task
    game.run(0.5);
    // The expected gain is read from row 101, so the first task listed under day 1, type 2 has to
    // be that one.
    EXPECT_EQ(week().info->TaskTarget.Score, score + week().tasks[101].score);
    EXPECT_NE(first(), task);
}

TEST_F(NoviceTaskTest, AFinishedDayShowsItsNumberBesideTheCheckMark) {
    NoviceTaskInfo& done = game.player()[g_GameData::NoviceTask7Info];
    // Changes the player's record directly, which the client doesn't notice; the request below
    // fetches the data again.
    for (TaskInfo& task : done.TaskList) task.State = ECommonState::END;
    done.Discount.push_back(3);
    send(GS_NoviceTask7_Data_Req{.open = true});
    game.run(2);
    // Day 3 is today, yet once it is finished it shows "3" and not "Day 3".
    EXPECT_EQ(game.text("days3"), "3");
}

TEST_F(NoviceTaskTest, BoxesOpenOnceForTheirPoints) {
    auto frags = [&] { return getResourceByType(EResourceType::HeroFrag, getNoviceHero(week().targets)); };
    auto before = frags();
    // Boxes are numbered from 1 and children from 0, so box(2) taps children()[1], the box for 160
    // points.
    auto box = [&](int number) {
        Windows::find("tzNoviceTask7Wnd")->part("targets").children()[number - 1]->findAs<tzItem>("box")->tap();
    };
    EXPECT_TRUE(week().hasTargetNotify());
    box(2);
    game.run(0.5);
    EXPECT_EQ(frags(), before + week().targets[160].awardList[0].Count);
    // The reminder goes out with box 2, so nothing else was waiting to be claimed.
    EXPECT_FALSE(week().hasTargetNotify());
    box(3);  // not reached yet: shows its contents
    game.run(0.5);
    EXPECT_FALSE(week().isTargetGetted(240));
}

TEST_F(NoviceTaskTest, TheOfferIsSoldOnceADay) {
    auto diamonds = [] { return getResourceMoneyByType(EMoneyType::Diamond); };
    auto before = diamonds();
    // The window opened on day 3, so this tab shows the offer of row 3, whose price is expected
    // below.
    game.tap("type3");
    game.shot("novice_offer");
    game.tap("buy");
    game.run(0.5);
    EXPECT_EQ(diamonds(), before - qnNoviceDiscount7Table[3].saleDiamond);
    EXPECT_TRUE(g_Self::kNoviceTaskHandler->isNoviceDiscountBought(3));
    game.run(3);
    game.shot("novice_sold");
}

TEST_F(NoviceTaskTest, ClosesWithItsTimeAndForLowLevels) {
    auto info = *week().info;
    double now = g_Self::kTimeHandler->getServerTime();
    struct Case {
        std::int64_t start, end;
        int level;
        bool open;
    };
    // The times are offsets from now. The end is exclusive: an end of 0 is already closed, and so
    // is a start 1 ahead. Level 10 is enough and level 9 is not, even within the time.
    for (auto [start, end, level, open] :
         {Case{-1, 60, 10, true}, {1, 60, 10, false}, {-60, 0, 10, false}, {-1, 60, 9, false}}) {
        g_GameData::NoviceTask7Info.edit().BaseInfo = {std::int64_t(now) + start, std::int64_t(now) + end, 1};
        g_GameData::RoleBaseInfo.edit().Level = level;
        EXPECT_EQ(week().isOpen(), open) << start << " " << end << " " << level;
    }
}

TEST_F(NoviceTaskTest, AFulfilledTaskReachesTheClientByItself) {
    constexpr int SixTrials = 303;
    // Makes sure the task starts unfulfilled, or the wait below would prove nothing.
    ASSERT_EQ(week().task(SixTrials).State, ECommonState::NO);
    did(game.player(), ETaskType::Trial, 6);
    // The test sends no request after the trials, so the new state has to reach the client unasked
    // before the limit of 3 runs out.
    EXPECT_TRUE(game.until([&] { return week().task(SixTrials).State == ECommonState::YES; }, 3));
}

TEST(NoviceTaskRules, BoxesOpenedForFormerPointsStayOpen) {
    TestPlayer player;
    auto& boxes = player[g_GameData::NoviceTask7Info].TaskTarget.ScoreRecord;
    using Boxes = std::vector<int>;
    // Each pair holds the saved record and what entering the game must make of it. Former points
    // turn into today's at the same place: 100 becomes 80 and 200 becomes 160. A record that
    // already holds values found only today, such as 80 or 160, stays as it is, so entering twice
    // can't convert it twice.
    for (auto& [saved, now] : {std::pair<Boxes, Boxes>{{100, 200}, {80, 160}},
                               {{100, 200, 300, 400}, {80, 160, 240, 320}},  // although today's last one needs 400, too
                               {{100, 80, 160}, {100, 80, 160}},             // already opened some of today's
                               {{160}, {160}}}) {
        boxes = saved;
        enterGame(player);
        EXPECT_EQ(boxes, now);
    }
}
