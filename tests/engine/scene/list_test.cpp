/*
 * Checks a list that makes cells for the rows in sight and reuses them while it scrolls. The
 * fixture fills a list with 10000 numbers through fill(), which labels and sizes a cell from items
 * and length; a test changes those, calls fill() again and looks at the cells, often through
 * read(). Rows are 90 high with a gap of 10, so unless a test changes that, row i begins 100 * i
 * below the list's top edge, which is at 1100 on the screen.
 */
#include "engine/scene/list.h"

#include "engine/scene/button.h"
#include "engine/scene/layout/reader.h"
#include "tests/engine/scene/fingers.h"

namespace {
struct ListTest : Fingers {
    ListView& list = place<ListView>({100, 100, 500, 1000});
    int made = 0;
    std::vector<int> items = std::vector<int>(10000);
    std::function<float(int)> length = [](int) { return 90.f; };

    ListTest() {
        std::iota(items.begin(), items.end(), 0);
        list.makeCell = [this](std::string_view) {
            ++made;
            auto cell = std::make_unique<Label>();
            cell->setSize({480, 90});
            return cell;
        };
        fill();
    }
    void fill() {
        list.fill(items, [this](Label& cell, int item) {
            cell.setText(std::to_string(item));
            // A reused cell still has the length of its former row, so the length is set at each
            // filling.
            cell.setSize({480, length(item)});
        });
        frames(1);
    }
    // The visible texts from top to bottom. Fails if anything overlaps or leaves a gap.
    std::vector<int> read() {
        std::vector<int> texts;
        // Needs at least one row: for an empty list the pair is (0, -1), and the first cell is
        // looked at below.
        auto [first, last] = list.inSight();
        for (int i = first; i <= last; ++i) {
            texts.push_back(std::stoi(dynamic_cast<Label&>(*list.cell(i)).text()));
            float space = i > first ? list.cell(i - 1)->screenRect().y - list.cell(i)->screenRect().top() : 10;
            EXPECT_NEAR(space, 10, 0.1) << i;
        }
        EXPECT_GE(list.cell(first)->screenRect().top(), std::min(1099.f, list.screenRect().top() - 11));
        return texts;
    }
};
}

TEST_F(ListTest, HoldsOnlyTheCellsInSight) {
    // Rows 0 to 9 with their gaps take up the 1000 exactly; row 10 begins on the lower edge and
    // still counts as in sight.
    EXPECT_EQ(read(), (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10}));
    for (int i = 0; i < 200; ++i) {
        list.scrollTo(Point{0, i * 437.f}, 0);
        frames(1);
        auto seen = read();
        // A row stays in sight until the gap below it has gone too: for i = 27 the offset is
        // 11799, so row 117 is first although its lower edge, 1100 + 99 - 90 = 1109, is above the
        // list.
        EXPECT_EQ(seen.front(), i * 437 / 100);
        EXPECT_EQ(list.cell(seen.front())->screenRect().top(), 1100 + i * 437 % 100);
    }
    EXPECT_LE(made, 13);
    list.scrollTo(9999);
    frames(1);
    EXPECT_EQ(read().back(), 9999);
}

TEST_F(ListTest, KeepsItsPlaceWhateverTheLengthsTurnOutToBe) {
    length = [](int item) { return 60.f + item * 37 % 150; };
    fill();
    list.scrollTo(5000);
    frames(1);
    EXPECT_NEAR(list.cell(5000)->screenRect().center().y, 600, 1);
    down({300, 600});
    move({300, 600}, {300, 580}, 2);
    // Read after the first 20 units, so that what it takes to start a drag doesn't enter the
    // comparison; 580 - 200 = 380 remain.
    float y = list.cell(5000)->screenRect().y;
    move({300, 580}, {300, 200});  // into rows of unknown height: what is under the finger must stay there
    EXPECT_NEAR(list.cell(5000)->screenRect().y, y - 380, 1);
    read();
    up({300, 200});
    frames(100);
    list.scrollTo(10, 0.3f);
    frames(20);
    EXPECT_NEAR(list.cell(10)->screenRect().center().y, 600, 400);
}

TEST_F(ListTest, RefillKeepsThePlaceAndTheCells) {
    list.scrollTo(Point{0, 5030}, 0);
    frames(1);
    Node* cell = list.cell(52);
    int before = made;
    items[52] = 7;
    items.resize(9000);
    fill();
    EXPECT_EQ(list.scrolled().y, 5030);
    EXPECT_EQ(list.cell(52), cell);
    EXPECT_EQ(read()[2], 7);
    EXPECT_EQ(made, before);
    items.resize(3);
    fill();
    frames(60);
    EXPECT_EQ(read(), (std::vector{0, 1, 2}));
    items.clear();
    fill();
    EXPECT_EQ(list.inSight(), std::pair(0, -1));
}

TEST_F(ListTest, FollowsTheNewestLine) {
    items.resize(50);
    list.followsEnd = true;
    fill();
    list.scrollTo(49);
    frames(1);
    items.push_back(50);
    fill();
    frames(20);
    EXPECT_EQ(read().back(), 50);
    for (int burst = 0; burst < 2; ++burst) {  // the second one comes while the list is on its way
        for (int line = 0; line < 20; ++line) {
            items.push_back(51);
            items.erase(items.begin());
            // One line is added and one dropped at the front, so the count stays 51; only
            // addedInFront(-1) tells that the rows have moved up by one.
            list.addedInFront(-1).fill(int(items.size()), [](Node&, int) {});
        }
        frames(3);
    }
    frames(20);
    EXPECT_EQ(list.inSight().second, std::ssize(items) - 1);
    list.scrollTo(Point{0, 1000}, 0);
    frames(1);
    items.push_back(52);
    fill();
    frames(20);
    EXPECT_EQ(list.scrolled().y, 1000) << "the player reads something older";

    list.scrollTo(int(items.size()) - 1);
    frames(1);
    stage().wheel({300, 500}, 1);
    frames(1);
    // The wheel is still carrying the list on, so after the refill it must end above this offset,
    // not at the new last line.
    const float up = list.scrolled().y;
    items.push_back(53);
    fill();
    frames(20);
    EXPECT_LT(list.scrolled().y, up) << "the player is on their way to older lines";
}

TEST_F(ListTest, StillReachesItsGoalIfLinesComeInFrontMeanwhile) {
    items = {100, 101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111, 112, 113, 114, 115};
    fill();
    list.scrollTo(15, 0.2f);
    frames(3);
    items.insert(items.begin(), 30, 0);
    // Told before the refill. The goal, row 15, is now row 45; without the shift the list would
    // head for one of the inserted zeros.
    list.addedInFront(30);
    fill();
    frames(30);
    EXPECT_EQ(read().back(), 115);
}

TEST_F(ListTest, AsksForMoreOnceAtItsEnd) {
    int asked = 0;
    list.onEnd = [&] { ++asked; };
    frames(2);
    EXPECT_EQ(asked, 0);
    list.scrollTo(9999);
    frames(5);
    EXPECT_EQ(asked, 1);
    items.push_back(1);
    fill();
    list.scrollTo(10000, 0.1f);
    frames(10);
    EXPECT_EQ(asked, 2);
}

TEST_F(ListTest, TapsSelectAndDragsDont) {
    int tapped = -1;
    list.onTap = [&](int index) { tapped = index; };
    // 10 units in all are still a tap; y 750 lies in row 3, which spans 710 to 800.
    drag({300, 750}, {300, 760}, 2);
    EXPECT_EQ(tapped, 3);
    EXPECT_EQ(list.selected(), 3);
    drag({300, 350}, {300, 450});
    frames(100);
    EXPECT_EQ(tapped, 3);
    list.cell(5)->add<Button>("ui/button_green").position = {240, 45};
    tap(*list.cell(5));
    EXPECT_EQ(tapped, 3) << "the button in the cell has it";

    Rect place = list.cell(4)->screenRect();
    Point edge{place.x + 1, place.center().y};
    stage().touchDown(0, edge);
    frames(10);
    stage().touchUp(0, edge);
    EXPECT_EQ(tapped, 4) << "though the cell has sunk away from the finger";
}

TEST_F(ListTest, ASecondThumbLetsTheFirstRowSpringBackAndTapsItsOwn) {
    Point first = list.cell(3)->screenRect().center(), second = list.cell(6)->screenRect().center();
    for (int liftedFirst : {0, 1}) {
        int tapped = -1;
        list.onTap = [&](int row) { tapped = row; };
        forgetLastTap();
        down(first, 0);
        frames(5);
        down(second, 1);
        frames(5);
        up(liftedFirst ? second : first, liftedFirst);
        // Either finger may be lifted first; the tap belongs to the later touch, so row 6 answers
        // in both passes and row 3 returns to full size.
        up(liftedFirst ? first : second, 1 - liftedFirst);
        frames(30);
        EXPECT_EQ(tapped, 6) << liftedFirst;
        for (int row : {3, 6}) EXPECT_FLOAT_EQ(list.cell(row)->scale.x, 1) << row;
    }
}

TEST_F(ListTest, ArrangesGridsSeveralKindsAndRows) {
    list.columns = 3;
    list.makeCell = [](std::string_view kind) {
        auto cell = std::make_unique<Label>(std::string(kind));
        cell->setSize({150, kind == "tall" ? 200.f : 100.f});
        return cell;
    };
    list.kindOf = [](int index) { return index / 3 == 1 ? "tall" : "low"; };
    int shown = 0;
    list.fill(9, [&](Node&, int) { ++shown; });
    frames(1);
    EXPECT_EQ(shown, 9);
    EXPECT_EQ(list.content().size().height, 100 + 200 + 100 + 2 * 10);
    EXPECT_EQ(list.cell(0)->position.y, list.cell(2)->position.y);
    // Three columns share 500 - 2 * 10 = 480, so each is 160 wide; the middle of the third is 100
    // + 2 * 170 + 80 = 520.
    EXPECT_NEAR(list.cell(2)->screenRect().center().x, 520, 1);
    EXPECT_EQ(dynamic_cast<Label*>(list.cell(4))->text(), "tall");

    ListView& row = place<ListView>({0, 0, 400, 100}, ListView::Horizontal);
    row.makeCell = [](std::string_view) {
        auto cell = std::make_unique<Node>();
        cell->setSize({90, 90});
        return cell;
    };
    row.fill(100, [](Node&, int) {}).scrollTo(50);
    frames(1);
    EXPECT_NEAR(row.cell(50)->screenRect().center().x, 200, 1);
    EXPECT_EQ(row.cell(50)->screenRect().center().y, 50);
    // Cell 50 covers x 155 to 245; with a step of 100, cell 48 ends at 45 and cell 52 begins at
    // 355, both partly inside 0 to 400.
    EXPECT_EQ(row.inSight(), std::pair(48, 52));
}

TEST_F(ListTest, CellsOfLayoutsFillTheirColumn) {
    root->adopt(makeLayout(parseLayout(R"(<stack width="fill" height="fill">
        <list id="list" columns="2" width="400" height="500" gap="1"><template id="cell"><row width="fill"><label/></row></template></list>
    </stack>)",
                                       "test.xml")));
    auto& list = *root->findAs<ListView>("list");
    list.fill(100, [](Node&, int) {});
    frames(2);
    // The layout's gap of 1 comes out as 8 units, which leaves (400 - 8) / 2 = 196 for a cell.
    EXPECT_EQ(list.cell(0)->size().width, 196);
    EXPECT_EQ(list.cell(1)->screenRect().x - list.cell(0)->screenRect().right(), 8);
    list.columns = 1;
    list.refresh();
    frames(2);
    EXPECT_EQ(list.cell(0)->size().width, 400);
}

TEST_F(ListTest, NewCellsAreInPlaceAtOnce) {
    root->adopt(makeLayout(parseLayout(R"(<stack width="fill" height="fill">
        <list id="list" width="400" height="500"><template id="cell"><button picture="hero/card_ground"><stack width="156" height="244"><label id="name" text="Name"/></stack></button></template></list>
    </stack>)",
                                       "test.xml")));
    auto& list = *root->findAs<ListView>("list");
    list.fill(100, [](Node&, int) {});
    frames(2);
    list.scrollTo(Point{0, 150}, 0);
    frames(1);
    for (int i = list.inSight().first; i <= list.inSight().second; ++i) {
        // One frame after scrolling, a new cell must already have its nested parts laid out, or
        // the name would be off its middle.
        const Point middle = list.cell(i)->screenRect().center(),
                    name = list.cell(i)->find("name")->screenRect().center();
        EXPECT_LT((middle - name).length(), 1) << i;
    }
}

TEST_F(ListTest, TheOnlyCellGrowsWithItsContent) {
    root->adopt(makeLayout(parseLayout(R"(<stack width="fill" height="fill">
        <list id="list" width="400" height="500"><template id="cell"><column gap="0"><fill width="50" height="30"/><fill id="more" width="50" height="60"/></column></template></list>
    </stack>)",
                                       "test.xml")));
    auto& list = *root->findAs<ListView>("list");
    for (bool more : {false, true}) {
        // The list still has one row, so the change from 30 to 30 + 60 = 90 shows only in the
        // cell's content.
        list.fill(1, [more](Node& cell, int) { cell.find("more")->visible = more; });
        frames(2);
        EXPECT_EQ(list.cell(0)->size().height, more ? 90 : 30);
    }
}
