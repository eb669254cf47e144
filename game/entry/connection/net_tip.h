// What the player sees of the connection.
#pragma once
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"

inline constexpr double NET_TIMEOUT = 15;  // seconds

// Covers the screen while a request waits for its answer: it blocks touches at once, and says why after a second. If no
// answer comes in time, it goes away and says so. A late answer is still handled.
class qnNetTipConnecting {
public:
    explicit qnNetTipConnecting(bool isHttp) : noAnswer_(isHttp ? 10662 : 10663) {}
    ~qnNetTipConnecting() { hide(); }

    void show();    // a request has been sent
    void hide();    // it has been answered, or has failed
    void giveUp();  // time is up
    void update();  // each frame
    bool isShow() const { return waits_; }

private:
    void cover();

    const int noAnswer_;  // text for a time-out
    double shownAt_ = 0;
    bool waits_ = false;
    Weak<Node> node_;
};

// A late answer, for a player who was told to try again and has gone elsewhere, changes data but opens nothing.
inline bool isGivenUp(const Request& request, bool hasLeft) {
    return hasLeft && !request.quiet && g_GameData::present();
}

// Shows that there is no connection, and lets the player look around meanwhile.
class OfflineSign {
public:
    ~OfflineSign() { show(false); }
    void show(bool offline);

private:
    Weak<Node> node_;
};
