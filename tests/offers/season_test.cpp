// A newcomer's season, and the season of the month that follows it.
#include "server/offers/season.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/foundation/version.h"
#include "game/offers/season/season_handler.h"
#include "protocol/season_draw.h"
#include "protocol/season_shop.h"
#include "protocol/task_lists.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "tests/offers/task_journey.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

using namespace g_Self;

namespace {
// Adds the steps that the season tests repeat to the task journey. A test prepares the server's
// record, follows a link as a player would, and then checks three things: the window on top, the
// notice, and what the server refuses when it is asked directly. The order matters: records are
// changed before the link opens a window on them, unless the change goes through changeOnServer.
struct SeasonJourney : TaskJourney {
    using TaskJourney::TaskJourney;

    // Clears the mark of a former newcomer and empties the month's season, then sends the season's
    // data so that the client sees the change at once.
    void becomeNewcomer() {
        changeOnServer([](Player& player) {
            player[Kept<bool>("WasNewcomer")] = false;
            player[g_GameData::SeasonInfo] = {};
            player.sync<GS_Season_Data_Req>();
        });
    }
    // The month's gift stands before the season: the first link of a month ends at the gift, and
    // the window asked for is reached only after taking it.
    void takeGift(std::string_view link, std::string_view window = "tzSeasonWnd") {
        follow(link);
        ASSERT_EQ(top(), "tzSeasonGiftWnd");
        press("get");
        run(2);
        backTo(window);
    }
    // The shelves are listed from the top layer down: layer 4 is child 0 and layer 1 is child 3.
    // The index within a shelf counts from 0.
    Panel ware(int layer, int index) { return child(child(in("shelves"), "", 4 - layer), "offers", index); }
    // The first press opens the confirmation, and the second one buys.
    void buy(Panel place, std::string_view button, std::string_view window) {
        press(place, button);
        press("buy");
        backTo(window);
    }
};
}

TEST(Seasons, ANewcomerChoosesAPoolAndBuysUpToTheBigGift) {
    SeasonJourney game("googleplay");
    game.becomeNewcomer();
    // This month has several pools to choose from; it must be set before the season opens.
    game.player()[g_GameData::SeasonNewerInfo].RaceYm = 202605;
    // The challenge belongs to the season of the month, so a newcomer only gets a notice.
    game.follow("season_challenge");
    EXPECT_EQ(game.notice(), getStringTable(11970));
    game.follow("season");
    ASSERT_EQ(game.top(), "tzSeasonNewerWnd");
    auto pools = getSeasonHeroes(202605);
    // Taps by position: the middle of five cards is the third, so one card to the left is
    // pools[1].
    game.tap(game.part("pools").screenRect().center() - Point{136, 0});  // the second of five cards in sight
    game.run(0.5);
    EXPECT_EQ(game.text("posterName"), qnHeroTable[pools[1]].name());
    game.press("select");
    EXPECT_EQ(g_GameData::SeasonNewerInfo->Id, pools[1]);
    // The choice is final, for another pool as well.
    EXPECT_EQ(refusal(game.player(), GS_SeasonNewer_PoolSet_Req{pools[0]}), EErrorCode::OwnedAlready);

    game.press("draw");
    ASSERT_EQ(game.top(), "tzBarWnd");
    // Ten draws fulfil the task that is claimed from the first row below.
    send(GS_SeasonNewer_HeroDraw_Req{.Count = 10});
    game.run(1);
    game.closeWindows();
    game.follow("season_task");
    game.press(game.row("task_page", 0), "button");
    EXPECT_EQ(game.textIn(game.in("task_page"), "total"), "20");
    EXPECT_TRUE(game.shown("newDay")) << "until then, not until the tasks end";
    game.shot("newer_tasks");

    game.press("shop");
    game.shot("newer_shop");
    EXPECT_TRUE(game.part("buyGift").grey);
    game.press("buyGift");
    EXPECT_EQ(game.notice(), getStringTable(11478));
    // The second layer is closed until the first is bought. The confirmation still opens, but
    // buying there brings the notice, and the server refuses the same offer, 201, by itself.
    game.press(game.ware(2, 0), "buy");
    game.press("buy");
    EXPECT_EQ(game.top(), "tzShopBuyConfirmWnd");
    EXPECT_EQ(game.notice(), getStringTable(11478));
    game.backTo("tzSeasonNewerWnd");
    EXPECT_EQ(refusal(game.player(), GS_SeasonNewer_ShopBuy_Req{201}), EErrorCode::Locked);
    // Relies on the table going from the lowest layer up, since each purchase opens the way for
    // the next.
    for (auto& row : qnSeasonNewerShopTable) {
        // Rows with a goods id are paid in the store, the others within the game. Layer 5 is the
        // big gift, which has its own button instead of a shelf.
        if (row.goodsId) {
            // The id holds layer and place: 201 is layer 2, and 201 % 100 - 1 = 0 is its first
            // offer.
            game.press(game.ware(row.layer, row.id % 100 - 1), "buy");
            game.press("buy");
            game.payInStore();
            game.shot("newer_paid");
            EXPECT_FALSE(Windows::find("tzShopBuyConfirmWnd")->isShow());
            game.backTo("tzSeasonNewerWnd");
        } else if (row.layer < 5) game.buy(game.ware(row.layer, row.id % 100 - 1), "buy", "tzSeasonNewerWnd");
        else game.buy(game.in("gift"), "buyGift", "tzSeasonNewerWnd");
    }
    EXPECT_TRUE(std::ranges::all_of(g_GameData::SeasonNewerInfo->SeasonNewerShop.RecordList, &SeasonShopEntry::bought));
    EXPECT_TRUE(game.part("buyGift").grey);
    game.shot("newer_sold");
    game.press(game.ware(1, 0), "buy");
    EXPECT_EQ(game.notice(), getStringTable(11590));
}

TEST(Seasons, ASinglePoolIsChosenUnasked) {
    SeasonJourney game;
    game.becomeNewcomer();  // before the table's first month, which has only one pool
    game.follow("season");
    // With a single pool there is nothing to choose, so opening the season sets it.
    EXPECT_EQ(g_GameData::SeasonNewerInfo->Id, qnSeasonHeroTable.records().front().seasonHero);
}

TEST(Seasons, TheMonthTakesOverWithoutANewLogin) {
    SeasonJourney game;
    game.becomeNewcomer();
    // Ends the newcomer's season shortly after the window opens, so the change happens in front of
    // the player.
    game.player()[g_GameData::SeasonNewerInfo].EndTm = serverTime() + 5;
    game.follow("season");
    ASSERT_EQ(game.top(), "tzSeasonNewerWnd");
    // Waits for both: the newcomer's window has gone, and the client holds an open season of the
    // month.
    ASSERT_TRUE(game.until([&] { return game.top() != "tzSeasonNewerWnd" && g_GameData::SeasonInfo->IsOpen; }));
    game.run(1);
    EXPECT_FALSE(kSeasonNewerHandler->isSeasonNewer());
    game.follow("season_score");
    game.run(2);
    EXPECT_EQ(game.top(), "tzSeasonScoreWnd");
    // From now on the challenge can be reached, by way of the month's gift.
    game.takeGift("season_challenge");
    EXPECT_TRUE(game.shown("challenge_page"));
}

TEST(Seasons, AnOpenSeasonClosesWithItsMonth) {
    SeasonJourney game;
    game.takeGift("season");
    // Stops two seconds before the month ends; the run of 4 below then crosses the border with the
    // window open.
    game.clock.advance(double(thisMonth().end - serverTime()) - 2);
    ASSERT_EQ(game.top(), "tzSeasonWnd");
    game.run(4);
    EXPECT_NE(game.top(), "tzSeasonWnd");
    game.follow("season");
    EXPECT_EQ(game.top(), "tzSeasonGiftWnd") << "the new month has its own gift";
}

TEST(Seasons, TheGiftLeadsToTheMonthsTasksWhichComeOneAfterAnother) {
    SeasonJourney game;
    auto jade = [] { return getResourceMoneyByType(EMoneyType::SeasonHeroJade); };
    auto before = jade();
    game.takeGift("season");
    EXPECT_EQ(jade(), before + 10);
    EXPECT_EQ(refusal(game.player(), GS_Season_MonthAward_Req{}), EErrorCode::AwardTaken);

    // 150 at once is enough for both tasks of this type, but they can only be claimed one at a
    // time.
    game.changeOnServer([](Player& player) { did(player, ETaskType::Bar, 150); });
    EXPECT_TRUE(kSeasonHandler->hasTaskNotify());
    game.press("task");
    // A claimed task gives its row to the next one, so row 0 is pressed twice. 40 + 60 = 100
    // points open the first box.
    for (auto gain : {"Activity +40", "Activity +60"}) {
        game.press(game.row("task_page", 0), "button");
        EXPECT_EQ(game.notice(), gain);
    }
    game.press(game.child(game.in("task_page"), "targets", 0), "box");
    // 10 from the gift and 1 from the box.
    EXPECT_EQ(jade(), before + 11);
    EXPECT_FALSE(kSeasonHandler->hasTaskNotify());

    game.backTo("tzSeasonWnd");
    EXPECT_TRUE(kSeasonHandler->hasSeasonShopNotify());
    game.press("shop");
    // Opening the shop is enough to clear its reminder; nothing has to be bought.
    EXPECT_FALSE(kSeasonHandler->hasSeasonShopNotify());
    EXPECT_TRUE(game.shown("rule"));
}

TEST(Seasons, TheChallengeShopOpensAfterNineteenDays) {
    SeasonJourney game;
    // The season began 19 days ago less 12 seconds, so the shop opens 12 seconds from now.
    game.player()[g_GameData::SeasonInfo].StartTm = serverTime() - 19 * Day + 12;
    game.takeGift("season_challenge");
    game.press("challengeShop");
    Panel first = game.row("goodsList", 0, "");
    game.press(first, "buy");
    // The early press opens no confirmation, and the server refuses the purchase for the time.
    EXPECT_EQ(game.top(), "tzSeasonChallengeShopWnd");
    EXPECT_EQ(refusal(game.player(), GS_Season_ChallengeShopBuy_Req{1, 1}), EErrorCode::NotInOpenTime);

    game.run(12);
    // Two are asked for and only one is in supply, so the request is refused as a whole and the
    // single one stays for sale.
    EXPECT_EQ(refusal(game.player(), GS_Season_ChallengeShopBuy_Req{1, 2}), EErrorCode::SoldOut);
    game.buy(first, "buy", "tzSeasonChallengeShopWnd");
    // Fetched again because the purchase changes the list.
    first = game.row("goodsList", 0, "");
    EXPECT_EQ(game.textIn(first, "stock"), "Supply: 0/1");
    EXPECT_TRUE(first.part("buy").grey);
    game.press(first, "buy");
    EXPECT_EQ(game.notice(), getStringTable(10741));
}

TEST(Seasons, TheChallengeCountsWhatIsDoneWithTheHeroOfTheMonth) {
    TestClock clock;
    TestPlayer player(Rich);
    int hero = player.read(g_GameData::SeasonInfo).SeasonHero.front().Id;
    // Asks the server at each call, so the count is current. The id must be in the list, as the
    // search result is used directly.
    auto reach = [&](int id) {
        auto ack = ask<GS_SeasonChallengeTask_Data_Ack>(player, GS_SeasonChallengeTask_Data_Req{});
        return std::ranges::find(ack.SeasonChallengeTaskInfo.TaskList, id, &TaskInfo::TaskId)->Reach;
    };
    // Fights a copy of the player's own team with the one given hero; 0 stars stand for a defeat.
    auto fight = [&](int type, int fighter, int stars) {
        auto battle =
            openBattle(player, {.type = type, .enemy = {teamOf(player)}, .self = {teamOf(player, {fighter})}});
        endBattle(player, resultOf(battle, stars), {type}, [](auto&, auto) { return Message{}; });
    };
    int other = player.read(g_GameData::HeroList).front()->HeroBaseInfo.TemplateId;
    ASSERT_NE(other, hero);
    for (int tens = 0; tens < 3; ++tens) served(player, GS_Season_HeroDraw_Req{.Count = 10});
    EXPECT_EQ(reach(201), 1);  // thirty draws are sure to bring the hero
    // Of these three fights only one counts for task 1201, although it is lost. The victory here
    // doesn't count for 1001, because another hero won it.
    fight(EFuncType::Arena, other, 3);
    fight(EFuncType::Arena, hero, 0);
    fight(EFuncType::Bgz, hero, 0);
    EXPECT_EQ(reach(1201), 1);
    EXPECT_EQ(reach(1001), 0);  // this task only counts victories

    // 102 has been reached but waits for 101. The loop below therefore has to claim them in this
    // order.
    EXPECT_EQ(refusal(player, GS_SeasonChallengeTask_Award_Req{102}), EErrorCode::Locked);
    for (int id : {101, 102}) EXPECT_EQ(refusal(player, GS_SeasonChallengeTask_Award_Req{id}), 0);
    EXPECT_EQ(refusal(player, GS_SeasonChallengeTask_Award_Req{102}), EErrorCode::AwardTaken);
    EXPECT_EQ(refusal(player, GS_SeasonChallengeTask_Award_Req{103}), EErrorCode::TargetNotReached);

    // 31 days lead out of any month, and the new one starts the counts from zero.
    clock.advance(31 * Day);
    enterGame(player);
    EXPECT_EQ(reach(101) + reach(1201), 0);
}

TEST(Seasons, GoRoundTheirTableAndBeginWithANewcomersTwoWeeks) {
    TestClock clock(1'862'000'000);  // 2 January 2029
    TestPlayer player;
    EXPECT_FALSE(inNewerSeason(player));
    // The newcomer's season waits for this level and begins when the server next lets time pass.
    player.role().Level = 14;
    passTime(player);
    EXPECT_TRUE(inNewerSeason(player));
    // The season of the month stays closed meanwhile, its gift included.
    EXPECT_EQ(refusal(player, GS_Season_MonthAward_Req{}), EErrorCode::NotInOpenTime);
    SeasonNewerInfo& newer = player[g_GameData::SeasonNewerInfo];
    newer.Id = getSeasonHeroes(newer.RaceYm).front();
    // The count of draws towards the rare hero must not be lost with the season: the same 7 is
    // expected in the month's pool below.
    newer.SeasonNewerHero.RareHit = 7;
    clock.advance(2 * Week);
    enterGame(player);
    EXPECT_FALSE(inNewerSeason(player));
    // The date lies outside the table's months, so the rows are gone through again, here from the
    // first one.
    EXPECT_EQ(monthSeason(player).SeasonHero.front().Id, qnSeasonHeroTable.records().front().seasonHero);
    EXPECT_EQ(monthSeason(player).SeasonHero.front().RareHit, 7);
}

TEST(Seasons, NewerBuildsKeepTheChallengeShutUntilItsDate) {
    SeasonJourney game;
    game.takeGift("season");
    // Keeps the former value to put it back below, since this global would otherwise reach the
    // tests that follow.
    int build = std::exchange(g_playformType, 2);
    kTimeHandler->setServerTime(std::int64_t(ChallengeGate) - Day);
    game.tap("challenge");
    EXPECT_TRUE(game.notice().starts_with("Starts in"));
    // The tap only tells when it starts; the page with the heroes stays.
    EXPECT_TRUE(game.shown("heroes_page"));
    g_playformType = build;
    // The clock still stands before the date, so it is the build alone that opens the challenge
    // here.
    EXPECT_TRUE(kSeasonHandler->isSeasonChallengeOpen());
}
