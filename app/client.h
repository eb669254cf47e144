// The client as a whole: opens a screen and runs frame by frame.
#pragma once
#include "engine/draw/screen.h"

struct ClientOptions {
    ScreenOptions screen{.title = "Heroes"};
    std::string server;                         // address of the server directory
    std::optional<std::string> keepsLoginAs{};  // the name under which the login there is kept; none: the address
    std::string language;                       // "en", "ru"...; empty: the stored one, else the phone's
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

private:
    void takeInput(const Input&);

    Screen screen_;
    double last_ = 0;
    std::chrono::steady_clock::time_point next_;
    bool open_ = true;
};
