/*
 * Feeds short CSV texts to the table reader and checks the rows, the answers for missing ones, the
 * warnings and the two kinds of index, Group and Steps. TestTable reads its text while it is
 * constructed, so an expected warning has to be announced before the table is made. Damage doesn't
 * stop the reading: the faulty cell or row is dropped, and the rest can be used.
 */
#include "game/common/tables/table.h"

#include "engine/base/files.h"
#include "tests/expect.h"

namespace {

// The defaults of price and picture are values that no text below contains, so a cell that was not
// read can be told from one that was.
struct TestRow {
    int id = 0, level = 0, price = -1;
    TextKey name;
    std::string picture = "none";
    AwardList awards;
    AwardInfo cost;
    std::vector<int> list;
    std::vector<std::array<int, 2>> pairs;
    double rate = 0;
    // Names the members that are columns. The member doubled isn't one: loaded() derives it from
    // the level once the cells are in.
    FIELDS(TestRow, id, level, price, name, picture, awards, cost, list, pairs, rate)

    int doubled = 0;
    bool kept() const { return level != 99; }
    void loaded() { doubled = level * 2; }
};

struct TestTable : TableData<TestRow>, Table<TestRow> {
    // TableData comes first among the bases, since Table is given a reference to it, and read()
    // runs when both exist.
    explicit TestTable(std::string_view text, TableOptions options = {})
        : TableData("test", std::move(options)), Table<TestRow>(static_cast<TableBase&>(*this)) {
        read(text);
    }
    using Table<TestRow>::size;
};

}  // namespace

TEST(Table, ReadsEveryKindOfCell) {
    // A column may carry a default after "=", filled in from the row's other cells. Row 7 has an
    // empty name, so level 1 makes it language.money.name.1, while its own picture replaces the
    // default. Row 8 ends early and gets p/8.png. Both kinds of line end are mixed on purpose.
    TestTable table("# a note\r\n"
                    "\"# another, which a spreadsheet has put in quotes\",,\r\n"
                    "id,level,name=language.money.name.{level},picture=p/{id}.png,awards,cost,list,pairs,rate,,\r\n"
                    "7,1,,\"a, \"\"b\"\"\",1:2:100 5:1001:1,3:30311:2,5 6 7,1:2 3:4,0.05\r\n"
                    "\n"
                    ",,,,\r\n"  // a row that a spreadsheet has emptied
                    "8,2\n"
                    "9,99\n");
    auto& row = table[7];
    EXPECT_EQ(row.name(), "Gold");
    EXPECT_EQ(row.picture, "a, \"b\"");
    ASSERT_EQ(row.awards.size(), 2u);
    // An award is type:id:count, and spaces separate the awards of a list.
    EXPECT_EQ(row.awards[1].Id, 1001);
    EXPECT_EQ(row.cost.Count, 2);
    EXPECT_EQ(row.list, (std::vector{5, 6, 7}));
    EXPECT_EQ(row.pairs[1][1], 4);
    EXPECT_EQ(row.rate, 0.05);
    EXPECT_EQ(table[8].picture, "p/8.png");
    EXPECT_EQ(table[8].doubled, 4);
    EXPECT_EQ(table.size(), 2u) << "a row that isn't kept leaves no trace";

    EXPECT_TRUE(table.intact());
    // Writes past the table's const access; intact() has to notice that the row is no longer what
    // was loaded.
    const_cast<TestRow&>(row).rate = 5;
    EXPECT_FALSE(table.intact());
}

TEST(Table, AnswersMissingRows) {
    TestTable table("id,level\n1,5\n2,6\n");
    EXPECT_EQ(table.getRecord(3), nullptr);
    // Indexing never fails: without a fallback it gives a row of defaults, whereas getRecord gives
    // null.
    EXPECT_EQ(table[3].price, -1);
    EXPECT_EQ(table[3].name(), "");

    TestTable fallback("id,level\n1,5\n", {.fallback = {1}, .missing = "no such thing: "});
    expectWarning("no such thing: 3");
    EXPECT_EQ(fallback[3].level, 5);

    TestTable two("id,level,price\n1,1,10\n1,2,20\n2,1,30\n", {.keys = 2, .fallback = {2, 1}});
    EXPECT_EQ(two(1, 2).price, 20);
    // Level 3 is missing for id 1, so the fallback row with the keys 2 and 1 answers.
    EXPECT_EQ(two(1, 3).price, 30);
    EXPECT_EQ(two.getRecord(2, 2), nullptr);
}

TEST(Table, NamesWhatIsDamagedAndGoesOn) {
    expectWarning("test.csv: the column levle is unknown");
    expectWarning("test.csv:3 (id 2): price cannot be \"cheap\"");
    expectWarning("test.csv:4 (id 3): has more cells than columns");
    expectWarning("test.csv (id 3): is there twice");
    TestTable table("id,levle,price\n1,5,10\n2,6,cheap\n3,7,30,40\n3,8,50\n");
    EXPECT_EQ(table[1].price, 10);
    EXPECT_EQ(table[2].price, -1);
    EXPECT_EQ(table[3].price, 30) << "the first of two rows counts";

    expectWarning("test.csv: none of its columns is known. Cells need commas between them, and the file UTF-8");
    EXPECT_EQ(TestTable("id;level;price\n1;5;10\n").size(), 0u);

    // Gaps count within one id: 4 after 2 is reported, but id 2 may begin at level 7.
    expectWarning("test.csv (id 1, level 4): follows a missing level");
    TestTable("id,level\n1,1\n1,2\n1,4\n2,7\n", {.keys = 2});

    expectWarning("nowhere/tz_nothingCsv.csv: cannot be read");
    EXPECT_EQ(TableData<TestRow>("nowhere/tz_nothingCsv").size(), 0u);
}

TEST(Table, AFileThatWasCutOffIsNamed) {
    const std::string downloads = testing::TempDir() + "client_table_test/";
    // The last line has no line break, which is how a cut-off file is recognized. Both rows are
    // read all the same, in spite of the byte order mark before the header.
    writeFile(downloads + "config/force/tz_forceCsv.csv", "\uFEFFid,level,price\n1,2,30\n2,2");
    auto packaged = setAssetFolders({downloads});
    expectWarning("config/force/tz_forceCsv.csv was cut off");
    EXPECT_EQ(TableData<TestRow>("config/force/tz_forceCsv").size(), 2u);
    // The former folders are put back before the temporary ones are deleted.
    setAssetFolders(packaged);
    std::filesystem::remove_all(downloads);
}

TEST(Table, GroupsAndSteps) {
    TestTable table("id,level,price\n1,2,30\n2,1,10\n3,2,20\n");
    Group byLevel{table, &TestRow::level};
    Group sorted{table, &TestRow::level, &TestRow::price};
    EXPECT_EQ(byLevel[2].front()->id, 1);
    // Rows of a group keep the order of the table unless a second member sorts them: price 20 of
    // id 3 then comes before 30 of id 1.
    EXPECT_EQ(sorted[2].front()->id, 3);
    EXPECT_TRUE(byLevel[9].empty());

    Steps prices{table, &TestRow::price};
    // The steps are in order of price, unlike the rows. next() looks for the first price above the
    // value and reached() for the last one not above it; past either end the answer is null.
    EXPECT_EQ(prices.next(10)->price, 20);
    EXPECT_EQ(prices.reached(29)->price, 20);
    EXPECT_EQ(prices.reached(30)->price, 30);
    EXPECT_EQ(prices.next(30), nullptr);
    EXPECT_EQ(prices.reached(9), nullptr);
}
