// The player's runes
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/hero.h"

class qnMowenHandler : public Handler {
public:
    Ref<MowenInfo> getMowenById(std::string_view mowenId) const;  // in the bag or on a hero; null: no such rune
    // Runes of one suit: the worn ones, strongest hero first, then those in the bag, best first
    std::vector<Ref<MowenInfo>> getMowenBySuit(int suitId) const;
    // Runes in the bag for a slot, best first; with `heroType`, only those such a hero can wear
    std::vector<Ref<MowenInfo>> getUnHeroMowenList(int mowenType, int heroType = 0) const;
    // Runes a hero could put into a slot: those of other heroes, strongest hero first, then those in the bag
    std::vector<Ref<MowenInfo>> getBagMowenList(int mowenType, int heroTid) const;
    std::map<int, int> caclHeroMowenSuit(const HeroInfo& hero) const;  // number of worn runes per suit
    bool getMowenCanUpgrade(const MowenInfo& rune) const;
    bool getMowenRed(const MowenInfo& rune) const { return getMowenCanUpgrade(rune); }
};
HANDLER(kMowenHandler, qnMowenHandler)

void showMowenSuitWnd();
void showMowenDecomposeWnd();                                // breaks down runes to make room
void showMowenCompareWnd(Ref<MowenInfo> rune, int heroTid);  // with the one this hero wears
