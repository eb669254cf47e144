// The overlord's track: what can be claimed on it, and the player's place in the ranking.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "game/common/window/red_point.h"
#include "protocol/overlord.h"

EVENT(Event_Update_Overlord)
EVENT(Event_Update_Overlord_RankList)

class qnOverlordHandler : public Handler {
public:
    void onAfterEnterGame() override { offerThemeHero(); }
    void askForData();
    bool hasJustAsked() const;  // a refusal that arrives now most likely belongs to that request
    void updateOverlordInfo(const std::optional<OverlordInfo>& info);
    void updateOverlordRankList(const std::optional<std::vector<RankDetail>>& list);

    bool isOverlordOpen() const;
    bool isOverlordActive() const { return g_GameData::OverlordInfo->BaseInfo.Active == 1; }  // the track is bought
    double getOverlordLeftTime() const;
    double getOverlordWeekLeftTime() const;  // until Sunday evening or the end of the period, whichever is first
    int getThemeHeroId() const { return g_GameData::OverlordInfo->BaseInfo.HeroTid; }
    int getExchangeCount(int index) const;

    bool hasOverlordLevelGift() const;
    bool hasOverlordExchangeGiftByIndex(int index) const;
    bool hasOverlordExchangeGift() const;
    bool hasOverlordGift() const;

    int getSelfRank() const;              // 0 if not listed
    int getValueByRank(int rank) const;   // 0 if the rank is empty
    int getRankByValue(int level) const;  // the rank for that level, ahead of others who have the same
    std::vector<RankDetail> OverlordRankList;
    double lastRefreshTime = 0;  // when that list was last refreshed

private:
    void offerThemeHero();
    PlayerWays ways_;
    std::optional<double> askedAt_;
};
HANDLER(kOverlordHandler, qnOverlordHandler)

namespace ERedPointType {
inline RedPoint Overlord;
}
