// The lines of a battle report, and the battles that the player saves.
#include "game/battle/system/reporter.h"

#include "game/common/foundation/self_role.h"
#include "tests/battle/rules/teams.h"
#include "tests/game.h"

// Each code is parsed as JSON and turned into text with the cast of ReportCast(info, 2). A
// non-empty expectation is compared only as the start of the line, so wording after it may change
// freely.
TEST(BattleReport, LinesNameTheirHeroAndWhoseDoingTheyAre) {
    Game game({.start = Start::Empty});
    BattleInfo info = wavesRecord({{plain(1)}}, {{plain(1)}, {plain(2)}});
    // The code [19,15,-10] names its hero by 15, so the left hero needs this id to be found.
    info.Self[0].HeroList[0].HeroId = "15";
    std::string name = qnHeroTable[plain(1).TemplateId].name;
    const std::pair<const char*, std::string> cases[] = {
        {R"([4,"R22",120,30])", "  ↖Deals 120 damage to Right[" + name + "], a shield absorbs 30."},
        {R"([19,15,-10])", "  ↖Left[" + name + "] loses 10 morale."},
        {R"([13,"R22"])", "↗Right[" + name + "] begins to act."},
        {R"([13,"R11"])", "↗Right[Caesar] begins to act."},  // a hero of another wave
        {R"([15,1,1])", "The left legend "},
        {R"([23,0])", "↗The right side wins!"},
        {R"([37,15,1])", ""},
        {R"([102,1])", ""},
        {R"("nonsense")", ""},
    };
    for (auto& [code, text] : cases) {
        std::string line = getReporterString(fromJson<Json>(code), ReportCast(info, 2)).text;
        // An empty expectation needs its own branch, because every string starts with the empty
        // one.
        EXPECT_TRUE(text.empty() ? line.empty() : line.starts_with(text)) << code << ": " << line;
    }
}

namespace {
struct SavedBattles : testing::Test {
    Game game{{.start = Start::InGame}};
    std::string path = userPath(format("%d_combatReport.txt", g_Self::getPlayerId()));
    void save(int number) { g_CombatReporter->collectLocal({.UUID = std::to_string(number)}, {}); }
};
}

TEST_F(SavedBattles, AFullListAsksBeforeItDropsTheOldest) {
    // The loop saves one battle more than the list holds, so the last save meets a full list.
    for (int i = 0; i <= int(MaxCombatReport); ++i) save(i);
    game.run(1);
    // Number 0 stays until the question is confirmed.
    EXPECT_TRUE(g_CombatReporter->isLocalCollected("0"));
    game.tap("confirm");
    game.run(1);
    // A second reporter loads the list from disk, so these checks cover the file and not the first
    // one's memory.
    tzCombatReporter nextTime;
    nextTime.loadLocalList();
    ASSERT_EQ(nextTime.localList().size(), MaxCombatReport);
    EXPECT_EQ(nextTime.localList().front().UUID, "20");
    EXPECT_EQ(nextTime.localList().back().UUID, "1");
}

TEST_F(SavedBattles, AFileThatCannotBeReadIsSetAside) {
    // The JSON breaks off after a comma, so parsing fails although the text still holds something
    // worth keeping.
    writeFile(path, R"([{"UUID": "precious", )");
    expectWarning("_combatReport.txt");
    g_CombatReporter->loadLocalList();
    save(1);
    g_CombatReporter->deleteCollect({.UUID = "1"});
    // Saving and then deleting leaves an empty list in a new file, while the damaged text survives
    // untouched under its other name.
    EXPECT_EQ(readFile(path), "{}");
    EXPECT_EQ(readFile(path + ".unreadable"), R"([{"UUID": "precious", )");
}

TEST_F(SavedBattles, AFailedWriteIsNotCalledSaved) {
    // A directory with something in it now stands where the file belongs, so writing there must
    // fail.
    std::filesystem::create_directories(path + "/in the way");
    expectWarning("cannot be written");
    save(1);
    EXPECT_FALSE(g_CombatReporter->isLocalCollected("1"));
    EXPECT_NE(game.notice(), getStringTable(11445));
}
