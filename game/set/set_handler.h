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

    // Whether this player has ever got a universal fragment of the rarity.
    bool getSRUniversalGetState() const;
    void setSRUniversalGetState();
    bool getSSRUniversalGetState() const;
    void setSSRUniversalGetState();
};
HANDLER(20, kSetHandler, qnSetHandler)
