// Plays music. A piece is made a few seconds ahead of what is heard, and begins once its first second is there; until then
// the last one plays on.
#pragma once
#include <mutex>

#include "engine/sound/synth.h"

using MusicSource = std::function<Samples()>;  // what comes next, a second or so; nothing when it is over

class Music {
public:
    void prepare(MusicSource);                // makes its beginning while another piece plays
    void start(float volume);                 // what was prepared last replaces what plays, as soon as it can
    bool isHeard() const;                     // ... and has done so
    void mix(std::span<std::int16_t> sound);  // adds what comes next
    std::atomic<float> volume = 1;

private:
    class Piece;
    mutable std::mutex mutex_;  // the device asks on a thread of its own
    std::shared_ptr<Piece> next_, now_, last_;
    std::optional<float> awaited_;  // the volume for the next one
};
