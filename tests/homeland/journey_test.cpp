// The homeland from start to finish: from the map into its windows, and back.
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "game/homeland/state/home_openers.h"
#include "tests/homeland/land.h"

namespace {
// These are types, whereas Hut, Mill and House of the fixture are ids of single buildings. Type 3
// is a library, but building 3 is the mill, so build() takes the former and fill() the latter.
constexpr int HutType = 2, Library = 3, MillType = 4, Mine = 7, Hunter = 17;

class HomeJourney : public OnHomeLand {
protected:
    // Researches all branches that the tower allows.
    void research() {
        // Leaves out the main line, which claimAndRise() reaches through the task panel.
        auto isOpen = [](const HomeTechRow& tech) {
            return tech.type != HomeTechRow::MainLine && !home->getTech(tech.id) && home->getTechCanActive(tech.id);
        };
        // One finished branch can open another that stands earlier in the table, so the table is
        // gone through three times.
        for (int round = 0; round < 3; ++round)
            for (auto& tech : homeTechRecords)
                if (isOpen(tech)) {
                    send(GS_HomelandTech_Active_Req{tech.id, 1});
                    // The answer has to arrive before the next isOpen() asks what is researched.
                    game.run(0.1);
                }
        leaveWindows();
    }

    void build(int type) {
        int before = home->getBuildCount(type);
        auto offered = home->getBuildList();
        tap("build");
        // Only visible cards can be found and tapped, so the list is first scrolled to the type's
        // position among the buildings on offer.
        Windows::top()->list("typeCards").scrollTo(int(std::ranges::find(offered, type) - offered.begin()));
        game.run(0.2);
        for (Node* card : allShown(game.part("typeCards"), "card"))
            if (Panel(*card).part<Label>("name").text() == homeBuildRecords[type].name()) {
                tap(*card);
                break;
            }
        tap("confirmMove");
        tap("build");
        EXPECT_EQ(game.top(), "tzHomeLandScoreUpWnd");
        leaveWindows();
        // A failed ASSERT leaves only this helper; the test that called it goes on.
        ASSERT_EQ(home->getBuildCount(type), before + 1);
    }

    void fill(int buildId) {
        gotoBuildAnim(buildId, false);
        game.run(0.8);
        tap("info");
        tap("fastSet");
        leaveWindows();
    }

    void claimAndRise() {
        int level = home->getMainLevel();
        // A tower level has five tasks. Claiming one brings the next onto the same panel, so the
        // same button is tapped each time.
        for (int task = 0; task < 5; ++task) {
            ASSERT_EQ(game.text("taskCount"), getStringTable(11617)) << game.text("line");  // "Ready to claim"
            tap("mainTask");
            leaveWindows();
        }
        // The tower must not be at its top level here, since the next level is read without a
        // check.
        int tech = nextLevelOf(*home->getMainBuild())->techId;
        EXPECT_TRUE(game.shown("needTech"));
        tap("mainTask");
        tap(format("tech%d", tech));
        tap("diamonds");
        tap("confirm");
        // Goes back until the land is on top, however many windows the research has opened, but
        // gives up after three steps.
        for (int open = 0; open < 3 && game.top() != "tzHomeLandWnd"; ++open) {
            game.back();
            game.run(0.4);
        }

        EXPECT_TRUE(game.shown("canPay"));
        tap("mainTask");
        game.shot("home_tower_upgrade");
        EXPECT_FALSE(game.shown("tzHomeLandWnd.top"));
        tap("diamonds");
        tap("confirm");
        EXPECT_EQ(home->getMainLevel(), level + 1);
        EXPECT_TRUE(shows(map(), "fireworks"));
        leaveWindows();
        EXPECT_TRUE(game.shown("top"));
    }
};

TEST_F(HomeJourney, TheTaskPanelLeadsFromTheFirstTowerToTheThird) {
    beBeginner();
    enter();
    research();
    for (int type : {Hunter, HutType, MillType}) build(type);
    for (int house = House; house < House + 4; ++house) fill(house);
    claimAndRise();

    research();
    for (int type : {Library, Mine, Mine, EHomeBuildType::Airship}) build(type);
    EXPECT_EQ(homeland().WildEvent.EventList.size(), 8u);  // the new airship finds events at once
    // Walks over a copy, because filling a building changes the very list that is being read.
    for (auto work : std::vector(homeland().MapInfo.ProduceList)) fill(work.BuildId);
    claimAndRise();
    EXPECT_FALSE(allShown(map(), "resident").empty());
    EXPECT_TRUE(game.shown("wild"));
}

TEST_F(HomeJourney, WhereNamesAreLongTheMapsButtonsHaveNone) {
    // Set before entering, so that the map's window is built in that language.
    g_eLanguage = ELanguageType::fr;
    enter();
    for (auto entry : {"build", "tech", "wild"}) EXPECT_FALSE(shows(game.part(entry), "title"));
}

TEST_F(HomeJourney, WhatLeadsOntoTheMapClosesTheWindowsThatCoverIt) {
    enter();
    tap("citizens");
    tap("money62");
    tap(*allShown(game.part("makers"), "go").front());
    ASSERT_EQ(game.top(), "tzHomeLandWnd");
    EXPECT_TRUE(game.shown("menu"));
}

TEST_F(HomeJourney, ATaskOfTheCampaignLeadsThereAndOnToTheCity) {
    enter();
    tap("mainTask");
    // The task of the campaign is the last one in the list.
    tap(*game.part("tasks").children().back()->find("button"));
    EXPECT_FALSE(Windows::find("tzHomeLandWnd")->isShow());
    game.back();
    game.run(1);
    EXPECT_EQ(game.top(), "tzMainWnd");
}

TEST_F(HomeJourney, AnInvaderIsFoughtFromTheLandAndIsGoneOnTheReturn) {
    enter();
    // The number is kept, not the list, since the list shrinks once the fight is won.
    auto invaders = homeland().ForceInfo.EnemyList.size();
    tap("gotoForce");
    tap("fight");
    tap("btnFight");
    // Automatic combat is switched on only when the fight is running.
    ASSERT_TRUE(game.until([] { return g_CombatSystem->isFighting(); }));
    g_CombatSystem->setAutoCombat(true);
    ASSERT_TRUE(game.until([=] { return homeland().ForceInfo.EnemyList.size() < invaders; }, 300));
    game.run(6);
    game.back();
    game.run(1);
    ASSERT_EQ(game.top(), "tzHomeLandWnd");
    auto& firstMark = dynamic_cast<Sprite&>(*game.part("invaders").children().front());
    EXPECT_THAT(firstMark.texture()->name, testing::HasSubstr("fight_ok"));
    game.run(20);  // the invader walks to the next corner
    EXPECT_EQ(allShown(map(), "invader").size(), invaders - 1);
}

TEST_F(HomeJourney, WhatAWorkerMakesReachesTheMoneyBarWhileThePlayerWatches) {
    beBeginner();
    // Emptied before entering, so that the hour's output can't be cut off by the limit of 3000.
    game.player().stack(EResourceType::Money, EMoneyType::HomeLight).Count = 0;
    enter();
    fill(Hut);
    EXPECT_TRUE(shows(building(Hut), "production"));
    // Names the window as well, because the amount meant is the one on the land's own bar, even
    // while another window lies over it.
    auto onBar = [&] { return Panel(game.part("tzHomeLandWnd.money61")).part<Label>("amount").text(); };
    auto before = getResourceMoneyByType(EMoneyType::HomeLight);
    EXPECT_EQ(onBar(), format("%d/3000", before));

    // Moves the server's clock by an hour. The window counts by its own frames, so it is told
    // separately that time has passed, and then fetches the 120 that a rate of 120/h has made.
    game.clock.advance(3600);
    Windows::top()->onFrameUpdate(300);  // as if it had been open that long
    game.run(1);
    tap("money61");
    EXPECT_EQ(game.text("total"), "120/h");
    EXPECT_EQ(getResourceMoneyByType(EMoneyType::HomeLight), before + 120);
    EXPECT_EQ(onBar(), format("%d/3000", getResourceMoneyByType(EMoneyType::HomeLight)));
}

}
