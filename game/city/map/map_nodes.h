// The buildings on the map, their plates, and which one the player can build next
#pragma once
#include "game/city/map/house.h"
#include "game/common/window/panel.h"

class tzMainMap;

// Anything on the map that can be tapped
class CityObject : public Node {
public:
    virtual bool pickTest(Point onMap) const = 0;
    virtual void doClickAction() = 0;
    virtual Node& body() { return *this; }  // gives way under a finger
};

// A building's plate, with its name, its lock and its badges. The house behind it is a node of its own, so that houses
// and people cover each other while every name stays in sight.
class tzMainMapNode : public CityObject {
public:
    tzMainMapNode(tzMainMap& map, const MainMapRow& record);
    void refresh();
    bool pickTest(Point onMap) const override;
    void doClickAction() override;
    Node& body() override { return house.picture(); }
    void onClick();
    void onTick(float dt) override;

    const MainMapRow& record;
    CityHouse& house;
    Node* spriteBg = nullptr;         // the plate
    bool canBuildingUnclock = false;  // its chapter is passed: a tap builds it
    bool doUnlocking = false;         // under construction
    bool redPoint() const;

private:
    enum Stage { Built = 1, Current, Hidden };
    void onMainLevelLockClick();
    void refreshMarks();

    tzMainMap& map_;
    Panel panel_;
    Stage unclockState = Built;
};

class tzMainMapNodeMgr {
public:
    explicit tzMainMapNodeMgr(tzMainMap& map);
    void initNodes();
    bool isBuildingUnlock(int building) const;
    tzMainMapNode* getCanUnlockBuild() const;

    std::map<int, tzMainMapNode*> nodelist;
    int curLockBuildingId = 0;    // the next one to build
    int curUnlockBuildingId = 0;  // built, but not confirmed by the server yet

private:
    void getCanUnlockRecord();
    void onBuildingReportAck();
    tzMainMap& map_;
    Listeners listeners_;
};
