// A cell of the board: its tile, its land's sign, and the event that lies on it.
#pragma once
#include "game/common/foundation/animation.h"
#include "game/common/window/panel.h"
#include "protocol/monopoly.h"

class tzMonopolyLandItem : public Node {
public:
    tzMonopolyLandItem();
    void refresh(const MonopolyLand& land);  // a changed event shows only with onStopInLand or onTrigger

    void bounce() { tile_.playAnimationOnce("jump", "idle"); }
    void onStopInLand();
    void onTrigger();
    void onUpgrade();

    void onTick(float) override;  // all that stands on the tile rides its bounce

    bool bFirstInit = true;  // the next refresh shows its event at once

private:
    void resetCurEffect();
    void refreshLandEffect(bool arriving);

    const Panel parts_;
    qnUIAnimation &tile_, &effect_;
    std::optional<MonopolyLand> data;
    int lastEvent = EMonopolyEventType::Go;  // whose effect is seen
    bool bLevelUp = false;
};
