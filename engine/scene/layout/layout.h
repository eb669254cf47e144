// Windows, panels and cells from assets/layout/NAME.xml. What the files may say: docs/layout.md.
#pragma once
#include "engine/scene/layout/box.h"

// Never null: a file that is missing or broken gives an empty container and a warning.
std::unique_ptr<Node> loadLayout(std::string_view name);
// A cell from a <template> in `owner`, or in what is around it. No id: from the first one.
std::unique_ptr<Node> loadTemplate(const Node& owner, std::string_view id = {});

// What the layout states under this name, and nothing of what its other states do; "" for none of them.
void setState(Node& node, std::string_view state);
// Sets an attribute as the layout file would: setLayout(button, "style", "green").
void setLayout(Node& node, std::string_view attribute, std::string_view value);

// Plays a timeline of the node's layout: node.run(sequence(playTimeline("enter"), call(showAwards)), "enter").
// `onCall` hears of its <call name="..."/>. One that is missing lasts a moment, and what follows it goes on.
Act playTimeline(std::string name, std::function<void(std::string_view)> onCall = {});

// Translates every text of a layout before it is shown; set by the game.
inline std::function<std::string(std::string_view)> layoutText;
// Added to the size of every text: languages with long words take smaller letters. Set by the game, too.
inline float layoutSizeAdd = 0;
