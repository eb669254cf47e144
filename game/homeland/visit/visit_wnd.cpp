// A view of another player's homeland.
#include "engine/phone/device.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/openers.h"
#include "game/homeland/map/map_view.h"
#include "game/homeland/screen/home_wnd.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/state/home_openers.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/players/player_card.h"

namespace {

// Draws whatever `home->playerHomeland` holds. Asking for a land and showing it are separate
// steps: `showHomelandVisit` sends the request, and the acknowledgement redraws a window that is
// open.
class tzHomeLandVisitWnd : public qnBaseWnd {
public:
    tzHomeLandVisitWnd() : qnBaseWnd("homeland/visit", {.modal = false, .full = true, .outside = ""}) {
        show("zoom", getTargetPlatform() == "win32");
        onTap("zoomIn", [this] { mainMap.onTestScale(true); });
        onTap("zoomOut", [this] { mainMap.onTestScale(false); });
        onTap("face", [] { showPlayerCard(home->playerHomeland.RoleBaseInfo.RoleId); });
        onEvent(Event_Homeland_Visit_Ack, [this] { refresh(); });
    }

    void onShow() override {
        // Clears the other windows away but spares this one, which is why `onBackspace` has to
        // open a screen to return to.
        Windows::hideAll(this);
        auto& buildings = home->playerHomeland.PlayerHomelandInfo.BuildList;
        auto* tower = entryOf(buildings, &HomeBuild::Type, EHomeBuildType::MainTower);
        // A land without a main tower in its list is treated as one at level 1.
        mainMap.onShow(tower ? tower->Level : 1);
        part<qnUIAnimation>("clouds").setAnimation("exit", false, 0.5f);
    }

    void refresh() {
        // The names bind by position, so they depend on the owner being declared before the land.
        auto& [owner, land] = home->playerHomeland;
        mainMap.showLand(land.BuildList, land.Light);
        showLandOwner(*this, owner, land.HomeScore);
    }

    void onBackspace() override {
        // A visit can begin before the player's own land is loaded, and then the main screen is
        // the one to return to.
        if (home->isLoaded()) showHomeLandWnd();
        else showMain();
        hide();
    }

private:
    HomeMapView& mainMap = part("map").add<HomeMapView>();
};

}
void showHomeLandVisitWnd() { openWnd<tzHomeLandVisitWnd>(); }
void showHomelandVisit(RoleBaseInfo role) { send(GS_HomelandVisit_Player_Req{role.RoleId, role.ServerId}); }

WINDOW(tzHomeLandVisitWnd, [] { showHomelandVisit(*g_GameData::RoleBaseInfo); })
