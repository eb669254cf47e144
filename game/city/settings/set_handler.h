// What the player has switched on and off, kept on his device: on until he says otherwise.
#pragma once
#include "game/common/foundation/handler.h"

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

    // Reminders that come once a day, each numbered from 1: true until he has seen today's.
    bool getTiliRequireRed(int index) const { return isDue("_TiliRequire_", index); }
    void setTiliRequireRed(int index) { setSeen("_TiliRequire_", index); }
    bool getLegionPartyRequireRed(int index) const { return isDue("_LegionParty_", index); }
    void setLegionPartyRequireRed(int index) { setSeen("_LegionParty_", index); }

private:
    bool isDue(const char* reminder, int index) const;
    void setSeen(const char* reminder, int index);
};
HANDLER(20, kSetHandler, qnSetHandler)
