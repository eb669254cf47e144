// Waking, raising and choosing legends.
#include "game/battle/line_up/legend_picker.h"
#include "game/city/map/city_map.h"
#include "game/common/window/link.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/tech/tech_handler.h"
#include "game/modes/mirage/mirage_handler.h"
#include "protocol/legend.h"
#include "protocol/line_up.h"
#include "server/common/grown_team.h"
#include "tests/patient_game.h"
#include "tests/sent.h"
#include "tests/server/ask.h"

// Takes legends from sleeping to fully raised through the windows, chooses them for different
// line-ups, and checks the server's limits and its luck with skills. The window tests need a
// legend that is still asleep, which sleepingLegend finds as the first such row of the table. It
// reads the result of the search unchecked, so at least one legend must be asleep when it is
// called. It also depends on the game being up, as it asks the client what is open.
static int sleepingLegend() {
    return std::ranges::find_if(qnFormationCsvTable, [](auto& row) { return !g_Self::kFormation->isTechOpen(row.id); })
        ->id;
}

TEST(Tech, ALegendIsWokenLevelledGradedAndUsed) {
    MainScreenGame game;
    int id = sleepingLegend();
    auto before = g_GameData::RoleBaseInfo->FV;
    execLink("tech");
    game.run(0.5);
    game.press(format("tech%d", id), "card");
    EXPECT_TRUE(game.part("star").grey);
    game.press("star");
    EXPECT_EQ(game.notice(), getStringTable(13048));
    game.shot("tech_asleep");
    game.press("upgrade");
    while (game.top() != "tzTechWnd") Windows::top()->hide();
    game.run(0.5);
    // Waking gives level 1, so 19 presses lead to level 20, where the button goes until the grade
    // is raised.
    for (int level = 1; level < 20; ++level) game.press("upgrade");
    EXPECT_FALSE(game.shown("upgrade"));
    EXPECT_EQ(g_Self::kFormation->getFormationDetail(id)->SkillList.size(), 3);
    game.press("grade");
    EXPECT_TRUE(game.shown("upgrade"));
    EXPECT_EQ(game.text("bonus"), getStringTable(13122, "1.9%"));
    EXPECT_GT(g_GameData::RoleBaseInfo->FV, before);

    game.press("star");
    game.press("up");  // the first try always succeeds
    EXPECT_EQ(game.text("attempts"), "2");
    game.press("close");
    game.press("change");
    EXPECT_EQ(g_GameData::BattleLayout->FormationId, id);
    // The legend already leads the line-up, so choosing it again only brings a notice.
    game.press("change");
    EXPECT_EQ(game.notice(), getStringTable(13128));
}

TEST(Tech, TheForgeInTheCityLeadsToTheLegends) {
    constexpr int Forge = 3;
    MainScreenGame game;
    game.run(1);
    game.closeWindows();
    auto& city = dynamic_cast<CityMap&>(game.part("city"));
    // The map has to finish moving first, as the tap goes to where the building then stands on the
    // screen.
    city.gotoPointPos(Forge);
    game.run(1);
    game.tap(city.mapNodeMgr.nodelist.at(Forge)->spriteBg->screenRect().center());
    EXPECT_TRUE(game.until([&] { return game.top() == "tzTechWnd"; }, 2)) << game.top();
}

TEST(Tech, OnlyTheLineUpsChoiceGoesToTheServer) {
    MainScreenGame game;
    int id = sleepingLegend();
    send(GS_Formation_Activate_Req{id});
    game.run(0.5);
    Sent<GS_Formation_SetFormation_Req> sent;
    // With a pointer the choice is only written there: no request, and the window closes. With
    // null it is the line-up's own choice: one request, and the window stays. The cast gives both
    // elements of the list the same type.
    for (int* kept : {&g_Self::kMirageHandler->formationId, (int*)nullptr}) {
        showTechChangeWnd(kept);
        game.run(0.5);
        game.press(format("legend%d", id), "card");
        game.press("change");
        EXPECT_EQ(sent.size(), !kept);
        EXPECT_EQ(game.top() == "tzTechChangeWnd", !kept);
    }
    EXPECT_EQ(g_Self::kMirageHandler->formationId, id);
    // The legend is in use now, so there is nothing left to change.
    EXPECT_FALSE(game.shown("change"));
}

TEST(Tech, FailedTriesBlessUntilOneIsCertain) {
    // Fixes the random numbers, so the run of failures is the same each time.
    Seeded always(1);
    TestPlayer player(Rich);
    // Plenty of material, so that the loop ends at the highest level and not for want of items.
    player.give(EResourceType::Item, 31801, 1'000'000);
    giveLegend(player, 2, getTechLevelCap());
    // Returns a copy, so was keeps the state from before the try.
    auto skill = [&] { return player.read(g_GameData::FormationInfo).FormationList.back().SkillList.front(); };
    int failures = 0;
    for (auto was = skill(); !refusal(player, GS_Formation_ActSkillLevel_Req{2}); was = skill()) {
        bool failed = skill().Level == was.Level;
        failures += failed;
        // A failure adds the blessing of the row for the next level, a success sets it to 0. With
        // 20 held and 10 in the row, a failure must leave 30.
        EXPECT_EQ(skill().Bless, failed ? was.Bless + qnFormationActSkillUpgradeTable[was.Level + 1].bless : 0);
        // A full blessing makes the next try certain, so a failure may never leave one behind.
        // ASSERT stops the loop at the first breach.
        ASSERT_LT(skill().Bless, FullBless);
    }
    // Without a failure the loop would not have tested the blessing at all.
    EXPECT_GT(failures, 0);
    EXPECT_EQ(skill().Level, 20);
}

TEST(Tech, LevelsStopAtTheGradeAndAtTheRolesLevel) {
    TestPlayer player(Rich);
    giveLegend(player, 2, 19);
    EXPECT_EQ(refusal(player, GS_Formation_GradeUpgrade_Req{2}), EErrorCode::LevelTooLow);
    // Two levels from 19 would be 21, past the 20 that the grade allows.
    EXPECT_EQ(refusal(player, GS_Formation_LevelUpgrade_Req{2, 2}), EErrorCode::LimitReached);
    player.role().Level = 19;
    // One level would fit the grade, but level 20 is above the role's 19.
    EXPECT_EQ(refusal(player, GS_Formation_LevelUpgrade_Req{2, 1}), EErrorCode::LevelTooLow);
}
