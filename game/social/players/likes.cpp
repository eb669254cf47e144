#include "game/social/players/likes.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/common_tables.h"
#include "game/common/window/bubble.h"

static std::string whyNot(std::int64_t roleId) {
    int limit = gameCommonTable->like.levelLimit;
    if (g_Self::getLevel() < limit) return getStringTable(10460, limit);           // "Opens at Lv.%d"
    if (g_GameData::RoleCommonInfo->DailyLike <= 0) return getStringTable(11977);  // none is left today
    return roleId == g_Self::getPlayerId() ? getStringTable(11979) : "";           // "You can't like yourself."
}
void bindLike(Panel place, std::int64_t roleId) {
    place.everySecond("like", [=] { place.onTap("like", whyNot(roleId), [=] { send(GS_Like_Click_Req{roleId}); }); });
}

ON_ACK(
    GS_Like_TotalCount,
    [](auto& ack, auto& req) {
        g_Self::state().CurLikeCount = ack.Total;
        if (req.PlayerId == g_Self::getPlayerId()) g_Self::state().selfLikeCount = ack.Total;
    },
    Event_Update_Like)
ON_ACK(GS_Like_RecordList, [](auto& ack) {
    // Likes are never taken back, so an empty list has been left out.
    if (!ack.RecordList.empty()) g_Self::updateLikRecordList(std::move(ack.RecordList));
    showLikeWnd();
})
ON_ACK(
    GS_Like_Click,
    [](auto& ack) {
        g_Bubble.bubbleInfo(11978, g_GameData::RoleCommonInfo->DailyLike - 1);  // "Liked! %d left today"
        g_Self::state().CurLikeCount = ack.Total;
    },
    PUT(RoleCommonInfo), Event_Update_Like)
