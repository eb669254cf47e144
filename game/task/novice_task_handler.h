// The goals of a new player's first and second week.
#pragma once
#include "game/foundation/handler.h"
#include "protocol/task.h"

class qnNoviceTaskHandler : public Handler {
public:
    bool isNoviceTask7Open() const;
    bool isNoviceTask14Open() const;
    double getNoviceTask7LeftTime() const;  // -1 while it isn't open
    double getNoviceTask14LeftTime() const;
};
HANDLER(40, kNoviceTaskHandler, qnNoviceTaskHandler)
