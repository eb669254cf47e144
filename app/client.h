// The whole client: opens a screen and runs frame by frame. Tests run it just as main() does.
#pragma once
#include "engine/draw/screen.h"
#include "server/entry/local_server.h"

struct ClientOptions {
    ScreenOptions screen;
    std::string server;        // address of the server directory; empty: the local server, in this process
    std::string channel;       // imitates the client of a phone's shop: "googleplay", "iOS"...
    std::string language;      // "en", "ru"...; empty: the stored one, else the phone's
    bool rich = false;         // new roles on the local server start with plenty of everything
    bool paintsAside = false;  // doesn't hold up frames to paint new pictures: for players, not for tests and shots
    bool idle = false;         // doesn't open the login
};

class Client {
public:
    explicit Client(const ClientOptions&);
    ~Client();

    bool frame();  // false once the player has closed the window
    void draw();
    void waitForNextFrame();
    Screen& screen() { return screen_; }
    LocalServer& server() { return *server_; }
    void logInAsGuest();  // on the local server, without the account windows: for tests and shots
    void enterAsGuest();  // also skips the login screen

private:
    void takeInput(const Input&);

    std::unique_ptr<LocalServer> server_;  // first member: it may find its folder in use
    Screen screen_;
    double last_ = 0;
    std::chrono::steady_clock::time_point next_;
    bool open_ = true;
};
