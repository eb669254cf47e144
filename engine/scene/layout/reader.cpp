/*
 * Turns the XML of a layout into a tree of elements. Each tag has its attributes read with
 * parameters filled in, and is then taken as another layout, a built-in tag or a part, and its
 * children go the same way again. A scope passed down the recursion says which file and parameters
 * the names refer to. Faults are reported and reading goes on with the rest. The nesting depth and
 * the reported faults are shared by all reads, so only one thread may read at a time.
 */
#include "engine/scene/layout/reader.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "pugixml.hpp"

namespace {

using Settings = LayoutStyles::Settings;

constexpr int MostRepeats = 1000, DeepestNesting = 100;
int nesting = 0;             // depth of the element being read
std::set<std::string> told;  // reported faults: once each until the file is read again, however many cells have them

// Keeps the text beside the parsed document, because line numbers are found by counting the line
// breaks in it.
struct File {
    std::string name, text;
    pugi::xml_document xml;
    bool whole;

    File(std::string name, std::string text) : name(std::move(name)), text(std::move(text)) {
        // The parameter of the same name has been moved from by now, hence this->text.
        auto result = xml.load_buffer(this->text.data(), this->text.size());
        whole = result;
        if (!whole) layoutFault(line(result.offset), result.description());
    }
    std::string line(std::ptrdiff_t offset) const {
        auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, text.size());
        return format("%s:%d", name, 1 + std::count(text.begin(), end, '\n'));
    }
    std::string where(pugi::xml_node node) const { return line(node.offset_debug()); }
};
using FileRef = std::shared_ptr<const File>;

// Null only if there is no such file. A file that can't be parsed still comes back, with `whole`
// false.
FileRef openFile(const std::string& name) {
    auto text = layoutFile(name);
    return text ? std::make_shared<File>("assets/layout/" + name + ".xml", std::move(*text)) : nullptr;
}

// A part is a tag written as a layout: assets/layout/parts/TAG.xml. Only its text is kept, since parsing is quick and a
// parsed document takes at least 32 KB.
FileRef part(const std::string& tag) {
    static std::map<std::string, std::optional<std::string>> texts;
    auto [text, isNew] = texts.try_emplace(tag);
    // A missing part is remembered too, as an empty optional, so an unknown tag looks for its file
    // only once.
    if (isNew) text->second = layoutFile("parts/" + tag);
    return text->second ? std::make_shared<File>("assets/layout/parts/" + tag + ".xml", *text->second) : nullptr;
}

struct Scope {  // what a file's elements can refer to: in a part, its parameters and what its user wrote inside the tag
    const File& file;
    // Null for a layout file, whose `inside` is empty as well; only a part has both.
    const Scope* user = nullptr;
    pugi::xml_node inside{};
    Settings parameters{};
    // How many parts and <use> tags lie around this one.
    int depth = 0;

    std::string fill(std::string_view text) const {  // replaces $name by the parameter's value
        std::string filled;
        for (std::size_t at; (at = text.find('$')) != text.npos;) {
            // The first parameter that fits wins, so the order of the list matters.
            auto* found = [&]() -> const LayoutSetting* {
                for (auto& p : parameters)
                    if (text.substr(at + 1).starts_with(p.name)) return &p;
                return nullptr;
            }();
            // Without a match the $ itself is kept. With n = 5, "a$n$" gives "a", then "5", then
            // the lone "$": "a5$". Inserted values are not searched again.
            filled += text.substr(0, at + !found);
            if (found) filled += found->value;
            text.remove_prefix(at + 1 + (found ? found->name.size() : 0));
        }
        return filled += text;
    }
};

// These tags belong to the element they stand in and are not children of it. Inside a part's tag
// they go to the part's own element and not to <content>.
bool isExtra(std::string_view tag) { return tag == "state" || tag == "timeline" || tag == "template"; }

Settings read(pugi::xml_node node, const Scope& scope) {
    Settings list;
    for (auto attribute : node.attributes()) {
        std::string value = scope.fill(attribute.value());
        // Leaving it out lets a style's value stand: width="$w" with an empty w sets nothing. An
        // attribute that is written empty is kept.
        if (value.empty() && *attribute.value()) continue;  // a parameter that wasn't given
        list.push_back({attribute.name(), std::move(value)});
    }
    return list;
}

// Removes the setting as well, so that what remains in the list is what nobody has dealt with yet.
// A missing setting and an empty one both give an empty string.
std::string take(Settings& list, std::string_view name) {
    auto found = std::ranges::find(list, name, &LayoutSetting::name);
    if (found == list.end()) return {};
    std::string value = std::move(found->value);
    list.erase(found);
    return value;
}

std::vector<std::string> words(std::string_view text) {
    std::istringstream in{std::string(text)};
    return {std::istream_iterator<std::string>(in), {}};
}

// Unknown means that the name is no matter of placement and may still be an attribute of the tag;
// Bad means that the name fits but the value can't be read.
enum Answer { Unknown, Bad, Good };

Answer readPlace(Place& place, std::string_view name, std::string_view value) {
    auto number = [&](float& to) { return readLayout(value, to) ? Good : Bad; };
    // Fills the optional first, so x="0" differs from having no x.
    auto optional = [&](std::optional<float>& to) { return number(to.emplace()); };
    auto length = [&](float& to) {
        if (value != "fill") return number(to);
        to = Place::Fill;
        return Good;
    };
    if (name == "width") return length(place.length[0]);
    if (name == "height") return length(place.length[1]);
    if (name == "minWidth") return number(place.least[0]);
    if (name == "minHeight") return number(place.least[1]);
    if (name == "maxWidth") return number(place.most[0]);
    if (name == "maxHeight") return number(place.most[1]);
    if (name == "grow") return number(place.grow);
    if (name == "x") return optional(place.fixed[0]);
    if (name == "y") return optional(place.fixed[1]);
    if (name == "at") return readLayout(value, place.at) ? Good : Bad;
    if (name == "turns") return readLayout(value, place.turns) ? Good : Bad;
    // "hand.tip" follows the node "hand" at its bone "tip". Only the first dot divides, and one is
    // required.
    if (name == "follow") {
        auto dot = value.find('.');
        place.follow = value.substr(0, dot);
        place.followBone = dot == value.npos ? "" : value.substr(dot + 1);
        return dot == value.npos ? Bad : Good;
    }
    return Unknown;
}

// Declared ahead because elements, parts and children call each other in a circle.
ElementRef element(pugi::xml_node, const Scope&, const Settings& more = {});
void addChild(LayoutElement&, pugi::xml_node, const Scope&);

// Flattens a state into a list of single changes, each with the id it is meant for. Attributes of
// the <state> tag itself get an empty id.
LayoutState state(pugi::xml_node node, const Scope& scope) {
    LayoutState state;
    auto change = [&](const std::string& id, const std::string& name, const std::string& value) {
        // A style is resolved here into its attributes, in the order the styles are named, so the
        // finished state holds no style names.
        if (name != "style") return void(state.changes.push_back({id, {name, value}}));
        for (auto& word : words(value))
            if (auto* style = layoutStyles().find(word))
                for (auto& set : *style) state.changes.push_back({id, set});
            else layoutFault(scope.file.where(node), "unknown style " + word);
    };
    for (auto& [name, value] : read(node, scope)) {
        // Shorthands whose value is a list of ids: hide="a b" becomes visible="no" for a and
        // another for b.
        static const std::map<std::string_view, LayoutSetting> lists{{"show", {"visible", "yes"}},
                                                                     {"hide", {"visible", "no"}},
                                                                     {"grey", {"grey", "yes"}},
                                                                     {"disable", {"enabled", "no"}}};
        if (name == "name") state.name = value;
        else if (auto list = lists.find(name); list != lists.end())
            for (auto& id : words(value)) change(id, list->second.name, list->second.value);
        else change("", name, value);
    }
    for (auto set : node.children("set"))
        for (auto& [name, value] : read(set, scope))
            if (name != "id") change(scope.fill(set.attribute("id").value()), name, value);
    return state;
}

// Each child gives times and, for every remaining attribute, one value per time. A faulty track is
// reported and left out while the others stay.
LayoutTimeline timeline(pugi::xml_node node, const Scope& scope) {
    LayoutTimeline line;
    line.name = node.attribute("name").value();
    line.autoPlay = node.attribute("play").value() == std::string_view("auto");
    line.loop = node.attribute("loop").value() == std::string_view("yes");
    for (auto child : node.children()) {
        auto where = [&] { return scope.file.where(child); };
        Settings settings = read(child, scope);
        // Taken out first, since everything left in the settings is treated as a property to move.
        std::string id = take(settings, "id"), easeName = take(settings, "ease");
        std::vector<float> times;
        for (auto& word : words(take(settings, "time")))
            if (!readLayout(word, times.emplace_back())) layoutFault(where(), "no time: " + word);
        // Equal times pass: "0 1 1 2" counts as rising. Later code relies on at least one time
        // being there.
        if (times.empty() || !std::ranges::is_sorted(times)) {
            layoutFault(where(), "times must be there, and rise");
            continue;
        }
        // Stands before the branch for calls, so a call after the last movement makes the timeline
        // longer too.
        line.length = std::max(line.length, times.back());
        // A call happens once, at the first of its times.
        if (child.name() == std::string_view("call")) {
            line.calls.push_back({times[0], take(settings, "name")});
            continue;
        }
        Ease ease = Ease::Linear;
        if (!easeName.empty() && !readLayout(easeName, ease)) layoutFault(where(), "unknown ease " + easeName);
        for (auto& [name, value] : settings) {
            // All tracks of one child share its times and ease.
            LayoutTimeline::Track track{id, name, times, {}, ease};
            for (auto& word : words(value)) {
                Color color;
                // A colour is stored as four numbers in a row, so that all tracks are plain lists
                // of floats.
                if (name != "color") readLayout(word, track.values.emplace_back());
                else if (readLayout(word, color))
                    for (int part : {color.r, color.g, color.b, color.a}) track.values.push_back(float(part));
            }
            // With the times "0 0.5 1" a plain property needs 3 values and a colour 3 words, which
            // make 12 numbers.
            if (!isTimelineProperty(name)) layoutFault(where(), "nothing that moves: " + name);
            else if (track.values.size() != times.size() * (name == "color" ? 4 : 1))
                layoutFault(where(), name + " needs one value for each time");
            else line.tracks.push_back(std::move(track));
        }
    }
    // Calls may stand anywhere in the file but are kept by time; those at the same time keep the
    // file's order.
    std::ranges::stable_sort(line.calls, {}, &LayoutTimeline::Call::time);
    return line;
}

// Sorts a child into the right list of its parent. An element that couldn't be made is dropped,
// and its siblings are still read.
void addChild(LayoutElement& parent, pugi::xml_node child, const Scope& scope) {
    std::string_view name = child.name();
    if (child.type() == pugi::node_pcdata) layoutFault(scope.file.where(child), "texts stand in attributes");
    if (child.type() != pugi::node_element) return;
    if (name == "state") parent.states.push_back(state(child, scope));
    else if (name == "timeline") parent.timelines.push_back(timeline(child, scope));
    else if (name == "template") {
        // Only the first element inside a template is used.
        if (auto cell = element(child.first_child(), scope)) parent.templates[child.attribute("id").value()] = cell;
    } else if (name == "content") {  // replaced by what the part's user wrote inside the tag
        // Read in the user's scope, so a $name written there means the user's parameter and not
        // the part's. In a layout file the loop has nothing to visit, so the null user is never
        // followed.
        for (auto node : scope.inside.children())
            if (!isExtra(node.name())) addChild(parent, node, *scope.user);
    } else if (auto made = element(child, scope)) parent.children.push_back(made);
}

// The element for a tag that is written as a layout.
ElementRef partElement(const File& file, pugi::xml_node node, const Scope& user, Settings settings) {
    // The root of a part only declares parameters, with their defaults as values. Its first child
    // is the element that takes the tag's place.
    auto root = file.xml.first_child();
    Scope scope{file, &user, node, {}, user.depth + 1};
    for (auto parameter : root.attributes()) {
        // Asked separately because an empty result of take() could also be a parameter given as
        // empty, which must win over the default.
        bool given = std::ranges::find(settings, parameter.name(), &LayoutSetting::name) != settings.end();
        // Taking the parameters out leaves the ordinary attributes, such as a width, which then
        // replace those of the part's first element.
        scope.parameters.push_back({parameter.name(), given ? take(settings, parameter.name()) : parameter.value()});
    }
    // The longest name first, so that $title2 is not taken for $title.
    std::ranges::sort(scope.parameters, std::greater(), [](auto& p) { return p.name.size(); });
    auto first = element(root.first_child(), scope, settings);
    if (!first || std::ranges::none_of(node.children(), [](auto child) { return isExtra(child.name()); })) return first;
    // Extras from the user go into a copy of the element, which shares its children with the first
    // one. They come after the part's own states and timelines.
    auto whole = std::make_shared<LayoutElement>(*first);
    for (auto child : node.children())
        if (isExtra(child.name())) addChild(*whole, child, user);
    return whole;
}

// The styles of the tag, then those that it names, then its own attributes: later ones replace earlier ones.
void applySettings(LayoutElement& made, const std::string& name, Settings own) {
    // Needs made.tag and made.where to be set. The settings hold each name once, so replacing a
    // value never leaves the older one behind.
    auto fault = [&](const std::string& what) { layoutFault(made.where, what); };
    Settings settings;
    if (auto* common = layoutStyles().find(name)) settings = *common;
    // With style="big green", green wins where both set the same attribute.
    for (auto& word : words(take(own, "style")))
        if (auto* style = layoutStyles().find(word))
            for (auto& [key, value] : *style) setLayoutSetting(settings, key, value);
        else fault("unknown style " + word);
    auto attribute = [&](std::string_view key) { return made.tag->attribute(key); };
    for (auto& [key, value] : own) {
        // Only the answer counts here; the real placement is filled below, once all styles are
        // merged.
        Place any;
        if (!attribute(key) && readPlace(any, key, value) == Unknown) fault("<" + name + "> has no " + key);
        setLayoutSetting(settings, key, value);
    }
    made.sets.reserve(std::ranges::count_if(settings, [&](auto& set) { return attribute(set.name) != nullptr; }));
    for (auto& [key, value] : settings) {  // a style may contain attributes of other tags
        // Both tests run for every setting, since a name can concern the placement and the tag
        // alike.
        if (readPlace(made.place, key, value) == Bad) fault(key + " can't be " + value);
        if (auto* set = attribute(key)) made.sets.push_back({set, value});
        // The placement needs the scale as well as the node. A single number counts for both
        // directions.
        if (Point scale; key == "scale" && readLayout(value, scale)) {
            made.place.scale[0] = scale.x;
            made.place.scale[1] = scale.y;
        }
    }
}

ElementRef tagElement(const LayoutTagBase& tag, pugi::xml_node node, const Scope& scope, Settings own) {
    auto made = std::make_shared<LayoutElement>();
    made->tag = &tag;
    made->where = scope.file.where(node);
    // These three are taken out before applySettings, which would otherwise look for them among
    // the tag's attributes.
    made->id = take(own, "id");
    // Anything but "no" leaves translation on.
    made->translate = take(own, "translate") != "no";
    // From 0 to 1000 is allowed, and fractions are cut off: "2.7" repeats twice.
    if (auto repeat = take(own, "repeat"); !repeat.empty())
        if (!readLayout(repeat, made->repeat) || made->repeat < 0 || made->repeat > MostRepeats) {
            layoutFault(made->where, "can't repeat its content " + repeat + " times");
            // The reader may already have stored the number that was refused.
            made->repeat = 1;
        }
    applySettings(*made, node.name(), std::move(own));
    // Raised only while the children are read, so siblings don't add up.
    ++nesting;
    for (auto child : node.children()) addChild(*made, child, scope);
    --nesting;
    return made;
}

ElementRef element(pugi::xml_node node, const Scope& scope, const Settings& more) {
    // Outside a check, reading goes on with whatever the parser kept of a broken file.
    if (layoutFaults && !scope.file.whole) return nullptr;  // checks should report the cause, not what follows from it
    auto fault = [&](const std::string& what) {
        layoutFault(scope.file.where(node), what);
        return nullptr;
    };
    std::string name = node.name();
    // The nesting alone wouldn't stop a part whose first element is its own tag, since only
    // built-in tags raise it. The depth grows with each part and <use>.
    if (scope.depth > 8) return fault("<" + name + "> holds itself");
    if (nesting > DeepestNesting) return fault("<" + name + "> lies too deep");

    Settings own = read(node, scope);
    // Attributes handed down by a part's tag or by <use> replace those written on the element
    // itself.
    for (auto& [key, value] : more) setLayoutSetting(own, key, value);
    if (name == "use") {
        std::string other = take(own, "layout");
        auto file = openFile(other);
        if (!file) return fault("no layout is called " + other);
        // The other layout starts with an empty scope and sees none of the parameters here. The
        // remaining attributes go to its root element.
        return element(file->xml.first_child(), Scope{*file, nullptr, {}, {}, scope.depth + 1}, own);
    }
    // A built-in tag comes before a part of the same name.
    if (auto* tag = layoutTag(name)) return tagElement(*tag, node, scope, std::move(own));
    if (auto file = part(name)) return partElement(*file, node, scope, std::move(own));
    return fault("unknown <" + name + ">");
}

}

// Replaces the value in place, which keeps one entry for each name and the order in which names
// first appeared.
void setLayoutSetting(Settings& list, std::string_view name, std::string_view value) {
    auto found = std::ranges::find(list, name, &LayoutSetting::name);
    if (found == list.end()) list.push_back({std::string(name), std::string(value)});
    else found->value = value;
}

void layoutFault(std::string_view where, std::string_view what) {
    std::string line = format("%s: %s", where, what);
    // While a check collects faults, nothing goes to the log and nothing counts as told.
    if (!layoutFaults) {
        if (told.insert(line).second) warning("%s", line);
    } else if (!std::ranges::count(*layoutFaults, line)) layoutFaults->push_back(line);
}

std::optional<std::string> layoutFile(std::string_view name) { return readAsset(format("layout/%s.xml", name)); }

ElementRef parseLayout(std::string_view xml, const std::string& name) {
    // Faults in this file may be told again after a new read. Those of its parts begin with
    // another path and stay silent.
    std::erase_if(told, [&](auto& line) { return line.starts_with(name); });
    File file(name, std::string(xml));
    return file.xml.first_child() ? element(file.xml.first_child(), Scope{file}) : nullptr;
}

// A missing or unusable layout is cached as null, so it is looked for and reported just once.
// <use> doesn't pass through this cache.
ElementRef layoutElement(std::string_view name) {
    static std::map<std::string, ElementRef, std::less<>> all;
    if (auto found = all.find(name); found != all.end()) return found->second;
    std::string path = "assets/layout/" + std::string(name) + ".xml";
    auto text = layoutFile(name);
    if (!text) layoutFault(path, "there is no such layout");
    return all[std::string(name)] = text ? parseLayout(*text, path) : nullptr;
}
