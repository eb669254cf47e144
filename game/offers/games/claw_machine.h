// The moving parts of the claw machine. Belt and claw share one coordinate space, with the belt's line at y = 0.
#pragma once
#include "game/offers/games/game_wnd.h"

// <joystick width="220" height="220"/>: the player holds a finger to the left or right of where it touched down.
class Joystick : public Control {
public:
    int direction = 0;  // -1 for left, 1 for right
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
    void refresh(const CatcherEvent& event, bool showAll);  // `showAll` includes the hero in the claw
    void flash() const;
    void step();
    int grabAt(Point claw);  // takes the hero there off the belt; 0 for nobody

private:
    struct tzTimeCatcherItem {
        Panel panel;
        int dollsItem = 0;
        float hudOffset = 0;  // the hero's height, for the claw's reach
    };
    static void showHero(tzTimeCatcherItem& prize, int hero, int fragments);

    std::vector<tzTimeCatcherItem> prizes_;
    std::size_t itemCount = 0;
};

float heightOfHero(int hero);  // 0, with a warning, for an unknown hero
