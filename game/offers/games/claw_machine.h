// The moving parts of the claw machine. Belt and claw share one space, in which the belt's line is at y 0.
#pragma once
#include "game/offers/games/game_wnd.h"

// <joystick width="220" height="220"/>: an area in which a finger is held to one side of where it came down.
class Joystick : public Control {
public:
    int direction = 0;  // 1: to the right
    std::function<void()> onChange;

    bool onTouchBegan(const Touch&) override { return enabled(); }
    void onTouchMoved(const Touch& touch) override;
    void onTouchEnded(const Touch&) override { point(0); }
    void onTouchCancelled(const Touch&) override { point(0); }
    void point(int to);
};

// The heroes who run past under the claw.
class ClawBelt {
public:
    explicit ClawBelt(Playfield& field);
    void refresh(const CatcherEvent& event, bool showAll);  // else one who is in the claw stays away
    void flash() const;
    void step();
    int grabAt(Point claw);  // the hero who is there leaves the belt; 0: nobody

private:
    struct tzTimeCatcherItem {
        Panel panel;
        int dollsItem = 0;
        float hudOffset = 0;  // his height for the claw
    };
    static void showHero(tzTimeCatcherItem& prize, int hero, int fragments);

    std::vector<tzTimeCatcherItem> prizes_;
    std::size_t itemCount = 0;
};

float heightOfHero(int hero);  // 0, and a warning: there is no such hero
