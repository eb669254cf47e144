// The server counts everything that any list of tasks asks for.
#include "protocol/arena.h"
#include "protocol/bar.h"
#include "protocol/exchange.h"
#include "protocol/expedition.h"
#include "protocol/force_fights.h"
#include "protocol/friends.h"
#include "protocol/homeland_wild.h"
#include "protocol/legion_messages.h"
#include "protocol/season_draw.h"
#include "protocol/shop.h"
#include "protocol/tower.h"
#include "protocol/trial.h"
#include "protocol/world.h"
#include "protocol/world_boss.h"
#include "server/common/calendar.h"
#include "server/common/tasks.h"
#include "server/homeland/land.h"
#include "server/modes/campaign.h"
#include "tests/offers/task_types.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

using Task = ETaskType;

// Sends a request that has to succeed; on a refusal the test names the message, since many deeds
// share this line.
template <class Req>
static void get(Player& player, const Req& request) {
    EXPECT_EQ(refusal(player, request), 0) << msgName<Req>();
}

// Plays a whole fight: starts it, takes the battle out of the server's answer, makes a result with
// all stars for that very battle and hands it in.
template <class Result>
static void win(Player& player, const auto& start) {
    Result result;
    // The answer is read as plain JSON, so one function serves every kind of fight whose answer
    // has a "BattleInfo".
    const Json started = fromJson<Json>(served(player, start).text);
    BattleInfo battle;
    readJson(battle, started["BattleInfo"]);
    result.BattleResult = resultOf(battle, AllStars);
    get(player, result);
}

namespace {
// One action and the kinds of tasks it has to raise. The action is a plain function pointer, so a
// lambda used here can't capture anything.
struct Deed {
    std::vector<int> tasks;
    void (*play)(Player&);
};
}

static void sweepATrialBoss(Player& player) {
    // The other bosses are refused, so the requests go through "served", which lets a refusal
    // pass. If none succeeded, the count would not rise and the test would fail there.
    for (int boss : {1, 2, 3}) served(player, GS_TrialBoss_SaoDang_Req{boss, 1});  // only one of them is there today
}

static void fightWorldBoss(Player& player) {
    win<GS_WorldBoss_FightResult_Req>(player, GS_WorldBoss_FightStart_Req{player.read(g_GameData::WorldBossInfo).Bid});
}

// Turns the first event of the wild into one that has just ended, with a hero sent out, so that it
// can be completed without waiting.
static void fetchAScout(Player& player) {
    constexpr int Gladiator = 1092;
    auto& event = openLand(player).WildEvent.EventList.at(0);
    event.HeroTid = Gladiator;
    event.EndTm = serverTime() - 1;
    served(player, GS_HomelandWild_EventComplete_Req{event.NodeId});
}

// clang-format off
static const Deed deeds[] = {
    {{Task::Bar},                       [](Player& p) { get(p, GS_Bar_Draw_Req{}); }},
    {{Task::Bar, Task::BarLimit},       [](Player& p) { get(p, GS_Bar_Draw_Req{EBarType::Special}); }},
    {{Task::Bar, Task::SeasonBar},      [](Player& p) { get(p, GS_Season_HeroDraw_Req{}); }},
    {{Task::Shop},                      [](Player& p) { get(p, GS_Shop_Buy_Req{EShopType::Shop1, 1}); }},
    {{Task::ExchangeGold},              [](Player& p) { get(p, GS_Exchange_Money_Req{EMoneyType::Gold}); }},
    {{Task::ExchangeTili, Task::CostDiamond}, [](Player& p) { get(p, GS_Exchange_Money_Req{EMoneyType::Tili}); }},
    {{Task::VipExp},                    [](Player& p) { p.give(EResourceType::Money, EMoneyType::VipExp, 10); }},
    {{Task::ForceFight, Task::CostTili}, [](Player& p) { get(p, GS_Force_SaoDang_Req{2009}); }},
    {{Task::ForceElite, Task::CostTili}, [](Player& p) { get(p, GS_ForceElite_SaoDang_Req{1001}); }},
    {{Task::Pata},                      [](Player& p) { get(p, GS_Pata_SaoDang_Req{}); }},
    {{Task::Trial},                     [](Player& p) { get(p, GS_Trial_SaoDang_Req{ETrialType::RoundKill}); }},
    {{Task::TrialBoss},                 sweepATrialBoss},
    {{Task::Arena},                     [](Player& p) { get(p, GS_Arena_SaoDang_Req{}); }},
    {{Task::Bgz},                       [](Player& p) { win<GS_Bgz_FightResult_Req>(p, GS_Bgz_FightStart_Req{1}); }},
    {{Task::WorldBoss},                 fightWorldBoss},
    {{Task::WorldFight, Task::WorldDungeon},
     [](Player& p) { win<GS_WorldDungeon_FightResult_Req>(p, GS_WorldDungeon_FightStart_Req{}); }},
    {{Task::WorldDungeon},              [](Player& p) { get(p, GS_World_FastGain_Req{}); }},
    {{Task::FriendGift},                [](Player& p) { get(p, GS_Friends_ActionAll_Req{}); }},
    {{Task::LegionDonate},              [](Player& p) { get(p, GS_LegionAux_Donate_Req{EMoneyType::Gold}); }},
    {{Task::LegionBoss},
     [](Player& p) { win<GS_LegionBoss_FightResult_Req>(p, GS_LegionBoss_FightStart_Req{}); }},
    {{Task::HomelandWildEventCount},    fetchAScout},
};
// clang-format on

static std::int64_t reachOf(const Player& player, int type, int n, int m) {
    // Starts from an empty task each time, so the result depends on the player's records alone and
    // not on an earlier reading.
    TaskInfo task;
    updateTask(player, task, type, n, m);
    return task.Reach;
}

TEST(TaskDeeds, EachRaisesTheTasksThatAskForIt) {
    // A target far beyond any count here, so that no task is already fulfilled before its deed.
    constexpr int Many = 1'000'000'000;
    TestClock clock;
    TestPlayer player(Rich);
    openLand(player);
    // All deeds are done by the same player, one after the other, and an earlier one may have
    // raised the same task. Each count is therefore read right before its deed and has to grow by
    // it: a draw at the bar raises "Bar" in three rows.
    for (auto& [tasks, play] : deeds) {
        std::map<int, std::int64_t> before;
        for (int type : tasks) before[type] = reachOf(player, type, Many, 0);
        play(player);
        for (int type : tasks) EXPECT_GT(reachOf(player, type, Many, 0), before[type]) << getTaskDesc(type, 2);
    }
}

// All other tasks ask what the player is or has. The rich player has something of everything.
TEST(TaskDeeds, EveryTaskOfEveryListIsADeedOrIsMeasured) {
    TestClock clock;
    TestPlayer player(Rich);
    openLand(player);
    std::set<int> moving;
    // Kinds of tasks proven by a deed need no progress of their own here.
    for (auto& deed : deeds) moving.insert(deed.tasks.begin(), deed.tasks.end());
    // A kind may stand in the lists several times with different numbers. Progress in one of them
    // is enough, so all are gathered first and judged in a second pass.
    for (auto [type, n, m] : tasksOfAllLists())
        if (reachOf(player, type, n, m) > 0) moving.insert(type);
    for (auto [type, n, m] : tasksOfAllLists()) EXPECT_TRUE(moving.contains(type)) << getTaskDesc(type, n, m);
}
