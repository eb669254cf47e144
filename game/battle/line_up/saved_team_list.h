// The saved teams as a list of rows (the layout battle/saved_teams). A tap chooses a team; held, a row offers to rename it,
// to move it to the top and to delete it. The list follows the server's answers by itself.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/formation.h"

class SavedTeamList {
public:
    enum Use {
        Apply,  // lists the teams there are, and marks the one that is the line-up
        Edit    // lists all ten places; the first free one can be chosen, too
    };
    SavedTeamList(Panel window, Use use, std::function<void(int index)> chosen);
    SavedTeamList(const SavedTeamList&) = delete;

    void refresh();  // closes the menu

private:
    void showRow(Panel row, int index);
    void showTeam(Panel row, const SavedTeam& team) const;
    void bindMenu(Panel row, const SavedTeam& team);
    void openMenu(int index);

    const Panel window_;
    const Use use_;
    const std::function<void(int)> chosen_;
    int menu_ = 0;  // the team whose menu is open
};

void applySavedTeam(int index);  // it becomes the line-up
std::string defaultTeamName(int index);

void showMultEditWnd();
void showMultEditLayoutWnd(int index);
void showMultEditTechChangeWnd(int formation, std::function<void(int formation)> onChange);
