// Where the player picks the heroes for an event from all they own. Nothing is sent until they confirm.
#pragma once
#include "game/battle/line_up/saved_team_list.h"
#include "game/battle/line_up/team_field.h"
#include "game/common/window/base_wnd.h"
#include "game/modes/event_team/event_team.h"

class EventTeamEditor : public qnBaseWnd {
public:
    EventTeamEditor(EventTeam& team, int sceneId);
    void refresh();

protected:
    virtual void sendChoice(EventTeamChoice choice) = 0;

private:
    void onFormationChanged();
    void showSlot(int slot);
    void showChoice();
    void toggle(int hero);
    void applySaved(int index);
    void onAutoFormation();
    void onConfirm();

    EventTeam& team_;
    TeamField field_{*this, TeamField::Alone};
    SavedTeamList savedTeams_{*this, SavedTeamList::Apply, [this](int index) { applySaved(index); }};
    std::vector<int> formationSlots, heroDescList;
    bool isTeam = false;       // shows the saved teams instead of the heroes
    bool isSelfClick = false;  // the player placed the hero by hand, so it speaks
};
