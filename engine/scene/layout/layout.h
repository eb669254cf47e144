// Windows, panels and cells from assets/layout/NAME.xml. See docs/layout.md for the format.
#pragma once
#include "engine/scene/layout/box.h"

// Never null: a missing or broken file gives an empty container and a warning.
std::unique_ptr<Node> loadLayout(std::string_view name);
// A cell from a <template> in `owner`, or in the nearest node around it that has one. No id: the first one.
std::unique_ptr<Node> loadTemplate(const Node& owner, std::string_view id = {});

// Applies the layout's state of this name and undoes all others; "" for none.
void setState(Node& node, std::string_view state);
// Sets an attribute as the layout file would: setLayout(button, "style", "green").
void setLayout(Node& node, std::string_view attribute, std::string_view value);

// Plays a timeline of the node's layout: node.run(sequence(playTimeline("enter"), call(showAwards)), "enter"). `onCall`
// is called for each <call name="..."/>. A missing timeline takes half a second, and what follows goes on.
Act playTimeline(std::string name, std::function<void(std::string_view)> onCall = {});

// Translates every text of a layout before it is shown; set by the game.
inline std::function<std::string(std::string_view)> layoutText;
// Added to the size of every text, since languages with long words need smaller letters. Also set by the game.
inline float layoutSizeAdd = 0;
