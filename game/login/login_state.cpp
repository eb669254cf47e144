/*
 * Entering this state clears the player's own data, then puts up the login scene.
 */
#include "game/login/login_state.h"

#include "engine/scene/stage.h"
#include "game/window/scene.h"
#include "protocol/section.h"

void qnLoginState::onEnter() {
    g_GameData::own.clear();
    stage().replace(std::make_unique<GameScene>("qnLoginScene"));
}
