// The mirage's side of the windows that both events share: team editor, roster, line-up and result.
#include "game/battle/results/sample_battle.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/heroes/bag/item_handler.h"
#include "game/modes/event_team/event_line_up.h"
#include "game/modes/event_team/event_result.h"
#include "game/modes/event_team/roster.h"
#include "game/modes/event_team/team_editor.h"
#include "game/modes/mirage/mirage_wnds.h"

static auto& mirage = g_Self::kMirageHandler;

constexpr int EditorScene = 2;

static std::int64_t revivesOwned() { return g_Self::kItemHandler->getItemCount(EItemType::Revive); }

// Without the item in the bag, the player is shown where to get it. If no item is defined for
// reviving, just a short message appears.
static void revive() {
    if (revivesOwned() > 0) send(GS_Mirage_Revive_Req{});
    else if (reviveItemId()) showGetWayWnd(EResourceType::Item, reviveItemId(), 0);
    else g_Bubble.bubbleInfo(10726);  // "Something is still missing."
}

namespace {
// Sending a choice doesn't close the editor. It closes on Event_Update_MirageInfo, and by then
// onClose() can tell from the handler whether there is a team.
class tzMirageFormationWnd : public EventTeamEditor {
public:
    tzMirageFormationWnd() : EventTeamEditor(mirageTeam(), EditorScene) {
        onTap("close", [this] { onClose(); });
        onEvent(Event_Update_MirageInfo, [this] { onClose(); });
    }

private:
    void sendChoice(EventTeamChoice choice) override { send(GS_Mirage_ChooseHero_Req{std::move(choice)}); }
    // Shared by the close button and the update event. While no team has been chosen, the mirage
    // closes along with the editor, as it can't be played without one; otherwise its map stays.
    void onClose() {
        if (mirage->heroList.empty()) hideMirageWnd();
        hide();
    }
};

class tzMirageHeroWnd : public EventRosterWnd {
public:
    tzMirageHeroWnd() {
        show("reviving");
        onTap("revive", [] {  // "Use this now?", "Use", "Cancel"
            // revive is passed on as a function, so the number of items is checked when the player
            // confirms, not when the question opens.
            showMessageNewBoxWnd(getStringTable(11881), {}, revive, getStringTable(11459), {}, getStringTable(10443));
        });
        // An id of 0 means that no such item is defined, and then the icon and its tip are left
        // out.
        if (int item = reviveItemId()) {
            picture("potionIcon", getAwardIconPath(EResourceType::Item, item));
            onTap("potion", [item] { showAwardTip(EResourceType::Item, item); });
        }
        // Both events are needed: one brings changes to the heroes, the other to the number of
        // items.
        onEvent(Event_Update_MirageInfo, [this] { refresh(); });
        onEvent(Event_Update_Item, [this] { refresh(); });
    }
    void refresh() {
        text("potions", revivesOwned());
        showHeroes(mirage->heroList);
        // Reviving is possible as soon as one hero is below full health. For an empty team any_of
        // is false, so the button stays disabled.
        enable("revive", std::ranges::any_of(mirage->heroList, [](auto& hero) { return hero.HPPct < FullPct; }));
    }
};

class tzMirageEmbattleWnd : public EventLineUpWnd {
public:
    tzMirageEmbattleWnd() : EventLineUpWnd(mirageTeam(), {.mayTakeOff = true}) {}
    // Keeps the node for sendFight(), which runs later, when the player starts the battle. The
    // scene is picked by the combat system's current scene id.
    void refresh(int nodeIndex) {
        node_ = nodeIndex;
        refreshOn(qnRandomSceneTable[COMBAT_TYPE_MIRAGE].pick(g_CombatSystem->combatSceneId), COMBAT_TYPE_MIRAGE);
    }

private:
    void sendFight() override { send(GS_Mirage_FightStart_Req{{node_}}); }
    int node_ = -1;
};

class tzMirageBalanceWnd : public EventResultWnd {
public:
    // Only Fail is shown as a defeat; any other result isn't.
    void refresh() { showResult(mirageTeam(), g_CombatSystem->combatData.result == EBattleResult::Fail); }
    // Asks for the mirage's data again on leaving, so that map and team reflect the battle.
    void onBackspace() override {
        send(GS_Mirage_Data_Req{});
        hide();
    }
};
}

void showMirageFormationWnd() { openWnd<tzMirageFormationWnd>(); }
void showMirageHeroWnd() { openWnd<tzMirageHeroWnd>(); }
void showMirageEmbattleWnd(int nodeIndex) { openWnd<tzMirageEmbattleWnd>(nodeIndex); }
void showMirageBalanceWnd() { openWnd<tzMirageBalanceWnd>(); }

WINDOW(tzMirageFormationWnd, showMirageFormationWnd)
WINDOW(tzMirageHeroWnd, [] {
    enterSampleMirage();
    showMirageHeroWnd();
})
WINDOW(tzMirageEmbattleWnd, [] {
    enterSampleMirage();
    showMirageEmbattleWnd(2);
})
WINDOW(tzMirageBalanceWnd, [] {
    // The sample team has to exist before the battle, as the result window shows mirageTeam().
    enterSampleMirage();
    fightSampleBattle();
    showMirageBalanceWnd();
})
