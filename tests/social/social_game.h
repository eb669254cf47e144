// The rich player on the main screen, with taps that wait for what they bring.
#pragma once
#include "engine/scene/label.h"
#include "tests/game.h"

struct SocialGame : Game {
    explicit SocialGame(bool sameDevice = false) : Game({.start = Start::InGame, .sameDevice = sameDevice}) {
        closeWindows();
        run(0.5);
    }
    Panel in(std::string_view cell, std::string_view id) { return Panel(part(cell)).panel(id); }
    std::string textIn(std::string_view cell, std::string_view id) { return in(cell, id).part<Label>("").text(); }
    void press(std::string_view id) {
        tap(id);
        run(0.5);
    }
    void press(std::string_view cell, std::string_view id) {
        Button::forgetLastTap();
        tap(in(cell, id).root().screenRect().center());
        run(0.5);
    }
    void leave(std::string_view downTo) {  // closes what lies over that window
        while (Windows::top() && top() != downTo) Windows::top()->hide();
        run(0.5);
    }
};
