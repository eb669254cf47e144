// A scene of the game: a layer in design units for windows, with side bars if the screen isn't tall.
#pragma once
#include "game/common/foundation/metrics.h"
#include "game/common/window/base_wnd.h"

EVENT(Event_Main_Interrupted)  // the app goes to the background, or has been back for a second

class GameScene : public Node {
public:
    explicit GameScene(std::string name);
    void resize();        // call it when the screen's size has changed
    void free();          // destroys its windows; a picture of them stays until the next scene is ready
    bool paused = false;  // stops the windows' frame updates

    void onEnter() override;
    void onExit() override;
    void onTick(float) override;

private:
    void sparkle(Point screen);
    Node &layer_, &above_;
    std::optional<Windows> windows_{std::in_place, layer_};
};

inline Point g_lastTouch;  // where on the screen a finger was last lifted
