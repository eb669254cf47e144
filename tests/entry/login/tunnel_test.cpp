// Every request that changes what a player has, taken into a tunnel: the connection breaks just before the server hears
// it, or just before the answer comes back, for 5, 20 or 60 seconds. The server must have served it exactly once, the
// client must end up with the server's data, and the player must be told the same as without the tunnel.
//
// The requests come from the server's rules, so new rules are covered, too: feature by feature, the rich player makes
// whatever requests the server accepts, since one often allows the next. TUNNELS=8 takes each request into all eight
// tunnels instead of one, TUNNELS=0 only lists the requests that it finds no way to make. SEED=1 plays differently.
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/net/net.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/message.h"
#include "game/common/window/openers.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "server/common/battles.h"
#include "server/common/goods.h"
#include "server/common/other_server.h"
#include "tests/patient_game.h"
#include "tests/server/battle_result.h"
#include "tests/server/seen_records.h"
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

int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

using Told = std::set<std::string>;  // the windows that have opened

bool isResult(const ServerRule& rule) {
    return std::ranges::count(rule.request().fields, "BattleResult", &RecordType::Field::name) > 0;
}

std::string answerTo(const std::string& request) { return request.substr(0, request.rfind('_')) + "_Ack"; }

class TunnelGame : public PatientGame {
public:
    TunnelGame() : PatientGame({.start = Start::InGame}) {
        player().world().transact([&] {  // what is bought has awards to take, too
            for (auto& goods : qnVipShopTable)
                if (isOnOffer(player(), goods)) deliver(player(), goods);
        });
        const Json data = fromJson<Json>(player().data.write());
        for (auto& section : data.keys()) seen_.learn(section, data[section]);
        g_otherServer.trim = [](Player& player, Message& message) {
            strictServer().trim(player, message);
            if (message.name == awaited) answers.push_back(message);
        };
        shown_.on(Event_Wnd_Shown, [this](qnBaseWnd* wnd) {
            if (!g_isFighting() || wnd->winName() == "qnCombatWnd") told_.insert(wnd->winName());
        });
    }

    void ask(const Request& request) {  // without the client
        Message answer = serveRequest(player(), request.id, fromJson<Json>(request.text));
        seen_.learn(request.name, fromJson<Json>(answer.text));
        player().takePushes();
    }

    // One that the server would accept now, and that would change something. Makes one that would only tell something,
    // as that may be needed.
    std::optional<Request> find(int id, const ServerRule& rule) {
        const int Tries = isResult(rule) ? 1 : 60;
        std::optional<Request> question;
        for (int tries = 0; tries < Tries;) {
            auto request = fromJson<Json>(seen_.request(rule.request));
            if (isResult(rule))
                request.set("BattleResult", fromJson<Json>(toJson(resultOf(openBattleOf(player()), 3))));
            auto changes = tryOut(rule, request);
            if (changes == 0) question = Request{id, rule.request().name, toJson(request)};
            if (changes > 0) return Request{id, rule.request().name, toJson(request)};
            tries += changes ? 1 : std::max(1, Tries / 10);  // a rule that changes nothing may only tell
        }
        if (question) ask(*question);
        answersOnly[id] |= question.has_value();
        return {};
    }

    std::map<int, bool> answersOnly;  // by rule: whether it has been made without changing anything

    bool accepts(const ServerRule& rule, const Request& request) {
        return tryOut(rule, fromJson<Json>(request.text)) > 0;
    }

    // Many requests can be made only once, such as taking an award.
    void putBack(const std::map<std::string, std::string>& before) {
        player().data = {};
        player().data.load(before);
    }

    void expectNothingLost(const Request& request, const Tunnel& tunnel) {
        SCOPED_TRACE(format("%s %s, %d, %g s", request.name, request.text, int(tunnel.breaks), tunnel.seconds));
        closeWindows();
        const auto before = fromJson<Json>(player().data.write());
        g_GameData::own.read(before);
        run(0.1);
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
        seen_.learn(request.name, fromJson<Json>(answers[0].text));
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
    }

private:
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
    SeenRecords seen_;
    Told told_;
    Listeners shown_;
};
}

constexpr int Parts = 8;  // which the test run can spread over several cores
namespace {
class InATunnel : public testing::TestWithParam<int> {};
}

TEST_P(InATunnel, NothingThatIsPaidForIsLostOrPaidTwice) {
    seedRandom(std::uint64_t(GetParam() + Parts * setting("SEED", 0)));
    TunnelGame game;
    const int each = setting("TUNNELS", 1);
    int kinds = 0;
    std::set<int> taken;  // the rules that have been in a tunnel
    auto take = [&](int id, const ServerRule& rule) {
        auto request = game.find(id, rule);
        if (!request) return false;
        const bool isNew = taken.insert(id).second;
        if (!isNew || !each) {
            game.ask(*request);
            return isNew;
        }
        const auto before = game.player().data.texts();
        for (int i = 0; i < each; ++i) {
            if (i) game.putBack(before);
            // Other players may remember the last one, such as an application.
            if (!request || !game.accepts(rule, *request)) request = game.find(id, rule);
            if (request) game.expectNothingLost(*request, Tunnels[(kinds + i) % Tunnels.size()]);
        }
        ++kinds;
        return true;
    };
    std::map<std::string, std::vector<std::pair<int, const ServerRule*>>> features;
    for (auto& [id, rule] : allRules()) {
        const std::string& name = rule.request().name;
        if (name.starts_with("GS_") && !name.starts_with("GS_Test_") && !isResult(rule))
            features[SeenRecords::wordsOf(name).front()].emplace_back(id, &rule);
    }
    int place = 0;
    for (auto& [feature, rules] : features) {
        if (++place % Parts != GetParam()) continue;
        constexpr int IdleRounds = 6;  // without a new request
        for (int idle = 0; idle < IdleRounds; ++idle) {
            for (int next : getRandomIndex(int(rules.size()), int(rules.size()))) {
                auto& [id, rule] = rules[next - 1];
                if (taken.contains(id) && random(0, 1)) continue;
                const std::string before = openBattleOf(game.player()).UUID;
                if (take(id, *rule)) idle = 0;
                if (openBattleOf(game.player()).UUID == before) continue;
                for (auto& [result, ends] : allRules())
                    if (isResult(ends)) take(result, ends);
            }
        }
        for (auto& [id, rule] : rules)
            if (!each && !taken.contains(id) && !game.answersOnly[id]) std::puts(rule->request().name.c_str());
    }
    EXPECT_GT(taken.size(), 10u) << "the test no longer finds requests that the server accepts";
}
INSTANTIATE_TEST_SUITE_P(Part, InATunnel, testing::Range(0, Parts));
