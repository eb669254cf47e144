/*
 * Checks music fades, button sounds and voices through the game's audio object. The fade test
 * records the volume after each frame and judges the shape of the curve, while the voice test
 * looks only at the notes of the scores.
 */
#include "game/common/foundation/audio.h"

#include <thread>

#include "engine/scene/button.h"
#include "engine/scene/stage.h"
#include "engine/sound/score.h"
#include "engine/sound/sound.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/hero_tables.h"
#include "tests/game.h"

// How loud the old and the new music are, frame by frame. The device plays in real time.
TEST(Audio, AChangeOfMusicFadesOutAndThenIn) {
    Game game({.start = Start::Empty});
    // Runs a frame before it asks, because the old music may still be loud when a change begins.
    // The limit of 5000 frames turns a fade that never ends into a failure instead of a hang.
    auto volumesUntil = [&](auto is) {
        std::vector<float> volumes;
        do {
            game.run(1 / 30.);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            volumes.push_back(musicVolume());
        } while (!is() && volumes.size() < 5000);
        return volumes;
    };
    auto isLoud = [] { return isMusicHeard() && musicVolume() == 1; };

    g_Audio->setMusicVolume(1);
    g_Audio->playMusic("audio/music/tz_login.mp3");
    auto first = volumesUntil(isLoud);
    // More than 30 frames in between, at 30 frames per second, mean a fade of over a second of
    // game time.
    EXPECT_GT(std::ranges::count_if(first, [](float volume) { return volume > 0.1f && volume < 1; }), 30);

    g_Audio->playMusic("audio/music/tz_boss.mp3");
    auto change = volumesUntil(isLoud);
    auto lowest = std::ranges::min_element(change);
    EXPECT_NEAR(*lowest, 0.1f, 0.05f);
    // Equal neighbours are allowed, so the volume may rest at a level but not turn back on its way
    // down or up.
    EXPECT_TRUE(std::is_sorted(change.begin(), lowest, std::greater()));
    EXPECT_TRUE(std::is_sorted(lowest, change.end()));
}

// A sound that has just been played is refused, which tells the one of the tap.
TEST(Audio, AButtonPlaysTheSoundThatItsLayoutNames) {
    Game game({.start = Start::Empty});
    g_Audio->setEffectVolume(1);
    Button button;
    button.sound = "entergame";
    stage().onControl(button, "tap");
    EXPECT_EQ(g_Audio->playSound("audio/sound/tz_ui_entergame.mp3"), -1);
    EXPECT_NE(g_Audio->playSound(AudioDefine::UI_CLICK), -1);
}

TEST(Audio, HeroinesSpeakHigherThanHeroes) {
    Game game({.start = Start::Empty});
    constexpr int Man = 1001;
    auto pitch = [](const std::string& voice) { return findScore(voice)->notes[0].pitch; };
    for (auto& hero : qnHeroAvatarTable) {
        if (hero.avatarId >= HeroAvatarRow::FirstBoss) continue;
        for (auto voice : {&HeroAvatarRow::voiceClick, &HeroAvatarRow::voiceDes})
            EXPECT_EQ(pitch(hero.*voice) > pitch(qnHeroAvatarTable[Man].*voice), !hero.sex) << hero.name;
    }
}
