// What the player can claim: awards, mail, gifts of friends and boxes.
#include "game/common/tables/event_tables.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/tables/season_tables.h"
#include "game/common/tables/task_tables.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/activity_messages.h"
#include "protocol/bag.h"
#include "protocol/compose.h"
#include "protocol/event_messages.h"
#include "protocol/force_fights.h"
#include "protocol/friends.h"
#include "protocol/function.h"
#include "protocol/handbook.h"
#include "protocol/mail.h"
#include "protocol/novice_task.h"
#include "protocol/overlord.h"
#include "protocol/rank.h"
#include "protocol/season_shop.h"
#include "protocol/task_lists.h"
#include "protocol/vip_messages.h"
#include "tests/whole/diligent.h"

// Asks without checking first what is due. A refusal costs no time, since serves() deducts seconds
// only for a request that was served, so hopeless requests in these loops do no harm to the
// budget.
void Diligent::claim() {
    may(GS_Mail_GetAllAward_Req{});
    may(GS_Activity_Sign_Req{});
    may(GS_Activity_SignTargetAward_Req{});
    may(GS_Activity_NoviceLogin_Req{});
    may(GS_Activity_TiliBankAwardAll_Req{});
    may(GS_Season_MonthAward_Req{});
    for (auto& row : qnFunctionUnlockTable)
        if (!row.awardList.empty()) may(GS_Func_UnlockAward_Req{row.id});
    // The request names no target, so the same one is sent until the server refuses it, at most
    // 100 times.
    repeat(GS_Force_TargetAward_Req{});
    for (auto& chapter : qnForceEliteTable) may(GS_ForceElite_LevelAward_Req{chapter.id});
    // Level 0 is included: a player of level 2 asks for 0, 1 and 2.
    for (int vip = 0; vip <= read(g_GameData::RoleBaseInfo).VipLevel; ++vip) {
        may(GS_Vip_DailyAward_Req{vip});
        may(GS_Vip_LevelPack_Req{vip});
    }
    // Loops over a copy, because requests act on the player's data while the loop runs.
    for (auto& hero : std::vector(read(g_GameData::HeroList)))
        may(GS_Handbook_HeroActivate_Req{hero->HeroBaseInfo.TemplateId});
    for (auto& target : tzHandbookTable) may(GS_Handbook_HeroTarget_Req{target.heroCount});
    for (int type = 1; type <= 6; ++type) may(GS_Rank_Award_Req{type});
    may(GS_Operate_RechargeGiftFree_Req{});
    may(GS_Activity_DepositDailyAward_Req{});
    may(GS_VipShop_CardDailyAward_Req{kVipBaseTable->vipCard.month.goodsId});
    claimTasks();
    claimEvents();
    makeFriends();
}

void Diligent::claimTasks() {
    // Returns the list by value, so that an award which changes the player's tasks can't disturb
    // the loop that asked for it.
    auto tasks = [](const auto& info) { return std::vector(info.TaskList); };
    for (auto& task : tasks(read(g_GameData::NoviceTask7Info))) may(GS_NoviceTask7_Award_Req{task.TaskId});
    for (auto& task : tasks(read(g_GameData::NoviceTask14Info))) may(GS_NoviceTask14_Award_Req{task.TaskId});
    for (auto& target : qnNoviceTask7TargetTable) may(GS_NoviceTask7_TargetAward_Req{target.score});
    for (auto& target : qnNoviceTask14TargetTable) may(GS_NoviceTask14_TargetAward_Req{target.score});
    for (auto& task : tasks(read(g_GameData::DailyTaskInfo))) may(GS_DailyTask_Award_Req{task.TaskType});
    for (auto& target : qnDailyTaskTargetTable) may(GS_DailyTask_TargetAward_Req{target.active});
    // Unlike a daily task, a type is asked for here until the server refuses, so several finished
    // steps of it can be claimed in one visit.
    for (auto& task : tasks(read(g_GameData::MonthTaskInfo))) repeat(GS_MonthTask_Award_Req{task.TaskType});
    for (auto& target : qnMonthTaskTargetTable) may(GS_MonthTask_TargetAward_Req{target.active});
    for (auto& task : tasks(read(g_GameData::SeasonNewerTaskInfo))) may(GS_SeasonNewerTask_Award_Req{task.TaskType});
    for (auto& target : qnSeasonNewerTaskTargetTable) may(GS_SeasonNewerTask_TargetAward_Req{target.active});
    for (auto& task : tasks(read(g_GameData::MijiTaskInfo))) repeat(GS_MijiTask_Award_Req{task.TaskType});
    // Each served upgrade starts another pass, which reads the tasks afresh and so finds those of
    // the new rank. The loop ends when the upgrade is refused or the time is up. A missing
    // UpgradeTask counts as an empty list, and the upgrade is still tried.
    do
        for (auto& task : std::vector(read(g_GameData::PeerageInfo).UpgradeTask.value_or(std::vector<TaskInfo>{})))
            may(GS_Peerage_UpgradeTask_Req{task.TaskType});
    while (may(GS_Peerage_Upgrade_Req{}));
}

void Diligent::claimEvents() {
    constexpr int Caesar = 1001;
    may(GS_Overlord_ThemeSet_Req{Caesar});
    may(GS_Overlord_LevelAward_Req{read(g_GameData::OverlordInfo).LevelInfo.Level});
    for (auto& step : qnZhlLevelTable) may(GS_Zhanling_PassAward_Req{step.pass});
    // One copy serves all the loops below. It shows the events as they were before the first of
    // these claims; whether a target is reached is left to the server.
    const OperateInfo events = read(g_GameData::OperateInfo);
    // The first argument only tells the lambda which request to build; its value is not used. An
    // event with three targets leads to three requests, each with the event's UUID and the
    // target's own Index.
    auto targets = [&]<class Req>(Req, auto& list) {
        for (auto& event : list)
            for (auto& target : event.TargetList) may(Req{event.BaseInfo.UUID, target.Index});
    };
    targets(GS_Operate_LoginSum_Req{}, events.LoginSumList);
    targets(GS_Operate_ConsumDailySum_Req{}, events.ConsumDailySumList);
    targets(GS_Operate_ConsumSum_Req{}, events.ConsumSumList);
    targets(GS_Operate_BarDraw_Req{}, events.BarDrawList);
    targets(GS_Operate_CollectHero_Req{}, events.CollectHeroList);
    for (auto& event : events.DailyActiveList) may(GS_Operate_DailyActive_Req{event.BaseInfo.UUID});
}

void Diligent::makeFriends() {
    constexpr int FirstDays = 5;
    may(GS_Friends_ActionAll_Req{});
    // From day 6 on the player still sends the friends' common action above, but looks for no new
    // ones.
    if (day > FirstDays || !may(GS_Friends_Recommend_Req{})) return;
    GS_Friends_ApplyBatch_Req asked;
    // The answer has to be read before the next request, as every served one overwrites answer_.
    for (auto& stranger : fromJson<GS_Friends_Recommend_Ack>(answer_).RecommendList)
        asked.IdList.push_back(stranger.RoleBaseInfo.RoleId);
    may(asked);
    may(GS_Friends_ApplyPassAll_Req{});
}

void Diligent::openBoxes() {
    for (auto& stack : std::vector(read(*stacksOf(EResourceType::Box)))) {
        auto& box = qnBoxTable[stack.Id];
        // Of 250 boxes that don't unfold, 100 are opened now and the others are left for later
        // calls; of those that unfold, 10 at a time.
        int count = int(std::min<std::int64_t>(stack.Count, box.unfold ? 10 : 100));
        if (!count) continue;
        // These go one by one until the server refuses, so the count above doesn't limit them.
        if (box.type == EBoxType::ComposeBox) repeat(GS_Bag_ComposeBoxOpen_Req{box.id, 1});
        else if (box.type != EBoxType::SelectBox) may(GS_Bag_RandBoxOpen_Req{box.id, count});
        else may(GS_Bag_SelectBoxOpen_Req{box.id, {{1 + day * 7 % int(getRandBoxPool(box.box).size()), 1}}});
    }
}
