// The client as a whole: opened with a screen, run frame by frame. Tests run it the same way as main() does.
#pragma once
#include "engine/draw/screen.h"
#include "server/entry/local_server.h"

struct ClientOptions {
    ScreenOptions screen;
    std::string server;        // the directory's address; empty: the local server, in this process
    std::string channel;       // plays the client of a phone's shop: "googleplay", "iOS"...
    std::string language;      // "en", "ru"...; empty: the stored one, else the phone's
    bool rich = false;         // new roles on the local server own much of everything
    bool paintsAside = false;  // frames go on while new pictures are painted: for a player, not for tests and shots
    bool idle = false;         // doesn't begin with the login
};

class Client {
public:
    explicit Client(const ClientOptions&);
    ~Client();

    bool frame();  // false once the player has closed the window
    void draw();
    void waitForNextFrame();
    Screen& screen() { return screen_; }
    LocalServer& server() { return *server_; }  // the local one
    void logInAsGuest();                        // there, without the account windows: for tests and pictures
    void enterAsGuest();                        // ... and past the first screen

private:
    void takeInput(const Input&);

    std::unique_ptr<LocalServer> server_;  // first: it may find its folder in use
    Screen screen_;
    double last_ = 0;
    std::chrono::steady_clock::time_point next_;
    bool open_ = true;
};
