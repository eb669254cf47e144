// Containers. They place their visible children side by side, below each other or on top of each other, share out the
// remaining room, and let long texts wrap or shrink, so that nobody counts pixels. The layout file says how to treat
// each child. Children added by code keep their size, and those whose order isn't 0 lie over or under the rest and stay
// where they are.
#pragma once
#include "engine/scene/layout/element.h"

class Box : public Node {
public:
    enum Flow { Column, Row, Grid, Stack };
    enum Justify { Start, Center, End, Between };
    explicit Box(Flow flow) : flow(flow) {}

    const Flow flow;
    float gap = 0;
    Insets padding;
    LayoutAt align;                  // of children across the flow, in a stack both ways; none: centred
    std::optional<Justify> justify;  // of children along the flow, if nothing grows
    bool wrap = false;               // a full row continues on a new line
    int columns = 0;                 // of a grid; 0: as many as fit
    Size room;                       // the room to fill outside any container; 0: the parent's, or else the screen's

    void setPicture(std::string_view name);  // behind the children, stretched
    void setShadow(bool on);                 // cast on what lies beneath
    const TextureRef& picture() const { return picture_; }
    void onEnter() override { known_ = 0; }
    void arrange() override;
    void paint(Canvas&, const Transform&, Color, bool grey) override;

private:
    struct Wish {
        float wanted, least;
    };
    struct Slot {  // the room for one child
        Node* node;
        const Place* place;
        float start[2], length[2];
        Wish wish;  // along the current axis
        float grow;
    };
    struct Line {
        std::size_t first, count;
        float height;
    };

    int along() const { return flow == Column ? 1 : 0; }
    float before(int axis) const { return axis ? padding.bottom : padding.left; }
    float around(int axis) const { return axis ? padding.bottom + padding.top : padding.left + padding.right; }
    std::span<Slot> slots(const Line& line) { return std::span(slots_).subspan(line.first, line.count); }

    void arrangeAll();
    void follow(Node&, const Place&) const;
    void collect();
    bool greedy(int axis) const;
    void ask(Slot&, int axis);
    float stands(const Slot&, int axis) const;
    void give(Slot&, int axis, float length);
    void giveUpTo(Slot&, int axis, float room);
    Wish content(int axis);
    void take(int axis, float length);
    void breakLines(float room);
    void share(std::span<Slot> line, float room);
    void put();
    void putLine(std::span<Slot> line, int axis);
    void stand(Slot&);
    void remember();
    std::size_t signature() const;

    std::vector<Slot> slots_, free_;  // used while arranging; the free ones are outside the flow
    std::vector<Line> lines_;
    std::size_t known_ = 0;  // signature of the last arrangement; 0: none yet
    bool changed_ = true, follows_ = false;
    TextureRef picture_, greyed_, shadow_;
};

// The part of the screen between the side bars, in design units: 720 wide, 1480 high, more on a tall phone. A layout
// whose root fills has this size.
inline Size layoutScreen{720, 1480};

// Sizes and places everything below `root` as the next frame would: for code that needs the result at once.
void arrangeNow(Node& root);
