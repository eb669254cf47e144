/*
 * Turns scores into samples. Studio::play adds a note to three lines, for left, right and the
 * echo's share, and take removes the next samples from their front and mixes in the room.
 * synthesise plays a whole score and then sets its loudness by measuring it. Performance keeps one
 * Studio between calls and plays only the notes due in the next piece; what sounds beyond it stays
 * in the lines, so the pieces join without a gap.
 */
#include "engine/sound/synth.h"

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>, Silence = 0.0004f;

struct Noise {  // the same for every run
    std::uint32_t state = 1;
    float operator()() {
        state = state * 1664525 + 1013904223;
        return float(std::int32_t(state)) / 2147483648.f;
    }
};

class Wave {  // one period of a tone with its partials
public:
    explicit Wave(const std::vector<float>& partials) {
        float sum = 0;
        // Dividing by this sum keeps the wave within -1 to 1: partials of 1 and 0.5 become 0.667
        // and 0.333.
        for (float part : partials) sum += std::abs(part);
        for (int i = 0; i <= Size; ++i)
            for (std::size_t n = 0; n < partials.size(); ++n)
                table[i] += partials[n] / std::max(sum, 0.001f) * std::sin(Turn * float(n + 1) * float(i) / Size);
    }
    // `phase` must be at least 0 and below 1. At 0.3 it reads entry 307.2, a fifth of the way from
    // 307 to 308. The table's extra entry is the neighbour of 1023.
    float operator()(float phase) const {
        float at = phase * Size;
        int index = int(at);
        return table[index] + (table[index + 1] - table[index]) * (at - index);
    }

private:
    static constexpr int Size = 1024;
    std::array<float, Size + 1> table{};
};

struct Phase {
    float at = 0;
    float step(float part) {  // `part` of a period
        at += part;
        // Takes off all whole periods, as Wave needs: 0.9 and a step of 2.3 make 3.2, which
        // becomes 0.2.
        if (at >= 1) at -= float(int(at));
        return at;
    }
};

class String {  // a plucked string: a burst of noise that goes round and gets duller
public:
    // The smoothing itself delays low frequencies by (1 - keep) / keep samples, so `delay` is
    // shorter by that much and a full round lasts one period. At 441 Hz and brightness 1 it is 100
    // - 0.05 samples. `keep` must be declared before `delay`, which uses it.
    String(float pitch, float brightness, Noise& noise)
        : line(std::size_t(SampleRate / pitch) + 2),
          keep(0.5f + brightness * 0.45f),
          delay(SampleRate / pitch - (1 - keep) / keep) {
        float soft = 0, mean = 0;
        for (float& sample : line) mean += sample = soft += (noise() - soft) * (0.25f + 0.5f * brightness);
        // Without this the burst's average would go round as well and fade only slowly, since the
        // smoothing lets it pass.
        for (float& sample : line) sample -= mean / line.size();
    }
    float operator()() {
        float from = float(at) - delay;
        if (from < 0) from += float(line.size());
        std::size_t index = std::size_t(from), next = index + 1 < line.size() ? index + 1 : 0;
        float value = line[index] + (line[next] - line[index]) * (from - float(index));
        last += (value - last) * keep;
        line[at] = last * 0.998f;
        if (++at == line.size()) at = 0;
        return value * 2;
    }

private:
    std::vector<float> line;
    float keep, delay, last = 0;
    std::size_t at = 0;
};

class Band {  // lets through the frequencies around a pitch
public:
    float operator()(float in, float pitch, float width) {  // pitch: periods a sample
        // The limit, 6615 Hz, keeps the feedback stable, as a much larger step would make it grow
        // without end. A smaller `width` rings longer.
        float f = Turn * std::min(pitch, 0.15f);
        low += f * band;
        band += f * (in - low - width * band);
        return band;
    }

private:
    float low = 0, band = 0;
};

// A room: echoes that go in circles, each duller than the last.
class Room {
public:
    explicit Room(int spread) {
        for (int length : {1116, 1188, 1277, 1356, 1422, 1491}) combs.push_back({std::vector<float>(length + spread)});
        for (int length : {556, 441, 225}) smears.push_back({std::vector<float>(length + spread)});
    }
    float operator()(float in) {
        float out = 0;
        for (Loop& comb : combs) {
            float& sample = comb.next();
            out += sample;
            comb.soft += (sample - comb.soft) * 0.55f;
            sample = in + comb.soft * 0.82f;
        }
        for (Loop& smear : smears) {
            float& sample = smear.next();
            float before = sample;
            sample = out + before * 0.5f;
            out = before - out;
        }
        return out;
    }

private:
    struct Loop {
        std::vector<float> line;
        std::size_t at = 0;
        float soft = 0;
        // The slot it returns was last written a full line ago, and the caller fills it again,
        // which makes the delay.
        float& next() {
            if (++at >= line.size()) at = 0;
            return line[at];
        }
    };
    std::vector<Loop> combs, smears;
};

// The factor for each sample that leaves about 37% after `seconds`. The floor of 1 ms avoids a
// division by zero.
float fading(float seconds) { return std::exp(-1 / (std::max(0.001f, seconds) * SampleRate)); }

// The volume of a note over time: attack, decay to the sustained level, and release.
class Envelope {
public:
    // `top` is at least 1, because the attack divides by it. `hold` is never before it, so even
    // the shortest note finishes its attack.
    Envelope(const Voice& v, float length)
        : top(int(v.attack * SampleRate) + 1),
          hold(std::max(top, int(length * SampleRate))),
          sustain(v.sustain),
          fall(fading(v.decay)),
          release(fading(v.release)) {}
    float operator()() {
        if (++now <= top) return level = float(now) / top;
        return level = now > hold ? level * release : sustain + (level - sustain) * fall;
    }
    // The level starts at 0, so it only counts after the attack. A voice without sustain can end
    // long before the note's length.
    bool over() const { return now > top && level < Silence; }

private:
    int top, hold, now = 0;
    float sustain, fall, release, level = 0;
};

float bent(const Voice& v, float seconds) {  // factor by which the pitch is off at this time
    float cents = v.vibrato > 0 ? v.vibrato * std::sin(Turn * 5.3f * seconds) * std::min(1.f, seconds * 3) : 0;
    // A slide of 2 over 0.1 s starts 200 cents up, a factor of 1.122, and has 100 cents left after
    // 0.05 s. A slideTime of 0 never gets to the division.
    if (seconds < v.slideTime) cents += v.slide * 100 * (1 - seconds / v.slideTime);
    return cents == 0 ? 1 : std::exp2(cents / 1200);
}

// Mixes notes and adds the echo of the room.
class Studio {
public:
    void play(const Note& note, std::size_t at) {  // `at`: in samples from the next one to be taken
        const Voice& v = *note.voice;
        // Tables are kept by the voice's address, so a voice must stay in place and unchanged
        // while the studio lives.
        const Wave& wave = waves.try_emplace(&v, v.partials).first->second;
        std::optional<String> string;
        if (v.string > 0) string.emplace(note.pitch, v.string, hiss);
        Phase body, wide, clink;
        Band band;
        Envelope envelope(v, note.length);
        float strike = v.strike, breath = v.noise, bend = 0;  // bend: periods a sample
        const float strikeFall = fading(v.strikeDecay), breathFall = v.noiseDecay > 0 ? fading(v.noiseDecay) : 1;
        // Relative to the note, so that the noise follows its slide and vibrato: 880 Hz on a note
        // of 440 gives 2.
        const float noisePitch = v.noisePitch > 0 ? v.noisePitch / note.pitch : 1;
        const float wider = std::exp2(v.detune / 1200), gain = note.volume * v.volume;
        // The roots keep the power equal wherever the note is: in the middle each side gets 0.707.
        // `pan` must stay within -1 to 1, or a root would be of a negative number.
        const float toLeft = std::sqrt((1 - note.pan) / 2) * gain, toRight = std::sqrt((1 + note.pan) / 2) * gain;
        for (int i = 0; !envelope.over(); ++i, ++at) {
            if (at >= left.size()) grow(at + SampleRate);
            // Renewed every 32 samples, about 0.7 ms, and first at 0, before it is used. A
            // string's tone ignores it, as its pitch is fixed when it is plucked.
            if (i % 32 == 0) bend = note.pitch / SampleRate * bent(v, float(i) / SampleRate);
            float tone = string ? (*string)() : wave(body.step(bend));
            float side = v.detune > 0 ? wave(wide.step(bend * wider)) : tone, extra = 0;
            if (strike > Silence) extra += sine(clink.step(bend * v.strikeRatio)) * (strike *= strikeFall);
            if (breath > Silence) extra += band(hiss(), bend * noisePitch, v.noiseWidth) * (breath *= breathFall);
            float level = envelope(), l = (tone + extra) * level * toLeft, r = (side + extra) * level * toRight;
            left[at] += l;
            right[at] += r;
            send[at] += (l + r) * v.echo;
        }
    }

    std::vector<float> take(std::size_t count) {  // the next samples, left and right alternating
        grow(count);
        std::vector<float> taken;
        taken.reserve(2 * count);
        for (std::size_t i = 0; i < count; ++i) {
            taken.push_back(left[i] + roomLeft(send[i]) * 0.1f);
            taken.push_back(right[i] + roomRight(send[i]) * 0.1f);
        }
        for (auto* line : {&left, &right, &send}) line->erase(line->begin(), line->begin() + std::ptrdiff_t(count));
        return taken;
    }

private:
    void grow(std::size_t size) {
        for (auto* line : {&left, &right, &send}) line->resize(std::max(line->size(), size));
    }

    std::vector<float> left, right, send;
    Room roomLeft{0}, roomRight{23};
    std::map<const Voice*, Wave> waves;
    const Wave sine{{1}};
    Noise hiss;
};

}

// Drops the silence at the end, and fades out the last moment.
static void fadeOut(std::vector<float>& sound) {
    // Goes back in pairs, so that left and right stay matched.
    std::size_t end = sound.size();
    while (end > 2 && std::abs(sound[end - 1]) + std::abs(sound[end - 2]) < 0.004f) end -= 2;
    sound.resize(end);
    for (std::size_t i = 0, length = std::min<std::size_t>(end, 4000); i < length; ++i)
        sound[end - 1 - i] *= float(i) / float(length);
}

static Samples inSteps(const std::vector<float>& sound, float gain) {
    constexpr float Most = 32000;
    Samples steps;
    steps.reserve(sound.size());
    // Clamped before the cast, because converting a float beyond 16 bits is undefined.
    for (float value : sound) steps.push_back(std::int16_t(std::clamp(value * gain * Most, -Most, Most)));
    return steps;
}

Samples synthesise(const Score& score) {
    constexpr float Tail = 1.2f;
    Studio studio;
    for (const Note& note : score.notes) studio.play(note, std::size_t(note.start * SampleRate));
    auto sound = studio.take(std::size_t((score.length + Tail) * SampleRate) + 1);
    float peak = 0.001f, sum = 0;
    for (float value : sound) {
        peak = std::max(peak, std::abs(value));
        sum += value * value;
    }
    const float loudness = std::sqrt(sum / float(sound.size()) + 1e-9f);
    fadeOut(sound);
    // The stricter limit wins, 0.9 for the peak or 0.12 for the average. A peak of 0.5 and a
    // loudness of 0.1 allow factors of 1.8 and 1.2, so 1.2 is taken.
    return inSteps(sound, score.volume * std::min(0.9f / peak, 0.12f / loudness));
}

// Performance::next stops at the first note that isn't due yet, so an earlier one behind it would
// come late.
static Score inOrder(Score score) {
    std::ranges::stable_sort(score.notes, {}, &Note::start);
    return score;
}

struct Performance::Stage : Studio {};

Performance::Performance(Score score) : score_(inOrder(std::move(score))), stage_(std::make_unique<Stage>()) {}
Performance::~Performance() = default;

Samples Performance::next(float seconds) {
    constexpr float Loudness = 0.5f;  // makes a band's notes together as loud as a single sound
    const auto count = std::ptrdiff_t(seconds * SampleRate);
    // Take 2 s of score with notes at 0 and 1.5 s, in pieces of 1 s. The first call plays one
    // note, stops because 66150 is past 44100, and leaves begin_ at -44100. The second plays the
    // other at 22050, moves begin_ a round on to 44100 and leaves it at 0. The length must be
    // above 0, as only that ends the loop.
    while (!score_.notes.empty()) {
        const Note& note = score_.notes[note_];
        const std::ptrdiff_t at = begin_ + std::ptrdiff_t(note.start * SampleRate);
        if (at >= count) break;
        stage_->play(note, std::size_t(std::max<std::ptrdiff_t>(0, at)));
        if (++note_ < score_.notes.size()) continue;
        note_ = 0;
        begin_ += std::ptrdiff_t(score_.length * SampleRate);
    }
    begin_ -= count;
    return inSteps(stage_->take(std::size_t(count)), score_.volume * Loudness);
}
