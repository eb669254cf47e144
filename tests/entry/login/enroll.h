#pragma once
#include "game/entry/login/login.h"
#include "tests/game.h"

// Creates an account, up to the first screen that leads into the game.
inline void enroll(Game& game) {
    ASSERT_TRUE(game.until([&] { return game.top() == "qnAccountWnd"; }));
    game.run(0.5);
    game.tap("fastLogin");
    ASSERT_TRUE(game.until([&] { return game.shown("doRegister"); }));
    game.type("newAccount", "aurelia");
    game.type("newPassword", "dawn blade");
    game.tap("doRegister");
    ASSERT_TRUE(game.until([&] { return game.shown("enter"); }));
    game.tap("enter");
    ASSERT_TRUE(game.until([&] { return game.top() == "qnLoginWnd" && !g_Login->guid.empty(); }));
    game.run(0.5);
}
