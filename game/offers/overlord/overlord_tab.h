// The overlord's page of the task window: first the choice of a hero, then the track.
#pragma once
#include "game/common/window/panel.h"

struct OverlordLevelRow;

class tzTaskWnd_Overlord {
public:
    explicit tzTaskWnd_Overlord(Panel page);
    void refresh();

private:
    void showTrack();
    void playProgress(int level, int exp);
    void showLevel(Panel cell, const OverlordLevelRow& row);
    void claim(int level);

    Panel page_, track_;
    std::optional<int> lastLevel_;  // that the bar shows
    bool isGetReq_ = false;         // the hero is to greet the answer to a claim
};

void showThemeChoice(Panel view);  // with nobody chosen
