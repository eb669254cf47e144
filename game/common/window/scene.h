// A scene of the game: a layer in design units, which windows fill, between the side bars of a screen that isn't tall.
#pragma once
#include "game/common/foundation/metrics.h"
#include "game/common/window/base_wnd.h"

class GameScene : public Node {
public:
    explicit GameScene(std::string name);
    void resize();        // the screen has another size
    void free();          // its windows go now; a picture of them stays until the next scene has come
    bool paused = false;  // the windows' frame updates wait

    void onEnter() override;
    void onExit() override;
    void onTick(float) override;

private:
    void sparkle(Point screen);
    Node &layer_, &above_;
    std::optional<Windows> windows_{std::in_place, layer_};
};

inline Point g_lastTouch;  // where on the screen a finger was last lifted
