// Turns a score into samples: the instruments behind all sounds that have no file.
#pragma once
#include "engine/base/record.h"

// One instrument. Times are seconds; parts are fractions of its volume.
struct Voice {
    std::vector<float> partials{1};  // strength of the tone, its octave, the fifth above that...
    float attack = 0.005f, decay = 0.3f, sustain = 0, release = 0.15f;
    float string = 0;                                        // above 0: a plucked string instead, up to 1 for steel
    float strike = 0, strikeRatio = 4, strikeDecay = 0.05f;  // the clink of a bell or mallet, strikeRatio times higher
    float noise = 0, noisePitch = 0, noiseWidth = 1, noiseDecay = 0;  // breath and drums; noisePitch 0: the tone's own
    float vibrato = 0, detune = 0;                                    // cents
    float slide = 0, slideTime = 0.1f;                                // starts this many semitones higher
    float pitch = 0;                                                  // of a drum, in hertz
    float volume = 1, echo = 0.2f;
    FIELDS(Voice, partials, attack, decay, sustain, release, string, strike, strikeRatio, strikeDecay, noise,
           noisePitch, noiseWidth, noiseDecay, vibrato, detune, slide, slideTime, pitch, volume, echo)
};

struct Note {
    const Voice* voice;
    float start, length;  // seconds
    float pitch;          // hertz
    float volume = 1;
    float pan = 0;  // -1 is left, 1 is right
};

struct Score {
    std::vector<Note> notes;
    float length = 0;
    float volume = 1;
    bool loop = false;
    float vary = 0;  // semitones between its takes
};

constexpr int SampleRate = 44100;
using Samples = std::vector<std::int16_t>;  // left and right alternate

Samples synthesise(const Score&);  // the whole score, as loud as all others

// Plays a score over and over, bit by bit, so that it can be heard while most of it has yet to be made. Notes that
// still sound at the end go on at the beginning. The overall loudness isn't known in advance, so it depends on the
// score's `volume`.
class Performance {
public:
    explicit Performance(Score);
    ~Performance();
    Samples next(float seconds);

private:
    struct Stage;
    const Score score_;
    std::unique_ptr<Stage> stage_;
    std::size_t note_ = 0;
    std::ptrdiff_t begin_ = 0;  // of the score's first note, in samples from now
};
