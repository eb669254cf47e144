// From layout files to elements. The only place that knows XML.
#pragma once
#include "engine/scene/layout/styles.h"

ElementRef layoutElement(std::string_view name);                        // of assets/layout/NAME.xml, read once; or null
ElementRef parseLayout(std::string_view xml, const std::string& file);  // a text instead of a file
std::unique_ptr<Node> makeLayout(const ElementRef&);
std::optional<std::string> layoutFile(std::string_view name);  // its text

// A fault in a layout: a warning in the log, or a line of the list while somebody checks.
void layoutFault(std::string_view where, std::string_view what);
inline std::vector<std::string>* layoutFaults = nullptr;
