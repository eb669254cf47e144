// What the local server stores, and what it rolls back.
#include <sys/resource.h>

#include <csignal>

#include "engine/base/files.h"
#include "protocol/mail.h"
#include "server/common/mail.h"
#include "server/common/population.h"
#include "tests/server/ask.h"

// A key of the tests' own, used on the world as well as on a player. Its name is also the text
// that must not turn up in a player's written data.
static const Kept<std::vector<int>> ladder{"TestLadder"};

static std::int64_t gold(const Player& player) { return player.count(EResourceType::Money, EMoneyType::Gold); }

namespace {
// Starts from an emptied server folder with Ann's role already committed, so a test can restart at
// once and find her.
struct StoreTest : testing::Test {
    StoreTest() {
        std::filesystem::remove_all(userPath("server"));
        restart();
        world->transact([&] { makeRole(ann(), "Ann"); });
    }
    void stop() {
        // The world works on the store and has to go first. The store must be closed before
        // another is opened, because a second one beside it throws.
        world.reset();
        store.reset();
    }
    void restart() {
        stop();
        world.emplace(store.emplace(), 1);
    }
    // Looked up anew at each call, since a restart destroys the world and with it the players that
    // older references point to.
    Player& ann() { return world->ofAccount("ann"); }

    TestClock clock;
    std::optional<Store> store;
    std::optional<World> world;
};
}

TEST_F(StoreTest, AFailedRuleIsTakenBackForEverybody) {
    expectWarning("has failed");
    Player& other = *world->find(inventedId(9));
    const std::string before = ann().data.write(), otherBefore = other.data.write();
    bool done = false;
    // Touches two players, a mailbox, the world's own data and a commit hook, so a rollback that
    // forgets one of them shows.
    auto changeMuch = [&] {
        ann().pay(EMoneyType::Gold, 500);
        ann().give(EResourceType::Hero, 1001, 1);
        ann().hero(1092)->HeroBaseInfo.Level = 9;
        other.role().Level = 1;
        sendMail(other, {.templateId = EMailTemplate::EliteHelp});
        (*world)[ladder].push_back(1);
        world->afterCommit([&] { done = true; });
    };
    auto refused = [&] {
        changeMuch();
        refuse(EErrorCode::Cooling);
    };
    auto fails = [&] {
        // Reading past the end of an empty vector throws std::out_of_range, which has to come back
        // as ServerError instead of leaving transact.
        changeMuch();
        (void)std::vector<int>().at(1);
    };
    EXPECT_EQ(world->transact(refused), EErrorCode::Cooling);
    EXPECT_EQ(world->transact(fails), EErrorCode::ServerError);
    EXPECT_EQ(ann().data.write(), before);
    EXPECT_EQ(other.data.write(), otherBefore);
    EXPECT_TRUE(world->read(ladder).empty());
    EXPECT_FALSE(done);

    EXPECT_EQ(world->transact(changeMuch), 0);
    EXPECT_TRUE(done);
    restart();
    // A new role has 10000 gold and only the third attempt counts: 10000 - 500 = 9500.
    EXPECT_EQ(gold(ann()), 9500);
    EXPECT_EQ(world->find(ann().id()), &ann());
    EXPECT_EQ(world->find(inventedId(9))->read(g_GameData::MailList).size(), 1u);
    EXPECT_EQ(world->read(ladder).size(), 1u);
}

TEST_F(StoreTest, AFullDiskRefusesAndChangesNothing) {
    expectWarning("has failed");
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit drops to one byte. The hard limit stays, so the usual value can be set
    // again afterwards.
    rlimit full{1, usual.rlim_max};
    // The default action of SIGXFSZ ends the process; when it is ignored, the write fails with an
    // error that the store can report.
    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    int error = world->transact([&] { ann().pay(EMoneyType::Gold, 500); });
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);
    std::cout.clear();  // they may also have reached the limit
    std::cerr.clear();

    EXPECT_EQ(error, EErrorCode::ServerError);
    EXPECT_EQ(world->transact([&] { ann().pay(EMoneyType::Gold, 1); }), 0);
    restart();
    // The refused 500 is missing from the file too: 10000 - 1 = 9999.
    EXPECT_EQ(gold(ann()), 9999);
}

TEST_F(StoreTest, SectionsOfALaterBuildAreKeptAndSecretsNotSent) {
    // Written past the world, as a section it has no key for; the restart makes the world load it,
    // and the next commit must not drop it.
    store->write({{"1/account/ann", "PetList", "[7]"}});
    restart();
    world->transact([&] { ann()[ladder] = {4}; });
    restart();
    EXPECT_EQ(store->read("1/account/ann").at("PetList"), "[7]");
    EXPECT_EQ(ann().read(ladder).size(), 1u);
    EXPECT_THAT(ann().data.write(), testing::Not(testing::HasSubstr("TestLadder")));
}

TEST_F(StoreTest, ASecondOneIsToldTheWayOut) {
    EXPECT_THAT([] { Store second; }, testing::ThrowsMessage<StoreError>(testing::HasSubstr("CLIENT_USER_FOLDER")));
    restart();
    EXPECT_TRUE(ann().data.present());
}

TEST_F(StoreTest, ADamagedFileIsSetAsideAsItIs) {
    expectWarning("is damaged");
    stop();
    const std::string whole = readFile(Store::file()).value();
    // A lost last byte, a cut after 4096 bytes, foreign text, and a changed amount that leaves the
    // length as it was, so that only the content can give it away.
    const std::string damaged[] = {whole.substr(0, whole.size() - 1), whole.substr(0, 4096), "not a store at all",
                                   replaceAll(whole, "\"Count\":10000", "\"Count\":90000")};
    int number = 0;
    for (const std::string& bytes : damaged) {
        SCOPED_TRACE(++number);
        writeFile(Store::file(), bytes);
        restart();
        // Only the fixture's constructor makes Ann's role, so she is absent from the empty store
        // that replaces the damaged one.
        EXPECT_FALSE(ann().data.present());
        EXPECT_TRUE(readFile(format("%s.damaged%d", Store::file(), number)) == bytes);
        stop();
    }
}
