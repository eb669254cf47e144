// The player is in the game. Everything that lives only there is made when he enters and gone when he leaves.
#pragma once
#include "game/common/foundation/state_machine.h"
#include "game/common/window/scene.h"

class qnMainState : public GameState {
public:
    void onEnter() override;
    void onUpdate(float dt) override;
    void onExit() override;
    void onEnterBackground() override { pause(false); }
    void onEnterForeground() override { pause(true); }

private:
    void pause(bool);
    bool paused_ = false;
    double since_ = 0;
};
