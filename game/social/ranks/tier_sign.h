// The picture before a line of rank rewards: a medal for the first three, a cup for all others.
#pragma once
#include <string>

inline std::string tierSign(int rank) { return rank <= 3 ? "rank/" + std::to_string(rank) : "icon/trophy"; }
