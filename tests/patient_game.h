// A game whose taps wait for what they bring.
#pragma once
#include "tests/game.h"

struct PatientGame : Game {
    using Game::Game;

    void pressOn(Node& node) {
        Button::forgetLastTap();
        tap(node.screenRect().center());
        run(0.5);
    }
    void press(std::string_view id) { pressOn(part(id)); }
    void press(Panel place, std::string_view id) { pressOn(place.part(id)); }
    void press(std::string_view cell, std::string_view id) { press(Panel(part(cell)), id); }

    void leave(std::string_view downTo) {  // closes what lies over that window
        while (Windows::top() && top() != downTo) Windows::top()->hide();
        run(0.5);
    }
};
