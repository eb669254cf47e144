// The battles that the player has saved on this device, the newest first.
#include "game/battle/line_up/player_head.h"
#include "game/battle/results/battle_figures.h"
#include "game/battle/results/combat_filter.h"
#include "game/battle/results/results.h"
#include "game/battle/results/sample_battle.h"
#include "game/battle/system/reporter.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/function_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/filters.h"

// The third field of a battle's UUID is the time it was fought.
static double secondsSince(const std::string& uuid) {
    auto fields = Split(uuid, ":");
    // A UUID with fewer than three fields counts as fought at time 0.
    double fought = fields.size() > 2 ? tonumber(fields[2]) : 0;
    // Calls the overload for a number. The limit keeps the age from going negative when the
    // battle's time lies ahead of the clock.
    return std::max(0., secondsSince(fought));
}

// The role comes by value, so clearing the flag leaves the saved battle as it was.
static void showWithoutFlag(Panel place, RoleBaseInfo role) {
    role.FlagTid = 0;
    showPlayer(place, role);
}

static void showBattle(Panel row, const SavedReport& saved, int index) {
    auto& battle = saved.ResultInfo;
    bool won = battle.Result >= EBattleResult::Win1;
    row.root().id = format("battle%d", index + 1);
    row.text("mode", getFuncNameAndDesc(battle.BattleType).first);
    row.text("age", getPassTime(secondsSince(battle.UUID)));
    row.picture("outcome", won ? "image/tz_balance/report_win.png" : "image/tz_balance/report_lose.png");
    showWithoutFlag(row.panel("left"), battle.Self.empty() ? RoleBaseInfo{} : battle.Self.back().RoleBaseInfo);
    showWithoutFlag(row.panel("right"), enemyRoleOf(battle));
    // The handlers hold copies, because they run long after this call and the list may have been
    // filled anew by then. `battle` is a reference, but capturing it by value copies the whole
    // result.
    row.onTap("open", [saved] { showComBalanceDataWnd(saved.ResultInfo, saved.BattleReplay, true); });
    row.onTap("delete", [battle] {
        showMessageBoxWnd(getStringTable(11999),  // "Delete this battle report?"
                          [battle] { g_CombatReporter->deleteCollect(battle); });
    });
}

namespace {
class tzCombatCollectWnd : public qnBaseWnd {
public:
    tzCombatCollectWnd() : qnBaseWnd("battle/combat_collect", {.full = true, .outside = ""}) {
        onTap("filter",
              [this] { showCombatFilterWnd(filter_, [this](const CombatFilter& chosen) { refreshFilter(chosen); }); });
        onEvent(Event_Update_CombatCollect, [this] { refresh(); });
    }
    // When isUnasked() holds, the chosen filter survives the refresh; otherwise the window starts
    // with an empty one, which lets all battles through.
    void refresh() { refreshFilter(isUnasked() ? filter_ : CombatFilter{}); }

private:
    void refreshFilter(const CombatFilter& filter) {
        filter_ = filter;
        // Counts all saved battles, not just those that pass the filter, since the limit applies
        // to them all.
        text("count", "(%d/%d)", g_CombatReporter->localList().size(), MaxCombatReport);
        std::vector<SavedReport> battles;
        for (auto& saved : g_CombatReporter->localList())
            if (filter.isFIt(saved.ResultInfo)) battles.push_back(saved);
        picture("filter", getFilterPicture(filter.any()));
        // Must be asked before the next line moves the battles away.
        show("empty", battles.empty());
        list("battles").fill(std::move(battles), showBattle);
    }

    CombatFilter filter_;
};
}

void showCombatCollectWnd() { openWnd<tzCombatCollectWnd>(); }
WINDOW(tzCombatCollectWnd, [] {
    // With nothing saved, a sample is added first, so that the preview has a row to show.
    if (g_CombatReporter->localList().empty()) g_CombatReporter->collectLocal(sampleResult(), {});
    showCombatCollectWnd();
})
