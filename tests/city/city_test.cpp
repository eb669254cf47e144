/*
 * Runs the city map on a bare stage, without the rest of the game around it. The fixture fills the
 * global player data by hand, keeps outgoing requests as text in a list, and moves a test clock
 * and the stage forward together. A test typically prepares buildings, heroes or the chapter,
 * opens the map, touches it or changes the data, lets time run, and then reads the nodes or the
 * recorded requests. Because the data and hooks are global, the fixture's destructor has to take
 * the map down and clear up before the next test.
 */
#include "engine/base/clock.h"
#include "engine/scene/stage.h"
#include "game/city/map/move_notify.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/modes/expedition/bgz_handler.h"
#include "protocol/activity.h"
#include "protocol/friends.h"
#include "protocol/hero.h"
#include "protocol/player_card.h"
#include "tests/expect.h"

namespace {

class CityTest : public testing::Test {
protected:
    CityTest() {
        g_Self::create();
        g_GameData::RoleBaseInfo.edit().Level = 80;
        // The hooks read chapter when they are called, so a test may still change it after the
        // constructor has run.
        g_Progress.getCurForceId = [this] { return chapter; };
        // A chapter is passed only when it lies below the current one: at chapter 3, chapter 2 is
        // passed and 3 is not.
        g_Progress.isChapterPass = [this](int passed) { return passed < chapter; };
        // Nothing answers a request here. A test that needs an answer must feed it in itself.
        g_gameRoad = [this](Request request) { sent.push_back(request.text); };
    }
    // The map goes first, while the player's objects still exist. The request hook captured this
    // fixture and must not outlive it, and the global data would otherwise leak into the next
    // test.
    ~CityTest() override {
        stage().replace(nullptr);
        g_Self::free();
        g_gameRoad = nullptr;
        g_GameData::own.clear();
    }
    // The stage owns the map, so the returned reference is good only until the stage gets another
    // scene.
    tzMainMap& open() {
        auto made = std::make_unique<tzMainMap>();
        made->anchor = {0, 0};
        // The reference is taken before the move, since made is null afterwards.
        auto& map = *made;
        stage().replace(std::move(made));
        run(0.1f);
        return map;
    }
    // Time passes in steps of 0.05 seconds, so run(0.1f) makes two ticks. The clock moves before
    // each tick, so that code reading the time and code adding up the deltas agree.
    void run(float seconds) {
        for (; seconds > 0; seconds -= 0.05f) {
            clock.advance(0.05);
            stage().tick(0.05f);
        }
    }
    // The finger lifts at the shifted point. A small slip imitates an unsteady finger, and the
    // time afterwards lets delayed reactions happen.
    void tap(Point at, Point slip = {}) {
        stage().touchDown(0, at);
        stage().touchMove(0, at + slip);
        stage().touchUp(0, at + slip);
        run(0.2f);
    }
    void built(std::initializer_list<int> ids) {
        for (int id : ids) g_GameData::FuncAwardInfo.edit().BuildingList.push_back({id});
    }

    // Replaces the hero list with the first released heroes of the table, in table order. A later
    // call with a larger number therefore keeps the earlier heroes and adds new ones.
    void owned(std::size_t heroes) {
        auto& list = g_GameData::HeroList.edit();
        list.clear();
        for (auto& row : qnHeroTable)
            if (row.released() && list.size() < heroes)
                list.push_back(std::make_shared<HeroInfo>(HeroInfo{.HeroBaseInfo{.TemplateId = row.id}}));
    }

    TestClock clock;
    int chapter = 3;
    std::vector<std::string> sent;
};

// The arena is unlocked by chapter 2, the trials by 3, the guild by 6.
TEST_F(CityTest, BuildingsRiseOneAfterTheOther) {
    // With chapter 3 current, the arena (12) may be built because chapter 2 is passed. The trials
    // (11) come next but still wait for chapter 3.
    built({8});
    auto& map = open();
    auto& nodes = map.mapNodeMgr.nodelist;
    std::vector<int> opened;
    map.onEnterFeature = [&](int function) { opened.push_back(function); };

    EXPECT_EQ(map.mapNodeMgr.curLockBuildingId, 12);
    EXPECT_EQ(map.mapNodeMgr.getCanUnlockBuild(), nodes[12]);
    EXPECT_TRUE(nodes[12]->spriteBg->visible);
    EXPECT_FALSE(nodes[11]->spriteBg->visible) << "its turn has not come";
    EXPECT_FALSE(nodes[11]->pickTest(nodes[11]->position));

    nodes[12]->doClickAction();
    run(1);
    // The second tap comes while the first request is still unanswered, and must not send another.
    nodes[12]->doClickAction();
    run(2);
    EXPECT_EQ(sent, std::vector<std::string>{R"({"BuildingId":12})"}) << "built once, however often it is tapped";

    auto answer = fromJson<Json>(R"({"BuildingList":[{"BuildingId":8},{"BuildingId":12}]})");
    // The server's answer is handed over directly and lists building 12 as built.
    handleAnswer(MSG_ID("GS_Func_BuildingReport_Ack"), answer, nullptr);
    // The fixture ticks only the stage, so this handler gets its turn by hand.
    constexpr int News = 800;  // the only handler that runs here without a player's data
    (*std::ranges::find(handlerSlots(), News, &HandlerSlotBase::order))->handler->update(0);
    EXPECT_EQ(opened, std::vector{EFuncType::Arena}) << "a new building opens its feature";
    // The turn passes to 11 at once, yet nothing can be built: the next building and the buildable
    // one are separate answers.
    EXPECT_EQ(map.mapNodeMgr.curLockBuildingId, 11);
    EXPECT_EQ(map.mapNodeMgr.getCanUnlockBuild(), nullptr) << "chapter 3 is not passed yet";
}

TEST_F(CityTest, TapsAndDrags) {
    built({8});
    auto& map = open();
    int opened = 0;
    map.onEnterFeature = [&](int function) { opened = function; };
    Point inn = map.getObjectOffsetOfSv(*map.mapNodeMgr.nodelist[8]) + Point{0, 60};
    // The map opens with the inn in the middle of the view.
    EXPECT_NEAR(inn.x, map.size().width / 2, 1);

    const Node& house = map.mapNodeMgr.nodelist[8]->body();
    stage().touchDown(0, inn);
    run(0.1f);
    EXPECT_LT(house.scale.x, 1) << "it gives way under the finger";
    // Moving 60 units makes a drag, while the slip of (5, 5) further down still counts as a tap.
    stage().touchMove(0, inn + Point{60, 0});
    stage().touchUp(0, inn + Point{60, 0});
    run(0.5f);
    EXPECT_EQ(house.scale.x, 1);
    EXPECT_EQ(opened, 0) << "a drag is no tap";
    // The point inn is fixed in the view, so the building has to lie under it again before the
    // next tap.
    map.onShow();
    tap(inn, {5, 5});
    EXPECT_EQ(opened, EFuncType::Bar);

    opened = 0;
    // The first finger never moves, so only the presence of the second keeps its release from
    // counting as a tap.
    stage().touchDown(0, inn);
    stage().touchDown(1, inn + Point{80, 0});
    stage().touchUp(1, inn + Point{80, 0});
    stage().touchUp(0, inn);
    run(0.2f);
    EXPECT_EQ(opened, 0) << "two fingers never tap";
}

TEST_F(CityTest, HeroesWalkTheStreets) {
    owned(2);
    RoleBaseInfo marigold{.RoleId = 5, .RoleName = "Marigold", .AvatarId = 1001};
    auto& map = open();
    auto& walkers = map.cityHeroMgr.cityHeroList;
    EXPECT_EQ(walkers.size(), 3u) << "an elf and two heroes";

    g_GameData::FriendsList.edit() = {{marigold}};
    owned(5);
    map.refreshCityHero();
    // The second call shows that refreshing adds nobody twice. One friend and one hero join the
    // three walkers, though five heroes are owned now.
    map.refreshCityHero();
    EXPECT_EQ(walkers.size(), 5u) << "a friend and a third hero join them, once";

    // The same walker object takes on another heroId when it comes back, so this reference stays
    // usable throughout.
    tzCityHero& hero = *walkers[1];
    std::set<CityHeroState> seen;
    std::set<int> faces;
    // Ten minutes, looked at once a second, give time for several rounds of walking and vanishing.
    // The hero can be picked only while walking.
    for (int i = 0; i < 600; ++i) {
        run(1);
        seen.insert(hero.getCurrStateId());
        faces.insert(hero.heroId);
        EXPECT_EQ(hero.pickTest(hero.position), hero.getCurrStateId() == CityHeroState_IdleWalk);
    }
    EXPECT_EQ(seen, (std::set{CityHeroState_IdleWalk, CityHeroState_Disappear}));
    EXPECT_GT(faces.size(), 1u) << "another hero comes back";

    while (hero.getCurrStateId() != CityHeroState_IdleWalk) run(1);
    hero.doClickAction();
    // The tap gets a moment to take effect before the standing place is noted.
    run(0.1f);
    Point stood = hero.position;
    run(2.5f);
    EXPECT_EQ(hero.position, stood);
    // About 3.6 seconds after the tap the hero must be walking again.
    run(1);
    EXPECT_EQ(hero.getCurrStateId(), CityHeroState_IdleWalk);

    map.cityHeroMgr.playerHeroF->doClickAction();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(fromJson<GS_Formation_TipsInfo_Req>(sent[0]).PlayerId, marigold.RoleId);
}

TEST_F(CityTest, TheElfsBubbleTurnsToTheNextGift) {
    auto& map = open();
    tzTipTalk& bubble = map.cityHeroMgr.bubbleGiftHero->tipTalk;
    for (int minutes : {20, 40}) {  // the second follows as if the first had ended behind a full-screen window
        BubbleGoods goods{.EndTm = serverSecond() + 60 * minutes};
        g_GameData::ActivityInfo.edit().BubbleGift = BubbleGift{.GoodsItem = goods};
        run(0.1f);
        // The bubble gets up to a minute to turn to the gift, and the wait ends as soon as it
        // does.
        for (int seconds = 0; seconds < 60 && !bubble.offersGift(); ++seconds) run(1);
        EXPECT_EQ(bubble.findAs<Label>("time")->text(), format("%d:00", minutes));
    }
}

TEST_F(CityTest, ArrowsKeepClearOfThePanels) {
    // With these three built, 11 is the next in turn, and the hammer has a building to point to.
    built({8, 12, 15});
    chapter = 7;  // so that the trials can be built
    g_Self::kRedPointHandler->setStateValue(ERedPointType::Bgz, true);
    auto& map = open();
    constexpr float Rail = 100, HalfMark = 40;
    auto& marks = map.overlay().add<tzMainMoveNotify>(map, Insets{Rail, Rail, Rail, Rail});
    // A mark's middle must stay its half size away from the rail, less one unit of tolerance: 100
    // + 40 - 1 = 139.
    constexpr float Edge = Rail + HalfMark - 1;
    Rect clear{Edge, Edge, map.size().width - 2 * Edge, map.size().height - 2 * Edge};
    for (Point middle : {Point{0, 900}, {0, 3000}, {900, 900}, {1800, 0}}) {
        map.focus(middle, 1, 0);
        run(0.1f);
        // A hidden mark passes, since it cannot cover a panel.
        for (Node* mark : {marks.find("arrow"), marks.find("hammer")})
            EXPECT_TRUE(!mark->visible || clear.contains(mark->position)) << mark->id << " from " << middle.x;
    }
}

TEST_F(CityTest, ArrowsPointOutOfSight) {
    built({8, 12, 15});
    chapter = 7;  // so that the trials can be built
    g_Self::kRedPointHandler->setStateValue(ERedPointType::Bgz, true);
    auto& map = open();
    auto& marks = map.overlay().add<tzMainMoveNotify>(map);
    Node &arrow = *marks.find("arrow"), &hammer = *marks.find("hammer");
    Size view = map.size();
    struct Case {
        const char* what;
        Point middle;  // of the view
        std::optional<Point> arrow;
        float turn;
        std::optional<float> hammer;  // its x coordinate
    };
    const Case cases[] = {
        {"the harbour lies to the lower right", {900, 900}, Point{view.width - 50, 0}, 135, {}},
        {"everything lies to the right", {0, 900}, Point{view.width - 50, 0}, 135, view.width - 45},
        {"the trials lie to the left", {1800, 900}, {}, 0, 45.f},
    };
    for (auto& [what, middle, at, turn, hammerX] : cases) {
        SCOPED_TRACE(what);
        marks.onShow();
        map.focus(middle, 1, 0);
        run(0.1f);
        // The arrow counts only at the right edge. Where a case expects none, it may be hidden or
        // stand elsewhere.
        EXPECT_EQ(arrow.visible && arrow.position.x == view.width - 50, at.has_value());
        if (at) {
            // The turn may differ by 25 degrees, so 110 to 160 passes for 135. The y of the
            // expected point is not compared.
            EXPECT_NEAR(marks.find("way")->rotation, turn, 25);
        }
        EXPECT_EQ(hammer.visible ? std::optional(hammer.position.x) : std::nullopt, hammerX);
    }
    // The last case left the hammer pointing at the trials. Its button brings them to the middle,
    // after which there is nothing out of sight to point to.
    hammer.findAs<Button>("go")->tap();
    run(0.1f);
    Point trials = map.getObjectOffsetOfSv(*map.mapNodeMgr.nodelist[11]);
    EXPECT_NEAR(trials.x, view.width / 2, 1);
    EXPECT_FALSE(hammer.visible);
}

}
