// Loads the effects of the fighters' skills one by one while they run in, and their sounds, so that no first blow has
// to wait for its pictures or is heard late.
#pragma once
#include "engine/scene/figure.h"
#include "engine/scene/node.h"
#include "game/battle/rules/defines.h"

class qnCombatPreLoad : public Node {
public:
    explicit qnCombatPreLoad(const Battle& battle);
    void update();  // even during a pause
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    void addAnimTask(const std::string& skeleton);

    const Battle& battle_;
    std::deque<std::string> taskList;
    std::vector<FigureRef> loaded_;  // kept for as long as the battle is shown
    std::size_t painted_ = 0;
    double startTime, lastTaskTime = 0;
};
