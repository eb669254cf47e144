// The result of an event's fight: who won, the awards, and the state of the heroes.
#pragma once
#include "game/battle/results/balance_panel.h"
#include "game/battle/results/results.h"
#include "game/modes/event_team/event_team.h"

class EventResultWnd : public ResultWnd {
public:
    EventResultWnd();
    void onBackspace() override = 0;  // every way out of the window calls it

protected:
    void showResult(const EventTeam& team, bool lost);

private:
    qnBalancePanel panel_{*this};
};
