// The smaller widgets: sliders, text input, maps, drag and drop, layers.
#include "engine/scene/drag.h"
#include "engine/scene/edit_box.h"
#include "engine/scene/hole_layer.h"
#include "engine/scene/label.h"
#include "engine/scene/modal.h"
#include "engine/scene/progress.h"
#include "engine/scene/scroll_notify.h"
#include "engine/scene/slider.h"
#include "engine/scene/zoom_map.h"
#include "tests/engine/scene/fingers.h"

using WidgetTest = Fingers;

TEST_F(WidgetTest, SliderFollowsTheFingerInSteps) {
    Slider& slider = place<Slider>({100, 500, 500, 20});
    slider.max = 100;
    slider.step = 5;
    std::vector<float> heard;
    slider.onChange = [&](float value) { heard.push_back(value); };
    drag({100, 510}, {358, 510}, 3);
    // A step is 258 / 3 = 86 units of 500: 17.2, 34.4 and 51.6 of 100, which round to the nearest
    // 5 as 15, 35 and 50. The press at the left end means 0 and isn't told.
    EXPECT_EQ(heard, (std::vector<float>{15, 35, 50}));
    slider.setValue(1000);
    EXPECT_EQ(slider.value(), 100);
    EXPECT_EQ(heard.size(), 3u) << "only the player's changes are told";
}

TEST_F(WidgetTest, ALabelCutsAnAbsurdText) {
    std::string letters;
    while (letters.size() < 2'000'000) letters += "é一";
    Label label;
    label.setText(letters);
    EXPECT_LT(label.text().size(), 20'000u);
    EXPECT_TRUE(letters.starts_with(label.text()));
    // A cut inside a letter would leave part of its 2 or 3 bytes at the end.
    EXPECT_TRUE(label.text().ends_with("é") || label.text().ends_with("一"));

    Label name("", {.plain = true});  // of another player
    name.setText(letters);
    EXPECT_LT(name.text().size(), 2000u);

    // One pair of letters takes 2 + 3 = 5 bytes, so 12'500 bytes are 2500 whole pairs and the cut
    // splits none.
    letters.resize(12'500);
    label.setText(letters);
    EXPECT_EQ(label.text(), letters) << "long news stay whole in every script";
}

TEST_F(WidgetTest, TabGoesRoundTheEditBoxesThatAreShown) {
    EditBox& name = place<EditBox>({100, 500, 400, 60});
    place<EditBox>({100, 400, 400, 60}).visible = false;
    EditBox& password = place<EditBox>({100, 300, 400, 60});
    tap(name);
    // The letters go to name, password and, round the end, to name again; the hidden box between
    // them is passed over.
    for (const char* typed : {"a", "b", "c"}) {
        stage().textInput(typed);
        stage().key("Tab");
    }
    EXPECT_EQ(name.text(), "ac");
    EXPECT_EQ(password.text(), "b");
}

TEST_F(WidgetTest, EditBoxCountsCharactersNotBytes) {
    EditBox& box = place<EditBox>({100, 500, 400, 60});
    int changes = 0, returns = 0;
    box.onChange = [&] { ++changes; };
    box.onReturn = [&] { ++returns; };
    // Full after the next text: the dagger is two code points, U+1F5E1 and the variant mark
    // U+FE0F, so 1 + 1 + 1 + 2 = 5.
    box.limit = 5;
    stage().textInput("lost");
    EXPECT_EQ(box.text(), "") << "nobody has the focus";
    tap(box);
    stage().textInput("añ名🗡️");
    EXPECT_EQ(box.text(), "añ名🗡️");
    stage().textInput("b");
    EXPECT_EQ(box.text(), "añ名🗡️") << "full";
    EXPECT_EQ(changes, 1);
    // Two steps from the start put the caret behind ñ; Backspace takes ñ and Delete takes 名.
    for (const char* key : {"Home", "Right", "Right", "Backspace", "Delete"}) stage().key(key);
    EXPECT_EQ(box.text(), "a🗡️");
    stage().textEditing("ni");
    frames(1);
    EXPECT_EQ(box.text(), "a🗡️") << "not before it is committed";
    stage().textInput("你");
    EXPECT_EQ(box.text(), "a你🗡️");
    stage().key("Return");
    EXPECT_EQ(returns, 1);
    EXPECT_FALSE(stage().key("Return"));

    // Lets time pass since the last tap, or the next one would already count as the second touch
    // that selects everything.
    frames(45);
    tap(box);
    tap(box);
    stage().textInput("12");
    EXPECT_EQ(box.text(), "12") << "a second touch selects everything";
    tap({100, 100});
    EXPECT_EQ(stage().focused(), nullptr);
}

TEST_F(WidgetTest, WhatIsStillComposedStaysInItsEditBox) {
    EditBox& name = place<EditBox>({100, 500, 400, 60});
    EditBox& notice = place<EditBox>({100, 300, 400, 60});
    int changes = 0;
    name.onChange = [&] { ++changes; };
    tap(name);
    stage().textInput("한");
    stage().textEditing("글");
    for (const char* key : {"Backspace", "Left", "Return"}) stage().key(key);
    EXPECT_EQ(name.text(), "한") << "these keys are the input method's";
    // Moving the focus commits the composed letter to the box it was composed in, with a change of
    // its own: 한 was the first, 글 is the second.
    tap(notice);
    EXPECT_EQ(name.text(), "한글");
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(notice.text(), "");

    frames(45);
    // Near the left edge, so the caret stands before the text and 새 is composed there.
    tap({105, 530});
    stage().textEditing("새");
    frames(45);
    const int last = stage().focusCount();
    tap({495, 530});  // the caret moves, but not what was typed
    EXPECT_NE(stage().focusCount(), last) << "the input method would go on composing what the box has taken";
    stage().textInput("!");
    EXPECT_EQ(name.text(), "새한글!");
}

TEST_F(WidgetTest, TheCaretStandsBetweenWholeLetters) {
    EditBox& box = place<EditBox>({100, 500, 400, 60});
    // Each of these is one letter to a reader but several code points, so a caret that counted
    // code points would stop inside it.
    for (const std::string letter : {"กี่", "👩‍🚀", "🇫🇷", "e\u0301"}) {
        // The last round left a limit of 4, too small for a, three code points and b; 0 means
        // none.
        box.limit = 0;
        box.setText("");
        frames(45);
        tap(box);
        stage().textInput("a" + letter);
        frames(45);
        tap({495, 530});
        stage().textInput("b");
        EXPECT_EQ(box.text(), "a" + letter + "b") << "a touch behind it";
        for (const char* key : {"Left", "Left"}) stage().key(key);
        stage().textInput("|");
        EXPECT_EQ(box.text(), "a|" + letter + "b");
        stage().key("Delete");
        EXPECT_EQ(box.text(), "a|b");
        box.limit = 4;
        // a|b has three, so c fills the limit of 4 and the letter is left out.
        stage().textInput("c" + letter);
        EXPECT_EQ(box.text(), "a|cb") << "none is cut";
    }
}

TEST_F(WidgetTest, APastedPageBecomesOneLine) {
    EditBox& box = place<EditBox>({100, 500, 400, 60});
    // Breaks and the white space beside them shrink to one space, or to nothing at the end.
    // Invisible marks, text direction overrides, broken UTF-8 and control characters go, but
    // U+200C stays, since Persian spelling needs it, and so does a lone space.
    for (auto [pasted, kept] : {std::pair("\n Two\r\n\tlines\n", " Two lines"),
                                {"\uFEFFAnn\u200B\u200E", "Ann"},
                                {"\u202Egnp.exe\u202C", "gnp.exe"},
                                {"bad\xFF\x7F", "bad"},
                                {"می\u200Cخواهم", "می\u200Cخواهم"},
                                {" ", " "}}) {
        box.setText(pasted);
        EXPECT_EQ(box.text(), kept);
    }
}

TEST_F(WidgetTest, ACoveredEditBoxLetsTheKeyboardClose) {
    EditBox& box = place<EditBox>({100, 500, 400, 60});
    tap(box);
    frames(1);
    EXPECT_EQ(stage().focused(), &box);
    root->add<ModalLayer>();
    frames(1);
    EXPECT_EQ(stage().focused(), nullptr);
}

TEST_F(WidgetTest, ATouchPlacesTheCaret) {
    EditBox& box = place<EditBox>({100, 500, 400, 60});
    for (const char* text : {"abcdefghij", "שלום עולם", "50 ذهب"}) {
        box.setText(text);
        frames(1);
        // Hebrew and Arabic run to the left, so their text ends near the left edge; the last one
        // does too, although it starts with digits.
        tap({text[0] == 'a' ? 495.f : 105.f, 530});  // beyond the end of the text
        stage().textInput("!");
        EXPECT_EQ(box.text(), std::string(text) + "!");
        frames(45);
    }
}

namespace {
// A map of 2000 by 3000 behind a screen of 720 by 1480, starting at zoom 1 with its middle (1000,
// 1500) at the screen's middle (360, 740).
struct MapTest : Fingers {
    ZoomMap& map = place<ZoomMap>({0, 0, 720, 1480});
    MapTest() {
        map.content().setSize({2000, 3000});
        map.focus({1000, 1500}, 1, 0);
        frames(1);
    }
};
}

TEST_F(MapTest, PinchKeepsTheMapUnderTheFingers) {
    Button& house = map.add<Button>("ui/button_green");
    house.position = {1000, 1500};
    int taps = 0;
    house.onTap = [&] { ++taps; };
    frames(1);
    Point a{360, 740}, b{460, 840}, underA = map.mapPoint(a), underB = map.mapPoint(b);
    down(a, 1);  // on the house
    down(b, 2);
    // Both fingers go 20 outwards along the diagonal: their distance grows from 100 to 140 on each
    // axis, hence the zoom of 1.4.
    for (int i = 1; i <= 10; ++i) {
        stage().touchMove(1, a - Point{2, 2} * float(i));
        stage().touchMove(2, b + Point{2, 2} * float(i));
        frames(1);
    }
    EXPECT_NEAR(map.zoom(), 1.4, 0.02);
    EXPECT_LT((map.mapPoint(a - Point{20, 20}) - underA).length(), 3);
    EXPECT_LT((map.mapPoint(b + Point{20, 20}) - underB).length(), 3);
    // Spreads the fingers to 560 on each axis, 5.6 times the first distance, far beyond the
    // largest zoom; the frames after the lift let it return.
    move({480, 860}, {900, 1280}, 10, 2);
    up({340, 720}, 1);
    up({900, 1280}, 2);
    frames(30);
    EXPECT_FLOAT_EQ(map.zoom(), 1.5) << "back from beyond its limit";
    EXPECT_EQ(taps, 0);
    map.setZoom(0.01f);
    EXPECT_FLOAT_EQ(map.zoom(), 0.5);
}

TEST_F(MapTest, FocusWheelAndTap) {
    map.focus({700, 900}, 1.2f, 0.5f);
    frames(30);
    EXPECT_LT((map.mapPoint({360, 740}) - Point{700, 900}).length(), 1);
    map.focus({0, 0});
    frames(30);
    EXPECT_LT(map.mapPoint({0, 0}).length(), 1) << "as near as the edge lets it";
    Point under = map.mapPoint({200, 300});
    stage().wheel({200, 300}, 1);
    frames(20);
    EXPECT_GT(map.zoom(), 1.3);
    EXPECT_LT((map.mapPoint({200, 300}) - under).length(), 1);
    Point tapped;
    map.onTap = [&](Point p) { tapped = p; };
    drag({300, 300}, {500, 500});
    // The map must be at rest, as mapPoint is read after the tap and has to mean the same place.
    frames(200);
    EXPECT_EQ(tapped, Point{});
    tap({360, 740});
    EXPECT_LT((tapped - map.mapPoint({360, 740})).length(), 1);
}

TEST_F(MapTest, AnotherScreenShowsTheSameMiddle) {
    map.focus({700, 900}, 1, 0);
    root->setSize({1536, 2048});
    frames(1);
    EXPECT_EQ(map.size(), root->size());
    // Half of the screen is 768 by 1024, so a middle further left or lower would show what lies
    // beyond the map. The smaller screen after it keeps this new middle, not (700, 900).
    EXPECT_LT((map.mapPoint({768, 1024}) - Point{768, 1024}).length(), 1) << "as near as the edges let it";
    root->setSize({400, 600});
    frames(1);
    EXPECT_LT((map.mapPoint({200, 300}) - Point{768, 1024}).length(), 1);
}

TEST_F(WidgetTest, DragsOntoWhatAcceptsIt) {
    Button& card = place<Button>({100, 100, 100, 100});
    Button& slot = place<Button>({500, 900, 100, 100});
    Button& other = place<Button>({500, 600, 100, 100});
    int taps = 0, got = 0, most = 9;
    card.onTap = [&] { ++taps; };
    dropTarget<int>(
        slot, [&](int what) { return what <= most; },
        [&](int what) {
            got += what;
            // Takes the load away once it has been dropped, while the drop is still being handled,
            // so the later drag brings nothing.
            draggable(card, {});
        });
    // The type of the load counts as well: the card carries an int, so this target gets nothing
    // although it would accept any text.
    dropTarget<std::string>(other, [](const std::string&) { return true; }, [&](const std::string&) { got = -1; });
    draggable(card, 7);
    frames(1);
    tap(card);
    EXPECT_EQ(taps, 1);
    drag({150, 150}, {550, 650});
    EXPECT_EQ(got, 0) << "that takes texts";
    most = 5;
    drag({150, 150}, {550, 950});
    EXPECT_EQ(got, 0);
    most = 9;
    drag({150, 150}, {550, 950});
    EXPECT_EQ(got, 7);
    drag({150, 150}, {550, 950});
    EXPECT_EQ(got, 7) << "nothing left to drag";
    EXPECT_EQ(taps, 1);
    frames(30);
    EXPECT_EQ(card.inside().opacity, 1);
    EXPECT_EQ(root->children().size(), 3u) << "the ghost is gone";
}

TEST_F(WidgetTest, ACarriedFigureLivesAsLongAsTheDrag) {
    Button& home = place<Button>({100, 100, 100, 100});
    Weak<Node> figure;
    draggable(home, 7, [&] {
        auto made = std::make_unique<Node>();
        figure = Weak<Node>(made.get());
        return made;
    });
    frames(1);
    stage().touchDown(0, {150, 150});
    for (float x : {250.f, 400.f}) {
        stage().touchMove(0, {x, 600});
        frames(1);
    }
    ASSERT_TRUE(figure);
    EXPECT_NEAR(figure->screenRect().center().x, 400, 60);
    stage().touchUp(0, {400, 600});
    frames(60);
    EXPECT_FALSE(figure);
    EXPECT_EQ(home.inside().opacity, 1);
}

TEST_F(WidgetTest, ModalLayerKeepsTouchesAndTakesTheTopAgain) {
    Button& below = place<Button>({100, 100, 200, 100});
    int taps = 0, beside = 0;
    below.onTap = [&] { ++taps; };
    ModalLayer& layer = root->add<ModalLayer>();
    layer.onTap = [&](const Touch&) { ++beside; };
    Button& inside = layer.add<Button>();
    inside.setSize({100, 100});
    inside.position = {400, 400};
    int inner = 0;
    inside.onTap = [&] { ++inner; };
    tap(below);
    tap(inside);
    EXPECT_EQ(std::tuple(taps, beside, inner), std::tuple(0, 1, 1));
    // The detached layer lives on in kept, so the reference stays valid until the layer is adopted
    // again.
    auto kept = layer.detach();
    tap(below);
    EXPECT_EQ(taps, 1);
    root->adopt(std::move(kept));
    // Now the button is in front of the layer and gets its touches, until the layer is brought to
    // the front again.
    below.toFront();
    tap(below);
    EXPECT_EQ(taps, 2);
    layer.toFront();
    tap(below);
    EXPECT_EQ(taps, 2);
}

TEST_F(WidgetTest, HoleLetsOnlyItsNodeBeTouched) {
    Button& shown = place<Button>({100, 100, 100, 60});
    Button& dark = place<Button>({400, 100, 100, 60});
    int taps = 0, others = 0;
    shown.onTap = [&] { ++taps; };
    dark.onTap = [&] { ++others; };
    root->add<HoleLayer>().show(shown, 0, 0);
    shown.position = {100, 900};
    // The button has moved since show, and the hole has followed it by the end of this frame.
    frames(1);
    tap(shown);
    tap(dark);
    EXPECT_EQ(std::pair(taps, others), std::pair(1, 0));
}

TEST_F(WidgetTest, ArrowsLeadToWhatIsFlagged) {
    ListView& list = place<ListView>({0, 0, 400, 1000});
    list.makeCell = [](std::string_view) {
        auto cell = std::make_unique<Node>();
        cell->setSize({400, 90});
        return cell;
    };
    list.fill(100, [](Node&, int) {});
    scrollNotify(list, "icon/arrow_up", [](int index) { return index == 0 || index == 80; });
    frames(50);
    // No cell exists that far out of sight, so cell() also tells whether the list has scrolled
    // there.
    EXPECT_FALSE(list.cell(80));
    tap({200, 30});
    frames(50);
    EXPECT_TRUE(list.cell(80));
    tap({200, 970});
    frames(50);
    EXPECT_TRUE(list.cell(0));

    ListView& fits = place<ListView>({400, 0, 300, 1000});
    fits.makeCell = list.makeCell;
    // Two cells of 90 fit into 1000, so nothing flagged is out of sight and the arrows hide.
    fits.fill(2, [](Node&, int) {});
    scrollNotify(fits, "icon/arrow_up", [](int) { return true; });
    frames(2);
    for (Node* arrow : fits.overlay().children().back()->children()) EXPECT_FALSE(arrow->visible);
}
