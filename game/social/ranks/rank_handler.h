// The server's rank lists, and the awards that their first players bring to everybody.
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
    const RankDetail* getFirstPlayerByType(int rankType, std::int64_t value) const;  // if he has come so far
    bool isGainByTypeAndId(int rankType, int awardId) const;
    bool hasRankAwardNotifyByType(int rankType) const;  // the first player has reached an award that he hasn't taken
    bool hasRedPoint() const;

    // By ERankType, as they last came: send(GS_Rank_List_Req{.RankType = type, .open = false}) asks for one.
    std::map<int, std::vector<RankDetail>> rankList;
    std::map<int, std::optional<RankData>> selfRank;
};
HANDLER(kRankHandler, qnRankHandler)

namespace ERedPointType {
inline RedPoint Rank;
}

int getRankFunction(int rankType);  // the EFuncType without which a list is closed

// The answers open them.
void showRankWnd();
void showRankListWnd(int rankType);
void showRankAwardWnd(const GS_Rank_ReachAward_Ack& awards);
