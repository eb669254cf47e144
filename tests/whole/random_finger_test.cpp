// Taps, drags, types and presses back at random, on the login screen, too. Meanwhile the connection is cut, answers
// come late, twice or never, days pass, and the phone is put aside. Nothing may crash or warn, no screen may trap the
// player, and no node may outlive the game. The test prints nodes and memory as it runs: they rise with each window
// that is kept, and fall at a new login. For a long run:
//
//     FINGER_MINUTES=10 FINGER_SEED=7 LOG=1 PRESET=sanitize ./test RandomFinger
//
// With an odd seed the server neither numbers its answers nor keeps sessions, as other servers may do.
// With FINGER_DRAWS=1 pictures are painted aside and each frame is drawn, as for players, though on a small screen.
// FINGER_JUMPS=20 also opens a random window's sample on the rich account, once in that many steps.
#include <malloc.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/openers.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "server/common/calendar.h"
#include "server/common/other_server.h"
#include "server/entry/guide.h"
#include "tests/game.h"

static int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

namespace {
struct NodeWatch {
    ~NodeWatch() { EXPECT_LE(Node::living, before) << "nodes have outlived the game"; }
    const int before = Node::living;
};

class RandomFinger : public testing::TestWithParam<Start> {
protected:
    RandomFinger() {
        seedRandom(seed);
        paintsAside = draws;
        g_rolesBeginPastTutorial = false;
        g_gameRoad = [this, road = g_gameRoad](Request request) {
            if (oneIn(40))
                game.server().faults.next(request.name.substr(0, request.name.rfind("_Req")), anyFault(),
                                          dice.between(1, oneIn(5) ? 20 : 4));
            sent.insert(request.name);
            road(std::move(request));
        };
        g_onLog = [this](std::string_view line) {
            SCOPED_TRACE(testing::PrintToString(trail));
            listen(line);
        };
        if (seed % 2) g_otherServer.numbersAnswers = g_otherServer.keepsSessions = false;
    }
    ~RandomFinger() override { g_onLog = listen; }

    bool oneIn(int n) { return dice.between(1, n) == 1; }
    Point anywhere() { return {float(dice.between(0, int(screen.width))), float(dice.between(0, int(screen.height)))}; }
    Fault::Kind anyFault() {
        using enum Fault::Kind;
        return std::array{Late, Late, Late, Twice, Drop, Lose}[dice.between(0, 5)];
    }
    void note(const std::string& deed) {
        trail.push_back(game.top() + ": " + deed);
        if (trail.size() > 8) trail.pop_front();
    }

    void step() {
        const bool isOutside = g_GameStateMachine->getCurrStateId() != GameState_Main;
        if (isOutside && !g_WsMsgHandler->waiting() && oneIn(20)) {
            note("enter");
            return game.client.enterAsGuest();
        }
        ++visits[game.top()];
        const bool isFree = Windows::shown("tzMainWnd") && !Windows::isGuiding();
        if (jumps && GetParam() == Start::InGame && isFree && oneIn(jumps)) jump();
        if (oneIn(400)) {
            note("line cut");
            game.server().away(dice.between(1, 8));
        }
        if (oneIn(600)) {
            note("a day passes");
            game.clock.advance(double(dice.between(Hour, Day)));
        }
        if (oneIn(600)) {
            note("midnight is near");
            game.clock.advance(double(today().end - serverTime() - 2));
        }
        if (oneIn(200)) layAside();
        if (stage().focused() && oneIn(2)) {
            note("types");
            stage().textInput(anyText());
        }
        if (game.top() == "tzExitGameWnd" || oneIn(12)) {
            note("back");
            game.back();
        } else if (oneIn(15)) drag();
        else if (oneIn(15)) tapWithTwoFingers();
        else if (oneIn(8) || !tapControl()) {
            note("tap");
            game.tap(anywhere());
        }
        if (!oneIn(6)) game.run(g_isFighting() ? 1.5 : 0.35);  // otherwise the next touch follows at once
    }

    void layAside() {
        note("phone laid aside");
        if (oneIn(3)) stage().touchDown(0, anywhere());
        g_GameStateMachine->appDidEnterBackground();
        game.clock.advance(dice.between(1, oneIn(3) ? int(12 * Hour) : int(Minute)));
        g_GameStateMachine->appWillEnterForeground();
    }

    std::string anyText() {
        static const std::vector<std::string> texts{
            "Aurelia", "7", "-1", "999999999999", "剑 ⚔️ Größe", "%s {a|b} <b>", std::string(300, 'W')};
        return texts[dice.between(0, int(texts.size()) - 1)];
    }

    void jump() {
        auto& sample = windowSamples()[dice.between(0, int(windowSamples().size()) - 1)];
        note("to " + sample.name);
        game.closeWindows();
        try {
            sample.open();
        } catch (const std::out_of_range&) {  // the player has spent what it would show
        }
        game.run(0.5);
    }

    void drag() {
        note("drag");
        stage().touchDown(0, anywhere());
        Point end = anywhere();
        game.run(oneIn(3) ? 0.8 : 0.05);
        stage().touchMove(0, end);
        game.run(0.05);
        stage().touchUp(0, end);
    }

    void tapWithTwoFingers() {
        auto controls = controlsInSight();
        if (controls.empty()) return;
        std::array<std::pair<std::string, Point>, 2> pressed;
        for (auto& one : pressed) one = controls[dice.between(0, int(controls.size()) - 1)];
        note(pressed[0].first + " and " + pressed[1].first);
        for (int finger : {0, 1}) stage().touchDown(finger, pressed[finger].second);
        game.run(0.05);
        for (int finger : {0, 1}) stage().touchUp(finger, pressed[finger].second);
    }

    // Of a few random controls, taps the one tapped least, so that it gets everywhere in time.
    bool tapControl() {
        auto controls = controlsInSight();
        if (controls.empty()) return false;
        auto any = [&] { return &controls[dice.between(0, int(controls.size()) - 1)]; };
        auto chosen = any();
        for (int more = 0; more < 3; ++more)
            if (auto other = any(); taps[other->first] < taps[chosen->first]) chosen = other;
        ++taps[chosen->first];
        note(chosen->first);
        game.tap(chosen->second);
        return true;
    }
    std::vector<std::pair<std::string, Point>> controlsInSight() {
        std::vector<std::pair<std::string, Point>> controls;
        if (Windows::top()) collect(Windows::top()->root(), "", controls);
        return controls;
    }
    void collect(Node& node, const std::string& path, std::vector<std::pair<std::string, Point>>& controls) {
        if (!node.visible || !node.touchable) return;
        std::string name = node.id.empty() ? path : path + "." + node.id;
        Point middle = node.screenRect().center();
        if ((dynamic_cast<Control*>(&node) || node.id == "finger") && screen.contains(middle))
            controls.emplace_back(name, middle);
        for (Node* child : node.children()) collect(*child, name, controls);
    }

    // False if the same window stayed on top whatever was tried.
    bool play(int steps) {
        constexpr int Patience = 500;
        for (; steps > 0 && !testing::Test::HasFatalFailure(); --steps) {
            std::string before = game.top();
            step();
            stays = game.top() == before && before != "tzMainWnd" ? stays + 1 : 0;
            if (stays > Patience) return false;
        }
        return true;
    }

    void tellWhereItWas() const {
        for (auto& [name, open] : windowSamples())
            if (!visits.contains(name) && name.find("__") == name.npos) std::cout << "never opened: " << name << "\n";
        std::cout << visits.size() << " windows, " << taps.size() << " controls, " << sent.size()
                  << " kinds of request\n";
    }

    const int seed = setting("FINGER_SEED", 1), jumps = setting("FINGER_JUMPS", 0);
    RandomStream dice{std::uint64_t(seed)};
    NodeWatch nodeWatch;
    const bool draws = setting("FINGER_DRAWS", 0) != 0;
    const Rect screen = draws ? Rect{0, 0, 180, 370} : Rect{0, 0, 720, 1480};
    Game game{{.start = GetParam(), .width = int(screen.width), .height = int(screen.height)}};
    const std::function<void(std::string_view)> listen = g_onLog;
    std::deque<std::string> trail;
    std::map<std::string, int> taps, visits;
    std::set<std::string> sent;
    int stays = 0;
};
}

TEST_P(RandomFinger, BreaksNothing) {
    constexpr int Round = 500;  // steps
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(setting("FINGER_MINUTES", 0));
    do {
        ASSERT_TRUE(play(Round)) << "no way out: " << testing::PrintToString(trail);
        auto memory = mallinfo2();
        std::cout << "nodes " << Node::living << ", MB " << (memory.uordblks + memory.hblkhd) / 1'000'000 << std::endl;
    } while (std::chrono::steady_clock::now() < end);
    if (setting("FINGER_MINUTES", 0)) tellWhereItWas();
}
INSTANTIATE_TEST_SUITE_P(Accounts, RandomFinger, testing::Values(Start::Login, Start::InGame),
                         [](auto& info) { return info.param == Start::InGame ? "rich" : "new"; });
