// Whether that celebration is on the screen. Also closes it, so that the test can continue.
#pragma once
#include "game/common/window/model_wnd.h"
#include "tests/game.h"

inline bool celebrated(Game& game, std::string_view name) {
    qnBaseWnd* popup = Windows::find(name);
    if (!popup || !popup->isShow()) return false;
    hideModelWnd();
    popup->hide();
    game.run(0.3);
    return true;
}
