// The player's own side of a screen on which he changes his line-up: field, heroes or saved teams to choose from, scores,
// legend and flag. Each change is saved at once, and shown when the server has answered.
#pragma once
#include "game/battle/line_up/saved_team_list.h"
#include "game/battle/line_up/team_field.h"

class LineUpEditor {
public:
    LineUpEditor(Panel window, bool withEnemy);

    void refresh();             // as it comes into view
    void sortHeroes();          // those on the field first; until the next time they keep their places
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
    bool isTeam = false;  // the saved teams stand in the place of the heroes
};

void toggleInLineUp(int hero);  // what a tap on a hero of the list does

// A lesson of the tutorial may narrow what can be dragged, and where to. Not set: everything, anywhere.
struct DragLesson {
    std::function<bool(int slot)> mayLift, mayDropOn;
};
inline DragLesson g_DragLesson;
