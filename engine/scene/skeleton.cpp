/*
 * Steps through a queue of animations and turns the front one into places for the bones and
 * pictures, colours and an order for the slots. advance moves the time on and marks the pose
 * stale; pose, called by paint, bone and startMix, then rebuilds the mutable arrays from rest,
 * keys and blend. Bones and slots share their indices with the figure's data, so the arrays keep
 * the size they get in the constructor.
 */
#include "engine/scene/skeleton.h"

using Data = SkeletonData;

Skeleton::Skeleton(FigureRef figure)
    : figure_(std::move(figure)), bones_(figure_->data->bones.size()), slots_(figure_->data->slots.size()) {}

Skeleton::Entry* Skeleton::play(std::string_view name, bool loop) { return add(name, loop, true); }
Skeleton::Entry* Skeleton::queue(std::string_view name, bool loop) { return add(name, loop, entries_.empty()); }

// The name is looked up first, so an unknown one leaves what plays untouched. A queued entry
// starts at once if nothing else is there; otherwise a loop in front of it ends with its current
// round, as step no longer wraps it.
Skeleton::Entry* Skeleton::add(std::string_view name, bool loop, bool now) {
    const Data::Animation* animation = figure_->find(name);
    if (!animation) return nullptr;
    if (now) rest();
    stale_ = true;
    return &entries_.emplace_back(Entry{animation, loop, animation->duration});
}

void Skeleton::rest() {
    startMix();
    entries_.clear();
}

float Skeleton::duration(std::string_view name) const {
    const Data::Animation* animation = figure_->find(name);
    return animation ? animation->duration : 0;
}

void Skeleton::advance(float dt) {
    dt = std::max(dt, 0.f);
    Heard heard;
    moved_ = stale_ = true;
    mixing_ = std::max(0.f, mixing_ - dt);
    // The last one stays in its last pose.
    while (!entries_.empty() && (dt = step(entries_.front(), dt, heard)) >= 0 && entries_.size() > 1) {
        startMix();
        entries_.pop_front();
    }
    // Callbacks run last, since one that calls play or rest changes entries_, which the loop above
    // works on.
    for (auto [ended, name] : heard) fire(ended ? onComplete : onEvent, name);
}

// Returns the time left over once the entry has reached its end, or below 0 while it goes on.
float Skeleton::step(Entry& entry, float dt, Heard& heard) {
    if (entry.ended()) return dt;
    // Reports events from the old time up to, but without, the new one, so an event right on the
    // border is told once, in the following step. After the first call `from` is 0, for the new
    // round behind a wrap.
    auto tell = [&, from = entry.time](float to) mutable {
        for (auto& event : entry.animation->events)
            if (event.time >= from && event.time < to) heard.emplace_back(false, event.name);
        from = 0;
    };
    entry.time += dt * entry.timeScale;
    if (entry.time >= entry.endTime) {
        tell(INFINITY);
        heard.emplace_back(true, entry.animation->name);
        ++entry.rounds;
        float over = entry.time - entry.endTime;
        if (entries_.size() > 1 || !entry.loop || entry.endTime <= 0) {
            entry.time = entry.endTime;
            // Back to seconds: with a timeScale of 2, 0.1 past the end leaves 0.05 seconds for the
            // next entry.
            return over / std::max(entry.timeScale, 0.001f);
        }
        entry.time = std::fmod(over, entry.endTime);  // a long step reports only one round
    }
    tell(entry.time);
    return -1;
}

void Skeleton::startMix() {
    if (!moved_ || figure_->data->mix <= 0) return;
    // Brings the bones up to date first, with any blend still running, so an interrupted blend
    // goes on from what it had reached. Slots aren't kept: their pictures, colours and order don't
    // blend.
    pose();
    old_.clear();
    for (auto& bone : bones_) old_.push_back(bone.pose);
    mixing_ = figure_->data->mix;
}

// Needs at least one key, and keys sorted by time. Before the first key its value holds, after the
// last key that one's. With 10 at 1 s and 20 at 3 s, a linear ease gives 15 at 2 s, while `steps`
// keeps 10 until 3 s.
static std::array<float, 4> sample(const std::vector<Data::Key>& keys, float time, bool steps) {
    auto next = std::ranges::find_if(keys, [time](auto& key) { return key.time > time; });
    if (next == keys.begin()) return next->value;
    auto& from = next[-1];
    if (next == keys.end() || steps) return from.value;
    float part = eased(next->ease, (time - from.time) / (next->time - from.time));
    std::array<float, 4> mixed;
    for (int i = 0; i < 4; ++i) mixed[i] = from.value[i] + (next->value[i] - from.value[i]) * part;
    return mixed;
}

void Skeleton::apply(const Entry& entry) const {
    for (auto& line : entry.animation->lines) {
        float time = entry.time - line.later;
        // In a loop, a lagging bone is still in the round before: at 0.5 s of a 2 s loop, a lag of
        // 1 s gives -0.5 and so 1.5. Without a loop it waits at its first key.
        if (time < 0 && entry.loop) time = std::fmod(time, entry.endTime) + entry.endTime;
        auto v = sample(*line.keys, time, line.channel >= Data::Picture);
        if (line.channel < Data::Tint) {
            const BonePose& rest = figure_->data->bones[line.target].rest;
            BonePose& pose = bones_[line.target].pose;
            if (line.channel == Data::Move) {
                pose.x = rest.x + v[0];
                pose.y = rest.y + v[1];
            } else if (line.channel == Data::Rotate) pose.rotation = rest.rotation + v[0];
            else if (line.channel == Data::Scale) {
                pose.scaleX = rest.scaleX * v[0];
                pose.scaleY = rest.scaleY * v[1];
            } else pose.opacity = v[0];
        } else {
            SlotState& slot = slots_[line.target];
            auto byte = [](float part) { return std::uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
            if (line.channel == Data::Tint) slot.color = {byte(v[0]), byte(v[1]), byte(v[2]), byte(v[3])};
            else if (line.channel == Data::Picture) slot.picture = int(v[0]);
            else slot.order = int(v[0]);
        }
    }
}

static Transform placeOf(const BonePose& pose) {
    return placed({pose.x, pose.y}, pose.rotation, {pose.scaleX, pose.scaleY});
}

static BonePose mix(const BonePose& a, const BonePose& b, float part) {
    auto m = [part](float from, float to) { return from + (to - from) * part; };
    return {m(a.x, b.x),           m(a.y, b.y),           m(a.rotation, b.rotation),
            m(a.scaleX, b.scaleX), m(a.scaleY, b.scaleY), m(a.opacity, b.opacity)};
}

void Skeleton::pose() const {
    if (!stale_) return;
    stale_ = false;
    const Data& data = *figure_->data;
    // Everything goes back to rest first, because a line writes only its own channel and the
    // others would keep values from an earlier animation.
    for (std::size_t i = 0; i < bones_.size(); ++i) bones_[i].pose = data.bones[i].rest;
    for (std::size_t i = 0; i < slots_.size(); ++i) slots_[i] = {data.slots[i].picture, 0, White};
    if (!entries_.empty()) apply(entries_.front());
    // Falls from 1 to 0 as the blend runs out, so this is the share of the old pose.
    float part = mixing_ > 0 ? eased(Ease::Sine, mixing_ / data.mix) : 0;
    for (std::size_t i = 0; i < bones_.size(); ++i) {
        BoneState& bone = bones_[i];
        if (part > 0) bone.pose = mix(bone.pose, old_[i], part);
        int parent = data.bones[i].parent;
        bone.place = parent < 0 ? placeOf(bone.pose) : bones_[parent].place * placeOf(bone.pose);
        bone.opacity = parent < 0 ? bone.pose.opacity : bones_[parent].opacity * bone.pose.opacity;
    }
    order_.clear();
    if (std::ranges::all_of(slots_, [](auto& slot) { return slot.order == 0; })) return;
    for (std::size_t i = 0; i < slots_.size(); ++i) order_.push_back(int(i));
    // A slot without an order sorts by twice its index, one with order n by 2n - 3. Order 3 gives
    // 3, between slot 1 at 2 and slot 2 at 4, so it is painted just before slot 2.
    std::ranges::stable_sort(order_, {}, [this](int i) { return slots_[i].order ? slots_[i].order * 2 - 3 : i * 2; });
}

// Of several copies of a bone this finds the first. The position includes the figure's scale and
// flip; the scale is measured in the figure's space without them, and as a length it is never
// negative.
std::optional<Skeleton::Place> Skeleton::bone(std::string_view name) const {
    auto& bones = figure_->data->bones;
    auto found = std::ranges::find(bones, name, &Data::Bone::name);
    if (found == bones.end()) return {};
    pose();
    const Transform& t = bones_[found - bones.begin()].place;
    float angle = -std::atan2(t.b, t.a) * 180 / std::numbers::pi_v<float>;
    return Place{base()({t.tx, t.ty}), flipped() ? -angle : angle, {std::hypot(t.a, t.b), std::hypot(t.c, t.d)}};
}

void Skeleton::paint(Canvas& canvas, const Transform& place, Color tint, bool grey) {
    pose();
    const Transform all = place * base();
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        int index = order_.empty() ? int(i) : order_[i];
        const SlotState& state = slots_[index];
        const Data::Slot& slot = figure_->data->slots[index];
        const TextureRef& picture = figure_->pictures[state.picture];
        const float opacity = std::clamp(bones_[slot.bone].opacity, 0.f, 1.f);
        Color color = (state.color * figure_->colors[index] * tint).withAlpha(opacity);
        if (!picture || ((opacity == 0 || color.a == 0) && !canvas.rehearsing)) continue;
        Size whole = picture->size, size = slot.size;
        // Without a width the picture's whole size counts, even if the slot has a height. If just
        // the height is missing, the proportions stay: 200 by 100 shown 50 wide becomes 25 high.
        if (size.width <= 0) size = whole;
        if (size.height <= 0) size.height = size.width * whole.height / whole.width;
        canvas.picture(grey ? *greyTexture(picture) : *picture, all * bones_[slot.bone].place * slot.place,
                       {0, 0, whole.width, whole.height}, {-size.width / 2, -size.height / 2, size.width, size.height},
                       grey ? color.greyed() : color, slot.blend);
    }
}
