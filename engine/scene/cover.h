// Lies unseen over the node that it was made for, to give it a gesture.
#pragma once
#include "engine/scene/node.h"

struct Cover : Node {
    Cover() { anchor = {0, 0}; }
    void onEnter() override { arrange(); }
    void arrange() override { setSize(parent()->size()); }
};

// The node's cover of this kind, made when it is first asked for.
template <class T>
T& cover(Node& node) {
    constexpr int OnTop = 1000;  // containers leave nodes of another order than 0 where they are
    for (Node* child : node.inside().children())
        if (auto* found = dynamic_cast<T*>(child)) return *found;
    return node.adopt(std::make_unique<T>(), OnTop);
}
