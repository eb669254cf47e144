// The client's side of the board game: the open board, its team, and the landings that wait for the walker.
#pragma once
#include "game/common/window/red_point.h"
#include "game/modes/event_team/event_team.h"
#include "protocol/monopoly.h"

EVENT(Event_Monopoly_Info_Ack)
EVENT(Event_Monopoly_Open_Ack)
EVENT(Event_Monopoly_Close_Ack)
EVENT(Event_Monopoly_GoStart_Ack)
EVENT(Event_UpgradeLand_Ack, std::vector<int> cells)
EVENT(Event_Update_MonopolyFormation)
EVENT(Event_MonopolyFightResult_Ack)

// What the server has announced, to be shown once the walker enters the cell. A newer landing replaces one of its kind.
struct WaitingLandings {
    template <class What>
    struct AtCell {
        int cell;
        What what;
    };
    std::optional<AtCell<std::function<void()>>> needWndTrigger;  // opens the window
    std::optional<AtCell<AwardList>> awardTrigger;
    std::optional<AtCell<std::vector<int>>> eventChangeTrigger;  // the cells that have changed
    std::optional<AtCell<int>> heroChangeTrigger;                // the event that changed them
    bool bNeedFlashMove = false;                                 // the walker jumps to its next cell
};

class tzMonopolyHandler : public Handler, public EventTeam {
public:
    tzMonopolyHandler();
    void openMonopolyWnd(int preselected = 0);

    int openBoard() const { return monopolyInfo.OpenInfo.MonopolyId; }  // 0: none
    int getCurMonopolyId() const;  // the open board, or else the highest one passed
    bool isMonopolyPassed(int board) const { return entryOf(board).Passed == ETrueORFalse::True; }
    int getMonopolyAwardState(int board) const { return entryOf(board).PassAward; }  // ECommonState
    const MonopolyLand* getMonopolyLandInfo(int cell) const;
    bool hasRedPoint() const;

    MonopolyInfo monopolyInfo;
    std::vector<MonopolyEntry> monopolyList;
    WaitingLandings waiting;
    int randStep = 1;
    bool bAutoRun = false;
    int monopolyCombatSceneId = 9;
    std::optional<BattleResult> battleResult;  // of the last battle; a lost one isn't reported to the server
    std::optional<int> monopolyForceId;  // if set, the next data opens the map choice, on this board if it isn't 0

private:
    MonopolyEntry entryOf(int board) const;
    Listeners listeners_;
};
HANDLER(kMonopolyHandler, tzMonopolyHandler)

namespace ERedPointType {
inline RedPoint Monopoly;
}
inline EventTeam& boardTeam() { return *g_Self::kMonopolyHandler.operator->(); }
