// A game for changing line-ups by taps.
#pragma once
#include "tests/patient_game.h"

struct LineUpGame : MainScreenGame {
    using MainScreenGame::MainScreenGame;

    void hold(std::string_view id);
    void drag(std::string_view from, Point to);
    void drag(std::string_view from, std::string_view to) { drag(from, middle(to)); }

    int heroOn(std::string_view slot);
    std::vector<int> speakers();  // the field slots whose heroes are speaking
    void lineUp(const std::vector<int>& heroes);
};
