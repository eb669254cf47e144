// The monthly season, and the personal one that every new player starts with.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/season.h"

EVENT(Event_Update_Season)
EVENT(Event_Update_SeasonNewer)
EVENT(Event_Season_HeroDraw_Ack)
EVENT(Event_Season_MonthAward_Ack)
EVENT(Event_Season_TaskAck)
EVENT(Event_SeasonNewer_TaskAck)

inline constexpr double ChallengeGate = 1704168000;  // start of the challenge in newer builds

struct ChallengeTime {
    std::string text;  // "Starts in 3d", "Ends in 3d"; empty without a season
    bool runs = false;
};

class qnSeasonHandler : public Handler {
public:
    double getSeasonLeftTime(int drawType = 0) const;                 // 0: there is no season; below 0: it is over
    const SeasonHeroPool* getSeasonHeroDrawInfo(int drawType) const;  // heroes that can be drawn now, or null
    bool hasSeasonHeroScoreNotify(int drawType) const;
    bool hasSeasonHeroNotify() const;  // ten draws, or something the score can buy
    bool hasTaskNotify() const;
    bool hasSeasonShopNotify() const;
    bool hasRedPoint() const;  // for newcomers, that of their personal season

    bool isSeasonChallengeOpen() const;
    ChallengeTime getSeasonChallengeTime() const;  // of the challenge's shop
    bool isSeasonChallengeTasked(int taskId) const;
    bool isSeasonChallengeUnlocked(int taskId) const;  // the task before it was claimed
    bool hasSeasonChallengeNotify() const;
    bool hasSeasonChallengeShopNotify() const;

    bool isFirstShop = true, isFirstChallengeShop = true;  // until the player opens them after login
};
HANDLER(kSeasonHandler, qnSeasonHandler)

class qnSeasonNewerHandler : public Handler {
public:
    bool isSeasonNewer() const { return g_GameData::SeasonNewerInfo->IsOpen == 1; }
    bool isPoolSeted() const { return g_GameData::SeasonNewerInfo->Id > 0; }
    double getSeasonLeftTime() const;
    const SeasonHeroPool* getSeasonHeroDrawInfo() const;  // null outside the personal season
    bool hasSeasonHeroScoreNotify() const;
    bool hasSeasonHeroNotify() const;
    bool hasTaskNotify() const;
    bool hasSeasonShopNotify() const;
    bool hasRedPoint() const;

    bool isFirstShop = true;
};
HANDLER(kSeasonNewerHandler, qnSeasonNewerHandler)

namespace ENewTagType {
inline constexpr int Season = 25;
}
namespace ERedPointType {
inline RedPoint Season;
}

Event<>& seasonChanged();                                        // for the season that the player takes part in
bool isScoreDue(const SeasonScoreEntry& entry);                  // affordable, with its reminder switched on
void showSeasonScoreWnd(int drawType = ESeasonHeroType::First);  // newcomers see their own pool
