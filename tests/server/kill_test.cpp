// A process plays against its local server, over a real connection and with all rules, until it is killed.
#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>

#include <thread>

#include "engine/base/digest.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "protocol/channel.h"
#include "protocol/login.h"
#include "server/entry/local_server.h"
#include "tests/server/any_request.h"
#include "tests/server/ask.h"

namespace {
// Wraps any request. In the same transaction, notes that it was served and what the player's data was afterwards.
struct GS_Test_Step_Req {
    int Number = 0, MsgID = 0;
    Json Msg;
    FIELDS(GS_Test_Step_Req, Number, MsgID, Msg)
};
struct GS_Test_Step_Ack {
    FIELDS(GS_Test_Step_Ack)
};
// Lies in the world's data, so it is committed together with the step that it notes. The digest is
// that of the player's data after the last step.
struct Journal {
    std::vector<int> steps;
    std::string digest;
    FIELDS(Journal, steps, digest)
};
}
static const Kept<Journal> journal{"TestJournal"};

SERVE(GS_Test_Step) {
    // A step whose rule changes nothing still changes the data this way, so that its loss or
    // repetition shows in the digest.
    player.give(EResourceType::Money, EMoneyType::Gold, 1);
    // If the rule refuses, the gold is dropped with it and no note is written, as all of this is
    // one transaction.
    allRules().at(req.MsgID).run(player, req.Msg);
    player.forgetChange();
    Journal& notes = player.world()[journal];
    notes.steps.push_back(req.Number);
    notes.digest = sha256(player.data.write());
}

constexpr int Told = 3;  // file to which the playing process writes each step that has been answered

// The first call makes a guest and stores id and token in the user's folder. Later ones, also
// those from the other process, enter the same account.
static Accounts::Pass passOf(Accounts& accounts) {
    std::string file = userPath("login");
    if (!readFile(file)) {
        auto guest = accounts.makeGuest();
        writeFile(file, guest.id + ";" + guest.token);
    }
    return accounts.enter(EChannelType::visitor, *readFile(file)).value();
}

[[noreturn]] static void playUntilKilled(int firstStep) {
    alarm(60);  // in case the test itself has died
    g_onLog = nullptr;
    Store::waitsForDisk = true;  // as in the game, so that kills often hit a commit
    seedRandom(firstStep);
    TestClock clock;
    LocalServer server;
    server.gate.richRoles = true;
    int seq = 0;
    std::optional<Envelope> answer;
    WebSocket line(replaceAll(server.address(), "http:", "ws:") + "/gate", {.message = [&](std::string text, bool) {
                       if (auto got = fromJson<Envelope>(text); got.Seq == seq) answer = got;
                   }});
    auto isServed = [&]<class Req>(const Req& request) {
        line.send(envelope(msgId<Req>(), ++seq, 0, toJson(request)));
        for (answer.reset(); !answer;) netPoll(0.01);
        return answer->MsgID != msgId<ErrorCode_Ack>();
    };
    auto pass = passOf(server.accounts);
    if (!isServed(GL_Game_Login_Req{.ServerId = 1, .Guid = pass.guid, .Ticket = pass.ticket})) std::_Exit(1);
    for (int step = firstStep;; ++step) {
        auto& [id, rule] = *std::next(allRules().begin(), random(0, int(allRules().size()) - 1));
        // Leaves out the test's own rules, or a step could wrap another step.
        if (rule.request().name.starts_with("GS_Test_")) continue;
        auto request = anyRequest(rule.request, [](auto&) { return anyOf(LikelyValues); });
        // A refused request leaves no note and is not told, so the step numbers may have gaps.
        if (!isServed(GS_Test_Step_Req{step, id, fromJson<Json>(request)})) continue;
        if (write(Told, &step, sizeof step) < 0) std::_Exit(1);
    }
}

// Returns the steps that were answered.
static std::vector<int> playAndKill(int firstStep) {
    int ends[2];
    EXPECT_EQ(pipe(ends), 0);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, ends[1], Told);
    for (int output : {STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&files, output, "/dev/null", O_WRONLY, 0);
    std::string program = std::filesystem::read_symlink("/proc/self/exe"), filter = "--gtest_filter=Kill.*";
    std::string folder = "KILLED_IN=" + userFolder(), step = format("KILLED_FROM=%d", firstStep);
    // The settings are the child's whole environment. KILLED_IN among them makes the same test
    // play instead of starting children itself.
    char *words[] = {program.data(), filter.data(), nullptr}, *settings[] = {folder.data(), step.data(), nullptr};
    pid_t child = 0;
    bool started = posix_spawn(&child, program.c_str(), &files, nullptr, words, settings) == 0;
    posix_spawn_file_actions_destroy(&files);
    // With the parent's copy still open, read would not report the end after the child's death.
    close(ends[1]);

    std::vector<int> answered;
    for (int told; started && read(ends[0], &told, sizeof told) == sizeof told;) {
        answered.push_back(told);
        // The fifth answer brings the kill, up to 100 ms later. The loop then goes on, since steps
        // told before the kill may still be in the pipe.
        if (answered.size() != 5) continue;
        std::this_thread::sleep_for(std::chrono::microseconds(random(0, 100'000)));
        kill(child, SIGKILL);
    }
    close(ends[0]);
    int status = 0;
    // The alarm or an exit with 1 counts as a failure: the child must have been playing until the
    // kill.
    EXPECT_TRUE(started && waitpid(child, &status, 0) == child && WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL)
        << "it ended by itself, with status " << status;
    return answered;
}

TEST(Kill, EveryAnsweredRequestIsKeptOnce) {
    if (const char* folder = getenv("KILLED_IN")) {
        setUserFolder(folder);
        playUntilKilled(atoi(getenv("KILLED_FROM")));
    }
    // Data and login go together, as the login names an account in that data.
    std::filesystem::remove_all(userPath("server"));
    removeFile(userPath("login"));
    const int rounds = getenv("KILLS") ? atoi(getenv("KILLS")) : 4;
    std::vector<int> expected;
    for (int round = 1; round <= rounds; ++round) {
        // The rounds start at steps 100,000, 200,000 and so on, so the numbers rise from round to
        // round and a repeated one would stand out.
        std::ranges::copy(playAndKill(round * 100'000), std::back_inserter(expected));

        // Opened anew once the child is dead and closed before the next one starts, so it reads
        // what the child left on disk.
        Store store;
        Accounts accounts(store);
        World world(store, 1);
        const Journal& kept = world.read(journal);
        // The child sends one request at a time, so at most one step can be kept without being
        // told: after 100003 and 100007, a kept 100012 is accepted as well.
        if (kept.steps.size() == expected.size() + 1 && kept.steps.back() > expected.back())
            expected.push_back(kept.steps.back());  // served, but killed before the answer arrived
        ASSERT_EQ(kept.steps, expected);
        EXPECT_EQ(sha256(world.ofAccount(passOf(accounts).guid).data.write()), kept.digest) << "half a request";
    }
}
