// The player's heroes, and the fragments that further ones are made of.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/hero.h"

class qnHeroHandler : public Handler {
public:
    std::vector<Ref<HeroInfo>> getWorkHeros() const;  // those in the line-up, the strongest first
    int getEquipMaxQuality() const;                   // of all equipment: worn, in the bag, or still in fragments
    bool skillCanActive() const;                      // a hero is ready to pass his skill on
};
HANDLER(4, kHeroHandler, qnHeroHandler)

class qnHeroFragHandler : public Handler {
public:
    bool hasRedPoint() const;  // a new hero can be summoned
};
HANDLER(5, kHeroFragHandler, qnHeroFragHandler)
