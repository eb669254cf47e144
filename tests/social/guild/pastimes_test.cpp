// Donations, the party, the reels and the boss, by taps.
#include "game/social/guild/symbol_reel.h"
#include "server/common/tasks.h"
#include "tests/sent.h"
#include "tests/social/guild/guild_game.h"

namespace {
// Plays the guild's side activities as a player would, by tapping named parts of the windows and
// comparing labels, notices and the player's data. Where a case needs a certain start, a test
// writes it into the player's or the guild's data before the window opens, because a window shows
// what it finds then. Awards come up over the window that earned them, so they are dismissed
// before the next tap. Later checks in a test build on the gifts, rolls or attempts used earlier
// in it, so their order matters.
struct GuildPastimes : GuildGame {
    Panel dish(int index) { return Panel(*part("dishes").children()[index]); }
    SymbolReel& reel(int index) { return Panel(*part("reels").children()[index]).part<SymbolReel>("reel"); }
    static std::int64_t stamina() { return getResourceMoneyByType(EMoneyType::Tili); }
};
}

TEST_F(GuildPastimes, DonationsRaiseAYoungGuildOpenItsReelsAndFillABoxAndTheLog) {
    beExpelled();
    send(GS_Legion_Create_Req{1001, "Sprouts", 1, 1});
    reaches("tzLegionWnd");
    press("rolling");
    EXPECT_EQ(notice(), getStringTable(10659, 2, "Lucky reels"));
    press("donate");
    EXPECT_FALSE(shown("rolls"));
    // Three gifts of 50 diamonds bring 150 experience, enough for level 2, which the notice above
    // asked for.
    for (int gift = 0; gift < 3; ++gift) {
        press("diamonds", "give");
        dismissAwards("tzLegionDonateWnd");
    }
    EXPECT_EQ(text("level"), "Lv.2");
    EXPECT_TRUE(shown("rolls"));
    // All kinds of gift share one daily allowance: three in diamonds leave none in gold, so the
    // button is grey and a tap brings only a notice.
    EXPECT_TRUE(in("gold").part("give").grey);
    press("gold", "give");
    EXPECT_EQ(notice(), getStringTable(10393));
    press(Panel(*part("targets").children()[0]), "box");
    dismissAwards("tzLegionDonateWnd");
    EXPECT_TRUE(kLegionHandler->isDonateTargetGetted(50));
    EXPECT_EQ(counted(player(), ETaskType::LegionDonate), 3);
    press("close");
    press("log");
    // Only the end of the line is compared. Row 0 is the newest entry.
    EXPECT_TRUE(row("lines", 0)
                    .part<Label>("words")
                    .text()
                    .ends_with("donated 50 diamonds and earned the guild 50 experience."));
    press("close");
    press("rolling");
    EXPECT_EQ(top(), "tzLegionRollingWnd");
}

TEST_F(GuildPastimes, ADishOpensAndIsMissedWhileOneLooksAndCostsWhatItShows) {
    const std::int64_t now = serverTime();
    // Each entry holds a number, a start and an end. The dishes follow each other without a gap:
    // the first closes at +5 s, just when the second opens, so running 6 s crosses both borders at
    // once.
    player()[g_GameData::LegionInfo].DinnerList = {
        {1, now - 9, now + 5}, {2, now + 5, now + 900}, {3, now + 900, now + 999}};
    open("legion_dinner", "tzLegionDinnerWnd");
    EXPECT_TRUE(dish(0).part("meals").visible);
    const float folded = dish(1).root().size().height;
    press(dish(1), "table");
    EXPECT_EQ(notice(), getStringTable(11294));
    run(6);
    EXPECT_FALSE(dish(0).part("meals").visible);
    EXPECT_GT(dish(1).root().size().height, 2 * folded);
    EXPECT_FALSE(kLegionHandler->partyRequireNotify[0]);
    shot("guild_party");

    // Both balances are read before either meal, so the checks below cover the sum of eating one
    // dish and making up for the other, not how it is split between them.
    const auto hadDiamonds = diamonds(), hadStamina = stamina();
    press(dish(1), "eat");
    dismissAwards("tzLegionDinnerWnd");
    press(dish(0), "makeUp");
    dismissAwards("tzLegionDinnerWnd");
    EXPECT_EQ(hadDiamonds - diamonds(), 2 * kLegionBaseTable->dinner.diamondCost);
    EXPECT_EQ(stamina() - hadStamina, 3 * qnLegionLevelTable[kLegionHandler->getMyLegionLevel()].tili);
    // The third dish is still ahead, and it alone must not light the red point.
    EXPECT_FALSE(kLegionHandler->hasRedPointParty());
}

TEST_F(GuildPastimes, HeadsAreHeldWhileTheOtherReelsStopFromRightToLeft) {
    open("legion_rolling", "tzLegionRollingWnd");
    press("start");
    shot("guild_reels_spinning");
    ASSERT_TRUE(until([&] { return shown("again"); }));
    // Two heads (7) lie on reels 1 and 3. This is written after the first roll has ended, and the
    // window is opened anew to show it.
    player()[g_GameData::LegionInfo].RollingInfo.RollingState = {1, 7, 3, 7, 5};
    press("close");
    open("legion_rolling", "tzLegionRollingWnd");
    EXPECT_EQ(reel(0).place(), -198);

    press("again");
    std::vector<int> stopped;
    // Held reels never spin, so the first pass enters 1 and 3 in index order. The others follow as
    // they stop, 4, 2, 0, and each index is entered once.
    ASSERT_TRUE(until([&] {
        for (int index = 0; index < 5; ++index)
            if (!reel(index).isSpinning() && !std::ranges::count(stopped, index)) stopped.push_back(index);
        return stopped.size() == 5;
    }));
    EXPECT_EQ(stopped, (std::vector{1, 3, 4, 2, 0}));
    run(0.1);
    // A copy, because ending the round sets the reels back while the award is still to be worked
    // out from these heads.
    const auto rolled = g_GameData::LegionInfo->RollingInfo;
    for (int index = 0; index < 5; ++index) EXPECT_EQ(reel(index).symbol(), rolled.RollingState[index]);
    EXPECT_FALSE(Panel(part("again")).part("free").visible) << "an adviser has two free rolls";

    const auto coins = getResourceMoneyByType(EMoneyType::Legion);
    press("end");
    dismissAwards("tzLegionRollingWnd");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::Legion) - coins, rollingAward(rolled.heads()).front().Count);
    EXPECT_TRUE(shown("start"));
    // Reel 1 held a head until now, so symbol 0 proves the reset.
    EXPECT_EQ(reel(1).symbol(), 0);
}

TEST_F(GuildPastimes, TheBossIsFoughtSweptAndBeatenAndTheNextComesTomorrow) {
    guild().livedUntil = serverTime() + Hour;  // so that other members don't fight it
    summonBoss(guild(), 3);
    // One point short of defeat, so any hit beats the boss.
    guild().LegionBossInfo.HurtCount = qnLegionBossTable[3].passHurt - 1;
    open("legion_boss", "tzLegionBossWnd");
    press("fight");
    reaches("tzEmbattleWnd");
    run(1);
    press("btnFight");
    reaches("tzLegionBossBuffWnd");
    // The second tap on buff1 takes it back. Only buff2 remains, which is combatBuff[1] counted
    // from zero, and it is paid for when the fight starts.
    for (auto* buff : {"buff1", "buff2", "buff1"}) press(buff);
    const auto before = diamonds();
    Sent<GS_LegionBoss_FightResult_Req> sent;
    press("fight");
    run(15);
    shot("guild_battle");
    ASSERT_TRUE(watchUntil([&] { return top() == "tzWorldBossBalanceWnd"; }));
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(before - diamonds(), kLegionBaseTable->boss.combatBuff[1].costDiamond);
    EXPECT_EQ(guild().member(player().id()).hurt, sent[0].Hurt);
    EXPECT_FALSE(g_CombatSystem->combatData.awardList.empty());
    run(2);
    press("done");
    dismissAwards("tzLegionBossWnd");
    EXPECT_TRUE(text("attempts").ends_with("1/2"));
    // With boss 3 present the row shows 1 to 4, so this is boss 4, still closed although boss 3 is
    // beaten.
    press(Panel(*part("bosses").children()[3]), "");
    EXPECT_EQ(notice(), getStringTable(11077));

    // Written to the player's data and to the client's copy together, as nothing carries it across
    // before the sweep.
    player()[g_GameData::VipShopInfo].VipShopBaseInfo = g_GameData::VipShopInfo.edit().VipShopBaseInfo =
        VipShopBase{ECommonState::YES};
    press("sweep");
    shot("guild_sweep");
    ASSERT_TRUE(reaches("tzWorldBossSweepWnd"));
    press("done");
    EXPECT_EQ(text("attempts"), getStringTable(11609) + "5");
    press("ranking");
    // The sweep repeats the damage of the fight, so the player's total is twice what was sent.
    EXPECT_EQ(row("ranks", 0).part<Label>("value").text(), formatBossHurt(2. * double(sent[0].Hurt)));
    press("close");
    press("records");
    EXPECT_EQ(top(), "tzBossRecordWnd");
    press("close");
    press("passAwards");
    // Rows count from zero, so row 2 is boss 3.
    press(row("stages", 2), "button");
    dismissAwards("tzLegionBossAwardWnd");
    EXPECT_TRUE(kLegionHandler->getLegionBossAward(3));

    press("close");
    passMidnight();
    EXPECT_EQ(text("tzLegionBossWnd.name"), std::string(qnHeroTable[qnLegionBossTable[4].tid].name));
    EXPECT_TRUE(text("tzLegionBossWnd.attempts").ends_with("2/2"));
}

TEST_F(GuildPastimes, ASweepBeforeTheFirstFightSaysWhatIsMissing) {
    player()[g_GameData::VipShopInfo].VipShopBaseInfo = g_GameData::VipShopInfo.edit().VipShopBaseInfo =
        VipShopBase{ECommonState::YES};
    open("legion_boss", "tzLegionBossWnd");
    press("sweep");
    EXPECT_EQ(notice(), "Fight this boss yourself once today.");
    // A refused sweep uses up no attempt.
    EXPECT_TRUE(text("attempts").ends_with("2/2"));
}

TEST_F(GuildPastimes, FourBossesAreInSightWithThePresentOneAmongThem) {
    const int last = int(qnLegionBossTable.size());
    // The row normally starts two before the present boss, but not below 1. Near the end it jumps
    // to the last four: of 20 bosses, 17 shows 15 to 18 and 18 shows 17 to 20.
    for (auto [present, first] :
         {std::pair{1, 1}, {3, 1}, {4, 2}, {last - 3, last - 5}, {last - 2, last - 3}, {last, last - 3}}) {
        summonBoss(guild(), present);
        open("legion_boss", "tzLegionBossWnd");
        EXPECT_EQ(Panel(*part("bosses").children()[0]).part<Label>("number").text(), std::to_string(first)) << present;
        closeWindows();
    }
}

TEST_F(GuildPastimes, WindowsThatAreOpenAtMidnightShowTheNewDay) {
    for (auto [link, window] :
         {std::pair{"legion_donate", "tzLegionDonateWnd"}, {"legion_rolling", "tzLegionRollingWnd"}}) {
        auto& own = player()[g_GameData::LegionInfo];
        // One use is entered in both copies; with none, the new day would show the same text as
        // the old.
        own.Donate.DailyCount = own.RollingInfo.RollingCount = 1;
        g_GameData::LegionInfo.edit() = own;
        closeWindows();
        open(link, window);
        const std::string left = format("%s.left", window), yesterday = text(left);
        passMidnight();
        EXPECT_NE(text(left), yesterday) << window;
    }
}

TEST_F(GuildPastimes, DonationsThatALinkOpensNameTheLeader) {
    open("legion_donate", "tzLegionDonateWnd");
    EXPECT_TRUE(text("leader").starts_with("Leader: "));
}
