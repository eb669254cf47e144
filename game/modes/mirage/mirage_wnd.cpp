// The mirage's screen: the map of the layer, the player's progress, and the three chests.
#include "engine/scene/scroll.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/window/message_box.h"
#include "game/common/window/news.h"
#include "game/common/window/notices.h"
#include "game/common/window/set_handler.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/mirage/mirage_panel.h"
#include "game/modes/mirage/mirage_wnds.h"
#include "protocol/error_code.h"

using Kind = EMirageEventType;

static auto& mirage = g_Self::kMirageHandler;

// A row of 3 or less leaves the map at its start; showMap() scrolls from row 4 on.
constexpr int RowsWithoutScrolling = 3;
constexpr float CloudsClosed = 5 / 6.f;  // seconds into the transition

static const MirageBaseInfo& season() { return *g_GameData::MirageBaseInfo; }

// A chest that can be claimed sends the request. Otherwise the tap just lists what the layer
// gives, and nothing goes to the server.
static void onAward(int layer) {
    if (mirage->canClaim(layer)) send(GS_Mirage_LayerAward_Req{layer});
    else showOnlineAwardWnd(qnMirageLayerTable[layer].awardList);
}

namespace {
// The window keeps no copy of the map. It redraws from the handler whenever
// Event_Update_MirageInfo arrives, so other windows can make it catch up by sending that event.
class tzMirageWnd : public qnBaseWnd {
public:
    tzMirageWnd() : qnBaseWnd("modes/mirage", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond});
        part<ScrollView>("map").bounces = false;
        pnlForce.onNode = [this](const MirageNode& node) { onNode(node); };
        for (int layer = 1; layer <= MirageLayers; ++layer)
            onTap(format("chest%d", layer), [layer] { onAward(layer); });
        onTap("heroes", showMirageHeroWnd);
        onTap("btnRule", [] { showRuleWnd(RuleType_Mirage); });
        onEvent(Event_Update_MirageInfo, [this] { refresh(); });
        // followSeason() is static and looks the window up itself, so the callback holds no
        // pointer to this one.
        onEvent(Event_Game_Data, [] { news(followSeason); });
        onEvent(Event_MirageEventPortal_Ack, [this] { effectGuochang(); });
        // These are the requests whose refusal can mean that the map on screen is out of date. A
        // new request that acts on a node belongs in this list too, or its refusal won't reload
        // the map.
        lookAgainIfRefused<GS_Mirage_FightPreview_Req, GS_Mirage_FightStart_Req, GS_Mirage_EventBox_Req,
                           GS_Mirage_EventPortal_Req, GS_Mirage_EventSpring_Req, GS_Mirage_EventAltar_Req,
                           GS_Mirage_EventBuff_Req, GS_Mirage_RefreshBuff_Req, GS_Mirage_EventBarrack_Req,
                           GS_Mirage_ChooseBarrackHero_Req>();
    }

    // The season is noted at the moment of showing, so that followSeason() can later tell whether
    // the game data have moved on to another one. Its end time also serves as the key under which
    // the mirage counts as read.
    void onShow() override {
        season_ = season().RestTm;
        mirage->read.setRead(std::to_string(season_));
        mirage->haveRedPoint = false;
        testUnusedMem();
    }
    void onHide() override {
        skip("ground");
        run("clouds");
        part<qnUIAnimation>("clouds").free();
    }

    // Map and progress are drawn first, so the rules or the team question appear above a current
    // map. On a first visit the rules come alone: the flag is set before they open, and their
    // callback sends the update event, which leads back here and on to the question about the
    // team. The guide runs only once there is a team.
    void refresh() {
        showMap();
        showProgress();
        if (g_Self::kSetHandler->getMirageFirstInState()) {
            g_Self::kSetHandler->setMirageFirstInState();
            return showRuleWnd(RuleType_Mirage, [] { Event_Update_MirageInfo.send(); });
        }
        if (mirage->heroList.empty()) askForTeam();
        else g_Guide->execGuide(GUIDE_STEP_Mirage);
    }

private:
    // The layer is finished when RoleSite reaches the number of nodes: with 20 nodes, a RoleSite
    // of 20 or more. Making the map touchable here also ends the lock that effectGuochang() sets.
    void showMap() {
        auto& map = mirage->MirageMapInfo;
        bool finished = map.RoleSite >= std::ssize(map.MapInfo);
        part("map").touchable = true;
        show("end", finished);
        show("heroes", !finished);
        int row = mirage->currentNode() ? mirage->currentNode()->XY[1] : 0;
        // From row 4 on, the offset is two rows short of the current one: row 4 gives 220 * 2 =
        // 440, row 5 gives 660. Without a current node, row is 0 and the map isn't scrolled.
        float below = row > RowsWithoutScrolling ? tzMiragePanel::RowHeight * float(row - 2) : 0;
        run("map").wait(0).then([this, below] { part<ScrollView>("map").setContentOffset({0, -below}); });
        pnlForce.gotoForce();
    }

    // Each chest's animation name joins a chest kind and a state. A claimed award takes precedence
    // over a claimable one, and the last layer has kind 2, so its claimable chest plays "2_act"
    // where the others play "1_act". The bar counts finished layers, whether or not their chests
    // were claimed.
    void showProgress() const {
        say("layer", 19413, getStringTable(11886), format("%d/%d", season().Layer, MirageLayers));  // "Layer"
        int done = 0;
        for (int layer = 1; layer <= MirageLayers; ++layer) {
            auto look = mirage->layerAwardGet(layer) ? "out" : mirage->canClaim(layer) ? "act" : "normal";
            auto& chest = panel(format("chest%d", layer)).part<qnUIAnimation>("look");
            chest.setAnimation(format("%d_%s", layer < MirageLayers ? 1 : 2, look), true);
            done += isLayerDone(season(), layer);
        }
        bar("spriteProgressBg", done, MirageLayers);
        countdown("time", double(season().RestTm), {.form = SprintfDayHHMMSS});
    }

    // "Choose the heroes who will walk into the mirage.", "Choose", "Cancel"
    static void askForTeam() {
        // Refusing to choose closes the whole mirage, as no node can be entered without a team.
        showMessageNewBoxWnd(getStringTable(11928), {}, showMirageFormationWnd, getStringTable(11929), hideMirageWnd,
                             getStringTable(10443));
    }

    // Fills in the node's index and returns a function that does nothing until called. It then
    // moves the airship, and the request goes out only on arrival. Node and request are captured
    // by value, because the function may be kept by another window long after this call has
    // returned.
    template <class Req>
    std::function<void()> walkAndSend(const MirageNode& node, Req request) const {
        request.Index = node.Index;
        return [this, node, request] { pnlForce.avatarMove(node, [request] { send(request); }); };
    }

    // A fight asks for its preview without moving the airship. Box, portal and barrack start the
    // walk at once, hence the extra () that calls the returned function. Spring and altar hand
    // that function to a window that asks first. An event of another kind does nothing.
    void onNode(const MirageNode& node) const {
        if (mirage->heroList.empty()) askForTeam();  // the question may have been dismissed before
        else if (node.isFight()) send(GS_Mirage_FightPreview_Req{{node.Index}});
        else if (node.isBox()) walkAndSend(node, GS_Mirage_EventBox_Req{})();
        else if (node.Event == Kind::Portal) walkAndSend(node, GS_Mirage_EventPortal_Req{})();
        else if (node.Event == Kind::Barrack) walkAndSend(node, GS_Mirage_EventBarrack_Req{})();
        else if (node.Event == Kind::Spring) showMirageAltarWnd(node, walkAndSend(node, GS_Mirage_EventSpring_Req{}));
        else if (node.Event == Kind::Altar) showMirageAltarWnd(node, walkAndSend(node, GS_Mirage_EventAltar_Req{}));
        else if (node.isBuff())
            showMirageBuffWnd(node.Index, [this, node](int buffIndex, int heroTid) {
                // The request can't be built before this point, since it needs the ability and
                // hero picked in the window. Its empty first part receives the index in
                // walkAndSend().
                walkAndSend(node, GS_Mirage_EventBuff_Req{{}, buffIndex, heroTid})();
            });
    }

    // Runs when a portal has been answered. The skeleton is loaded each time because onHide()
    // frees it. The refresh comes 5/6 of a second in, and its showMap() makes the new map
    // touchable again.
    void effectGuochang() {
        auto& clouds = part<qnUIAnimation>("clouds");
        clouds.refreshBone("effect/spine/ui_guochang_yun/ui_guochang_yun");
        clouds.setAnimation("enterexit");
        part("map").touchable = false;  // it still shows the previous layer
        run("clouds").wait(CloudsClosed).then([this] { refresh(); });
    }

    // Game data may start a new season, but doesn't include its map. Windows of the old season close.
    static void followSeason() {
        // Nothing happens when the window isn't shown or the end time is still the same.
        auto* wnd = shownWnd<tzMirageWnd>();
        if (wnd && wnd->season_ != season().RestTm) wnd->lookAgain();
    }

    // An answer was lost in a long break, or another device has gone on.
    template <class... Steps>
    void lookAgainIfRefused() {
        // Other error codes are ignored here. The fold expression below registers this handler
        // once for each request type in Steps.
        auto onRefusal = [this](auto&, int code) {
            if (code == EErrorCode::DataChanged) lookAgain();
        };
        (onEvent(Event_Failed<Steps>, onRefusal), ...);
    }

    // Windows above were opened for the outdated state, so they close before new data are
    // requested. The map's own window stays open.
    void lookAgain() {
        closeAbove(*this);
        send(GS_Mirage_Data_Req{});
    }

    std::int64_t season_ = 0;  // the end of the season on screen, which identifies it
    // Members are initialised after the base class, so the window exists when the panel receives
    // it, and before the constructor's body, which sets onNode.
    tzMiragePanel pnlForce{*this};
};
}

void showMirageWnd() { openWnd<tzMirageWnd>(); }
void hideMirageWnd() { hideWnd<tzMirageWnd>(); }

// Abilities are put into the buff nodes before the handler receives the info. Setting the
// first-visit flag at the end keeps the rules from opening over a sample.
void enterSampleMirage() {
    MirageInfo info{makeMirageMap(2), *g_GameData::MirageBaseInfo};
    for (auto& node : info.MirageMapInfo.MapInfo)
        if (node.isBuff()) node.Extra.AbilityList = {101, 202, 303};
    mirage->updateMirageInfoData(info);
    giveSampleHeroes(mirageTeam());
    g_Self::kSetHandler->setMirageFirstInState();
}

WINDOW(tzMirageWnd, [] {
    enterSampleMirage();
    showMirageWnd();
})
