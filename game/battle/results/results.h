// The windows that follow a battle, and those that show one again later.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/combat.h"

void showBalanceWin();  // showBalance chooses between these two
void showBalanceLose();
int reasonOfLoss();  // id in the string table

void showBalanceDataWnd();  // the statistics of the battle just fought
// The same for any other battle. Without a log, the server is asked for it. `showShare` offers to save and share it.
void showComBalanceDataWnd(const ResultInfo& result, std::optional<BattleReplay> replay = {}, bool showShare = false);
std::optional<BattleReplay> readReplay(std::string_view json);  // none if the text isn't a log

// The heroes come from `stored`, or else from the battle just fought.
void showCombatReportWnd(const BattleReplay& replay, const std::optional<ResultInfo>& stored = {});
void showCombatCollectWnd();  // the battles that the player has saved
void showCombatShareWnd(const ResultInfo& result, const std::optional<BattleReplay>& replay);
void shareWithWorld(const ResultInfo& result, const std::optional<BattleReplay>& replay);  // asks first

// Base of every result screen. It replaces the battle window, shows the same scene, and finishes the battle when it
// hides. Its layout has a <scene id="scene"/>.
class ResultWnd : public qnBaseWnd {
public:
    explicit ResultWnd(std::string_view layout);
    void onShow() override;
    void onHide() override;
};

void pressNextOfWinWnd();  // for the tutorial, which points at "btnNext" of "tzBalanceWinWnd"
