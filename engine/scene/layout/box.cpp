/*
 * Computes the sizes and positions of nodes in nested containers. The outermost box drives each
 * pass: collect() gathers the children into slots, content() asks from the inside out how much
 * they want, take() hands out lengths from the outside in, and put() sets positions. Slots carry
 * the results between these steps: ask() writes the wish, give() the length, putLine() the start.
 * Widths must be complete before heights are asked for. A signature of everything that was
 * measured decides whether the next call has to do it all again.
 */
#include "engine/scene/layout/box.h"

#include "engine/scene/button.h"
#include "engine/scene/layout/phrase.h"
#include "engine/scene/scroll.h"
#include "engine/scene/sprite.h"

namespace {

// Axis 0 is horizontal and axis 1 vertical throughout, so that the same code serves both.
float part(Size s, int axis) { return axis ? s.height : s.width; }

Size with(Size s, int axis, float length) { return axis ? Size{s.width, length} : Size{length, s.height}; }

// Slots keep a pointer to the result, so the default has to be static.
const Place& placeOf(const Node& node) {
    static const Place plain;
    return node.layout ? node.layout->place : plain;
}

}

// What the file puts inside a button, which grows with it.
static Box* insideOf(Node& node) {
    // Only a box that fills the button's width counts, since its width is set from the button's.
    if (auto* button = dynamic_cast<Button*>(&node))
        for (Node* child : button->inside().children())
            if (auto* box = dynamic_cast<Box*>(child); box && placeOf(*box).length[0] == Place::Fill) return box;
    return nullptr;
}

// Null for a box inside a button, as the button's own node lies between them. Such a box therefore
// counts as outermost and arranges itself.
static Box* above(const Node& node) { return dynamic_cast<Box*>(node.parent()); }
static Box* topOf(Box* box) {
    while (box && above(*box)) box = above(*box);
    return box;
}

// A picture with only one length given keeps its proportions.
static float natural(const Node& node, const Place& place, int axis) {
    // With a height of 50, a picture of 200 by 100 gets the width 50 * 200 / 100 = 100. Without a
    // given length or a texture, the node's present size counts.
    auto* sprite = dynamic_cast<const Sprite*>(&node);
    float other = place.length[1 - axis];
    if (other <= 0 || !sprite || !sprite->texture()) return part(node.size(), axis);
    Size picture = sprite->texture()->size;
    return other * part(picture, axis) / std::max(1.f, part(picture, 1 - axis));
}

// Whatever has a greatest height, but no height or growth of its own, is as high as its content.
static bool isSnug(const Place& place) {
    // A greatest height equal to the default counts as not given.
    return place.most[1] != Place{}.most[1] && place.length[1] == 0 && place.grow <= 0;
}

// The greatest height of the nearest container that is as high as its content; 0: there is none.
static float snugHeight(const Node& node) {
    // The search ends at a container with a height of its own, since nothing further out can make
    // that one follow its content.
    for (Box* box = above(node); box; box = above(*box)) {
        const Place& place = placeOf(*box);
        if (isSnug(place)) return place.most[1];
        if (place.length[1] > 0) return 0;
    }
    return 0;
}

// A scroll or list that is as high as its content: by itself, or because its container is.
static ScrollView* snugView(Node& node) {
    auto* view = dynamic_cast<ScrollView*>(&node);
    if (!view || view->axes != ScrollView::Vertical || placeOf(node).length[1] > 0) return nullptr;
    return isSnug(placeOf(node)) || snugHeight(node) > 0 ? view : nullptr;
}

static float heightOfContent(ScrollView& view) {
    // This leaves the view at its greatest height. The final one comes from give() once the wish
    // is known.
    const float own = placeOf(view).most[1], outer = snugHeight(view);
    // A list only measures cells that it has room for.
    view.setSize({view.size().width, outer > 0 ? std::min(own, outer) : own});
    arrangeNow(view);
    return view.content().size().height;
}

void arrangeNow(Node& root) {
    root.arrange();  // twice, since its size and its content may depend on each other
    for (Node* child : root.children()) arrangeNow(*child);
    root.arrange();
}

// The outermost container arranges all visible ones inside it, after everything that may change them has had its turn.
void Box::arrange() {
    // A box inside another leaves this to the outermost one, whose signature includes its own.
    if (!above(*this) && (changed_ || signature() != known_)) {
        // The layout around a button sees only its size and title in the signature, not the box
        // inside it, so it has to be told. It reacts at its next arrange().
        if (auto* button = parent() ? dynamic_cast<Button*>(parent()->parent()) : nullptr)
            if (Box* outer = topOf(above(*button))) outer->changed_ = true;
        arrangeAll();
    }
    // Runs on every call, even if nothing has been arranged, and for inner boxes too.
    if (follows_)
        for (Node* child : children())
            if (auto& place = placeOf(*child); !place.follow.empty()) follow(*child, place);
}

// First all widths, then all heights, since the height of a text depends on where it wraps.
void Box::arrangeAll() {
    collect();
    const Place& place = placeOf(*this);
    // The limit is the parent's size, or the screen while the parent has none; a given room
    // overrides either.
    Size most = parent() && parent()->size() != Size{} ? parent()->size() : layoutScreen;
    if (room.width > 0) most.width = room.width;
    if (room.height > 0) most.height = room.height;
    bool scrolls = dynamic_cast<ScrollView*>(parent());  // then it may be larger than its parent
    for (int axis : {0, 1}) {
        float length = place.length[axis];
        if (length == 0 && greedy(axis)) length = Place::Fill;
        if (length == 0) length = std::min(content(axis).wanted, scrolls ? 1e6f : part(most, axis));
        // Lengths are in the box's own units, before scaling: at a scale of 0.5, a parent of 600
        // gives 1200.
        if (length == Place::Fill) length = part(most, axis) / place.scale[axis];
        take(axis, std::clamp(length, place.least[axis], place.most[axis]));
    }
    put();
    remember();
}

void Box::collect() {
    slots_.clear();
    free_.clear();
    follows_ = false;
    for (Node* child : children()) {
        // These get no slot, so they neither take up room nor are moved.
        if (!child->visible || (child->order() && !child->layout)) continue;
        const Place& place = placeOf(*child);
        (place.free() ? free_ : slots_).push_back({child, &place});
        follows_ |= !place.follow.empty();
        // Inner boxes need their slots before content() asks them for a wish, and so do those
        // inside buttons.
        if (auto* box = dynamic_cast<Box*>(child)) box->collect();
        else if (Box* inside = insideOf(*child)) inside->collect();
    }
    // One line holds everything until breakLines() divides it.
    lines_.assign(1, {0, slots_.size(), 0});
}

// A container takes all available room if something inside it wants that.
bool Box::greedy(int axis) const {
    const Place& own = placeOf(*this);
    // A length of its own settles it, whatever the children want.
    if (own.length[axis] != 0) return own.length[axis] == Place::Fill;
    if (axis == 1 && isSnug(own)) return false;
    // Justifying shares out spare room, so there has to be some.
    if (justify && axis == along() && flow != Stack) return true;
    return std::ranges::any_of(slots_, [&](const Slot& slot) {
        if (flow != Stack && axis == along() && slot.place->grow > 0) return true;
        if (auto* box = dynamic_cast<Box*>(slot.node)) return box->greedy(axis);
        return flow != Stack && slot.place->length[axis] == Place::Fill;  // a background fills what the others need
    });
}

void Box::ask(Slot& slot, int axis) {
    const Place& place = *slot.place;
    Wish& wish = slot.wish;
    // Children that fill or grow get their length from the room, so plain nodes and buttons among
    // them ask for nothing here. Boxes and labels still report what they contain.
    bool given = place.length[axis] == Place::Fill || (place.grow > 0 && axis == along());
    if (place.length[axis] > 0) wish = {place.length[axis], place.length[axis]};
    else if (auto* box = dynamic_cast<Box*>(slot.node)) wish = box->content(axis);
    else if (auto* label = dynamic_cast<Label*>(slot.node))
        wish = {axis ? label->size().height : label->wanted().width, 0};
    else if (ScrollView* view = axis == 1 ? snugView(*slot.node) : nullptr) wish = {heightOfContent(*view), 0};
    else if (auto* button = given || !slot.node->layout ? nullptr : dynamic_cast<Button*>(slot.node)) {
        // A button may get narrower, down to its least width, but never lower than it wants to be.
        // A box inside can only raise these numbers.
        wish.wanted = part(button->wanted(), axis);
        wish.least = axis ? wish.wanted : button->leastWidth();
        if (Box* inside = insideOf(*button)) {
            Wish more = inside->content(axis);
            wish = {std::max(wish.wanted, more.wanted), std::max(wish.least, more.least)};
        }
    } else wish.wanted = wish.least = given ? 0 : natural(*slot.node, place, axis);
    // Limits are in the child's units, wishes in the container's: a child 100 wide at a scale of
    // 0.5 asks for 50.
    for (float* length : {&wish.wanted, &wish.least})
        *length = std::clamp(*length, place.least[axis], place.most[axis]) * place.scale[axis];
}

// Where a child stands in its room: 0 is left or bottom, 1 is right or top.
float Box::stands(const Slot& slot, int axis) const {
    // The child's own position comes first, then the left side in a row, then the container's
    // alignment, and the middle if there is none.
    if (auto& at = slot.place->at.part[axis]) return *at;
    return flow == Row && axis == 0 && !slot.place->free() ? 0 : align.part[axis].value_or(0.5f);
}

static void alignLines(Label& label, float at) {
    TextStyle style = label.style();
    // The lines of a wrapped text lean to the side on which the label stands; anything between the
    // two ends is centred. An unchanged style costs nothing, as the label ignores it.
    style.align = at == 0 ? TextStyle::Start : at == 1 ? TextStyle::End : TextStyle::Center;
    label.setStyle(style);
}

void Box::give(Slot& slot, int axis, float length) {
    slot.length[axis] = length;
    // From here on in the child's own units, while the slot keeps the container's.
    length /= slot.place->scale[axis];
    if (auto* box = dynamic_cast<Box*>(slot.node)) box->take(axis, length);
    else if (auto* label = dynamic_cast<Label*>(slot.node)) {
        if (axis == 0) {
            // The height is unlimited for now, so that the label can tell how high it gets at this
            // width. Only if it then receives less does it have to shrink.
            label->setRoom({length, 0});
            if (label->wrap() && label->layout) alignLines(*label, stands(slot, 0));
        } else if (length < label->size().height) label->setRoom({label->room().width, length});
    } else {
        if (length != part(slot.node->size(), axis)) slot.node->setSize(with(slot.node->size(), axis, length));
        if (Box* inside = axis == 0 ? insideOf(*slot.node) : nullptr) {
            inside->take(0, length);  // heights follow from widths
            inside->changed_ = true;  // it shares out its own height afterwards
        }
    }
}

void Box::giveUpTo(Slot& slot, int axis, float room) {
    // Asks again, since the wish may date from the other axis or from before the widths were
    // known.
    ask(slot, axis);
    const Place& place = *slot.place;
    auto* box = dynamic_cast<Box*>(slot.node);
    float scale = place.scale[axis];
    bool fills = place.length[axis] == Place::Fill || (box && box->greedy(axis));
    // With a least of 50 and 120 wanted, a room of 80 gives 80 and a room of 200 gives 120. A room
    // of 30 still gives 50, so the child sticks out.
    if (fills) give(slot, axis, std::clamp(room / scale, place.least[axis], place.most[axis]) * scale);
    else give(slot, axis, std::clamp(room, slot.wish.least, slot.wish.wanted));
}

Box::Wish Box::content(int axis) {
    Wish sum{0, 0}, most{0, 0};
    for (Slot& slot : slots_) {
        ask(slot, axis);
        sum = {sum.wanted + slot.wish.wanted, sum.least + slot.wish.least};
        most = {std::max(most.wanted, slot.wish.wanted), std::max(most.least, slot.wish.least)};
    }
    // The cast to int keeps an empty container from wrapping around to a huge count.
    auto gaps = [this](std::size_t count) { return gap * std::max(0, int(count) - 1); };
    Wish all = most;
    // Besides the sum, this stores each line's height, which take() and put() rely on.
    if (axis == 1 && lines_.size() > 1) {  // known once the width is known
        all.wanted = gaps(lines_.size());
        for (Line& line : lines_) {
            line.height = 0;
            for (Slot& slot : slots(line)) line.height = std::max(line.height, slot.wish.wanted);
            all.wanted += line.height;
        }
        all.least = all.wanted;
    } else if (axis == 0 && flow == Grid) {
        // Every cell is as wide as the widest: three columns of 100 with gaps of 10 want 320.
        // Without a number of columns, all cells would like to stand in one line.
        std::size_t count = columns > 0 ? columns : slots_.size();
        all.wanted = most.wanted * count + gaps(count);
        if (columns > 0) all.least = most.least * count + gaps(count);
    } else if (axis == along() && flow != Stack) {
        // If it wraps, it can get as narrow as its widest child, since the others move to further
        // lines.
        all = {sum.wanted + gaps(slots_.size()), wrap ? most.least : sum.least + gaps(slots_.size())};
    }
    return {all.wanted + around(axis), all.least + around(axis)};
}

void Box::take(int axis, float length) {
    setSize(with(size(), axis, length));
    float room = std::max(0.f, length - around(axis));
    // Free children get the whole length, padding included.
    for (Slot& slot : free_) giveUpTo(slot, axis, length);
    // Has to happen while widths are handed out, as the number of lines decides the height.
    if (axis == 0 && (wrap || flow == Grid)) breakLines(room);
    if (axis == 1 && lines_.size() > 1) content(1);  // finds the lines' heights
    for (Line& line : lines_) {
        // breakLines() has already given the cells their widths.
        if (flow == Grid && axis == 0) continue;
        if (axis == along() && flow != Stack) share(slots(line), room);
        else
            for (Slot& slot : slots(line)) {
                giveUpTo(slot, axis, lines_.size() > 1 ? line.height : room);
                // Replaces the child's own length with that of its room, so that stand() can align
                // the child within it.
                slot.length[axis] = lines_.size() > 1 ? line.height : room;
            }
    }
}

void Box::breakLines(float room) {
    float cell = 0;
    for (Slot& slot : slots_) {
        ask(slot, 0);
        cell = std::max(cell, slot.wish.wanted);
    }
    // The last column has no gap after it, so one is added to the room: (320 + 10) / (100 + 10) =
    // 3 columns. There is always at least one.
    std::size_t most = columns > 0 ? columns : std::max(1, int((room + gap) / std::max(1.f, cell + gap)));
    if (flow == Grid) {
        float widest = (room - gap * (most - 1)) / most;
        // Cells share the whole width if the grid fills its room, or if they wouldn't fit
        // otherwise.
        if (greedy(0) || cell > widest) cell = widest;
        for (Slot& slot : slots_) {
            giveUpTo(slot, 0, cell);
            slot.length[0] = cell;
        }
    }
    lines_.clear();
    float used = 0;
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        // A grid counts its cells; other flows start a line when the next child would stick out.
        // In a room of 200 with gaps of 10, two children of 90 fit (100 + 90), a third doesn't
        // (200 + 90). Half a unit is left for rounding.
        bool full = flow == Grid ? i % most == 0 : used + slots_[i].wish.wanted > room + 0.5f;
        if (lines_.empty() || full) {
            lines_.push_back({i, 0, 0});
            used = 0;
        }
        ++lines_.back().count;
        used += slots_[i].wish.wanted + gap;
    }
    if (lines_.empty()) lines_.push_back({0, 0, 0});
}

// The longest that each may be, so that together they fit the room.
static float longest(std::vector<float> lengths, float room) {
    // From the shortest up, whatever stays below an equal share leaves the rest to the others. For
    // 20, 50 and 90 in a room of 120, the shares are 40, 50 and 50, so the result is 50.
    std::ranges::sort(lengths);
    for (std::size_t i = 0; i < lengths.size(); ++i) {
        float share = std::max(0.f, room) / (lengths.size() - i);
        if (lengths[i] > share) return share;
        room -= lengths[i];
    }
    // Everything fits, so there is no limit.
    return 1e6f;
}

// Shares the room along the flow: growing children get what the others leave. If it isn't enough, the longest texts
// shrink.
void Box::share(std::span<Slot> line, float room) {
    int axis = along();
    std::vector<float> soft;
    float left = room - gap * std::max(0, int(line.size()) - 1), least = 0, grows = 0;
    for (Slot& slot : line) {
        ask(slot, axis);
        auto* box = dynamic_cast<Box*>(slot.node);
        bool fills = slot.place->length[axis] == Place::Fill || (box && box->greedy(axis));
        // A child that fills counts as one that grows by 1.
        slot.grow = slot.place->grow > 0 ? slot.place->grow : fills;
        // This is how much the child can give up. The room left after every least length is
        // divided among these parts.
        soft.push_back(slot.wish.wanted - slot.wish.least);
        least += slot.wish.least;
        grows += slot.grow;
    }
    float most = longest(std::move(soft), left - least);
    for (Slot& slot : line) {
        // From here on, least is the length that the child gets, or for a growing one its lower
        // limit. Texts that want 50 and 250 in a room of 200 get 50 and 150.
        slot.wish.least += std::min(slot.wish.wanted - slot.wish.least, most);
        if (slot.grow == 0) {
            give(slot, axis, slot.wish.least);
            left -= slot.wish.least;
        }
    }
    // For example, two children grow equally in 300, and one needs 200. Its share would be 150, so
    // it gets 200 first, and the other gets the remaining 100.
    auto serve = [&](bool all) {  // those that need more than their share, or can't take it all, go first
        bool served = false;
        for (Slot& slot : line) {
            if (slot.grow == 0) continue;
            float share = std::max(0.f, left) * slot.grow / grows;
            float length = std::max(slot.wish.least, std::min(share, slot.place->most[axis] * slot.place->scale[axis]));
            if (!all && length == share) continue;
            give(slot, axis, length);
            left -= length;
            grows -= std::exchange(slot.grow, 0);
            served = true;
        }
        return served;
    };
    // Each child served changes the share of the rest, so this repeats until no one differs from
    // its share. It ends because a served child's grow is set to 0.
    while (serve(false)) {
    }
    serve(true);
}

void Box::put() {
    // Lines are stacked downward, while y runs upward.
    float top = size().height - padding.top;
    for (Line& line : lines_) {
        for (int axis : {0, 1}) putLine(slots(line), axis);
        if (flow == Row && justify != Between) turnPhrases(slots(line));
        if (lines_.size() > 1) {
            // Overrides the height from putLine(), which knows nothing of the other lines.
            for (Slot& slot : slots(line)) slot.start[1] = top - line.height;
            top -= line.height + gap;
        }
    }
    for (Slot& slot : slots_) stand(slot);
    for (Slot& slot : free_) stand(slot);
}

void Box::putLine(std::span<Slot> line, int axis) {
    float at = before(axis), between = gap;
    if (axis == along() && flow != Stack) {
        // The extra gap makes up for the one subtracted after the last child. Without padding,
        // children of 100 and 80 in 300 with a gap of 10 leave 110; Between widens the gap to 120.
        float left = part(size(), axis) - around(axis) + gap;
        for (Slot& slot : line) left -= slot.length[axis] + gap;
        if (left > 0 && justify == Between && line.size() > 1) between += left / (line.size() - 1);
        else if (left > 0) at += justify == Center ? left / 2 : justify == End ? left : 0;
    }
    for (Slot& slot : line) {
        slot.start[axis] = at;
        // Mirrors the offset: in a height of 200 without padding, a first child 30 high starts at
        // 170.
        if (axis == 1 && flow == Column)  // from the top
            slot.start[1] = size().height + padding.bottom - padding.top - at - slot.length[1];
        if (axis == along() && flow != Stack) at += slot.length[axis] + between;
    }
}

void Box::stand(Slot& slot) {
    Node& node = *slot.node;
    const Place& place = *slot.place;
    float to[2];
    for (int axis : {0, 1}) {
        float length = part(node.size(), axis) * place.scale[axis], anchor = axis ? node.anchor.y : node.anchor.x;
        float at = stands(slot, axis);
        // A paragraph that runs from right to left starts at the other side.
        if (axis == 0 && at == 0 && isRightToLeftParagraph(node, place)) at = 1;
        if (place.free()) {
            slot.start[axis] = place.fixed[axis].value_or(0);
            slot.length[axis] = part(size(), axis);
            // A fixed position without a side is where the anchor goes, as it is and without
            // rounding. With a side, it shifts the child from there instead.
            if (place.fixed[axis] && !place.at.part[axis]) {
                to[axis] = *place.fixed[axis];
                continue;
            }
        }
        // Rounds the edge, not the anchor: a node 100 wide at the right of 400, shifted by -10,
        // begins at 290, and with its anchor in the middle its position is 340.
        to[axis] = std::round(slot.start[axis] + (slot.length[axis] - length) * at) + anchor * length;
    }
    Point home{to[0], to[1]};
    // A node on its way somewhere keeps its offset.
    node.position = !node.home || node.position == *node.home ? home : node.position + home - *node.home;
    // Only now, since the offset above is measured from the old home.
    node.home = home;
    if (!place.follow.empty()) follow(node, place);  // now, as its own container has already had its turn
    // An inner box already has its size from take() and only needs to place its children. Its own
    // arrange() wouldn't do that.
    if (auto* box = dynamic_cast<Box*>(&node)) box->put();
    else arrangeNow(node);
}

void Box::remember() {
    // Taken after arranging, which itself changes sizes that the signature counts. Otherwise the
    // next call would arrange everything again.
    known_ = signature();
    changed_ = false;
}

// Changes whenever the places of the children, or of their children, might change.
std::size_t Box::signature() const {
    std::size_t sum = 0;
    // The multiplication makes the order count, so children that swap places are noticed.
    auto add = [&sum](auto value) { sum = (sum ^ std::hash<decltype(value)>()(value)) * 0x100000001b3; };
    auto addSize = [&](Size s) {
        add(s.width);
        add(s.height);
    };
    for (Node* child : children()) {
        if (!child->visible) continue;
        add(child);
        add(child->home.has_value());
        if (auto* label = dynamic_cast<Label*>(child)) {
            // The wanted size, not the present one, which depends on the room that the layout has
            // given.
            addSize(label->wanted());
        } else if (auto* sprite = dynamic_cast<Sprite*>(child)) {
            addSize(sprite->size());
            // natural() derives a missing length from the texture, so a new picture may change the
            // layout even if the sprite's size is the same.
            if (sprite->texture()) addSize(sprite->texture()->size);
        } else if (auto* box = dynamic_cast<Box*>(child)) {
            add(box->signature());
        } else {
            addSize(child->size());
            if (auto* button = dynamic_cast<Button*>(child)) add(std::string_view(button->title()));
            else if (ScrollView* view = snugView(*child)) add(view->content().size().height);
        }
    }
    addSize(size());
    add(gap);
    add(columns);
    add(align.part[0]);
    add(align.part[1]);
    add(justify);
    for (float space : {padding.left, padding.top, padding.right, padding.bottom}) add(space);
    // These are the limits from which arrangeAll() starts.
    addSize(layoutScreen);
    addSize(room);
    if (parent()) addSize(parent()->size());
    return sum;
}
