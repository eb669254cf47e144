// A battle depends only on its record, its set-up and its commands.
#include "engine/base/files.h"
#include "game/common/foundation/any_of.h"
#include "protocol/challenge.h"
#include "server/common/battles.h"
#include "server/common/population.h"
#include "tests/battle/rules/teams.h"
#include "tests/server/ask.h"

// Relative to the working directory, so the tests have to be started from the root of the sources.
static const std::string Folder = "tests/battle/recordings/";

// As watched at that speed, with frames of that length. 0: of any length, up to a stall.
static std::string watched(const Recording& recording, int speed, double frame) {
    // Keeps the cues that a screen would use, and the loop empties them after each frame. Neither
    // may influence the checksum.
    Battle battle(recording.info, recording.setup, Battle::Cues::Kept);
    BattleDriver driver(battle, recording.commands);
    driver.speedIndex = speed;
    while (!battle.isFinished()) {
        // A length of 0 means a new random one for each frame, from nothing up to 0.4 s.
        driver.update(frame ? frame : random(0, 400) / 1000.0);
        battle.takeCues();
    }
    return battle.checksum();
}

// Plays the old commands under the present rules and replaces the file, so the new checksum is
// whatever the battle gives now.
static void renew(const std::string& path, const Recording& former) {
    Battle battle(former.info, former.setup);
    BattleDriver(battle, former.commands).runToEnd();
    writeFile(path, toJson(battle.recording(), Defaults::Skip) + "\n");
}

TEST(BattleRecordings, GiveTheirChecksumsUndrawnAndAtEverySpeed) {
    // With an empty folder the loop would check nothing and still pass.
    ASSERT_FALSE(listFiles(Folder).empty());
    for (auto& name : listFiles(Folder)) {
        SCOPED_TRACE(name);
        // The file is rewritten before it is read below, so in this mode the comparison is with
        // the new checksum.
        if (std::getenv("RECORD")) renew(Folder + name, fromJson<Recording>(*readFile(Folder + name)));
        auto recording = fromJson<Recording>(*readFile(Folder + name));
        // Stops at the first recording that differs, since watching it at several speeds would
        // only repeat the failure.
        ASSERT_EQ(checksumOf(recording), recording.checksum)
            << "If rules or content were meant to change battles: RECORD=1 ./test 'BattleRecordings*'";
        for (auto [speed, frame] : {std::pair{1, 1 / 60.0}, {2, 1 / 45.0}, {3, 1 / 30.0}, {3, 0.0}})
            EXPECT_EQ(watched(recording, speed, frame), recording.checksum) << "at speed " << speed;
    }
}

// ---- Teams that the server builds, in waves, with a player who taps everything at random

static BattleInfo wavesOfPlayers(World& world, int ownWaves, int enemyWaves) {
    BattlePlan plan{.type = EFuncType::Pata, .maxRound = random(3, 12)};
    int place = random(1, 1500);
    // Each call picks a player within 300 places of the current value of place. It is captured by
    // reference, so raising it further down moves the enemy's waves but not the player's own,
    // which are already built.
    auto team = [&] { return teamOf(*world.find(inventedId(place + random(0, 300)))); };
    std::generate_n(std::back_inserter(plan.self), ownWaves, team);
    place += random(0, 3) * 1000;  // mostly weaker ones, so that several waves are reached
    std::generate_n(std::back_inserter(plan.enemy), enemyWaves, team);
    // About half of the battles end against a boss. This needs at least one enemy wave.
    if (random(0, 1)) plan.enemy.back().HeroList[0].State = EBattleHeroState::Boss;
    return buildBattle(world, std::move(plan));
}

static void touchAnything(Battle& battle, BattleDriver& driver) {
    constexpr std::array Kinds = {Command::BigSkill, Command::Legend, Command::Focus, Command::Ball};
    Command::Kind kind = anyOf(Kinds);
    // The numbers reach from -1 to 30 on purpose, so many commands name nobody suitable and have
    // to be refused without harm. Balls have small numbers, hence the narrower range.
    battle.command(kind, random(-1, kind == Command::Ball ? 4 : 30));
    if (random(0, 9) == 0) driver.tapRing();
    // Speed changes and the two commands below are rare, so that long stretches are played under
    // the same conditions.
    if (random(0, 99) == 0) driver.speedIndex = random(1, 3);
    if (random(0, 499) == 0) battle.command(Command::Auto, random(0, 1));
    if (random(0, 499) == 0) battle.command(Command::LegendEnergy, 50);
}

TEST(BattleRecordings, ARestlessPlayerStallsNothingAndIsRecordedTruly) {
    // The second number is the kind of trial and is 0 where it is left out.
    constexpr std::array<std::array<int, 2>, 6> Kinds = {{{COMBAT_TYPE_FORCE},
                                                          {COMBAT_TYPE_FORCEELITE},
                                                          {COMBAT_TYPE_ARENA},
                                                          {COMBAT_TYPE_WORLDBOSS},
                                                          {COMBAT_TYPE_TRIAL1, ETrialType::RoundKill},
                                                          {COMBAT_TYPE_TRIAL2, ETrialType::RoundLive}}};
    TestPlayer player;
    const char* asked = std::getenv("BATTLES");
    // The six kinds take turns by seed, so the usual 18 battles play each of them three times.
    // BATTLES asks for more or fewer.
    for (int seed = 0; seed < (asked ? std::atoi(asked) : 18); ++seed) {
        SCOPED_TRACE(format("seed %d", seed));
        // Teams, frame lengths and taps all come from this generator, so the seed named in a
        // failure is enough to repeat it. An extra draw anywhere changes what follows.
        seedRandom(seed);
        auto [type, trial] = Kinds[seed % Kinds.size()];
        BattleInfo info = wavesOfPlayers(player.world(), type == COMBAT_TYPE_FORCEELITE ? 2 : 1, random(1, 3));
        info.RandomSeed = seed;
        Battle battle(info, {type, trial, 0, 50, isCombatTypePvP(type)});
        BattleDriver driver(battle, 3600);
        while (!battle.isFinished()) {
            driver.update(random(1, 100) / 1000.0);
            touchAnything(battle, driver);
        }
        EXPECT_EQ(battle.timeouts, 0);
        EXPECT_FALSE(battle.rounds.timeIsUp);
        // Replays the recorded commands. A tap that had an effect but was not recorded, or was
        // recorded at the wrong moment, would show here.
        EXPECT_EQ(checksumOf(battle.recording()), battle.checksum());
    }
}
