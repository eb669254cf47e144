/*
 * Mixes the current piece with the one that fades out, while the next one is made ahead. prepare
 * sets next_, start merely notes the wanted volume in awaited_, and mix does the exchange once the
 * next piece has something to play. Each piece has a buffer that errands fill from its source and
 * mix uses up; its own mutex guards the two against each other.
 */
#include "engine/sound/music.h"

#include "engine/base/aside.h"

class Music::Piece : public std::enable_shared_from_this<Piece> {
public:
    explicit Piece(MusicSource source) : source_(std::move(source)) {}

    void makeAhead() {
        // Counted in single samples, two for each step of the sample rate.
        constexpr std::size_t Second = 2 * SampleRate, Enough = 4 * Second, Little = 2 * Second;
        std::lock_guard lock(mutex_);
        const std::size_t left = ahead_.size() - at_;
        if (isOver_ || left >= Enough) return;
        // One errand at a time, so the source isn't called twice at once and its samples arrive in
        // order.
        if (!errand_ || errand_->isDone())
            errand_ = doAside([weak = weak_from_this()] {
                // Held weakly, so a waiting errand doesn't keep a dropped piece alive.
                if (auto piece = weak.lock()) piece->makeMore();
            });
        if (left < Little) errand_->need(Errand::AtOnce);
    }
    bool canBegin() const {
        std::lock_guard lock(mutex_);
        return isOver_ || !ahead_.empty();
    }
    bool isOver() const {
        std::lock_guard lock(mutex_);
        return isOver_ && at_ == ahead_.size();
    }
    // False once the piece has ended or faded out.
    bool mix(std::span<std::int16_t> sound, float volume) {
        constexpr float Step = 1 / (0.25f * SampleRate);  // slow enough that changes of volume don't click
        if (level_ <= 0 && volume == 0) return false;     // unheard, it rests and costs nothing
        // Must come before the lock, since it takes the same mutex.
        makeAhead();
        std::lock_guard lock(mutex_);
        // The first note starts at full volume instead of fading in.
        if (level_ < 0) level_ = volume;
        for (std::size_t i = 0; i < sound.size() && at_ < ahead_.size(); ++i, ++at_) {
            // Half a step for each of the two samples, so going from 1 to 0 takes a quarter of a
            // second.
            level_ += std::clamp(volume - level_, -Step / 2, Step / 2);
            sound[i] = std::int16_t(std::clamp(sound[i] + ahead_[at_] * level_, -32768.f, 32767.f));
        }
        return level_ > 0 && !(isOver_ && at_ == ahead_.size());
    }

private:
    void makeMore() {
        // Made before taking the lock, so that mix doesn't wait for it.
        Samples more = source_();
        std::lock_guard lock(mutex_);
        isOver_ = more.empty();
        // Drops what has been played and sets at_ back to 0, so the buffer doesn't grow with the
        // piece.
        ahead_.erase(ahead_.begin(), ahead_.begin() + std::ptrdiff_t(std::exchange(at_, 0)));
        ahead_.insert(ahead_.end(), more.begin(), more.end());
    }

    const MusicSource source_;
    mutable std::mutex mutex_;
    Samples ahead_;
    std::size_t at_ = 0;
    bool isOver_ = false;
    float level_ = -1;  // below 0: before its first note
    ErrandRef errand_;
};

void Music::prepare(MusicSource source) {
    auto piece = source ? std::make_shared<Piece>(std::move(source)) : nullptr;
    if (piece && volume > 0) piece->makeAhead();
    std::lock_guard lock(mutex_);
    // An earlier start that hasn't taken effect doesn't apply to the new piece.
    awaited_.reset();
    next_.swap(piece);  // frees the replaced piece after the lock, since that may wait for the device
}

void Music::start(float volume) {
    std::lock_guard lock(mutex_);
    awaited_ = volume;
}

bool Music::isHeard() const {
    std::lock_guard lock(mutex_);
    return !awaited_;
}

bool Music::isOver() const {
    std::lock_guard lock(mutex_);
    return !now_ || now_->isOver();
}

void Music::mix(std::span<std::int16_t> sound) {
    std::lock_guard lock(mutex_);
    // No next piece means silence, and at volume 0 there is nothing to wait for.
    if (awaited_ && (!next_ || *awaited_ == 0 || next_->canBegin())) {
        last_ = std::exchange(now_, std::move(next_));
        volume = *std::exchange(awaited_, {});
    }
    // next_ can't be null here, or the exchange above would have happened.
    if (awaited_) next_->makeAhead();
    if (now_) now_->mix(sound, volume);
    if (last_ && !last_->mix(sound, 0)) last_ = nullptr;
}
