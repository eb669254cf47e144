/*
 * Walks the tree of nodes from the scene down and logs one line for each, indented by two spaces a
 * level.
 */
#include "engine/scene/tell_scene.h"

#include <cxxabi.h>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/scene/label.h"
#include "engine/scene/stage.h"

static std::string className(const Node& node) {
    // The demangled name is allocated with malloc, hence free as the deleter. It is null on
    // failure, which prints as "?".
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr),
                                                std::free);
    return replaceAll(name ? name.get() : "?", "(anonymous namespace)::", "");
}

static void tell(const Node& node, int depth) {
    Rect place = node.screenRect();
    std::string line(std::size_t(depth) * 2, ' ');
    line += format("%s %s %.0f,%.0f %.0fx%.0f", className(node), node.id, place.x, place.y, place.width, place.height);
    if (auto* label = dynamic_cast<const Label*>(&node)) line += format(" \"%s\"", label->text());
    // Returns before the children, so what is inside a hidden node isn't listed.
    if (!node.visible) return logLine(line + " hidden");
    logLine(line);
    for (Node* child : node.children()) tell(*child, depth + 1);
}

void tellScene() {
    if (Node* scene = stage().scene()) tell(*scene, 0);
}
