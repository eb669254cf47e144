// The state while the player is in the game. Everything needed only then is created on entering and freed on leaving.
#pragma once
#include "game/common/foundation/state_machine.h"
#include "game/common/window/scene.h"

class qnMainState : public GameState {
public:
    qnMainState();
    void onEnter() override;
    void onUpdate(float dt) override;
    void onExit() override;
    void onEnterBackground() override { resetState(); }
    void onEnterForeground() override;

private:
    void pause(bool);
    void resetState();
    Listeners listeners_;
    bool paused_ = false;
    double since_ = 0;
};
