#include "engine/base/clock.h"
#include "engine/scene/stage.h"
#include "game/city/city_map.h"
#include "game/city/hooks.h"
#include "game/foundation/message.h"
#include "tests/expect.h"

namespace {

class CityTest : public testing::Test {
protected:
    CityTest() {
        cityHooks.getCurForceId = [this] { return chapter; };
        cityHooks.isLockNoTip = cityHooks.isLockAndTip = [this](int function) {
            auto lock = qnFunctionUnlockTable.getRecord(function);
            return !lock || (lock->unlockType == EUnlockType::MainLevel && lock->unlockVal >= chapter);
        };
        g_gameRoad = [this](Request request) { sent.push_back(request.text); };
    }
    ~CityTest() override {
        stage().replace(nullptr);
        cityHooks = {};
        g_gameRoad = nullptr;
        g_GameData::own.clear();
    }
    tzMainMap& open() {
        auto made = std::make_unique<tzMainMap>();
        made->anchor = {0, 0};
        auto& map = *made;
        stage().replace(std::move(made));
        run(0.1f);
        return map;
    }
    void run(float seconds) {
        for (; seconds > 0; seconds -= 1 / 60.f) clock.advance(1 / 60.f), stage().tick(1 / 60.f);
    }
    void tap(Point at, Point slip = {}) {
        stage().touchDown(0, at);
        stage().touchMove(0, at + slip);
        stage().touchUp(0, at + slip);
        run(0.2f);
    }
    void built(std::initializer_list<int> ids) {
        for (int id : ids) g_GameData::FuncAwardInfo.edit().BuildingList.push_back({id});
    }

    TestClock clock;
    int chapter = 3;
    std::vector<std::string> sent;
};

// The arena opens with chapter 2, the trials with 3, the guild with 6.
TEST_F(CityTest, BuildingsRiseOneAfterTheOther) {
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
    nodes[12]->doClickAction();
    run(2);
    EXPECT_EQ(sent, std::vector<std::string>{R"({"BuildingId":12})"}) << "built once, however often it is tapped";

    auto answer = fromJson<Json>(R"({"BuildingList":[{"BuildingId":8},{"BuildingId":12}]})");
    handleAnswer(MSG_ID("GS_Func_BuildingReport_Ack"), answer, nullptr);
    EXPECT_EQ(opened, std::vector{EFuncType::Arena}) << "a new building opens its feature";
    EXPECT_EQ(map.mapNodeMgr.curLockBuildingId, 11);
    EXPECT_EQ(map.mapNodeMgr.getCanUnlockBuild(), nullptr) << "chapter 3 is not passed yet";
}

TEST_F(CityTest, TapsAndDrags) {
    built({8});
    auto& map = open();
    int opened = 0;
    map.onEnterFeature = [&](int function) { opened = function; };
    Point inn = map.getObjectOffsetOfSv(*map.mapNodeMgr.nodelist[8]) + Point{0, 60};
    EXPECT_NEAR(inn.x, map.size().width / 2, 1);

    tap(inn, {60, 0});
    EXPECT_EQ(opened, 0) << "a drag is no tap";
    map.onShow();
    tap(inn, {5, 5});
    EXPECT_EQ(opened, EFuncType::Bar);

    opened = 0;
    stage().touchDown(0, inn);
    stage().touchDown(1, inn + Point{80, 0});
    stage().touchUp(1, inn + Point{80, 0});
    stage().touchUp(0, inn);
    run(0.2f);
    EXPECT_EQ(opened, 0) << "two fingers never tap";
}

}
