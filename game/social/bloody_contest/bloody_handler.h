// The bloody contest, season after season: the current run, as last reported by the server.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/red_point.h"
#include "protocol/bloody.h"

EVENT(Event_BloodyData_Ack)
EVENT(Event_BloodyLevelStart_Ack)
EVENT(Event_BloodyMain__Ack)  // attacks, shop or team have changed
EVENT(Event_BloodyShopItemLock__Ack)
EVENT(Event_Bloody_FightLayout_Ack)
EVENT(Event_BloodyFightResult_Ack)
EVENT(Event_BloodyPassLevelAward_Ack)

class qnBloodyHandler : public Handler {
public:
    void onAfterEnterGame() override { read.load(); }
    void updateBloodyInfoData(const std::optional<BloodyInfo>& info);
    void exchange(int from, int to) const;  // asks the server to swap the heroes of two places in the team

    struct Attacks {
        int left = 0;
        double nextIn = 0;  // seconds; 0 if no attack is being restored
    };
    Attacks attacks() const;  // includes those restored since the server's last report

    bool isBloodyShow() const;  // a season is running, and the player may take part
    bool hasBloodyNewTag() const { return isBloodyShow() && read.hasUnread(); }
    bool hasRedPoint() const;

    ::BloodyTeamInfo BloodyTeamInfo, EnemyTeamInfo;
    ::BloodyShopInfo BloodyShopInfo;
    std::optional<RankData> SelfRank;
    std::vector<RankDetail> RankList;
    int SettleFood = 0, lastShiel = 0;  // the food won in the last fight, and the shields before it
    bool haveRedPoint = true;           // after each login, until the player opens the contest
    ReadList read{"_bloodyUUIDList", [] { return std::vector{std::to_string(g_GameData::BloodyBaseInfo->StartTm)}; }};
};
HANDLER(kBloodyHandler, qnBloodyHandler)

namespace ERedPointType {
inline RedPoint Bloody;
}

inline const BloodyBaseInfo& bloodyContest() { return *g_GameData::BloodyBaseInfo; }
