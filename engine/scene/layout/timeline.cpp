/*
 * Plays a timeline from a node's layout element as an action. playTimeline only packs up the name
 * and the callback; the timeline and the nodes it moves are looked up when the action starts. Each
 * step then advances the time, sets every track to its value at that time and reports the calls
 * that have come due. The table of properties both applies the values and tells which names are
 * valid, and a track must use a name from it, because it is looked up there without a check.
 */
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/reader.h"

namespace {

constexpr float DefaultLength = 0.5f;  // of a missing timeline

using Track = LayoutTimeline::Track;

// x and y are relative to the node's home, so that one timeline serves at any place.
const std::map<std::string_view, void (*)(Node&, const float*)> Properties{
    {"x", [](Node& node, const float* v) { node.position.x = node.home->x + *v; }},
    {"y", [](Node& node, const float* v) { node.position.y = node.home->y + *v; }},
    {"scale", [](Node& node, const float* v) { node.scale = {*v, *v}; }},
    {"scaleX", [](Node& node, const float* v) { node.scale.x = *v; }},
    {"scaleY", [](Node& node, const float* v) { node.scale.y = *v; }},
    {"rotation", [](Node& node, const float* v) { node.rotation = *v; }},
    {"opacity", [](Node& node, const float* v) { node.opacity = *v; }},
    {"visible", [](Node& node, const float* v) { node.visible = *v >= 1; }},
    {"color", [](Node& node, const float* v) {
         // Rounds to the nearest whole number, so 127.6 becomes 128. The clamp is needed because
         // some eases overshoot their end values.
         auto part = [](float f) { return std::uint8_t(std::clamp(f, 0.f, 255.f) + 0.5f); };
         node.color = {part(v[0]), part(v[1]), part(v[2]), part(v[3])};
     }}};

// Needs at least one key, times in rising order and at most four values per key. The values lie in
// one row: with four per key, those of key 1 begin at values[4].
void move(Node& node, const Track& track, float time) {
    std::size_t size = track.values.size() / track.times.size();  // values per key
    std::size_t next = std::ranges::upper_bound(track.times, time) - track.times.begin();
    // With keys at 0, 0.2 and 0.6, time 0.3 lies between keys 1 and 2, a quarter of the way.
    // Before the first key and from the last one on, both indices are the same and the value
    // stands still.
    std::size_t from = next == 0 ? 0 : next - 1, to = std::min(next, track.times.size() - 1);
    float length = track.times[to] - track.times[from];
    float part = from == to || length <= 0 ? 0 : eased(track.ease, (time - track.times[from]) / length);
    float values[4];
    for (std::size_t i = 0; i < size; ++i) {
        float begin = track.values[from * size + i];
        values[i] = begin + (track.values[to * size + i] - begin) * part;
    }
    // Remembered only once, so that playing again starts from the same place instead of adding up.
    if (!node.home) node.home = node.position;
    Properties.find(track.property)->second(node, values);
}

class Timeline : public Action {
public:
    Timeline(std::string name, std::function<void(std::string_view)> onCall)
        : name_(std::move(name)), onCall_(std::move(onCall)) {}

    void start(Node& node) override {
        time_ = 0;
        nextCall_ = 0;
        line_ = nullptr;
        tracks_.clear();
        // line_ and tracks_ point into this element, so it is held as long as they are used.
        element_ = node.layout;
        if (element_)
            for (auto& line : element_->timelines)
                if (line.name == name_) line_ = &line;
        // The action still runs for DefaultLength after this, but moves nothing.
        if (!line_) return layoutFault(element_ ? element_->where : node.id, "no timeline is called " + name_);
        for (auto& track : line_->tracks) {
            Node* moved = track.id.empty() || track.id == node.id ? &node : node.find(track.id);
            if (moved) tracks_.push_back({moved, &track});
            else layoutFault(element_->where, "a timeline moves " + track.id + ", which is not there");
        }
        // Shows the first values at once and makes the calls that are set at time 0.
        show(0);
    }
    float step(Node&, float dt) override {
        time_ += dt;
        float length = line_ ? line_->length : DefaultLength;
        // Finishes the round before the next one begins, so that calls near its end are not lost.
        // With a length of 2, a step from 1.9 to 2.2 shows 2, then 0.2.
        if (line_ && line_->loop && length > 0 && time_ >= length && dt < Skip) {
            show(length);
            time_ = std::fmod(time_, length);  // only one round, however long the step or short the timeline
            nextCall_ = 0;
        }
        show(std::min(time_, length));
        // Returns the time left over after the end, or -1 while it still runs: 0.6 in a timeline
        // of 0.5 leaves 0.1.
        return time_ >= length ? time_ - length : -1;
    }

private:
    static constexpr float Skip = 1e5f;  // a step this long jumps to the end

    void show(float time) {
        if (!line_) return;
        for (auto& [node, track] : tracks_)
            if (node) move(*node, *track, time);
        // Expects the calls sorted by time. The index moves on before the callback, so each is
        // made once per round.
        while (nextCall_ < line_->calls.size() && line_->calls[nextCall_].time <= time) {
            auto& name = line_->calls[nextCall_++].name;
            if (onCall_) onCall_(name);
        }
    }

    std::string name_;
    std::function<void(std::string_view)> onCall_;
    ElementRef element_;
    const LayoutTimeline* line_ = nullptr;
    std::vector<std::pair<Weak<Node>, const Track*>> tracks_;
    std::size_t nextCall_ = 0;
    float time_ = 0;
};

}

bool isTimelineProperty(std::string_view name) { return Properties.contains(name); }

Act playTimeline(std::string name, std::function<void(std::string_view)> onCall) {
    return std::make_unique<Timeline>(std::move(name), std::move(onCall));
}
