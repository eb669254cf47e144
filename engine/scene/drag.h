// Things that are dragged onto others: a hero into the formation, an item into its slot.
//
//     draggable(card, hero);
//     dropTarget<HeroRef>(slot, [](HeroRef hero) { return fits(hero); }, [](HeroRef hero) { ... });
//
// A picture of the thing follows the finger; what would take it lights up; dropped anywhere else, it flies home. Out of
// a list it is dragged sideways, since a drag along the list scrolls.
#pragma once
#include "engine/scene/node.h"

// Makes what follows the finger in place of the picture: a figure that kicks. Its home is empty meanwhile. Null: not now.
using Carried = std::function<std::unique_ptr<Node>()>;

void draggable(Node&, std::any what, Carried carried = {});  // something empty: no longer

void dropTargetAny(Node&, std::function<bool(const std::any&)> accepts, std::function<void(const std::any&)> dropped);

template <class T>
void dropTarget(Node& node, std::function<bool(const T&)> accepts, std::function<void(const T&)> dropped) {
    dropTargetAny(
        node, [=](const std::any& what) { return std::any_cast<T>(&what) && accepts(*std::any_cast<T>(&what)); },
        [=](const std::any& what) { dropped(*std::any_cast<T>(&what)); });
}
