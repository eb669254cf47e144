// Events that the game's operators start and end. Those of the holiday plan have a hub of their own. Windows don't keep
// an event's record: they hold its id and look it up each time.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/red_point.h"
#include "protocol/activity.h"
#include "protocol/operate.h"

EVENT(Event_Update_Operate)
EVENT(Event_LimitTimeHeroDraw_Ack)

std::vector<std::string> eventIds(bool holiday);  // of the events that have a tab in that hub

class qnOperateHandler : public Handler {
public:
    using Uuid = std::string_view;
    void onAfterEnterGame() override { onNewEvents(); }
    void onNewEvents();

    static bool isShowTime(const OperateBaseInfo& event);
    static bool isHoliday(const OperateEvent& event) { return event.BaseInfo.Type == EOpeartePlanType::Holiday; }
    static bool isLive(const OperateEvent& event, bool holiday);

    // The first running event of a list, or null: live(g_GameData::OperateInfo->HolidayTaskList)
    template <class Kind>
    static const Kind* live(const std::vector<Kind>& events, bool holiday = false) {
        auto found = std::ranges::find_if(events, [=](const Kind& event) { return isLive(event, holiday); });
        return found == events.end() ? nullptr : &*found;
    }
    // An event of any plan, or null once it is over: byActId(&OperateInfo::ScratchCardList, uuid)
    template <class Kind>
    static const Kind* byActId(EventList<Kind> list, Uuid uuid) {
        for (const Kind& event : *g_GameData::OperateInfo.*list)
            if (event.BaseInfo.UUID == uuid && isShowTime(event.BaseInfo)) return &event;
        return nullptr;
    }
    bool hasNewServerOperate() const;
    bool hasOperateGift() const;                    // the red point of the hub's entry
    bool hasActNewTag() const;                      // the hub has something that the player hasn't seen
    bool isOperateDoubleDrop(int function) const;   // EFuncType
    bool isPropsDropping(int propsId) const;        // a running event lets fights drop it
    double getSuperCardEndTm() const;               // 0 without a card
    double getDirectGiftLeftTime(Uuid uuid) const;  // of a recharge gift; -1 once it is over

    // Heroes that can be drawn for a limited time, from all plans.
    std::vector<const TimeHeroEvent*> getTimeHeroes() const;  // the current ones
    int getTimeHeroCount() const { return int(getTimeHeroes().size()); }
    const TimeHeroEvent* getTimeHeroInfoByActId(Uuid uuid) const;
    bool hasTimeHeroBarGift(Uuid uuid) const;  // a free draw is available
    bool hasTimeHeroScoreGift(Uuid uuid) const;
    bool hasLimitTimeHeroGift(bool holiday = false) const;

    // The events that the player has seen.
    void setActRead(const OperateEvent& event);
    ReadList normalRead{"_normalActUUIDList", [] { return eventIds(false); }};
    ReadList holidayRead{"_holidayActUUIDList", [] { return eventIds(true); }};

private:
    PlayerWays ways_;  // to get what the recharge gifts sell
};
HANDLER(kOperateHandler, qnOperateHandler)

class qnHolidayHandler : public Handler {
public:
    bool hasHoliday() const;
    bool hasHolidayGift() const;
    int getHolidayCsvId() const;  // the holiday being celebrated: a row of qnHolidayTable

    bool firstHoliday = true;  // until the player opens the holiday's hub after login
};
HANDLER(kHolidayHandler, qnHolidayHandler)

namespace ERedPointType {
inline RedPoint Operate;
inline RedPoint Holiday;
}
