// Finds pictures by name: a file first, then a recipe. See findTexture in engine/scene/canvas.h.
#pragma once
#include "engine/scene/canvas.h"

// Folders that hold assets, the first one wins: what was downloaded stands before what came with the client.
void setPicturePaths(std::vector<std::string> folders);

struct PictureUse {
    std::string name;
    long users;
    std::size_t bytes;  // of its pixels
};
std::vector<PictureUse> heldPictures();
void purgePictures();  // forgets those that nothing uses
std::size_t pixelBytes();  // what all pages take, letters included

std::vector<std::string> recipeFiles(std::string_view extension);
std::string readWhole(const std::string& file);
