// A scene of the game: a layer in design units, which windows fill, between the side bars of a screen that isn't tall.
#pragma once
#include "game/foundation/metrics.h"
#include "game/window/base_wnd.h"

class GameScene : public Node {
public:
    explicit GameScene(std::string name);
    void onEnter() override;  // windows open here from now on
    void onExit() override;
    void resize();  // the screen has another size

    Node& layer() { return *layer_; }

private:
    void sparkle(Point screen);
    Node *layer_, *above_;
};
