// A building on the map, of the player's own land or of a visited one. Its position is its lowest corner.
#pragma once
#include "game/common/tables/home_grid.h"
#include "game/common/tables/home_tables.h"
#include "game/homeland/map/build_picture.h"

class StandingBuild : public Node {
public:
    explicit StandingBuild(int type);
    virtual void refresh(const HomeBuild& entry);
    virtual void refreshZZZ(bool /*hide*/) {}
    void setPointXY(HomeCell cell);
    Footprint ground() const { return {cell_, record.length}; }
    bool isTower() const { return record.type == EHomeBuildType::MainTower; }
    float height() const { return uiEffect.position.y + uiEffect.height() * uiEffect.scale.y; }
    bool covers(Point onMap) const;
    void doClickAction();

    const HomeBuildRow& record;
    HomeBuild build;

protected:
    void showUpgradeArrow(bool shown);
    float middle() const { return record.length * grid_y / 2; }

    Node& layerIcon = add();  // its picture, and all that is lifted with it
    tzHomeLandBuildAnim& uiEffect = layerIcon.add<tzHomeLandBuildAnim>();

private:
    HomeCell cell_{};
    Sprite* spriteUp = nullptr;
};

// The main tower, with the marks of its light and the four small towers around it.
class tzHomeLandMainBuild : public StandingBuild {
public:
    explicit tzHomeLandMainBuild(Node& map);
    void showLight(int light);
    void mainTowerUp();      // the light flares up
    void refreshOwnSigns();  // its arrow, and fireworks for a level not yet seen on this device

private:
    int light_ = 0;
    Node& marks_;
    std::vector<qnUIAnimation*> effectXiao;
};

// Adds an effect to the map or to a building. If an animation is given, it repeats for ever.
qnUIAnimation& addEffect(Node& on, const std::string& skeleton, Point at = {}, std::string_view animation = {});
