/*
 * Builds the game's global services around one screen, runs them frame by frame and takes them
 * down again. The constructor prepares folders, scale, language and tables, then the managers and
 * handlers, and enters a game state last. After that the caller repeats frame, draw and
 * waitForNextFrame. In frame, input goes to the stage first, then the state machine updates, whose
 * managers poll the network and drive messages, music and sound, and finally the scene moves on by
 * the time passed.
 */
#include "app/client.h"

#include <thread>

#include "app/heap.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/draw/pictures.h"
#include "engine/net/net.h"
#include "engine/phone/device.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/stage.h"
#include "game/city/main_screen/main_state.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/metrics.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/foundation/web.h"
#include "game/common/tables/data_config.h"
#include "game/common/text/language.h"
#include "game/common/window/music_state.h"
#include "game/common/window/scene.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/error_dialog.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_state.h"
#include "game/entry/login/login_wnd.h"
#include "game/social/chat/broadcast.h"
#include "protocol/numbers.h"

// After a night in the background the scene carries on where it stopped; whatever follows the calendar asks the clock.
constexpr float LongestStep = 0.25f;

// Assets downloaded after the installation take precedence over those that came with it.
static void initDemandAssetSearchPath() {
    // Initialized once per process, so a second client still starts from the packaged folders and
    // not from the combined list that the first one set below.
    static const std::vector<std::string> packaged = setAssetFolders({});
    std::string downloaded = userPath("demandasset/res/");
    std::vector<std::string> folders{downloaded};
    for (auto part : {"ui", "script", "scene", "config", "audio", "animation", "effect"})
        if (std::filesystem::is_directory(downloaded + part)) folders.push_back(downloaded + part);
    folders.insert(folders.end(), packaged.begin(), packaged.end());
    setAssetFolders(std::move(folders));
}

Client::Client(const ClientOptions& options) : screen_(options.screen) {
    g_exitAsked = false;  // by an earlier client: a phone may keep the process for the next start
    initDemandAssetSearchPath();
    readMessageNumbers();
    paintsAside = options.paintsAside;
    g_Layout.init(screen_.size().width, screen_.size().height);
    setPixelScale(g_Layout.scale);
    layoutText = getLayoutTable;
    initLanguageConfig(getPhoneLanguage());
    if (!options.language.empty() && !useLanguage(options.language))
        warning("there is no language %s", options.language);

    preparePicture(logoPicture());  // paints the first picture while the tables are read
    createDataConfig();

    clickBackSDK = Windows::clickBack;
    updateGlobalTime();
    // Gives the first frame a starting point; measured from zero, its step would be the clock's
    // whole reading, cut to LongestStep.
    last_ = getGlobalTime();
    g_GameStateMachine = std::make_unique<qnGameStateMachine>();
    g_Audio = std::make_unique<qnAudioSystem>();
    g_MusicState = std::make_unique<qnMusicState>();
    // The managers capture no service but look it up through its global at each call. That is why
    // they can be added before the message handlers exist, as long as no update runs before the
    // constructor has made them.
    g_GameStateMachine->addManager([](float) { netPoll(); });
    g_GameStateMachine->addManager([](float) { g_HttpMsgHandler->update(); });
    g_GameStateMachine->addManager([](float) { g_WsMsgHandler->update(); });
    // This global is an object that outlives a client, so it is reset for a second one in the same
    // process.
    g_Broadcast = {};
    g_GameStateMachine->addManager([](float) { g_Broadcast.update(); });
    g_GameStateMachine->addManager([](float dt) { g_MusicState->update(dt); });
    g_GameStateMachine->addManager([](float dt) { g_Audio->update(dt); });
    g_GameStateMachine->addManager([](float) {
        if (g_GameStateMachine->isOneSecondPassed()) {
            restPictures();
            if (paintsAside) giveGapsBack();
        }
        updateMemory();
    });

    useLoginOf(options.keepsLoginAs.value_or(options.server));
    g_Login = std::make_unique<qnLogin>();
    g_HttpMsgHandler = createHttpMsgHandler();
    g_WsMsgHandler = createWsMsgHandler();
    // A configured value wins over the one derived from the server option; an empty one counts as
    // not configured.
    auto set = [](const char* name, const std::string& otherwise) {
        std::string own = qnGameCore::getConfigValue(name);
        return own.empty() ? otherwise : own;
    };
    g_site = set("site", options.server);
    g_apiServer_url = set("g_apiServer_url", options.server + "/api?");
    g_accountServer_url = options.server + "/account/";
    g_GameStateMachine->RegisterState(GameState_Logo, std::make_unique<qnLogoState>());
    g_GameStateMachine->RegisterState(GameState_Login, std::make_unique<qnLoginState>());
    g_GameStateMachine->RegisterState(GameState_Main, std::make_unique<qnMainState>());
    if (!options.idle)
        g_GameStateMachine->SetState(qnGameCore::isAutopatchEnabled() ? GameState_Login : GameState_Logo);
}

Client::~Client() {
    paintsAside = false;
    g_GameStateMachine->free();
    stage().replace(nullptr);
    stage().tick(0);  // destroys what is left while everything it uses still exists
    // From here on the state machine must not be updated any more: its managers reach music, sound
    // and messages through the globals that are now emptied one by one.
    g_MusicState.reset();
    g_Audio.reset();
    g_GameStateMachine.reset();
    g_WsMsgHandler.reset();
    g_HttpMsgHandler.reset();
    g_Login.reset();
    // Comes last, so that settings changed during the teardown above are covered too.
    qnGameCore::saveConfig(true);
}

void Client::takeInput(const Input& input) {
    switch (input.kind) {
        case Input::Down: return stage().touchDown(input.finger, input.position);
        case Input::Move: return stage().touchMove(input.finger, input.position);
        case Input::Up: return stage().touchUp(input.finger, input.position);
        case Input::Cancel: return stage().cancelTouches();
        case Input::Wheel: return stage().wheel(input.position, input.wheel);
        case Input::Text: return stage().textInput(input.text);
        case Input::Editing: return stage().textEditing(input.text);
        case Input::Key: stage().key(input.text); return;
        case Input::Back: return setStringValueByKey("click_back", "1");
        case Input::Background: return g_GameStateMachine->appDidEnterBackground();
        case Input::Foreground: return g_GameStateMachine->appWillEnterForeground();
        case Input::LowMemory: return testUnusedMem();
        case Input::Resize:
            // Repeats the constructor's steps in the same order, as the pixel scale is read from
            // the layout just computed. Only a GameScene is then told to follow.
            g_Layout.init(screen_.size().width, screen_.size().height);
            setPixelScale(g_Layout.scale);
            if (auto* scene = dynamic_cast<GameScene*>(stage().scene())) scene->resize();
            return;
        case Input::Quit: open_ = false; return;
    }
}

// Turns exceptions into warnings, so that the game goes on.
static void attempt(const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& fault) {
        showScriptError(fault.what());
    }
}

bool Client::frame() {
    // Each input has its own attempt, so one that throws doesn't take the rest of the frame's
    // input with it.
    for (const Input& input : screen_.input()) attempt([&] { takeInput(input); });
    // Update and tick share one attempt: if the update throws, the scene skips this frame. As
    // last_ moves on regardless, the skipped time isn't made up later.
    attempt([this] {
        g_GameStateMachine->update();
        // A step of 0.016 s passes unchanged, while a pause of eight hours counts as 0.25 s.
        stage().tick(std::min(float(getGlobalTime() - last_), LongestStep));
    });
    last_ = getGlobalTime();
    TextTarget* typing = stage().focused();
    // The screen is told on every frame whether and where text is being entered; a count of 0 with
    // an empty rectangle means nowhere. If it answers false, the stage's focus is dropped too.
    const bool goesOn = typing ? screen_.typing(stage().focusCount(), typing->screenRect()) : screen_.typing(0, {});
    if (!goesOn) stage().focus(nullptr);
    qnGameCore::saveConfig(g_GameStateMachine->backgroundState);  // where the phone may end the client unasked
    return open_ && !g_exitAsked;
}

void Client::draw() {
    screen_.begin();
    stage().draw(screen_);
    screen_.end();
}

void Client::waitForNextFrame() {
    auto now = std::chrono::steady_clock::now();
    auto interval = std::chrono::duration_cast<std::chrono::steady_clock::duration>(
        std::chrono::duration<float>(stage().frameInterval));
    // Counting from the last due time, not from now, keeps small delays from adding up. A frame
    // that is too late starts a new count instead of hurrying the next ones: with an interval of
    // 16 ms, a last due time of 100 and now at 130, 116 has passed, so it goes on at once and the
    // next is due at 146.
    next_ = std::max(next_ + interval, now);
    std::this_thread::sleep_until(next_);
}
