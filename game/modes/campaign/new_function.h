// Announces each new function of the game once, with an award. If the moment is bad, the notice waits, even across a
// restart, until the player is on the main screen with no other window open.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/function_tables.h"

EVENT(Event_GS_Func_UnlockAward_Ack)

class qnNewFunctions : public Handler {
public:
    void checkNewFunction(int chapter);    // after a battle has completed the chapter
    void announceInCampaign(int chapter);  // what it unlocked, unless that must wait or was announced before
    void pushHomeFunShow(const FunctionRow& row);
    void popHomeFunShow(int function);  // marks it as announced

    const FunctionRow* getNextFunction() const;  // the first with an unclaimed award, or null
    bool hasNewFuncNotify() const;               // the next function is open

    void onAfterEnterGame() override;
    void update(float) override;

private:
    std::vector<const FunctionRow*> waitShowNewFunList;
    bool lastOnlyMainVisible = false;
};
HANDLER(kNewFunctions, qnNewFunctions)

// `isAutoShow`: not opened by the player. Otherwise the next function follows once the award is claimed.
void showNewFuncWnd(const FunctionRow& row, bool isAutoShow = false);
void showNewFuncListWnd();  // all functions unlocked by the campaign
