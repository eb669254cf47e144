#include "game/common/foundation/memory.h"

#include "engine/draw/pictures.h"
#include "game/common/foundation/animation.h"

static bool asked = false;

void testUnusedMem() { asked = true; }

void updateMemory() {
    if (!std::exchange(asked, false)) return;
    clearBonePoolAnimation();  // first, as figures hold on to pictures
    purgePictures();
}
