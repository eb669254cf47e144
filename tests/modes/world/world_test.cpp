// The world map, its dungeon, its gains and its resource nodes.
#include "game/battle/line_up/battle_modes.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/scene_tables.h"
#include "game/entry/tutorial/guide.h"
#include "server/common/calendar.h"
#include "server/common/tasks.h"
#include "tests/modes/world/world_game.h"
#include "tests/server/ask.h"

using g_Self::kWorldHandler;

// Checks the world map at three depths: functions called with chosen values, a TestPlayer that
// asks the server without windows, and a WorldGame that taps through client and server together.
// Two tests replace g_gameRoad, through which the client's requests go out, to count or to prepare
// for a request; they keep the former function and put it back, since the replacement refers to
// their locals. followGuide plays the guide by itself and serves the last two tests.
TEST(WorldMap, ProgressFollowsThePassedLevelAndTheRoleLevel) {
    struct Case {
        int passed, roleLevel, levelId, chapterId;
        bool isOpen, isAllPassed;
    };
    int needed = qnDungeonChapterTable[2].roleLvl;
    // Passing 1002 leads to 1003. 1005 ends its chapter: 2001 is next, but below the needed role
    // level the chapter stays 1 and isOpen is false. After 24005 there is no further level, so
    // that one is reported again with isAllPassed.
    for (Case is : {Case{0, 1, 1001, 1, true, false},
                    {1002, 1, 1003, 1, true, false},
                    {1005, needed - 1, 2001, 1, false, false},
                    {1005, needed, 2001, 2, true, false},
                    {24005, 99, 24005, 24, true, true},
                    {25001, 99, 24005, 24, true, true}}) {  // a new level that this client doesn't know yet
        auto got = dungeonProgress({0, is.passed}, is.roleLevel);
        EXPECT_EQ(std::tie(got.levelId, got.chapterId, got.isOpen, got.isAllPassed),
                  std::tie(is.levelId, is.chapterId, is.isOpen, is.isAllPassed))
            << is.passed;
    }
    // Unlike 25001 above, which counts as all passed, this id gives a warning and no fight. The
    // warning is announced before the call that causes it.
    expectWarning("no level 777");
    EXPECT_FALSE(dungeonProgress({1, 777}, 50).canFight());
}

TEST(WorldMap, TheGainIsReadyAfterTwelveMinutesAndFullAfterTwelveHours) {
    WorldGame game;
    auto& idle = g_GameData::WorldInfo.edit().IdleInfo;
    idle.FastGain = 1;
    // Twelve minutes are 720 seconds and have to be exceeded, so 721 is the first that can be
    // collected. Twelve hours are 43200: at 43199 the red point is still off, and 50000 is cut
    // down to 43200.
    for (auto [seconds, ready, full] :
         {std::tuple{720, false, false}, {721, true, false}, {43199, true, false}, {50000, true, true}}) {
        idle.GainTm = std::int64_t(g_Self::kTimeHandler->getServerTime()) - seconds;
        EXPECT_EQ(kWorldHandler->canGain(), ready) << seconds;
        EXPECT_EQ(kWorldHandler->hasRedPoint(), full) << seconds;
        EXPECT_EQ(kWorldHandler->getIdleTime(), std::min(seconds, 43200));
    }
}

TEST(WorldMap, DueFogLiftsAndALevelLeadsToTheNext) {
    WorldGame game;
    EXPECT_FALSE(kWorldHandler->isAreaOpenById(5));
    game.openMap();
    EXPECT_FALSE(game.shown("fog5"));
    EXPECT_TRUE(game.shown("fog6"));
    game.shot("world_map");
    game.visit(1140);
    EXPECT_EQ(game.notice(), "Clear Silent Marsh first");

    game.visit(1130);
    game.press("btnLevels");
    EXPECT_GT(kWorldHandler->PlayerList.size(), 2u);
    EXPECT_EQ(kWorldHandler->getDungeonPlayers(13002).back().RoleBaseInfo.RoleId, game.player().id());
    game.press("close");

    game.press("btnFight");
    ASSERT_TRUE(game.fightUntil("tzBalanceWinWnd"));
    EXPECT_EQ(counted(game.player(), ETaskType::WorldDungeon), 1);
    game.press("btnNext");
    ASSERT_TRUE(game.reaches("tzEmbattleWnd"));
    EXPECT_EQ(lastFight().param1, 13004);
}

TEST(WorldMap, AnAnswerThatLiftsNoFogIsNotAskedForAgain) {
    WorldGame game;
    auto road = g_gameRoad;
    int asked = 0;
    g_gameRoad = [&](Request request) {
        // Counted and swallowed, so the client gets no answer but the one made up below, which
        // tells it nothing new and must not set off another request.
        if (request.id == msgId<GS_World_OpenFog_Req>()) ++asked;
        else road(std::move(request));
    };
    game.openMap();
    auto unchanged = toJson(GS_World_OpenFog_Ack{*g_GameData::WorldInfo});
    handleAnswer(msgId<GS_World_OpenFog_Ack>(), fromJson<Json>(unchanged));
    // EXPECT and not ASSERT: after a failure the next line must still run, or later requests would
    // go through a function whose locals are gone.
    EXPECT_EQ(asked, 1);
    g_gameRoad = road;
}

TEST(WorldMap, CollectingOftenLosesNothing) {
    TestPlayer player(Rich);
    constexpr std::int64_t Taken = 1000, Often = 15 * Minute;
    constexpr int SmallMine = 41;
    WorldInfo bare, holding{.ResList = {{.ResId = SmallMine, .HoldTm = Taken}}};
    const AwardInfo& output = qnWorldResTable[SmallMine].outRes;
    // What the world with the mine yields beyond the bare one is the mine's share. An award that
    // is not in the list counts as 0.
    auto gainOf = [&](const WorldInfo& world, std::int64_t now) {
        auto yield = idleYield(world, 1, Often, now);
        auto found = std::ranges::find(yield, output.Id, &AwardInfo::Id);
        return found == yield.end() ? 0 : found->Count;
    };
    std::int64_t gained = 0, mithril = 0, finds = 0;
    // Collections fall at 1000, 1900, 2800 and so on. The first covers the time before HoldTm and
    // must bring nothing from the mine, so that the total is exactly one output. The other two
    // sums include that extra collection, hence "at least" for them.
    for (auto now = Taken; now <= Taken + kWorldBaseTable->resEvery; now += Often) {
        gained += gainOf(holding, now) - gainOf(bare, now);
        mithril += idleYield(bare, 1, Often, now).back().Count;
        finds += idleFinds(Often, now);
    }
    EXPECT_EQ(gained, output.Count);
    EXPECT_GE(mithril, chapterYield(1, kWorldBaseTable->resEvery).back().Count);
    EXPECT_GE(finds, kWorldBaseTable->resEvery / kWorldBaseTable->findEvery);
}

TEST(WorldMap, ANewDayBringsTheFastGainsBack) {
    WorldGame game;
    game.openDungeon();
    game.press("btnSweep");
    game.press("btnUse");
    ASSERT_TRUE(game.reaches("tzWorldDungeonFastAwardWnd"));
    EXPECT_FALSE(kWorldHandler->hasDungeonFastGainNotify());
    // Moves exactly to the end of the server's day; the client has to notice the change without
    // any tap.
    game.clock.advance(double(today().end - serverTime()));
    EXPECT_TRUE(game.until([] { return kWorldHandler->hasDungeonFastGainNotify(); }));
}

TEST(WorldMap, BothGainsPayWhatTheyShow) {
    WorldGame game;
    game.openDungeon();
    auto goldOf = [](std::int64_t seconds) { return chapterYield(13, seconds).front().Count; };
    auto gold = game.gold(), stored = kWorldHandler->getIdleTime();
    game.press("btnGain");
    game.press("btnGet");
    EXPECT_GE(game.gold() - gold, goldOf(stored));
    EXPECT_FALSE(kWorldHandler->canGain());
    ASSERT_TRUE(game.reaches("tzWorldDungeonWnd"));

    gold = game.gold();
    game.press("btnSweep");
    EXPECT_EQ(game.text("odds"), "14.29%") << "of each of the seven finds";
    game.press("btnUse");
    ASSERT_TRUE(game.reaches("tzWorldDungeonFastAwardWnd"));
    EXPECT_GE(game.gold() - gold, goldOf(2 * Hour));
    EXPECT_EQ(counted(game.player(), ETaskType::CostDiamond), 0);
    const int all = fastGainsOf(g_Self::getVipLevel());
    // The first use above was free, so all - 1 of these presses are paid: 50, 100, then 200 each.
    // With all at 5 that is 550 for four uses, and the fifth press brings the notice instead.
    for (int again = 0; again < all; ++again) game.press("btnUse");
    EXPECT_EQ(counted(game.player(), ETaskType::CostDiamond), 50 + 100 + 200 * (all - 3)) << "the last price stays";
    EXPECT_EQ(game.text("left"), format("Left today: 0/%d", all));
    EXPECT_EQ(game.notice(), "No more quick loot today.");
}

TEST(WorldMap, ANodeIsTakenGivenASloganAndRefreshed) {
    constexpr int Node = 2020;
    WorldGame game;
    game.openMap();
    game.visit(Node);
    auto before = fastYield(*g_GameData::WorldInfo, 13);
    // Leaves another mode's line-up behind, to show that the fight for the node still gets its own
    // scene.
    showEmbattleNormal(COMBAT_TYPE_PATA);  // opened, but not used
    game.run(1);
    game.back();
    game.run(0.5);
    game.press("btnFight");
    ASSERT_TRUE(game.watchUntil([&] { return game.top() == "tzBalanceWinWnd"; }));
    EXPECT_EQ(g_CombatSystem->combatSceneId, qnRandomSceneTable[COMBAT_TYPE_WORLDRES].scenelist.front());
    game.run(1);
    game.press("btnNext");
    ASSERT_TRUE(game.reaches("tzWorldResourceWnd"));
    EXPECT_EQ(game.text("name"), g_GameData::RoleBaseInfo->RoleName);
    EXPECT_NE(toJson(fastYield(*g_GameData::WorldInfo, 13)), toJson(before));

    // The node starts with the player's own slogan; choosing another changes the node and leaves
    // the role's as it was.
    int slogan = kWorldHandler->getResInfoByNodeId(Node)->SloganId;
    game.press("btnSlogan");
    game.run(0.5);
    game.tap(game.middle("slogans") + Point{160, 0});  // in the right-hand column
    game.press("close");
    game.run(0.5);
    EXPECT_NE(kWorldHandler->getResInfoByNodeId(Node)->SloganId, slogan);
    EXPECT_EQ(g_GameData::RoleBaseInfo->SloganId, slogan);

    game.press("btnRefresh");
    game.press("yellow");
    // The node can be fought for again after the refresh. A second refresh has to wait, until
    // btnClear ends the cooling and brings the button back.
    EXPECT_TRUE(game.shown("btnFight"));
    EXPECT_EQ(refusal(game.player(), GS_WorldRes_Refresh_Req{{Node}}), EErrorCode::Cooling);
    game.press("btnClear");
    EXPECT_TRUE(game.shown("btnRefresh"));
}

TEST(WorldMap, TheServerKeepsItsLocksAndItsCap) {
    TestClock clock;
    TestPlayer player(Rich);
    EXPECT_EQ(refusal(player, GS_World_OpenFog_Req{6}), EErrorCode::NotCleared);
    EXPECT_EQ(refusal(player, GS_WorldRes_SloganId_Req{{2020}, 2}), EErrorCode::NotOwned);
    // Three days away still pay for twelve hours. Collecting starts the time anew, so a second
    // request at once is refused.
    clock.advance(3 * Day);
    auto gain = ask<GS_World_IdleGain_Ack>(player, GS_World_IdleGain_Req{});
    EXPECT_EQ(std::ranges::find(*gain.AwardList, EMoneyType::HeroExp, &AwardInfo::Id)->Count,
              chapterYield(13, 12 * Hour)[1].Count);
    EXPECT_EQ(refusal(player, GS_World_IdleGain_Req{}), EErrorCode::Cooling);

    player[g_GameData::WorldInfo].DungeonInfo = {13, 13005};
    // Chapter 13 is finished and one role level is lacking for chapter 14, so it is the level that
    // stops the fight.
    player.role().Level = qnDungeonChapterTable[14].roleLvl - 1;
    EXPECT_EQ(refusal(player, GS_WorldDungeon_FightStart_Req{}), EErrorCode::LevelTooLow);
}

// Clears the progress on the server and in the client, then obeys the guide until it ends, one
// action a second for at most 400. A failed ASSERT in here leaves this function but not the test
// that called it, so the caller still gets to restore g_gameRoad.
static void followGuide(WorldGame& game) {
    game.player()[g_GameData::WorldInfo] = {};
    game.standAfter(0);
    game.press("menuPanel", "world");
    ASSERT_EQ(g_Guide->guideId(), GUIDE_STEP_IDLE);
    for (int second = 0; second < 400 && g_Guide->isGuiding(); ++second) {
        forgetLastTap();
        if (game.top() == "tzGuideTipWnd") game.tap(Point{360, 700});
        else if (game.top() == "tzGuideWnd" && game.shown("finger")) game.tap(game.middle("finger"));
        else if (game.top() == "qnCombatWnd") g_CombatSystem->setAutoCombat(true);
        else if (game.top() == "tzMessageBoxWnd") game.tap("close");  // the fatigue notice of a long fight
        game.run(1);
    }
}

TEST(WorldMap, TheGuideLeadsThroughTheFirstLevelAndBothGains) {
    WorldGame game;
    followGuide(game);
    EXPECT_TRUE(game.reaches("tzWorldDungeonFastAwardWnd"));
    EXPECT_EQ(g_GameData::WorldInfo->DungeonInfo.PassLevel, 1001);
    EXPECT_FALSE(kWorldHandler->canGain());
}

static void enfeebleHeroes(Player& player) {
    for (auto& hero : player[g_GameData::HeroList]) {
        // The list holds shared heroes, so a weakened copy takes the place of each; whoever else
        // holds the old one keeps it unchanged.
        auto feeble = std::make_shared<HeroInfo>(*hero);
        for (auto& attribute : feeble->AttrList) attribute.Value = 1;
        hero = feeble;
    }
}

TEST(WorldMap, TheGuideEndsInTheDungeonAfterALostFight) {
    WorldGame game;
    auto road = g_gameRoad;
    g_gameRoad = [&](Request request) {
        // Weakened before the request goes on, so the server starts the fight with heroes whose
        // attributes are all 1, and it is lost.
        if (request.id == msgId<GS_WorldDungeon_FightStart_Req>()) enfeebleHeroes(game.player());
        road(std::move(request));
    };
    followGuide(game);
    g_gameRoad = road;
    EXPECT_EQ(g_GameData::WorldInfo->DungeonInfo.PassLevel, 0);
    EXPECT_FALSE(g_Guide->isGuiding());
    EXPECT_FALSE(g_isFighting());
    EXPECT_TRUE(game.reaches("tzWorldDungeonWnd"));
}
