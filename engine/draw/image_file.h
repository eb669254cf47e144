#pragma once
#include "engine/draw/device.h"

std::optional<Pixels> loadImage(const std::string& file);  // PNG, JPEG or WebP; nothing if it is damaged
// Of a complete PNG, from its first and last bytes alone. Nothing for any other file, which may still be a picture.
std::optional<Size> sizeOfPng(const std::string& file);
std::optional<Pixels> readPng(std::string_view bytes);
