// Every request that changes what a player has, taken into a tunnel: the connection breaks just before the server hears
// it, or just before the answer comes back, for 5, 20 or 60 seconds. The server must have served it exactly once, the
// client must end up with the server's data, and the player must be told the same as without the tunnel.
//
// The requests come from the server's rules: for each, the test looks for one that the rich player may make right now,
// so new rules are covered, too. TUNNELS=8 takes each request into all eight tunnels instead of one,
// SEED=1 looks for others.
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/net/net.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/message.h"
#include "game/common/window/openers.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "server/common/battles.h"
#include "server/common/other_server.h"
#include "tests/patient_game.h"
#include "tests/server/any_request.h"
#include "tests/server/battle_result.h"
#include "tests/strict_server.h"

namespace {
struct Tunnel {
    Fault::Kind breaks;  // Drop: before the server hears the request; Lose: before its answer comes back
    double seconds;
    bool leaves = false;  // the player goes elsewhere once told to try again
};
constexpr std::array Tunnels{Tunnel{Fault::Lose, 20},       Tunnel{Fault::Drop, 20}, Tunnel{Fault::Lose, 60, true},
                             Tunnel{Fault::Drop, 60, true}, Tunnel{Fault::Lose, 5},  Tunnel{Fault::Lose, 60},
                             Tunnel{Fault::Drop, 5},        Tunnel{Fault::Drop, 60}};

struct tzElsewhereWnd : qnBaseWnd {
    tzElsewhereWnd() : qnBaseWnd("") {}
};

using Told = std::set<std::string>;  // the windows that have opened

bool isResult(const ServerRule& rule) {
    return std::ranges::count(rule.request().fields, "BattleResult", &RecordType::Field::name) > 0;
}

std::string answerTo(const std::string& request) { return request.substr(0, request.rfind('_')) + "_Ack"; }

class TunnelGame : public PatientGame {
public:
    TunnelGame() : PatientGame({.start = Start::InGame}) {
        learn("", fromJson<Json>(player().data.write()));
        g_otherServer.trim = [](Player& player, Message& message) {
            strictServer().trim(player, message);
            if (message.name == awaited) answers.push_back(message);
        };
        shown_.on(Event_Wnd_Shown, [this](qnBaseWnd* wnd) {
            if (!g_isFighting() || wnd->winName() == "qnCombatWnd") told_.insert(wnd->winName());
        });
    }

    // One that the server would accept now, and that would change something.
    std::optional<Request> find(int id, const ServerRule& rule) {
        const int Tries = isResult(rule) ? 1 : 300;
        for (int tries = 0; tries < Tries;) {
            auto request = fromJson<Json>(anyRequest(rule.request, [&](auto& field) { return likely(field); }));
            if (isResult(rule))
                request.set("BattleResult", fromJson<Json>(toJson(resultOf(openBattleOf(player()), 3))));
            auto changes = tryOut(rule, request);
            if (changes > 0) return Request{id, rule.request().name, toJson(request)};
            tries += changes ? 1 : Tries / 10;  // a rule that changes nothing may only tell
        }
        return {};
    }

    bool accepts(const ServerRule& rule, const Request& request) {
        return tryOut(rule, fromJson<Json>(request.text)) > 0;
    }

    // Many requests can be made only once, such as taking an award.
    void putBack(const std::map<std::string, std::string>& before) {
        player().data = {};
        player().data.load(before);
        g_GameData::own.read(fromJson<Json>(player().data.write()));
    }

    void expectNothingLost(const Request& request, const Tunnel& tunnel) {
        SCOPED_TRACE(format("%s %s, %d, %g s", request.name, request.text, int(tunnel.breaks), tunnel.seconds));
        closeWindows();
        run(0.1);
        const auto before = fromJson<Json>(g_GameData::own.write());
        awaited = answerTo(request.name);
        answers.clear();
        told_.clear();

        server().faults.next(request.name.substr(0, request.name.rfind('_')), tunnel.breaks);
        sendRequest(request);
        run(0.1);
        server().away(tunnel.seconds);
        if (tunnel.leaves) {
            pass(NET_TIMEOUT + 1, 1);  // now the player is told to try again
            openWnd<tzElsewhereWnd>();
            told_.clear();
        }
        pass(tunnel.seconds, 1);
        Told told = listen();
        ASSERT_EQ(answers.size(), 1u) << "served exactly once";
        expectServersData();

        const auto answer = fromJson<Json>(answers[0].text);
        if (tunnel.leaves) {
            EXPECT_TRUE(!told.empty() || !answer["AwardList"].size()) << "nobody tells what has come of it";
            if (!answer["BattleInfo"].size()) return;
            sendRequest(request);  // the battle waits until they ask for it again
            told = listen();
        }
        auto replay = [&] {  // tells the usual, less what is only shown once
            g_GameData::own.read(before);
            handleAnswer(MSG_ID(awaited), answer, &request);
            return listen();
        };
        Told usual = replay();
        // The first may have met other news, such as a finished building.
        if (!std::ranges::includes(told, usual)) usual = replay();
        EXPECT_TRUE(std::ranges::includes(told, usual))
            << testing::PrintToString(told) << " instead of " << testing::PrintToString(usual);
        g_GameData::own.read(fromJson<Json>(player().data.write()));
    }

private:
    void learn(const std::string& field, const Json& value) {
        if (value.isMap())
            for (auto& key : value.keys()) learn(key, value[key]);
        else if (value.isList())
            for (auto& item : value) learn(field, item);
        else known_[field].insert(toJson(value));
    }
    std::string likely(const std::string& field) {
        auto& values = known_[field];
        if (values.empty() || random(0, 2) == 0) return anyOf(LikelyValues);
        return *std::next(values.begin(), random(0, int(values.size()) - 1));
    }

    // How many records it would change; -1: it would be refused, or answered in another way each time.
    int tryOut(const ServerRule& rule, const Json& request) {
        int changes = -1;
        player().world().transact([&] {
            const Message answer = rule.run(player(), request);
            std::vector<Store::Row> rows;
            player().data.listChanges("", rows);
            if (answer.name == answerTo(rule.request().name)) changes = int(rows.size());
            refuse(EErrorCode::ParamError);
        });
        return changes;
    }

    void pass(double seconds, double frame = 0.4) {
        for (double end = os_timenow() + seconds; os_timenow() < end; client.frame()) {
            netPoll(0.0005);
            clock.advance(frame);
        }
    }

    // Waits, then closes whatever has opened, until nothing more does.
    Told listen() {
        pass(6);
        for (int quiet = 0; quiet < 3; ++quiet) {
            pass(0.4);
            if (top() == "tzMainWnd" || !Windows::top()) continue;
            quiet = 0;
            if (Windows::top()->isRunning()) continue;
            if (g_isFighting()) closeWindows();
            else Windows::top()->hide();
        }
        return std::exchange(told_, {});
    }

    static std::multiset<std::string> thingsIn(const auto& read) {
        std::multiset<std::string> things;
        for (auto* stacks :
             {&g_GameData::MoneyList, &g_GameData::ItemList, &g_GameData::PropsList, &g_GameData::GemList})
            for (auto& stack : read(*stacks))
                things.insert(format("%s: %d of %d", stacks->name(), stack.Count, stack.Id));
        for (auto& hero : read(g_GameData::HeroList))
            things.insert(format("hero %d of level %d", hero->HeroBaseInfo.TemplateId, hero->HeroBaseInfo.Level));
        for (auto& piece : read(g_GameData::EquipList)) things.insert("piece " + piece->EquipId);
        return things;
    }
    void expectServersData() {
        auto own = [] { return thingsIn([](auto& section) -> auto& { return *section; }); };
        auto servers = [this] { return thingsIn([this](auto& section) -> auto& { return player().read(section); }); };
        for (int seconds = 0; seconds < 5 && own() != servers(); ++seconds) pass(1);  // a push may be under way
        EXPECT_EQ(own(), servers());
    }

    static inline std::string awaited;
    static inline std::vector<Message> answers;
    std::map<std::string, std::set<std::string>> known_;  // ids and other values in the player's data, by field
    Told told_;
    Listeners shown_;
};
}

static int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

constexpr int Parts = 8;  // which the test run can spread over several cores
namespace {
class InATunnel : public testing::TestWithParam<int> {};
}

TEST_P(InATunnel, NothingThatIsPaidForIsLostOrPaidTwice) {
    seedRandom(std::uint64_t(GetParam() + Parts * setting("SEED", 0)));
    TunnelGame game;
    const int each = setting("TUNNELS", 1);
    int kinds = 0, place = 0;
    auto take = [&](int id, const ServerRule& rule) {
        auto request = game.find(id, rule);
        if (!request) return;
        const auto before = game.player().data.texts();
        for (int i = 0; i < each; ++i) {
            if (i) game.putBack(before);
            // Other players may remember the last one, such as an application.
            if (!request || !game.accepts(rule, *request)) request = game.find(id, rule);
            if (request) game.expectNothingLost(*request, Tunnels[(kinds + i) % Tunnels.size()]);
        }
        ++kinds;
    };
    for (auto& [id, rule] : allRules()) {
        if (!rule.request().name.starts_with("GS_") || rule.request().name.starts_with("GS_Test_")) continue;
        if (++place % Parts != GetParam()) continue;
        const std::string before = openBattleOf(game.player()).UUID;
        if (!isResult(rule)) take(id, rule);
        if (openBattleOf(game.player()).UUID == before) continue;
        for (auto& [result, ends] : allRules())
            if (isResult(ends)) take(result, ends);
    }
    EXPECT_GT(kinds, 10) << "the test no longer finds requests that the server accepts";
}
INSTANTIATE_TEST_SUITE_P(Part, InATunnel, testing::Range(0, Parts));
