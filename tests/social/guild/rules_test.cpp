// What the local server allows in a guild, and what its invented members do.
#include "game/common/tables/legion_rules.h"
#include "protocol/sync.h"
#include "server/social/guild/guild.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

using Office = ELegionOfficial;

namespace {
// Sends requests straight to the local server, without windows, and compares the code of the
// refusal, where 0 means that the request was carried out. When the answer itself matters, or the
// request merely has to succeed, it is asked for by its type. Time moves only with the test clock,
// and passTime then lets the server live through what has gone by. The guild is looked up anew at
// each use, so after a dismissal or a new membership the same call gives the player's present
// guild.
struct GuildRules : testing::Test {
    TestClock clock;
    TestPlayer player{Rich};
    Guild& guild() { return ownGuild(player); }
    std::int64_t anyMember() { return guild().members[5].roleId; }
};
}

// The player starts between the ranks: above plain members, whom it may kick, but below the right
// to touch advisers or the leader or to fill offices.
TEST_F(GuildRules, EachOfficeHasItsRights) {
    const std::int64_t leader = guild().LegionSetInfo.LeaderId, adviser = guild().LegionSetInfo.Adviser[0];
    EXPECT_EQ(refusal(player, GS_Legion_Kick_Req{leader}), EErrorCode::OfficeTooLow);
    EXPECT_EQ(refusal(player, GS_Legion_Kick_Req{adviser}), EErrorCode::OfficeTooLow);
    EXPECT_EQ(refusal(player, GS_Legion_OfficialSet_Req{anyMember(), Office::Adviser}), EErrorCode::OfficeTooLow);
    // Each kick moves the next member into the place that anyMember reads, so every round meets
    // someone else. The guild needs enough members for that place to stay filled up to the limit.
    for (int kicks = 0; kicks < kLegionBaseTable->dailyKickLimit; ++kicks)
        EXPECT_EQ(refusal(player, GS_Legion_Kick_Req{anyMember()}), 0);
    EXPECT_EQ(refusal(player, GS_Legion_Kick_Req{anyMember()}), EErrorCode::LimitReached);

    appoint(guild(), player, Office::Member);
    EXPECT_EQ(refusal(player, GS_Legion_ApplyPassAll_Req{}), EErrorCode::OfficeTooLow);
    EXPECT_EQ(refusal(player, GS_Legion_SignChange_Req{"Mine"}), EErrorCode::OfficeTooLow);

    // A leader can't walk out on the others, nor hand the office on directly after getting it.
    appoint(guild(), player, Office::Leader);
    EXPECT_EQ(refusal(player, GS_Legion_Quit_Req{}), EErrorCode::OfficeTooLow);
    EXPECT_EQ(refusal(player, GS_Legion_OfficialSet_Req{adviser, Office::Leader}), EErrorCode::Cooling);
}

TEST_F(GuildRules, JoiningAndFoundingHaveTheirConditions) {
    constexpr int Full = 2, Open = 3;
    EXPECT_EQ(refusal(player, GS_Legion_Apply_Req{Open}), EErrorCode::InLegion);
    ask<GS_Legion_Quit_Ack>(player, GS_Legion_Quit_Req{});
    EXPECT_EQ(refusal(player, GS_Legion_Apply_Req{Open}), EErrorCode::JoinCooling);
    // The wait is over at exactly this many hours, not one second later.
    clock.advance(double(kLegionBaseTable->quitCDHour * Hour));
    // Level 50 gets past the level condition, so that the lack of room is what refuses. Level 30
    // is too low for the open guild but enough to found one below.
    player.role().Level = 50;
    EXPECT_EQ(refusal(player, GS_Legion_Apply_Req{Full}), EErrorCode::LegionFull);
    player.role().Level = 30;
    EXPECT_EQ(refusal(player, GS_Legion_Apply_Req{Open}), EErrorCode::LevelTooLow);
    // Each request differs from the good one below, 1001 and "Ours", in a single field, so the
    // code can only come from that field.
    for (auto& [request, code] : {std::pair{GS_Legion_Create_Req{1001, "red cliff"}, EErrorCode::NameTaken},
                                  {{1001, ""}, EErrorCode::NameIllegal},
                                  {{7, "Ours"}, EErrorCode::ParamError},
                                  {{1001, "Ours", 999}, EErrorCode::ParamError}})
        EXPECT_EQ(refusal(player, request), code) << toJson(request);

    int id = ask<GS_Legion_Create_Ack>(player, GS_Legion_Create_Req{1001, "Ours"}).LegionInfo.LegionId;
    // The founder is the only member, so quitting is allowed and ends the guild, whereas the
    // leader of a guild with members is refused.
    ask<GS_Legion_Quit_Ack>(player, GS_Legion_Quit_Req{});
    EXPECT_EQ(refusal(player, GS_Legion_TipsInfo_Req{id}), EErrorCode::LegionGone);
}

TEST_F(GuildRules, ThePlayersWholeDataHoldsTheGuildAsItIsNow) {
    // Asks for the whole data at every call, so each check sees the guild as the server has it at
    // that moment.
    auto sent = [&] {
        Json data = ask<GS_Game_Data_Ack>(player, GS_Game_Data_Req{}).GameData;
        return fromJson<LegionDetail>(toJson(data["LegionDetail"]));
    };
    ask<GS_Legion_SignChange_Ack>(player, GS_Legion_SignChange_Req{"Bring biscuits"});
    EXPECT_EQ(sent().LegionSetInfo.LegionSign, "Bring biscuits");
    dismiss(guild(), player);
    // Without a guild the detail is still sent, with id 0.
    EXPECT_EQ(sent().LegionBaseInfo.LegionId, 0);
    ask<GS_Legion_Create_Ack>(player, GS_Legion_Create_Req{1001, "Ours"});
    EXPECT_EQ(sent().LegionBaseInfo.LegionName, "Ours");
}

TEST_F(GuildRules, WhoJoinsOneGuildWithdrawsFromTheOthers) {
    constexpr int Open = 3, Approving = 4;
    dismiss(guild(), player);
    // The application to the approving guild goes first and stays pending while the open one
    // admits at once. Being dismissed, unlike quitting, starts no wait.
    for (int id : {Approving, Open}) ask<GS_Legion_Apply_Ack>(player, GS_Legion_Apply_Req{id});
    ASSERT_EQ(guild().id(), Open);
    clock.advance(Day);
    dismiss(guild(), player);
    player.online = true;
    // Here the approving guild would have a day to admit the player, had the application outlived
    // joining the other.
    passTime(player);
    EXPECT_FALSE(guildOf(player));
}

TEST_F(GuildRules, ABusyMemberRisesToLeaderWithinAWeekAmongMembersWhoLive) {
    appoint(guild(), player, Office::Member);
    const int firstBoss = guild().LegionBossInfo.BossId;
    std::set<int> offices;
    for (int day = 0; day < 7; ++day) {
        for (int gift = 0; gift < 3; ++gift)
            ask<GS_LegionAux_Donate_Ack>(player, GS_LegionAux_Donate_Req{EMoneyType::Gold});
        EXPECT_EQ(refusal(player, GS_LegionAux_Donate_Req{EMoneyType::Gold}), EErrorCode::LimitReached);
        addActivity(guild(), player, 30);
        clock.advance(Day);
        passTime(player);
        // Noted after the day has passed, so the player must still be a member after at least one
        // night and can't skip the adviser's office.
        offices.insert(guild().officeOf(player.id()));
    }
    EXPECT_EQ(offices, (std::set{Office::Member, Office::Adviser, Office::Leader}));
    // The player never fights here, so it is the invented members who beat the boss.
    EXPECT_GT(guild().LegionBossInfo.BossId, firstBoss);
    EXPECT_TRUE(std::ranges::is_sorted(guild().log, std::greater(), &LegionLog::LogTm));
    for (const LegionLog& line : guild().log)
        if (line.Content.Label == ELegionLog::Guest) {
            EXPECT_GE(line.LogTm, dayAt(line.LogTm).start + 5 * Hour) << "nobody is served at night";
        }
}

TEST_F(GuildRules, ABossResultCountsOnceAndOnlyAsFarAsItIsProven) {
    // The same choice twice in one request is refused.
    EXPECT_EQ(refusal(player, GS_LegionBoss_FightStart_Req{{601, 601}}), EErrorCode::ParamError);
    EXPECT_EQ(refusal(player, GS_LegionBoss_FightResult_Req{.Hurt = 5}), EErrorCode::FightRefused);
    auto start = ask<GS_LegionBoss_FightStart_Ack>(player, GS_LegionBoss_FightStart_Req{});
    // Claims a huge damage, but the battle result that goes with it shows no enemy hit, so nothing
    // is credited.
    GS_LegionBoss_FightResult_Req result{
        start.BossId, {}, 999'999'999, resultOf(start.BattleInfo, EBattleResult::Fail)};
    const int active = guild().member(player.id()).active;
    // The repeated result is answered as well, yet activity grows by 20 only once.
    for (int times = 0; times < 2; ++times) ask<GS_LegionBoss_FightResult_Ack>(player, result);
    EXPECT_EQ(guild().member(player.id()).hurt, 0);
    EXPECT_EQ(guild().member(player.id()).active - active, 20);
    EXPECT_EQ(refusal(player, GS_LegionBoss_PassAward_Req{start.BossId + 1}), EErrorCode::NotCleared);
    EXPECT_EQ(refusal(player, GS_LegionBoss_PassAward_Req{1}), 0);
    EXPECT_EQ(refusal(player, GS_LegionBoss_PassAward_Req{1}), EErrorCode::AwardTaken);
}

// Otherwise a single member's client could undo what all others have done.
TEST_F(GuildRules, AbsurdHitsDontSpoilTheGuildsSum) {
    // Two of these would overflow a signed sum, which is why the fight is repeated.
    constexpr std::int64_t Absurd = std::numeric_limits<std::int64_t>::max();
    for (int times = 0; times < 2; ++times) {
        auto start = ask<GS_LegionBoss_FightStart_Ack>(player, GS_LegionBoss_FightStart_Req{});
        BattleResult result = resultOf(start.BattleInfo, EBattleResult::Fail);
        result.Enemy = {{.HeroId = start.BattleInfo.Enemy[0].HeroList[0].HeroId, .Behit = Absurd}};
        const std::int64_t before = guild().LegionBossInfo.HurtCount;
        ask<GS_LegionBoss_FightResult_Ack>(
            player, GS_LegionBoss_FightResult_Req{start.BossId, {}, Absurd, signedResult(result, start.BattleInfo)});
        // Growth is required both times: a sum that wrapped round would fall, and one already
        // stopped at the maximum could not rise in the second round.
        EXPECT_GT(guild().LegionBossInfo.HurtCount, before);
    }
}

TEST_F(GuildRules, WhoIsExpelledDuringABossFightStillGetsItsAwards) {
    auto start = ask<GS_LegionBoss_FightStart_Ack>(player, GS_LegionBoss_FightStart_Req{});
    // An amount that the guild's list already holds serves as a plausible damage. Claim and battle
    // result must both name it, as only proven damage counts.
    const std::int64_t hurt = guild().LegionBossInfo.HurtList.front().Hurt;
    BattleResult result = resultOf(start.BattleInfo, EBattleResult::Fail);
    result.Enemy = {{.HeroId = start.BattleInfo.Enemy[0].HeroList[0].HeroId, .Behit = hurt}};
    dismiss(guild(), player);
    auto end = ask<GS_LegionBoss_FightResult_Ack>(
        player, GS_LegionBoss_FightResult_Req{start.BossId, {}, hurt, signedResult(result, start.BattleInfo)});
    EXPECT_TRUE(end.AwardList);
}

TEST_F(GuildRules, RollsGetDearerUntilTheyRunOut) {
    std::vector<std::int64_t> paid;
    auto diamonds = [&] { return player.count(EResourceType::Money, EMoneyType::Diamond); };
    // The condition itself makes the roll, and a refusal ends the loop. The balance is read again
    // only after the round's award is taken, so the award can't distort the next price. Two rolls
    // are free, then the price climbs by 5 from 10 and stays at 20: 65 diamonds for six.
    for (auto before = diamonds(); !refusal(player, GS_LegionAux_Rolling_Req{}); before = diamonds()) {
        paid.push_back(before - diamonds());
        ask<GS_LegionAux_RollingEnd_Ack>(player, GS_LegionAux_RollingEnd_Req{});
    }
    EXPECT_EQ(paid, (std::vector<std::int64_t>{0, 0, 10, 15, 20, 20}));
    // The refused roll opened no new round, so there is nothing left to end.
    EXPECT_EQ(refusal(player, GS_LegionAux_RollingEnd_Req{}), EErrorCode::AwardTaken);
}
