// What a skeleton is made of, read from JSON (docs/skeleton.md) and shared by all nodes that show it. Copies of bones
// are written out, parents stand before their children, and names have become indices.
#pragma once
#include "engine/scene/action.h"
#include "engine/scene/canvas.h"

// How a bone stands in its parent, or how far a key moves it from there.
struct BonePose {
    float x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, opacity = 1;
};

struct SkeletonData {
    struct Bone {
        std::string name;
        int parent;   // -1: the skeleton itself
        float later;  // seconds by which it lags behind its animation's keys
        BonePose rest;
    };
    struct Slot {
        int bone, picture;  // picture: an index into `pictures`
        Transform place;    // of the picture's middle, in the bone
        Size size;          // 0: as the picture is
        std::string color;
        Canvas::Blend blend;
    };
    struct Key {
        float time;
        std::array<float, 4> value;
        Ease ease;  // on the way to this key
    };
    // The last three are a slot's, not a bone's. Order: 0 is its own place, n is behind the slot before n.
    enum Channel { Move, Rotate, Scale, Fade, Tint, Picture, Order };
    struct Line {
        Channel channel;
        int target;
        float later;
        std::shared_ptr<const std::vector<Key>> keys;
    };
    struct Event {
        float time;
        std::string name;
    };
    struct Animation {
        std::string name;
        float duration = 0;
        std::vector<Line> lines;
        std::vector<Event> events;
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<std::string> pictures;  // the first one is empty: nothing
    std::vector<Animation> animations;
    std::vector<std::pair<std::string, std::string>> alike;  // pattern of animation names → the one that plays
    std::map<std::string, std::string> look;                 // what "$head" in a picture's or colour's name stands for
    float mix = 0;                                           // seconds in which one animation passes into the next
    bool looksRight = false;                                 // as it is drawn; it is shown looking left like all others

    const Animation* find(std::string_view animation) const;
};
using SkeletonDataRef = std::shared_ptr<const SkeletonData>;

// Warns of what is damaged and leaves it out; none where nothing can be read.
SkeletonDataRef readSkeleton(std::string_view json, std::string_view file);

Transform turned(float degrees);  // clockwise
