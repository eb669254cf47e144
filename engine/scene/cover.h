// An invisible layer over a node that adds a gesture to it.
#pragma once
#include "engine/scene/node.h"

struct Cover : Node {
    Cover() { anchor = {0, 0}; }
    void onEnter() override { arrange(); }
    void arrange() override { setSize(parent()->size()); }
};

// The node's cover of this type, made when first asked for.
template <class T>
T& cover(Node& node) {
    constexpr int OnTop = 1000;  // containers don't move nodes whose order isn't 0
    for (Node* child : node.inside().children())
        if (auto* found = dynamic_cast<T*>(child)) return *found;
    return node.adopt(std::make_unique<T>(), OnTop);
}
