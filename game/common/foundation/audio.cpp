/*
 * Plays one music track at a time and a limited number of effects. music_ is the volume that is
 * wanted, level_ the one in force at the moment. playMusic only prepares a track and begins a fade
 * down; update, which must keep being called, carries the fade on, starts the track when it ends
 * and fades it up. Button taps reach playSound through the stage's callback.
 */
#include "game/common/foundation/audio.h"

#include "engine/base/clock.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/phone/device.h"
#include "engine/scene/button.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/state_machine.h"

constexpr float Floor = 0.1f;          // volume to which music fades before the next track starts
constexpr float FadeTime = 1.5f;       // seconds
constexpr double SameSoundGap = 0.25;  // seconds between two starts of one sound

// A missing setting is written as 100 and read as 1. Otherwise 40 gives 0.4, and 150 is held to 1.
static float storedVolume(const std::string& key) {
    std::string value = qnGameCore::getConfigValue(key);
    if (value.empty()) qnGameCore::setConfigValue(key, 100);
    return value.empty() ? 1 : std::clamp(float(tonumber(value) / 100), 0.f, 1.f);
}

static bool isJingle(const std::string& path) {
    return path == AudioDefine::BGM_FIGHT_CHEER_WIN || path == AudioDefine::BGM_FIGHT_CHEER_LOSE ||
           path == AudioDefine::BGM_FIGHT_BALANCE_WIN || path == AudioDefine::BGM_FIGHT_BALANCE_LOSE;
}

// The file for a button's sound word; a plain click by default.
static std::string soundOfTag(const std::string& tag) {
    if (tag == "none") return "";
    return tag.empty() ? AudioDefine::UI_CLICK : "audio/sound/tz_ui_" + tag + ".mp3";
}

qnAudioSystem::qnAudioSystem() {
    setMusicVolume(storedVolume(CONFIG_KEY_MUSIC_VALUE));
    setEffectVolume(storedVolume(CONFIG_KEY_EFFECT_VALUE));
    // Every button clicks without having to ask for it.
    stage().onControl = [this](Node& node, std::string_view event) {
        if (event != "tap") return;
        auto* control = dynamic_cast<Control*>(&node);
        playSound(soundOfTag(control ? control->sound : ""));
    };
}

qnAudioSystem::~qnAudioSystem() {
    // The callback captures this object, so it must not outlive it.
    stage().onControl = nullptr;
    prepareMusic("");
    startMusic(0);
}

// Begins at the present level, so a fade that replaces another midway makes no jump.
void qnAudioSystem::fade(float to, float time) { fade_ = Fade{level_, to, time}; }

void qnAudioSystem::update(float dt) {
    if (g_GameStateMachine->isOneSecondPassed()) {
        count_ = 0;
        replaceLostDevice();
    }
    if (lowered_ > 0 && (lowered_ -= dt) <= 0) fade(music_, FadeTime);
    if (!fade_ || !isMusicHeard()) return;
    fade_->passed += dt;
    float part = fade_->time > 0 ? std::min(1.f, fade_->passed / fade_->time) : 1;
    level_ = fade_->from + (fade_->to - fade_->from) * part;
    ::setMusicVolume(level_);
    if (part < 1) return;
    fade_.reset();
    if (!std::exchange(next_, false)) return;
    // With music_ at 0.8, a looping track starts at 0.1 and has reached 0.45 after 0.75 seconds.
    level_ = loops_ ? std::min(Floor, music_) : music_;  // a jingle starts at full volume
    startMusic(level_);
    fade(music_, FadeTime);
}

void qnAudioSystem::playMusic(const std::string& path) {
    if (path == current_) return;
    // Must be worked out before current_ and the prepared track change.
    const bool atOnce = current_.empty() || music_ <= Floor || isMusicOver();  // else, what plays fades first
    current_ = path;
    loops_ = !isJingle(path);
    next_ = true;
    // Otherwise the end of an earlier lowering would replace this fade with one up to music_.
    lowered_ = 0;
    prepareMusic(path, loops_);
    fade(std::min(Floor, music_), atOnce ? 0 : loops_ ? FadeTime : 0.5f);
}

int qnAudioSystem::playSound(const std::string& path, bool loop) {
    const int most = getTargetPlatform() == "ios" ? 10 : 8;
    if (path.empty() || effects_ <= 0.01f || count_ > most || (muted && muted())) return -1;
    double now = getGlobalTime();
    // Refused starts leave the stored time alone: asked for at 0, 0.1, 0.2 and 0.3 seconds, a
    // sound starts at 0 and 0.3.
    auto [last, isNew] = started_.try_emplace(path, now);
    if (!isNew && now - last->second < SameSoundGap) return -1;
    last->second = now;
    ++count_;
    return playEffect(path, loop);
}

void qnAudioSystem::playSoundOutInMusic(const std::string& path, float duration) {
    int id = playSound(path);
    if (id < 0) return;
    stopSound(std::exchange(soloist_, id));
    fade_.reset();
    level_ = std::min(Floor, music_);
    // The dropped fade would have started the waiting track, so it starts here, already lowered.
    if (std::exchange(next_, false)) startMusic(level_);
    ::setMusicVolume(level_);
    lowered_ = duration;
}

void qnAudioSystem::stopSound(int id) { stopEffect(id); }
void qnAudioSystem::stopAllSound() { stopAllEffects(); }

void qnAudioSystem::setMusicVolume(float volume) {
    music_ = level_ = std::clamp(volume, 0.f, 1.f);
    // While a track waits, the fade must go on, as its end is what starts that track.
    if (!next_) fade_.reset();
    if (isMusicHeard()) ::setMusicVolume(level_);
    else startMusic(level_);
}

void qnAudioSystem::setEffectVolume(float volume) {
    effects_ = std::clamp(volume, 0.f, 1.f);
    ::setEffectVolume(effects_);
}
