// The top five of a ranking, strolling about with their medals: <podium id="podium"/> and
//
//     auto& podium = part<Podium>("podium");
//     podium.onTouch = [](const Podium::Place& one) { ... };
//     podium.refresh(places);
#pragma once
#include "game/common/window/stroll.h"
#include "protocol/role.h"

class Podium : public Stroll {
public:
    struct Place {
        int rank = 0;
        RoleBaseInfo player;
    };
    Podium() {
        figures = 0.65f;
        apart = 100;  // keeps their names readable
    }

    void refresh(const std::vector<Place>& places);
    void tipTalkSlogan();  // the winner says their slogan
    std::function<void(const Place&)> onTouch;

private:
    int slogan_ = 0;
};
