// The first five of a ranking, who stroll about a place with their medals: <podium id="podium"/> and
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
        apart = 100;  // their names stay readable
    }

    void refresh(const std::vector<Place>& places);
    void tipTalkSlogan();  // the first of them says his slogan
    std::function<void(const Place&)> onTouch;

private:
    int slogan_ = 0;
};
