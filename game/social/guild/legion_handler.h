// The guild. Its level opens its parts (isLegionLockNoTip).
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/window/openers.h"
#include "protocol/legion.h"

inline Opener<> showLegionNoWnd{"showLegionNoWnd"};  // for a player who is in no guild

class qnLegionHandler : public Handler {
public:
    qnLegionHandler();
    void onAfterEnterGame() override { refreshSetState(); }
    void update(float dt) override;

    bool isJoinedLegion() const { return g_GameData::LegionInfo->LegionId > 0; }
    int getMyLegionLevel() const { return isJoinedLegion() ? g_GameData::LegionDetail->LegionBaseInfo.Level : 0; }

    void refreshSetState();
    std::array<bool, 3> partyRequireNotify{};  // he is to be reminded of that party, if he misses it
};
HANDLER(32, kLegionHandler, qnLegionHandler)
