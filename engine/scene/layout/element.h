// One element of a layout file after reading: styles, parts and parameters have been applied. Nodes made from it keep
// it, since it also says how a container places them and what their states change.
#pragma once
#include "engine/scene/layout/tag.h"

// What a container needs to know about a child. Index 0 is the width and x, index 1 the height and y.
struct Place {
    static constexpr float Fill = -1;
    float length[2] = {0, 0};  // 0: as large as the content; Fill: all available room
    float least[2] = {0, 0}, most[2] = {1e6f, 1e6f};
    float scale[2] = {1, 1};
    float grow = 0;                  // share of the remaining room along the flow
    LayoutAt at;                     // none: the container's alignment
    std::optional<float> fixed[2];   // x and y: a fixed place, whatever else the container holds
    std::string follow, followBone;  // stays at this bone of this skeleton
    bool turns = false;              // also takes the bone's scale and rotation, like a card that is flipped
    bool free() const { return fixed[0] || fixed[1] || !follow.empty(); }
};

struct LayoutSetting {
    std::string name, value;
};
void setLayoutSetting(std::vector<LayoutSetting>&, std::string_view name, std::string_view value);  // replaces or adds

struct LayoutState {
    struct Change {
        std::string id;  // empty: the element that has the state
        LayoutSetting set;
    };
    std::string name;
    std::vector<Change> changes;
};

inline bool isLayoutText(std::string_view attribute) {  // shown to the player, so translated
    return attribute == "text" || attribute == "title" || attribute == "hint";
}
bool isTimelineProperty(std::string_view name);

struct LayoutTimeline {
    struct Track {
        std::string id, property;
        std::vector<float> times, values;  // four values per key for a colour, otherwise one
        Ease ease;
    };
    struct Call {
        float time;
        std::string name;
    };
    std::string name;
    std::vector<Track> tracks;
    std::vector<Call> calls;
    float length = 0;
    bool autoPlay = false, loop = false;
};

using ElementRef = std::shared_ptr<const LayoutElement>;

struct LayoutElement {
    const LayoutTagBase* tag = nullptr;
    std::string where;  // "assets/layout/mail.xml:12", for the log
    std::string id;
    Place place;
    std::vector<std::pair<const LayoutAttribute*, std::string>> sets;
    std::vector<ElementRef> children;
    std::map<std::string, ElementRef, std::less<>> templates;
    std::vector<LayoutState> states;
    std::vector<LayoutTimeline> timelines;
    int repeat = 1;  // how often the children are repeated
    bool translate = true;
};
