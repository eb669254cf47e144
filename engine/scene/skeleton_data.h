// A skeleton's data, read from JSON (docs/skeleton.md) and shared by all nodes that show it. Copies of bones are
// written out, parents come before their children, and names are replaced by indices.
#pragma once
#include "engine/scene/action.h"
#include "engine/scene/canvas.h"

// A bone's pose relative to its parent, or how a key changes it.
struct BonePose {
    float x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, opacity = 1;
};

struct SkeletonData {
    struct Bone {
        std::string name;
        int parent;   // -1: the skeleton itself
        float later;  // seconds that it lags behind its animation's keys
        BonePose rest;
    };
    struct Slot {
        int bone, picture;  // picture: an index into `pictures`
        Transform place;    // of the picture's centre, relative to the bone
        Size size;          // 0: the picture's own
        std::string color;
        Canvas::Blend blend;
    };
    struct Key {
        float time;
        std::array<float, 4> value;
        Ease ease;  // on the way to this key
    };
    // The last three apply to slots, not to bones. Order: 0 is the slot's own place, n is just behind slot n - 1.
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
    std::vector<std::string> pictures;  // the first one is empty, for no picture
    std::vector<Animation> animations;
    std::vector<std::pair<std::string, std::string>> alike;  // pattern of animation names → the one that plays
    std::map<std::string, std::string> look;                 // replaces "$head" in the names of pictures and colours
    float mix = 0;                                           // seconds to blend from one animation into the next
    bool looksRight = false;                                 // as drawn; it is shown facing left like all others

    const Animation* find(std::string_view animation) const;
};
using SkeletonDataRef = std::shared_ptr<const SkeletonData>;

// Leaves out what is damaged, with a warning. Null if nothing can be read.
SkeletonDataRef readSkeleton(std::string_view json, std::string_view file);
