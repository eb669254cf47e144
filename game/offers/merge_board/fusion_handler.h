// The merge event: the board that is in play, and the ways between its windows.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/window/base_wnd.h"
#include "protocol/fusion.h"

EVENT(Event_Update_FusionAwardList)
EVENT(Event_Fusion_NewRound)

class qnFusionHandler : public Handler {
public:
    qnFusionHandler();
    void onAfterEnterGame() override { round_ = fusionRound(); }
    FusionData fusionData;  // as it was last saved. While there is one, the server's copy doesn't count.

private:
    static std::string fusionRound();
    void followRound();
    std::string round_;  // a new one begins without a board
    Listeners listeners_;
};
HANDLER(kFusionHandler, qnFusionHandler)

// Without the event, an empty record.
const FusionEvent& fusionEvent();
FusionBase& editFusionCounters();

void sendFusionBoard();  // with the counters, and without making the player wait

void showFusionEnterWnd();
void showFusionWnd();  // goes on with the saved board, or deals a new one
void showFusionAwardWnd();
void showFusionRankWnd(const std::vector<RankDetail>& ranks);

// What the entry and the board both have: name, money, and the button to the awards; the time left, and the event counts as read.
void bindFusionScreen(Panel window);
void refreshFusionScreen(Panel window);
