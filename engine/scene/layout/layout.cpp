/*
 * Turns elements into nodes and changes the attributes of those nodes later. makeLayout builds a
 * tree from the top down, and loadLayout and loadTemplate find the element for it. Values from the
 * file, from styles and from states all go through one function, which translates texts and
 * reports what a node refuses. A state is left by giving its attributes their usual values again,
 * so nothing about the current state is stored.
 */
#include "engine/scene/layout/layout.h"

#include "engine/scene/layout/reader.h"

namespace {

// Fills a widget that isn't a container itself, and places what the file puts inside it.
struct Inside : Box {
    Inside() : Box(Stack) {
        // All instances share this element. It has no tag, which is why setLayout tests the tag
        // before it looks for an attribute.
        static const ElementRef element = [] {
            auto made = std::make_shared<LayoutElement>();
            made->place.length[0] = made->place.length[1] = Place::Fill;
            return made;
        }();
        layout = element;
        anchor = {0, 0};
    }
};

// An empty value is no fault, since it stands for no picture.
bool lacksPicture(std::string_view attribute, const std::string& value) {
    bool picture = attribute == "icon" || attribute == "picture" || attribute.ends_with("Picture");
    return picture && !value.empty() && !textureExists(value);
}

// The node must already have its layout, because the element decides about translation and gives
// the place for the log.
void set(Node& node, const LayoutAttribute& attribute, const std::string& value) {
    const LayoutElement& element = *node.layout;
    // Pictures are looked up only while faults are being collected. A missing one is reported and
    // the attribute stays unset.
    if (layoutFaults && lacksPicture(attribute.name, value))
        return layoutFault(element.where, "there is no picture " + value);
    bool translate = layoutText && element.translate && !value.empty() && isLayoutText(attribute.name);
    if (!attribute.set(node, translate ? layoutText(value) : value))
        layoutFault(element.where, attribute.name + " can't be " + value);
}

// An attribute's value in the file, when no state changes it.
std::string usual(const Node& node, const LayoutState::Change& change, const std::vector<LayoutState>& states) {
    auto& [name, value] = change.set;
    // This comes before the file's own value: if one state sets a panel to "yes", its usual value
    // is "no", even where the element says otherwise.
    if (name == "visible")  // nodes that one state shows are hidden in the others
        for (auto& state : states)
            for (auto& other : state.changes)
                if (other.id == change.id && other.set.name == name && other.set.value == "yes") return "no";
    if (node.layout)
        for (auto& [attribute, stated] : node.layout->sets)
            if (attribute->name == name) return stated;
    static const std::map<std::string_view, std::string_view> plain{
        {"visible", "yes"}, {"enabled", "yes"}, {"grey", "no"},   {"opacity", "1"},
        {"scale", "1"},     {"rotation", "0"},  {"color", "#fff"}};
    // An attribute with neither a value in the file nor a default here goes back to an empty
    // string.
    auto found = plain.find(name);
    return found == plain.end() ? "" : std::string(found->second);
}

}

std::unique_ptr<Node> makeLayout(const ElementRef& element) {
    const LayoutTagBase& tag = *element->tag;
    auto node = tag.make();
    // Must come before the attributes, since setting them reads the layout.
    node->layout = element;
    node->id = element->id;
    const auto& [x, y] = element->place.fixed;
    node->position = {x.value_or(0), y.value_or(0)};  // for its first frame, if it is shown after its container's turn
    for (auto& [attribute, value] : element->sets) set(*node, *attribute, value);
    if (!element->children.empty()) {
        Node* inside = &node->inside();
        if (!dynamic_cast<Box*>(inside)) inside = &inside->add<Inside>();
        // With repeat 3, the children a and b become a b a b a b, all made from the same two
        // elements and so with repeated ids.
        for (int i = 0; i < element->repeat; ++i)
            for (auto& child : element->children) {
                auto made = makeLayout(child);
                // Read beforehand, because the order in which arguments are evaluated isn't fixed
                // and the pointer may already be empty after the move.
                int order = made->order();
                inside->adopt(std::move(made), order);
            }
    }
    // Runs when attributes and children are in place, but before states and timelines touch them.
    if (tag.options.ready) tag.options.ready(*node);
    // The empty name puts everything that states change at its usual value, so nodes that a state
    // shows start hidden. The children must exist by now, since changes find them by id.
    if (!element->states.empty()) setState(*node, "");
    for (auto& timeline : element->timelines)
        if (timeline.autoPlay) node->run(playTimeline(timeline.name), timeline.name);
    return node;
}

// A layout that can't be had gives an empty stack, so callers can go on without a test.
std::unique_ptr<Node> loadLayout(std::string_view name) {
    auto element = layoutElement(name);
    if (element) return makeLayout(element);
    return std::make_unique<Box>(Box::Stack);
}

// Searches from the owner upwards, so the nearest template with this id wins, and one further out
// is found if nearer nodes lack it. An empty id takes the first in the order of the map, which is
// sorted: of "row" and "cell" that is "cell".
std::unique_ptr<Node> loadTemplate(const Node& owner, std::string_view id) {
    for (const Node* node = &owner; node; node = node->parent()) {
        if (!node->layout || node->layout->templates.empty()) continue;
        auto& templates = node->layout->templates;
        auto found = id.empty() ? templates.begin() : templates.find(id);
        if (found != templates.end()) return makeLayout(found->second);
    }
    layoutFault(owner.layout ? owner.layout->where : owner.id, "no template is called " + std::string(id));
    return std::make_unique<Box>(Box::Stack);
}

void setLayout(Node& node, std::string_view attribute, std::string_view value) {
    static const std::vector<LayoutSetting> none;
    // A style is applied setting by setting through this same function, so each setting that the
    // tag doesn't know is reported by itself. An unknown style is reported as an attribute that
    // can't be set, unless the tag has one called "style".
    auto* style = attribute == "style" ? layoutStyles().find(value) : nullptr;
    if (style)
        for (auto& set : *style) setLayout(node, set.name, set.value);
    auto* found = node.layout && node.layout->tag ? node.layout->tag->attribute(attribute) : nullptr;
    if (found) set(node, *found, std::string(value));
    else if (!style) layoutFault(node.layout ? node.layout->where : node.id, "can't set " + std::string(attribute));
}

void setState(Node& node, std::string_view name) {
    static const std::vector<LayoutState> none;
    auto& states = node.layout ? node.layout->states : none;
    auto wanted = std::ranges::find(states, name, &LayoutState::name);
    if (wanted == states.end() && !name.empty())
        layoutFault(node.layout ? node.layout->where : node.id, "no state is called " + std::string(name));

    // An empty id or the node's own means the node itself; others are searched below it.
    auto target = [&](const std::string& id) { return id.empty() || id == node.id ? &node : node.find(id); };
    auto apply = [&](const LayoutState::Change& change, std::string_view value) {
        if (Node* changed = target(change.id)) setLayout(*changed, change.set.name, value);
        else layoutFault(node.layout->where, "a state changes " + change.id + ", which is not there");
    };
    // The other states are undone first, so that the wanted one has the last word on attributes
    // they share. If one state sets opacity to 0.5 and the next only a colour, opacity returns to
    // the file's value or else to 1, even if code has changed it meanwhile. A missing target is
    // passed over here and reported when its own state is entered.
    for (auto& state : states)
        for (auto& change : state.changes)
            if (Node* changed = &*wanted == &state ? nullptr : target(change.id))
                apply(change, usual(*changed, change, states));
    if (wanted != states.end())
        for (auto& change : wanted->changes) apply(change, change.set.value);
}
