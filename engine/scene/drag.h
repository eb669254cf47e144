// Drag and drop: a hero into the line-up, an item into its slot.
//
//     draggable(card, hero);
//     dropTarget<HeroRef>(slot, [](HeroRef hero) { return fits(hero); }, [](HeroRef hero) { ... });
//
// A picture of the thing follows the finger, and a target that accepts it lights up beneath it. Dropped anywhere else,
// it flies home. From a list it must be dragged sideways, since a drag along the list scrolls.
#pragma once
#include "engine/scene/node.h"

// Makes the node to drag instead of a picture, such as a kicking figure. Its home is empty meanwhile. Null: not now.
using Carried = std::function<std::unique_ptr<Node>()>;

void draggable(Node&, std::any what, Carried carried = {});  // an empty `what` ends it

void dropTargetAny(Node&, std::function<bool(const std::any&)> accepts, std::function<void(const std::any&)> dropped);

template <class T>
void dropTarget(Node& node, std::function<bool(const T&)> accepts, std::function<void(const T&)> dropped) {
    dropTargetAny(
        node, [=](const std::any& what) { return std::any_cast<T>(&what) && accepts(*std::any_cast<T>(&what)); },
        [=](const std::any& what) { dropped(*std::any_cast<T>(&what)); });
}
