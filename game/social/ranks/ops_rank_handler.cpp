/*
 * Answers whether the opening rankings still run and when the next one settles, from the data in
 * g_GameData and the server's clock. It also keeps the sorted list of their leaders for the
 * window.
 */
#include "game/social/ranks/ops_rank_handler.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"

ON_ACK(GS_OpenServer_RankHeirloom, PUT_IN(OpenServerInfo, OpsRankHeirloom), change)

std::int64_t tzOpsRankHandler::getNearSettleTm() const {
    std::int64_t next = 0;
    // 0 stands for "none found yet". At 100, the times 90, 300 and 200 give 0, then 300, then 200.
    for (auto& rank : g_GameData::OpenServerInfo->OpsRankBasicList)
        if (rank.SettleTm > serverNow() && (!next || rank.SettleTm < next)) next = rank.SettleTm;
    return next;
}

bool tzOpsRankHandler::isOpen() const {
    auto& info = *g_GameData::OpenServerInfo;
    return !info.OpsRankBasicList.empty() && info.OpsRankEndTm > serverNow();
}

bool tzOpsRankHandler::hasHeirloom() const {
    auto& heirloom = g_GameData::OpenServerInfo->OpsRankHeirloom;
    return heirloom && heirloom->WinCount > heirloom->TargetAward;
}

void tzOpsRankHandler::updateOpsRankTopList(std::vector<OpsRankTop> tops) {
    // Read once, so that a ranking can't change sides in the middle of the sort.
    const double now = serverNow();
    std::ranges::stable_sort(tops, {}, [now](const OpsRankTop& top) {
        bool settled = double(top.SettleTm) < now;
        // False sorts before true. Settled rankings share the time 0, so after power they keep the
        // order they came in.
        return std::tuple(settled, settled ? 0 : top.SettleTm, settled && top.RankType != ERankType::FV);
    });
    opsRankTopList = std::move(tops);
}
