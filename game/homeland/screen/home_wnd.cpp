// The screen of the player's own homeland: its map, surrounded by buttons for everything there.
#include "game/homeland/screen/home_wnd.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/news.h"
#include "game/common/window/set_handler.h"
#include "game/homeland/building/build_cards.h"
#include "game/homeland/invasion/invasion.h"
#include "game/homeland/map/home_map.h"
#include "game/homeland/screen/money_bar.h"
#include "game/homeland/screen/queue_panel.h"
#include "game/homeland/screen/task_panel.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/visit/visit_list_wnd.h"
#include "game/homeland/wild/wild_windows.h"
#include "game/homeland/windows.h"

// In seconds, since onFrameUpdate adds up frame times against it.
constexpr float OutputInterval = 300;

// The tap handler keeps its own copy of `window`, as it runs long after this call has ended.
void showLandOwner(Panel window, const RoleBaseInfo& owner, int score) {
    window.picture("portrait", getRoundHeadPath(owner.HeadId));
    window.picture("frame", qnHeadFrameTable[owner.HeadFrameId].icon);
    window.plainText("owner", owner.RoleName);
    window.text("score", score);
    // "The finer your buildings, the greater your prosperity."
    window.onTap("scoreTip", [window] { showTextTip(getStringTable(13219), &window.part("scoreTip")); });
}

// During an attack this leads to the next fight, and after the invasion it does nothing. Before
// it, the player can seek out the boss in the wild, but only with an airship.
static void onGotoForce() {
    EForceState state = home->getForceState();
    if (state == EForceState::UnderWay) return askNextInvasionFight();
    if (state == EForceState::Over) return;
    if (home->getAirshipBuild()) showHomeLandWildWnd({.atBoss = true});
    else g_Bubble.bubbleInfo(13198);  // "Build the airship to face them before they come."
}

namespace {

// The map fills the screen, and `mode_` decides which panels lie over it. The map reports through
// two callbacks when it needs room or when a type of building comes into focus. Events from the
// server mostly end in refresh, which fills everything again from `home`.
class tzHomeLandWnd : public qnBaseWnd {
public:
    tzHomeLandWnd()
        : qnBaseWnd(
              "homeland/homeland",
              {.modal = false, .full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Homeland}) {
        // Both callbacks belong to the map, which is a member of this window, so capturing `this`
        // is enough.
        mainMap.onNeedsRoom = [this](bool wanted) { setMode(wanted ? "bare" : "normal"); };
        mainMap.onFocusType = [this](int type) { showOthers(type); };
        showHomeMoney(*this);
        bool named = g_eLanguage != ELanguageType::ru && g_eLanguage != ELanguageType::fr;
        for (auto entry : {"build", "tech", "wild"}) panel(entry).show("title", named);
        wireButtons();
        wireRedPoints();
        listen();
    }

    void onShow() override {
        // The first request for the output thus comes a full interval after the window is shown,
        // however long it was hidden.
        timeMoneyOutput = 0;
        mainMap.onShow();
        queues_.slideIn();
    }

    // Can be called at any time and as often as needed: it reads the current state and keeps the
    // mode, apart from the case of "others" below.
    void refresh() {
        auto [housed, working] = home->getHouseAndProduceHeroCount();
        text("citizenCount", "%d/%d", housed, working);
        mainMap.refresh();
        showLandOwner(*this, *g_GameData::RoleBaseInfo, home->getHomeScore());
        showMainTask(panel("taskPanel"));
        show("wild", home->getAirshipBuild());
        queues_.refreshQueue();
        text("forceNumber", homeland().ForceInfo.ForceId);
        showInvaderMarks(part("invaders"), "ui/page");
        everySecond("invasion", [this] { refreshForce(); });
        // An open list of buildings may be out of date after an event, so it is filled again.
        // showOthers returns to "normal" by itself if no more than one building of the type is
        // left.
        if (mode_ == "types") showTypes();
        if (mode_ == "others") showOthers(othersOf_);
    }

    void onFrameUpdate(float dt) override {
        timeMoneyOutput += dt;
        if (timeMoneyOutput < OutputInterval) return;
        // The counter restarts here and not when an answer arrives, so a slow or failed request
        // does not lead to one in every frame.
        timeMoneyOutput = 0;
        send(GS_Homeland_MoneyOutput_Req{}, Quiet{});
    }

    void onBackspace() override {
        // With the list of others open, the first step back only closes the building's menu, and
        // the next one leaves the land.
        if (mode_ == "others") return mainMap.closeMenu(false);
        showMain();
        hide();
    }

    // A building that is still being moved must not stay in that state behind another screen.
    void onHide() override { mainMap.moveMode.cancel(); }
    // News waits while a building is being moved.
    bool holdsNews() const override { return mainMap.moveMode.isOn(); }

    void pointAt(const HomeBuild& building, std::string entry) {
        queues_.slideIn();  // they would cover the menu
        mainMap.gotoBuild(building.BuildId, {.pointAt = std::move(entry)});
    }

    // The map's callbacks set the mode too, so the move and the menu are ended before "types" is
    // set. Otherwise they could replace it.
    void onBuild() {
        mainMap.moveMode.cancel();
        mainMap.closeMenu(true);
        setMode("types");
        showTypes().scrollTo(0);
    }

    // Public because the links at the end of the file act on the map directly. It is declared
    // before the private members and so exists by the time the constructor's body sets its
    // callbacks.
    tzHomeLandMap& mainMap = part("map").add<tzHomeLandMap>();

private:
    void wireButtons() {
        onTap("face", [] { showSetWnd(); });
        onTap("citizens", [] { showHomeLandHeroWnd(); });
        onTap("zoomIn", [this] { mainMap.onTestScale(true); });
        onTap("zoomOut", [this] { mainMap.onTestScale(false); });
        onTap("build", [this] { onBuild(); });
        onTap("besideTypes", [this] { setMode("normal"); });
        // The land hides itself here, and the research window opens it again on the way back.
        onTap("tech", [this] {
            showHomeTechWnd(0);
            hide();
        });
        onTap("wild", [] { showHomeLandWildWnd({}); });
        onTap("gotoForce", onGotoForce);
        onTap("visit", showHomeLandVisitListWnd);
        onTap("handbook", [] { showHomeLandHandbookWnd(); });
    }

    void wireRedPoints() {
        badge("build", [] { return home->hasBuildCreateNotify(); });
        badge("tech", [] { return home->haveIdleTechQueue() && home->getHomeTechCanUpgrade(); });
        badge("wild", [] { return home->hasWildNotify() || home->hasWildEventCompleted(); });
        panel("handbook").badge("icon", [] { return home->hasHandbookNotify() || home->hasHandbookTargetNotify(); });
    }

    void listen() {
        // Captures only `this` and is copied into each handler, so the handlers do not depend on
        // this local variable.
        auto update = [this] { refresh(); };
        for (auto* event :
             {&Event_Homeland_Build_Ack, &Event_Homeland_HeroSet_Ack, &Event_Homeland_HandBook_Ack,
              &Event_Update_HomelandWild, &Event_HomelandForce_FightResult_Ack, &Event_HomelandBoss_FightResult_Ack})
            onEvent(*event, update);
        onEvent(Event_Failed<GS_Homeland_BuildMove_Req>, update);  // the building moves back
        onEvent(Event_Homeland_BuildCreated, [this](int buildId) { mainMap.showBuilt(buildId); });
        onEvent(Event_Homeland_MainTowerBuff_Ack, [this, update] {
            // The refresh comes first, so that the celebration plays on a map that already shows
            // the new state.
            update();
            if (mainMap.mainBuild) mainMap.mainBuild->mainTowerUp();
        });
        onEvent(Event_Homeland_TowerInView, [this](bool shown) {
            show("top", !shown);
            if (shown) mainMap.lookAtTower();
        });
    }

    // Which panels cover the map: "normal", "bare", the "types" to build, or the "others" of a type.
    void setMode(std::string_view mode) {
        mode_ = mode;
        state("", mode);
    }

    // Returns the list so that onBuild can scroll it to the start. refresh ignores the result, and
    // so does not send the player back to the first card.
    qnTableViewHelper showTypes() const { return list("typeCards").fill(home->getBuildList(), showBuildCard); }

    // With three buildings of the type, the list shows three cards. With a single one there is
    // nothing to choose from, so the mode is "normal" and the list is not filled.
    void showOthers(int type) {
        othersOf_ = type;
        std::vector<int> ids;
        for (auto* node : mainMap.buildlist)
            if (node->record.type == type) ids.push_back(node->build.BuildId);
        setMode(ids.size() > 1 ? "others" : "normal");
        if (ids.size() > 1) list("otherCards").fill(ids, showBuildCard2);
    }

    // Runs every second, so the change from waiting to attack shows without an event. The time
    // counts down to the end of an attack under way, and otherwise to the start of the invasion.
    void refreshForce() {
        const HomeForceInfo& force = homeland().ForceInfo;
        EForceState now = home->getForceState();
        bool underWay = now == EForceState::UnderWay;
        show("gotoForce", now != EForceState::Over);
        show("invaders", underWay);
        say("forceName", underWay ? 13180 : 13179);  // "Under attack!", "Invaders are coming"
        text("forceTime", homeDuration(double((underWay ? force.EndTm : force.StartTm) - serverSecond())));
    }

    HomeQueuePanel queues_{panel("queues")};
    std::string mode_;
    int othersOf_ = 0;  // the type shown by the mode "others"
    float timeMoneyOutput = 0;
};

// Keeps the clouds in place if the player comes through them.
void openLand() {
    // The clouds' class is local to another source file, so they can only be found by name.
    // HomeCloudsName must therefore stay spelled like that class.
    qnBaseWnd* clouds = Windows::shown(HomeCloudsName);
    Windows::hideAll(clouds ? clouds : findWnd<tzHomeLandWnd>());
    openWnd<tzHomeLandWnd>();
}

// For links onto the map: opens the land first, or closes whatever covers it.
void onLand(std::function<void(tzHomeLandWnd&)> act) {
    // `act` is moved into the callback because withHomeland may call it after onLand has returned.
    withHomeland([act = std::move(act)] {
        if (auto* wnd = shownWnd<tzHomeLandWnd>()) Windows::hideAll(wnd);
        else openLand();
        // The window is looked up again, since it may only just have been opened. If there is
        // none, `act` is dropped.
        if (auto* wnd = findWnd<tzHomeLandWnd>()) act(*wnd);
    });
}

void gotoBuildOf(int buildId, bool withOthers) {
    onLand([=](auto& wnd) { wnd.mainMap.gotoBuild(buildId, {.withOthers = withOthers}); });
}

void placeNew(int type) {
    onLand([=](auto& wnd) { wnd.mainMap.moveMode.placeNew(type); });
}

}

bool isMovingBuild() {
    auto* wnd = findWnd<tzHomeLandWnd>();
    // Before the land has ever been opened there is no window, which counts as not moving.
    return wnd && wnd->mainMap.moveMode.isOn();
}

void showHomeLandWnd() { withHomeland(openLand); }
void hideHomeLandWnd() { hideWnd<tzHomeLandWnd>(); }
void gotoBuildAnim(int buildId, bool withList) { gotoBuildOf(buildId, withList); }
void findCreatePoint(int type) { placeNew(type); }

void pointAtAirship(bool upgrade) {
    onLand([=](auto& wnd) {
        // The airship is looked up only now, when the land's data is there. Without one the land
        // still opens, but no menu does.
        if (auto* airship = home->getAirshipBuild()) wnd.pointAt(*airship, upgrade ? "upgrade" : "info");
    });
}

// This only asks the server for the data and opens no window itself.
LINK(homeland) { send(GS_Homeland_Data_Req{}); }
LINK(homeland_create) {
    onLand([](auto& wnd) { wnd.onBuild(); });
}

WINDOW(tzHomeLandWnd, [] {
    onLand([](auto&) { forgetNews(); });  // without the tower's celebration
})
