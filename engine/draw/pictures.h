// Finds pictures by name: a file first, then a recipe. See findTexture in engine/scene/canvas.h.
#pragma once
#include "engine/scene/canvas.h"

struct PictureUse {
    std::string name;
    long users;
    std::size_t bytes;  // of its pixels
};
std::vector<PictureUse> heldPictures();
void purgePictures();      // forgets those that nothing uses
std::size_t pixelBytes();  // what all pages take, letters included
