// The line-up. It begins as the server keeps it and is the client's own from then on.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/formation.h"

EVENT(Event_Update_Formation)

class qnFormationHandler : public Handler {
public:
    void onAfterEnterGame() override { updateServerFormation(*g_GameData::BattleLayout); }
    void updateServerFormation(const BattleLayout& layout);

    std::array<int, 6> slots{};  // the hero in each place; 0: none
};
HANDLER(3, kFormation, qnFormationHandler)
