#include "engine/sound/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <condition_variable>
#include <future>
#include <mutex>
#include <thread>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/sound/score.h"

namespace {

constexpr int MusicChannels = 2, Channels = 32, SwitchTime = 250;  // two pieces overlap while one replaces the other

struct Sound {
    std::string name;
    std::vector<std::int16_t> samples;  // empty when the chunk has its own
    Mix_Chunk* chunk = nullptr;
    ~Sound() { Mix_FreeChunk(chunk); }
};
using SoundRef = std::shared_ptr<Sound>;

// Does one job after the other on a thread of its own.
class Worker {
public:
    ~Worker() {
        if (!thread.joinable()) return;
        add(nullptr);
        thread.join();
    }
    void add(std::function<void()> job) {
        std::lock_guard lock(mutex);
        jobs.push_back(std::move(job));
        if (!thread.joinable()) thread = std::thread([this] { run(); });
        arrived.notify_one();
    }
    void finishJobs() {
        auto last = std::make_shared<std::promise<void>>();
        add([last] { last->set_value(); });
        last->get_future().wait();
    }

private:
    void run() {
        for (;;) {
            std::unique_lock lock(mutex);
            arrived.wait(lock, [this] { return !jobs.empty(); });
            auto job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            if (!job) return;
            job();
        }
    }

    std::mutex mutex;
    std::condition_variable arrived;
    std::deque<std::function<void()>> jobs;
    std::thread thread;
};

class Player {
public:
    Player() {
        findScore("");  // reads the recipes, which must outlive the threads that play them
        // Asked first, because opening what is not there fills the log of everybody without a sound card.
        open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0 &&
               Mix_OpenAudioDevice(SampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
        if (!open) return;
        Mix_AllocateChannels(Channels);
        Mix_ReserveChannels(MusicChannels);
    }
    ~Player() {
        closing = true;
        musicians.reset();
        helpers.reset();
        if (open) Mix_HaltChannel(-1);
        for (Playing& channel : channels) channel = {};
        effects.clear();
        if (open) Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void music(const std::string& name, bool loop) {
        if (!open) return;
        tellBroken();
        std::lock_guard lock(mutex);
        int order = ++musicOrder;
        auto isOutdated = [=, this] { return closing || musicOrder != order; };
        auto start = [=, this](const SoundRef& sound) {
            if (!isOutdated()) startMusic(sound, loop);
        };
        if (SoundRef known = musicAtHand(name); known || name.empty()) start(known);
        else load(*musicians, name, isOutdated, start);
        musicians->add([=, this] { dropFadedMusic(isOutdated); });
    }

    int effect(const std::string& name, bool loop) {
        int id = ++lastId;
        if (!open) return id;
        tellBroken();
        std::lock_guard lock(mutex);
        if (auto known = effects.find(name); known != effects.end()) return startEffect(id, known->second, loop), id;
        waiting.insert(id);
        preload(name, [=, this](const SoundRef& sound) {
            if (waiting.erase(id)) startEffect(id, sound, loop);
        });
        return id;
    }

    void preload(const std::string& name, std::function<void(const SoundRef&)> then = [](auto&) {}) {
        if (open)
            load(
                *helpers, name, [this] { return closing.load(); },
                [=, this](const SoundRef& sound) { then(effects[name] = sound); });
    }

    void stop(std::optional<int> id) {  // none: all
        if (!open) return;
        std::lock_guard lock(mutex);
        std::erase_if(waiting, [id](int other) { return !id || other == id; });
        for (int channel = MusicChannels; channel < Channels; ++channel)
            if (!id || channels[channel].id == id) Mix_FadeOutChannel(channel, 30);
    }

    void setVolume(float& which, float volume) {
        std::lock_guard lock(mutex);
        which = std::clamp(volume, 0.f, 1.f);
        for (int channel = 0; channel < Channels; ++channel) applyVolume(channel);
    }

    void pause(bool pause) {
        if (!open) return;
        if (pause) Mix_Pause(-1);
        else Mix_Resume(-1);
    }

    void forget() {
        std::lock_guard lock(mutex);
        effects.clear();  // those that play are held by their channels
        for (int channel = MusicChannels; channel < Channels; ++channel)
            if (open && !Mix_Playing(channel)) channels[channel] = {};
    }

    void finishLoading() {
        musicians->finishJobs();
        helpers->finishJobs();
    }

    float musicVolume = 1, effectVolume = 1;

private:
    struct Playing {
        int id = 0;
        SoundRef sound;
    };

    template <class Stop, class Then>
    void load(Worker& worker, const std::string& name, Stop stop, Then then) {
        std::string file = findAsset(name);
        auto score = findScore(name);
        if (file.empty() && !score) warning("no sound \"%s\"", name);
        worker.add([=, this] {
            if (stop()) return;
            auto sound = std::make_shared<Sound>(name);
            if (!file.empty()) sound->chunk = Mix_LoadWAV(file.c_str());
            bool damaged = !file.empty() && !sound->chunk;
            if (!sound->chunk && score) {
                sound->samples = synthesise(*score, stop);
                auto bytes = reinterpret_cast<Uint8*>(sound->samples.data());
                sound->chunk = Mix_QuickLoad_RAW(bytes, Uint32(sound->samples.size() * 2));
            }
            std::lock_guard lock(mutex);
            if (damaged) broken.push_back(file);
            then(sound);
        });
    }

    void tellBroken() {  // only this thread may write to the log
        std::vector<std::string> files;
        if (std::lock_guard lock(mutex); !broken.empty()) files.swap(broken);
        for (auto& file : files) warning("%s can't be played", file);
    }

    SoundRef musicAtHand(const std::string& name) const {  // it plays, or still fades out
        for (int channel = 0; channel < MusicChannels; ++channel)
            if (auto& known = channels[channel].sound; known && known->name == name) return known;
        return nullptr;
    }

    // A piece takes ten megabytes and more.
    void dropFadedMusic(const std::function<bool()>& isOutdated) {
        if (isOutdated()) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(SwitchTime));
        std::lock_guard lock(mutex);
        if (isOutdated()) return;
        Mix_HaltChannel(1 - musicChannel);
        channels[1 - musicChannel] = {};
    }

    void startMusic(const SoundRef& sound, bool loop) {
        Mix_FadeOutChannel(musicChannel, SwitchTime);
        musicChannel = 1 - musicChannel;
        channels[musicChannel] = {0, sound};
        if (!sound || !sound->chunk) return;
        applyVolume(musicChannel);
        Mix_FadeInChannel(musicChannel, sound->chunk, loop ? -1 : 0, loop ? SwitchTime : 10);
    }

    void startEffect(int id, const SoundRef& sound, bool loop) {
        int channel = sound->chunk ? Mix_PlayChannel(-1, sound->chunk, loop ? -1 : 0) : -1;
        if (channel < 0) return;  // so many at once that nobody would hear it
        channels[channel] = {id, sound};
        applyVolume(channel);
    }

    void applyVolume(int channel) {  // through the sound itself, as a channel's own volume belongs to its fading
        if (auto& sound = channels[channel].sound; sound && sound->chunk)
            Mix_VolumeChunk(sound->chunk, int((channel < MusicChannels ? musicVolume : effectVolume) * MIX_MAX_VOLUME));
    }

    bool open = false;
    std::mutex mutex;
    std::atomic<bool> closing = false;
    std::atomic<int> musicOrder = 0;  // only the last order counts, however long the earlier ones take
    int musicChannel = 0, lastId = 0;
    std::array<Playing, Channels> channels;
    std::map<std::string, SoundRef> effects;
    std::set<int> waiting;  // effects that are still loading
    std::vector<std::string> broken;
    std::unique_ptr<Worker> musicians = std::make_unique<Worker>(), helpers = std::make_unique<Worker>();
};

Player& player() {
    static Player instance;
    return instance;
}

}

void playMusic(std::string_view name, bool loop) { player().music(std::string(name), loop); }
void setMusicVolume(float volume) { player().setVolume(player().musicVolume, volume); }
float musicVolume() { return player().musicVolume; }
int playEffect(std::string_view name, bool loop) { return player().effect(std::string(name), loop); }
void stopEffect(int id) { player().stop(id); }
void stopAllEffects() { player().stop({}); }
void setEffectVolume(float volume) { player().setVolume(player().effectVolume, volume); }
float effectVolume() { return player().effectVolume; }
void preloadSound(std::string_view name) { player().preload(std::string(name)); }
void pauseSound(bool pause) { player().pause(pause); }
void forgetSounds() { player().forget(); }
void waitForSounds() { player().finishLoading(); }
