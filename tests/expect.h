// A warning fails the test that it comes up in, unless the test announced a part of it, and so does an announced one
// that never comes.
#pragma once
#include <gtest/gtest.h>
#include "engine/std.h"

void expectWarning(std::string part);
