// A place of the game as a living picture: what battles are fought before, and what many windows show behind their content.
// In a layout <scene id="back" scene="3"/>, in code part<qnCombatScene>("back").load(id).
#pragma once
#include "engine/scene/node.h"

class qnCombatScene : public Node {
public:
    qnCombatScene() { setSize({720, 1480}); }

    // A row of tzSceneTable. Whatever stood here is gone, its picture once the new one can be drawn.
    void load(int sceneId);
    void closeIn(float height);  // enlarges the picture from its foot, until its ground reaches so high
    int getSceneId() const { return sceneId; }

    // The fighters: those of the right side stand before those of the left.
    Node& addHero(std::unique_ptr<Node> hero, bool right, int order);
    Node& addBubbleLayer(std::unique_ptr<Node> layer);  // numbers that fly up, over everything

    // Moves the whole place by so much from where it stands: what a heavy blow does.
    void shake(Point offset);

    void onTick(float) override;  // keeps its own pace, whatever a battle's speed is
    void arrange() override;      // covers what it stands in

private:
    int sceneId = 0;
    Weak<Node> picture_, former_;
    std::vector<Node*> skeletons_;
    Point shaken_;
};
