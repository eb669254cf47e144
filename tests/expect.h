// A warning fails the test in which it occurs, unless the test has announced a part of its text. So does an announced
// warning that never occurs.
#pragma once
#include <gtest/gtest.h>
#include "engine/std.h"

void expectWarning(std::string part);
