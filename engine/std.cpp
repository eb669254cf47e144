#include "engine/std.h"
