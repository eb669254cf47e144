// The statistics of a battle: both sides next to each other, in three views, to be saved, shared or read as a report.
#include "game/battle/line_up/player_head.h"
#include "game/battle/results/balance_rows.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/system/combat_system.h"
#include "game/battle/system/reporter.h"
#include "game/common/foundation/message.h"
#include "game/common/window/function_lock.h"
#include "protocol/replay.h"

namespace {

// Common part of both windows below. A subclass fills result_ and replay_ before it calls
// showBattle, because the buttons are set from result_.
class StatisticsWnd : public qnBaseWnd {
public:
    StatisticsWnd(Retain retain, FiguresView first) : qnBaseWnd("battle/balance_data", {.retain = retain}) {
        for (auto side : Sides) explainHeadings(panel(side));
        tabs({"attributesTab", "barsTab", "skillsTab"}, [this](int) { showView(); });
        // Tabs are matched with FiguresView by number, here and in showView, so the order of the
        // tabs above must follow the enum.
        selectTab(int(first));
        onTap("report", [this] { onReport(); });
        onTap("collect", [this] { onCollect(); });
        // Dereferences result_, which relies on refreshCollect hiding this button as long as there
        // is no result.
        onTap("share", [this] { showCombatShareWnd(*result_, replay_); });
        onTap("return", [this] { hide(); });
        // onCollect doesn't repaint the button itself; its icon and label change when this event
        // arrives.
        onEvent(Event_Update_CombatCollect, [this] { refreshCollect(); });
    }

protected:
    void showBattle(BattleFigures battle) {
        // Stored before anything is drawn, since showView reads battle_ again at each change of
        // tab.
        battle_ = std::move(battle);
        for (int index : {0, 1}) {
            Panel side = panel(Sides[index]);
            side.root().visible = battle_.sides.has_value();
            if (!battle_.sides) continue;
            auto& role = (*battle_.sides)[index].role;
            // True for the winner's panel. With `won` false, index 0 gives false == true, a loss,
            // and index 1 gives false == false, a win.
            bool won = battle_.won == (index == 0);
            showPlayer(side, role);
            side.text("power", role.FV ? std::to_string(role.FV) : "---");
            side.picture("stamp", won ? "image/tz_balance/report_win.png" : "image/tz_balance/report_lose.png");
        }
        showView();
        refreshCollect();
    }

    virtual void onReport() const = 0;

    std::optional<ResultInfo> result_;
    std::optional<BattleReplay> replay_;
    bool showShare = false;

private:
    static constexpr const char* Sides[] = {"left", "right"};

    void showView() const {
        for (int index : {0, 1}) showRows(panel(Sides[index]), battle_, index, FiguresView(selectedTab()));
    }

    bool isCollected() const { return result_ && g_CombatReporter->isLocalCollected(result_->UUID); }

    void refreshCollect() const {
        // Both buttons need permission from the subclass and a result to work on; after that, each
        // can still be hidden by the lock of its own function.
        bool offered = showShare && result_;
        show("share", offered && !isLockNoTip(EFuncType::Chat));
        show("collect", offered && !isLockNoTip(EFuncType::BattleResult));
        part<Button>("collect").setIcon(isCollected() ? "image/tz_button/button_collected.png"
                                                      : "image/tz_button/button_collect.png");
        say("collect", isCollected() ? 10443 : 13002);  // "Cancel", "Save"
    }

    void onCollect() const {
        if (isCollected()) g_CombatReporter->deleteCollect(*result_);
        else g_CombatReporter->collectLocal(*result_, replay_);
    }

    BattleFigures battle_;
};

}

namespace {
class tzBalanceDataWnd : public StatisticsWnd {
public:
    tzBalanceDataWnd() : StatisticsWnd(Retain::Lv3, FiguresView::Bars) { showShare = true; }
    void refresh() {
        result_ = g_CombatSystem->combatData.balanceAckData;
        replay_ = g_CombatReporter->tempData;
        showBattle(lastBattleFigures());
    }
    void onReport() const override {
        // Without a log, the tap does nothing: unlike the window below, this one doesn't ask the
        // server.
        if (replay_) showCombatReportWnd(*replay_);
    }
};

class tzComBalanceDataWnd : public StatisticsWnd {
public:
    tzComBalanceDataWnd() : StatisticsWnd(Retain::Lv2, FiguresView::Attributes) {}
    void refresh(const ResultInfo& result, std::optional<BattleReplay> replay, bool mayShare) {
        result_ = result;
        replay_ = std::move(replay);
        showShare = mayShare;
        int type = result.BattleType;
        // For these three types the report button shows even without a log, since onReport can
        // then ask the server. Any other type needs a log at hand.
        bool serverHasLog =
            type == EFuncType::Arena || type == EFuncType::WorldBoss || type == EFuncType::CrossGradeRace;
        show("report", replay_ || serverHasLog);
        showBattle(storedBattleFigures(result));
    }
    void onReport() const override {
        // The result goes along with the log, so that the report takes its heroes from there and
        // not from the battle just fought.
        if (replay_) showCombatReportWnd(*replay_, result_);
        else send(GS_Battle_GetReplay_Req{result_->UUID, result_});
    }
};
}

void showBalanceDataWnd() { openWnd<tzBalanceDataWnd>(); }
void showComBalanceDataWnd(const ResultInfo& result, std::optional<BattleReplay> replay, bool showShare) {
    openWnd<tzComBalanceDataWnd>(result, std::move(replay), showShare);
}

// The sample has to be fought before the window opens, since refresh reads the record of the last
// battle.
WINDOW(tzBalanceDataWnd, [] {
    fightSampleBattle();
    showBalanceDataWnd();
})
WINDOW(tzComBalanceDataWnd, [] { showComBalanceDataWnd(sampleResult(), {}, true); })
