// While the fighters run in, the effects of their skills are made ready, one after the other, so that no first blow
// has to wait for its picture.
#pragma once
#include "engine/scene/figure.h"
#include "engine/scene/node.h"
#include "game/battle/rules/defines.h"

class qnCombatPreLoad : public Node {
public:
    explicit qnCombatPreLoad(const Battle& battle);
    void update();  // also in a pause
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    void addAnimTask(const std::string& skeleton);

    const Battle& battle_;
    std::deque<std::string> taskList;
    std::vector<FigureRef> loaded_;  // held as long as the battle shows
    std::size_t painted_ = 0;
    double startTime, lastTaskTime = 0;
};
