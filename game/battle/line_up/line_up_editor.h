// The player's own side of a screen that edits the line-up: the field, heroes or saved teams to choose from, scores,
// legend and flag. Each change is saved at once, and shown once the server has answered.
#pragma once
#include "game/battle/line_up/saved_team_list.h"
#include "game/battle/line_up/team_field.h"

class LineUpEditor {
public:
    LineUpEditor(Panel window, bool withEnemy);

    void refresh();             // when it comes into view
    void sortHeroes();          // heroes on the field first; the order stays until the next call
    void onFormationChanged();  // shows the line-up as it is now

    TeamField field;

private:
    void showSlot(int slot);
    void showHero(Panel cell, int hero) const;
    void showChoice();
    void refreshFlag() const;

    const Panel window_;
    const bool withEnemy_;
    SavedTeamList teams_;
    std::vector<int> heroDescList;
    bool isTeam = false;  // saved teams are listed instead of heroes
};

void toggleInLineUp(int hero);  // what tapping a hero in the list does

// A tutorial lesson may restrict what can be dragged, and where to. Not set: no restriction.
struct DragLesson {
    std::function<bool(int slot)> mayLift, mayDropOn;
};
inline DragLesson g_DragLesson;
