/*
 * Checks how files are found, written and recovered, together with the settings stored in them,
 * the clock and the random numbers. The file tests share a fixture that points the user folder to
 * a temporary one, and they switch folders to make settings be read from the disk again. Some
 * start a second process, to kill it in the middle of writing or to compete for the folder.
 */
#include "engine/base/files.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/settings.h"
#include "engine/base/write_aside.h"
#include "tests/expect.h"

namespace {

// Gives the test its own user folder, and deletes it afterwards.
struct Files : testing::Test {
    // The old folder is read before the constructor's body replaces it. The process id keeps test
    // runs at the same time out of each other's files.
    std::string old = userFolder(), folder = testing::TempDir() + "client_test_" + std::to_string(getpid());
    Files() { setUserFolder(folder); }
    ~Files() {
        setUserFolder(old);
        qnGameCore::getConfigValue("");  // stops using the folder's settings
        std::filesystem::remove_all(folder);
    }
};

}

TEST_F(Files, NamesNeverLeaveTheirFolder) {
    for (std::string name : {"../x", "a/../../x", "/etc/passwd", "", "a/..", "..\\x"})
        EXPECT_EQ(pathIn("user", name), "");
    // The explicit length keeps the zero byte in the name, where a plain literal would end at it.
    EXPECT_EQ(pathIn("user", std::string_view("a\0b", 3)), "");
    EXPECT_EQ(pathIn("user/", "a..b/.c"), "user/a..b/.c");
    expectWarning("cannot be written");
    EXPECT_FALSE(writeFile(userPath("../x"), "x"));
}

TEST_F(Files, DownloadedAssetsComeFirst) {
    writeFile(folder + "/packed/ui/a.xml", "packed");
    writeFile(folder + "/packed/ui/b.xml", "packed");
    writeFile(folder + "/fresh/ui/a.xml", "fresh");
    // Returns the folders used until now, which the end of the test puts back.
    auto packaged = setAssetFolders({folder + "/fresh", folder + "/packed"});
    EXPECT_EQ(readFile(findAsset("ui/a.xml")), "fresh");
    EXPECT_EQ(readFile(findAsset("ui/b.xml")), "packed");
    EXPECT_FALSE(file_exists("ui"));
    EXPECT_EQ(readFile(findAsset("ui/c.xml")), std::nullopt);
    EXPECT_EQ(listFiles(folder + "/packed"), (std::vector<std::string>{"ui/a.xml", "ui/b.xml"}));
    setAssetFolders(packaged);
}

TEST_F(Files, ADownloadThatWasCutOffGivesWayToThePackagedFile) {
    auto packaged = setAssetFolders({folder + "/fresh", folder + "/packed"});
    expectWarning("is no JSON");
    // The cut CSV still reads like a table, with an id of 1 instead of 12. Just the missing line
    // break at its end gives it away.
    const std::array<std::string, 3> downloads[]{{"a.json", "{\"a\": [1]}", "{\"a\": [1]"},
                                                 {"a.xml", "<row><label/></row>", "<row><label/>"},
                                                 {"a.csv", "id\n12\n", "id\n1"}};
    for (auto& [name, whole, half] : downloads) {
        SCOPED_TRACE(name);
        writeFile(folder + "/packed/" + name, "packed");
        writeFile(folder + "/fresh/" + name, whole);
        EXPECT_EQ(readAsset(name), whole);
        writeFile(folder + "/fresh/" + name, half);
        expectWarning("/fresh/" + name + " is broken");
        EXPECT_EQ(readAsset(name), "packed");
    }
    setAssetFolders(packaged);
}

TEST_F(Files, WhatIsWrittenAsideComesInOrderAndTellsOfItsFailure) {
    const std::string file = userPath("list.txt");
    // Reading must give the newest text, whether or not it has reached the disk yet.
    for (int number = 1; number <= 20; ++number) writeFileAside(file, std::to_string(number));
    EXPECT_EQ(readFile(file), "20");
    writeFileAside(file, "too late");
    // The removal comes after the write and must win, so a write that is still waiting may not
    // bring the file back.
    removeFile(file);
    finishWrites();
    EXPECT_EQ(readFile(file), std::nullopt);

    writeFileAside(file, "no folder");
    // Fails because its parent is a file and not a folder.
    writeFileAside(file + "/inner", "");
    expectWarning("inner cannot be written");
    finishWrites();
}

TEST_F(Files, WhatIsWrittenAsideIsReadWithoutWaitingForTheDisk) {
    const std::string file = userPath("list.txt");
    std::filesystem::create_directories(folder);
    // Opening a pipe for writing blocks until a reader opens it. The writer is thus stuck at the
    // temporary file while the thousand calls and the read below must still return.
    ASSERT_EQ(mkfifo((file + ".new").c_str(), 0600), 0);  // a disk that takes nothing until somebody opens this
    for (int number = 1; number <= 1000; ++number) writeFileAside(file, std::to_string(number));
    EXPECT_EQ(readFile(file), "1000");
    int disk = open((file + ".new").c_str(), O_RDONLY);
    expectWarning("cannot be written");  // as such a pipe confirms nothing
    finishWrites();
    close(disk);
}

// The child saves without pause and is killed after 5 to 32 milliseconds, at a different point in
// each round. All 200 keys get the same letter in one pass, so equal values for the first and the
// last show that the file comes from a single save.
TEST_F(Files, SettingsOutliveAKilledProcess) {
    qnGameCore::setConfigValue("kept", "yes");
    qnGameCore::saveConfig(true);
    for (int round = 0; round < 10; ++round) {
        auto child = fork();
        if (!child) {
            for (int i = 0;; ++i) {
                for (int key = 0; key < 200; ++key)
                    qnGameCore::setConfigValue(std::to_string(key), std::string(500, 'a' + i % 26));
                qnGameCore::saveConfig(true);
            }
        }
        usleep(5'000 + round * 3'000);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // The settings are held in memory, so a change of folder and back forces them to be read
        // from the disk.
        setUserFolder(folder + "/elsewhere");
        qnGameCore::getConfigValue("");
        setUserFolder(folder);
        ASSERT_EQ(qnGameCore::getConfigValue("kept"), "yes");
        ASSERT_EQ(qnGameCore::getConfigValue("0"), qnGameCore::getConfigValue("199"));
    }
}

TEST_F(Files, OnlyOneProcessHoldsTheUserFolder) {
    EXPECT_TRUE(holdUserFolder());
    auto other = fork();
    // The child reports 0 if it was refused, and leaves by _exit so that it doesn't run the
    // clean-up inherited from the test program.
    if (!other) _exit(holdUserFolder() ? 1 : 0);
    int status = -1;
    waitpid(other, &status, 0);
    EXPECT_EQ(status, 0);
}

// The second save falls within the same second and leaves the file at "1". Once the clock has
// moved on by one, the next save is written again.
TEST_F(Files, SettingsAreWrittenOnceASecondAtMost) {
    TestClock clock;
    auto stored = [&](const char* volume) {
        qnGameCore::setConfigValue("volume", volume);
        qnGameCore::saveConfig();
        return readFile(userPath("settings.json"));
    };
    EXPECT_EQ(stored("1"), R"({"volume":"1"})");
    EXPECT_EQ(stored("2"), R"({"volume":"1"})");
    clock.advance(1);
    EXPECT_EQ(stored("3"), R"({"volume":"3"})");
}

TEST_F(Files, DamagedSettingsComeFromTheirCopy) {
    qnGameCore::setConfigValue("volume", 80);
    EXPECT_EQ(qnGameCore::getConfigValue("volume"), "80");
    EXPECT_EQ(qnGameCore::getConfigValue("other"), "");
    qnGameCore::saveConfig(true);
    setUserFolder(folder + "/elsewhere");
    EXPECT_EQ(qnGameCore::getConfigValue("volume"), "");
    // Cut off before its closing brace. The value must then come from the copy, and the next save
    // makes the main file whole again.
    writeFile(folder + "/settings.json", R"({"volume": 1)");
    setUserFolder(folder);
    expectWarning("settings.json: text is no JSON");
    EXPECT_EQ(qnGameCore::getConfigValue("volume"), "80");
    qnGameCore::saveConfig(true);
    EXPECT_EQ(readFile(userPath("settings.json")), R"({"volume":"80"})");
}

TEST(Clock, StandsStillForATest) {
    TestClock clock(1000);
    auto start = getGlobalTime();
    clock.advance(600.5);
    EXPECT_DOUBLE_EQ(getGlobalTime() - start, 600.5);
    EXPECT_DOUBLE_EQ(os_timenow(), 1600.5);
}

TEST(Random, BattlesDrawTheSameNumbersEverywhere) {
    RandomStream battle(12345);
    std::vector<int> drawn;
    for (int i = 0; i < 8; ++i) {
        drawn.push_back(battle.between(0, 100));
        // Must not shift the battle's sequence, which depends on its seed alone.
        random(1, 6);  // draws from another stream
    }
    EXPECT_EQ(drawn, (std::vector<int>{13, 20, 12, 17, 51, 34, 12, 43}));
    std::set<int> seen;
    // With 5000 draws from 101 values a missing one is practically impossible, so this shows that
    // both ends of the range can come up.
    for (int i = 0; i < 5000; ++i) seen.insert(battle.between(0, 100));
    EXPECT_EQ(seen.size(), 101u);
    EXPECT_EQ(*seen.begin(), 0);
    EXPECT_EQ(random(3, 3), 3);
    std::set<int> dice;
    for (int i = 0; i < 200; ++i) dice.insert(random(-2, 3));
    EXPECT_EQ(dice, (std::set<int>{-2, -1, 0, 1, 2, 3}));
}
