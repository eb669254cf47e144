// A resource node: what it yields, who holds it, and who defends it.
#include "game/battle/line_up/player_head.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/modes/world/world_windows.h"
#include "game/social/players/looks.h"

void showDefenders(PanelSlots places, const std::vector<BattleHeroDetail>& heroes) {
    places.fill(heroes, [](Panel place, const BattleHeroDetail& hero) {
        place.item("").refreshHero({.TemplateId = hero.TemplateId,
                                    .AvatarId = hero.AvatarId,
                                    .Level = hero.Level,
                                    .QualityLevel = hero.QualityLevel,
                                    .Star = hero.Star});
    });
}

namespace {
// Works on node_, a copy of the node as last drawn. refresh() sets it together with the defenders
// when the window opens; followNode() compares it with the new state to notice a capture and then
// replaces it.
class tzWorldResourceWnd : public qnBaseWnd {
public:
    tzWorldResourceWnd() : qnBaseWnd("modes/world_resource") {
        onTap("btnRefresh", [this] { onRefresh(); });
        onTap("btnSlogan", [this] {
            showSloganWnd(node_.SloganId,
                          [id = node_.NodeId](int chosen) { send(GS_WorldRes_SloganId_Req{{id}, chosen}); });
        });
        cost("btnFight", kWorldBaseTable->fightCost, [this] { send(GS_WorldRes_FightStart_Req{{node_.NodeId}}); });
        // Sets just the price. The tap is bound to onRefresh() above, which may have to ask the
        // player first.
        cost("btnRefresh", kWorldBaseTable->refreshCost);
        cost("btnClear", kWorldBaseTable->clearCost, [this] { send(GS_WorldRes_ClearRefreshCD_Req{{node_.NodeId}}); });
        onEvent(Event_Update_WorldRes, [this] { followNode(); });
    }

    void refresh(const NodeRes& node, const std::vector<BattleHeroDetail>& defenders) {
        node_ = node;
        showDefenders(slots("defenders"), defenders);
        showNode();
    }

private:
    void onRefresh() const {
        // Runs at once or after the player has agreed. The id is copied because the window may
        // show another node by then, and the price is checked here, since the player's diamonds or
        // gold may change while the question is open.
        auto refresh = [id = node_.NodeId] {
            if (afford(kWorldBaseTable->refreshCost)) send(GS_WorldRes_Refresh_Req{{id}});
        };
        // HoldTm is 0 while the place isn't the player's. There is nothing to lose then, so the
        // question is skipped.
        if (!node_.HoldTm) return refresh();
        showMessageNewBoxWnd(getStringTable(18015), {}, refresh);  // "You will lose this place. Look for another one?"
    }

    // After the player has taken the node, the winning team defends it.
    void followNode() {
        const NodeRes* now = g_Self::kWorldHandler->getResInfoByNodeId(node_.NodeId);
        if (!now) return;
        // node_ still holds the state before the update, so a HoldTm that goes from 0 to a time
        // means the player has just won the place. The team comes from the answer that started the
        // battle; without it the old defenders stay on show. node_ may be overwritten only after
        // this comparison.
        auto* fight = g_CombatSystem->fightReadyAckData<GS_WorldRes_FightStart_Ack>();
        if (now->HoldTm && !node_.HoldTm && fight && !fight->BattleInfo.Self.empty())
            showDefenders(slots("defenders"), fight->BattleInfo.Self.front().HeroList);
        node_ = *now;
        showNode();
    }

    // Draws everything except the defenders, which refresh() and followNode() fill. That lets an
    // update of slogan or waiting time leave them as they are.
    void showNode() const {
        text("title", qnWorldMapNodeTable[node_.NodeId].name);
        item("yield").refreshAward(qnWorldResTable[node_.ResId].outRes, {.name = false});
        say("every", 18016,
            kWorldBaseTable->resEvery / SecondsOfAnHour);  // "Added to its holder's idle loot every %d hours"
        showPlayer(panel("holder"), node_.Holder);
        text("power", foramatCurrency(node_.Holder.FV));
        text("slogan", qnSloganTable[node_.SloganId].desc);
        state("action", node_.HoldTm ? "own" : "foreign");
        // RefreshTm is the moment the wait ends: at server time 940 a RefreshTm of 1000 means
        // "cooling" for another 60 seconds. The countdown then switches the state to "ready" by
        // itself, without a message from the server.
        bool cools = double(node_.RefreshTm) > serverNow();
        state("renewal", cools ? "cooling" : "ready");
        countdown("coolDown", double(node_.RefreshTm),
                  {.text = 18017, .over = [this] { state("renewal", "ready"); }});  // "Refresh in %s"
    }

    NodeRes node_;
};
}

void showWorldResourceWnd(const NodeRes& node, const std::vector<BattleHeroDetail>& defenders) {
    openWnd<tzWorldResourceWnd>(node, defenders);
}
// Needs at least one node, as at(0) throws on an empty list. The window itself opens when the
// answer is handled.
WINDOW(tzWorldResourceWnd, [] { send(GS_WorldRes_NodeData_Req{{g_GameData::WorldInfo->ResList.at(0).NodeId}}); })
