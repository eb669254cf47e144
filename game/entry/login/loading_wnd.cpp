/*
 * Runs the loading screen between the login and the main screen. After beginLoad, onFrameUpdate
 * fetches the pictures listed in config/loading.json one by one and moves the bar; when the list
 * is done, askReady asks for the player's data, and asks again every five seconds. The
 * RS_Role_Ready answer stores the data, hides the window and enters the main screen, which ends
 * the asking.
 */
#include "game/entry/login/loading_wnd.h"

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/scene/progress.h"
#include "game/city/main_screen/main_wnd.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/base_wnd.h"
#include "game/entry/channel/channel_util.h"
#include "game/entry/login/game_login.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_wnd.h"

constexpr int AskAgain = 5;  // seconds

static const std::vector<std::string>& logingameRes() {
    static const auto pictures =
        fromJson<std::vector<std::string>>(readFile(findAsset("config/loading.json")).value_or(""));
    return pictures;
}

namespace {
class tzLoadingWnd : public qnBaseWnd {
public:
    tzLoadingWnd() : qnBaseWnd("entry/loading", {.full = true, .retain = Retain::Lv3, .back = false, .outside = ""}) {
        picture("logo", logoPicture());
    }
    void beginLoad() {
        loaded_.clear();
        loadFinish = false;
        bar("bar", 0, 1);
    }
    // One picture a frame, so that the screen stays alive.
    void onFrameUpdate(float) override {
        auto& wanted = logingameRes();
        auto& done = part<Gauge>("bar");
        // The runner stays level with the end of the bar: at half of a bar 400 wide, it stands 200
        // to the right of its home.
        if (Node& runner = part("runner"); runner.home)
            runner.position.x = runner.home->x + done.shown() * done.size().width;
        if (loadFinish) {
            // The counter rises only in frames where a second has passed, because && stops before
            // it otherwise. askReady sets it back to 0, so the next request follows after five
            // such frames.
            if (g_GameStateMachine->isOneSecondPassed() && ++readySendTm == AskAgain) askReady();
        } else if (loaded_.size() < wanted.size()) {
            // The number of pictures already held is the index of the next one, so the order of
            // the list is kept.
            loaded_.push_back(findTexture(wanted[loaded_.size()]));
            bar("bar", double(loaded_.size()), double(wanted.size()));
        } else {
            // An empty list ends up here in the first frame.
            loadFinish = true;
            askReady();
        }
    }

private:
    void askReady() {
        readySendTm = 0;
        // The role must be created before it can be reported ready, so this request goes first. A
        // repeated ask leaves it out once the player's data is present.
        if (g_GameRole.State == ERoleState::Init && !g_GameData::present()) send(RS_Role_Create_Req{}, Quiet{});
        send(RS_Role_Ready_Req{}, Quiet{});
    }
    bool loadFinish = true;
    int readySendTm = 0;
    std::vector<TextureRef> loaded_;  // kept, so that no purge takes them before the main screen needs them
};
}
void showLoadingWnd() {
    openWnd<tzLoadingWnd>();
    findWnd<tzLoadingWnd>()->beginLoad();
}
WINDOW(tzLoadingWnd, [] { openWnd<tzLoadingWnd>(); })

ON_ACK(RS_Role_Create, [](auto& ack) { g_GameData::own.read(ack.GameData); }, Event_Update_RoleCreate)
ON_ACK(
    RS_Role_Ready,
    [](auto& ack) {
        // The data is taken from a repeated answer too; only the steps into the main screen are
        // limited to the first one, while the window is still showing.
        g_GameData::own.read(ack.GameData);
        auto* loading = findWnd<tzLoadingWnd>();
        if (!loading || !loading->isShow()) return;  // asked twice, answered twice
        loading->hide();
        g_Self::onAfterEnterGame();
        enterMain();
        qnGameCore::setConfigValue(CONFIG_KEY_GUID, g_Login->guid);
        qnChannelUtil::onEnterGame();
    },
    Event_Update_RoleReady)
