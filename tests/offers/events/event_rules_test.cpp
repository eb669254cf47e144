// Which events have a tab, and when their red points are lit.
#include "game/offers/events/event_rules.h"

#include "game/common/tables/event_tables.h"
#include "game/common/window/set_handler.h"
#include "protocol/bar.h"
#include "server/common/calendar.h"
#include "tests/offers/events/journey.h"

using Type = EOperateType;
using State = ECommonState;

namespace {
class EventRulesTest : public EventJourney {
protected:
    // Adds a running event to the client's list. Another add to the same list can move the events,
    // so use the returned reference before that.
    template <class Kind>
    Kind& add(EventList<Kind> list, int plan = EOpeartePlanType::Normal) {
        Kind& event = (events.*list).emplace_back();
        // The number goes up across all lists, so the ids tell in which order a test has added its
        // events.
        event.BaseInfo = {GivenId(format("event%d", ++made)), plan, serverTime() - 100, serverTime() + 100};
        return event;
    }
    static std::vector<std::string> tabsOf(int type, bool holiday = false) {
        std::vector<std::string> found;
        for (const EventTab& tab : eventTabs(holiday))
            if (tab.type == type) found.push_back(tab.base.UUID + tab.suffix);
        return found;
    }
    // Empties the client's events and binds the reference to them in one step, so that a test sees
    // just what it adds.
    OperateInfo& events = g_GameData::OperateInfo.edit() = {};
    int made = 0;
};
constexpr int Lantern = 40001, Held = 20;  // number of each prop that the player has
}
using Names = std::vector<std::string>;

TEST_F(EventRulesTest, TwentyThousandOfAKindAreLookedThroughOnce) {
    for (int i = 0; i < 20'000; ++i) add(&OperateInfo::JiZiList);
    // Measures processor time, so waiting for other programs doesn't count against the limit.
    auto begin = std::clock();
    auto tabs = eventTabs(false);
    EXPECT_LT(std::ranges::count_if(tabs, &EventTab::waits), 20'000);
    EXPECT_GE(std::ranges::count_if(tabs, &EventTab::isNew), 20'000);
    EXPECT_LT(double(std::clock() - begin) / CLOCKS_PER_SEC, 5);  // looking for each among all takes half a minute
}

TEST_F(EventRulesTest, TabsAreNumberedAmongTheirLikeAndSomeKindsShowOnlyTheirFirst) {
    for (int pool : {EBarType::Normal, EBarType::Special, EBarType::Normal})
        add(&OperateInfo::BarDrawList).BarType = pool;
    add(&OperateInfo::BarDrawList, EOpeartePlanType::Holiday).BarType = EBarType::Normal;
    EXPECT_EQ(tabsOf(Type::BarDrawNormal), (Names{"event1" + changeRoman(1), "event3" + changeRoman(2)}));
    EXPECT_EQ(tabsOf(Type::BarDrawCountry), Names{"event2"});
    EXPECT_EQ(tabsOf(Type::BarDrawNormal, true), Names{"event4"});

    for (int twice = 0; twice < 2; ++twice) {
        add(&OperateInfo::LimitTimeHeroList);
        add(&OperateInfo::SuperCardList);
    }
    g_GameData::ActivityInfo.edit().SuperCard->EndTm = serverTime() + Day;
    EXPECT_EQ(tabsOf(Type::LimitTimeHero), Names{"event5"});
    EXPECT_EQ(tabsOf(Type::SuperCard), Names{"event6" + changeRoman(1)});
    EXPECT_EQ(tabsOf(Type::SuperCard, true), Names{""}) << "the player's own card";
}

TEST_F(EventRulesTest, ExchangesKeepTheirOddRules) {
    auto& props = add(&OperateInfo::PropsExchangeList);
    props.PropsId = Lantern;
    // The player has 20, so a price of 20 lights nothing and a price of 19 does. Switching off the
    // reminder for row 7 puts it out again.
    props.ExchangeList = {{.Index = 7, .PropsNum = Held}};
    EXPECT_FALSE(hasExchangeGift(props)) << "it takes more than the price";
    props.ExchangeList[0].PropsNum = Held - 1;
    EXPECT_TRUE(hasExchangeGift(props));
    g_Self::kSetHandler->setPropsExchangeTishiState(props.BaseInfo.UUID, 7, false);
    EXPECT_FALSE(hasExchangeGift(props));

    auto& barter = add(&OperateInfo::ResourceExchangeList);
    // The first row asks for 21 of the 20 lanterns, and the 3 of the second aren't considered.
    // Once the first has reached its limit of 1, the second decides.
    barter.ExchangeList = {{.Index = 5, .SrcList = {{EResourceType::Props, Lantern, Held + 1}}, .Limit = 1},
                           {.Index = 9, .SrcList = {{EResourceType::Props, Lantern, 3}}}};
    EXPECT_FALSE(hasResourceExchangeGift(barter)) << "the first row decides";
    barter.ExchangeList[0].Count = 1;
    EXPECT_TRUE(hasResourceExchangeGift(barter));
    // A price of 0 must not become a division by zero, and an empty list of prices allows no
    // exchange.
    EXPECT_EQ(getResourceExchangeCount({{EResourceType::Props, Lantern, 0}}), Unlimited);
    EXPECT_EQ(getResourceExchangeCount({}), 0);
}

TEST_F(EventRulesTest, TheHolidaysTasksWaitForTheirDayAndItsExchangeForThePass) {
    auto& pass = add(&OperateInfo::HolidayTaskList);
    pass.TaskList = {{.TaskId = holidayTasksOfDay[3].front()->id, .State = State::YES}};
    // Whole days passed plus one, at most 6: two days and 5 seconds make day 3, and 30 days still
    // give 6. The task belongs to day 3, so its gift counts from then on.
    for (auto [passed, day] : {std::pair{0 * Day, 1}, {Day + 5, 2}, {2 * Day + 5, 3}, {30 * Day, 6}}) {
        pass.BaseInfo.StartTm = serverTime() - passed;
        EXPECT_EQ(getHolidayTaskToday(pass), day);
        EXPECT_EQ(hasTaskGift(pass), day >= 3);
    }
    pass.LowAwardLevel = pass.Level = pass.TotalScore = 99;
    pass.ExchangeList = {{.Index = 1, .ScoreCost = 99}};
    EXPECT_FALSE(hasLevelGift(pass) || hasScoreExchangeGift(pass));
    // At the largest int, a step to the next level would overflow to a negative number and look
    // like a level already reached.
    pass.LowAwardLevel = std::numeric_limits<int>::max();
    EXPECT_FALSE(hasLevelGift(pass));
    pass.ActiveState = 1;
    EXPECT_TRUE(hasLevelGift(pass) && hasScoreExchangeGift(pass));
}

TEST_F(EventRulesTest, TheChainAndTheLanternsKnowWhereThePlayerIs) {
    auto& chain = add(&OperateInfo::InfiniteGiftList);
    chain.BuyCount = 4;
    chain.GoodsList = {{.State = State::END}, {.GoodsId = 1, .State = State::YES}};
    chain.TargetList = {{.Index = 1, .State = State::END}, {.Index = 2}, {.Index = 3}};
    // Counts along the whole chain: after 4 purchases, the pack at place 1 of the list is the
    // fifth.
    EXPECT_EQ(chain.ClientIndex(1), 5);
    EXPECT_FALSE(hasInfiniteGift(chain)) << "what is on offer costs money";
    EXPECT_EQ(getInfiniteGiftLastCurTarget(chain).current->Index, 2);
    chain.TargetList[1].State = chain.TargetList[2].State = State::END;
    // With every target claimed, current stays on the last one instead of running past the end,
    // and allClaimed tells this from a target that is still open.
    auto [last, current, allClaimed] = getInfiniteGiftLastCurTarget(chain);
    EXPECT_TRUE(last->Index == 2 && current->Index == 3 && allClaimed);

    auto& wishes = add(&OperateInfo::PrayLanternList);
    EXPECT_TRUE(isFloorGray(wishes, 2));
    EXPECT_EQ(getMaxDrawId(wishes, {}), lanternsOfFloor[1].back()->id);
    // Floor 2 opens with all lanterns of floor 1 unlocked and its target reached, though not yet
    // claimed. The highest lantern to draw then moves from the end of floor 1 to the end of floor
    // 2.
    for (auto* lantern : lanternsOfFloor[1]) wishes.UnlockList.push_back(lantern->id);
    wishes.TargetList = {{.Floor = 1, .State = State::YES}};
    EXPECT_FALSE(isFloorGray(wishes, 2));
    EXPECT_EQ(getMaxDrawId(wishes, {}), lanternsOfFloor[2].back()->id);
}
