// The merge event: the current board, and the ways between its windows.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/window/base_wnd.h"
#include "protocol/fusion.h"

EVENT(Event_Update_FusionAwardList)
EVENT(Event_Fusion_NewBoard)  // or none: a new round has begun, or another device has played on

class qnFusionHandler : public Handler {
public:
    qnFusionHandler();
    void onAfterEnterGame() override { round_ = fusionRound(); }
    FusionData fusionData;        // as last saved
    std::set<std::string> known;  // all boards that this device has saved or loaded
    void followRound();

private:
    static std::string fusionRound();
    std::string round_;  // a new one starts without a board
    Listeners listeners_;
};
HANDLER(kFusionHandler, qnFusionHandler)

// An empty record if there is no event.
const FusionEvent& fusionEvent();
FusionBase& editFusionCounters();

void sendFusionBoard();  // with the counters; the player doesn't have to wait for the answer

void showFusionEnterWnd();
void showFusionWnd();  // resumes the saved board, or deals a new one
void showFusionAwardWnd();
void showFusionRankWnd(const std::vector<RankDetail>& ranks);

// Shared by the entry and the board: name, money, awards button and time left. Also marks the event as read.
void bindFusionScreen(Panel window);
void refreshFusionScreen(Panel window);
