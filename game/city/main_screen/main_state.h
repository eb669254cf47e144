// The player is in the game. Everything that lives only there is made when he enters and gone when he leaves.
#pragma once
#include "game/common/foundation/state_machine.h"
#include "game/common/window/scene.h"

EVENT(Event_Main_Interrupted)  // the app is being put away, or has been back for a second

class qnMainState : public GameState {
public:
    void onEnter() override;
    void onUpdate(float dt) override;
    void onExit() override;
    void onEnterBackground() override { resetState(); }
    void onEnterForeground() override;

private:
    void pause(bool);
    void resetState();
    bool paused_ = false;
    double since_ = 0;
};
