// Reads the small values of recipes: numbers, edges, words.
#pragma once
#include "engine/scene/geometry.h"

std::vector<std::string_view> splitWords(std::string_view, char separator);  // leaves out empty ones
std::vector<std::string> splitQuoted(std::string_view line);  // at spaces, but "these stay together"; # starts a note
float numberOf(std::string_view, float otherwise);
std::vector<float> numbers(std::string_view, char separator = ',');  // empty if one isn't a number
Insets insetsOf(std::string_view);                                   // "8" or "8,4,8,12": left, top, right, bottom
