// The rich player on the main screen, with taps that wait for what they bring.
#pragma once
#include "engine/scene/label.h"
#include "tests/patient_game.h"

struct SocialGame : PatientGame {
    explicit SocialGame(bool sameDevice = false) : PatientGame({.start = Start::InGame, .sameDevice = sameDevice}) {
        closeWindows();
        run(0.5);
    }
    Panel in(std::string_view cell, std::string_view id) { return Panel(part(cell)).panel(id); }
    std::string textIn(std::string_view cell, std::string_view id) { return in(cell, id).part<Label>("").text(); }
};
