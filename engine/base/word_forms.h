#pragma once
#include "engine/std.h"

// In a text that `format` fills, "{round|rounds}" stands for the form that fits what is before it: "3 rounds".
// The game sets the rule of its language, which counts the forms from 0.
inline std::size_t (*wordForm)(std::string_view before) = [](std::string_view) { return std::size_t(0); };
