// What the player sees of the network.
#pragma once
#include "game/common/window/base_wnd.h"

inline constexpr double NET_TIMEOUT = 15;  // seconds

// Covers the screen while a request waits for its answer: touches rest at once, and after a second the player sees why. When
// no answer comes in time it goes by itself and says so; one that comes later is still taken.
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

    const int noAnswer_;  // what it says when time is up
    double shownAt_ = 0;
    bool waits_ = false;
    Weak<Node> node_;
};

// While an answer is taken. Who was told to try again waits for nothing any more: a late one changes his data, and opens
// nothing. What he hasn't asked for leaves him his place.
class TakingAnswer {
public:
    explicit TakingAnswer(bool isLate, bool isUnasked = false) {
        Windows::stay = isLate && g_GameData::present();
        g_keepsPlace = isUnasked;
    }
    ~TakingAnswer() { Windows::stay = g_keepsPlace = false; }
    TakingAnswer(const TakingAnswer&) = delete;
};

// Tells that there is no connection, and leaves the player free to look around meanwhile.
class OfflineSign {
public:
    ~OfflineSign() { show(false); }
    void show(bool offline);

private:
    Weak<Node> node_;
};
