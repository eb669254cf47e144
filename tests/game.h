// Tests a player's journey: the client and its local server in one process, on a test clock.
//
//     Game game;                            // a new device, at the login screen
//     Game game({.start = Start::InGame});  // a player who has everything
//     game.tap("takeAll");
//     EXPECT_EQ(game.text("count"), "0/5");
//
// Controls are found by their word ids in the top window, or as "window.id". A tap is a real touch, and hits whatever
// is on top at that point.
#pragma once
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/scene/last_tap.h"
#include "game/common/window/base_wnd.h"
#include "tests/expect.h"
#include "workshop/local_client.h"

enum class Start { Login, InGame, Empty };  // Empty: a scene without windows, and no player data
struct GameOptions {
    Start start = Start::Login;
    int width = 720, height = 1480;
    std::string language = "en";
    std::string channel;      // of the phone's shop; empty: none
    bool sameDevice = false;  // keeps what the last game has left on the device and its server
    std::string folder;  // a user folder of ./run: its player enters again, from a copy, at the time of the last save
};

class Game {
public:
    explicit Game(GameOptions options = {});
    ~Game();

    void run(double seconds);  // frame by frame
    // Runs until `is` holds; false if it doesn't within that many seconds of game time.
    bool until(const std::function<bool()>& is, double seconds = 20);
    void enter();  // passes the login screens and waits for the player's data
    LocalServer& server() { return client.server; }
    Player& player();  // on the server; gifts there reach the client within a second

    Node& part(std::string_view id);  // fails the test if there is no such part
    bool shown(std::string_view id);
    std::string text(std::string_view id);
    std::string top();     // name of the top window
    std::string notice();  // text of the toast
    void tap(std::string_view id);
    void tap(Point screen);
    void type(std::string_view id, std::string_view text);  // replaces the old text
    void back() { Windows::clickBack(); }                   // the phone's back key

    // Also ends a battle, which leaves no window at all: showMain() follows. Prevents further news.
    void closeWindows(std::string_view but = "tzMainWnd");
    void shot(const std::string& name);  // into the folder named by SHOTS, if any

private:
    void settle();
    void enterAgain();
    std::string home_ = userFolder();  // the game's own folder lies in it

public:
    TestClock clock;  // the calendar, too: clock.advance(9 * 86400), then run(1)
    LocalClient client;
};
