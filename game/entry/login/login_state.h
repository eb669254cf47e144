// The states before the game: the logo, once after the start, and the login screen.
#pragma once
#include "game/common/foundation/state_machine.h"

class qnLogoState : public GameState {
public:
    void onEnter() override;
};

class qnLoginState : public GameState {
public:
    void onEnter() override;
    void onUpdate(float dt) override;
};

void buildLoginScreen();  // rebuilds it without any dialogs

// Returns from the game to the login screen, which tells the player why.
void backToLogin(std::string_view why);
