#include "game/common/foundation/memory.h"

static bool asked = false;
static std::vector<std::function<void()>>& purgers() {
    static std::vector<std::function<void()>> list;
    return list;
}

void testUnusedMem() { asked = true; }
void onPurge(std::function<void()> purger) { purgers().push_back(std::move(purger)); }

void updateMemory() {
    if (!std::exchange(asked, false)) return;
    for (auto& purger : purgers()) purger();
}
