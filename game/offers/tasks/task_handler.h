// Tasks: of the day, of the secret book, and those that lead to the next title.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/task.h"

EVENT(Event_Peerage_Data_Ack)

class qnTaskHandler : public Handler {
public:
    int getMaxPeerageLevel() const;
    std::optional<TaskInfo> getPeerageTask() const;  // to point at: one to claim, else the first that is open
    bool hasPeerageNotify() const;                   // something can be claimed, or the title itself
    bool hasPeerageBigNotify() const;                // all is done for the next title
};
HANDLER(35, kTaskHandler, qnTaskHandler)
