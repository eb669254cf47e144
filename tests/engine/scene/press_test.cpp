// A touch ends together with the thing that it began on.
#include "engine/scene/list.h"
#include "engine/scene/modal.h"
#include "tests/engine/scene/fingers.h"

namespace {
// A modal dialog with two buttons whose taps are written to answers. A button's position is its
// middle here, so yes covers x 150 to 250 and y 50 to 150, and a touch at {200, 100} hits it.
struct PressTest : Fingers {
    ModalLayer& dialog = root->add<ModalLayer>();
    // The dialog must be declared before these, as makeButton() adds to it while the members are
    // initialised.
    Button &yes = makeButton({200, 100}, "yes"), &no = makeButton({500, 100}, "no");
    std::string answers;

    // The stage is shared with later tests, so a test that ends with touches switched off must not
    // pass that on.
    ~PressTest() override { stage().touchEnabled = true; }
    Button& makeButton(Point at, const std::string& answer) {
        Button& button = dialog.add<Button>();
        button.setSize({100, 100});
        button.position = at;
        button.onTap = [this, answer] { answers += answer + " "; };
        return button;
    }
};
}

TEST_F(PressTest, IsNoTapOnceItsWindowHasClosedIsCoveredOrWaits) {
    const std::vector<std::pair<const char*, std::function<void()>>> ends{
        {"closed", [this] { dialog.touchable = false; }},
        {"hidden", [this] { dialog.visible = false; }},
        {"covered", [this] { root->add<ModalLayer>().id = "cover"; }},
        {"covered by what is drawn in the next frame only",
         [this] {
             Node& cover = root->add<ModalLayer>();
             cover.id = "cover";
             cover.skipped = true;
         }},
        {"waits for an answer", [] { stage().touchEnabled = false; }},
    };
    // Without an end to the touch, the 60 held frames would make this button fire again and again.
    yes.repeats = true;
    for (auto& [name, happens] : ends) {
        SCOPED_TRACE(name);
        forgetLastTap();
        down({200, 100});
        happens();
        frames(60);  // a held button stops, too
        // All is undone before the finger lifts. It goes up over a working button, so the answer
        // stays empty only if the touch itself has ended.
        dialog.touchable = dialog.visible = stage().touchEnabled = true;
        if (Node* cover = root->find("cover")) cover->remove();
        up({200, 100});
        EXPECT_EQ(answers, "");
        tap(yes);
        EXPECT_EQ(std::exchange(answers, ""), "yes ");
    }
}

TEST_F(PressTest, OfTwoFingersOnlyTheFirstAnswersADialogThatCloses) {
    // A down event leaves touchable as it is and a tap event clears it, so the dialog has closed
    // by the time the second finger lifts.
    yes.onEvent = [this](std::string_view event) { dialog.touchable &= event != "tap"; };
    down({200, 100}, 0);
    down({500, 100}, 1);
    up({200, 100}, 0);
    up({500, 100}, 1);
    EXPECT_EQ(answers, "yes ");
}

TEST_F(PressTest, DoesWhatWasMeantWhenItsButtonOrRowChanges) {
    down({200, 100});
    yes.onTap = [this] { answers += "something else "; };
    up({200, 100});
    EXPECT_EQ(std::exchange(answers, ""), "yes ");

    ListView& list = dialog.add<ListView>();
    list.anchor = {0, 0};
    list.position = {0, 400};
    list.setSize({500, 1000});
    list.makeCell = [](std::string_view) {
        auto cell = std::make_unique<Button>();
        cell->setSize({500, 100});
        return cell;
    };
    auto fill = [&](const std::vector<std::string>& rows, bool buttons) {
        list.onTap = [this, rows](int row) { answers += rows[row]; };
        list.fill(rows, [this, buttons](Button& cell, const std::string& row) {
            cell.touchable = buttons;
            cell.onTap = [this, row] { answers += row; };
        });
        frames(1);
    };
    for (bool buttons : {true, false}) {
        fill({"sword", "bow", "shield"}, buttons);
        // y 1350 is in row 0, which is sword now and bow after the refill; the touch keeps the
        // meaning it had when it began.
        down({200, 1350});
        fill({"bow", "shield"}, buttons);
        up({200, 1350});
        EXPECT_EQ(std::exchange(answers, ""), "sword");
    }
}

TEST_F(PressTest, ASecondTapMeansOnlyWhatTheFirstHasTapped) {
    const std::vector<std::tuple<const char*, std::function<void()>, std::string>> cases{
        {"nothing happens", [] {}, "yes yes "},
        {"its title changes", [this] { yes.setTitle("Buy"); }, "yes "},
        {"something else lies there", [this] { noteChange(yes); }, "yes "},
        {"it moves away from what lay beneath", [this] { yes.position = {200, 500}; }, "yes "},
        {"its window closes", [this] { dialog.touchable = false; }, "yes "},
        {"it asks the server",
         [this] {
             stage().touchEnabled = false;
             // The wait of 30 frames doesn't use up the pause: a tap 5 frames after it, 0.78 s
             // after the first, is still dropped.
             frames(30);
             stage().touchEnabled = true;
         },
         "yes "},
    };
    auto& ground = root->add<ModalLayer>();
    ground.onTap = [this](const Touch&) { answers += "something else "; };
    dialog.toFront();
    // Something that answers now lies beneath yes in the dialog and also behind the dialog, so a
    // second tap that gets through shows up in answers.
    no.position = {200, 100};
    yes.toFront();
    for (auto& [name, happens, answered] : cases) {
        SCOPED_TRACE(name);
        tap({200, 100});
        happens();
        frames(5);
        tap({200, 100});
        EXPECT_EQ(std::exchange(answers, ""), answered);
        dialog.touchable = true;
        yes.position = {200, 100};
        frames(45);
        tap({200, 100});
        EXPECT_EQ(std::exchange(answers, ""), "yes ") << "a moment later";
        frames(45);
    }
}

TEST_F(PressTest, ANeighbourIsTappedAtOnceUnlessItLayBeneathAWindowThatHasClosed) {
    Button& neighbour = place<Button>({250, 50, 100, 100});
    neighbour.onTap = [this] { answers += "neighbour"; };
    for (bool closes : {false, true}) {
        dialog.touchable = true;
        dialog.toFront();
        // A modal dialog in front keeps touches from what is behind it, so the neighbour must be
        // in front to be tapped while the dialog is open.
        if (!closes) neighbour.toFront();
        tap({240, 100});
        dialog.touchable = !closes;
        frames(9);
        tap({260, 100});
        EXPECT_EQ(std::exchange(answers, ""), closes ? "yes " : "yes neighbour");
        frames(45);
    }
}

TEST_F(PressTest, AnEagerButtonActsAgainOnceItsAnswerIsThere) {
    yes.eager = true;
    yes.onTap = [this] {
        answers += "yes ";
        stage().touchEnabled = false;
    };
    for (int times = 0; times < 2; ++times) {
        tap(yes);
        frames(5);
        stage().touchEnabled = true;
        // Six frames after the first tap the second one counts, which a button that isn't eager
        // would ignore.
        frames(1);
    }
    EXPECT_EQ(answers, "yes yes ");
}

TEST_F(PressTest, WhoTapsAnEagerButtonOnAndOnHasTimeToSeeThatSomethingElseHasCome) {
    yes.eager = true;
    for (int taps : {1, 4}) {
        for (int i = 0; i < taps; ++i) {
            tap(yes);
            frames(20);  // two a second
        }
        yes.visible = false;
        no.position = {200, 100};
        frames(20);
        answers.clear();
        // This is 0.44 s after the change. After a single tap that is long enough; after four in a
        // row it isn't, and the tap 31 frames later is the first to count.
        tap({200, 100});
        EXPECT_EQ(answers, taps > 1 ? "" : "no ");
        frames(30);
        tap({200, 100});
        EXPECT_EQ(answers, taps > 1 ? "no " : "no no ") << "a moment later";
        yes.visible = true;
        no.position = {500, 100};
        frames(60);
    }
}

TEST_F(PressTest, WhoTapsOnAndOnHasTimeToSeeAPriceThatHasComeThere) {
    // Shown or hidden, this node is what differs between the passes: with it both quick taps are
    // dropped, without it one of them counts.
    Node& price = no.add<Node>();
    price.id = "cost";
    no.position = yes.position;
    for (bool pays : {false, true}) {
        forgetLastTap();
        yes.visible = true;
        no.visible = false;
        price.visible = pays;
        tap(yes);
        std::swap(yes.visible, no.visible);
        for (int taps = 0; taps < 2; ++taps) {
            frames(12);  // a quarter of a second
            tap({200, 100});
        }
        EXPECT_EQ(std::exchange(answers, ""), pays ? "yes " : "yes no ");
    }
    // Brings the start of the next tap to 49 frames, 1.09 s, after the start of the one on yes.
    frames(22);
    tap({200, 100});
    EXPECT_EQ(answers, "no ") << "a second after the first";
}

TEST_F(PressTest, WhatHasOnlyJustComeUnderTheFingerIsNotTapped) {
    ListView& list = place<ListView>({0, 400, 500, 1000});
    list.makeCell = [](std::string_view) {
        auto cell = std::make_unique<Button>();
        cell->setSize({500, 100});
        return cell;
    };
    bool typed = false;
    std::vector<std::string> applicants;
    for (char name = 'a'; name <= 'z'; ++name) applicants.emplace_back(1, name);
    auto fill = [&](std::string number) {
        // typed is copied at the time of the call, so changing it takes effect with the next
        // fill().
        list.fill(applicants, [this, number, typed](Button& cell, const std::string& name) {
            cell.setTitleStyle({.plain = typed});
            cell.setTitle(name + number);
            cell.onTap = [this, name] { answers += name; };
        });
        frames(2);
    };
    fill("1");
    frames(45);
    applicants.erase(applicants.begin());  // somebody else has dealt with the first one
    fill("1");
    tap({200, 1350});
    EXPECT_EQ(answers, "");
    drag({200, 1150}, {200, 1350});
    EXPECT_GT(list.scrolled().y, 100) << "it can still be dragged";
    list.scrollTo(Point(), 0);
    frames(45);
    // b1 becomes b2. Titles that differ in digits only don't count as a change, unless their style
    // is plain, as below.
    fill("2");
    tap({200, 1350});
    EXPECT_EQ(std::exchange(answers, ""), "b") << "only a number has changed";

    typed = true;
    fill("3");
    frames(45);
    fill("4");
    tap({200, 1350});
    EXPECT_EQ(answers, "") << "players' names may differ in a number only";
}

TEST_F(PressTest, NorIsARowOfAnotherKind) {
    ListView& list = place<ListView>({0, 400, 500, 1000});
    list.makeCell = [this](std::string_view kind) {
        auto cell = std::make_unique<Button>("", kind);
        cell->setSize({500, 100});
        // A string_view needn't outlive the call, so the callback keeps a string of its own.
        cell->onTap = [this, kind = std::string(kind)] { answers += kind; };
        return cell;
    };
    auto fill = [&](const std::string& kind) {
        list.kindOf = [kind](int) { return kind; };
        // The filler does nothing; the kind alone tells that free has become paid.
        list.fill(3, [](Node&, int) {});
        frames(2);
    };
    fill("free");
    frames(45);
    fill("paid");
    tap({200, 1350});
    EXPECT_EQ(answers, "");
}

TEST_F(PressTest, SlippingOnWhatHasOnlyJustComeIsNoTapEither) {
    yes.setSize({400, 100});
    frames(45);
    noteChange(dialog);
    drag({100, 100}, {250, 110});
    EXPECT_EQ(answers, "");
    frames(45);
    yes.onTap = [this] {
        answers += "yes ";
        stage().touchEnabled = false;
    };
    // The button covers y 50 to 150, so 165 is 15 above it and still makes a tap.
    for (Point end : {Point{250, 110}, Point{110, 165}}) {  // on the button, or just beside it
        drag({100, 100}, end);
        EXPECT_EQ(answers, "yes ") << "a moment later";
        frames(5);
        stage().touchEnabled = true;
        tap({end.x, 110});
        EXPECT_EQ(std::exchange(answers, ""), "yes ") << "it counts as a tap, so a quick second one is ignored";
        frames(45);
    }
}

TEST_F(PressTest, WhatComesByItselfOrLateIsTappedLaterThanWhatATapHasJustBrought) {
    // The pause before the tap on yes is 8 frames in both passes. A change right after a tap
    // counts as its result and can be tapped by then; one that comes 20 frames later can't yet.
    for (int waited : {0, 20}) {
        tap(no);
        frames(waited);
        noteChange(dialog);
        frames(8);
        tap(yes);
        EXPECT_EQ(std::exchange(answers, ""), waited ? "no " : "no yes ");
        frames(45);
    }
}

TEST_F(PressTest, AWheelStaysInItsDialogToo) {
    ScrollView& map = place<ScrollView>({0, 0, 720, 1480});
    map.content().setSize({720, 5000});
    // The map fills the screen, so the dialog in front is what keeps the wheel from it; once that
    // is untouchable, the same turn scrolls the map.
    dialog.toFront();
    stage().wheel({300, 300}, -3);
    frames(20);
    EXPECT_EQ(map.scrolled(), Point());
    dialog.touchable = false;
    stage().wheel({300, 300}, -3);
    frames(20);
    EXPECT_GT(map.scrolled().y, 0);
}
