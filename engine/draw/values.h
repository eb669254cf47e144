// Reads the small values of recipes: numbers, edges, words.
#pragma once
#include "engine/scene/geometry.h"

std::vector<std::string_view> splitWords(std::string_view, char separator);  // empty ones left out
std::vector<std::string> splitQuoted(std::string_view line);  // at blanks, but "these stay together"; # begins a remark
float numberOf(std::string_view, float otherwise);
std::vector<float> numbers(std::string_view, char separator = ',');  // empty when one is no number
Insets insetsOf(std::string_view);                                   // "8" or "8,4,8,12": left, top, right, bottom
