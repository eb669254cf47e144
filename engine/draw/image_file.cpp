#include "engine/draw/image_file.h"
#include <SDL_image.h>

std::optional<Pixels> loadImage(const std::string& file) {
    SDL_Surface* read = IMG_Load(file.c_str());
    if (!read) return {};
    SDL_Surface* surface = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(read);
    if (!surface) return {};
    Pixels pixels(surface->w, surface->h);
    for (int y = 0; y < pixels.height; ++y) {
        auto* from = reinterpret_cast<const std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
        for (int x = 0; x < pixels.width; ++x) {
            std::uint32_t p = from[x], a = p >> 24;
            auto part = [&](int shift) { return ((p >> shift & 0xFF) * a + 127) / 255 << shift; };
            pixels.row(y)[x] = a << 24 | part(16) | part(8) | part(0);
        }
    }
    SDL_FreeSurface(surface);
    return pixels;
}
