/*
 * Goes through the game's own tables, settings and layouts and looks for faults in their content,
 * so a change of data alone can make these tests fail. The first test has no expectation of its
 * own and prints the number of rows and the time taken.
 */
#include <gmock/gmock.h>

#include "engine/scene/layout/check.h"
#include "game/common/tables/player_tables.h"
#include "tests/expect.h"
#include "workshop/commands.h"

TEST(Content, EveryTableLoads) {
    auto start = std::chrono::steady_clock::now();
    std::size_t rows = 0;
    for (auto table : TableBase::all()) rows += table->size();
    for (auto settings : SettingsBase::all()) settings->load();
    std::printf("%zu tables, %zu rows, %.1f ms\n", TableBase::all().size(), rows,
                std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
}

TEST(Content, EveryReferenceLeadsSomewhere) { checkTables(); }

TEST(Content, NoLayoutHasAFault) { EXPECT_THAT(checkLayouts(), testing::IsEmpty()); }

TEST(Content, TheElfOfTheCitySpeaksPlainly) {
    for (auto& talk : qnMainTalkTable) {
        EXPECT_FALSE(talk.text().empty()) << talk.id;
        // A key that has no text is shown as itself, so "language." here means a missing text.
        for (auto rest : {"[", "]", "language."}) EXPECT_EQ(talk.text().find(rest), std::string::npos) << talk.text();
    }
}
