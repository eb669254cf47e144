/*
 * Stores the server's answers about likes in the player's state and announces new totals with
 * Event_Update_Like; the list of records opens its window instead.
 */
#include "game/city/looks/likes.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"

ON_ACK(
    GS_Like_TotalCount,
    [](auto& ack, auto& req) {
        g_Self::state().CurLikeCount = ack.Total;
        // The request tells whose total this is; only the player's own is also kept apart.
        if (req.PlayerId == g_Self::getPlayerId()) g_Self::state().selfLikeCount = ack.Total;
    },
    Event_Update_Like)
ON_ACK(GS_Like_RecordList, [](auto& ack) {
    g_Self::updateLikRecordList(std::move(ack.RecordList));
    showLikeWnd();
})
ON_ACK(
    GS_Like_Click,
    [](auto& ack) {
        g_Bubble.bubbleInfo(11978, g_GameData::RoleCommonInfo->DailyLike - 1);  // "Liked! %d left today"
        g_Self::state().CurLikeCount = ack.Total;
    },
    PUT(RoleCommonInfo), Event_Update_Like)
