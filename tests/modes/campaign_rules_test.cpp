// The server's rules for the campaign and the elite campaign.
#include "protocol/guide.h"
#include "protocol/operate.h"
#include "server/common/tasks.h"
#include "server/modes/campaign.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

// Starts the fight on the server but only prepares the result request, so that a test can choose
// when and how often to send it.
static GS_Force_FightResult_Req fight(Player& player, int level, int stars) {
    BattleInfo info = ask<GS_Force_FightStart_Ack>(player, GS_Force_FightStart_Req{level}).BattleInfo;
    return {level, resultOf(info, stars)};
}
// Plays a whole fight. An answer without ForceInfo makes value() throw and so fails the test.
static ForceInfo win(Player& player, int level, int stars) {
    return ask<GS_Force_FightResult_Ack>(player, fight(player, level, stars)).ForceInfo.value();
}
static std::int64_t money(const Player& player, int kind) { return player.count(EResourceType::Money, kind); }

TEST(CampaignRules, OnlyBigLevelsEarnStarsAndTheBestResultStays) {
    TestPlayer player;
    for (int level = 1001; level <= 1008; ++level) win(player, level, 3);
    ForceInfo force = win(player, 1009, 2);
    // 3 + 3 + 2: of the nine wins only those on three levels add stars, and the last of these
    // brought two.
    EXPECT_EQ(force.ForceList.at(0).stars(), 8);
    EXPECT_EQ(refusal(player, GS_Force_TargetAward_Req{}), EErrorCode::TargetNotReached);
    // Two stars are too few for a sweep, although the level is won.
    EXPECT_EQ(refusal(player, GS_Force_SaoDang_Req{1009, 1}), EErrorCode::NotCleared);
    EXPECT_EQ(win(player, 1009, 3).ForceTarget.PerfectCount, 1);
    // A worse result on a level already won at three stars takes nothing away, and replaying it
    // doesn't move LevelId back from 1009.
    EXPECT_EQ(win(player, 1003, 1).ForceList.at(0).stars(), 9);
    EXPECT_EQ(player.read(g_GameData::ForceInfo).LevelId, 1009);
    EXPECT_EQ(ask<GS_Force_TargetAward_Ack>(player, GS_Force_TargetAward_Req{}).ForceInfo->ForceTarget.TargetAward, 1);
    // The first target is taken by now, so this asks for the next one, which a single perfect
    // chapter doesn't reach.
    EXPECT_EQ(refusal(player, GS_Force_TargetAward_Req{}), EErrorCode::TargetNotReached);
    // Replays count as well: eight wins, two on 1009 and one more on 1003.
    EXPECT_EQ(counted(player, ETaskType::ForceFight), 11);

    TestPlayer skipper;
    force = ask<GS_Game_SkipGuide_Ack>(skipper, GS_Game_SkipGuide_Req{}).ForceInfo;
    EXPECT_EQ(force.ForceList.at(0).stars(), 9);
    EXPECT_EQ(force.ForceTarget.PerfectCount, 1);
}

TEST(CampaignRules, AResultCountsOnce) {
    TestPlayer player;
    auto before = money(player, EMoneyType::Tili);
    auto result = fight(player, 1001, 3);
    // The same request goes out twice and has to be answered both times, but stamina and the task
    // counter may move only once.
    for (int sent = 0; sent < 2; ++sent) ask<GS_Force_FightResult_Ack>(player, result);
    EXPECT_EQ(money(player, EMoneyType::Tili), before - ForceTili);
    EXPECT_EQ(counted(player, ETaskType::ForceFight), 1);
}

TEST(CampaignRules, OrderLocksAndStaminaAreChecked) {
    TestPlayer player;
    EXPECT_EQ(refusal(player, GS_ForceElite_FightStart_Req{1001}), EErrorCode::FunctionLocked);
    for (auto& level : qnForceLevelTable)
        if (level.fid <= 2) passLevel(player, level, AllStars);
    // In turn: the next level, but the role's level is too low; one whose predecessor isn't won;
    // one already won that can't be replayed; an id past the chapter's levels; and a won level
    // that may be replayed, where 0 means the server accepted.
    for (auto [level, code] : {std::pair{3001, EErrorCode::LevelTooLow},
                               {3002, EErrorCode::NotCleared},
                               {1002, EErrorCode::DataChanged},
                               {1010, EErrorCode::ParamError},
                               {1003, 0}})
        EXPECT_EQ(refusal(player, GS_Force_FightStart_Req{level}), code) << level;
    EXPECT_EQ(refusal(player, GS_ForceElite_FightStart_Req{1002}), EErrorCode::NotCleared);
    EXPECT_EQ(refusal(player, GS_ForceElite_SaoDang_Req{1001, 1}), EErrorCode::NotCleared);
    // Eleven rounds are more than one request may ask for. The number is checked even though the
    // level itself has all its stars.
    EXPECT_EQ(refusal(player, GS_Force_SaoDang_Req{1003, 11}), EErrorCode::ParamError);
    player[g_GameData::ForceEliteInfo].LevelId = 3005;
    EXPECT_EQ(refusal(player, GS_ForceElite_FightStart_Req{4001}), EErrorCode::NotCleared);
    // One short of the price of a single fight. Level 1003 was accepted above, so stamina is the
    // only thing left to refuse it.
    player.stack(EResourceType::Money, EMoneyType::Tili).Count = ForceTili - 1;
    EXPECT_EQ(refusal(player, GS_Force_FightStart_Req{1003}), EErrorCode::TiliNotEnough);
    EXPECT_EQ(refusal(player, GS_Force_SaoDang_Req{1003, 1}), EErrorCode::TiliNotEnough);
}

TEST(CampaignRules, SweepsRollEachRoundAndAnEventDoublesThem) {
    constexpr int Level = 14003, Rounds = 200;
    TestPlayer player(Rich);
    player.give(EResourceType::Money, EMoneyType::Tili, Rounds * ForceTili);
    auto& drops = qnForceLevelTable[Level].awardList;
    // The last drop is the one left to chance. The statistics below hold only while its chance is
    // one half.
    ASSERT_EQ(drops.back().Chance, 0.5);
    // Counts rounds in which the drop came, not pieces: each round adds at most one.
    int lucky = 0;
    for (int swept = 0; swept < Rounds; swept += MostForceSweeps)
        for (auto& round : ask<GS_Force_SaoDang_Ack>(player, GS_Force_SaoDang_Req{Level, MostForceSweeps}).SaoDangList)
            lucky += std::ranges::count(round, drops.back().Id, &AwardInfo::Id) > 0;
    // 100 is expected, with a standard deviation of about 7 (the root of 200 x 0.5 x 0.5). The
    // margin of 35 is some five deviations, while a single roll for a whole request would spread
    // the count far wider.
    EXPECT_NEAR(lucky, Rounds / 2, 35);

    auto now = std::int64_t(os_timenow());
    // An event that is running now and lasts another minute, so it can't end before the sweep
    // below.
    player[g_GameData::OperateInfo].DoubleDropList = {{{{.StartTm = now, .EndTm = now + 60}}, EFuncType::Force}};
    auto round = ask<GS_Force_SaoDang_Ack>(player, GS_Force_SaoDang_Req{Level, 1}).SaoDangList.at(0);
    // Leaves out the last drop, which may be missing from this round. The others come in the
    // table's order, doubled except for the role's experience.
    for (std::size_t i = 0; i + 1 < drops.size(); ++i)
        EXPECT_EQ(round.at(i).Count, drops[i].Count * (drops[i].Id == EMoneyType::RoleExp ? 1 : 2));
}

TEST(CampaignRules, TheFirstWinBringsAllTheArmourAndSweepsOnlySome) {
    TestPlayer player;
    auto pieces = [&] { return player.read(g_GameData::EquipList).size(); };
    passLevel(player, qnForceLevelTable[1005], AllStars);
    // Counted after 1005 is passed, so that whatever passLevel brought isn't mistaken for the
    // spoils of 1006.
    auto before = pieces();
    win(player, 1006, AllStars);
    EXPECT_EQ(pieces(), before + 5);
    player.give(EResourceType::Money, EMoneyType::Tili, 40 * ForceTili);
    for (int tens = 0; tens < 4; ++tens) ask<GS_Force_SaoDang_Ack>(player, GS_Force_SaoDang_Req{1006, 10});
    // Five of these pieces came with the first win, so 40 sweeps may bring at most 54. If each
    // brought the full set, it would be 200.
    EXPECT_LT(pieces(), before + 60);
}

TEST(CampaignRules, AnEliteChaptersAwardIsTakenOnceItIsPassed) {
    TestPlayer player(Rich);
    EXPECT_EQ(refusal(player, GS_ForceElite_LevelAward_Req{5}), EErrorCode::NotCleared);
    // This is the claim itself: 0 means it was granted, which is why the same request is refused
    // right after.
    EXPECT_EQ(refusal(player, GS_ForceElite_LevelAward_Req{4}), 0);
    EXPECT_EQ(refusal(player, GS_ForceElite_LevelAward_Req{4}), EErrorCode::AwardTaken);
}
