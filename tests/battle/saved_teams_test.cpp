// Saved teams, by taps and on the server.
#include "game/battle/line_up/saved_team_list.h"
#include "game/common/foundation/message.h"
#include "game/common/text/language.h"
#include "game/common/window/names.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_wnd.h"
#include "protocol/line_up.h"
#include "tests/battle/line_up_game.h"
#include "tests/server/ask.h"

namespace {
// Brings each test to the team editor with no team saved. The tests then go by taps as a player
// would, and compare the window with the client's own list in g_GameData::LayoutInfo.
class SavedTeams : public testing::Test {
protected:
    SavedTeams() {
        // The higher number goes first: the teams behind a removed one move up, so after removing
        // 1 there would be no team 2 left.
        for (int index : {2, 1}) send(GS_Layout_Remove_Req{.Index = index});  // the rich account's teams
        game.run(0.5);
        showHeroWndTab(EHeroWndTab::Formation);
        game.run(0.5);
        game.press("savedTeams");
        EXPECT_TRUE(game.shown("noTeams"));
        game.press("editTeams");
    }
    std::string heroCell(int index) { return dynamic_cast<ListView&>(game.part("heroes")).cell(index)->id; }
    // Leaves two different teams behind: the first with automatic heroes and the proposed name,
    // the second with a single hero in slot 5, legend 3 and a typed name.
    void saveTwo() {
        game.press("team1");
        game.press("auto");
        game.press("save");
        game.press("team2");
        game.press(heroCell(3));
        game.drag("slot1", "slot5");
        game.press("spriteLegendIcon");
        EXPECT_FALSE(game.shown("change"));
        game.press("legend2");
        EXPECT_EQ(game.notice(), getStringTable(10015));
        game.press("legend3");
        game.press("change");
        // The saved name has lost the spaces around it; the tests look for "Rearguard".
        game.type("name", " Rearguard ");
        game.press("save");
    }
    static std::vector<std::string> names() {
        std::vector<std::string> all;
        for (auto& team : *g_GameData::LayoutInfo) all.push_back(team.Name);
        return all;
    }
    using Names = std::vector<std::string>;
    LineUpGame game;
};
}

TEST(SavedTeamNames, TheProposedOneIsAllowedInEveryLanguage) {
    for (auto& language : allLanguages()) {
        // The name is built and checked in the language set here, so both must happen inside the
        // loop.
        setLanguageConfig(language.type);
        EXPECT_EQ(nameFault(defaultTeamName(3)), 0) << defaultTeamName(3);
    }
    // The language is global, and the tests that follow compare English names.
    setLanguageConfig(ELanguageType::en);
}

TEST_F(SavedTeams, AreSavedRenamedMovedAppliedAndDeleted) {
    game.press("team2");  // saves to the first free place, whichever is tapped
    ASSERT_EQ(game.top(), "tzMultEditWnd");
    saveTwo();
    ASSERT_EQ(names(), (Names{"Team 1", "Rearguard"}));

    game.hold("team1");
    game.shot("saved_teams_menu");
    game.press("team1", "rename");
    game.type("input", "Vanguard");
    game.press("confirm");
    game.hold("team2");
    game.press("team2", "toTop");
    EXPECT_EQ(names(), (Names{"Rearguard", "Vanguard"}));
    EXPECT_EQ(game.textIn("team1", "name"), "Rearguard");

    game.press("close");
    game.press("team1");
    EXPECT_EQ(game.notice(), getStringTable(11333));
    // Team 1 is now the former second one. Its hero was dragged to slot 5, which is Layout[4], and
    // he is alone, so one working hero is counted below.
    EXPECT_EQ(game.heroOn("slot5"), findSavedTeam(1)->Layout[4]);
    EXPECT_EQ(g_Self::kFormation->getWorkingHeroCount(), 1);
    EXPECT_EQ(g_GameData::BattleLayout->FormationId, 3);
    game.shot("saved_teams_applied");

    game.hold("team1");
    game.press("team1", "delete");
    game.press("confirm");
    EXPECT_EQ(names(), Names{"Vanguard"});
    // Numbers leave no gap: Vanguard was team 2 and becomes team 1 when the one before it is
    // deleted.
    EXPECT_EQ(findSavedTeam(1)->Index, 1);
}

TEST_F(SavedTeams, AHeroWhoIsGoneLeavesHisSlotFree) {
    constexpr int NotOwned = 2101;
    saveTwo();
    // Puts a hero whom the account doesn't own into slot 1 of the second team, in the client's
    // copy alone. The editor has to take the slot as free, so the next hero tapped lands there.
    g_GameData::LayoutInfo.edit()[1].Layout[0] = NotOwned;
    game.press("team2");
    game.press(heroCell(0));
    int newcomer = game.heroOn("slot1");
    EXPECT_NE(newcomer, 0);
    game.press("save");
    EXPECT_EQ(findSavedTeam(2)->Layout[0], newcomer);
}

TEST_F(SavedTeams, TheEditorRefusesWhatCannotBeSaved) {
    game.press("team1");
    // The first three names are refused for themselves. "Nobody" is a good name, and the refusal
    // is for the team, which has no hero yet: the same name is saved below once heroes are chosen.
    for (auto [name, text] : {std::pair("  ", 10763), {"abc", 11586}, {"what?", 10764}, {"Nobody", 10198}}) {
        game.type("name", name);
        game.press("save");
        EXPECT_EQ(game.notice(), getStringTable(text)) << name;
    }
    game.press("auto");
    game.press("save");
    game.press("team2");
    // Chooses the same heroes as for team 1, which the editor refuses under a second number.
    game.press("auto");
    game.press("save");
    EXPECT_EQ(game.notice(), getStringTable(11899));
    game.press("close");
    game.press("team1");  // the same team may be saved under its own number
    game.press("save");
    EXPECT_EQ(game.top(), "tzMultEditWnd");
}

TEST(LineUpServer, RefusesTeamsThatCannotBe) {
    constexpr int Owned = 1092, Stranger = 1001;
    TestPlayer player;
    struct Case {
        std::array<int, LineUpSlots> layout;
        int code;
    };
    // In turn: a hero of somebody else, one hero twice, no hero at all, a hero in the eighth
    // place, and one hero in the third place, which is allowed. Both requests have to judge a
    // layout alike.
    for (auto [layout, code] : {Case{{Stranger}, EErrorCode::NotOwned},
                                {{Owned, Owned}, EErrorCode::ParamError},
                                {{}, EErrorCode::ParamError},
                                {{0, 0, 0, 0, 0, 0, 0, Owned}, EErrorCode::ParamError},
                                {{0, 0, Owned}, 0}}) {
        EXPECT_EQ(refusal(player, GS_Formation_SetLayout_Req{layout}), code);
        EXPECT_EQ(refusal(player, GS_Layout_SetBattle_Req{FirstFormation, layout}), code);
    }
    EXPECT_EQ(refusal(player, GS_Formation_SetFormation_Req{2}), EErrorCode::NotOwned);

    auto save = [&](int index, const char* name) { return refusal(player, GS_Layout_Set_Req{{index, name, {Owned}}}); };
    // Teams are numbered without gaps, so 2 is refused while there is no team 1.
    EXPECT_EQ(save(2, "A gap"), EErrorCode::ParamError);
    for (auto name : {"abc", "what?", "    ", "A name that is far too long"})
        EXPECT_EQ(save(1, name), EErrorCode::NameIllegal) << name;
    // Rising order matters here, as each number has to follow the last one saved. The refused
    // saves above must have left nothing behind.
    for (int index = 1; index <= MaxSavedTeams; ++index) EXPECT_EQ(save(index, "Fine"), 0);
    EXPECT_EQ(save(MaxSavedTeams + 1, "Fine"), EErrorCode::LimitReached);
    EXPECT_EQ(refusal(player, GS_Layout_Remove_Req{0}), EErrorCode::ParamError);
    EXPECT_EQ(refusal(player, GS_Layout_SortTop_Req{MaxSavedTeams + 1}), EErrorCode::ParamError);
}
