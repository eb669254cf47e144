// The campaign: which chapter and level the player fights next.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/force.h"

EVENT(Event_Update_Force)

class qnForceHandler : public Handler {
public:
    qnForceHandler();
    struct Place {
        int level = 0, chapter = 0;
    };
    Place getCurForceLevelId() const;  // the next level to fight; once all are passed, still the last one
    int getCurForceId() const { return getCurForceLevelId().chapter; }
    bool isForcePass(int chapter) const;

    bool isFirstPassChapter6 = false;  // the last fight has just passed chapter 13
};
HANDLER(28, kForceHandler, qnForceHandler)
