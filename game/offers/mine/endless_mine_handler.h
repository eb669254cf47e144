// The endless mine, a recurring event.
#pragma once
#include "game/common/window/new_tag.h"
#include "protocol/mine.h"

EVENT(Event_EndlessMine_Ack)
EVENT(Event_EndlessMineBase_Ack)
EVENT(Event_EndlessMine_Struck, int tool, int cell, AwardList finds)  // the finds are already owned, but not shown yet

class tzEndlessMineHandler : public Handler {
public:
    tzEndlessMineHandler();
    void onAfterEnterGame() override { read.load(); }
    void openEndlessMine() const;
    bool isOpen() const { return !shown().empty(); }
    bool hasEndlessMineNewTag() const { return read.hasUnread(); }

    const EndlessMineBaseInfo& base() const;  // from the login until the mine's own data arrives
    int getEndlessCurDepth() const { return EndlessMineInfo ? base().Depth : 0; }
    int getNextTargetDepth() const;  // a target that can be claimed still counts as the next
    MinePropsInfo getPropsInfoById(int propsId) const;

    bool hasEndlessTargetAward() const;
    bool hasEndlessExchangeAward() const;
    bool hasRedPoint() const;

    std::optional<::EndlessMineInfo> EndlessMineInfo;
    ReadList read{"_endlessMineUUIDList", [] { return shown(); }};

private:
    static std::vector<std::string> shown();
    Listeners listeners_;
};
HANDLER(kEndlessMineHandler, tzEndlessMineHandler)

void showEndlessMineWnd();
void showEndlessMineTargeWnd();
void showEndlessMineExchangeWnd();
