// The game's sound: music that fades from one track into the next, and effects, limited so that they never turn into
// noise. The volumes are device settings from 0 to 100.
#pragma once
#include "engine/std.h"

class qnAudioSystem {
public:
    qnAudioSystem();
    ~qnAudioSystem();
    void update(float dt);

    void playMusic(const std::string& path);                    // does nothing if that track is already playing
    int playSound(const std::string& path, bool loop = false);  // -1: refused
    // Lowers the music for `duration` seconds. The next such sound ends this one.
    void playSoundOutInMusic(const std::string& path, float duration = 5);
    void stopSound(int id);
    void stopAllSound();
    void setMusicVolume(float volume);
    void setEffectVolume(float volume);
    const std::string& currentMusic() const { return current_; }

    std::function<bool()> muted;  // the player has switched the sounds off

private:
    struct Fade {
        float from, to, time, passed = 0;
    };
    void fade(float to, float time);

    std::string current_;
    bool loops_ = false;
    float music_ = 1, effects_ = 1, level_ = 0;
    std::optional<Fade> fade_;
    bool next_ = false;  // a track will start once the fade has ended
    float lowered_ = 0;  // seconds for which the music stays lowered
    int soloist_ = -1;   // the sound for which it was
    std::unordered_map<std::string, double> started_;
    int count_ = 0;  // effects started since the last one-second tick
};
inline std::unique_ptr<qnAudioSystem> g_Audio;
