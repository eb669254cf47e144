// The mirage: by taps, its line-up, and its rules on the server.
#include "game/common/tables/journey_tables.h"
#include "game/common/window/set_handler.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/mirage/mirage_wnds.h"
#include "protocol/line_up.h"
#include "server/common/calendar.h"
#include "tests/modes/journey_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"
#include "tests/server/battle_result.h"

using Kind = EMirageEventType;
// What the client knows of the mirage. The server's own state is reached through game.player() or
// ask(), and some tests let the two differ on purpose.
static auto& mirage = g_Self::kMirageHandler;
static const MirageBaseInfo& season() { return *g_GameData::MirageBaseInfo; }

static std::vector<MirageNode> nextNodes() {
    // Works on a copy, so that the client's map keeps its other nodes.
    auto nodes = mirage->MirageMapInfo.MapInfo;
    std::erase_if(nodes, [](auto& node) { return !mirage->isNextStep(node); });
    return nodes;
}

// Nodes that differ only in value count as the same sort.
static int sortOf(const MirageNode& node) {
    // Each group is folded into its first member, so a set of sorts holds Box1, Buff1 or Enemy1
    // but never their siblings.
    if (node.isBox()) return Kind::Box1;
    if (node.isBuff()) return Kind::Buff1;
    return node.Event == Kind::Enemy2 ? Kind::Enemy1 : node.Event;
}

// How many sorts the best path through that node meets in this layer.
static std::size_t sortsMetVia(const MirageNode& node, std::set<int> met) {
    // The set is passed by value, so each branch adds to its own copy and paths don't count each
    // other's finds. The result includes the sorts met before: with Enemy1 and Box1 already met, a
    // Buff1 that leads to an Altar gives 4.
    met.insert(sortOf(node));
    std::size_t most = met.size();
    for (auto& next : mirage->MirageMapInfo.MapInfo)
        if (next.XY[1] == node.XY[1] + 1 && std::abs(next.XY[0] - node.XY[0]) == 1)
            most = std::max(most, sortsMetVia(next, met));
    // A node that nothing follows returns the count so far, which ends the recursion.
    return most;
}

namespace {
struct MirageGame : JourneyGame {
    void enterWithTeam() {
        // Without this mark the rules would open first, and agree() would not find the dialog that
        // it expects.
        g_Self::kSetHandler->setMirageFirstInState();
        execLink("mirage");
        run(0.5);
        agree();
        reaches("tzMirageFormationWnd");
        confirmTeam();
        reaches("tzMirageWnd");
    }

    void backToMap() {
        // Several windows may lie over the map after an event, so it goes back until the map
        // itself is on top.
        for (run(2); top() != "tzMirageWnd"; run(1)) back();
    }

    // Steps on the node, answers its event as a player would and ends on the map. Boxes and
    // portals need no further tap and go straight to backToMap(). A failed ASSERT leaves only this
    // method, so a caller that must stop has to check for it.
    void visit(const MirageNode& node) {
        press(format("node%d", node.Index));
        if (node.isFight()) {
            ASSERT_TRUE(reaches("tzMirageEmbattleWnd") && fightTo("tzMirageBalanceWnd"));
            press("return");
        } else if (node.isBuff()) {
            chooseBuff(node);
        } else if (node.Event == Kind::Barrack) {
            ASSERT_TRUE(reaches("tzMirageBarrackWnd"));
            // The size is noted before the choice, as confirming adds the recruit to the same
            // list.
            auto before = mirage->heroList.size();
            press(*part("recruits").children()[1]->find("icon"));
            press("confirm");
            EXPECT_EQ(mirage->heroList.size(), before + 1);
        } else if (node.Event == Kind::Spring || node.Event == Kind::Altar) {
            press("go");
            run(1.2);
            // The altar answers with a window of its own, while the spring leaves the player on
            // the map.
            EXPECT_EQ(top(), node.Event == Kind::Altar ? "tzMirageAltarWnd" : "tzMirageWnd");
        }
        backToMap();
    }

    void chooseBuff(const MirageNode& node) {
        // Pressed before a buff and a hero are chosen, so it brings only a notice and changes
        // nothing.
        press("change");
        EXPECT_EQ(notice(), getStringTable(11878));
        auto diamonds = getResourceMoneyByType(EMoneyType::Diamond);
        press("redraw");
        agree();
        EXPECT_EQ(getResourceMoneyByType(EMoneyType::Diamond), diamonds - 50);
        // A node allows one redraw, after which the button is gone.
        EXPECT_FALSE(shown("redraw"));
        // Read only after the redraw, which replaces what was offered. Position 1 is the second
        // ability and so belongs to "buff2".
        int offered = mirage->getDataByIndex(node.Index)->Extra.AbilityList.at(1);
        // A copy, because it must still tell what the hero had before the change.
        EventHeroInfo hero = mirage->heroList.front();
        press("buff2");
        press(format("hero%d", hero.TemplateId));
        shot("mirage_buff");
        press("change");
        // The game asks only when an ability would be replaced; for a hero without one no dialog
        // opens.
        if (hero.ability()) agree();
        run(1.2);
        EXPECT_EQ(mirage->heroList.front().ability(), offered);
    }
};
}

TEST(Mirage, OnTheFirstVisitAPlayerReadsTheRulesChoosesATeamAndIsGuided) {
    MirageGame game;
    game.player()[g_GameData::MirageBaseInfo].Layer = 1;
    EXPECT_TRUE(mirage->hasRedPoint());
    execLink("mirage");
    ASSERT_TRUE(game.reaches("tzRuleCommonWnd"));
    game.press("close");
    game.agree();
    ASSERT_TRUE(game.reaches("tzMirageFormationWnd"));
    game.press("close");
    EXPECT_EQ(game.top(), "tzMainWnd") << "without a team there is nothing to see";
    // The visit alone puts out the red point, even though no team was chosen.
    EXPECT_FALSE(mirage->hasRedPoint());

    execLink("mirage");
    game.run(0.5);
    game.agree();
    int first = game.heroOn("slot1"), last = game.heroOn("slot6");
    // The drag swaps the two heroes, so the last one now stands on slot 1 and the press takes him
    // off. That leaves five heroes, with the first one on place 6.
    game.drag("slot1", "slot6");
    game.press("slot1");
    game.press("confirm");
    game.agree();
    EXPECT_EQ(mirage->heroList.size(), 5u);
    EXPECT_EQ(mirage->getHeroData(first)->Index, 6);
    EXPECT_FALSE(mirage->getHeroData(last));
    EXPECT_EQ(g_Guide->guideId(), GUIDE_STEP_Mirage);
    game.followGuide();
}

TEST(Mirage, APlayerCrossesThreeLayersClaimsTheirChestsAndRevivesHeroes) {
    MirageGame game;
    markGuideSeen(EFuncType::Mirage);
    // Starts at the bottom, so that the chests of all three layers are still to be earned.
    game.player()[g_GameData::MirageBaseInfo].Layer = 1;
    game.enterWithTeam();
    std::set<int> met;
    bool revived = false;
    for (int step = 0; season().Pass != ETrueORFalse::True; ++step) {
        ASSERT_LT(step, 40) << "stuck on layer " << season().Layer;
        auto nodes = nextNodes();
        // Pairs are compared from left to right: the number of sorts within reach decides, and
        // among equals the node without a fight wins. So (5, true) beats (5, false), which beats
        // (4, true).
        auto node =
            std::ranges::max(nodes, {}, [&](auto& one) { return std::pair(sortsMetVia(one, met), !one.isFight()); });
        // The node is a copy and was noted before the visit, which may bring in the map of the
        // next layer.
        met.insert(sortOf(node));
        ASSERT_NO_FATAL_FAILURE(game.visit(node));
        if (step == 4) game.shot("mirage_climb");
        // The server refuses to revive a team that nobody in it needs, so an unhurt team moves on.
        if (std::ranges::all_of(mirage->heroList, [](auto& hero) { return hero.HPPct == FullPct; })) continue;
        game.press("heroes");
        game.press("revive");
        game.agree();
        for (auto& hero : mirage->heroList) EXPECT_EQ(hero.HPPct, FullPct);
        revived = true;
        game.back();
        game.run(0.5);
    }
    EXPECT_TRUE(revived) << "fights leave wounds";
    // Each of the eight sorts must turn up on the way, which is why the path is chosen for
    // variety.
    EXPECT_EQ(met, (std::set{Kind::Enemy1, Kind::Boss, Kind::Box1, Kind::Buff1, Kind::Altar, Kind::Barrack,
                             Kind::Spring, Kind::Portal}));
    EXPECT_TRUE(game.shown("end"));
    for (int layer = 1; layer <= MirageLayers; ++layer) {
        game.press(format("chest%d", layer));
        game.backToMap();
    }
    EXPECT_EQ(season().LayerAward, (std::vector{1, 2, 3}));
}

TEST(Mirage, ARefusedStepLeadsOnFromWhereTheServerIs) {
    MirageGame game;
    markGuideSeen(EFuncType::Mirage);
    game.enterWithTeam();
    const MirageMapInfo before = mirage->MirageMapInfo;
    auto nodes = nextNodes();
    // Puts fights first, so that back() is a node without a fight whenever there is one, and
    // front() remains as the step not taken.
    std::ranges::partition(nodes, &MirageNode::isFight);
    game.visit(nodes.back());
    // Puts the old map back into the client and keeps the place which the real step had reached.
    // The server stays there, one step ahead of the client.
    const int here = std::exchange(mirage->MirageMapInfo, before).RoleSite;
    Event_Update_MirageInfo.send();  // like a device that hasn't heard of this step
    // For the client this node is still next, but the server has already moved past it and
    // refuses.
    game.press(format("node%d", nodes.front().Index));
    game.run(1);
    EXPECT_EQ(mirage->MirageMapInfo.RoleSite, here);
    game.visit(nextNodes().front());
    EXPECT_NE(mirage->MirageMapInfo.RoleSite, here);
}

TEST(Mirage, TheLineUpKeepsOneHeroAndTakesBackWhatWasRefused) {
    MirageGame game;
    game.enterWithTeam();
    auto nodes = nextNodes();
    game.press(format("node%d", std::ranges::find_if(nodes, &MirageNode::isFight)->Index));
    ASSERT_TRUE(game.reaches("tzMirageEmbattleWnd"));
    int first = game.heroOn("slot1"), second = game.heroOn("slot2");
    game.drag("slot1", "slot2");
    EXPECT_EQ(game.heroOn("slot2"), first);

    // Taken after the drag, so the swapped line-up is the one that must come back after the
    // refusal.
    auto confirmed = mirage->slots;
    mirage->reset();
    mirage->save();  // an empty field is refused
    game.run(0.5);
    EXPECT_EQ(mirage->slots, confirmed);
    // The refusal may leave something open above the line-up, so this goes back until the line-up
    // is on top again.
    for (game.run(0.5); game.top() != "tzMirageEmbattleWnd"; game.run(0.5)) game.back();

    // Each press takes a hero off. Slot 1 comes last and holds the second hero since the drag; he
    // is the only one left, so he has to stay.
    for (auto* slot : {"slot2", "slot3", "slot4", "slot5", "slot6", "slot1"}) game.press(slot);
    EXPECT_EQ(game.notice(), getStringTable(10198));
    EXPECT_EQ(mirage->getWorkingHeroCount(), 1);
    EXPECT_EQ(game.heroOn("slot1"), second);
    // A pressed hero takes the first free slot, which is 2 while only slot 1 is filled.
    game.press(format("hero%d", first));
    EXPECT_EQ(game.heroOn("slot2"), first);
    game.press("btnFight");
    EXPECT_EQ(game.top(), "tzMessageNewBoxWnd") << "there is still room";
}

TEST(Mirage, ASavedTeamBringsItsHeroesButNotItsLegend) {
    MirageGame game;
    SavedTeam saved = *findSavedTeam(2);
    showMirageFormationWnd();
    game.run(0.5);
    // Picks a legend that surely differs from the saved one; otherwise the test couldn't tell
    // whether loading the team had overwritten it.
    int legend = mirage->formationId = saved.FormationId == FirstFormation ? FirstFormation + 1 : FirstFormation;
    // Takes a hero off, so loading the saved team has a gap to fill.
    game.press("slot1");
    // Records what is sent from here on. A team chosen for the mirage must not change the player's
    // ordinary battle line-up, so this one has to stay empty.
    Sent<GS_Layout_SetBattle_Req> lineUps;
    Sent<GS_Mirage_ChooseHero_Req> choices;
    game.press("savedTeams");
    EXPECT_FALSE(game.shown("heroes"));
    game.shot("mirage_saved_teams");
    game.press("team2");
    EXPECT_EQ(game.speakers(), std::vector<int>{}) << "six would speak at once";
    game.confirmTeam();
    ASSERT_EQ(choices.size(), 1u);
    EXPECT_EQ(choices[0].FormationId, legend);
    // Only the places on the field are compared, as the layout in the request may be longer than
    // the saved one.
    EXPECT_TRUE(std::ranges::equal(std::span(choices[0].Layout).first(FieldSlots), saved.Layout));
    EXPECT_TRUE(lineUps.empty());
}

TEST(Mirage, TheFourPagesOfRulesCloseAtFirstOnlyWhenAllWereSeen) {
    MirageGame game;
    auto tapBeside = [&] {
        forgetLastTap();
        game.tap(Point{360, 100});
        game.run(0.5);
    };
    showMirageRuleWnd();
    game.run(0.5);
    game.press("left");
    EXPECT_EQ(game.text("text"), getStringTable(19402)) << "from the first page to the last";
    // The first and last pages have been seen by now, so a tap beside the window leads through the
    // two that are left before it may close.
    for (int unseen : {11938, 11939}) {
        tapBeside();
        EXPECT_EQ(game.text("text"), getStringTable(unseen));
    }
    tapBeside();
    EXPECT_EQ(game.top(), "tzMainWnd");
    EXPECT_FALSE(g_Self::kSetHandler->getMirageFirstInState());
}

TEST(MirageRules, MapsAreStaggeredAndEveryWayLeadsToTheLastNode) {
    for (int layer = 1; layer <= MirageLayers; ++layer) {
        auto nodes = makeMirageMap(layer).MapInfo;
        EXPECT_EQ(nodes.front().XY, (std::array{1, 3}));
        EXPECT_EQ(nodes.back().Index, std::ssize(nodes));
        // The last node is left out, since nothing follows it.
        for (auto& node : std::span(nodes).first(nodes.size() - 1)) {
            // Row and column are both odd or both even. A step changes each by one, from {1, 3} to
            // {2, 4} for example, and so keeps to this pattern.
            EXPECT_EQ(node.XY[0] % 2, node.XY[1] % 2);
            EXPECT_TRUE(std::ranges::any_of(
                nodes,
                [&](auto& next) { return next.XY[0] == node.XY[0] + 1 && std::abs(next.XY[1] - node.XY[1]) == 1; }))
                << layer << ": " << node.Index;
        }
    }
}

TEST(MirageRules, WoundsStayTheFallenLeaveTheFieldAndANewSeasonForgetsAll) {
    TestClock clock;
    TestPlayer player(Rich);
    auto choice = lineUpChoice(player);
    // The sixth place names a hero whom the player doesn't own, and nine entries are more than the
    // field's six slots. The server has to cope with both.
    choice.Layout[5] = 999'999;
    choice.Layout.resize(9);
    auto state = ask<GS_Mirage_ChooseHero_Ack>(player, GS_Mirage_ChooseHero_Req{choice});
    ASSERT_EQ(state.MirageHeroList->size(), 5u) << "without the one that the player doesn't own";
    // The team is chosen once a season, so the same request fails the second time.
    EXPECT_NE(refusal(player, GS_Mirage_ChooseHero_Req{choice}), 0);
    EXPECT_NE(refusal(player, GS_Mirage_Revive_Req{}), 0) << "nobody is hurt";
    EXPECT_EQ(refusal(player, GS_Mirage_LayerAward_Req{2}), EErrorCode::TargetNotReached);

    auto& nodes = state.MirageInfo->MirageMapInfo.MapInfo;
    int enemy = std::ranges::find_if(nodes, &MirageNode::isFight)->Index;
    // The node can be reached, but an enemy can't be opened like a box.
    EXPECT_NE(refusal(player, GS_Mirage_EventBox_Req{{enemy}}), 0);
    EXPECT_NE(refusal(player, GS_Mirage_EventPortal_Req{{nodes.back().Index}}), 0) << "out of reach";

    auto battle = ask<GS_Mirage_FightStart_Ack>(player, GS_Mirage_FightStart_Req{{enemy}}).BattleInfo;
    auto result = resultOf(battle, EBattleResult::Win1);
    auto& fighters = battle.Self.front().HeroList;
    // Three cases side by side: a fallen hero, a wounded one, and one who reports no health
    // without having died.
    result.Self = {{.HeroId = fighters[0].HeroId, .IsDie = 1},
                   {.HeroId = fighters[1].HeroId, .HPPct = 35, .MPPct = 60},
                   {.HeroId = fighters[2].HeroId, .HPPct = 0}};
    // Signed last, once the wounds have been written into the result.
    auto after =
        ask<GS_Mirage_FightResult_Ack>(player, GS_Mirage_FightResult_Req{{enemy}, signedResult(result, battle)});
    EXPECT_EQ(after.MirageInfo->MirageMapInfo.RoleSite, enemy);
    // An Index of 0 shows that the fallen hero has also lost his place on the field.
    EXPECT_EQ(std::pair(after.MirageHeroList->at(0).HPPct, after.MirageHeroList->at(0).Index), std::pair(0, 0));
    EXPECT_EQ(std::pair(after.MirageHeroList->at(1).HPPct, after.MirageHeroList->at(1).MPPct), std::pair(35, 60));
    EXPECT_EQ(after.MirageHeroList->at(2).HPPct, 1) << "less than that, but alive";
    // The old choice still names six: without the fallen hero and the one not owned, four remain.
    EXPECT_EQ(ask<GS_Mirage_SetLayout_Ack>(player, GS_Mirage_SetLayout_Req{choice.Layout}).SelfTeam.HeroList.size(),
              4u);

    clock.advance(double(Week));
    auto next = ask<GS_Mirage_Data_Ack>(player, GS_Mirage_Data_Req{});
    EXPECT_TRUE(next.MirageHeroList->empty());
    EXPECT_EQ(next.MirageInfo->MirageBaseInfo.Layer, 1);
    // A new player who has asked for nothing yet must already have an end of season ahead.
    EXPECT_GT(TestPlayer().read(g_GameData::MirageBaseInfo).RestTm, serverTime()) << "every role has a season";
}

TEST(Mirage, AsTheWeekTurnsTheOldMapGivesWayButABattleIsFoughtToItsEnd) {
    MirageGame game;
    markGuideSeen(EFuncType::Mirage);
    game.enterWithTeam();
    // Leads to the line-up before a fight that is within reach; at least one of the next nodes
    // must be an enemy.
    auto lineUp = [&] {
        auto nodes = nextNodes();
        game.press(format("node%d", std::ranges::find_if(nodes, &MirageNode::isFight)->Index));
        game.reaches("tzMirageEmbattleWnd");
        game.run(1);
    };
    auto turnWeek = [&] {
        const std::int64_t end = season().RestTm;
        // Stops one second short of the end, so that the week turns during the run below, while
        // the windows are open and updating.
        game.clock.advance(double(end - serverTime()) - 1);
        game.run(4);
        EXPECT_GT(season().RestTm, end);
    };
    lineUp();
    turnWeek();
    // Before a battle the turn takes effect at once: the line-up closes, and a dialog leads to the
    // choice of a new team.
    EXPECT_FALSE(Windows::find("tzMirageEmbattleWnd")->isShow());
    game.agree();
    ASSERT_TRUE(game.reaches("tzMirageFormationWnd"));
    game.confirmTeam();
    ASSERT_TRUE(game.reaches("tzMirageWnd"));

    lineUp();
    game.press("btnFight");
    ASSERT_TRUE(game.reaches("qnCombatWnd"));
    turnWeek();
    EXPECT_EQ(game.top(), "qnCombatWnd");
    ASSERT_TRUE(game.watchUntil([&] { return game.top() == "tzMirageBalanceWnd"; }));
    game.run(1);
    game.press("return");
    game.run(1);
    // The old team is gone once the result has been left, and the player is asked for a new one.
    EXPECT_TRUE(mirage->heroList.empty());
    game.agree();
    EXPECT_TRUE(game.reaches("tzMirageFormationWnd"));
}
