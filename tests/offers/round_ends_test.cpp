// What a player has earned and not claimed when a round ends comes by mail: exactly what claiming would have given.
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/legion_tables.h"
#include "protocol/activity_messages.h"
#include "protocol/bloody.h"
#include "protocol/event_games.h"
#include "protocol/event_messages.h"
#include "protocol/fusion.h"
#include "protocol/legion_messages.h"
#include "protocol/mail.h"
#include "protocol/mine.h"
#include "protocol/mirage.h"
#include "protocol/novice_task.h"
#include "protocol/overlord.h"
#include "protocol/season_shop.h"
#include "protocol/task_lists.h"
#include "protocol/vip_messages.h"
#include "server/common/calendar.h"
#include "server/common/goods.h"
#include "server/common/tasks.h"
#include "server/social/grade_season.h"
#include "server/tables/offer_calendar.h"
#include "tests/server/ask.h"

using State = ECommonState;

namespace {
// One way to earn something that a round's end could take away. "earn" puts the player's record
// into the state where an award is due; "claim" sends the requests that would fetch it and returns
// what they gave. The test below plays each round twice, with and without claiming, lets time pass
// and compares the totals. "what" only names the round in a failure.
struct Round {
    const char* what;
    std::function<void(Player&)> earn;
    std::function<AwardList(Player&)> claim;
};
}

// An answer without awards counts as an empty list, which the test then reports as a claim that
// gave nothing.
template <class Ack, class Req>
static AwardList claimed(Player& player, const Req& request) {
    return ask<Ack>(player, request).AwardList.value_or(AwardList{});
}
// Takes a pointer to one of the event lists in OperateInfo and returns its first event by
// reference, so "earn" can change the record itself. The list must not be empty.
template <class Kind>
static Kind& first(Player& player, EventList<Kind> list) {
    return (player[g_GameData::OperateInfo].*list).front();
}
// Marks the first target as reached but not yet claimed. The list needs at least one entry.
static void reach(std::vector<OperateTarget>& targets) { targets[0].State = State::YES; }

using Sum = std::map<std::pair<int, int>, std::int64_t>;
// Adds up by type and id, so neither the order nor the split over several mails matters: 3 and 4
// of the same item count as 7.
static void add(Sum& sum, const AwardList& awards) {
    for (auto& award : awards) sum[{award.Type, award.Id}] += award.Count;
}

// Entries don't depend on their order, because each one gets a new clock and a new player for both
// runs.
static const Round rounds[] = {
    {"the overlord's track, bought",
     [](Player& player) {
         auto& track = player[g_GameData::OverlordInfo];
         track.BaseInfo.Active = 1;
         // The request below names level 40 to claim everything up to it, on both lines since the
         // track is active.
         track.LevelInfo.Level = 40;
     },
     [](Player& player) { return claimed<GS_Overlord_LevelAward_Ack>(player, GS_Overlord_LevelAward_Req{40}); }},
    {"the festival's pass",
     [](Player& player) {
         auto& event = first(player, &OperateInfo::HolidayTaskList);
         event.ActiveState = 1;
         event.Level = 9;
     },
     [](Player& player) {
         // Requests name the event by its id, which is read from the same player's record at the
         // time of claiming.
         const GivenId id = first(player, &OperateInfo::HolidayTaskList).BaseInfo.UUID;
         return claimed<GS_Operate_HolidayTaskLevelAward_Ack>(player, GS_Operate_HolidayTaskLevelAward_Req{id, 9});
     }},
    {"topping up", [](Player& player) { reach(first(player, &OperateInfo::RechargeSumList).TargetList); },
     [](Player& player) {
         const GivenId id = first(player, &OperateInfo::RechargeSumList).BaseInfo.UUID;
         return claimed<GS_Operate_RechargeSum_Ack>(player, GS_Operate_RechargeSum_Req{id, 1});
     }},
    {"today's spending", [](Player& player) { reach(first(player, &OperateInfo::ConsumDailySumList).TargetList); },
     [](Player& player) {
         const GivenId id = first(player, &OperateInfo::ConsumDailySumList).BaseInfo.UUID;
         return claimed<GS_Operate_ConsumDailySum_Ack>(player, GS_Operate_ConsumDailySum_Req{id, 1});
     }},
    {"the merge board",
     [](Player& player) { reach(player[g_GameData::OperateInfo].FusionInfo->FusionBase.TargetList); },
     [](Player& player) {
         auto& targets = player[g_GameData::OperateInfo].FusionInfo->FusionBase.TargetList;
         // This board asks for a target by its value, where other events use the number 1 for the
         // first.
         return claimed<GS_Operate_FusionAward_Ack>(player, GS_Operate_FusionAward_Req{targets[0].Target});
     }},
    {"the lanterns",
     [](Player& player) { first(player, &OperateInfo::PrayLanternList).TargetList[0].State = State::YES; },
     [](Player& player) {
         const GivenId id = first(player, &OperateInfo::PrayLanternList).BaseInfo.UUID;
         return claimed<GS_Operate_PrayLanternTarget_Ack>(player, GS_Operate_PrayLanternTarget_Req{id, 1});
     }},
    {"the gift chain", [](Player& player) { first(player, &OperateInfo::InfiniteGiftList).BuyCount = 0; },
     [](Player& player) {
         const GivenId id = first(player, &OperateInfo::InfiniteGiftList).BaseInfo.UUID;
         return claimed<GS_Operate_InfiniteGiftAward_Ack>(player, GS_Operate_InfiniteGiftAward_Req{id, 1});
     }},
    {"coins in the claw machine",
     [](Player& player) { first(player, &OperateInfo::LimitTimeCatcherList).CoinCount = 7; },
     [](Player& player) {
         // There is no request for this: the coins are what the mail should bring. They are
         // removed here, or the mail of the claiming run would add another 7 to the 7 returned.
         first(player, &OperateInfo::LimitTimeCatcherList).CoinCount = 0;
         return AwardList{{EResourceType::Money, EMoneyType::CatcherCoin, 7}};
     }},
    {"the grade race's targets", [](Player& player) { setGrade(raceOf(player), 14); },
     [](Player& player) { return claimed<GS_GradeRace_TargetAward_Ack>(player, GS_GradeRace_TargetAward_Req{}); }},
    {"the grade of last season", [](Player& player) { countFight(player, true); },
     [](Player& player) { return claimed<GS_GradeRace_SeasonInit_Ack>(player, GS_GradeRace_SeasonInit_Req{}); }},
    {"a level of the contest", [](Player& player) { player[g_GameData::BloodyBaseInfo].PassLevelId = 4; },
     [](Player& player) { return claimed<GS_Bloody_PassLevelAward_Ack>(player, GS_Bloody_PassLevelAward_Req{4}); }},
    {"a layer of the mirage", [](Player& player) { player[g_GameData::MirageBaseInfo].Layer = 3; },
     [](Player& player) { return claimed<GS_Mirage_LayerAward_Ack>(player, GS_Mirage_LayerAward_Req{2}); }},
    {"the mine", [](Player& player) { player[g_GameData::EndlessMineBaseInfo].TargetList[0].State = State::YES; },
     [](Player& player) { return claimed<GS_EndlessMine_TargetAward_Ack>(player, GS_EndlessMine_TargetAward_Req{1}); }},
    {"a super card", [](Player& player) { deliver(player, qnVipShopTable[kActivityBase->superCard.goodsId]); },
     [](Player& player) { return claimed<GS_Activity_SuperCardAward_Ack>(player, GS_Activity_SuperCardAward_Req{}); }},
    {"a card's days",
     [](Player& player) {
         deliver(player, qnVipShopTable[kVipBaseTable->vipCard.week.goodsId]);
         // Without this, the purchase's own gift would stand among the changes of the next answer,
         // though only the days are claimed.
         player.forgetChange();  // what it gives right away
     },
     [](Player& player) {
         const int card = kVipBaseTable->vipCard.week.goodsId;
         return claimed<GS_VipShop_CardDailyAward_Ack>(player, GS_VipShop_CardDailyAward_Req{card});
     }},
    {"the guild's donations", [](Player& player) { player[g_GameData::LegionInfo].Donate.WeekDonate = 100'000; },
     [](Player& player) {
         // Asks for the first target of the table; a donation of 100,000 is meant to reach it.
         // Whatever else it reaches arrives by mail in both runs.
         const int target = qnLegionDonateTargetTable.begin()->target;
         return claimed<GS_LegionAux_DonateTarget_Ack>(player, GS_LegionAux_DonateTarget_Req{target});
     }},
    {"a new player's weeks", [](Player&) {},
     [](Player& player) {
         // Two claims make up this award, one box and one task, so their lists are joined. Nothing
         // is earned above because the test's player already has both waiting.
         AwardList awards = claimed<GS_NoviceTask7_TargetAward_Ack>(player, GS_NoviceTask7_TargetAward_Req{160});
         std::ranges::copy(claimed<GS_NoviceTask7_Award_Ack>(player, GS_NoviceTask7_Award_Req{301}),
                           std::back_inserter(awards));
         return awards;
     }},
    {"the month's gift", [](Player&) {},
     [](Player& player) { return claimed<GS_Season_MonthAward_Ack>(player, GS_Season_MonthAward_Req{}); }},
    {"the month's tasks", [](Player& player) { player[g_GameData::MonthTaskInfo].TaskTarget.Active = 100; },
     [](Player& player) { return claimed<GS_MonthTask_TargetAward_Ack>(player, GS_MonthTask_TargetAward_Req{100}); }},
    {"what the month's tasks lead to",
     [](Player& player) {
         did(player, ETaskType::Bar, 150);
         // Lets the server take in what was done before anything is claimed.
         passTime(player);
     },
     [](Player& player) {
         // The tasks of one type come one after another, so the second can only be claimed after
         // the first. Together they give the 100 points the target needs. Their own answers are
         // dropped, and only the target's award is returned.
         for (int step = 0; step < 2; ++step)
             ask<GS_MonthTask_Award_Ack>(player, GS_MonthTask_Award_Req{ETaskType::Bar});
         return claimed<GS_MonthTask_TargetAward_Ack>(player, GS_MonthTask_TargetAward_Req{100});
     }},
    {"what the festival's tasks lead to",
     [](Player& player) {
         did(player, ETaskType::CostDiamond, 1000);
         passTime(player);
     },
     [](Player& player) {
         const GivenId id = first(player, &OperateInfo::HolidayTaskList).BaseInfo.UUID;
         // The task has to be claimed first: its points lift the pass to the level claimed next.
         // In the run without claims, the mail must follow the same chain by itself.
         ask<GS_Operate_HolidayTaskTaskAward_Ack>(player, GS_Operate_HolidayTaskTaskAward_Req{id, 25});
         return claimed<GS_Operate_HolidayTaskLevelAward_Ack>(player, GS_Operate_HolidayTaskLevelAward_Req{id, 4});
     }},
    {"the season's challenge",
     [](Player& player) {
         did(player, ETaskType::SeasonBar, 10);
         passTime(player);
     },
     [](Player& player) {
         return claimed<GS_SeasonChallengeTask_Award_Ack>(player, GS_SeasonChallengeTask_Award_Req{101});
     }},
};

TEST(RoundEnds, WhatWasNotClaimedComesByMail) {
    for (const Round& round : rounds) {
        Sum due, mailed;
        // The first run claims nothing and fills "mailed". The second claims first and fills "due"
        // with the claims and with the mails that still come. Both must end up equal.
        for (bool claims : {false, true}) {
            // Made anew in each run, and before the player, so neither time nor records carry
            // over.
            TestClock clock;
            TestPlayer player(Rich);
            round.earn(player);
            if (claims) add(due, round.claim(player));
            // Holds in both runs: "due" is still empty in the first and must not be in the second.
            // Otherwise a claim that gives nothing would let two empty sums pass as equal.
            EXPECT_EQ(claims, !due.empty()) << round.what;
            // Long enough for the rounds in the table to end.
            clock.advance(9 * Week);
            // Such a question may renew a record whose round is over. It must not drop the awards
            // that are still owed, so these requests are served before the player enters.
            for (auto& [id, rule] : allRules())  // questions sent just as the rounds ended
                if (rule.request().name.ends_with("_Data_Req")) serveRequest(player, id, Json::map());
            enterGame(player);
            for (auto& mail : player.read(g_GameData::MailList)) {
                // In the claiming run the mails count as due as well, since a claim may cover only
                // a part of what was earned.
                add(claims ? due : mailed, mail.AwardList);
                EXPECT_LE(mail.AwardList.size(), 6u) << "a mail shows no more";
            }
        }
        EXPECT_EQ(mailed, due) << round.what;
    }
}

TEST(RoundEnds, ANewPlayerGetsNoMailForTheSecondWeekIfTheyNeverSawIt) {
    TestClock clock;
    TestPlayer player;
    player[g_GameData::RoleBaseInfo].Level = 60;                              // fulfils tasks of both weeks
    // The start of today plus six and a half days, less the present time, is the distance to
    // travel. The player thus enters while the first week still runs.
    clock.advance(double(today().start + 6 * Day + Day / 2 - serverTime()));  // noon on the seventh day
    enterGame(player);
    // The second week begins and ends while the player is away.
    clock.advance(3 * Week);
    enterGame(player);
    // Shows that the first week was settled at all, so that the zero for the second means "never
    // seen" and not "nothing was counted".
    EXPECT_GT(player.read(g_GameData::NoviceTask7Info).TaskTarget.Score, 0);
    EXPECT_EQ(player.read(g_GameData::NoviceTask14Info).TaskTarget.Score, 0);
}
