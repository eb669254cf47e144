// What the score from drawing a limited-time hero can buy
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/offers/draw/bar_page.h"
#include "game/offers/events/operate_handler.h"
#include "protocol/time_hero.h"

namespace {
class tzBarScoreWnd : public qnBaseWnd {
public:
    tzBarScoreWnd() : qnBaseWnd("offers/draw/bar_score") {
        // Brings the points and stock up to date after an exchange, for the event last shown.
        onEvent(Event_Update_Operate, [this] { refresh(uuid_); });
    }

    // If the event has gone, the window keeps its last contents, and uuid_ and leftScore_ stay as
    // they were.
    void refresh(const GivenId& uuid) {
        auto* event = g_Self::kOperateHandler->getTimeHeroInfoByActId(uuid);
        if (!event) return;
        uuid_ = uuid;
        leftScore_ = event->BaseData.LeftScore;
        text("total", getStringTable(11568) + std::to_string(event->BaseData.TotalScore));  // "Points in total: "
        text("left", getStringTable(11569) + std::to_string(leftScore_));                   // "Points left: "
        list("offers").fill(event->ScoreList, [this](Panel row, const TimeHeroScoreItem& item) { showRow(row, item); });
    }

private:
    void showRow(Panel row, const TimeHeroScoreItem& item) {
        row.say("score", 10066, item.Score);  // "%d points"
        // A LimitNum of 0 means no limit, so no stock is shown. With LimitNum 5 and Count 2 the
        // row reads 3/5.
        row.show("stock", item.LimitNum > 0);
        row.say("stock", 18037, item.LimitNum - item.Count, item.LimitNum);  // "Left: %d/%d"
        row.slots("awards").fill(item.AwardList);
        row.root().grey = item.soldOut();
        row.enable("btnExchange", !item.soldOut());
        // The item is copied for the later tap, while leftScore_ is read at that moment. A price
        // equal to the points left is still sent; one point more only brings the message.
        row.onTap("btnExchange", [this, item] {
            if (item.Score > leftScore_) g_Bubble.bubbleInfo(10467);  // "Not enough points."
            else send(GS_Operate_LimitTimeHeroScore_Req{.UUID = uuid_, .Index = item.Index});
        });
    }

    GivenId uuid_;
    int leftScore_ = 0;
};
}

// The event is checked before opening, because refresh() would return early and leave a new window
// unfilled.
void showBarScoreWnd(const GivenId& timeHeroEvent) {
    if (g_Self::kOperateHandler->getTimeHeroInfoByActId(timeHeroEvent)) openWnd<tzBarScoreWnd>(timeHeroEvent);
    else g_Bubble.bubbleInfo(10454);  // "This event is over."
}
WINDOW(tzBarScoreWnd, [] { showBarScoreWnd(g_GameData::OperateInfo->LimitTimeHeroList.at(0).BaseInfo.UUID); })
