// A game whose taps wait for their effects. All journeys use these functions, whatever their own game adds:
//
//     MainScreenGame game;                                 // or PatientGame, which begins at the login screen
//     game.press("mail");                                  // also takes a node, or game.press("row3", "get")
//     game.reaches("tzMailWnd");                           // waits until that window is on top
//     game.backTo("tzMainWnd");                            // past awards and anything else on top of it
//     EXPECT_EQ(game.textIn("row3", "count"), "0/5");      // the part "count" in the part "row3"
//     EXPECT_TRUE(game.in("row3").part("get").grey);
//     EXPECT_TRUE(isMarked(game.in("mail"), "ui/dot", "icon"));  // a badge("icon", ...); "ui/new" for newTag
#pragma once
#include "engine/scene/button.h"
#include "engine/scene/label.h"
#include "tests/game.h"

inline bool isMarked(Panel place, const std::string& mark, const std::string& id) {
    Node* node = place.root().find(mark + " on " + id);
    return node && node->visible;
}

struct PatientGame : Game {
    using Game::Game;

    void press(Node& node) {
        forgetLastTap();
        tap(node.screenRect().center());
        run(0.6);
    }
    void press(std::string_view id) { press(part(id)); }
    void press(Panel place, std::string_view id) { press(place.part(id)); }
    void press(std::string_view place, std::string_view id) { press(in(place), id); }

    Point middle(std::string_view id) { return part(id).screenRect().center(); }
    Panel in(std::string_view id) { return Panel(part(id)); }
    static std::string textIn(Panel place, std::string_view id) { return place.part<Label>(id).text(); }
    std::string textIn(std::string_view place, std::string_view id) { return textIn(in(place), id); }

    bool reaches(std::string_view window, double seconds = 20) {
        bool there = until([&] { return top() == window && !Windows::top()->isFading(); }, seconds);
        EXPECT_TRUE(there) << "waited for " << window << ", on top is " << top();
        return there;
    }
    void backTo(std::string_view window) {
        for (int tries = 0; tries < 20 && Windows::top() && top() != window; ++tries) {
            Windows::top()->hide();
            run(0.5);
        }
        EXPECT_EQ(top(), window);
    }
};

// A player who has everything, on the main screen, without the news that wait there.
struct MainScreenGame : PatientGame {
    explicit MainScreenGame(GameOptions options = {.start = Start::InGame}) : PatientGame(std::move(options)) {
        run(1);
        closeWindows();
    }
};
