// Sends missing, wrong and extreme values to every rule of the server, including future ones.
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "tests/server/any_request.h"
#include "tests/server/ask.h"

// Pieces of JSON text, put into a request as they are, which is why the strings bring their own
// quotes. The numbers include the ends of the 32-bit range, the top of the 64-bit one, and 1e300,
// which fits neither.
static const std::vector<std::string> WrongValues{"",
                                                  "0",
                                                  "-1",
                                                  "1000000",
                                                  "2147483647",
                                                  "-2147483648",
                                                  "1e300",
                                                  "\"'; --%s%n\"",
                                                  "[[],{}]",
                                                  "9223372036854775807",
                                                  "\"" + std::string(5000, 'x') + "\""};

// First with the same wrong value everywhere, then with a single one among likely values.
static std::set<std::string> wrongRequests(const ServerRule& rule) {
    // With the eleven wrong values this makes at most 35 requests for a rule; the set drops those
    // that come out the same.
    constexpr int Mixed = 24;
    std::set<std::string> requests;
    int leaves = 0;
    // A dry run that only counts how often a value is asked for, so that a position can be drawn
    // below.
    anyRequest(rule.request, [&](auto&) {
        ++leaves;
        return "";
    });
    for (auto& wrong : WrongValues) requests.insert(anyRequest(rule.request, [&](auto&) { return wrong; }));
    for (int i = 0; i < Mixed; ++i) {
        int wrongAt = random(0, leaves);  // 0: none
        // The counter reaches zero at the chosen value only. From 2 it goes 1, 0, -1, so the
        // second value is wrong and the others are likely ones; from 0 it goes straight to -1 and
        // none is wrong.
        requests.insert(anyRequest(rule.request, [&](auto&) { return anyOf(--wrongAt ? LikelyValues : WrongValues); }));
    }
    return requests;
}

static void expectSaneHoldings(const Player& player) {
    for (int type = EResourceType::Money; type <= EResourceType::Flag; ++type) {
        // The loop runs through the numbers between the two types, and not each of them has
        // stacks.
        if (!stacksOf(type)) continue;
        for (auto& stack : player.read(*stacksOf(type))) EXPECT_GE(stack.Count, 0) << type << ":" << stack.Id;
    }
}

namespace {
struct WrongValuesTest : testing::TestWithParam<bool> {
    // Runs once for the suite, so both roles live in the same folder and are told apart by their
    // account names.
    static void SetUpTestSuite() { std::filesystem::remove_all(userPath("server")); }
    TestClock clock;
    Store store;
};
}

TEST_P(WrongValuesTest, BreakNoRuleAndARefusalChangesNothing) {
    expectWarning("");  // about values that a field can't hold
    // A fixed seed, so that a failing request comes up again in the next run.
    seedRandom(13);
    const std::string guid = GetParam() ? "rich" : "new";
    World world(store, 1);
    Player& player = world.ofAccount(guid);
    int error = world.transact([&] {
        makeRole(player, guid, GetParam());
        enterGame(player);
    });
    ASSERT_EQ(error, 0);

    for (auto& [id, rule] : allRules()) {
        if (rule.request().name.starts_with("GS_Test_")) continue;
        for (const std::string& request : wrongRequests(rule)) {
            SCOPED_TRACE(rule.request().name + " " + request.substr(0, 300));
            auto commits = store.commits();
            Message answer = serveRequest(player, id, fromJson<Json>(request));
            // Taken after accepted requests as well; otherwise their pushes would be blamed on the
            // next refusal.
            bool pushes = !player.takePushes().empty();
            // Any other answer means that the rule accepted the values, and then only the holdings
            // can be judged.
            if (answer.name != msgName<ErrorCode_Ack>()) {
                expectSaneHoldings(player);
                continue;
            }
            EXPECT_NE(fromJson<ErrorCode_Ack>(answer.text).RetCode, EErrorCode::ServerError) << "it threw";
            EXPECT_EQ(store.commits(), commits);
            EXPECT_FALSE(pushes);
        }
    }
    // A second world on the same store loads the player as saved. A change that was made in memory
    // but not committed shows up as a difference between the two.
    EXPECT_TRUE(player.data.write() == World(store, 1).ofAccount(guid).data.write())
        << "the player is not as they were saved";
}

INSTANTIATE_TEST_SUITE_P(Roles, WrongValuesTest, testing::Bool(),
                         [](auto& role) { return role.param ? "rich" : "new"; });
