// Events that the operators of the game start and end. Those of the holiday plan have a place of their own.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/getway.h"
#include "game/common/window/new_tag.h"
#include "protocol/activity.h"
#include "protocol/operate.h"

EVENT(Event_Update_Operate)
EVENT(Event_LimitTimeHeroDraw_Ack)

std::vector<std::string> eventIds(bool holiday);

class qnOperateHandler : public Handler {
public:
    void onAfterEnterGame() override;
    static bool isShowTime(const OperateBaseInfo& event);
    bool hasNewServerOperate() const;
    bool hasActNewTag() const;                     // something in the window of events that he hasn't looked at
    bool isOperateDoubleDrop(int function) const;  // EFuncType
    double getSuperCardEndTm() const;              // 0: there is none

    // Heroes who can be drawn for a limited time, of every plan.
    std::vector<const TimeHeroEvent*> getTimeHeroes() const;  // those of now
    int getTimeHeroCount() const { return int(getTimeHeroes().size()); }
    const TimeHeroEvent* getTimeHeroInfoByActId(std::string_view uuid) const;  // null once it is over
    bool hasTimeHeroBarGift(std::string_view uuid) const;                      // a free draw
    bool hasTimeHeroScoreGift(std::string_view uuid) const;
    bool hasLimitTimeHeroGift() const;

    // The first of a list that runs now, or null: live(g_GameData::OperateInfo->HolidayTaskList)
    template <class Kind>
    static const Kind* live(const std::vector<Kind>& events, bool holiday = false) {
        auto found = std::ranges::find_if(events, [=](const Kind& event) { return isLive(event, holiday); });
        return found == events.end() ? nullptr : &*found;
    }
    static bool isLive(const OperateEvent& event, bool holiday);

    ReadList normalRead{"_normalActUUIDList",
                        [] { return eventIds(false); }},  // the events that the player has looked at
        holidayRead{"_holidayActUUIDList", [] { return eventIds(true); }};

private:
    PlayerWays ways_;  // what is sold in recharge gifts
};
HANDLER(42, kOperateHandler, qnOperateHandler)

class qnHolidayHandler : public Handler {
public:
    bool hasHoliday() const;
    int getHolidayCsvId() const;  // what is celebrated: a row of qnHolidayTable
};
HANDLER(43, kHolidayHandler, qnHolidayHandler)
