// The event handler's part for limited-time heroes, which the tavern shows.
#include "protocol/time_hero.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/events/operate_handler.h"

// The pointers lead into the game data's own list, so use them at once and don't keep them across
// an update of it. Events of all plans are included; callers that want one plan filter with
// isLive.
std::vector<const TimeHeroEvent*> qnOperateHandler::getTimeHeroes() const {
    std::vector<const TimeHeroEvent*> running;
    for (auto& event : g_GameData::OperateInfo->LimitTimeHeroList)
        if (isShowTime(event.BaseInfo)) running.push_back(&event);
    return running;
}

const TimeHeroEvent* qnOperateHandler::getTimeHeroInfoByActId(std::string_view uuid) const {
    return byActId(&OperateInfo::LimitTimeHeroList, uuid);
}

// False for an event that is over, as the lookup then gives null. A NextFreeTm of 0 lies in the
// past and so counts as a free draw.
bool qnOperateHandler::hasTimeHeroBarGift(std::string_view uuid) const {
    auto* event = getTimeHeroInfoByActId(uuid);
    return event && double(event->BaseData.NextFreeTm) < serverNow();
}

// Having exactly the price is enough: 50 points left pay for an item of 50. Items that are sold
// out don't count, however cheap.
bool qnOperateHandler::hasTimeHeroScoreGift(std::string_view uuid) const {
    auto* event = getTimeHeroInfoByActId(uuid);
    return event && std::ranges::any_of(event->ScoreList, [event](const TimeHeroScoreItem& item) {
               return !item.soldOut() && item.Score <= event->BaseData.LeftScore;
           });
}

bool qnOperateHandler::hasLimitTimeHeroGift(bool holiday) const {
    // Lacking draws silences only the ordinary hub; the holiday's check goes on regardless.
    if (!holiday && g_Self::kBarHandler->lacksDraws()) return false;
    return std::ranges::any_of(getTimeHeroes(), [=, this](const TimeHeroEvent* event) {
        auto& uuid = event->BaseInfo.UUID;
        return isLive(*event, holiday) && (hasTimeHeroBarGift(uuid) || hasTimeHeroScoreGift(uuid));
    });
}

// A draw raises an event of its own, so a window that listens only to Event_Update_Operate isn't
// called by this answer.
ON_ACK(GS_Operate_LimitTimeHeroDraw, change, PUT_IN(OperateInfo, LimitTimeHeroList), Event_LimitTimeHeroDraw_Ack)
ON_ACK(GS_Operate_LimitTimeHeroScore, change, PUT_IN(OperateInfo, LimitTimeHeroList), Event_Update_Operate)
