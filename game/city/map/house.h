// How a building of the city looks: a free lot, a site that grows with the campaign, or the house itself.
#pragma once
#include "engine/scene/sprite.h"
#include "game/common/tables/function_tables.h"

class Skeleton;

class CityHouse : public Node {
public:
    static constexpr float BuildTime = 2.5f;
    static constexpr float Foot = 24;  // from a picture's lower edge to where it stands

    explicit CityHouse(const MainMapRow&);
    void showLot();
    void showSite(float part);             // how much of it stands already
    void showHouse(bool open = true);      // else it sleeps until the player may enter
    void build();                          // it rises from the dust
    void hoist(int templateId, int star);  // the player's own, over the place of flags
    const Sprite& picture() const { return *house_; }

private:
    void rise(float part);

    Skeleton* skeleton_ = nullptr;                // a building with an animation of its own
    Sprite *lot_, *house_, *scaffold_, *planks_;  // planks lie where the walls end
    Node *life_ = nullptr, *flag_ = nullptr;
    float part_ = 1;
};
