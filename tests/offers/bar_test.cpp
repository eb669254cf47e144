/*
 * Draws heroes through the tavern's windows and checks the server's rules behind them. Tests of
 * the windows use Tavern: open a tab, press a draw button, watch until the result has been told,
 * then leave it with "btnSure". Such a game holds two states, the client's in g_GameData and the
 * server's behind game.player(), and a test that sets one by hand often has to set the other too.
 * Tests of rules alone skip the windows and put requests to a TestPlayer through ask, or use
 * refusal to get the error code, 0 when the request is accepted.
 */
#include "protocol/bar.h"

#include "game/common/awards/awards.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/draw_tables.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/bag/boxes.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/draw/bar_wnd.h"
#include "game/offers/draw/draw_result.h"
#include "game/offers/season/season_handler.h"
#include "game/social/chat/broadcast.h"
#include "protocol/season_draw.h"
#include "protocol/time_hero.h"
#include "server/common/calendar.h"
#include "server/common/tasks.h"
#include "server/offers/season.h"
#include "server/social/world_chat.h"
#include "tests/patient_game.h"
#include "tests/server/ask.h"

constexpr int Scipio = 1003, Crixus = 1011;  // of the highest rarity, and of the one below

namespace {
struct Tavern : MainScreenGame {
    // Calls for the window directly instead of pressing its entry, so a test can ask for a tab
    // that is still locked. The half second lets the window appear before anything in it is
    // pressed.
    void open(int tab = EBarTab::Normal, std::optional<int> limitTab = {}) {
        showBarWnd(tab, limitTab);
        run(0.5);
    }
    // Taps through new heroes until the result shows its buttons, and waits until the money has been counted.
    void watch(const std::string& result) {
        // A fatal assertion leaves just this function. If the result doesn't come within 40, the
        // caller carries on, and its next steps fail as well.
        ASSERT_TRUE(until(
            [&] {
                // The condition acts as well as asks: each new hero's card is dismissed here, and
                // the windows are then looked at again in the same pass.
                if (top() == "tzBarGetHeroCardWnd") back();
                return top() == result && shown("btnSure");
            },
            40));
        run(4);
    }
    // Any button other than "btnOne" is taken to lead to the window for ten. Ends with the result
    // closed, so the next press goes to the window below it.
    void draw(std::string_view button) {
        press(button);
        watch(button == "btnOne" ? "tzBarGetItemWnd" : "tzBarGetTenWnd");
        press("btnSure");
    }
    // A player with that many draws, and without seasons and events.
    void beNovice(int draws) {
        // The server judges by its own count and the window shows the client's, so both are set.
        // The list of guests below is cleared for the client alone.
        player()[g_GameData::BarInfo].Normal->TotalCount = draws;
        g_GameData::BarInfo.edit().Normal->TotalCount = draws;
        g_GameData::OperateInfo.edit().LimitTimeHeroList.clear();
        g_GameData::SeasonNewerInfo.edit().IsOpen = 1;
    }
};
}

static std::int64_t owned(int money) { return getResourceMoneyByType(money); }

TEST(Bar, ANoviceDrawsFreeAgainAndTenTimesAndClaimsTheTarget) {
    Tavern game;
    game.beNovice(0);
    game.open();
    EXPECT_TRUE(game.shown("note"));
    EXPECT_THAT(game.text("rare"), testing::HasSubstr("20"));
    EXPECT_TRUE(g_Broadcast.stopScrolling);
    game.shot("bar_novice");
    auto tickets = owned(EMoneyType::BarSoldier);
    game.press("btnOne");
    // The broadcast is paused from the press until the result shows its buttons. Checking both
    // ends catches a pause that isn't lifted.
    EXPECT_TRUE(g_Broadcast.isPause);
    game.watch("tzBarGetItemWnd");
    EXPECT_FALSE(g_Broadcast.isPause);
    EXPECT_EQ(game.text("name"), "Ninja");
    // The first draw was free. The one drawn again from the result costs a ticket.
    EXPECT_EQ(owned(EMoneyType::BarSoldier), tickets);
    game.press("btnAgain");
    game.watch("tzBarGetItemWnd");
    EXPECT_EQ(owned(EMoneyType::BarSoldier), tickets - 1);
    game.press("btnSure");

    EXPECT_FALSE(game.shown("claim"));
    game.draw("btnTen");
    // Twelve draws were made here, so the target's count began at 10, and before the ten it stood
    // at 12 of 20 with nothing to claim. Claiming takes off 20 and keeps the 2 left over.
    EXPECT_EQ(game.text("count"), "22/20");
    game.press("claim");
    EXPECT_EQ(game.text("tzBarWnd.count"), "2/20");
}

// Searches the node itself and then everything below it, and stops at the first guest found
// talking. The cast gives null for nodes of other types, which count as silent.
static bool isAnybodyTalking(const Node& node) {
    auto* talk = dynamic_cast<const tzTipTalk*>(&node);
    return (talk && talk->talking()) ||
           std::ranges::any_of(node.children(), [](Node* child) { return isAnybodyTalking(*child); });
}

TEST(Bar, ItsGuestsAreSilentWhileOutOfSight) {
    Tavern game;
    game.open();
    game.run(2);
    EXPECT_TRUE(isAnybodyTalking(game.part("tzBarWnd.guests")));
    game.run(8);
    game.press("btnOne");
    ASSERT_EQ(game.top(), "tzBarGetItemWnd");
    game.run(2);
    EXPECT_FALSE(isAnybodyTalking(game.part("tzBarWnd.guests")));

    game.watch("tzBarGetItemWnd");
    game.press("btnSure");
    game.open(EBarTab::Limit, EBarLimitTab::Season);
    game.run(8);
    const Node& guests = game.part("guests");
    // Here until has to run out of time: the guests are watched for the whole 40, since a single
    // look could fall into a pause between two talks.
    EXPECT_FALSE(game.until([&] { return isAnybodyTalking(guests); }, 40)) << "on another page";
}

TEST(Bar, ADoubleTapDrawsOnce) {
    Tavern game;
    EXPECT_TRUE(g_Self::kBarHandler->draw(EBarType::Normal, ManyDraws));
    // No time runs between the calls, so the second comes while the first draw is still under way
    // and is turned down.
    EXPECT_FALSE(g_Self::kBarHandler->draw(EBarType::Normal, ManyDraws));
}

TEST(Bar, TheFiftiethDrawOpensTheSpecialPool) {
    Tavern game;
    game.beNovice(SpecialDraws - 1);
    game.open(EBarTab::Limit, EBarLimitTab::Season);
    EXPECT_EQ(game.notice(), getStringTable(10517));
    EXPECT_FALSE(game.shown("limit_page"));
    EXPECT_EQ(game.text("gateCount"), "49/50");
    // The server keeps the gate as well, so a request that doesn't come from the window is refused
    // at 49 draws too.
    EXPECT_EQ(refusal(game.player(), GS_Bar_Draw_Req{.BarType = EBarType::Special}), EErrorCode::FunctionLocked);

    game.draw("btnOne");
    // The fiftieth draw sets the tag, and looking at the limited page takes it away.
    EXPECT_TRUE(g_Self::kNewTagHandler->isNewTag(ENewTagType::Bar));
    game.press("limit");
    EXPECT_FALSE(g_Self::kNewTagHandler->isNewTag(ENewTagType::Bar));
    auto tickets = owned(EMoneyType::BarGeneral);
    game.draw("btnTen");
    EXPECT_EQ(owned(EMoneyType::BarGeneral), tickets - ManyDraws);
    EXPECT_EQ(counted(game.player(), ETaskType::BarLimit), ManyDraws);
    game.press("btnPool");
    EXPECT_EQ(game.top(), "tzBarPoolWnd");
    EXPECT_EQ(game.text("rate"), "Chance: 6.24%");
}

TEST(Bar, TheFirstTicketOfADayCostsHalf) {
    Tavern game;
    showBarMoneyWnd(EMoneyType::BarSoldier);
    game.run(0.5);
    auto diamonds = owned(EMoneyType::Diamond);
    // The amounts are totals since the start: 40 for the first ticket, then 40 + 80 = 120 with the
    // second at full price. The discount is shown before the first purchase and gone before the
    // second.
    for (int paid : {40, 120}) {
        EXPECT_EQ(game.shown("discount"), paid == 40);
        game.press("btnOne");
        EXPECT_EQ(owned(EMoneyType::Diamond), diamonds - paid);
        game.run(4);
    }
}

TEST(Bar, TicketsBoughtOverAResultAreShownAtOnce) {
    Tavern game;
    // The comma makes the callback open the ticket window and then return false, which tells the
    // result that no new draw has begun, so it stays open underneath.
    showDrawResultWnd({.awards = {{EResourceType::HeroFrag, Crixus, 3}}, .ticket = EMoneyType::BarSoldier, .again = [] {
                           return showBarMoneyWnd(EMoneyType::BarSoldier), false;
                       }});
    game.watch("tzBarGetItemWnd");
    game.press("btnAgain");
    game.press("btnTen");
    EXPECT_TRUE(game.reaches("tzAwardWnd", 3));
    game.backTo("tzBarGetItemWnd");
    game.press("btnSure");
    game.run(1);
    EXPECT_EQ(game.top(), "tzMainWnd") << "nothing is told again";
}

TEST(Bar, ASeasonsDrawsBringScoreToSpend) {
    Tavern game;
    game.open(EBarTab::Limit, EBarLimitTab::Season);
    game.run(1);
    game.shot("season_draw");
    auto score = owned(EMoneyType::SeasonHeroScore), jade = owned(EMoneyType::SeasonHeroJade);
    game.draw("btnTen");
    EXPECT_EQ(owned(EMoneyType::SeasonHeroJade), jade - ManyDraws);
    EXPECT_THAT(game.text("rare"), testing::HasSubstr("20"));
    game.press("btnScore");
    game.press("exchange");
    game.press("buy");
    // Ten draws bring 100 points and the purchase costs 200, so the player must own at least 100
    // beforehand.
    EXPECT_EQ(owned(EMoneyType::SeasonHeroScore), score + 100 - 200);
    EXPECT_EQ(game.text("tzSeasonScoreWnd.stock"), "Left: 5/6");
}

TEST(Bar, OnlyTheEndOfThePoolThatIsShownClosesTheWindow) {
    constexpr int NewcomersList = 1101;
    Tavern game;
    SeasonNewerInfo own{.IsOpen = 1, .Id = NewcomersList, .StartTm = serverTime() - Day, .EndTm = serverTime() + 40};
    own.SeasonNewerHero = makeSeasonPool(qnSeasonHeroListTable[NewcomersList]);
    // Assigns from right to left, so the client and the server's player get the same pool with the
    // same end, 40 from now.
    game.player()[g_GameData::SeasonNewerInfo] = g_GameData::SeasonNewerInfo.edit() = own;
    game.open(EBarTab::Limit, EBarLimitTab::SeasonNewer);
    EXPECT_FALSE(game.shown("season"));
    game.draw("btnOne");
    EXPECT_EQ(counted(game.player(), ETaskType::SeasonBar), 1);
    ASSERT_TRUE(game.until([&] { return game.top() != "tzBarWnd"; }, 45));

    game.open(EBarTab::Limit);
    game.run(3);
    // The newcomers' pool has ended by now, but the page shows the special one, so the window must
    // stay open.
    EXPECT_EQ(game.top(), "tzBarWnd");
    EXPECT_TRUE(game.shown("target"));  // the special pool
    // Emptied on the server's side first. The request then brings the missing pool to the client,
    // and the window that shows it has to close.
    game.player()[g_GameData::BarInfo].Special.reset();
    send(GS_Bar_Data_Req{});
    EXPECT_TRUE(game.until([&] { return game.top() != "tzBarWnd"; }, 3)) << "no banner follows";
    game.open();
    game.press("limit");
    EXPECT_TRUE(game.shown("mainHero")) << "the month's pool is open";
}

TEST(Bar, AGuestOfHonourIsFreeOnceAndTheScoreBuysMore) {
    Tavern game;
    game.open(EBarTab::Limit, EBarLimitTab::Time);
    game.press("btnScore");
    // The button looks usable although the points don't suffice yet. The press is what answers
    // with a notice.
    EXPECT_FALSE(game.part("btnExchange").grey);
    game.press("btnExchange");
    EXPECT_EQ(game.notice(), getStringTable(10467));
    game.back();
    game.run(0.5);

    auto tickets = owned(EMoneyType::LimitTimeHero);
    // Totals again: the first draw is free and the second costs one ticket.
    for (int paid : {0, 1}) {
        game.press("btnOne");
        EXPECT_EQ(owned(EMoneyType::LimitTimeHero), tickets - paid);
        game.closeWindows("tzBarWnd");
        game.run(0.5);
    }
    EXPECT_THAT(game.text("nextFree"), testing::StartsWith("Next free recruit: "));
    // A copy, so the id taken from it below stays valid whatever the requests do to the list.
    const auto guest = game.player().read(g_GameData::OperateInfo).LimitTimeHeroList[0];
    EXPECT_EQ(guest.BaseData.NextFreeTm, today().end) << "once a day, whatever the hour";
    game.press("btnScore");
    game.press("btnExchange");
    EXPECT_EQ(game.text("tzBarScoreWnd.left"), "Points left: 10");
    EXPECT_EQ(game.text("tzBarScoreWnd.stock"), "Left: 0/1");
    auto& uuid = guest.BaseInfo.UUID;
    EXPECT_EQ(refusal(game.player(), GS_Operate_LimitTimeHeroScore_Req{uuid, 1}), EErrorCode::SoldOut);
    EXPECT_EQ(refusal(game.player(), GS_Operate_LimitTimeHeroScore_Req{uuid, 2}), EErrorCode::TargetNotReached);
}

TEST(Bar, RareHeroesHoldTheRevealUntilTheyWereSeen) {
    Game game({.start = Start::InGame});
    int again = 0;
    // The last value of an award says whether the player had the hero already. Scipio is revealed
    // in spite of it, being of the highest rarity, while the second Crixus is passed over. The
    // callback returns false on its first call and true on its second.
    showDrawResultWnd({.awards = {{EResourceType::Hero, Crixus, 1, false},
                                  {EResourceType::Hero, Crixus, 1, true},
                                  {EResourceType::Hero, Scipio, 1, true},
                                  {EResourceType::Money, EMoneyType::Gold, 100}},
                       .ticket = EMoneyType::BarSoldier,
                       .count = 10,
                       .again = [&] { return ++again > 1; }});
    for (auto name : {"Crixus", "Scipio"}) {  // the second Crixus isn't shown as new
        ASSERT_TRUE(game.until([&] { return game.top() == "tzBarGetHeroCardWnd"; }));
        EXPECT_EQ(game.text("name"), name);
        EXPECT_FALSE(game.text("skillText").starts_with("A normal attack"))
            << "it shows what is special about the hero";
        EXPECT_FALSE(game.shown("tzBarGetTenWnd.btnSure"));
        game.run(3);
        game.tap("next");
    }
    ASSERT_TRUE(game.until([&] { return game.shown("tzBarGetTenWnd.btnSure"); }));
    EXPECT_EQ(game.top(), "tzAwardWnd");  // for the gold
    game.run(4);
    game.tap("btnAgain");
    EXPECT_EQ(game.top(), "tzBarGetTenWnd");  // refused at first
    game.tap("btnAgain");
    EXPECT_NE(game.top(), "tzBarGetTenWnd");
}

TEST(Bar, AGreatHeroOutOfABoxIsOneReasonToAskForARating) {
    Game game({.start = Start::InGame, .channel = "googleplay"});
    game.run(1);
    // Set once, before the loop: the first card leads to the question and the second, with the
    // same hero, must not.
    g_Self::kBoxHandler->boxAwardSSR = true;
    for (bool asks : {true, false}) {
        game.closeWindows();
        showBarGetHeroCardWnd({{EResourceType::Hero, Scipio, 1}}, {});
        game.run(1);
        game.tap("next");
        EXPECT_EQ(game.top() == "tzAppCommment", asks);
    }
}

TEST(Bar, TheBestHeroesComeAsOftenAsTheListOfChancesSays) {
    constexpr int Draws = 3000;
    TestPlayer player(Rich);
    player[g_GameData::BarInfo].Normal->RareHit = Draws + 1;  // rules out guaranteed heroes
    int best = 0;
    // 300 requests of ten draws each. RareHit starts above the number of draws, so the countdown
    // to a guaranteed hero can't run out on the way and add to the count.
    for (int drawn = 0; drawn < Draws; drawn += ManyDraws) {
        auto ack = ask<GS_Bar_Draw_Ack>(player, GS_Bar_Draw_Req{.BarType = EBarType::Normal, .Count = ManyDraws});
        for (const AwardInfo& award : ack.AwardList.value())
            best += award.Type == EResourceType::Hero && qnHeroTable[award.Id].rarity == ERarityType::SSR;
    }
    double expected = Draws * std::stod(qnBarProbabilityTable[EBarType::Normal].probability1) / 100;
    // Allows about five standard deviations, so chance alone hardly ever fails the test. At 2%,
    // for example, 60 heroes would be expected and 22 to 98 accepted.
    EXPECT_NEAR(best, expected, 5 * std::sqrt(expected));
}

TEST(Bar, TheCountToAGuaranteedHeroOutlastsBannersAndSeasons) {
    TestClock clock;
    TestPlayer player(Rich);
    ask<GS_Bar_Draw_Ack>(player, GS_Bar_Draw_Req{.BarType = EBarType::Special, .Count = ManyDraws});
    ask<GS_Season_HeroDraw_Ack>(player, GS_Season_HeroDraw_Req{.Count = ManyDraws});
    // No month is longer than 31 days, so at least one change of month lies in between. Entering
    // the game then applies what is due, and both counts have to survive it.
    clock.advance(31 * Day);
    enterGame(player);
    auto& special = *player.read(g_GameData::BarInfo).Special;
    EXPECT_EQ(special.RareHit, 20);
    EXPECT_EQ(special.TargetAward->Count, ManyDraws);  // towards the next box
    EXPECT_EQ(player.read(g_GameData::SeasonInfo).SeasonHero.front().RareHit, 20);
}

TEST(Bar, TenDrawsAreSharedAfterAQuestion) {
    for (auto [tab, kind] : {std::pair(EBarTab::Normal, EChatId::BarShare), {EBarTab::Limit, EChatId::SeasonHero}}) {
        // A new game for each pass brings an empty world chat, so the single line found below is
        // this pass's own.
        Tavern game;
        game.open(tab, EBarLimitTab::Season);
        game.press("btnTen");
        game.watch("tzBarGetTenWnd");
        game.press("btnShare");
        EXPECT_TRUE(game.player().world().read(worldChat).empty());
        game.press("confirm");
        EXPECT_EQ(game.notice(), getStringTable(11313));
        auto& lines = game.player().world().read(worldChat);
        ASSERT_EQ(lines.size(), 1u);
        EXPECT_EQ(lines[0].Action->Type, kind);
        // The shared data goes through JSON and back to be read as a list of awards, which has to
        // hold all ten.
        EXPECT_EQ(std::ssize(fromJson<AwardList>(toJson(lines[0].Action->Data))), ManyDraws);
    }
}

TEST(Bar, TellsNewHeroesFromThoseThatThePlayerHas) {
    g_GameData::HeroList.edit() = {makeRef(HeroInfo{.HeroBaseInfo = {.TemplateId = Scipio}})};
    AwardList awards{{EResourceType::Hero, Crixus, 1},
                     {EResourceType::Money, Scipio, 1},
                     {EResourceType::Hero, Crixus, 1},
                     {EResourceType::Hero, Scipio, 1}};
    // The first Crixus is new, but the second counts as owned because the first stands before it
    // in the same list. The money carries Scipio's number as its id and must not be taken for him.
    markOwnedHeroes(awards);
    std::vector<bool> had;
    for (auto& award : awards) had.push_back(award.bHave);
    EXPECT_EQ(had, (std::vector<bool>{false, false, true, true}));
    // This test runs without a Game and changes the global data itself, so it has to empty it for
    // the tests that follow.
    g_GameData::own.clear();
}
