// A battle in the client: start, pause and speed, and how its result gets to the server.
#include "engine/base/settings.h"
#include "game/battle/system/reporter.h"
#include "game/battle/system/result_routes.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/time_handler.h"
#include "game/entry/login/login.h"
#include "protocol/tamper.h"
#include "server/common/battles.h"
#include "tests/battle/rules/teams.h"
#include "tests/game.h"

// A minimal mode.
namespace {
// Drill is the combat type by which the client finds the result route; DrillFunction is the type
// under which the server opens the battle and takes its result.
constexpr int Drill = 99, DrillFunction = 999, DrillPay = 77;

struct GS_Drill_FightStart_Req {
    FIELDS(GS_Drill_FightStart_Req)
};
struct GS_Drill_FightStart_Ack : BattleReady {
    int Floor = 0;
    FIELDS_OF(BattleReady, GS_Drill_FightStart_Ack, Floor)
};
struct GS_Drill_FightResult_Req {
    int Floor = 0;
    ::BattleResult BattleResult;
    FIELDS(GS_Drill_FightResult_Req, Floor, BattleResult)
};
struct GS_Drill_FightResult_Ack : BattleBalance {
    FIELDS_OF(BattleBalance, GS_Drill_FightResult_Ack)
};

EVENT(Event_Drill_FightResult_Ack)
int g_windows = 0, g_paid = 0;
}

SERVE(GS_Drill_FightStart) {
    // The same team comes three times, so the battle has three waves and a full victory is Win3.
    BattleTeam wave = enemyTeam({.lv = 1, .diff = 1, .p = {11192}});
    ack.BattleInfo = openBattle(player, {.type = DrillFunction, .enemy = {wave, wave, wave}});
    ack.Floor = 3;
}
SERVE_RESULT(GS_Drill_FightResult, DrillFunction) {
    // Floor 3 was given out at the start and must come back with the result. The count rises by
    // one for each victory handled, which shows whether a repeated request was paid twice.
    g_paid += req.Floor == 3 && battle.won();
    player.give({{EResourceType::Money, EMoneyType::Gold, DrillPay}});
}
ON_ACK(GS_Drill_FightStart, [](auto& ack) { enterBattle(ack, Drill); })
ON_ACK(GS_Drill_FightResult, changeQuietly, balance, Event_Drill_FightResult_Ack)
static const ResultRoute route(
    {Drill}, Event_Drill_FightResult_Ack, [] { ++g_windows; },
    [](const GS_Drill_FightStart_Ack& start, const BattleResult& result) {
        // The start's answer is still at hand when the battle ends, and the floor is taken from
        // it.
        return GS_Drill_FightResult_Req{start.Floor, result};
    });

namespace {
struct CombatSystem : testing::Test {
    CombatSystem() { g_windows = g_paid = 0; }
    // Tests replace the road by lambdas that refer to their own local variables, so it must be put
    // back before those are called again.
    ~CombatSystem() override { g_gameRoad = road; }
    Game game{{.start = Start::InGame}};
    // Declared after the game, so it copies the road as it is once the game is running.
    std::function<void(Request)> road = g_gameRoad;

    void startDrill() {
        send(GS_Drill_FightStart_Req{});
        ASSERT_TRUE(game.until([] { return g_CombatSystem->isFighting(); }));
    }
    // Starts a battle directly from a record, without asking the server for one.
    void start(BattleInfo info, int type) {
        BattleReady ready;
        ready.BattleInfo = std::move(info);
        g_CombatSystem->startBattle(ready, type);
    }
    bool untilTheEnd() {
        return game.until([] { return g_CombatSystem->battle().isFinished(); }, 120);
    }
};
}

// Missiles take time to arrive, which gives the test of pausing a moment with something in flight.
static BattleInfo shootout() {
    auto archer = [](int slot) { return plain(slot, {{EAttrType::HP, 2500}}, {SkillId_MissileAttack}); };
    return record({archer(1), archer(5)}, {archer(2)});
}

TEST_F(CombatSystem, ThreeWavesAreFoughtAndPaidOnceAndTheWindowWaitsTwoSeconds) {
    startDrill();
    g_CombatSystem->setSpeed(2);
    EXPECT_EQ(g_GameStateMachine->getTimeScale(), 2);
    ASSERT_TRUE(untilTheEnd());
    // The chosen speed applies to the fight alone; at its end time runs normally again.
    EXPECT_EQ(g_GameStateMachine->getTimeScale(), 1);
    ASSERT_TRUE(game.until([] { return g_CombatSystem->combatData.balanceAckData.has_value(); }));
    // The server's answer is already here, but the window is held back for two seconds after the
    // battle.
    EXPECT_EQ(g_windows, 0);
    game.run(2.1);
    EXPECT_EQ(g_windows, 1);
    auto& data = g_CombatSystem->combatData;
    EXPECT_EQ(std::tuple(data.result, data.awardList.at(0).Count, g_CombatSystem->battle().right.curSection),
              std::tuple(EBattleResult::Win3, DrillPay, 3));

    // Neither the end of the talk nor further waiting may send the result again, so the payment
    // count stays at one.
    g_CombatSystem->talkOver();
    game.run(10);
    EXPECT_EQ(g_paid, 1);
    g_CombatSystem->finish();
    EXPECT_FALSE(g_isFighting());
}

TEST_F(CombatSystem, AnUnansweredResultIsSentFourTimesAlikeAndAgainForWhoStays) {
    startDrill();
    g_CombatSystem->setSpeed(3);
    std::vector<std::string> sent;
    // Swallows the results and lets everything else through, so the client behaves as if the
    // server never answered.
    g_gameRoad = [&](Request request) {
        if (request.name != "GS_Drill_FightResult_Req") return road(std::move(request));
        sent.push_back(request.text);
    };
    ASSERT_TRUE(untilTheEnd());
    game.run(31);
    // Repeated requests must match to the letter, so that the server can recognise them as the
    // same result.
    EXPECT_EQ(sent, std::vector(4, sent.at(0)));
    EXPECT_TRUE(fromJson<Json>(sent[0])["BattleResult"]["Self"][0].isList());
    auto& codes = g_CombatReporter->tempData->reports;
    // Repeating the request must not write the victory into the log again.
    EXPECT_EQ(std::ranges::count_if(codes, [](auto& code) { return code[0].whole() == REPORT_TYPE_WINLEFT; }), 1);

    game.run(2);
    EXPECT_EQ(game.text("text"), getStringTable(10800));
    // Closing the question means staying, and the client starts sending again: four requests
    // before it and three after it make seven.
    game.tap("close");
    game.run(33);  // the question comes again
    EXPECT_EQ(std::pair(sent.size(), g_windows), std::pair(std::size_t(7), 0));
    game.tap("confirm");
    game.run(1);
    EXPECT_FALSE(g_CombatSystem->isFighting());
}

TEST_F(CombatSystem, APauseInMidFlightAndAnotherSpeedChangeNothing) {
    start(shootout(), COMBAT_TYPE_FRIEND);
    const Battle& battle = g_CombatSystem->battle();
    ASSERT_TRUE(game.until([&] { return !battle.flights.empty(); }));
    int first = 0, second = 0, now = battle.now();
    // The addresses serve as names for two independent reasons to pause. The battle stands still
    // until both have been taken back.
    g_CombatSystem->pause(&first);
    g_CombatSystem->pause(&second);
    g_CombatSystem->resume(&first);
    game.run(30);
    EXPECT_EQ(battle.now(), now);
    g_CombatSystem->resume(&second);
    g_CombatSystem->setSpeed(3);
    g_gameRoad = [](Request) {};
    ASSERT_TRUE(untilTheEnd());
    // The same record and setup, calculated without pauses or a change of speed, must lead to the
    // same checksum.
    EXPECT_EQ(battle.checksum(), checksumOf({shootout(), battle.setup}));
}

TEST_F(CombatSystem, StartsByThePlayersSettingsAndTheRecordsEnd) {
    std::string speedKey = g_Login->account + "_combatspeed";
    auto& role = g_GameData::RoleBaseInfo.edit();
    // A stored 3 needs a high enough level and falls back to 1 without it, while 2 is open even at
    // level 1. Values that are no speed, such as 4 or nothing, count as 1.
    for (auto [stored, level, speed] :
         {std::tuple{"3", 200, 3}, {"3", 1, 1}, {"2", 1, 2}, {"4", 200, 1}, {"", 200, 1}}) {
        qnGameCore::setConfigValue(speedKey, stored);
        role.Level = level;
        role.VipLevel = 0;
        EXPECT_EQ(g_CombatSystem->get1x2xSpeed(), speed) << stored;
    }
    // The record's end limits the battle only if it is far enough ahead: 62 seconds are taken
    // over, while 59 or a time already past give the usual 600.
    for (auto [ahead, limit] : {std::pair{59, 600}, {62, 62}, {-5, 600}}) {
        BattleInfo info = shootout();
        info.EndTm = std::int64_t(g_Self::kTimeHandler->getServerTime()) + ahead;
        start(info, COMBAT_TYPE_ARENA);
        EXPECT_NEAR(g_CombatSystem->driver().getCountdown(), limit, 1);
    }
    // These two still refer to the arena battle started last in the loop.
    EXPECT_TRUE(g_CombatSystem->isAutoCombat());
    EXPECT_FALSE(g_CombatSystem->canPause());
    start(shootout(), COMBAT_TYPE_PATA);
    EXPECT_FALSE(g_CombatSystem->isAutoCombat());
    EXPECT_TRUE(g_CombatSystem->canPause());
}

TEST_F(CombatSystem, AHeroChangedFromOutsideEndsTheBattleWithoutAResult) {
    startDrill();
    // The change bypasses the battle's own rules. It has to be noticed within a tenth of a second,
    // and no result may be paid.
    g_CombatSystem->battle().left.heros[0]->baseMaxHp *= 100;
    game.run(0.1);
    EXPECT_FALSE(g_isFighting());
    EXPECT_EQ(g_paid, 0);
}

TEST_F(CombatSystem, ARecordChangedOnItsWayIsReportedAndNotFought) {
    startDrill();
    BattleInfo info = g_CombatSystem->battle().info;
    // One wave is missing now, while the rest of the record is as the server made it.
    info.Enemy.pop_back();
    std::vector<int> reported;
    // Keeps the types of the reports and drops every other request.
    g_gameRoad = [&](Request request) {
        if (request.name != "GS_Game_ReportZuobi_Req") return;
        reported.push_back(fromJson<GS_Game_ReportZuobi_Req>(request.text).Type);
    };
    start(info, Drill);
    game.run(0.1);
    EXPECT_FALSE(g_isFighting());
    EXPECT_EQ(reported, std::vector{EZuobiType::FightSign});
}
