// The merge event's record, and its messages.
#include "game/offers/merge_board/fusion_handler.h"

#include "engine/base/log.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/link.h"
#include "game/offers/events/operate_handler.h"

using g_Self::kFusionHandler;

const FusionEvent& fusionEvent() {
    static const FusionEvent none;
    auto& event = g_GameData::OperateInfo->FusionInfo;
    return event ? *event : none;
}

qnFusionHandler::qnFusionHandler() {
    listeners_.on(Event_Update_Operate, [this] { followRound(); });
    listeners_.on(Event_Game_Data, [this] { followRound(); });
    listeners_.on(Event_Notices_Lost, [this] {  // another device may have played on
        if (!known.empty() && g_GameData::OperateInfo->FusionInfo) send(GS_Operate_FusionData_Req{}, Quiet{});
    });
}

std::string qnFusionHandler::fusionRound() { return fusionEvent().BaseInfo.UUID; }

void qnFusionHandler::followRound() {
    if (round_ == fusionRound()) return;
    round_ = fusionRound();
    fusionData.clear();
    Event_Fusion_NewBoard.send();
}

FusionBase& editFusionCounters() {
    auto& event = g_GameData::OperateInfo.edit().FusionInfo;
    return (event ? *event : event.emplace()).FusionBase;
}

void sendFusionBoard() {
    kFusionHandler->known.insert(toJson(kFusionHandler->fusionData));
    auto& counters = fusionEvent().FusionBase;
    send(GS_Operate_FusionUpdate_Req{counters.BestScore, counters.Score, counters.Clean, kFusionHandler->fusionData,
                                     fusionEvent().BaseInfo.UUID},
         Quiet{});
}

LINK(fusion) {
    if (g_GameData::OperateInfo->FusionInfo) send(GS_Operate_FusionData_Req{});
}

constexpr auto putEvent = [](auto& ack) {
    if (!ack.FusionInfo) return warning("invalid FusionInfo");
    g_GameData::OperateInfo.edit().FusionInfo = ack.FusionInfo;
    kFusionHandler->followRound();  // it may be the first to tell of a new one
};

// Opening the event never replaces this device's own game. A new login does, with one that another device has saved.
static void loadBoard(const GS_Operate_FusionData_Ack& ack) {
    const std::string board = toJson(ack.Data);
    const bool isOthers = !ack.Data.empty() && !kFusionHandler->known.contains(board);
    if (isUnasked() ? !isOthers : !kFusionHandler->fusionData.empty()) return;
    kFusionHandler->known.insert(board);
    putEvent(ack);
    kFusionHandler->fusionData = ack.Data;
    Event_Fusion_NewBoard.send();
}

ON_ACK(GS_Operate_FusionData, loadBoard, [] {
    if (!isUnasked()) showFusionEnterWnd();
})
ON_ACK(GS_Operate_FusionUpdate, putEvent, Event_Update_FusionAwardList)  // a saved score may have reached a target
ON_ACK(GS_Operate_FusionAward, putEvent, change, Event_Update_FusionAwardList)
ON_ACK(GS_Operate_FusionFriendsRank, [](auto& ack) { showFusionRankWnd(ack.RankList); })
