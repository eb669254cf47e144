// Each new function of the game is announced once, with an award. A notice that comes at a bad moment waits, through a
// restart if it must, until the player stands on the main screen and on nothing else.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/function_tables.h"

EVENT(Event_GS_Func_UnlockAward_Ack)

class qnNewFunctions : public Handler {
public:
    void checkNewFunction(int chapter);    // a battle has just passed it
    void announceInCampaign(int chapter);  // what it has opened, if that needn't wait and wasn't announced yet
    void pushHomeFunShow(const FunctionRow& row);
    void popHomeFunShow(int function);  // announced for good
    const std::vector<const FunctionRow*>& waiting() const { return waitShowNewFunList; }

    const FunctionRow* getNextFunction() const;  // the first whose award is not taken, or null
    bool hasNewFuncNotify() const;               // it has opened

    void onAfterEnterGame() override;
    void update(float) override;

private:
    std::vector<const FunctionRow*> waitShowNewFunList;
    bool lastOnlyMainVisible = false;
};
HANDLER(kNewFunctions, qnNewFunctions)

// `isAutoShow`: nobody asked for it. Else the next one follows when its award was taken.
void showNewFuncWnd(const FunctionRow& row, bool isAutoShow = false);
void showNewFuncListWnd();  // all that opens with the campaign's chapters
