// The season of the month, and the one that every new player has for himself first.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/season.h"

struct ESeasonHeroType {
    static constexpr int First = 1;
};

class qnSeasonHandler : public Handler {
public:
    double getSeasonLeftTime(int drawType = 0) const;                 // 0: there is no season; below 0: it is over
    const SeasonHeroPool* getSeasonHeroDrawInfo(int drawType) const;  // heroes that can be drawn now, or null
};
HANDLER(45, kSeasonHandler, qnSeasonHandler)

class qnSeasonNewerHandler : public Handler {
public:
    bool isSeasonNewer() const { return g_GameData::SeasonNewerInfo->IsOpen == 1; }
    double getSeasonLeftTime() const;
};
HANDLER(46, kSeasonNewerHandler, qnSeasonNewerHandler)
