/*
 * Plays effects on SDL_mixer's channels and feeds music to its hook, with one Player behind the
 * free functions at the end. For an effect, a background errand turns the name into a file or a
 * score and then into a chunk. Kept effects start directly, while others stay in `waiting` until
 * their errand has a take to start. Music skips the channels: musicSource hands out pieces of up
 * to a second, and SDL's audio thread pulls the mix.
 */
#include "engine/sound/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <mutex>

#include "engine/base/aside.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/sound/music.h"
#include "engine/sound/score.h"

namespace {

constexpr int Channels = 32;

// A made sound's chunk points into `samples` without owning them, so both must live equally long.
// Mix_FreeChunk runs before `samples` goes, and first stops the channels that play the chunk.
struct Sound {
    Samples samples;  // empty when the chunk has its own
    Mix_Chunk* chunk = nullptr;
    ~Sound() { Mix_FreeChunk(chunk); }
};
using SoundRef = std::shared_ptr<Sound>;

// There is no chunk while there is no device. Long files are read again each time, which takes milliseconds: the
// heroes' voices would add up to 60 MB.
bool isKept(const Sound& sound) {
    constexpr Uint32 Longest = 2 * SampleRate * 4;  // bytes
    return sound.chunk && (!sound.samples.empty() || sound.chunk->alen <= Longest);
}

class Player {
public:
    Player() {
        findScore("");  // reads the recipes, which must outlive the threads that play them
        // Checked first, because opening a missing device fills the log on machines without a sound card.
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || SDL_GetNumAudioDevices(0) == 0) return;
        SDL_AddEventWatch(noticeLoss, this);  // before there is something to lose
        open = openDevice();
    }
    // The order matters: first the event watch, the music hook and the helpers end, so that
    // nothing calls into the player any more. Then the channels stop, and the chunks are freed
    // before SDL_mixer closes.
    ~Player() {
        SDL_DelEventWatch(noticeLoss, this);
        if (open) Mix_HookMusic(nullptr, nullptr);
        stopHelpers();
        if (open) Mix_HaltChannel(-1);
        for (Playing& channel : channels) channel = {};
        effects.clear();
        if (open) Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    // Until there is another one, SDL goes on taking the sound, so the music keeps its place.
    void replaceLostDevice() {
        if (!isLost || SDL_GetNumAudioDevices(0) == 0) return;
        std::lock_guard lock(mutex);
        // Cleared before the new device is opened, so that a loss noticed meanwhile isn't
        // overwritten. If opening fails it is set again, and the next call retries.
        isLost = false;
        Mix_CloseAudio();
        if (!openDevice()) isLost = true;
    }

    void prepareMusic(const std::string& name, bool loop) {
        if (!open && !listened) return;
        music.prepare(name.empty() ? nullptr : musicSource(name, loop));
    }
    void startMusic(float volume) {
        if (open || listened) music.start(volume);
    }
    void listen(float seconds) {
        listened = true;
        Samples heard(2 * std::size_t(seconds * SampleRate));
        music.mix(heard);
    }

    int effect(const std::string& name, bool loop) {
        // Ids start at 1, so the 0 of an unused channel matches none. Without a device the caller
        // still gets one.
        int id = ++lastId;
        if (!open) return id;
        std::lock_guard lock(mutex);
        // An entry only comes into being when a take is added, so its list is never empty here.
        if (auto known = effects.find(name); known != effects.end()) {
            startEffect(id, known->second[chance() % known->second.size()], loop);
            return id;
        }
        // Entered under the same lock as load(), so the errand can't search `waiting` before this
        // effect is in it.
        waiting[id] = {name, loop};
        load(name).need(Errand::AtOnce);
        return id;
    }

    void preload(const std::string& name) {
        std::lock_guard lock(mutex);
        if (open && !effects.contains(name)) load(name);
    }

    void stop(std::optional<int> id) {  // none: all, which includes the sound of the tap that has led to this
        if (!open) return;
        const int fade = id ? 30 : 300;  // milliseconds
        std::lock_guard lock(mutex);
        // An effect that is still loading is forgotten, or it would start after it was stopped.
        std::erase_if(waiting, [id](auto& other) { return !id || other.first == id; });
        for (int channel = 0; channel < Channels; ++channel)
            if (!id || channels[channel].id == id) Mix_FadeOutChannel(channel, fade);
    }

    void setEffectVolume(float volume) {
        std::lock_guard lock(mutex);
        effectVolume = volume;
        for (int channel = 0; channel < Channels; ++channel) applyVolume(channel);
    }

    void finishLoading() {
        std::unique_lock lock(mutex);
        // Waits on a copy with the mutex released: an errand needs the mutex to hand over its
        // takes, so waiting with it held would never end.
        const auto last = loading;
        lock.unlock();
        for (auto& [name, errand] : last) errand->wait();
    }

    Music music;
    float effectVolume = 1;

private:
    struct Playing {
        int id = 0;
        SoundRef sound;
    };
    struct Waiting {
        std::string name;
        bool loop;
    };

    bool openDevice() {
        // The last 0 allows no other format, so SDL converts where the device differs. Chunks
        // therefore stay usable after the device is replaced. 1024 frames are about 23 ms.
        if (Mix_OpenAudioDevice(SampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) return false;
        Mix_AllocateChannels(Channels);
        Mix_HookMusic([](void* self, Uint8* sound, int bytes) { static_cast<Player*>(self)->mix(sound, bytes); }, this);
        return true;
    }
    static int noticeLoss(void* self, SDL_Event* event) {  // on any thread
        const SDL_AudioDeviceEvent& device = event->adevice;
        const bool isOurs = event->type == SDL_AUDIODEVICEREMOVED && !device.iscapture && device.which != 0;
        if (isOurs) static_cast<Player*>(self)->isLost = true;
        return 0;
    }
    // Runs on SDL's audio thread and must not lock `mutex`: replaceLostDevice holds it while
    // Mix_CloseAudio waits for this thread, so neither would go on.
    void mix(Uint8* sound, int bytes) { music.mix({reinterpret_cast<std::int16_t*>(sound), std::size_t(bytes) / 2}); }

    // A sound's file, or else the score from its recipe.
    struct Origin {
        std::string name, file;
        std::optional<Score> score;
    };
    static Origin find(const std::string& name) {
        Origin from{name, findAsset(name), findScore(name)};
        if (from.file.empty() && !from.score) warning("no sound \"%s\"", name);
        return from;
    }
    // What is heard all the time would be tiresome at a single pitch.
    static std::vector<Origin> takesOf(const Origin& from) {
        std::vector takes{from};
        if (!from.file.empty() || !from.score || from.score->vary == 0) return takes;
        // With a `vary` of 1 the two further takes are a semitone up and down: 440 Hz becomes
        // about 466 and 415.
        for (float semitones : {from.score->vary, -from.score->vary})
            for (Note& note : takes.emplace_back(from).score->notes) note.pitch *= std::exp2(semitones / 12);
        return takes;
    }
    static SoundRef read(const Origin& from) {  // without a chunk if there is no file, or a damaged one
        auto sound = std::make_shared<Sound>();
        if (!from.file.empty() && !(sound->chunk = Mix_LoadWAV(from.file.c_str())))
            warning("%s can't be played", from.file);
        return sound;
    }
    static SoundRef make(const Origin& from) {
        SoundRef sound = read(from);
        if (!sound->chunk && from.score) {
            sound->samples = synthesise(*from.score);
            auto bytes = reinterpret_cast<Uint8*>(sound->samples.data());
            // SDL_mixer doesn't copy these bytes, so `samples` must not be resized from now on.
            sound->chunk = Mix_QuickLoad_RAW(bytes, Uint32(sound->samples.size() * 2));
        }
        return sound;
    }

    // Returns a function that gives the next piece at each call, and an empty one when nothing is
    // left. A readable file comes first; otherwise a looping score is performed bit by bit, and
    // any other is made whole at the first call.
    static MusicSource musicSource(const std::string& name, bool loop) {
        const Origin from = find(name);
        auto performance = loop && from.score ? std::make_shared<Performance>(*from.score) : nullptr;
        return [=, whole = SoundRef(), at = Uint32(0)]() mutable {
            constexpr Uint32 Second = SampleRate * 4;
            if (!whole) whole = performance ? read(from) : make(from);
            if (!whole->chunk) return performance ? performance->next(1) : Samples();
            // A looping file of 2.5 s gives pieces of 1, 1 and 0.5 s, then starts over. Without a
            // loop `at` stays at the end, and the length becomes 0.
            if (loop && at == whole->chunk->alen) at = 0;
            auto* next = reinterpret_cast<const std::int16_t*>(whole->chunk->abuf + at);
            const Uint32 length = std::min(whole->chunk->alen - at, Second);
            at += length;
            return Samples(next, next + length / 2);
        };
    }

    Errand& load(const std::string& name) {
        ErrandRef& errand = loading[name];
        if (!errand || errand->isDone())
            errand = doAside([=, this, from = find(name)] {
                // Takes are made without the lock and handed over one by one, so waiting effects
                // start with the first, at the written pitch, before the others are made.
                for (auto& take : takesOf(from)) {
                    SoundRef sound = make(take);
                    std::lock_guard lock(mutex);
                    if (isKept(*sound)) effects[name].push_back(sound);
                    std::erase_if(waiting, [&](auto& other) {
                        auto& [id, effect] = other;
                        if (effect.name != name) return false;
                        startEffect(id, sound, effect.loop);
                        return true;
                    });
                }
                std::lock_guard lock(mutex);
                loading.erase(name);
            });
        return *errand;
    }

    void startEffect(int id, const SoundRef& sound, bool loop) {
        int channel = sound->chunk ? Mix_PlayChannel(-1, sound->chunk, loop ? -1 : 0) : -1;
        if (channel < 0) return;  // too many at once: nobody would hear it
        channels[channel] = {id, sound};
        applyVolume(channel);
    }

    void applyVolume(int channel) {  // on the sound itself, as the channel's volume is used for fading
        if (auto& sound = channels[channel].sound; sound && sound->chunk)
            Mix_VolumeChunk(sound->chunk, int(effectVolume * MIX_MAX_VOLUME));
    }

    bool open = false, listened = false;
    std::atomic<bool> isLost = false;  // the device, such as headphones
    // Guards channels, effects, waiting, loading, chance and effectVolume while errands can run.
    // load, startEffect and applyVolume expect the caller to hold it.
    std::mutex mutex;
    int lastId = 0;
    std::array<Playing, Channels> channels;
    std::map<std::string, std::vector<SoundRef>> effects;  // one or three takes of each
    std::minstd_rand chance;
    std::map<std::string, ErrandRef> loading;
    std::map<int, Waiting> waiting;  // effects that are still loading
};

Player& player() {
    static Player instance;
    return instance;
}

}

void replaceLostDevice() { player().replaceLostDevice(); }
void prepareMusic(std::string_view name, bool loop) { player().prepareMusic(std::string(name), loop); }
void startMusic(float volume) { player().startMusic(volume); }
bool isMusicHeard() { return player().music.isHeard(); }
bool isMusicOver() { return player().music.isOver(); }
void setMusicVolume(float volume) { player().music.volume = std::clamp(volume, 0.f, 1.f); }
float musicVolume() { return player().music.volume; }
int playEffect(std::string_view name, bool loop) { return player().effect(std::string(name), loop); }
void stopEffect(int id) { player().stop(id); }
void stopAllEffects() { player().stop({}); }
// Clamping matters below 0 too: Mix_VolumeChunk takes a negative volume as a question and changes
// nothing.
void setEffectVolume(float volume) { player().setEffectVolume(std::clamp(volume, 0.f, 1.f)); }
void preloadSound(std::string_view name) { player().preload(std::string(name)); }
void waitForSounds() { player().finishLoading(); }
void listenToMusic(float seconds) { player().listen(seconds); }
