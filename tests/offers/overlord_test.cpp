// The overlord's track, from choosing its hero to the award for a rank.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/progress_tables.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "protocol/mail.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"
#include "tests/offers/task_journey.h"
#include "tests/server/ask.h"

using g_Self::kOverlordHandler;

// Reads the client's copy anew at each call, so a check after a press sees the current state.
// Changes through game.player() go to the server's record instead, and the tests compare both
// sides: what the windows show, and what the server refuses.
static const OverlordInfo& track() { return *g_GameData::OverlordInfo; }
// The shop row follows the goods id in the current track, so the track's data must have arrived
// first.
static const VipShopRow& pass() { return qnVipShopTable[track().BaseInfo.GoodsId]; }

TEST(Overlord, TheHeroIsChosenOnce) {
    TaskJourney game;
    // Taken away before the window opens, so that it shows the choice of a hero and not the track.
    game.player()[g_GameData::OverlordInfo].BaseInfo.HeroTid = 0;
    game.follow("overlord");
    ASSERT_TRUE(game.shown("choiceView"));
    // The button appears only after a hero is picked; the empty part name below presses the row
    // itself.
    EXPECT_FALSE(game.shown("select"));
    game.shot("overlord_nobody");
    game.press(game.row("choiceView", 2, "heroes"), "");
    game.shot("overlord_choice");
    game.press("select");
    game.press("confirm");
    int hero = kOverlordHandler->getThemeHeroId();
    ASSERT_NE(hero, 0);
    EXPECT_TRUE(game.shown("trackView"));
    // The count serves as a truth value: one entry naming the overlord among the hero's ways is
    // enough.
    EXPECT_TRUE(std::ranges::count(getWays(EResourceType::HeroFrag, hero), EItemGetWayType::GetWay_Overlord,
                                   &GetWayEntry::wayType));
    // Even the same hero can't be set again; the server checks this apart from the window.
    EXPECT_EQ(refusal(game.player(), GS_Overlord_ThemeSet_Req{hero}), EErrorCode::OwnedAlready);
}

TEST(Overlord, WhatComesUnaskedLeavesTheTrackAsItIs) {
    TaskJourney game;
    game.follow("overlord");
    auto& levels = game.in("trackView").part<ListView>("levels");
    // Far enough down that a list rebuilt from its top would show in the comparison.
    levels.scrollTo(40);
    game.run(0.5);
    Point place = levels.scrolled();
    // One point of Tili has nothing to do with the track, but its change still reaches the client
    // while the window is open.
    game.changeOnServer([](Player& player) { player.give({{EResourceType::Money, EMoneyType::Tili, 1}}, false); });
    EXPECT_EQ(levels.scrolled().y, place.y);
}

TEST(Overlord, BothLinesAreClaimedAndTheScoreIsSpent) {
    TaskJourney game("googleplay");
    auto frags = [] { return getResourceByType(EResourceType::HeroFrag, kOverlordHandler->getThemeHeroId()); };
    auto before = frags();
    game.follow("overlord");
    // Rows count from 0, so row 11 is level 12. One press claims the free line up to there, which
    // is why LowAward becomes 12.
    game.press(game.row("trackView", 11, "levels"), "get");
    game.backTo("tzTaskWnd");
    EXPECT_EQ(track().LevelInfo.LowAward, 12);
    // The free line holds none of the hero's fragments; they come only after the pass is bought.
    EXPECT_EQ(frags(), before);
    EXPECT_TRUE(game.part("claimAll").grey);
    game.press("claimAll");
    EXPECT_EQ(game.notice(), getStringTable(10265));
    // Without the pass the server keeps the exchange locked, whatever the score.
    EXPECT_EQ(refusal(game.player(), GS_Overlord_Exchange_Req{4}), EErrorCode::Locked);

    game.press(game.row("trackView", 11, "levels"), "number");
    ASSERT_EQ(game.top(), "tzOverlordActiveWnd");
    game.press("buy");
    game.payInStore();
    EXPECT_TRUE(kOverlordHandler->isOverlordActive());
    // The pass is sold once: after the payment its row is no longer on offer.
    EXPECT_FALSE(isOnOffer(game.player(), pass()));
    game.backTo("tzTaskWnd");
    // The same button that was grey now claims the bought line for the levels already reached.
    game.press("claimAll");
    game.backTo("tzTaskWnd");
    EXPECT_EQ(frags(), before + 10 + 20);
    game.shot("overlord_bought");

    game.press("exchange");
    Panel gold = game.child(game.in("offers"), "", 3);
    EXPECT_FALSE(game.child(game.in("offers"), "", 0).part("exchange").visible);
    EXPECT_TRUE(kOverlordHandler->hasOverlordGift());
    game.press(gold, "remind");
    // The reminder about the gift is the player's own choice: one press on the offer turns it off.
    EXPECT_FALSE(kOverlordHandler->hasOverlordGift());
    game.press(gold, "exchange");
    // Twelve levels at 20 points make 240, and the exchange costs 10, which leaves 230.
    EXPECT_EQ(track().ScoreInfo.Score, 12 * 20 - 10);
    EXPECT_EQ(refusal(game.player(), GS_Overlord_Exchange_Req{1}), EErrorCode::LevelTooLow);

    game.backTo("tzTaskWnd");
    game.press("ranking");
    EXPECT_EQ(game.top(), "tzOverlordRankWnd");
}

TEST(Overlord, TheRankingBeginsAtThePlayersOwnRow) {
    TaskJourney game;
    auto& list = kOverlordHandler->OverlordRankList = {};
    // The player stands at rank 25, which is index 24 in the list; the window must open with that
    // row in sight.
    for (int rank = 1; rank <= 30; ++rank)
        list.push_back({{.RoleId = rank == 25 ? g_Self::getPlayerId() : rank}, {rank, 100 - rank}});
    showOverlordRankWnd();
    game.run(0.1);
    auto [first, last] = Panel(game.part("places")).part<ListView>("").inSight();
    EXPECT_LE(first, 24);
    EXPECT_GE(last, 24);
}

TEST(Overlord, LevelsAreBoughtByTensAndTheBarRunsThroughItsEnd) {
    TaskJourney game;
    game.follow("overlord");
    auto diamonds = getResourceMoneyByType(EMoneyType::Diamond);
    game.press("buyLevel");
    // Two presses of "max" and one of "add" make 21 levels, and 12 + 21 = 33.
    for (auto button : {"max", "max", "add"}) game.press(button);
    EXPECT_EQ(game.text("to"), "33");
    game.tap("buy");
    ASSERT_TRUE(game.until([] { return track().LevelInfo.Level == 33; }));
    // 21 levels at 150 diamonds each cost 3150.
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Diamond), diamonds - 21 * 150);
    // The data already says 33 while the window behind still shows 12. The bar runs up afterwards,
    // and the next run gives it time to arrive.
    EXPECT_EQ(game.text("tzTaskWnd.level"), "12");
    game.run(1.2);
    EXPECT_EQ(game.top(), "tzTaskWnd");
    EXPECT_EQ(game.text("level"), "33");
    EXPECT_EQ(refusal(game.player(), GS_Overlord_BuyLevel_Req{1, 130}), EErrorCode::LimitReached);
}

TEST(Overlord, TheDescriptionTellsWhatALevelWouldMean) {
    TaskJourney game;
    struct Case {
        int target;
        bool bought;
        std::vector<int> rivals;  // levels; 0: the player, at 200
        std::string tail;
    };
    // The ranking begins at level 80, so 79 says nothing of it. A target is compared with the
    // rivals: 80 against 90, 85 and 70 would be third, and 85 - 80 = 5 levels are missing to rank
    // 2. 95 against 90 leads by 5. A tie counts as ahead, so 80 against 80 is first place. Without
    // the pass the text asks to activate the track instead.
    const Case cases[] = {{79, false, {}, "You will receive: "},
                          {80, false, {}, "You will receive: Activate the track and enter the ranking!"},
                          {80, true, {}, "You will receive: "},
                          {80, true, {90, 85, 70}, "You will receive: Only 5 more levels to reach rank 2!"},
                          {80, true, {80}, "You will receive: This puts you in first place!"},
                          {95, false, {}, "Activate the track to take rank 1!"},
                          {95, true, {}, "This puts you in first place!"},
                          {95, true, {120, 100, 94}, "Only 5 more levels to reach rank 2!"},
                          {95, true, {90}, "This puts you in first place, 5 levels ahead!"},
                          {210, true, {0, 90}, "You hold first place. Defend it!"}};
    for (auto& [target, bought, rivals, tail] : cases) {
        g_GameData::OverlordInfo.edit().BaseInfo.Active = bought;
        // Emptied for each case, so that no rival carries over from the one before.
        auto& list = kOverlordHandler->OverlordRankList = {};
        // Ranks are given in the order of the list, so a case must name its levels from the
        // highest down.
        for (int level : rivals)
            list.push_back(
                {{.RoleId = level ? 1 : g_Self::getPlayerId()}, {int(list.size()) + 1, level ? level : 200}});
        EXPECT_EQ(describeOverlordLevel(target), format("Takes you to level %d. %s", target, tail));
    }
}

TEST(Overlord, OutsideItsPeriodEveryWayLeadsToTheAnnouncement) {
    TaskJourney game;
    game.follow("overlord");
    // Plays an answer from the server that refuses for the time. It goes through JSON because the
    // handler takes parsed data, not the message type.
    handleAnswer(msgId<ErrorCode_Ack>(), fromJson<Json>(toJson(ErrorCode_Ack{.RetCode = EErrorCode::NotInOpenTime})));
    EXPECT_EQ(game.top(), "tzOverlordSubjectWnd");
    // Closes the announcement, so that the next one on top is known to be newly opened.
    game.closeWindows();

    // The client now knows by itself that the period is over; the link and the button in the task
    // window must both notice it.
    g_GameData::OverlordInfo.edit().BaseInfo.EndTm = serverTime() - 1;
    game.follow("overlord");
    EXPECT_EQ(game.top(), "tzOverlordSubjectWnd");
    game.follow("task");
    game.press("overlord");
    EXPECT_EQ(game.top(), "tzOverlordSubjectWnd");
    // The task window behind the announcement must stay on its daily page and not switch to a
    // closed track.
    EXPECT_TRUE(game.part("tzTaskWnd.daily_page").visible);
}

TEST(Overlord, APeriodEndsWithTheAwardForTheRank) {
    TestClock clock;
    TestPlayer player(Rich);
    auto& own = player[g_GameData::OverlordInfo];
    own.BaseInfo.Active = 1;
    own.LevelInfo.Level = 200;
    // Confirms first place before the time passes, since the award looked up below is the one for
    // rank 1.
    EXPECT_EQ(ask<GS_Overlord_RankList_Ack>(player, GS_Overlord_RankList_Req{}).RankList->front().RoleBaseInfo.RoleId,
              player.id());
    clock.advance(8 * Week);
    // The period is settled when the player enters: the track starts again from level 0, without
    // pass or hero, and the award goes to the mail.
    enterGame(player);
    EXPECT_EQ(own.LevelInfo.Level, 0);
    EXPECT_FALSE(own.BaseInfo.Active || own.BaseInfo.HeroTid);
    auto mails = served(player, GS_Mail_GetList_Req{}).text;
    // Looks for the amount of the last award in the mails' text, and prints that text if it is
    // missing.
    EXPECT_NE(mails.find(format("%d", qnOverlordRankAwardTable[1].awardList.back().Count)), mails.npos) << mails;
}

TEST(Overlord, ARivalWhoCameBackEarlierStillStandsInTheFinalRanking) {
    TestClock clock;
    TestPlayer second(Rich);
    // Both players belong to one world, so they are ranked against each other.
    Player& first = second.world().ofAccount("rival");
    makeRole(first, "Rival", Rich);
    for (auto [player, level] : {std::pair<Player*, int>{&first, 210}, {&second, 200}}) {
        (*player)[g_GameData::OverlordInfo].BaseInfo.Active = 1;
        (*player)[g_GameData::OverlordInfo].LevelInfo.Level = level;
    }
    clock.advance(8 * Week);
    // The rival enters first, and that resets its own track. The final ranking must still count
    // its 210 levels, or the second player would rise to rank 1 and get the wrong award.
    enterGame(first);
    enterGame(second);
    auto mails = served(second, GS_Mail_GetList_Req{}).text;
    EXPECT_NE(mails.find(format("%d", qnOverlordRankAwardTable[2].awardList.back().Count)), mails.npos) << mails;
}

TEST(Overlord, AnAnswerWithoutItsDataChangesNothing) {
    TaskJourney game;
    game.follow("overlord");
    // Both warnings are announced before the answers that cause them.
    expectWarning("invalid overlordInfo");
    expectWarning("invalid overlordRankList");
    for (int answer : {msgId<GS_Overlord_Data_Ack>(), msgId<GS_Overlord_RankList_Ack>()})
        handleAnswer(answer, fromJson<Json>("{}"));
    // Level 12 and the 50 ranked players are what was loaded on opening; the empty answers must
    // not overwrite them.
    EXPECT_EQ(track().LevelInfo.Level, 12);
    EXPECT_EQ(kOverlordHandler->OverlordRankList.size(), 50u);
}

TEST(Overlord, AWeekEndsOnSundayEveningOrWithThePeriod) {
    TaskJourney game;
    // 334800 seconds are 3 days and 21 hours. Time counts from a Thursday, so this is a Sunday at
    // 21:00 UTC, and whole weeks added to it keep the weekday.
    constexpr std::int64_t SundayEvening = 334800 + 2900 * Week;
    g_Self::kTimeHandler->setServerTime(SundayEvening);
    // At the very moment of the change a full week is left, not zero. If the period ends after one
    // day, that nearer end wins.
    for (auto [end, left] : {std::pair{2 * Week, Week}, {Day, Day}}) {
        g_GameData::OverlordInfo.edit().BaseInfo.EndTm = SundayEvening + end;
        // The clock keeps running, so a second of difference is allowed.
        EXPECT_NEAR(kOverlordHandler->getOverlordWeekLeftTime(), double(left), 1);
    }
}
