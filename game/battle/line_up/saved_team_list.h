// The saved teams as a list of rows (the layout battle/saved_teams). A tap chooses a team; holding a row offers to
// rename it, move it to the top or delete it. The list updates itself with the server's answers.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/formation.h"

class SavedTeamList {
public:
    enum Use {
        Apply,  // lists the existing teams, and marks the current line-up
        Edit    // lists all ten places; the first free one can also be chosen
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

void applySavedTeam(int index);  // makes it the line-up
std::string defaultTeamName(int index);

void showMultEditWnd();
void showMultEditLayoutWnd(int index);
void showMultEditTechChangeWnd(int formation, std::function<void(int formation)> onChange);
