// Turns layout files into elements. Only this code knows XML.
#pragma once
#include "engine/scene/layout/styles.h"

ElementRef layoutElement(std::string_view name);                        // of assets/layout/NAME.xml, read once; or null
ElementRef parseLayout(std::string_view xml, const std::string& file);  // reads a text instead of a file
std::unique_ptr<Node> makeLayout(const ElementRef&);
std::optional<std::string> layoutFile(std::string_view name);  // the file's text

// Reports a fault in a layout: as a warning in the log, or in this list while a check is running.
void layoutFault(std::string_view where, std::string_view what);
inline std::vector<std::string>* layoutFaults = nullptr;
