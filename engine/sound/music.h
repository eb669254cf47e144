// Plays music. A piece is made a few seconds ahead, and begins once its first second is ready; until then the last one
// plays on.
#pragma once
#include <mutex>

#include "engine/sound/synth.h"

using MusicSource = std::function<Samples()>;  // returns the next second or so; nothing when it is over

class Music {
public:
    void prepare(MusicSource);                // makes the beginning while another piece plays
    void start(float volume);                 // the piece prepared last replaces the current one, as soon as it can
    bool isHeard() const;                     // whether it has done so
    bool isOver() const;                      // nothing plays, or what doesn't loop has ended
    void mix(std::span<std::int16_t> sound);  // adds the next samples
    std::atomic<float> volume = 1;

private:
    class Piece;
    mutable std::mutex mutex_;  // the device calls from its own thread
    std::shared_ptr<Piece> next_, now_, last_;
    std::optional<float> awaited_;  // the volume for the next piece, until it begins
};
