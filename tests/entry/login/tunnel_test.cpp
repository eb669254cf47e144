// Every request that changes what a player has, taken into a tunnel: the connection breaks just before the server hears
// it, or just before the answer comes back, for 5, 20 or 60 seconds. The server must have served it exactly once, the
// client must end up with the server's data, and the player must be told the same as without the tunnel.
//
// The requests come from the server's rules, so new rules are covered, too: feature by feature, a player who has much
// to do makes whatever requests the server accepts, since one often allows the next. TUNNELS=8 takes each request into
// all eight tunnels instead of one, TUNNELS=0 only lists the requests that it finds no way to make:
// tests/server/busy_player.h can help it. SEED=1 plays differently, and FEATURE=Gem plays only with requests such as
// GS_Gem_Cast.
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/net/net.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/message.h"
#include "game/common/window/main_screen.h"
#include "game/common/window/openers.h"
#include "game/entry/connection/ws_msg_handler.h"
#include "server/common/battles.h"
#include "server/common/other_server.h"
#include "tests/patient_game.h"
#include "tests/server/battle_result.h"
#include "tests/server/busy_player.h"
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

// Results that the player sees wherever they are. Other windows stay closed if the player has gone elsewhere.
const std::set<std::string> Reveals{"tzGemCastAckWnd",    "tzHeroSoulActiveWnd", "tzHeroSoulResultWnd",
                                    "tzPeerageUpShowWnd", "tzShowNewSkillWnd",   "tzTreasureFastUpWnd"};

struct tzElsewhereWnd : qnBaseWnd {
    tzElsewhereWnd() : qnBaseWnd("") {}
};

int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

using Told = std::set<std::string>;  // the windows that have opened

bool isResult(const ServerRule& rule) {
    return std::ranges::count(rule.request().fields, "BattleResult", &RecordType::Field::name) > 0;
}

// Some requests are answered in one of several ways, whose names belong to no other request.
bool answers(const std::string& message, const std::string& request) {
    const std::string asked = message.substr(0, message.rfind('_')) + "_Req";
    return asked == request ||
           (message.ends_with("_Ack") && message != msgName<ErrorCode_Ack>() && !allRules().contains(MSG_ID(asked)));
}

// With wounds on both sides
BattleResult hardWonResultOf(const BattleInfo& info) {
    BattleResult result = resultOf(info, 3);
    for (auto& team : info.Self)
        for (auto& hero : team.HeroList) result.Self.push_back({.HeroId = hero.HeroId, .HPPct = 50});
    for (auto& team : info.Enemy)
        for (auto& hero : team.HeroList) result.Enemy.push_back({.HeroId = hero.HeroId, .Behit = 1000});
    return signedResult(result, info);
}

class TunnelGame : public PatientGame {
public:
    TunnelGame() : PatientGame({.start = Start::InGame}) {
        player().world().transact([&] { giveMuchToDo(player()); });
        const Json data = fromJson<Json>(player().data.write());
        for (auto& section : data.keys()) seen_.learn(section, data[section]);
        seen_.learnTables();
        learnWhatFits(seen_, player());
        g_otherServer.trim = [](Player& player, Message& message) {
            strictServer().trim(player, message);
            if (answers(message.name, awaited)) answered.push_back(message);
        };
        shown_.on(Event_Wnd_Shown, [this](qnBaseWnd* wnd) {
            if (!g_isFighting() || wnd->winName() == "qnCombatWnd") told_.insert(wnd->winName());
        });
    }

    void ask(const Request& request) {  // without the client
        Message answer = serveRequest(player(), request.id, heard(fromJson<Json>(request.text)));
        seen_.learn(request.name, fromJson<Json>(answer.text));
        seen_.learn(request.name, fromJson<Json>(request.text));
        player().takePushes();
    }

    // One that the server would accept now, and that would change something. Makes one that would only tell something,
    // as that may be needed.
    std::optional<Request> find(int id, const ServerRule& rule) {
        const int Tries = isResult(rule) ? 1 : 20;
        std::optional<Request> question;
        for (int tries = 0; tries < Tries;) {
            auto request = fromJson<Json>(seen_.request(rule.request));
            if (isResult(rule))
                request.set("BattleResult", fromJson<Json>(toJson(hardWonResultOf(openBattleOf(player())))));
            auto changes = tryOut(rule, request);
            if (changes == 0) question = Request{id, rule.request().name, toJson(request)};
            if (changes > 0) return Request{id, rule.request().name, toJson(request)};
            tries += changes ? 1 : std::max(1, Tries / 4);  // a rule that changes nothing may only tell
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
        showMain();  // a battle has closed it
        const auto before = fromJson<Json>(player().data.write());
        g_GameData::own.read(before);
        run(0.1);
        if (!accepts(allRules().at(request.id), request)) return;  // the client has just made the same by itself
        awaited = request.name;
        answered.clear();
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
        ASSERT_EQ(answered.size(), 1u) << "served exactly once";
        seen_.learn(request.name, fromJson<Json>(answered[0].text));
        expectServersData();

        const auto answer = fromJson<Json>(answered[0].text);
        if (tunnel.leaves) {
            EXPECT_TRUE(!told.empty() || !answer["AwardList"].size())
                << "nobody tells what has come of it: " << answered[0].text;
            if (answer["BattleInfo"].size()) {
                sendRequest(request);  // the battle waits until they ask for it again
                told = listen();
            }
        }
        auto replay = [&] {  // tells the usual, less what is only shown once
            g_GameData::own.read(before);
            handleAnswer(MSG_ID(answered[0].name), answer, &request);
            return listen();
        };
        auto isMissed = [&](const std::string& window) {
            return !told.contains(window) && (!tunnel.leaves || window == "qnCombatWnd" || Reveals.contains(window));
        };
        Told usual = replay();
        // The first may have met other news, such as a finished building.
        if (std::ranges::any_of(usual, isMissed)) usual = replay();
        EXPECT_TRUE(std::ranges::none_of(usual, isMissed))
            << testing::PrintToString(told) << " instead of " << testing::PrintToString(usual);
    }

private:
    static Json heard(Json request) {  // as the server would understand it
        g_otherServer.hear(request);
        return request;
    }

    // How many records it would change; -1: it would be refused. A client also fetches things by itself.
    int tryOut(const ServerRule& rule, const Json& request) {
        const std::string& name = rule.request().name;
        int changes = -1;
        player().world().transact([&] {
            const Message answer = rule.run(player(), heard(request));
            std::vector<Store::Row> rows;
            player().data.listChanges("", rows);
            const bool fetches = name.ends_with("_Data_Req") || name.ends_with("List_Req");
            if (answers(answer.name, name)) changes = fetches ? 0 : int(rows.size());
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
        for (int type = EResourceType::Money; type <= EResourceType::Flag; ++type)
            if (auto* stacks = stacksOf(type))
                for (auto& stack : read(*stacks))
                    things.insert(format("%s: %d of %d", stacks->name(), stack.Count, stack.Id));
        for (auto& hero : read(g_GameData::HeroList))
            things.insert(format("hero %d of level %d", hero->HeroBaseInfo.TemplateId, hero->HeroBaseInfo.Level));
        for (auto& piece : read(g_GameData::EquipList)) things.insert("piece " + piece->EquipId);
        for (auto& rune : read(g_GameData::MowenList)) things.insert("rune " + rune->MowenId);
        return things;
    }
    void expectServersData() {
        auto differences = [this] {
            const auto own = thingsIn([](auto& section) -> auto& { return *section; });
            const auto servers = thingsIn([this](auto& section) -> auto& { return player().read(section); });
            std::vector<std::string> found;
            std::ranges::set_symmetric_difference(own, servers, std::back_inserter(found));
            return found;
        };
        for (int seconds = 0; seconds < 5 && !differences().empty(); ++seconds) pass(1);  // a push may be under way
        EXPECT_THAT(differences(), testing::IsEmpty());
    }

    static inline std::string awaited;
    static inline std::vector<Message> answered;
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
    TunnelGame game;
    seedRandom(std::uint64_t(GetParam() + Parts * setting("SEED", 0)));  // now, as a game begins with the same numbers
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
    std::vector<std::pair<int, const ServerRule*>> results;  // of battles
    for (auto& [id, rule] : allRules()) {
        const std::string& name = rule.request().name;
        if (!name.starts_with("GS_") || name.starts_with("GS_Test_")) continue;
        (isResult(rule) ? results : features[SeenRecords::wordsOf(name).front()]).emplace_back(id, &rule);
    }
    const auto start = game.player().data.texts();
    const char* only = std::getenv("FEATURE");
    int place = 0;
    std::string fought;  // the last battle
    for (auto& [feature, rules] : features) {
        if (only ? feature != only : ++place % Parts != GetParam()) continue;
        constexpr int IdleRounds = 18;  // without a new request
        std::vector states{start};      // each made something new possible
        game.putBack(start);
        for (int idle = 0; idle < IdleRounds; ++idle) {
            if (random(0, 1)) game.putBack(anyOf(states));
            haveSomethingHappen(game.player());
            for (int next : getRandomIndex(int(rules.size()), int(rules.size()))) {
                auto& [id, rule] = rules[next - 1];
                if (taken.contains(id) ? random(0, 1) : game.answersOnly[id] && random(0, 3)) continue;
                if (take(id, *rule)) {
                    idle = 0;
                    states.push_back(game.player().data.texts());
                }
                const std::string battle = openBattleOf(game.player()).UUID;
                if (battle == fought || random(0, 1)) continue;
                fought = battle;
                for (auto& [result, ends] : results) take(result, *ends);
            }
        }
        for (auto& [id, rule] : rules)
            if (!each && !taken.contains(id) && !game.answersOnly[id]) std::puts(rule->request().name.c_str());
    }
    EXPECT_GT(taken.size(), only ? 0u : 10u) << "the test no longer finds requests that the server accepts";
}
INSTANTIATE_TEST_SUITE_P(Part, InATunnel, testing::Range(0, Parts));
