// The states before the game: the logo, once after the start, and the first screen, where the player logs in.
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

void buildLoginScreen();  // anew, without any of its dialogs

// Out of the game to the first screen, which tells the player why.
void backToLogin(std::string_view why = {});
