// The main screen keeps up with what happens elsewhere.
#include "game/city/main_screen/menu_wnd.h"
#include "game/city/main_screen/news_wnd.h"
#include "game/city/map/city_map.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/new_tag.h"
#include "game/offers/activity/activity_handler.h"
#include "protocol/activity.h"
#include "protocol/force.h"
#include "protocol/formation.h"
#include "protocol/task.h"
#include "tests/city/news_page.h"
#include "tests/game.h"

namespace {

// Starts the game and leaves only the main screen. The first half second lets windows that open on
// entering appear, so that they can be closed, and the second lets the screen settle.
struct MainScreenFreshness : testing::Test {
    MainScreenFreshness() {
        game.run(0.5);
        game.closeWindows();
        game.run(0.5);
    }
    Game game{{.start = Start::InGame}};
};

// The node itself counts too, so a leaf gives 1.
int countNodes(const Node& root) {
    int count = 1;
    for (Node* child : root.children()) count += countNodes(*child);
    return count;
}

}

TEST_F(MainScreenFreshness, TheTrackerShowsWhatWasDoneMeanwhile) {
    // All tasks get the same numbers, so the text is the same whichever one the tracker picks.
    for (TaskInfo& task : *g_GameData::PeerageInfo.edit().UpgradeTask) {
        task.State = ECommonState::NO;
        task.Reach = 12;
        task.Target = 345;
    }
    // The test sends no event after the change, and the tracker has to catch up within 1.1
    // seconds.
    game.run(1.1);
    EXPECT_EQ(game.part("tzMainWnd.peerage").findAs<Label>("count")->text(), "12/345");
}

TEST_F(MainScreenFreshness, TheTrackerCallsForThePromotionThatWaits) {
    for (TaskInfo& task : *g_GameData::PeerageInfo.edit().UpgradeTask) task.State = ECommonState::END;
    game.run(1.1);
    EXPECT_EQ(game.part("tzMainWnd.peerage").findAs<Label>("line")->text(), "All tasks done: claim your new title!");
}

// Next to the rail at the edge, a speech bubble moves aside, towards the inn's name.
TEST_F(MainScreenFreshness, SpeechLeavesTheNamesOfBuildingsInSight) {
    auto& city = dynamic_cast<CityMap&>(game.part("city"));
    // The inn is looked up by the feature it opens, so the test does not depend on its building
    // id.
    auto& inn = *std::ranges::find_if(city.mapNodeMgr.nodelist, [](auto& node) {
                     return node.second->record.type == EFuncType::Bar;
                 })->second;
    tzCityHero& hero = *city.cityHeroMgr.cityHeroList.back();
    game.run(0.1);
    // Walking would carry the hero away from the place set below.
    hero.stop("walk");
    hero.visible = true;
    hero.position = inn.position + Point{225, -120};
    // Forty wide letters make a bubble large enough to reach the inn's name unless it is placed
    // with care.
    hero.tipTalk.refreshSlogan(std::string(40, 'w'));
    game.run(1);
    Rect name = inn.spriteBg->screenRect(), bubble = hero.tipTalk.find("bubble")->screenRect();
    // This proves that the bubble did move towards the name. Without it, the check below could
    // pass with the bubble on its usual side.
    EXPECT_LT(bubble.center().x, hero.screenRect().x) << "it has stepped aside";
    Rect both = bubble.intersect(name);
    // The two are apart as soon as their overlap lacks either width or height, so touching edges
    // are allowed.
    EXPECT_TRUE(both.width <= 0 || both.height <= 0);
}

TEST_F(MainScreenFreshness, TheCityHoistsANewFlag) {
    // Sets the flag, announces it and counts the nodes of the city. A flag is recognised only by
    // the nodes it adds, so the test does not depend on how it is drawn.
    auto fly = [&](const GivenId& flag) {
        g_GameData::BattleLayout.edit().FlagId = flag;
        Event_Update_Flag.send();
        return countNodes(game.part("tzMainWnd.city"));
    };
    // The layout refers to a flag by FlagId, so the player must own one with this id before it can
    // fly.
    g_GameData::FlagList.edit() = {makeRef(FlagInfo{.FlagId = "new", .TemplateId = 1})};
    int bare = fly("");
    EXPECT_GT(fly("new"), bare);
}

TEST_F(MainScreenFreshness, TheVipButtonShowsItsOffer) {
    auto& icon = *game.part("tzMainWnd.activities").find("vip")->findAs<Sprite>("icon");
    EXPECT_EQ(icon.texture()->name, "image/tz_main/main_lu_vip1.png");
}

TEST_F(MainScreenFreshness, BattleReportsAreGreyButOpen) {
    g_GameData::ForceInfo.edit().LevelId = 1001;
    // At level 1 the reports are still locked, which turns the button grey, yet a tap must not end
    // at the lock window.
    g_GameData::RoleBaseInfo.edit().Level = 1;
    showMenuWnd();
    game.run(1.1);
    EXPECT_TRUE(game.part("reports").grey);
    dynamic_cast<Button&>(game.part("reports")).tap();
    EXPECT_NE(game.top(), "tzLockTipWnd");
}

TEST_F(MainScreenFreshness, TheBackKeyClosesTheNews) {
    NewsPage news;
    showSubjectWnd();
    game.run(0.5);
    ASSERT_EQ(game.top(), "tzSubjectWnd");
    game.back();
    EXPECT_NE(game.top(), "tzSubjectWnd");
}

TEST_F(MainScreenFreshness, TheNewsShowEachPageWhoseTimeItIs) {
    NewsPage news;
    constexpr int Titles[] = {10108, 13107, 13119};  // "Arena", "Season", "New server"
    // The new pages are copies of the first, so they differ only in what is set below.
    news.pages.resize(std::size(Titles), news.pages.front());
    for (std::size_t i = 0; i < news.pages.size(); ++i) news.pages[i].stringTableId = Titles[i];
    // The middle page ended long ago, so the first tap on "know" must lead from page 0 straight to
    // page 2, and the second closes the window.
    news.pages[1].endTime = "2001-01-01 00:00:00";
    showSubjectWnd();
    game.run(0.5);
    EXPECT_EQ(game.text("name"), getStringTable(Titles[0]));
    game.tap("know");
    EXPECT_EQ(game.text("name"), getStringTable(Titles[2]));
    game.tap("know");
    EXPECT_NE(game.top(), "tzSubjectWnd");
}

TEST_F(MainScreenFreshness, TheDepositIsNewOnceItShows) {
    g_GameData::ActivityInfo.edit().DepositInfo.emplace();
    // The tags are checked by hand, so the test need not wait for the game to do it.
    g_Self::kNewTagHandler->checkNewTag();
    EXPECT_TRUE(g_Self::kNewTagHandler->isNewTag(ENewTagType::Deposit));
}
