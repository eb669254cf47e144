// The windows that follow a battle, and those that show one again later.
#pragma once
#include "game/common/window/base_wnd.h"
#include "protocol/combat.h"

void showBalanceWin();  // showBalance chooses between these two
void showBalanceLose();
int reasonOfLoss();  // a text of the string table

void showBalanceDataWnd();  // the statistics of the battle just fought
// Those of any other. Without its log, the report is asked of the server; `showShare`: it may be saved and shared.
void showComBalanceDataWnd(const ResultInfo& result, std::optional<BattleReplay> replay = {}, bool showShare = false);
std::optional<BattleReplay> readReplay(std::string_view json);  // none for a text that is no log

// Its heroes are those of `stored`; without that, those of the battle just fought.
void showCombatReportWnd(const BattleReplay& replay, const std::optional<ResultInfo>& stored = {});
void showCombatShareWnd(const ResultInfo& result, const std::optional<BattleReplay>& replay);
void shareWithWorld(const ResultInfo& result, const std::optional<BattleReplay>& replay);  // asks first

// What every result screen is: it stands on the battle's ground, in the place of the battle window, and the battle is finished
// when it hides. Its layout has a <scene id="scene"/>.
class ResultWnd : public qnBaseWnd {
public:
    explicit ResultWnd(std::string_view layout);
    void onShow() override;
    void onHide() override;
};

void pressNextOfWinWnd();  // for the tutorial, which points at "btnNext" of "tzBalanceWinWnd"
