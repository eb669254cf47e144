// The season of the month, and the one that every new player has for himself first.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/season.h"

EVENT(Event_Update_Season)
EVENT(Event_Update_SeasonNewer)
EVENT(Event_Season_HeroDraw_Ack)

class qnSeasonHandler : public Handler {
public:
    double getSeasonLeftTime(int drawType = 0) const;                 // 0: there is no season; below 0: it is over
    const SeasonHeroPool* getSeasonHeroDrawInfo(int drawType) const;  // heroes that can be drawn now, or null
    bool hasSeasonHeroScoreNotify(int drawType) const;
    bool hasSeasonHeroNotify() const;  // ten draws, or something for his score
};
HANDLER(45, kSeasonHandler, qnSeasonHandler)

class qnSeasonNewerHandler : public Handler {
public:
    bool isSeasonNewer() const { return g_GameData::SeasonNewerInfo->IsOpen == 1; }
    bool isPoolSeted() const { return g_GameData::SeasonNewerInfo->Id > 0; }
    double getSeasonLeftTime() const;
    const SeasonHeroPool* getSeasonHeroDrawInfo() const;  // null outside his season
    bool hasSeasonHeroScoreNotify() const;
    bool hasSeasonHeroNotify() const;
};
HANDLER(46, kSeasonNewerHandler, qnSeasonNewerHandler)

bool isScoreDue(const SeasonScoreEntry& entry);                  // he can buy it, and wants to be told
void showSeasonScoreWnd(int drawType = ESeasonHeroType::First);  // a newcomer sees his own pool
