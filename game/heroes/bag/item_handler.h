// What in the bag waits for the player, and what he needn't open himself.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/holdings.h"

bool isExpired(const StackInfo& props);
bool isNewLook(int propsId);  // a head frame or a style that he hasn't unlocked yet

// Skill books and coupons are used as soon as he has them.
class qnPropsHandler : public Handler {
public:
    qnPropsHandler();
    void onAfterEnterGame() override;
    bool bhaveExpireTmProps() const;

private:
    Listeners listeners_;
};
HANDLER(kPropsHandler, qnPropsHandler)

class qnItemHandler : public Handler {
public:
    qnItemHandler();
    std::int64_t getItemCount(int type) const;  // EItemType
    bool hasBox() const;                        // one can be opened
    bool hasHeadFrameFirstNotify() const;       // he can unlock a frame
    bool hasStyleFirstNotify() const;
    bool hasLookNotify() const;  // either
    bool hasRedPoint() const;

private:
    Listeners listeners_;
};
HANDLER(kItemHandler, qnItemHandler)

namespace ERedPointType {
inline RedPoint Bag;
inline RedPoint HeadFrame;
}
