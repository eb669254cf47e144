// Plays the animations of a figure: heroes, effects, everything that moves by bones. The node's position is where the
// figure stands; `speed` scales its time.
#pragma once
#include "engine/scene/figure.h"
#include "engine/scene/node.h"

class Skeleton : public Node {
public:
    explicit Skeleton(FigureRef figure);

    // An animation that plays or waits. Valid until the next one replaces it.
    struct Entry {
        const SkeletonData::Animation* animation;
        bool loop;
        float endTime;  // seconds
        float timeScale = 1, time = 0;
        int rounds = 0;  // how often it has reached the end
        bool ended() const { return rounds > 0 && time >= endTime; }
    };
    Entry* play(std::string_view animation, bool loop = false);   // null: no such animation
    Entry* queue(std::string_view animation, bool loop = false);  // after everything else
    void rest();                                                  // as the figure is drawn
    Entry* current() { return entries_.empty() ? nullptr : &entries_.front(); }
    float duration(std::string_view animation) const;  // 0: no such animation
    void advance(float seconds);

    struct Place {
        Point position;  // in this node's space
        float rotation;  // degrees, clockwise
        Point scale;
    };
    std::optional<Place> bone(std::string_view name) const;

    std::function<void(std::string_view event)> onEvent;
    std::function<void(std::string_view animation)> onComplete;  // at the end of each round
    bool mirrored = false;                                       // faces right

    const Figure& figure() const { return *figure_; }
    void onEnter() override { moved_ = false; }
    void onTick(float dt) override { advance(dt); }
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    struct BoneState {
        BonePose pose;
        Transform place;  // in the figure's space
        float opacity;    // includes that of all parent bones
    };
    struct SlotState {
        int picture, order;
        Color color;
    };
    using Heard = std::vector<std::pair<bool, std::string_view>>;  // an animation that ended (true) or an event

    Entry* add(std::string_view animation, bool loop, bool now);
    float step(Entry&, float dt, Heard&);
    void startMix();
    void pose() const;
    void apply(const Entry&) const;
    bool flipped() const { return mirrored != figure_->data->looksRight; }
    Transform base() const { return {flipped() ? -figure_->scale : figure_->scale, 0, 0, figure_->scale, 0, 0}; }

    FigureRef figure_;
    std::deque<Entry> entries_;
    std::vector<BonePose> old_;  // the pose to blend from
    float mixing_ = 0;           // seconds of blending left
    bool moved_ = false;         // since it came on the screen: before that there is nothing to blend from
    mutable std::vector<BoneState> bones_;
    mutable std::vector<SlotState> slots_;
    mutable std::vector<int> order_;  // of the slots; empty: their usual order
    mutable bool stale_ = true;
};
