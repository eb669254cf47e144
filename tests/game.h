// The client, opened off-screen and played by a test: game.tap("takeAll"); EXPECT_EQ(game.text("count"), "0/5");
#pragma once
#include "app/client.h"
#include "engine/base/clock.h"
#include "game/window/scene.h"

class Game {
public:
    explicit Game(int width = 720, int height = 1480, std::string language = "en");
    ~Game();

    void run(float seconds);             // frame by frame
    Node& part(std::string_view id);     // of the window on top, or "window.part"; a test that names no part fails
    void tap(std::string_view id);       // as a finger does; it reaches what lies on top there
    void tap(Point screen);
    std::string text(std::string_view id);
    bool shown(std::string_view id);
    std::string top();                   // the name of the window on top
    void shot(const std::string& name);  // into the folder that SHOTS names, if any

    TestClock clock;
    Client client;
};
