// A player's journey as a test: the client and its local server in one process, on a test clock.
//
//     Game game;                            // a new device, at the login screen
//     Game game({.start = Start::InGame});  // a player who has everything
//     game.tap("takeAll");
//     EXPECT_EQ(game.text("count"), "0/5");
//
// Controls are found by their word ids in the top window, or as "window.id". A tap is a real touch: it reaches what lies on
// top there.
#pragma once
#include "app/client.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "game/common/window/base_wnd.h"
#include "tests/expect.h"

enum class Start { Login, InGame, Empty };  // Empty: a scene without windows, and a player without data
struct GameOptions {
    Start start = Start::Login;
    int width = 720, height = 1480;
    std::string language = "en";
    std::string channel;      // of the phone that is played
    bool sameDevice = false;  // keeps what the last game has left on the device and on its server
};

class Game {
public:
    explicit Game(GameOptions options = {});
    ~Game();

    void run(double seconds);  // frame by frame
    // Runs until something is so; false when it isn't after that many seconds of the game's time.
    bool until(const std::function<bool()>& is, double seconds = 20);
    void enter();  // past the login screens, until the player's data is there
    LocalServer& server() { return client.server(); }
    Player& player();  // as the server knows him; what is given to him there reaches the client within a second

    Node& part(std::string_view id);  // a test that names no part fails
    bool shown(std::string_view id);
    std::string text(std::string_view id);
    std::string top();     // the name of the window on top
    std::string notice();  // what the toast says
    void tap(std::string_view id);
    void tap(Point screen);
    void type(std::string_view id, std::string_view text);  // replaces what stood there
    void back() { Windows::clickBack(); }                   // the phone's back key

    void closeWindows(std::string_view but = "tzMainWnd");  // a battle ends, too, and no news follow
    void shot(const std::string& name);                     // into the folder that SHOTS names, if any

private:
    void settle();
    std::string home_ = userFolder();  // the game has a folder of its own in there

public:
    TestClock clock;
    Client client;
};
