// After a fight of an event: who won, what it brought, and how the heroes have come out of it.
#pragma once
#include "game/battle/results/balance_panel.h"
#include "game/battle/results/results.h"
#include "game/modes/event_team/event_team.h"

class EventResultWnd : public ResultWnd {
public:
    EventResultWnd();
    void onBackspace() override = 0;  // every way out leads here

protected:
    void showResult(const EventTeam& team, bool lost);

private:
    qnBalancePanel panel_{*this};
};
