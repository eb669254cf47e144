// The first five of a ranking, who stroll about a place with their medals: <podium id="podium"/> and
//
//     auto& podium = part<Podium>("podium");
//     podium.onTouch = [](const Podium::Place& one) { ... };
//     podium.refresh(places);
#pragma once
#include "engine/scene/node.h"
#include "protocol/role.h"

class Podium : public Node {
public:
    struct Place {
        int rank = 0;
        RoleBaseInfo player;
    };
    void refresh(const std::vector<Place>& places);
    void tipTalkSlogan();  // the first of them says his slogan
    std::function<void(const Place&)> onTouch;

private:
    friend class tzRandomWalkHero;
    std::vector<class tzRandomWalkHero*> randHero;
};
