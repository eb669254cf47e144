// Things in the bag that need the player's attention, and those that are used automatically
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/holdings.h"

void showBagWnd();

bool isExpired(const StackInfo& props);
bool isNewLook(int propsId);  // a head frame or style not unlocked yet

// Uses skill books and coupons as soon as the player gets them.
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
    bool hasBox() const;                        // that can be opened
    bool hasHeadFrameFirstNotify() const;       // a frame can be unlocked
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
