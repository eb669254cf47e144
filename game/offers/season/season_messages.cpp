// The links into the seasons, and the server's answers. Those about draws are handled with the tavern.
#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/bubble.h"
#include "game/common/window/link.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/season/season_wnds.h"
#include "protocol/season_shop.h"
#include "protocol/task_lists.h"

static bool isNewer() { return g_Self::kSeasonNewerHandler->isSeasonNewer(); }
static void refuseNewcomer() { g_Bubble.bubbleInfo(11970); }  // "This opens with your next season."

// A newcomer's season has no challenge, so that page is refused. The other pages travel in the
// request, and the window opens only when the answer arrives.
LINK(season) {
    if (isNewer()) return page == "challenge" ? refuseNewcomer() : send(GS_SeasonNewer_Data_Req{.open = page});
    // Without SeasonInfo nothing is known of the gift, so the season's data is requested instead.
    // With it, an unclaimed gift comes first, and its window asks for the season afterwards.
    if (g_GameData::SeasonInfo && !g_GameData::SeasonInfo->MonthAward) return showSeasonGiftWnd(page);
    send(GS_Season_Data_Req{.open = page});
}
LINK(season_challengeshop) { isNewer() ? refuseNewcomer() : showSeasonChallengeShopWnd(); }

SYNC(GS_Season_Data)
ON_ACK(GS_Season_Data, PUT(SeasonInfo), Event_Update_Season, [](auto&, auto& req) {
    // The page comes from the request, so the answer to a request without one only renews the data
    // and opens nothing.
    if (req.open) showSeasonWnd(*req.open);
})
ON_ACK(GS_Season_MonthAward, [](auto& ack) {
    AwardDelay untilTheSeasonIsOpen(1);
    applyChange(ack);
    // Stored before the event goes out: the gift window reacts to it by reading MonthAward from
    // here, and with the old value it would not go on to the season.
    g_GameData::SeasonInfo.edit() = ack.SeasonInfo;
    Event_Season_MonthAward_Ack.send();
})
ON_ACK(GS_Season_ShopBuy, change, PUT_IN(SeasonInfo, SeasonShop), Event_Update_Season)
ON_ACK(GS_Season_ChallengeShopBuy, change, PUT_IN(SeasonInfo, SeasonChallengeShop), Event_Update_Season)

SYNC(GS_SeasonChallengeTask_Data)
ON_ACK(GS_SeasonChallengeTask_Data, PUT(SeasonChallengeTaskInfo), Event_Update_Season)
ON_ACK(GS_SeasonChallengeTask_Award, change, PUT(SeasonChallengeTaskInfo), Event_Update_Season)

static void tellPoints(const GS_MonthTask_Award_Ack& ack) {
    // Listed before PUT in its ON_ACK, because it needs the old total still in place: 40 stored
    // and 55 in the answer give +15, whereas after PUT the difference would be 0.
    int gained = ack.MonthTaskInfo.TaskTarget.Active - g_GameData::MonthTaskInfo->TaskTarget.Active;
    g_Bubble.bubbleInfo(11336, gained);  // "Activity +%d"
    g_Audio->playSound(AudioDefine::UI_AWARD);
}
SYNC(GS_MonthTask_Data)
ON_ACK(GS_MonthTask_Data, PUT(MonthTaskInfo), Event_Season_TaskAck)
ON_ACK(GS_MonthTask_Award, &tellPoints, PUT(MonthTaskInfo), change, Event_Season_TaskAck)
ON_ACK(GS_MonthTask_TargetAward, PUT(MonthTaskInfo), change, Event_Season_TaskAck)

// When the personal season is over, the player joins the monthly one.
SYNC(GS_SeasonNewer_Data)
ON_ACK(GS_SeasonNewer_Data, [](auto& ack, auto& req) {
    // A season that is closed or past its end is dropped, and the monthly data is requested with
    // the same page, so the player lands on the tab first asked for.
    if (!ack.SeasonNewerInfo.IsOpen || double(ack.SeasonNewerInfo.EndTm) < serverNow()) {
        g_GameData::own.erase(g_GameData::SeasonNewerInfo);
        return send(GS_Season_Data_Req{.open = req.open});
    }
    g_GameData::SeasonNewerInfo.edit() = ack.SeasonNewerInfo;
    Event_Update_SeasonNewer.send();
    if (req.open) showSeasonNewerWnd(*req.open);
})
ON_ACK(GS_SeasonNewer_PoolSet, PUT(SeasonNewerInfo), change, Event_Update_SeasonNewer)
ON_ACK(GS_SeasonNewer_ShopBuy, change, PUT_IN(SeasonNewerInfo, SeasonNewerShop), Event_Update_SeasonNewer)

SYNC(GS_SeasonNewerTask_Data)
ON_ACK(GS_SeasonNewerTask_Data, PUT(SeasonNewerTaskInfo), Event_SeasonNewer_TaskAck)
ON_ACK(GS_SeasonNewerTask_Award, change, PUT(SeasonNewerTaskInfo), Event_SeasonNewer_TaskAck)
ON_ACK(GS_SeasonNewerTask_TargetAward, change, PUT(SeasonNewerTaskInfo), Event_SeasonNewer_TaskAck)
