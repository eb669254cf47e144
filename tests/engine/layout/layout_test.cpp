/*
 * Tests how layouts become nodes with places and sizes, and how they go on living from frame to
 * frame. Most tests write a small layout as text, turn it into an arranged tree with make, change
 * something and look again after a tick or another arrangeNow. Others cover states, timelines,
 * followed bones, templates, lists and damaged input, where a warning has to be announced with
 * expectWarning before the call that causes it. The hook layoutText and the stage are shared, so a
 * test that sets them also clears them.
 */
#include "engine/scene/layout/layout.h"

#include "engine/base/aside.h"
#include "engine/base/format.h"
#include "engine/scene/button.h"
#include "engine/scene/layout/reader.h"
#include "engine/scene/list.h"
#include "engine/scene/skeleton.h"
#include "engine/scene/stage.h"
#include "tests/expect.h"

// Position and size of each named node in its parent: "a 0,0 100x50 b ..."
static void places(const Node& node, std::string& to) {
    for (Node* child : node.children()) {
        // Nodes without an id are left out of the text, but their children are still visited. Each
        // place is relative to the node's own parent, not to the root.
        if (!child->id.empty()) {
            // Taking the box through toParent lets the scale count: 40 x 20 at a scale of 0.5 is
            // written as 20x10. The point is the lower left corner, and y grows upwards.
            Rect r = child->toParent().box(child->rect());
            to += format("%s %d,%d %dx%d ", child->id, std::lround(r.x), std::lround(r.y), std::lround(r.width),
                         std::lround(r.height));
        }
        places(*child, to);
    }
}

// Arranges at once, so that tests can look at places and sizes without waiting for a tick.
static std::unique_ptr<Node> make(std::string_view xml) {
    auto root = makeLayout(parseLayout(xml, "test.xml"));
    arrangeNow(*root);
    return root;
}

// Gap and padding count in steps of 8, and the usual gap is one step, which puts b at 48 behind a
// width of 40. Growing children share what is left: 100 less 20 leaves 80, split 1 to 3 into 20
// and 60. A child with both a corner and x and y is measured from the corner itself, without the
// padding: 90 + 5 and 90 - 5 give 95,85. It also takes no space in its row.
TEST(Layout, PlacesChildren) {
    struct Case {
        const char *xml, *places;
    } cases[] = {
        // a row is as high as its highest child; a column starts at the top
        {"<row><fill id='a' width='40' height='20'/><fill id='b' width='30' height='50'/></row>",
         "a 0,15 40x20 b 48,0 30x50 "},
        {"<column><fill id='a' width='40' height='20'/><fill id='b' width='30' height='50'/></column>",
         "a 0,58 40x20 b 5,0 30x50 "},
        {"<stack width='100' height='100'><fill id='a' width='40' height='20'/></stack>", "a 30,40 40x20 "},
        // hidden children take no space
        {"<row><fill id='a' width='40' height='20' visible='no'/><fill id='b' width='30' height='50'/></row>",
         "a 0,0 0x0 b 0,0 30x50 "},
        // padding, gap, align, justify
        {"<column width='100' height='100' gap='0' padding='1 2' align='left'><fill id='a' width='10' height='10'/></column>",
         "a 8,74 10x10 "},
        {"<row width='100' height='40' gap='0' align='top' justify='end'><fill id='a' width='10' height='10'/></row>",
         "a 90,30 10x10 "},
        {"<row width='100' height='40' justify='between'><fill id='a' width='10' height='10'/><fill id='b' width='10' height='10'/></row>",
         "a 0,15 10x10 b 90,15 10x10 "},
        {"<row width='100' height='40' gap='0' justify='center'><fill id='a' width='10' height='10' at='bottom'/></row>",
         "a 45,0 10x10 "},
        // growing and filling
        {"<row width='100' height='40' gap='0'><fill id='a' width='20' height='fill'/><fill id='b' height='10' grow='1'/><fill id='c' height='10' grow='3'/></row>",
         "a 0,0 20x40 b 20,15 20x10 c 40,15 60x10 "},
        {"<row width='100' height='40' gap='0'><fill id='a' grow='1' minWidth='70'/><fill id='b' grow='1'/></row>",
         "a 0,20 70x0 b 70,20 30x0 "},
        // a growing child makes the containers around it as wide as possible
        {"<column width='200' height='100' gap='0'><row id='r'><fill id='a' grow='1' height='10'/></row></column>",
         "r 0,90 200x10 a 0,0 200x10 "},
        // corners, with a distance; a fixed place
        {"<stack width='100' height='100' padding='1'><fill id='a' width='10' height='10' at='top right'/></stack>",
         "a 82,82 10x10 "},
        {"<row width='100' height='100' padding='1'><fill id='a' width='10' height='10' at='top right' x='5' y='-5'/><fill id='b' width='10' height='10'/></row>",
         "a 95,85 10x10 b 8,45 10x10 "},
        {"<stack width='100' height='100'><fill id='a' width='10' height='10' x='30' y='60'/></stack>",
         "a 25,55 10x10 "},
        // lines
        {"<row width='100' gap='0' wrap='yes'><fill id='a' width='60' height='10'/><fill id='b' width='60' height='20'/><fill id='c' width='40' height='10'/></row>",
         "a 0,20 60x10 b 0,0 60x20 c 60,5 40x10 "},
        {"<grid columns='2' gap='1'><fill id='a' width='10' height='10'/><fill id='b' width='30' height='10'/><fill id='c' width='10' height='20'/></grid>",
         "a 10,28 10x10 b 38,28 30x10 c 10,0 10x20 "},
        {"<grid width='100' gap='0'><fill id='a' width='40' height='10'/><fill id='b' width='40' height='10'/><fill id='c' width='40' height='10'/></grid>",
         "a 0,10 40x10 b 40,10 40x10 c 0,0 40x10 "},
        // a scaled child takes the space that it visibly covers
        {"<row gap='0'><fill id='a' width='40' height='20' scale='0.5'/><fill id='b' width='30' height='50'/></row>",
         "a 0,20 20x10 b 20,0 30x50 "},
        // a picture keeps its proportions
        {"<row><image id='a' picture='ui/close' height='35'/></row>", "a 0,0 33x35 "},
        // a button grows with its content
        {"<row><button id='a' minWidth='20'><row><fill id='b' width='50' height='30'/></row></button><fill id='c' width='9' height='9'/></row>",
         "a 0,0 50x30 b 0,0 50x30 c 58,11 9x9 "},
        // the screen
        {"<stack width='fill' height='fill'><fill id='a' width='10' height='10' at='top left'/></stack>",
         "a 0,1470 10x10 "},
        // children of a widget that is no container
        {"<row><fill width='50' height='30'><fill id='a' width='10' height='10' at='top right'/></fill></row>",
         "a 40,20 10x10 "},
    };
    for (auto& [xml, expected] : cases) {
        std::string result;
        // The tree lives until the end of this statement, which is enough because places keeps
        // only text.
        places(*make(xml), result);
        EXPECT_EQ(result, expected) << xml;
    }
}

// The same words go into a label without lines, one with lines, and one with lines that shares its
// row. The first has to be cut at the width of 200, while the others grow in height instead.
TEST(Layout, GivesLongTextsARoom) {
    const char* words = "A long text that no designer thought of, in a language with long words";
    auto root = make(format(
        "<column width='200'><label id='one' text='%s'/><label id='more' wrap='yes' text='%s'/>"
        "<row id='row'><label id='beside' wrap='yes' grow='1' text='%s'/><fill id='b' width='50' height='20'/></row>"
        "</column>",
        words, words, words));
    auto& one = *root->findAs<Label>("one");
    auto& more = *root->findAs<Label>("more");
    auto& beside = *root->findAs<Label>("beside");
    EXPECT_TRUE(one.isCut());
    EXPECT_LE(one.size().width, 200.5f);
    EXPECT_FALSE(more.isCut());
    EXPECT_GT(more.size().height, 2.5f * one.size().height);
    // The row has 200 less 50 for the other child and 8 for the gap, which leaves 142. The half is
    // room for rounding.
    EXPECT_LE(beside.size().width, 142.5f);
    // The narrower label needs more lines for the same words.
    EXPECT_GT(beside.size().height, more.size().height);
    EXPECT_GE(root->size().height, one.size().height + more.size().height + beside.size().height);

    one.setText("Short");  // everything moves at once in the next frame
    beside.setText("Short");
    float before = root->size().height;
    // A changed text leads to a new arrangement in the tick, with no call to arrangeNow.
    root->tick(0.02f);
    EXPECT_FALSE(one.isCut());
    EXPECT_LT(root->size().height, before);
}

// The text has to shrink to fit into a height of 30. Hiding the neighbour leads to a second
// arrangement, which must start from the text's full size again; if it went on from the shrunken
// one, the height could change although nothing about the button did.
TEST(Layout, ATextInAButtonFitsItsHeightAfterAnotherArrangement) {
    auto root =
        make("<stack width='200' height='300'><fill id='beside' width='9' height='9'/>"
             "<button width='100' height='200'>"
             "<column><label id='text' height='30' wrap='yes' text='Rough Agility Stone'/></column></button></stack>");
    auto& text = *root->findAs<Label>("text");
    const float height = text.size().height;
    EXPECT_LE(height, 30);
    root->find("beside")->visible = false;
    arrangeNow(*root);
    EXPECT_EQ(text.size().height, height);
}

TEST(Layout, TitlesOfButtonsSideBySideAreEquallyLarge) {
    auto root = make(
        "<column width='400'><row><button id='a' text='Ok' grow='1'/><button id='b' text='A longer title' grow='1'/></row>"
        "<button id='below' text='Ok'/></column>");
    // Finds the title among the nodes inside the button. A button without one counts as 0, which
    // makes the first comparison below fail.
    auto height = [&](const char* id) {
        for (Node* child : root->findAs<Button>(id)->inside().children())
            if (auto* title = dynamic_cast<Label*>(child)) return title->size().height;
        return 0.f;
    };
    // Each of the two buttons gets (400 - 8) / 2 = 196, too little for the longer title, so that
    // one shrinks. The short title beside it would fit at full size but has to shrink along, while
    // the button below keeps its size.
    EXPECT_LT(height("b"), 0.95f * height("below"));
    EXPECT_NEAR(height("a"), height("b"), 1);
}

TEST(Layout, ALongWordGetsSmallerBeforeItIsBroken) {
    // The wanted height is that of one line at full size, so the quotient counts lines, and
    // rounding up makes good for smaller text. One line at 0.8 gives 1, and two such lines give
    // 1.6 and so 2.
    auto lines = [](const char* word) {
        auto root = make(format("<column width='130'><label id='a' wrap='yes' text='%s'/></column>", word));
        Label& label = *root->findAs<Label>("a");
        return std::ceil(label.size().height / label.wanted().height);
    };
    EXPECT_EQ(lines("Tagespakete"), 1);
    EXPECT_EQ(lines("ミルティアデス"), 1);
    EXPECT_GT(lines("Geschicklichkeitsstein"), 1);  // smaller text would be unreadable
    EXPECT_EQ(lines("ウェルキンゲトリクス"), 2);
}

TEST(Layout, AWordIsDividedOnlyWhereItMayBe) {
    for (const char* word : {"Premium\u00ADladen", "Premium-Laden"}) {
        Label label(word);
        label.setWrap(true);
        // The room is a little too narrow for the first half of the word at full size. The text
        // has to shrink by about 5 percent and then break at the hyphen, which makes it 2 x 0.95 =
        // 1.9 lines high, between the two limits below. The height of 0 sets no limit.
        label.setRoom({0.95f * shapeText("Premium-", {})->size.width, 0});
        EXPECT_LT(label.size().height, 1.98f * label.wanted().height) << "instead of \"Premiu-mladen\" at full size";
        EXPECT_GT(label.size().height, 1.8f * label.wanted().height);
    }
}

TEST(Layout, AnEndlessWordHoldsUpNoFrame) {
    Label label(std::string(6000, 'w'));
    label.setWrap(true);
    label.setRoom({400, 200});
    // The clock starts after the room is set, so what is measured is the work that isCut has to do
    // for 6000 letters without a place to break.
    const double begun = threadTime();
    EXPECT_TRUE(label.isCut());
    EXPECT_LT(threadTime() - begun, 300) << "milliseconds, on a busy machine";
}

// Caption and value form one phrase and change places, because Arabic is read from the right. The
// sign before them is no text and stays on the left.
TEST(Layout, AnArabicPhraseGoesOnToTheLeft) {
    auto root = make("<row><fill id='sign' width='20' height='20'/><label id='caption' text='ينتهي بعد'/>"
                     "<label id='value' text='3:00'/></row>");
    EXPECT_LT(root->find("sign")->position.x, root->find("value")->position.x);
    EXPECT_LT(root->find("value")->position.x, root->find("caption")->position.x);

    // A picture between two texts keeps them apart. The arrow points from the first to the second,
    // so swapping them would turn its meaning round.
    auto step = make(
        "<row><label id='before' text='أخضر'/><image picture='icon/arrow_right'/><label id='after' text='أزرق'/></row>");
    EXPECT_LT(step->find("before")->position.x, step->find("after")->position.x);
}

TEST(Layout, ButtonsGrowWithTheirTexts) {
    auto root = make("<row><button id='a'><label id='text' text='Buy'/></button></row>");
    float before = root->size().width;
    root->findAs<Label>("text")->setText("Buy all of them at once");
    root->tick(0.02f);
    EXPECT_GT(root->size().width, before + 100);
    root->findAs<Label>("text")->setText("Buy");
    root->tick(0.02f);
    // Exactly the old width has to come back, so nothing of the longer text may remain in the
    // button.
    EXPECT_EQ(root->size().width, before);
}

TEST(Layout, LongestTextsGiveWayFirst) {
    auto root = make("<row width='200'><label id='a' text='Lv.5'/><label id='b' grow='1' text='A rather long name'/>"
                     "<label id='c' text='1,234,567,890'/></row>");
    // The share of its wanted width that a label really gets; 1 means that it was not shortened.
    auto part = [&](const char* id) {
        return root->findAs<Label>(id)->size().width / root->findAs<Label>(id)->wanted().width;
    };
    // The two gaps leave 200 - 16 = 184 for three texts. The short one keeps its full width and
    // the two long ones bear the loss, the last one too, although only the middle one may grow.
    EXPECT_EQ(part("a"), 1);
    EXPECT_LT(part("b"), 0.8f);
    EXPECT_LT(part("c"), 0.8f);
}

TEST(Layout, NeverShowsAnythingOutOfPlace) {
    // Drawing is needed only for what the stage does on the way, so this canvas throws everything
    // away.
    struct NoCanvas : Canvas {
        void triangles(const Texture*, std::span<const Vertex>, std::span<const int>, Blend) override {}
        void pushClip(const Rect&) override {}
        void popClip() override {}
        void pushTarget(Texture&, Color) override {}
        void popTarget() override {}
    } canvas;
    auto scene = std::make_unique<Node>();
    // The reference stays usable after the scene has moved to the stage, which owns it until it is
    // replaced.
    Node& world = *scene;
    stage().replace(std::move(scene));
    Node* a = nullptr;
    // The new layout is added while the tick is already running. It still has to be arranged
    // before the same frame is drawn, or its parts would be seen in the wrong place once.
    world.run(call([&] {  // as when a window opens in the middle of a frame
        a = &world.adopt(makeLayout(
            parseLayout("<row gap='0'><fill width='10' height='10'/><fill id='a' width='10' height='10'/></row>", "")));
    }));
    stage().tick(0.02f);
    stage().draw(canvas);
    // A position is the middle of a node: 10 for the first child and half of the second's width
    // give 15.
    EXPECT_EQ(a->find("a")->position, (Point{15, 5}));
    // The stage outlives this test, so the scene is taken off it again.
    stage().replace(nullptr);
    stage().tick(0);
}

TEST(Layout, AHiddenPartWaitsInItsFixedPlace) {
    auto root =
        make("<stack width='99' height='99'><fill id='a' width='9' height='9' x='60' y='24' visible='no'/></stack>");
    // No arrangement follows this line, so the place must have been set while the child was still
    // hidden.
    root->find("a")->visible = true;  // after its container's turn
    EXPECT_EQ(root->find("a")->position, (Point{60, 24}));
}

TEST(Layout, KeepsWhatMovesOnItsWay) {
    auto root = make("<row gap='0'><fill id='a' width='10' height='10'/><fill id='b' width='10' height='10'/></row>");
    Node& b = *root->find("b");
    // Moves the node 7 away from the place that its container gave it, 15,5. When the first child
    // disappears, that place moves to 5,5, and the 7 have to be kept on top of it, which gives
    // 5,12. Putting the node straight into its place would break off a running movement.
    b.position.y += 7;  // as in a jump
    root->find("a")->visible = false;
    root->tick(0.02f);
    EXPECT_EQ(b.position, (Point{5, 12}));
}

TEST(Layout, States) {
    auto root = make(R"(<column>
        <label id="get" text="Get"/><fill id="stamp" width="10" height="10"/><fill id="row" width="10" height="10"/>
        <state name="claimed" grey="row" show="stamp" hide="get"/>
        <state name="late"><set id="get" text="Too late" opacity="0.5"/></state>
    </column>)");
    auto& get = *root->findAs<Label>("get");
    // Puts all that the states change into one text. Without grey, two spaces follow each other.
    auto look = [&] {
        return format("%s%s%s %s %.1f", get.visible ? "get " : "", root->find("stamp")->visible ? "stamp " : "",
                      root->find("row")->grey ? "grey" : "", get.text(), get.opacity);
    };
    // The stamp is hidden from the start, without saying so itself, because a state shows it.
    EXPECT_EQ(look(), "get  Get 1.0");
    setState(*root, "claimed");
    EXPECT_EQ(look(), "stamp grey Get 1.0");
    // Changing the state first takes back the old one: the stamp and the grey are gone and the
    // label is visible again, though this state mentions neither.
    setState(*root, "late");
    EXPECT_EQ(look(), "get  Too late 0.5");
    setState(*root, "");
    EXPECT_EQ(look(), "get  Get 1.0");
    expectWarning("no state is called gone");
    // An unknown state gives a warning and leaves the plain look.
    setState(*root, "gone");
    EXPECT_EQ(look(), "get  Get 1.0");
}

TEST(Layout, Timelines) {
    auto root = make(R"(<stack width="100" height="100">
        <fill id="a" width="10" height="10"/>
        <timeline name="enter">
            <animate id="a" time="0 1" y="-40 0" opacity="0 1"/>
            <animate id="a" time="0 0.5 1" scale="0 2 1" ease="in"/>
            <call time="0.5" name="landed"/>
        </timeline>
        <timeline name="turn" play="auto" loop="yes"><animate id="a" time="0 1" rotation="0 90"/></timeline>
    </stack>)");
    Node& a = *root->find("a");
    std::string heard;
    // The action after the timeline shows when it counts as finished. The other timeline starts by
    // itself and runs alongside, on a property that this one leaves alone.
    root->run(sequence(playTimeline("enter", [&](std::string_view name) { heard += name; }),
                       call([&] { heard += " done"; })));
    // The values for time 0 are set as soon as the timeline is run, before any tick, so that the
    // node is not seen in its final place first. Its y is 50 - 40 = 10.
    EXPECT_EQ(a.position, (Point{50, 10}));
    EXPECT_EQ(a.opacity, 0);
    root->tick(0.25f);
    // A quarter of the way from -40 to 0 is -30, so y is 20. The scale is halfway to 2, but with
    // its slow start it has reached only 0.5 and not 1.
    EXPECT_EQ(a.position, (Point{50, 20}));
    EXPECT_EQ(a.scale.x, 0.5f);
    EXPECT_EQ(heard, "");
    root->tick(0.25f);
    EXPECT_EQ(heard, "landed");
    EXPECT_EQ(a.rotation, 45);
    // The time is now 1.25. The first timeline ended at 1 and keeps its last values, while the
    // looping one has begun again and stands at a quarter of 90 degrees.
    root->tick(0.75f);
    EXPECT_EQ(heard, "landed done");
    EXPECT_EQ(a.position, (Point{50, 50}));
    EXPECT_EQ(a.scale.x, 1);
    EXPECT_EQ(a.rotation, 22.5f);

    // A timeline that doesn't exist ends at once, so whatever waits behind it in a sequence still
    // happens.
    expectWarning("no timeline is called gone");
    heard.clear();
    root->run(sequence(playTimeline("gone"), call([&] { heard = "went on"; })));
    root->tick(2);
    EXPECT_EQ(heard, "went on");
}

TEST(Layout, NestsDeeplyInTime) {
    // Rows and columns take turns, 30 levels deep. If each level measured its content twice, the
    // innermost node would be measured 2^30 times, over a billion, and the test would not come to
    // an end.
    std::string xml = "<fill width='10' height='10'/>";
    for (int i = 0; i < 30; ++i)
        xml = i % 2 ? "<row>" + xml + "</row>" : "<column>" + xml + "<label text='a'/></column>";
    EXPECT_GT(make(xml)->size().height, 10);  // each level adds to the work, but none doubles it
}

static void addFigure(Node& node) { node.adopt(std::make_unique<Skeleton>(findFigure("animation/hero/1/1"))); }

TEST(Layout, FollowsABone) {
    auto root = make(R"(<stack width="400" height="400">
        <node id="hero" x="100" y="50" scale="2"/>
        <label id="name" text="Aurelia" follow="hero.head"/>
    </stack>)");
    addFigure(*root->find("hero"));
    root->tick(0.1f);
    Point head = root->find("name")->position;
    // The label follows the bone and not the node: sideways it stays near the hero, but it stands
    // well above the hero's own y of 50.
    EXPECT_NEAR(head.x, 100, 30);
    EXPECT_GT(head.y, 120);
    root->find("hero")->position.x += 200;
    root->tick(0.1f);
    EXPECT_NEAR(root->find("name")->position.x, head.x + 200, 5);
    // The follower is taken out of the tree, and the next tick has to cope with its absence.
    root->find("name")->detach();
    root->tick(0.1f);
}

TEST(Layout, FollowsABoneFromTheFirstFrameInWhichItIsSeen) {
    auto root = make(R"(<stack width="400" height="400"><stack id="cry" width="fill" height="fill" visible="no">
        <node id="hero" x="100" y="50"/>
        <label id="words" text="Fight!" follow="hero.head"/>
    </stack></stack>)");
    addFigure(*root->find("hero"));
    root->tick(0.1f);
    root->find("cry")->visible = true;
    // One tick after becoming visible has to be enough to bring the words to the head, or they
    // would be seen elsewhere for a frame.
    root->tick(0.1f);
    EXPECT_NEAR(root->find("words")->position.x, 100, 30);
}

TEST(Layout, TemplatesAndRepeats) {
    auto root = make("<column><row id='awards' repeat='3'><fill id='item' width='10' height='10'/></row>"
                     "<template id='cell'><row><label id='name' text='x'/></row></template></column>");
    EXPECT_EQ(root->find("awards")->children().size(), 3);
    // The template belongs to the column, yet it is found from the row inside it, so the search
    // also goes through the parents.
    EXPECT_TRUE(loadTemplate(*root->find("awards"), "cell")->find("name"));
    expectWarning("no template is called gone");
    // Even an unknown template gives a node, so callers need no check for null.
    EXPECT_TRUE(loadTemplate(*root, "gone"));
}

TEST(Layout, TranslatesTexts) {
    // The hook is asked while the layout is being made. It is cleared right afterwards because it
    // is shared, and the nodes keep the texts they got. The marks around a text show that it went
    // through the hook exactly once.
    layoutText = [](std::string_view text) { return "<" + std::string(text) + ">"; };
    auto root = make(
        "<row><label id='a' text='Mail'/><label id='b' text='日本語' translate='no'/><button id='c' text='Go'/></row>");
    layoutText = nullptr;
    EXPECT_EQ(root->findAs<Label>("a")->text(), "<Mail>");
    EXPECT_EQ(root->findAs<Label>("b")->text(), "日本語");
    EXPECT_EQ(root->findAs<Button>("c")->title(), "<Go>");
}

TEST(Layout, SurvivesDamagedFiles) {
    struct Case {
        const char *xml, *warning;
    } cases[] = {
        {"<row><label text='a'></row>", "test.xml:1: "},
        {"<row>\n<window2/></row>", "test.xml:2: unknown <window2>"},
        {"<row colour='red'/>", "<row> has no colour"},
        {"<row gap='wide'/>", "gap can't be wide"},
        {"<row width='wide'/>", "width can't be wide"},
        {"<row width='1e30'/>", "width can't be 1e30"},
        {"<label style='loud'/>", "unknown style loud"},
        {"<label>Hello</label>", "texts stand in attributes"},
        {"<row><use layout='nowhere'/></row>", "no layout is called nowhere"},
        {"<row><timeline name='a'><animate id='b' time='0 1' x='5'/></timeline></row>",
         "x needs one value for each time"},
    };
    // Each kind of damage has to give its warning and still leave a usable tree, so that one bad
    // attribute doesn't cost the whole window.
    for (auto& [xml, warning] : cases) {
        expectWarning(warning);
        EXPECT_TRUE(make(xml)) << xml;
    }
    expectWarning("there is no such layout");
    EXPECT_TRUE(loadLayout("nowhere"));
}

TEST(Layout, ASnugListIsAsHighAsItsCellsWithinItsLimits) {
    auto root = make(R"(<column width="300">
        <list id="list" style="snug" minHeight="60" maxHeight="400" gap="0">
            <template id="cell"><stack width="fill" height="50"/></template>
        </list>
    </column>)");
    // Cells are 50 high, so 3 give 150 and 2 give 100. For 20 the wanted 1000 is held at the
    // maximum of 400, and for none the minimum of 60 remains. The same list is filled again each
    // time, so it has to shrink as well as grow.
    for (auto [cells, height] : {std::pair{3, 150}, {20, 400}, {2, 100}, {0, 60}}) {
        root->findAs<ListView>("list")->fill(cells, [](Node&, int) {});
        arrangeNow(*root);
        EXPECT_EQ(root->size().height, height) << cells << " cells";
    }
}

// The window tag brings nodes of its own, such as panel, title and close. The id belongs to its
// root, which fills the screen, while the height goes to the panel and the children are put inside
// it. A state written within the tag can also name the part's own nodes.
TEST(Layout, PartsAreTags) {
    auto root = make(R"(<window title="Mail" height="300" close="no" id="mail">
        <label id="inside" text="Hello"/>
        <state name="busy" grey="panel"/>
    </window>)");
    Node& panel = *root->find("panel");
    EXPECT_EQ(root->id, "mail");
    EXPECT_EQ(root->size(), (Size{720, 1480}));
    EXPECT_EQ(panel.size(), (Size{660, 300}));
    EXPECT_EQ(root->findAs<Label>("title")->text(), "Mail");
    EXPECT_FALSE(root->find("close")->visible);
    EXPECT_EQ(root->find("inside")->parent(), &panel);
    setState(*root, "busy");
    EXPECT_TRUE(panel.grey);
    // Without a height, the panel fits itself to its content.
    EXPECT_LT(
        make("<window title='As high as its content'><label text='Hello'/></window>")->find("panel")->size().height,
        200);
}

TEST(Layout, IsMadeAnewOnlyWhenSomethingShownChanges) {
    auto row = make(R"(<row><fill id="first" width="40" height="20"/>
        <column id="hidden" visible="no"><label id="word" text="A"/></column></row>)");
    Node& first = *row->find("first");
    constexpr Point Astray{99, 99};
    // The wrong home serves as a marker: as long as it is there, no new arrangement has taken
    // place.
    first.home = Astray;  // a new layout pass would correct this
    row->findAs<Label>("word")->setText("A longer word");
    row->tick(0);
    // The changed label lies in a hidden column, so its new size can't move anything that is seen.
    EXPECT_EQ(first.home, Astray);
    row->find("hidden")->visible = true;
    row->tick(0);
    EXPECT_NE(first.home, Astray);
    // The row now has to hold 40, the gap of 8 and the longer text, which also proves that the
    // text set while hidden is measured.
    EXPECT_GT(row->size().width, 150);
}

// The set has no id, so it changes the column itself. No child is touched directly, and still the
// column has to be arranged again.
TEST(Layout, FollowsAStateThatOnlyAligns) {
    auto column = make(R"(<column width="200" align="left"><fill id="a" width="40" height="20"/>
        <state name="own"><set align="right"/></state></column>)");
    const float left = column->find("a")->position.x;
    setState(*column, "own");
    column->tick(0);
    // The child moves by the free width, 200 - 40 = 160.
    EXPECT_EQ(column->find("a")->position.x, left + 160);
}
