/*
 * Makes effects and music from their scores, or plays them through the device, and checks the
 * result. findScore gives the notes for a file name, and synthesise or Performance turns them into
 * 16 bit samples, left and right in turn, so a second takes 2 * SampleRate of them. The tests of
 * Music at the end need no device: prepare hands over a function that makes samples, helpFor lets
 * it run, and mix fetches what is heard. Tests that change the asset folders put them back, as
 * later tests share them.
 */
#include "engine/sound/sound.h"

#include <signal.h>
#include <sys/resource.h>

#include <future>
#include <thread>

#include "engine/base/aside.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/sound/music.h"
#include "engine/sound/score.h"
#include "tests/expect.h"

namespace {
// Both run from 0 to 1, where 1 is the loudest a 16 bit sample can be; loudness is the root of the
// mean square, so a short peak counts for little.
struct Heard {
    float peak = 0, loudness = 0;
};
}
static Heard listen(const std::vector<std::int16_t>& samples) {
    Heard heard;
    for (std::int16_t sample : samples) {
        float value = std::abs(sample / 32768.f);
        heard.peak = std::max(heard.peak, value);
        // Divides inside the loop, so an empty sound gives 0 rather than a division by 0.
        heard.loudness += value * value / samples.size();
    }
    heard.loudness = std::sqrt(heard.loudness);
    return heard;
}

TEST(Sound, EveryEffectIsHeardAndNoneHurts) {
    for (auto name :
         {"ui_click", "ui_tab", "ui_cancel", "ui_award", "ui_itemget", "ui_herostar", "ui_newhero", "ui_gold_fall_3_1",
          "attack_quantou", "attack_dian", "bomb_2", "cure", "behit_shaonv", "die_biaohannan", "ui_bosscoming"}) {
        auto score = findScore(format("audio/sound/tz_%s.mp3", name));
        ASSERT_TRUE(score) << name;
        auto samples = synthesise(*score);
        Heard heard = listen(samples);
        EXPECT_LT(samples.size(), 5u * SampleRate * 2) << name;
        EXPECT_LT(heard.peak, 0.6f) << name;
        EXPECT_GT(heard.loudness, 0.01f) << name;
        EXPECT_LT(std::abs(samples.back()), 50) << name;  // ends softly
    }
}

// A phone's small speaker plays little below 450 Hz.
static float loudnessOnAPhone(const Samples& samples) {
    constexpr float Keep = 0.938f;  // of what a filter for such low tones has let through so far
    float sum = 0;
    std::array<float, 2> in{}, out{};  // two filters in a row, for the left channel
    for (std::size_t i = 0; i < samples.size(); i += 2) {
        float value = samples[i] / 32768.f;
        for (int filter : {0, 1}) {
            // Lets changes through and a steady level die away: an input that stays at 1 comes out
            // as 1, 0.938, 0.880 and so on. Low tones change slowly, so they lose the most.
            out[filter] = out[filter] * Keep + value - std::exchange(in[filter], value);
            value = out[filter];
        }
        sum += value * value;
    }
    return std::sqrt(sum / (samples.size() / 2));
}

TEST(Sound, DeepSoundsAreHeardOnAPhone) {
    for (auto name : {"attack_quantou", "die_biaohannan", "ui_cancel", "ui_bosscoming", "ui_readygo"})
        EXPECT_GT(loudnessOnAPhone(synthesise(*findScore(format("audio/sound/tz_%s.mp3", name)))), 0.016f) << name;
}

// The game plays it in the frame in which the weapon touches, so it must not begin with the swing.
TEST(Sound, ABlowIsHeardAsItLands) {
    // A twentieth of a second in two channels; a sound must be at least this long for the range
    // taken below.
    constexpr int Moment = SampleRate / 20 * 2;
    for (auto name : {"lxh_rx", "quantou", "fire", "lightning", "water", "poison", "blood"}) {
        auto samples = synthesise(*findScore(format("audio/sound/tz_attack_%s.mp3", name)));
        EXPECT_GT(listen({samples.begin(), samples.begin() + Moment}).loudness, listen(samples).loudness) << name;
    }
}

// What a player tells apart by ear has a score of its own.
TEST(Sound, DifferentThingsSoundDifferent) {
    std::set<std::vector<float>> scores;
    auto names = {"sound/tz_attack_lxh_rx", "sound/tz_attack_fire",   "sound/tz_attack_lightning",
                  "sound/tz_attack_water",  "sound/tz_attack_poison", "sound/tz_attack_blood",
                  "music/tz_cheer_win",     "music/tz_balance_win",   "music/tz_cheer_lose",
                  "music/tz_balance_lose",  "sound/tz_ui_startfight", "sound/tz_ui_readygo",
                  "sound/tz_ui_building",   "sound/tz_homeland2",     "sound/tz_homeland4",
                  "sound/tz_homeland7",     "sound/tz_homeland15",    "sound/tz_homeland17",
                  "sound/tz_homeland18",    "sound/tz_ui_laohuji",    "sound/tz_ui_wawajikaishi"};
    for (auto name : names) {
        auto score = findScore(format("audio/%s.mp3", name));
        ASSERT_TRUE(score) << name;
        std::vector<float> pitches;
        // Compares pitches in their order and nothing else, so two scores that differ just in
        // rhythm or volume count as the same.
        for (const Note& note : score->notes) pitches.push_back(note.pitch);
        EXPECT_TRUE(scores.insert(pitches).second) << name;
    }
}

// Only two of the windows that show a battle's result have music of their own.
TEST(Sound, TheCheerAfterABattleGoesOnWhileItsResultIsShown) {
    for (auto name : {"win", "lose"}) EXPECT_GT(findScore(format("audio/music/tz_cheer_%s.mp3", name))->length, 6);
}

TEST(Sound, EachPieceOfMusicIsItsOwnAndAsLoudAsTheOthers) {
    std::set<float> lengths;
    for (auto name : {"login", "cityworld1", "cityworld2", "force1", "force4", "fight1", "fight2", "boss", "world",
                      "monopoly", "pata"}) {
        auto score = findScore(format("audio/music/tz_%s.mp3", name));
        ASSERT_TRUE(score && score->loop) << name;
        EXPECT_GT(score->length, 40) << name;
        lengths.insert(score->length);
        Heard heard = listen(Performance(*score).next(10));
        EXPECT_LT(heard.peak, 0.6f) << name;
        EXPECT_GT(heard.loudness, 0.03f) << name;
        EXPECT_LT(heard.loudness, 0.09f) << name;
    }
    EXPECT_GE(lengths.size(), 10u);
    EXPECT_FALSE(findScore("audio/music/tz_fight_cheer_win.mp3")->loop);
}

TEST(Sound, MusicRunsInALoopWithoutAClick) {
    Score piece = *findScore("audio/music/tz_monopoly.mp3");
    // Cuts the piece to 2 seconds, so that the second call to next begins just where the loop
    // closes.
    std::erase_if(piece.notes, [](const Note& note) { return note.start >= 2; });
    piece.length = 2;
    Performance performance(piece);
    Samples first = performance.next(2), again = performance.next(2);
    // Compares the left channel with itself: the last sample of first belongs to the right, so the
    // last left one is at size() - 2.
    EXPECT_LT(std::abs(again[0] - first[first.size() - 2]), 1000);
}

// Sounds can be started and stopped in any order without waiting or failing.
TEST(Sound, PlaysAndStops) {
    std::string bad = userPath("sounds/audio/sound/bad_click.mp3");
    writeFile(bad, "no sound at all");
    // The user's folder comes first, so the broken file in it is found before anything in assets.
    auto packaged = setAssetFolders({userPath("sounds"), "assets"});
    for (auto name : {"audio/music/tz_fight_cheer_win.mp3", "audio/music/tz_fight_cheer_lose.mp3"}) {
        prepareMusic(name, false);
        startMusic(1);
    }
    setMusicVolume(1.5f);
    EXPECT_EQ(musicVolume(), 1);
    int first = playEffect("audio/sound/tz_ui_click.mp3"), second = playEffect("audio/sound/tz_ui_click.mp3", true);
    EXPECT_NE(first, second);
    stopEffect(second);
    stopEffect(-1);
    expectWarning("bad_click.mp3 can't be played");  // its recipe is played instead
    playEffect("audio/sound/bad_click.mp3");
    for (int i = 0; i < 40; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        playEffect("audio/sound/tz_attack_lxh_rx.mp3");  // has several takes
    }
    stopAllEffects();
    prepareMusic("");
    startMusic(0);
    removeFile(bad);
    setAssetFolders(packaged);
}

TEST(Sound, ADamagedPieceOfMusicIsHeardLongBeforeItsWholeRecipeIsMade) {
    const std::string name = "audio/music/tz_login.mp3", bad = userPath("sounds/" + name);
    double before = threadTime();
    synthesise(*findScore(name));
    const double whole = threadTime() - before;
    writeFile(bad, "no music at all");
    auto packaged = setAssetFolders({userPath("sounds"), "assets"});
    expectWarning("tz_login.mp3 can't be played");
    helpFor(0);
    before = threadTime();
    listenToMusic(0);  // without a device, nothing is made before
    prepareMusic(name);
    startMusic(1);
    listenToMusic(0);  // asks for its beginning
    // Enough time for everything to be made, yet the limit below is half of what the whole costs:
    // the work must come in parts, and the later ones must wait until they are needed.
    helpFor(1e6);
    listenToMusic(0);
    EXPECT_TRUE(isMusicHeard());
    EXPECT_LT(threadTime() - before, whole / 2);
    prepareMusic("");
    startMusic(0);
    removeFile(bad);
    setAssetFolders(packaged);
    stopHelpers();
}

// SDL writes the sound to a file here. One that can't grow is like headphones that have been pulled out.
TEST(Sound, GoesOnWithoutTheHeadphones) {
    auto play = [](bool isMusic) {
        auto setDevice = [](const std::string& file) { setenv("SDL_DISKAUDIOFILE", file.c_str(), 1); };
        const std::string heard = userPath("heard"), click = "audio/sound/tz_ui_click.mp3";
        writeFile(heard, "");
        auto letFilesGrow = [](rlim_t most) {
            // The hard limit stays open, since an ordinary process couldn't raise it again
            // afterwards.
            const rlimit limit{most, RLIM_INFINITY};
            setrlimit(RLIMIT_FSIZE, &limit);
        };
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setDevice(userPath("pulled out"));
        // A write beyond the limit raises this signal, which would end the process; ignored, it
        // makes the write fail instead.
        signal(SIGXFSZ, SIG_IGN);
        letFilesGrow(0);
        setMusicVolume(1);  // opens the device
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        letFilesGrow(RLIM_INFINITY);
        // Its folder doesn't exist, so a new device can't be opened either; the click and
        // waitForSounds must get by without one.
        setDevice(userPath("missing/device"));
        replaceLostDevice();
        playEffect(click);
        waitForSounds();
        setDevice(heard);
        if (isMusic) {
            prepareMusic("audio/music/tz_login.mp3");
            startMusic(1);
        }
        // Silence is written as zeros, so any other byte is sound.
        auto isHeard = [&] { return readFile(heard)->find_first_not_of('\0') != std::string::npos; };
        for (int tries = 0; tries < 500 && !isHeard(); ++tries) {
            replaceLostDevice();
            if (!isMusic) playEffect(click);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        const bool failed = !isHeard();
        // _Exit runs no destructors, so the folder is removed by hand before it.
        std::filesystem::remove_all(userFolder());
        std::_Exit(failed);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // in a process of its own, as only the first sound opens a device
    for (bool isMusic : {true, false}) EXPECT_EXIT(play(isMusic), testing::ExitedWithCode(0), "") << isMusic;
}

// Freeing a sound waits for the device, which may be asking for more music at that moment.
TEST(Sound, APieceThatNobodyWillHearLetsTheDevicePlay) {
    Music music;
    // Declared out here because the future of std::async waits for its thread when destroyed;
    // inside the deleter that would wait without end if mix were blocked.
    std::future<void> device;
    bool played = false;
    // A shared_ptr calls its deleter even for a null pointer, so this tells when the last owner
    // lets go. At that moment another thread calls mix; should music hold a lock that mix needs,
    // the 5 seconds run out and played stays false.
    std::shared_ptr<void> sound(nullptr, [&](void*) {
        device = std::async(std::launch::async, [&, more = Samples(100)]() mutable { music.mix(more); });
        played = device.wait_for(std::chrono::seconds(5)) == std::future_status::ready;
    });
    music.prepare([sound = std::move(sound)] { return Samples(); });
    helpFor(1000);
    music.prepare(nullptr);
    EXPECT_TRUE(played);
}

TEST(Sound, AnOldPiecePlaysOnUntilTheNextIsThere) {
    helpFor(0);
    Music music;
    // 4 seconds of one level, so the last sample heard is simply level times volume.
    auto steady = [](std::int16_t level) { return [level] { return Samples(8 * SampleRate, level); }; };
    auto heard = [&] {
        Samples sound(SampleRate);  // half a second
        music.mix(sound);
        return sound.back();
    };
    music.prepare(steady(1000));
    music.start(1);
    helpFor(1000);
    EXPECT_EQ(heard(), 1000);
    music.volume = 0.1f;
    music.prepare(steady(2000));
    music.start(0.5f);
    // Half a second for the volume to settle at its new value before it is measured.
    heard();
    // start(0.5f) is meant for the new piece; the old one keeps the volume set above: 1000 * 0.1 =
    // 100. Once the new one is made, it is heard at 2000 * 0.5 = 1000.
    EXPECT_EQ(heard(), 100);  // the new piece isn't ready yet
    EXPECT_FALSE(music.isHeard());
    helpFor(1000);
    EXPECT_EQ(heard(), 1000);
    EXPECT_TRUE(music.isHeard());
    music.prepare(nullptr);
    music.start(0);
    heard();
    EXPECT_EQ(heard(), 0);
    stopHelpers();
}

// Then the next one needn't wait for it to fade.
TEST(Sound, APieceThatDoesNotLoopIsOverOnceItHasBeenHeard) {
    Music music;
    EXPECT_TRUE(music.isOver());
    // One second of sound on the first call, then nothing, which marks the end.
    music.prepare([left = 1]() mutable { return Samples(left-- > 0 ? 2 * SampleRate : 0, 1000); });
    music.start(1);
    std::vector<bool> over;
    // A round mixes half a second and then notes isOver: after the first, half of the piece is
    // left, after the second none.
    for (Samples half(SampleRate); over.size() < 4; over.push_back(music.isOver())) {
        helpFor(1000);
        music.mix(half);
    }
    EXPECT_EQ(over, (std::vector{false, true, true, true}));
    stopHelpers();
}

TEST(Sound, MusicThatIsSwitchedOffRestsUntilItIsHeardAgain) {
    Music music;
    int seconds = 0;
    // Makes one second a call, so seconds counts how much has been asked for.
    music.prepare([&] {
        ++seconds;
        return Samples(2 * SampleRate, 1000);
    });
    auto play = [&](int count) {
        Samples sound(2 * SampleRate);
        for (; count > 0; --count) {
            helpFor(1000);
            std::ranges::fill(sound, 0);
            music.mix(sound);
        }
        return sound.back();
    };
    music.start(0);
    play(20);
    // 20 seconds pass at volume 0, but fewer than 5 are made ahead; after that the function must
    // not be called until the volume rises.
    EXPECT_LT(seconds, 5);
    music.volume = 1;
    EXPECT_EQ(play(20), 1000);
    EXPECT_GT(seconds, 15);
    stopHelpers();
}
