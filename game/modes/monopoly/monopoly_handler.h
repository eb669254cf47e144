// The board game as the client knows it: the open board, its team, and the landings that wait for the walker.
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

// What the server has told, and what is shown once the walker enters its cell. A newer one replaces its like.
struct WaitingLandings {
    template <class What>
    struct AtCell {
        int cell;
        What what;
    };
    std::optional<AtCell<std::function<void()>>> needWndTrigger;  // opens the window
    std::optional<AtCell<AwardList>> awardTrigger;
    std::optional<AtCell<std::vector<int>>> eventChangeTrigger;  // the cells that have changed
    std::optional<AtCell<int>> heroChangeTrigger;                // the event that did it
    bool bNeedFlashMove = false;                                 // the next move is no walk
};

class tzMonopolyHandler : public Handler, public EventTeam {
public:
    tzMonopolyHandler();
    void openMonopolyWnd(int preselected = 0);

    int openBoard() const { return monopolyInfo.OpenInfo.MonopolyId; }  // 0: none
    int getCurMonopolyId() const;                                       // the open one, else the highest that he passed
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
    std::optional<BattleResult> battleResult;  // of the last battle; the server never hears of a lost one
    std::optional<int> monopolyForceId;        // the map choice opens with the next data, on this board or on none (0)

private:
    MonopolyEntry entryOf(int board) const;
    Listeners listeners_;
};
HANDLER(kMonopolyHandler, tzMonopolyHandler)

namespace ERedPointType {
inline RedPoint Monopoly;
}
inline EventTeam& boardTeam() { return *g_Self::kMonopolyHandler.operator->(); }
