/*
 * Searches the layouts for faults, for texts to translate and for button titles that are too wide.
 * Each search starts from the names of the layouts and walks their elements, templates included.
 * The search for faults and the one for titles also build nodes, since some results exist only
 * then. Two searches point the global layoutFaults to a list of their own while they run, so they
 * must not be nested or overlap.
 */
#include "engine/scene/layout/check.h"

#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/scene/button.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/reader.h"

namespace {

// A name is what lies between folder and ending: "layout/mail.xml" has 15 characters, and without
// the 7 and the 4 "mail" remains. Parts and styles are left out, so a part is checked only through
// the layouts that use it.
std::vector<std::string> layoutNames() {
    constexpr std::string_view folder = "layout/", ending = ".xml";
    std::vector<std::string> names;
    for (std::string_view file : listAssets("layout"))
        if (file.ends_with(ending) && !file.starts_with("layout/parts/") && file != "layout/styles.xml")
            names.emplace_back(file.substr(folder.size(), file.size() - folder.size() - ending.size()));
    return names;
}

// An element comes before its children, and its templates come last. An empty reference ends the
// walk, so callers needn't test what they pass.
void eachElement(const ElementRef& element, const std::function<void(const ElementRef&)>& see) {
    if (!element) return;
    see(element);
    for (auto& child : element->children) eachElement(child, see);
    for (auto& [id, cell] : element->templates) eachElement(cell, see);
}

// Ids are for finding nodes, so each may appear only once per file, except in cells, which are searched separately.
void checkIds(const ElementRef& element, std::map<std::string, std::string>& seen) {
    if (!element->id.empty()) {
        // The first place of an id is kept, and later ones are compared with it. The same line may
        // come again, as when a part is used twice, and another file may use the same id.
        auto [other, isNew] = seen.try_emplace(element->id, element->where);
        auto file = [](const std::string& where) { return where.substr(0, where.rfind(':')); };
        if (!isNew && other->second != element->where && file(other->second) == file(element->where))
            layoutFault(element->where, format("%s is also the id of %s", element->id, other->second));
    }
    for (auto& child : element->children) checkIds(child, seen);
}

// Building alone enters no named state, so a change with a wrong id or value would stay unnoticed.
// That's why the walk enters each state of each node.
void checkRoot(const ElementRef& root) {
    std::map<std::string, std::string> ids;
    checkIds(root, ids);
    auto node = makeLayout(root);
    std::function<void(Node&)> play = [&](Node& part) {
        if (auto element = part.layout) {
            for (auto& state : element->states) setState(part, state.name);
            for (auto& line : element->timelines) playTimeline(line.name)->start(part);
        }
        // The ids are searched below the button's parent, so this has to wait for the finished
        // tree: while a button is being made, it has no parent.
        if (auto* button = dynamic_cast<Button*>(&part))
            for (auto& id : button->moves)
                if (!part.parent() || !part.parent()->find(id))
                    layoutFault(part.layout->where, format("a button moves %s, which is not there", id));
        for (Node* child : part.children()) play(*child);
    };
    play(*node);
}

}

std::vector<std::string> checkLayouts() {
    std::vector<std::string> faults;
    layoutFaults = &faults;
    for (auto& name : layoutNames()) {
        std::string path = "assets/layout/" + name + ".xml";
        ElementRef root = parseLayout(layoutFile(name).value_or(""), path);
        if (!root) continue;
        checkRoot(root);
        // makeLayout doesn't build templates, so each is checked as a root, including those inside
        // other templates. Each starts with an empty list of ids.
        eachElement(root, [](const ElementRef& element) {
            for (auto& [id, cell] : element->templates) checkRoot(cell);
        });
    }
    // The list is local, so the pointer must be cleared before the function ends.
    layoutFaults = nullptr;
    return faults;
}

std::vector<ShownText> layoutTexts() {
    std::vector<std::string> faults;  // reported by checkLayouts, so ignored here
    layoutFaults = &faults;
    std::vector<ShownText> texts;
    std::set<std::string> seen;
    auto add = [&](const std::string& where, std::string_view attribute, const std::string& text) {
        // Bytes from 0x80 on belong to letters or signs outside ASCII in UTF-8 and count as a
        // word. "3/10" has none and is left out, "x2" is kept.
        bool word = std::ranges::any_of(text, [](unsigned char c) { return std::isalpha(c) || c >= 0x80; });
        // The insertion comes last, so that only texts that pass the other tests are marked as
        // seen.
        if (isLayoutText(attribute) && word && seen.insert(text).second) texts.push_back({text, where});
    };
    for (auto& name : layoutNames())
        eachElement(layoutElement(name), [&](const ElementRef& element) {
            if (!element->translate) return;
            const bool isPart = element->where.starts_with("assets/layout/parts/");  // its user may have given the text
            const std::string where = element->where + (isPart ? " in " + name : "");
            for (auto& [attribute, value] : element->sets) add(where, attribute->name, value);
            for (auto& state : element->states)
                for (auto& change : state.changes) add(where, change.set.name, change.set.value);
        });
    layoutFaults = nullptr;
    return texts;
}

std::vector<WideTitle> wideTitles() {
    std::vector<WideTitle> found;
    auto see = [&](const ElementRef& element) {
        auto text = std::ranges::find_if(element->sets, [](auto& set) { return set.first->name == "text"; });
        float width = element->place.length[0];
        // Only a width given in units can be exceeded: 0 follows the content and Fill is -1, so
        // both are skipped.
        if (text == element->sets.end() || !element->translate || width <= 0) return;
        auto node = makeLayout(element);
        auto button = dynamic_cast<Button*>(node.get());
        if (button && button->wanted().width > width) found.push_back({text->second, button->title()});
    };
    for (auto& name : layoutNames()) eachElement(layoutElement(name), see);
    return found;
}
