// The server's rankings, and the awards that everybody gets for the achievements of their top players.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/rank.h"

EVENT(Event_Update_Rank)
EVENT(Event_RankAward_Ack)

class qnRankHandler : public Handler {
public:
    void updateRankList(GS_Rank_List_Ack ack);
    const RankDetail* getFirstPlayer(int rankType) const;
    const RankDetail* getFirstPlayerByType(int rankType, std::int64_t value) const;  // null below that value
    bool isGainByTypeAndId(int rankType, int awardId) const;
    bool hasRankAwardNotifyByType(int rankType) const;  // an award reached by the first player can be claimed
    bool hasRedPoint() const;

    // By ERankType, as last received. To refresh one: send(GS_Rank_List_Req{.RankType = type, .open = false})
    std::map<int, std::vector<RankDetail>> rankList;
    std::map<int, std::optional<RankData>> selfRank;
};
HANDLER(kRankHandler, qnRankHandler)

namespace ERedPointType {
inline RedPoint Rank;
}

int getRankFunction(int rankType);  // the EFuncType that unlocks the ranking

// Opened by the server's answers.
void showRankWnd();
void showRankListWnd(int rankType);
void showRankAwardWnd(const GS_Rank_ReachAward_Ack& awards);
