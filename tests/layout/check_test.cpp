/*
 * Feeds small XML layouts to the layout checker and compares its findings with the expected ones.
 * The first test wants an empty list from checkLayouts; the other parses each snippet, builds its
 * nodes, arranges them and only then asks layoutProblems, because sizes and overlaps can be judged
 * only once positions are settled. In the table a null problem means nothing may be reported.
 */
#include "engine/scene/layout/check.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/reader.h"
#include "tests/expect.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

TEST(LayoutCheck, FindsNoFaultInOurs) { EXPECT_THAT(checkLayouts(), IsEmpty()); }

TEST(LayoutCheck, SeesWhatAPlayerStumblesOver) {
    struct Case {
        const char *xml, *problem;
    } cases[] = {
        {"<row><label text='Attack'/><label text='9,860'/></row>", nullptr},
        {"<stack><button style='green' width='100'/><label text='x10'/></stack>", nullptr},
        {"<column width='60'><label text='Much longer than that'/></column>", "'Much longer than that' () is cut"},
        {"<stack width='300' height='300'><label text='Attack'/><label text='Speed'/></stack>", "lies over"},
        {"<stack width='300' height='300'><button style='green' x='100' y='100'/><button style='red' x='130' y='130'/></stack>",
         "lies over"},
        {"<stack width='300' height='300'><label id='a' text='Attack' at='top right' x='30'/></stack>", "'Attack' (a) leaves the screen"},
        // what a panel hides is no problem
        {"<stack width='300' height='300'><label text='Attack'/><stack style='panel' width='fill' height='fill'><label text='Speed'/></stack></stack>",
         nullptr},
    };
    for (auto& [xml, problem] : cases) {
        auto root = makeLayout(parseLayout(xml, "test.xml"));
        arrangeNow(*root);
        // A single matcher in ElementsAre also demands a single problem: two overlapping buttons
        // have to be reported as one pair, not once from each side.
        if (problem) EXPECT_THAT(layoutProblems(*root), ElementsAre(HasSubstr(problem))) << xml;
        else EXPECT_THAT(layoutProblems(*root), IsEmpty()) << xml;
    }
}
