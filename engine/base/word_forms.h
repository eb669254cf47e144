#pragma once
#include "engine/std.h"

// In a text for `format`, "{round|rounds}" becomes the form that fits the text before it: "3 rounds". The game sets its
// language's rule, which returns the number of the form, from 0.
inline std::size_t (*wordForm)(std::string_view before) = [](std::string_view) { return std::size_t(0); };
