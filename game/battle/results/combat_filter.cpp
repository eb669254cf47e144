/*
 * Decides whether a battle fits the chosen modes and outcomes, and runs the window in which the
 * player chooses them. The window works on its own copy of the filter: taps change the copy's two
 * sets, reset empties them, and the caller learns of the choice through its callback on
 * confirming.
 */
#include "game/battle/results/combat_filter.h"

#include "game/common/tables/function_tables.h"
#include "game/common/window/base_wnd.h"
#include "protocol/bloody.h"

namespace F = EFuncType;
constexpr int CombatFuncType[] = {F::Force,      F::ForceElite,    F::Arena,     F::CrossGradeRace, F::Pata,
                                  F::Bgz,        F::Trial,         F::TrialBoss, F::World,          F::WorldBoss,
                                  F::LegionBoss, F::FriendsCombat, F::Bloody,    F::Mirage,         F::Homeland};

// The trials and the world each cover several kinds of battle.
static bool covers(int mode, int type) {
    // Relies on the numbering of the function types: a group reaches from its own number to its
    // last member's. For other modes `last` equals `mode`, which leaves an exact match.
    int last = mode == F::Trial ? F::TrialGoldFarming : mode == F::World ? F::WorldRes : mode;
    return type >= mode && type <= last;
}

bool CombatFilter::isFIt(const ResultInfo& battle) const {
    bool mode =
        modes.empty() || std::ranges::any_of(modes, [&](int chosen) { return covers(chosen, battle.BattleType); });
    // An empty set sets no condition, and both conditions must hold: with {true}, a lost battle
    // fails whatever its mode.
    return mode && (outcomes.empty() || outcomes.contains(battle.Result >= EBattleResult::Win1));
}

// The tap handler keeps a reference to `chosen`, so the set must live as long as the choice does;
// here both sets belong to the window.
template <class T>
static void bindChoice(Panel choice, std::string_view icon, std::set<T>& chosen, T value) {
    choice.show("icon");
    choice.picture("icon", icon);
    choice.state("", chosen.contains(value) ? "ticked" : "");
    choice.onTap("", [choice, &chosen, value] {
        // erase returns how many it removed. 0 means that the value was not chosen, so it is
        // added: each tap flips the choice.
        if (!chosen.erase(value)) chosen.insert(value);
        choice.state("", chosen.contains(value) ? "ticked" : "");
    });
}

namespace {
class tzCombatFilterWnd : public qnBaseWnd {
public:
    tzCombatFilterWnd() : qnBaseWnd("battle/combat_filter") {
        onTap("reset", [this] { showChoices({}); });
    }
    void refresh(const CombatFilter& filter, std::function<void(const CombatFilter&)> confirmed) {
        showChoices(filter);
        // Bound here and not in the constructor, because the callback arrives with each refresh.
        onTap("confirm", [this, confirmed] { closeAfter([&] { fire(confirmed, pending_); }); });
    }

private:
    void showChoices(const CombatFilter& filter) {
        // Assigning keeps the sets at their place, so references held by earlier handlers stay
        // valid.
        pending_ = filter;
        std::vector<int> named;
        // Modes without a name in the tables are left out of the choices.
        for (int mode : CombatFuncType)
            if (!getFuncNameAndDesc(mode).first.empty()) named.push_back(mode);
        slots("modes").fill(named, [this](Panel choice, int mode) {
            choice.root().id = format("mode%d", mode);
            choice.text("name", getFuncNameAndDesc(mode).first);
            int pictured = mode == F::Trial ? F::TrialRoundKill : mode;  // the trials have no common icon
            bindChoice(choice, qnFunctionUnlockTable[pictured].icon, pending_.modes, mode);
        });
        bindChoice(panel("wins"), "icon/cup", pending_.outcomes, true);
        bindChoice(panel("losses"), "glyph/💔", pending_.outcomes, false);
    }

    CombatFilter pending_;
};
}

void showCombatFilterWnd(const CombatFilter& filter, std::function<void(const CombatFilter&)> confirmed) {
    openWnd<tzCombatFilterWnd>(filter, std::move(confirmed));
}
WINDOW(tzCombatFilterWnd, [] { showCombatFilterWnd({{F::Arena}, {true}}, {}); })
