// The season of the month, and the one that every new player has for himself first.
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

inline constexpr double ChallengeGate = 1704168000;  // when the newer kinds of build got the challenge

struct ChallengeTime {
    std::string text;  // "Starts in 3d", "Ends in 3d"; empty without a season
    bool runs = false;
};

class qnSeasonHandler : public Handler {
public:
    double getSeasonLeftTime(int drawType = 0) const;                 // 0: there is no season; below 0: it is over
    const SeasonHeroPool* getSeasonHeroDrawInfo(int drawType) const;  // heroes that can be drawn now, or null
    bool hasSeasonHeroScoreNotify(int drawType) const;
    bool hasSeasonHeroNotify() const;  // ten draws, or something for his score
    bool hasTaskNotify() const;
    bool hasSeasonShopNotify() const;
    bool hasRedPoint() const;  // a newcomer's is that of his own season

    bool isSeasonChallengeOpen() const;
    ChallengeTime getSeasonChallengeTime() const;  // of its shop
    bool isSeasonChallengeTasked(int taskId) const;
    bool isSeasonChallengeUnlocked(int taskId) const;  // the task before it was claimed
    bool hasSeasonChallengeNotify() const;
    bool hasSeasonChallengeShopNotify() const;

    bool isFirstShop = true, isFirstChallengeShop = true;  // he hasn't looked at them since he entered the game
};
HANDLER(kSeasonHandler, qnSeasonHandler)

class qnSeasonNewerHandler : public Handler {
public:
    bool isSeasonNewer() const { return g_GameData::SeasonNewerInfo->IsOpen == 1; }
    bool isPoolSeted() const { return g_GameData::SeasonNewerInfo->Id > 0; }
    double getSeasonLeftTime() const;
    const SeasonHeroPool* getSeasonHeroDrawInfo() const;  // null outside his season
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

Event<>& seasonChanged();                                        // of the season in which he takes part
bool isScoreDue(const SeasonScoreEntry& entry);                  // he can buy it, and wants to be told
void showSeasonScoreWnd(int drawType = ESeasonHeroType::First);  // a newcomer sees his own pool
