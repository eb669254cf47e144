// The rich player on the main screen, with taps that wait for their effects.
#pragma once
#include "tests/patient_game.h"

struct SocialGame : PatientGame {
    explicit SocialGame(bool sameDevice = false) : PatientGame({.start = Start::InGame, .sameDevice = sameDevice}) {
        closeWindows();
        run(0.5);
    }
};
