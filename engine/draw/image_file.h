#pragma once
#include "engine/draw/device.h"

std::optional<Pixels> loadImage(const std::string& file);  // PNG, JPEG or WebP; nothing if it is damaged
std::optional<Size> sizeOfImage(const std::string& file);  // reads only the edges of a complete PNG or JPEG
std::optional<Pixels> readPng(std::string_view bytes);
