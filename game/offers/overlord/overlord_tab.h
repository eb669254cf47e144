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
    std::optional<int> lastLevel_;  // as shown by the bar
    bool isGetReq_ = false;         // the hero cheers when the claim is answered
};

void showThemeChoice(Panel view);  // with no hero chosen
