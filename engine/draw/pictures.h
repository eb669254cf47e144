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
// A picture that is zoomed gets sharper pixels: one in each frame, so that zooming never stutters.
inline bool sharpenedOne = false;
std::size_t pixelBytes();  // what all pages take, letters included
