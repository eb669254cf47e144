// Paying, giving, and what they count for the tasks.
#include "game/common/tables/player_tables.h"
#include "protocol/bar.h"
#include "protocol/exchange.h"
#include "protocol/skill.h"
#include "server/common/calendar.h"
#include "server/common/tasks.h"
#include "tests/server/ask.h"

using Type = EResourceType;
constexpr int Gem = 110000;
constexpr std::int64_t Huge = std::numeric_limits<std::int64_t>::max();

namespace {
struct PlayerTest : testing::Test {
    // Returns the code from transact, which is 0 if the work went through.
    int attempt(const std::function<void()>& work) { return player.world().transact(work); }
    // Declared before the player, who is thus created at the test's time.
    TestClock clock;  // Sunday, 15 June 2025
    TestPlayer player;
};
}

TEST_F(PlayerTest, HasNewDaysAlsoAfterTheClockWasAhead) {
    auto dayPasses = [this] {
        // The list is one that a new day empties. The clock then goes exactly to the end of today,
        // which already belongs to the next day.
        player[g_GameData::ExchangeList] = {{EMoneyType::Gold, 3}};
        clock.advance(double(today().end - serverTime()));
        passTime(player);
        return player.read(g_GameData::ExchangeList).empty();
    };
    EXPECT_TRUE(dayPasses());
    clock.advance(30 * Day);
    // Now the refresh has been done for a day a month ahead. Back in June, the next two days must
    // still come as usual.
    passTime(player);
    clock.advance(-30 * Day);
    EXPECT_TRUE(dayPasses() && dayPasses());
    EXPECT_EQ(player.read(g_GameData::RoleCommonInfo).NextRefresh, today().end);
}

TEST_F(PlayerTest, GrowsWithExperience) {
    auto stamina = player.count(Type::Money, EMoneyType::Tili);
    // Enough for levels 1 and 2 with 5 left over, which gives level 3 and a RoleExp of 5.
    player.give(Type::Money, EMoneyType::RoleExp, getExpNeed(1) + getExpNeed(2) + 5);
    Changed answer;
    player.fillChange(answer);
    EXPECT_EQ(answer.DataChange->RoleBaseInfo->Level, 3);
    EXPECT_EQ(answer.DataChange->RoleCommonInfo->RoleExp, 5);
    // Experience is not kept as money, although it is given like it.
    EXPECT_EQ(player.count(Type::Money, EMoneyType::RoleExp), 0);
    EXPECT_EQ(player.count(Type::Money, EMoneyType::Tili), stamina + 60);
}

TEST_F(PlayerTest, RefusesWhatCannotBePaidOrGiven) {
    player.give(Type::Gem, Gem, 1);
    // The one gem would pay for any single entry, so the five have to be added up before the
    // check.
    EXPECT_EQ(attempt([&] { player.pay(AwardList(5, {Type::Gem, Gem, 1})); }), EErrorCode::ItemNotEnough);
    // Each count comes twice in the payment, as the sum matters too: twice Huge overflows 64 bits
    // and must not pass as a small or negative cost.
    for (std::int64_t count : {std::int64_t(-1), Huge, -Huge}) {
        EXPECT_NE(attempt([&] { player.pay({{Type::Gem, Gem, count}, {Type::Gem, Gem, count}}); }), 0) << count;
        EXPECT_NE(attempt([&] { player.give(Type::Gem, Gem, count); }), 0) << count;
    }
    EXPECT_NE(attempt([&] { player.give(Type::Equip, 120001, 1'000'000); }), 0);
    EXPECT_NE(attempt([&] { player.give(Type::Hero, 7, 1); }), 0) << "there is no such hero";
    // None of the refused attempts has taken or given a gem.
    EXPECT_EQ(player.count(Type::Gem, Gem), 1);
    for (int count : {0, -1, 2'000'000'000})
        EXPECT_EQ(refusal(player, GS_Exchange_Money_Req{EMoneyType::Gold, count}), EErrorCode::ParamError);
}

TEST_F(PlayerTest, GetsWholeThings) {
    constexpr int Lantern = 40001;
    // The first copy of hero 1001 becomes a hero, the second is turned into fragments.
    player.give({{Type::Hero, 1001, 2}, {Type::Equip, 120001, 1}, {Type::Mowen, 60906, 1}, {Type::Flag, 1, 1}});
    player.give(Type::Props, Lantern, 1);
    auto change = fromJson<Changed>(answer(player, Changed{}).text).DataChange.value();

    const HeroInfo& hero = *change.Hero->Update.at(0);
    std::vector<int> slots;
    for (auto& slot : hero.SkillList) slots.push_back(slot.State);
    using State = ESkillState;
    EXPECT_THAT(slots, testing::ElementsAre(State::ActiveDefault, State::ActiveDefault, State::UnActive,
                                            State::UnActive, State::UnActive));
    EXPECT_EQ(hero.HeroBaseInfo.Arms.AbilityList.size(), 1u);
    EXPECT_EQ(hero.Xiulian.AttrList.size(), 3u);
    EXPECT_GT(hero.HeroBaseInfo.FV, 0);
    EXPECT_GT(change.HeroFrag->Update.at(0).Count, 0) << "the second copy";
    EXPECT_EQ(change.Equip->Update.at(0)->AttrInfo.MAttr.at(0).Value, 20);
    EXPECT_EQ(change.Mowen->Update.at(0)->MainAttr.Attr, EAttrType::Speed);
    EXPECT_EQ(change.Mowen->Update.at(0)->SubAttrList.size(), 3u);
    EXPECT_EQ(change.Flag->Update.at(0)->Star, 13);
    EXPECT_GT(change.Props->Update.at(0).ExpireTm, serverTime());
}

TEST_F(PlayerTest, IsCountedInEveryPeriod) {
    auto spent = [&] {
        std::vector<std::int64_t> sums;
        // From the shortest period to the longest; 0 counts from the beginning.
        for (std::int64_t since : {today().start, thisWeek().start, thisMonth().start, std::int64_t(0)})
            sums.push_back(counted(player, ETaskType::CostDiamond, since));
        return sums;
    };
    using testing::ElementsAre;
    player.pay(EMoneyType::Diamond, 1);
    // Sunday turns into Monday, so a new week begins within the same month, and the 1 is left in
    // the last two sums.
    clock.advance(Day);
    EXPECT_THAT(spent(), ElementsAre(0, 0, 1, 1));
    player.pay(EMoneyType::Diamond, 10);
    clock.advance(Day);
    player.pay(EMoneyType::Diamond, 100);
    // On Tuesday it is 100 for the day, 100 + 10 for the week, and 111 for the month with Sunday's
    // 1.
    EXPECT_THAT(spent(), ElementsAre(100, 110, 111, 111));
    // From 17 June to 1 July, so the month starts anew as well and just the total keeps its 111.
    clock.advance(14 * Day);
    EXPECT_THAT(spent(), ElementsAre(0, 0, 0, 111));

    ask<GS_Bar_Draw_Ack>(player, GS_Bar_Draw_Req{.Count = 10});
    TaskInfo task;
    updateTask(player, task, ETaskType::Bar, 15, 0, today().start);
    // One request with a Count of 10 counts as ten draws, still short of the target of 15.
    EXPECT_EQ(task.Reach, 10);
}
