// The players who liked the player, and how often. They can be liked back.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/notices.h"
#include "game/common/window/openers.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/players/likes.h"
#include "game/social/ranks/rank_row.h"

// Shows the likes received, from the records in the player's own state. The window keeps none of
// them: refresh reads them all again at each Event_Update_Like, adds up the total and hands each
// record to showLike, which fills one row and leaves the like button to bindLike.
static void showLike(Panel row, const LikeRecord& record, int index) {
    const std::int64_t id = record.RoleBaseInfo.RoleId;
    row.root().id = format("like%d", index + 1);
    showPlayerPlate(row, record.RoleBaseInfo);
    row.text("count", record.LikeCount);
    // A time slightly ahead of the clock counts as 0 seconds ago.
    row.text("time", getPassTime(std::max(0., secondsSince(record.ClickTm))));
    row.onTap("row", [id] { showPlayerCard(id); });
    bindLike(row, id);
}

namespace {
class tzLikeWnd : public qnBaseWnd {
public:
    tzLikeWnd() : qnBaseWnd("social/like") {
        onTap("rule", [] { showRuleWnd(RuleType_Like); });
        onEvent(Event_Update_Like, [this] { refresh(); });
    }
    void refresh() {
        const auto& records = g_Self::state().likeRecordList;
        // Counts likes, not players: two records with 3 and 5 likes give 8.
        std::int64_t total = 0;
        for (auto& record : records) total += record.LikeCount;
        text("total", total);
        show("empty", records.empty());
        list("likes").fill(records, showLike);
    }
};
}
void showLikeWnd() { openWnd<tzLikeWnd>(); }

WINDOW(tzLikeWnd, [] { send(GS_Like_RecordList_Req{}); })
