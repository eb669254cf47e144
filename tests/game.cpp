/*
 * Runs a client together with its server inside a test, on a clock that moves only when the test
 * says so. The constructor prepares folder and channel before the client is built, then goes as
 * far into the game as the options ask; the destructor takes the global state back. Time passes
 * through run, frame by frame, and until, tap and enter are built on it. Windows and their parts
 * are found by name, as "window.part".
 */
#include "tests/game.h"

#include "engine/base/settings.h"
#include "engine/net/net.h"
#include "engine/phone/desktop.h"
#include "engine/scene/button.h"
#include "engine/scene/edit_box.h"
#include "engine/scene/layout/check.h"
#include "engine/scene/stage.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/news.h"
#include "game/common/window/openers.h"
#include "game/common/window/scene.h"
#include "game/entry/connection/http_msg_handler.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "game/entry/login/login.h"
#include "server/common/other_server.h"
#include "server/entry/guide.h"
#include "tests/strict_server.h"

// Continues what was played in `from`, at the time when it was last saved.
static void goOnIn(const std::string& from, TestClock& clock) {
    namespace fs = std::filesystem;
    const std::string here = userFolder();
    fs::create_directories(here);
    fs::copy(from, here, fs::copy_options::recursive);
    auto saved = std::chrono::file_clock::to_sys(fs::last_write_time(from + "/server/world.db"));
    // The clock moves by the difference: if it shows 400 and the world was saved at 1000, it
    // advances by 600.
    clock.advance(std::chrono::duration<double>(saved.time_since_epoch()).count() - os_timenow());
}

// This runs while `client` is being initialised, so the clock it uses must be declared before the
// client in Game.
static ClientOptions prepare(const GameOptions& options, TestClock& clock) {
    // The folder is changed first, so that remove_all below empties only the test's own "game"
    // folder. Copying a saved game has to come after the emptying.
    setUserFolder(userFolder() + "game");
    if (!options.sameDevice) std::filesystem::remove_all(userFolder());
    if (!options.folder.empty()) goOnIn(options.folder, clock);
    playChannel(options.channel);
    return {.screen = {.width = options.width, .height = options.height, .offscreen = true},
            .language = options.language,
            .idle = options.start == Start::Empty};
}

static std::pair<std::string, std::string> lastGuest;  // the player's id and ticket

Game::Game(GameOptions options) : client(prepare(options, clock)) {
    // Set before anything enters, because the role is made during the first login.
    server().gate.richRoles = options.start == Start::InGame;
    forgetLastTap();             // each test's clock starts at the same time, so the last test's tap might seem recent
    g_Audio->setMusicVolume(0);  // making sounds would take up to a third of the tests' time
    g_Audio->setEffectVolume(0);
    g_rolesBeginPastTutorial = true;  // tests of the tutorial turn this off before entering
    g_otherServer = strictServer();
    // The guest must be known before enter() below, or a new player would be made on the same
    // device.
    if (options.start == Start::InGame && options.sameDevice) std::tie(g_Login->guid, g_Login->ticket) = lastGuest;
    if (!options.folder.empty()) enterAgain();
    else if (options.start == Start::InGame) enter();
    else if (options.start == Start::Login)
        until([] { return g_GameStateMachine->getCurrStateId() == GameState_Login; });
    // Without a login nobody else sets up the player's handlers and a scene for windows, so it is
    // done here.
    if (options.start == Start::Empty) {
        g_Self::create();
        g_GameStateMachine->addManager(g_Self::update);
        auto scene = std::make_unique<GameScene>("test");
        auto& field = Windows::layer()->add<Sprite>("backdrop/field_day");  // the usual background of windows
        field.position = {360, Windows::layer()->size().height / 2};
        stage().replace(std::move(scene));
    }
    run(0.1);
}

Game::~Game() {
    g_rolesBeginPastTutorial = false;
    // Noted before the teardown, for a next game with sameDevice.
    lastGuest = {g_Login->guid, g_Login->ticket};
    stage().replace(nullptr);
    stage().tick(0);
    playChannel("");  // as if the phone was switched off
    if (g_GameStateMachine->getCurrStateId() != GameState_Main) {
        g_Self::free();  // made here
        g_GameData::own.clear();
    }
    setUserFolder(home_);
}

// Answers take real time, while the test clock stands still.
void Game::settle() {
    // While the server holds answers back, waiting for them would be in vain, so the network gets
    // just one short look.
    if (server().holdsBack()) return netPoll(0.0005);
    // At most 100 looks of 0.01 seconds, so a lost answer costs about one real second per frame.
    for (int tries = 0; tries < 100 && (g_WsMsgHandler->waiting() || g_HttpMsgHandler->waiting()); ++tries)
        netPoll(0.01);
}

// In no test may a text be too long for its place, even at its smallest size. Texts that are cut in only one check
// belong to windows that are still being laid out.
static void lookForCutTexts() {
    constexpr int FramesBetween = 30;
    static int frames = 0;
    static std::vector<std::string> before;
    // Checks every 30th frame, about once per second of the game. The counter is static and runs
    // on from test to test.
    if (++frames % FramesBetween || !Windows::top()) return;
    auto cut = layoutProblems(Windows::top()->root());
    std::erase_if(cut, [](auto& problem) { return !problem.ends_with(" is cut"); });
    for (auto& problem : cut) {
        problem = Windows::top()->winName() + ": " + problem;  // windows share parts
        // A text that is cut at frame 30 is only remembered; if it is still cut at frame 60, the
        // test fails.
        if (std::ranges::count(before, problem)) ADD_FAILURE() << problem;
    }
    before = std::move(cut);
}

void Game::run(double seconds) {
    constexpr double Frame = 1 / 30.;
    // Rounds up to whole frames, and to at least one: 0.05 seconds are 1.5 frames and become 2,
    // while run(0) gives exactly one.
    for (int frames = std::max(int(std::ceil(seconds / Frame)), 1); frames-- > 0;) {
        // Answers are fetched before the clock moves, so the frame already sees them and their
        // real delay costs no test time.
        settle();
        clock.advance(Frame);
        client.frame();
        if (paintsAside) client.draw();  // only frames tell what to paint
        lookForCutTexts();
    }
}

bool Game::until(const std::function<bool()>& is, double seconds) {
    // The condition is asked first, so one that already holds costs no frame. The limit counts
    // seconds of the test clock, not real ones.
    for (double end = os_timenow() + seconds; !is(); run(0))
        if (os_timenow() > end) return false;
    return true;
}

static bool inGame() { return g_GameStateMachine->getCurrStateId() == GameState_Main && g_GameData::present(); }

void Game::enter() {
    client.enterAsGuest();
    EXPECT_TRUE(until(inGame));
}

void Game::enterAgain() {
    EXPECT_TRUE(until([] { return !g_Login->guid.empty(); })) << "its player had logged out";
    run(1);
    tap("qnLoginWnd.enter");
    EXPECT_TRUE(until(inGame));
}

// This is the server's record of the player. Changes to it reach the client only through messages.
Player& Game::player() { return server().worlds[g_Login->lastServerId].ofAccount(g_Login->guid); }

// Without a dot the part is sought in the top window: npos + 1 wraps to 0, so substr returns the
// whole id. A missing part fails the test but still yields an empty node, so that the caller can
// go on.
Node& Game::part(std::string_view id) {
    static Node none;
    auto dot = id.find('.');
    qnBaseWnd* wnd = dot == id.npos ? Windows::top() : Windows::find(id.substr(0, dot));
    Node* found = wnd ? wnd->root().find(id.substr(dot + 1)) : nullptr;
    EXPECT_TRUE(found) << (wnd ? wnd->winName() : "no window") << " has no part " << id;
    return found ? *found : none;
}

bool Game::shown(std::string_view id) { return part(id).shown(); }
std::string Game::top() { return Windows::top() ? Windows::top()->winName() : ""; }

std::string Game::notice() {
    // A few frames first, so that a notice caused by the last step is there to be found.
    run(0.1);
    for (Node* node : Windows::layer()->children())
        if (node->find("toast")) return node->findAs<Label>("text")->text();
    return "";
}

std::string Game::text(std::string_view id) {
    Node& node = part(id);
    if (auto* label = dynamic_cast<Label*>(&node)) return label->text();
    if (auto* button = dynamic_cast<Button*>(&node)) return button->title();
    if (auto* edit = dynamic_cast<EditBox*>(&node)) return edit->text();
    return "";
}

// The finger stays down for two frames and is followed by two more, so the game sees press and
// release apart.
void Game::tap(Point screen) {
    stage().touchDown(0, screen);
    run(0.05);
    stage().touchUp(0, screen);
    run(0.05);
}
void Game::tap(std::string_view id) {
    // Otherwise a tap soon after another might be ignored as a repeated one.
    forgetLastTap();
    tap(part(id).screenRect().center());
}

void Game::type(std::string_view id, std::string_view text) {
    auto* edit = dynamic_cast<EditBox*>(&part(id));
    ASSERT_TRUE(edit) << id;
    tap(id);
    edit->setText(text);
    fire(edit->onChange);
    stage().focus(nullptr);
}

void Game::closeWindows(std::string_view but) {
    // A running battle is ended before its windows are hidden.
    if (g_isFighting()) g_CombatSystem->finish();
    Windows::hideAll(Windows::find(but));
    forgetNews();
}

void Game::shot(const std::string& name) {
    const char* folder = std::getenv("SHOTS");
    // Pictures are made only when SHOTS names a folder, so ordinary runs don't pay for them.
    if (!folder) return;
    std::filesystem::create_directories(folder);
    client.screen().begin();
    stage().draw(client.screen());
    EXPECT_TRUE(client.screen().save(std::string(folder) + "/" + name + ".png"));
    client.screen().end();
}
