// The endless mine, an event that comes back.
#pragma once
#include "game/common/window/new_tag.h"
#include "protocol/mine.h"

EVENT(Event_EndlessMine_Ack)
EVENT(Event_EndlessMineBase_Ack)
EVENT(Event_EndlessMine_Struck, int tool, int cell, AwardList finds)  // they are his already, and wait to be shown

class tzEndlessMineHandler : public Handler {
public:
    tzEndlessMineHandler();
    void onAfterEnterGame() override { read.load(); }
    void openEndlessMine() const;
    bool isOpen() const { return !shown().empty(); }
    bool hasEndlessMineNewTag() const { return read.hasUnread(); }

    const EndlessMineBaseInfo& base() const;  // the login's, until he has been there
    int getEndlessCurDepth() const { return EndlessMineInfo ? base().Depth : 0; }
    int getNextTargetDepth() const;  // one that waits to be claimed stays the next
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
