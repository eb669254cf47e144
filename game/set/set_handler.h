// What the player has switched on and off, kept on his device: on until he says otherwise.
#pragma once
#include "game/foundation/handler.h"

class qnSetHandler : public Handler {
public:
    qnSetHandler();

    bool getHeroVoiceNotifyState() const;  // off: no sound effect is heard
    void setHeroVoiceNotifyState(bool on);
    bool getOlvanePointNotifyState() const;  // asks before premium points are spent
    void setOlvanePointNotifyState(bool on);
};
HANDLER(20, kSetHandler, qnSetHandler)
