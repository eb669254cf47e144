// The player's runes.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/holdings.h"

class qnMowenHandler : public Handler {
public:
    // Those of the bag for a slot, the best first; with a hero type, only what such a hero may wear.
    std::vector<Ref<MowenInfo>> getUnHeroMowenList(int mowenType, int heroType = 0) const;
    bool getMowenCanUpgrade(const MowenInfo& rune) const;
    bool getMowenRed(const MowenInfo& rune) const { return getMowenCanUpgrade(rune); }
};
HANDLER(13, kMowenHandler, qnMowenHandler)
