/*
 * Tests the two checks for layouts. One, checkLayouts, goes through the layout files in the asset
 * folders and names each fault with its file and line; the other, layoutProblems, looks at a
 * layout that has been made and arranged, and reports what is cut, covered or off the screen. The
 * first test writes damaged files to a folder of its own and puts that in front of the usual asset
 * folders, which it has to restore afterwards.
 */
#include "engine/scene/layout/check.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/reader.h"
#include "tests/expect.h"

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

TEST(LayoutCheck, FindsFaults) {
    std::string folder = userPath("layouts");
    writeFile(folder + "/layout/faulty.xml", R"(<column>
        <image id="a" picture="ui/nothing"/>
        <label id="a" text="Not yet translated"/>
        <list><template id="cell"><row><label text="In a cell"/><state name="on" show="gone"/></row></template></list>
        <timeline name="enter"><animate id="nobody" time="0 1" x="0 1"/></timeline>
        <button moves="a missing"/>
    </column>)");
    // This file breaks off inside a tag on its third line. That is the one fault expected for it;
    // the unknown style on the second line is not reported as well.
    writeFile(folder + "/layout/faulty_end.xml", "<column>\n<label id='a' style='loud'>\n<timeline");
    // Returns the folders used so far, which are set again once faults and texts have been
    // collected.
    auto packaged = setAssetFolders({folder, "assets/", "./"});
    auto faults = checkLayouts();
    // The check covers the other layouts in the asset folders too. Only the faults of the two
    // files written above count here, and both names start with this text.
    std::erase_if(faults, [](auto& fault) { return !fault.starts_with("assets/layout/faulty"); });
    std::vector<std::string> texts;
    for (auto& shown : layoutTexts()) texts.push_back(shown.text);
    setAssetFolders(packaged);
    EXPECT_THAT(faults, testing::UnorderedElementsAre(
                            HasSubstr("faulty_end.xml:3: "), HasSubstr("faulty.xml:2: there is no picture ui/nothing"),
                            HasSubstr("faulty.xml:3: a is also the id of assets/layout/faulty.xml:2"),
                            HasSubstr("faulty.xml:4: a state changes gone, which is not there"),
                            HasSubstr("faulty.xml:1: a timeline moves nobody, which is not there"),
                            HasSubstr("faulty.xml:6: a button moves missing, which is not there")));
    // The texts of the other layouts are in the list as well, so it only has to contain these two.
    // The second one shows that templates are searched too.
    EXPECT_THAT(texts, testing::IsSupersetOf({"Not yet translated", "In a cell"}));
}

TEST(LayoutCheck, SeesWhatAPlayerStumblesOver) {
    // A null problem means that the layout must pass without any complaint.
    struct Case {
        const char *xml, *problem;
    } cases[] = {
        {"<row><label text='Attack'/><label text='9,860'/></row>", nullptr},
        {"<stack><button style='green' width='100'/><label text='x10'/></stack>", nullptr},
        {"<column width='60'><label text='Much longer than that'/></column>", "'Much longer than that' () is cut"},
        {"<stack width='300' height='300'><label text='Attack'/><label text='Speed'/></stack>", "lies over"},
        {"<stack width='300' height='300'><button style='green' x='100' y='100'/><button style='red' x='130' y='130'/></stack>",
         "lies over"},
        {"<stack width='300' height='300'><label id='a' text='Attack' at='top right' x='30'/></stack>",
         "'Attack' (a) leaves the screen"},
        // things hidden by a panel are no problem
        {"<stack width='300' height='300'><label text='Attack'/><stack style='panel' width='fill' height='fill'><label text='Speed'/></stack></stack>",
         nullptr},
    };
    for (auto& [xml, problem] : cases) {
        auto root = makeLayout(parseLayout(xml, "test.xml"));
        // The problems are judged by places and sizes, which are set only by arranging.
        arrangeNow(*root);
        // A faulty layout must give exactly one message, so a second complaint about the same
        // fault would fail as well.
        if (problem) EXPECT_THAT(layoutProblems(*root), ElementsAre(HasSubstr(problem))) << xml;
        else EXPECT_THAT(layoutProblems(*root), IsEmpty()) << xml;
    }
}
