// The world boss: its hours, a fight with a revival, and the consequences.
#include "engine/scene/list.h"
#include "game/battle/rules/battle.h"
#include "game/city/map/city_map.h"
#include "game/common/tables/challenge_tables.h"
#include "game/modes/world/boss_windows.h"
#include "protocol/mail.h"
#include "server/common/calendar.h"
#include "server/common/tasks.h"
#include "tests/modes/world/world_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

using g_Self::kWorldBossHandler;

namespace {
// Plays the world boss from the city map: the fixture scrolls to the lair and taps it, so that a
// test starts in the boss window. Tests change the player on the server and then send a data
// request or move the clock, because the windows show the client's copy. Refusals and mails are
// checked by asking the server directly, and what the player sees by the texts of the windows.
struct WorldBoss : testing::Test, WorldGame {
    WorldBoss() {
        constexpr int HisLair = 10;
        auto& city = dynamic_cast<CityMap&>(part("city"));
        city.gotoPointPos(HisLair);
        run(1);
        tap(city.mapNodeMgr.nodelist.at(HisLair)->spriteBg->screenRect().center());
        reaches("tzWorldBossWnd");
    }
    bool fightUntilFallen() {
        press("btnFight");
        return fightUntil("tzWorldBossRebornWnd");
    }
};
}

TEST_F(WorldBoss, AFightWithItsRevivalPaysItsBoxesAndIsRankedRecordedAndSwept) {
    Sent<GS_WorldBoss_FightResult_Req> sent;
    ASSERT_TRUE(fightUntilFallen());
    run(20);
    // Twenty seconds on the revival window must not report the fight: one result goes out, after
    // the revived half, with the hurt of both halves.
    EXPECT_TRUE(sent.empty());
    auto first = g_CombatSystem->battle().left.getBigBossHitHpStat();
    press("btnReborn");
    run(4);
    shot("boss_revived");
    ASSERT_TRUE(watchUntil([&] { return top() == "tzWorldBossBalanceWnd"; }));
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].Reborn, ECommonState::YES);
    auto hurt = sent[0].Hurt;
    EXPECT_GT(hurt, first);
    EXPECT_EQ(kWorldBossHandler->selfRankData.Value, hurt);
    EXPECT_EQ(std::ssize(g_CombatSystem->combatData.awardList) > 0, kWorldBossHandler->getBoxCount(hurt) > 0);
    run(1);
    shot("boss_result");
    press("done");

    press("btnSweep");
    EXPECT_EQ(top(), "tzWorldBossSweepWnd");
    press("done");
    // The sweep counts the same hurt again without a fight, hence twice; fight and sweep together
    // also use up both fights.
    EXPECT_EQ(counted(player(), ETaskType::WorldBossHurt), 2 * hurt);
    EXPECT_EQ(text("fights"), "Fights left: 0/2");
    press("btnFight");
    // Confirming adds one fight to what is left and to the limit alike, so 0/2 becomes 1/3.
    press("confirm");
    EXPECT_EQ(text("tzWorldBossWnd.fights"), "Fights left: 1/3");

    press("btnRecord");
    EXPECT_EQ(text("hurt"), std::to_string(hurt));
    press("fighter");
    EXPECT_EQ(top(), "tzComBalanceDataWnd");
}

TEST_F(WorldBoss, WhoGivesUpGetsAResultAndTheRankAwardComesByMail) {
    ASSERT_TRUE(fightUntilFallen());
    press("btnGiveUp");
    ASSERT_TRUE(reaches("tzWorldBossBalanceWnd"));
    press("done");
    player()[g_GameData::WorldBossInfo].BestHurt = 10 * kWorldBossBaseTable->bestHurt;
    auto mails = toJson(ask<GS_Mail_GetList_Ack>(player(), GS_Mail_GetList_Req{}).MailList);
    // Thirty minutes past the end. Of a five-hour break 4:30 hours are left then, and the two
    // seconds run below bring the text down to 04:29.
    clock.advance(double(g_GameData::WorldBossInfo->EndTm + 30 * Minute - serverTime()));
    run(2);
    EXPECT_NE(toJson(ask<GS_Mail_GetList_Ack>(player(), GS_Mail_GetList_Req{}).MailList), mails);
    EXPECT_TRUE(text("tzWorldBossWnd.phase").starts_with("Next round in 04:29"));
    EXPECT_EQ(refusal(player(), GS_WorldBoss_SaoDang_Req{g_GameData::WorldBossInfo->Bid}), EErrorCode::NotInOpenTime);
}

TEST_F(WorldBoss, RecordsOfInventedPlayersOpenAndOneWithoutAFighterShowsNobody) {
    press("btnRecord");
    EXPECT_FALSE(text("name").empty());
    press("fighter");
    EXPECT_EQ(top(), "tzComBalanceDataWnd");
    shot("boss_record_statistics");
    // The record names no fighter, so the name has to stay empty. 100 hours are a little over four
    // days, yet the text stops at 3d+.
    showBossRecordWnd({{.Hurt = 1234, .Time = serverTime() - 100 * Hour}});
    run(0.5);
    EXPECT_EQ(text("name"), "");
    EXPECT_EQ(text("time"), "3d+");
}

TEST_F(WorldBoss, TheRewardsOfOnesOwnPlaceAreInSight) {
    player()[g_GameData::WorldBossInfo].BestHurt = 1000;
    send(GS_WorldBoss_Data_Req{});
    run(0.5);
    press("btnRank");
    press("brackets");
    run(0.5);
    // inSight gives indexes, so the last row is the count less one. A hurt of 1000 belongs in the
    // last band, and the list has to scroll there by itself.
    EXPECT_EQ(dynamic_cast<ListView&>(part("bands")).inSight().second, std::ssize(getWorldBossRanks(1)) - 1);
}

TEST_F(WorldBoss, ItsWindowFollowsIntoTheNextDay) {
    std::string yesterdays = text("name");
    // A best hurt above zero is put in place first; otherwise the 0 expected on the next day would
    // prove nothing.
    player()[g_GameData::WorldBossInfo].BestHurt = 1000;
    send(GS_WorldBoss_Data_Req{});
    run(0.5);
    clock.advance(double(today().end + 5 * Hour - serverTime()));
    run(5);
    EXPECT_NE(text("tzWorldBossWnd.name"), yesterdays);
    EXPECT_EQ(text("tzWorldBossWnd.ownHurt"), "0");
    EXPECT_TRUE(kWorldBossHandler->isWorldBossTime());
}
