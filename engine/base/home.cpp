/*
 * Prints which line has no home, then aborts the program.
 */
#include "engine/base/home.h"

void hasNoHome(const char* name) {
    std::fprintf(stderr, "%s stands in a header without a home: see engine/base/home.h\n", name);
    std::abort();
}
