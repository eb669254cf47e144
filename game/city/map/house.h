// How a building of the city looks: a free lot, a site that grows with the campaign, or the finished house
#pragma once
#include "engine/scene/sprite.h"
#include "game/common/tables/function_tables.h"

class Skeleton;

class CityHouse : public Node {
public:
    static constexpr float BuildTime = 2.5f;
    static constexpr float Foot = 24;  // from the picture's lower edge to the point where it stands

    explicit CityHouse(const MainMapRow&);
    void showLot();
    void showSite(float part);             // the share already built, from 0 to 1
    void showHouse(bool open = true);      // not open: dimmed and motionless
    void build();                          // animates the construction
    void hoist(int templateId, int star);  // raises the player's flag over the flag building
    Sprite& picture() const { return *house_; }

private:
    void rise(float part);

    Skeleton* skeleton_ = nullptr;                // for buildings with their own animation
    Sprite *lot_, *house_, *scaffold_, *planks_;  // planks lie on top of the unfinished walls
    Node *life_ = nullptr, *flag_ = nullptr;
    float part_ = 1;
};
