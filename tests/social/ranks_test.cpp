// Rank lists, their awards, and the rankings of a server's first days.
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/force_tables.h"
#include "game/social/ranks/ops_rank_handler.h"
#include "game/social/ranks/rank_handler.h"
#include "protocol/mail.h"
#include "server/common/calendar.h"
#include "tests/server/ask.h"
#include "tests/social/social_game.h"

TEST(Ranks, APlayerBrowsesAListAndClaimsItsAwards) {
    SocialGame game;
    game.press("rank");
    ASSERT_EQ(game.top(), "tzRankWnd");
    game.press("roleLevel");
    EXPECT_EQ(game.text("title"), "Level");
    EXPECT_EQ(game.textIn("rank1", "value"), "100");
    EXPECT_EQ(game.textIn("own", "value"), std::to_string(g_Self::getLevel()));
    game.press("rank2");
    EXPECT_EQ(game.top(), "tzTipPlayerWnd");
    game.back();
    game.run(0.5);

    auto& ranks = g_Self::kRankHandler;
    // The mark must be lit before the claim, or its absence afterwards would prove nothing.
    EXPECT_TRUE(ranks->hasRankAwardNotifyByType(ERankType::RoleLevel));
    game.press("awards");
    game.press("award1", "award");
    // The best level on the list is 100, which earns award 9 but not 10. One press takes all that
    // is due, so the mark goes out and a further request is refused as not reached.
    EXPECT_TRUE(ranks->isGainByTypeAndId(ERankType::RoleLevel, 9)) << "level 100";
    EXPECT_FALSE(ranks->isGainByTypeAndId(ERankType::RoleLevel, 10)) << "nobody is above it";
    EXPECT_FALSE(ranks->hasRankAwardNotifyByType(ERankType::RoleLevel));
    EXPECT_EQ(refusal(game.player(), GS_Rank_Award_Req{ERankType::RoleLevel}), EErrorCode::TargetNotReached);
}

TEST(Ranks, EveryCardOfTheHallOpensItsOwnList) {
    SocialGame game;
    game.press("rank");
    for (auto card : {"arena", "power", "roleLevel", "campaign", "world", "tower", "souls"}) {
        SCOPED_TRACE(card);
        // Taken from the hall's card before the press, as the list that opens is compared with
        // them: the same title, and the same player in first place.
        const std::string title = game.textIn(card, "caption"), first = game.textIn(card, "name");
        game.press(card);
        ASSERT_EQ(game.top(), "tzRankListWnd");
        EXPECT_EQ(game.text("title"), title);
        EXPECT_EQ(game.textIn("rank1", "name"), first);
        game.shot(format("rank_%s", card));
        game.backTo("tzRankWnd");
    }
}

TEST(Ranks, AnAwardCountsOnlyWithItsPlayer) {
    SocialGame game;
    // The entry has a best value of 100 but no details of the player who reached it, and without
    // these it must not light the mark.
    g_GameData::RankTopList.edit() = {{ERankType::RoleLevel, 100}};
    EXPECT_FALSE(g_Self::kRankHandler->hasRedPoint());
}

TEST(Ranks, EveryListIsInOrderAndLedByItsTop) {
    TestPlayer player(Rich);
    // Asks the server directly, without a client, so the lists are checked as they are sent.
    const auto tops = ask<GS_Rank_Top_Ack>(player, GS_Rank_Top_Req{}).RankTopList;
    EXPECT_EQ(tops.size(), 7u) << "no card of the hall is empty";
    for (auto& top : tops) {
        SCOPED_TRACE(top.RankType);
        auto list = ask<GS_Rank_List_Ack>(player, GS_Rank_List_Req{top.RankType}).RankList;
        // The hall and the list are separate answers, and both must name the same leader.
        EXPECT_EQ(list.at(0).RoleBaseInfo.RoleId, top.RankDetail->RoleBaseInfo.RoleId);
        // For the arena just the leader is compared, not the order by value.
        if (top.RankType == ERankType::Arena) continue;
        // Sorted from high to low. Equal values may stand next to each other.
        EXPECT_TRUE(std::ranges::is_sorted(list, std::greater(), [](auto& one) { return one.RankData.Value; }));
        if (top.RankType != ERankType::Force) continue;
        // The list's value is an index into the level table, while the hall shows the chapter, the
        // fid of that row. The two may differ by one.
        EXPECT_NEAR(top.PassValue, qnForceLevelTable[int(list[0].RankData.Value)].fid, 1) << "a chapter, not a level";
    }
}

TEST(Ranks, OpeningRankingsSettleOnceAndPayByMail) {
    SocialGame game;
    game.press("opsRank");
    ASSERT_EQ(game.top(), "tzOpsRankTopWnd");
    // No time may pass between this line and the check of the text, as the heartbeat sets the zone
    // again.
    g_GameEnv.TimeZone = -3.5;  // until the next heartbeat
    game.press(format("card%d", ERankType::WorldDungeon));
    EXPECT_EQ(game.text("title"), "World ranking");
    EXPECT_THAT(game.textIn("counted", "text"), testing::EndsWith("(UTC-3.5)"));
    game.closeWindows();

    // Eight days later the rankings are over. The run gives the server time to settle them and the
    // client time to receive the mail. A count of exactly one shows that the prize isn't paid
    // twice.
    game.clock.advance(8 * Day);
    game.run(5);
    auto isOfPower = [](auto& mail) { return mail.Title.ends_with(".34"); };
    ASSERT_EQ(std::ranges::count_if(*g_GameData::MailList, isOfPower), 1);
    EXPECT_EQ(toJson(std::ranges::find_if(*g_GameData::MailList, isOfPower)->AwardList),
              toJson(getOpsAward(ERankType::FV, 1)));
    // Zero means that no ranking is left to settle.
    EXPECT_EQ(g_Self::kOpsRankHandler->getNearSettleTm(), 0);
    EXPECT_TRUE(g_Self::kOpsRankHandler->hasHeirloom());
    game.closeWindows();
    game.run(1);
    game.press("heirloom");
    EXPECT_FALSE(g_Self::kOpsRankHandler->hasHeirloom());
    // The heirloom was taken by the press above, so asking for it again must give an error.
    EXPECT_NE(refusal(game.player(), GS_OpenServer_RankHeirloom_Req{}), 0);
}

TEST(Ranks, RunningRankingsComeFirstThenThatOfPower) {
    SocialGame game;
    // Taken once, so that the four ends keep their exact distances from each other.
    const std::int64_t now = serverTime();
    auto& handler = g_Self::kOpsRankHandler;
    // Given out of order on purpose. The two still running come first, the one that ends sooner
    // ahead: 50 seconds, then 90. Of the two that are over, FV goes before Peerage.
    handler->updateOpsRankTopList({{ERankType::Peerage, now - 9},
                                   {ERankType::HeroSoul, now + 90},
                                   {ERankType::FV, now - 5},
                                   {ERankType::DiamondCost, now + 50}});
    std::vector<int> order;
    for (auto& top : handler->opsRankTopList) order.push_back(top.RankType);
    EXPECT_EQ(order, (std::vector{ERankType::DiamondCost, ERankType::HeroSoul, ERankType::FV, ERankType::Peerage}));
}
