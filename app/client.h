// The client as a whole: opened with a screen, run frame by frame. Tests run it the same way as main() does.
#pragma once
#include "engine/draw/screen.h"

struct ClientOptions {
    ScreenOptions screen;
    std::string server;    // the directory's address; empty: the local server, in this process
    std::string language;  // "en", "ru"...; empty: the stored one, else the phone's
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
