// The last screen before an event's fight. Each change is saved at once, and shown when the server has answered.
#pragma once
#include "game/battle/line_up/team_field.h"
#include "game/common/window/base_wnd.h"
#include "game/modes/event_team/event_team.h"

class EventLineUpWnd : public qnBaseWnd {
public:
    struct Rules {
        bool mayTakeOff = false;  // a tap takes a hero off the field
        bool hasAutoFormation = false;
    };
    EventLineUpWnd(EventTeam& team, Rules rules);
    void onHide() override { field_.free(); }

protected:
    void refreshOn(int sceneId, int combatType);  // the scene and type of the coming battle
    void onFight(bool asks = true);
    virtual void sendFight() = 0;

    EventTeam& team_;

private:
    void showSides();
    void showPlayers() const;
    void showHero(Panel cell, const EventHeroInfo& hero);
    void onHero(const EventHeroInfo& hero);
    void takeOff(int hero);
    void start();

    const Rules rules_;
    TeamField field_{*this, TeamField::AgainstEnemy};
    double lastFightClickTime = -std::numeric_limits<double>::infinity();
};
