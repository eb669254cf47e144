// The player's runes.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/hero.h"

class qnMowenHandler : public Handler {
public:
    Ref<MowenInfo> getMowenById(std::string_view mowenId) const;  // in the bag or on a hero; null: he has no such rune
    // Of one suit: the worn ones, the strongest hero's first, then those of the bag, the best first.
    std::vector<Ref<MowenInfo>> getMowenBySuit(int suitId) const;
    // Those of the bag for a slot, the best first; with a hero type, only what such a hero may wear.
    std::vector<Ref<MowenInfo>> getUnHeroMowenList(int mowenType, int heroType = 0) const;
    // What a hero could put into a slot: the runes of other heroes, the strongest hero's first, then those of the bag.
    std::vector<Ref<MowenInfo>> getBagMowenList(int mowenType, int heroTid) const;
    std::map<int, int> caclHeroMowenSuit(const HeroInfo& hero) const;  // how many he wears of each suit
    bool getMowenCanUpgrade(const MowenInfo& rune) const;
    bool getMowenRed(const MowenInfo& rune) const { return getMowenCanUpgrade(rune); }
};
HANDLER(kMowenHandler, qnMowenHandler)
