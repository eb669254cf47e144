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
        for (float part : partials) sum += std::abs(part);
        for (int i = 0; i <= Size; ++i)
            for (std::size_t n = 0; n < partials.size(); ++n)
                table[i] += partials[n] / std::max(sum, 0.001f) * std::sin(Turn * float(n + 1) * float(i) / Size);
    }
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
    float step(float part) {  // of a period
        at += part;
        if (at >= 1) at -= float(int(at));
        return at;
    }
};

class String {  // a plucked one: a burst of noise that runs round and loses its edges
public:
    String(float pitch, float brightness, Noise& noise)
        : line(std::size_t(SampleRate / pitch) + 2),
          keep(0.5f + brightness * 0.45f),
          delay(SampleRate / pitch - (1 - keep) / keep) {
        float soft = 0, mean = 0;
        for (float& sample : line) mean += sample = soft += (noise() - soft) * (0.25f + 0.5f * brightness);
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

class Band {  // lets through what lies around a pitch
public:
    float operator()(float in, float pitch, float width) {  // pitch: periods a sample
        float f = Turn * std::min(pitch, 0.15f);
        low += f * band;
        band += f * (in - low - width * band);
        return band;
    }

private:
    float low = 0, band = 0;
};

// A room: echoes that run in circles, each duller than the one before.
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
        float& next() {
            if (++at >= line.size()) at = 0;
            return line[at];
        }
    };
    std::vector<Loop> combs, smears;
};

float fading(float seconds) { return std::exp(-1 / (std::max(0.001f, seconds) * SampleRate)); }

// The volume of a note over time: it rises, falls to what it holds, and is let go.
class Envelope {
public:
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
    bool over() const { return now > top && level < Silence; }

private:
    int top, hold, now = 0;
    float sustain, fall, release, level = 0;
};

float bent(const Voice& v, float seconds) {  // how far the pitch is off at that time
    float cents = v.vibrato > 0 ? v.vibrato * std::sin(Turn * 5.3f * seconds) * std::min(1.f, seconds * 3) : 0;
    if (seconds < v.slideTime) cents += v.slide * 100 * (1 - seconds / v.slideTime);
    return cents == 0 ? 1 : std::exp2(cents / 1200);
}

class Studio {
public:
    Studio(std::size_t samples, bool loop) : loop(loop), left(samples), right(samples), send(samples) {}

    void play(const Note& note) {
        const Voice& v = *note.voice;
        const Wave& wave = waves.try_emplace(&v, v.partials).first->second;
        std::optional<String> string;
        if (v.string > 0) string.emplace(note.pitch, v.string, hiss);
        Phase body, wide, clink;
        Band band;
        Envelope envelope(v, note.length);
        float strike = v.strike, breath = v.noise, bend = 0;  // bend: periods a sample
        const float strikeFall = fading(v.strikeDecay), breathFall = v.noiseDecay > 0 ? fading(v.noiseDecay) : 1;
        const float noisePitch = v.noisePitch > 0 ? v.noisePitch / note.pitch : 1;
        const float wider = std::exp2(v.detune / 1200), gain = note.volume * v.volume;
        const float toLeft = std::sqrt((1 - note.pan) / 2) * gain, toRight = std::sqrt((1 + note.pan) / 2) * gain;
        std::size_t at = std::size_t(std::max(0.f, note.start) * SampleRate);
        for (int i = 0; !envelope.over(); ++i, ++at) {
            if (at >= left.size()) {
                if (!loop) break;
                at %= left.size();
            }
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

    std::vector<std::int16_t> finish(float volume) {
        Room roomLeft(0), roomRight(23);
        if (loop)  // what rings at the end rings on at the beginning
            for (float sample : send) roomLeft(sample), roomRight(sample);
        float peak = 0.001f, sum = 0;
        for (std::size_t i = 0; i < left.size(); ++i) {
            left[i] += roomLeft(send[i]) * 0.1f;
            right[i] += roomRight(send[i]) * 0.1f;
            peak = std::max({peak, std::abs(left[i]), std::abs(right[i])});
            sum += left[i] * left[i] + right[i] * right[i];
        }
        float gain = 32000 * volume * std::min(0.9f / peak, 0.12f / std::sqrt(sum / (2 * left.size()) + 1e-9f));
        if (!loop) fadeOut();
        std::vector<std::int16_t> out;
        out.reserve(left.size() * 2);
        for (std::size_t i = 0; i < left.size(); ++i)
            for (float sample : {left[i], right[i]}) out.push_back(std::int16_t(sample * gain));
        return out;
    }

private:
    void fadeOut() {  // drops the silence at the end, and lets the last moment go softly
        std::size_t end = left.size();
        while (end > 1 && std::abs(left[end - 1]) + std::abs(right[end - 1]) < 0.004f) --end;
        left.resize(end);
        right.resize(end);
        for (std::size_t i = 0, length = std::min<std::size_t>(end, 2000); i < length; ++i) {
            left[end - 1 - i] *= float(i) / length;
            right[end - 1 - i] *= float(i) / length;
        }
    }

    bool loop;
    std::vector<float> left, right, send;
    std::map<const Voice*, Wave> waves;
    const Wave sine{{1}};
    Noise hiss;
};

}

std::vector<std::int16_t> synthesise(const Score& score, const std::function<bool()>& stop) {
    float tail = score.loop ? 0 : 1.2f;
    Studio studio(std::size_t((score.length + tail) * SampleRate) + 1, score.loop);
    for (const Note& note : score.notes) {
        if (stop && stop()) return {};
        studio.play(note);
    }
    return studio.finish(score.volume);
}
