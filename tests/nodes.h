// Counts nodes, for tests that look for leaks.
#pragma once
#include "engine/scene/node.h"

inline int nodesUnder(const Node& node) {
    int count = 0;
    for (Node* child : node.children()) count += 1 + nodesUnder(*child);
    return count;
}
