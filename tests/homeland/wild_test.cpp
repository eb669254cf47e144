// The wild area: scouts, fights and villages, by taps and by the server's rules.
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/wild_tables.h"
#include "game/homeland/wild/wild_walker.h"
#include "protocol/homeland_wild.h"
#include "server/common/calendar.h"
#include "tests/homeland/land.h"
#include "tests/server/ask.h"

namespace {
// Covers the wild area twice: through the player's screen and by the server's rules alone. The
// HomeWild tests enter the land, tap their way through the wild window and compare what the player
// owns before and after with the cost and award rows of the tables. The WildRules tests run
// without a client: they put requests straight to the server, where refusal() gives 0 for a
// request that is granted, and move the clock themselves. The helper in HomeWild compares finger
// and target in screen coordinates, as the two can hang under different parents.
struct HomeWild : OnHomeLand {
    bool pointsAt(Node& target) {
        game.run(1);
        Node& finger = game.part("finger");
        return finger.shown() && target.screenRect().contains(finger.parent()->screenPoint(finger.position));
    }
};

// Looks up the player's stock by type and id; the Count of the given thing plays no part.
std::int64_t owned(const AwardInfo& thing) { return getResourceByType(thing.Type, thing.Id); }

TEST_F(HomeWild, AScoutIsSentCalledBackSentAgainAndBringsTheFinds) {
    enter();
    tap("wild");
    WildEventNode event = homeland().WildEvent.EventList.front();
    auto& row = wildEventAwardRecords[event.EventId];
    // The window names its nodes after the event's NodeId: node 7 would have "event7" and
    // "scoutTo7".
    std::string place = format("event%d", event.NodeId), scout = format("scoutTo%d", event.NodeId);
    // Used twice, as the scout is called back in between. "confirm" must stay hidden until a scout
    // has been chosen with "place1".
    auto sendScout = [&] {
        tap("add");
        EXPECT_FALSE(game.shown("confirm"));
        tap("place1");
        tap("confirm");
        game.shot("wild_chosen");
        tap("start");
    };
    auto food = owned(row.costList[0]), gems = owned(row.awardList[0]);
    tap(place);
    sendScout();
    EXPECT_EQ(game.top(), "tzHomeLandWildWnd");
    EXPECT_NEAR(owned(row.costList[0]), food - row.costList[0].Count, 2);  // the farms produce some meanwhile

    double trip = double(home->getWildEvent(event.NodeId)->EndTm - serverSecond());
    pass(trip / 2 - 2.5);
    game.shot("wild_walking");
    Node& walker = *game.part(scout).find("walker");
    auto [x, y] = wildEventNodeRecords[event.NodeId].position;
    // Halfway in time the scout should be halfway between his start at (375, 1000) and the event.
    // For an event at (175, 600) that is (275, 800), give or take 5.
    EXPECT_LT(
        (dynamic_cast<WildWalker&>(game.part(scout)).figurePlace() - Point{(375.f + x) / 2, (1000.f + y) / 2}).length(),
        5);
    tap(walker);
    tap("cancel");
    tap("confirm");
    // Calling the scout back frees the event but doesn't remove it, so the same one can be started
    // again.
    EXPECT_EQ(home->getWildEvent(event.NodeId)->HeroTid, 0);

    sendScout();
    pass(trip + 2);
    EXPECT_FALSE(game.shown(scout));
    EXPECT_TRUE(shows(game.part(place), "head"));
    tap("close");
    leaveWindows();
    Node& airship = firstOf(EHomeBuildType::Airship);
    lookAt(airship.position);
    // The airship's bubble must lead back to the wild and point at the finished event.
    tap(*airship.find("bubble"));
    EXPECT_TRUE(pointsAt(game.part(place)));
    tap(place);
    tap("get");
    EXPECT_EQ(owned(row.awardList[0]), gems + row.awardList[0].Count);
    EXPECT_EQ(game.text("tzHomeLandWildWnd.found"), "35/50");
    // Collecting removes the event, so its finds can't be taken a second time.
    EXPECT_EQ(home->getWildEvent(event.NodeId), nullptr);
    EXPECT_EQ(game.text("tzHomeLandWnd.taskCount"), "35/40");
}

TEST_F(HomeWild, AFightIsPaidWonAndGone) {
    enter();
    tap("wild");
    WildFightNode fight = homeland().WildEvent.FightList.at(0);
    auto& row = wildEventFightRecords[fight.EventId];
    auto food = owned(row.costList[0]), gems = owned(row.awardList[0]);
    tap(format("fight%d", fight.NodeId));
    tap("fight");
    ASSERT_TRUE(game.until([] { return g_CombatSystem->isFighting(); }));
    g_CombatSystem->setAutoCombat(true);
    // Waits for the client's own list to become empty, which shows that the won fight has been
    // reported back and not just ended on the screen.
    ASSERT_TRUE(game.until([] { return homeland().WildEvent.FightList.empty(); }, 300));
    EXPECT_LT(owned(row.costList[0]), food - 900) << "the farms go on working";
    EXPECT_EQ(owned(row.awardList[0]), gems + 1);
    game.run(6);
    game.back();
    game.run(1);
    EXPECT_EQ(game.top(), "tzHomeLandWildWnd");
    EXPECT_FALSE(shows(game.part("places"), "clock"));
}

TEST_F(HomeWild, AVillageTradesOnceADayAndIsRaised) {
    enter();
    tap("wild");
    tap("village1");
    tap("villages");
    auto& row = wildVillageUpgradeRecords(1, 1);
    auto before = owned(row.award);
    tap(*game.part("village3").find("upgrade"));
    EXPECT_EQ(Panel(game.part("village3")).part<Label>("count").text(), "0/20");
    tap(*game.part("village1").find("exchange"));
    EXPECT_EQ(owned(row.award), before + row.award.Count);
    EXPECT_TRUE(shows(game.part("tzHomeLandVillageWnd.village1"), "traded"));
    // The tap on the third village's upgrade must not count as a trade; the first village's
    // exchange is the one trade of the day.
    EXPECT_EQ(homeland().WildVillage.DailyCount, 1);
}

TEST_F(HomeWild, FightsComeAndGoAndANewDayBeginsWhileThePlayerWatches) {
    enter();
    tap("wild");
    auto passAndHear = [&](double seconds) {
        pass(seconds);
        game.run(12);  // a heartbeat, and the request that follows it
    };
    // A reference to the client's list, so the checks below see each update without asking for it
    // again.
    auto& fights = homeland().WildEvent.FightList;
    // Brings the fight's end close, so that the eleven minutes below are enough to pass it.
    onServer().WildEvent.FightList.at(0).EndTm = serverTime() + 10 * Minute;
    passAndHear(11 * Minute);
    EXPECT_TRUE(fights.empty());
    // A new fight doesn't follow at once: the list is seen empty first, and five more minutes
    // bring the next.
    passAndHear(5 * Minute);
    ASSERT_EQ(fights.size(), 1u);
    EXPECT_TRUE(game.shown(format("fight%d", fights[0].NodeId)));

    send(GS_HomelandWild_VillageTask_Req{1});
    game.run(1);
    ASSERT_FALSE(home->hasVillageNotify(1));
    // Today's trade has put out the village's dot. A day later it must light up again while the
    // window stays open.
    passAndHear(Day);
    EXPECT_TRUE(shows(game.part("tzHomeLandWildWnd.village1"), "dot"));
}

TEST_F(HomeWild, TheApproachingBossIsPointedAt) {
    enter();
    // Moves the whole invasion an hour later, so that the boss is still on his way; the second
    // enter() brings this to the client.
    onServer().ForceInfo.StartTm += Hour;
    onServer().ForceInfo.EndTm += Hour;
    enter();
    tap("gotoForce");
    game.shot("wild_boss");
    EXPECT_TRUE(pointsAt(*game.part("wildBoss").find("figure")));
    tap(*game.part("wildBoss").find("walker"));
    EXPECT_EQ(game.top(), "tzHomeLandForceWnd");
}

class WildRules : public testing::Test {
protected:
    // Asks the server at each call, so the answer reflects the clock's present time and what was
    // done before.
    HomelandInfo land() { return *ask<GS_Homeland_Data_Ack>(player, GS_Homeland_Data_Req{}).HomelandInfo; }
    // The first hero at work in the airship, found by way of the building's id in the list of
    // producers.
    int scout() {
        auto info = land();
        int airship = entryOf(info.MapInfo.BuildList, &HomeBuild::Type, EHomeBuildType::Airship)->BuildId;
        return entryOf(info.MapInfo.ProduceList, &HomeProduce::BuildId, airship)->HeroList.at(0).HeroTid;
    }

    // Declared before the player, so it is built first and outlives him.
    TestClock clock;
    TestPlayer player{Rich};
};

TEST_F(WildRules, OnlyAFreeScoutOfTheAirshipSetsOutAndNothingIsCollectedEarly) {
    auto events = land().WildEvent.EventList;
    ASSERT_EQ(events.size(), 8u);
    auto start = [&](int n, int hero) {
        return refusal(player, GS_HomelandWild_EventStart_Req{events[n].NodeId, events[n].EventId, hero});
    };
    // Refused in turn: no hero at all, then a hero who works in another building. The airship's
    // scout may go, but not to a second event while he is out.
    EXPECT_NE(start(0, 0), 0);
    EXPECT_NE(start(0, land().MapInfo.ProduceList.front().HeroList.at(0).HeroTid), 0);
    EXPECT_EQ(start(0, scout()), 0);
    EXPECT_NE(start(1, scout()), 0);
    // The first event has a scout still under way and the second has none; neither may be
    // collected.
    EXPECT_NE(refusal(player, GS_HomelandWild_EventComplete_Req{events[0].NodeId}), 0);
    EXPECT_NE(refusal(player, GS_HomelandWild_EventComplete_Req{events[1].NodeId}), 0);

    clock.advance(Day);  // the events without a scout are renewed
    auto renewed = land().WildEvent.EventList;
    EXPECT_EQ(renewed.size(), 8u);
    // Renewal must leave the started event in place with its scout, or his finds would be lost.
    EXPECT_EQ(renewed[0].HeroTid, scout());
    EXPECT_EQ(refusal(player, GS_HomelandWild_EventComplete_Req{events[0].NodeId}), 0);
    EXPECT_NE(refusal(player, GS_HomelandWild_EventComplete_Req{events[0].NodeId}), 0);
    EXPECT_EQ(land().WildEvent.EventList.size(), 7u);
}

TEST_F(WildRules, AFightExpiresAndAnotherComesAfterAPause) {
    WildFightNode first = land().WildEvent.FightList.at(0);
    clock.advance(8 * Hour + Minute);
    // The fight is over after eight hours and can't be started late, even by a player who still
    // has its ids.
    EXPECT_NE(refusal(player, GS_HomelandWild_EventFightStart_Req{first.NodeId, first.EventId}), 0);
    EXPECT_TRUE(land().WildEvent.FightList.empty());
    clock.advance(5 * Minute);
    EXPECT_EQ(land().WildEvent.FightList.size(), 1u);
}

TEST_F(WildRules, VillagesKeepTheirDailyLimit) {
    auto buildings = land().MapInfo.BuildList;
    int station = entryOf(buildings, &HomeBuild::Type, EHomeBuildType::RelayStation)->Level, trades = 0;
    // The number of finished events that opens the villages, so that the daily limit is what stops
    // the trades.
    player[keptLand].info.WildEvent.EventCount = 150;
    // Granted requests add 1. The second trade with village 1 on the same day has to fail, which
    // the count of 2 after the next day's trade confirms. A station of level 2 would allow 3 + 2 =
    // 5 trades.
    for (int village : {1, 1, 2, 3, 4, 5, 6, 7}) trades += !refusal(player, GS_HomelandWild_VillageTask_Req{village});
    EXPECT_EQ(trades, 3 + station);
    EXPECT_NE(refusal(player, GS_HomelandWild_VillageUpgrade_Req{1}), 0);
    clock.advance(Day);
    EXPECT_EQ(refusal(player, GS_HomelandWild_VillageTask_Req{1}), 0);
    EXPECT_EQ(land().WildVillage.VillageList[0].TaskCount, 2);
}

TEST_F(WildRules, TheWayToTheNextVillageEndsWithTheLast) {
    land();
    for (int finished : {49, 50, 149, 150, 151}) {
        player[keptLand].info.WildEvent.EventCount = finished;
        const WildEventInfo wild = land().WildEvent;
        EXPECT_EQ(wild.EventCount, std::min(finished, 150));
        // The target is the next multiple of 50: 49 leads to 50 and 50 already to 100. At 150 it
        // stays, and 151 is reported as 150.
        EXPECT_EQ(wild.EventTarget, finished < 50 ? 50 : finished < 100 ? 100 : 150);
    }
}

}
