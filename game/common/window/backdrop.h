// An animated picture of a place: the background of battles and of many windows.
// In a layout <scene id="back" scene="3"/>, in code part<qnCombatScene>("back").load(id).
#pragma once
#include "engine/scene/node.h"

class qnCombatScene : public Node {
public:
    qnCombatScene() { setSize({720, 1480}); }

    // Loads a row of tzSceneTable and removes what was here. The old picture stays until the new one can be drawn.
    void load(int sceneId);
    void closeIn(float height);  // enlarges the picture from its lower edge, until its ground reaches that high
    int getSceneId() const { return sceneId; }

    // Adds a fighter. Those on the right are drawn in front of those on the left.
    Node& addHero(std::unique_ptr<Node> hero, bool right, int order);
    Node& addBubbleLayer(std::unique_ptr<Node> layer);  // for floating numbers, above everything else

    // Shifts the whole scene from its usual position, for a heavy blow.
    void shake(Point offset);

    void onTick(float) override;  // keeps its own pace, whatever the battle speed
    void arrange() override;      // fills its container

private:
    int sceneId = 0;
    Weak<Node> picture_, former_;
    std::vector<Node*> skeletons_;
    Point shaken_;
};
