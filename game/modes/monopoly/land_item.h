// A cell of the board: its tile, its land's sign, and its event.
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

    void onTick(float) override;  // keeps everything on the tile moving with its bounce

    bool bFirstInit = true;  // the next refresh shows its event at once

private:
    void resetCurEffect();
    void refreshLandEffect(bool arriving);

    const Panel parts_;
    qnUIAnimation &tile_, &effect_;
    std::optional<MonopolyLand> data;
    int lastEvent = EMonopolyEventType::Go;  // the event whose effect is on screen
    bool bLevelUp = false;
};
