/*
 * Preloads pictures and sounds, and covers the wait for the player's data. showLoadingWnd opens
 * the window and calls beginLoad, which asks for the data or, for a role in the Init state, starts
 * the story guide. The frame update repeats a request that stays unanswered. The RS_Role_Ready
 * handler at the end stores the data, and its first run during a load closes the window and enters
 * the main screen.
 */
#include "game/city/main_screen/loading_wnd.h"

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/draw/pictures.h"
#include "engine/scene/layout/reader.h"
#include "engine/scene/progress.h"
#include "engine/sound/sound.h"
#include "game/city/main_screen/main_wnd.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/function_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/entry/channel/channel_util.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/game_login.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_state.h"
#include "game/entry/login/login_wnd.h"
#include "game/entry/tutorial/guide.h"
#include "game/social/chat/broadcast.h"

constexpr int AskAgain = 5;  // seconds

namespace {
struct Preloads {
    std::vector<std::string> image, audio;
    FIELDS(Preloads, image, audio)
};
}

// Parsed at the first call and kept, so later calls return the same lists.
static const Preloads& logingameRes() {
    static const auto lists = fromJson<Preloads>(readAsset("config/loading.json").value_or(""));
    return lists;
}

static void preloadPicture(std::string_view name) {
    static std::set<TextureRef> kept;  // keeps purges from dropping them before the main screen needs them
    kept.insert(preparePicture(name));
}

// Finds only pictures named in the layout itself. Those that code sets at runtime have to come
// from the tables or the list that preloadGame goes through.
static void preloadPicturesOf(const ElementRef& element) {
    if (!element) return;
    for (auto& [attribute, value] : element->sets)
        if ((attribute->name == "picture" || attribute->name == "icon") && !value.empty()) preloadPicture(value);
    for (auto& child : element->children) preloadPicturesOf(child);
}

void preloadGame() {
    for (auto& picture : logingameRes().image) preloadPicture(picture);
    for (auto& building : qnMainMapTable) preloadPicture(format("city/building_%d", building.id));
    for (auto& ornament : qnMainCityTable) preloadPicture(ornament.icon);
    for (auto layout : {"city/loading", "city/main"}) preloadPicturesOf(layoutElement(layout));
    for (auto& sound : logingameRes().audio) preloadSound(sound);
}

namespace {
class tzLoadingWnd : public qnBaseWnd {
public:
    tzLoadingWnd()
        : qnBaseWnd("city/loading",
                    {.full = true, .retain = Retain::Lv3, .back = false, .outside = "", .holdsNews = true}) {
        picture("logo", logoPicture());
        // NoAnswer is left to onFrameUpdate, which asks again. Other errors end the attempt at the
        // login.
        Panel::onEvent(Event_Failed<RS_Role_Ready_Req>, [](auto&, int code) {
            if (code != NoAnswer) backToLogin(getErrorCodeMap(code));
        });
    }
    void beginLoad() {
        loadFinish = false;
        part<Gauge>("bar").setValue(0, 0);
        // The target is full from the start, so the bar doesn't measure how much data has arrived.
        part<Gauge>("bar").setValue(1);
        if (g_GameRole.State != ERoleState::Init) return askReady();
        g_Guide->execGuide(GUIDE_STEP_STORY);  // creates the role, and finally asks for its data
        // loadFinish stays false behind the hidden window, so the answer to the guide's request
        // still counts as the first one.
        hide();
    }
    void endLoad() {
        loadFinish = true;
        hide();
    }
    bool isLoading() const { return !loadFinish; }

    void onShow() override { g_Broadcast.pause(); }
    void onHide() override { g_Broadcast.resume(); }
    void onFrameUpdate(float) override {
        auto& done = part<Gauge>("bar");
        // Runs from its home to the bar's end: home 20, width 600 and a bar half full give 310.
        if (Node& runner = part("runner"); runner.home)
            runner.position.x = std::lerp(runner.home->x, done.size().width, done.shown());
        // A slow line needs longer for all the data. Asked again, it would bring everything twice.
        if (isLoading() && g_GameStateMachine->isOneSecondPassed() && ++readySendTm >= AskAgain &&
            !g_WsMsgHandler->receiving())
            askReady();
    }

private:
    void askReady() {
        // The count starts over with each request: the first four one-second ticks do nothing, and
        // the fifth asks again unless data is coming in.
        readySendTm = 0;
        send(RS_Role_Ready_Req{}, Quiet{});
    }
    // True before beginLoad, so a window opened without it neither repeats requests nor acts on an
    // answer.
    bool loadFinish = true;
    int readySendTm = 0;
};
}
void showLoadingWnd() {
    openWnd<tzLoadingWnd>();
    findWnd<tzLoadingWnd>()->beginLoad();
}
WINDOW(tzLoadingWnd, [] { openWnd<tzLoadingWnd>(); })

ON_ACK(RS_Role_Create, [](auto& ack) { g_GameData::own.read(ack.GameData); })
ON_ACK(
    RS_Role_Ready,
    [](auto& ack) {
        g_GameData::own.read(ack.GameData);
        auto* loading = findWnd<tzLoadingWnd>();
        if (!loading || !loading->isLoading()) return;  // the second answer to a repeated request
        // Comes first, so that a further answer stops at the test above. enterMain has to wait for
        // the data, since it reads the level and the chargeback.
        loading->endLoad();
        g_Self::onAfterEnterGame();
        enterMain();
        qnGameCore::setConfigValue(CONFIG_KEY_GUID, g_Login->guid);
        qnChannelUtil::onEnterGame();
    },
    Event_Update_RoleReady)
