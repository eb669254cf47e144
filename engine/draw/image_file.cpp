#include "engine/draw/image_file.h"
#include <SDL_image.h>
#include "engine/base/files.h"
#include "engine/draw/surface.h"

// Uses Cairo's reader, since SDL's never returns from a file that was cut off.
std::optional<Pixels> readPng(std::string_view bytes) {
    auto read = [](void* from, unsigned char* to, unsigned length) {
        auto& rest = *static_cast<std::string_view*>(from);
        if (rest.size() < length) return CAIRO_STATUS_READ_ERROR;
        std::copy_n(rest.data(), length, to);
        rest.remove_prefix(length);
        return CAIRO_STATUS_SUCCESS;
    };
    std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> image(
        cairo_image_surface_create_from_png_stream(read, &bytes), cairo_surface_destroy);
    if (cairo_surface_status(image.get()) != CAIRO_STATUS_SUCCESS) return {};
    Pixels pixels(cairo_image_surface_get_width(image.get()), cairo_image_surface_get_height(image.get()));
    Surface to(pixels);
    cairo_set_source_surface(to, image.get(), 0, 0);
    cairo_paint(to);
    return pixels;
}

std::optional<Size> sizeOfPng(const std::string& file) {
    std::array<char, 24> head{};  // its mark, a length, "IHDR", width and height
    std::array<char, 8> tail{};   // "IEND" and a checksum
    std::ifstream from(file, std::ios::binary);
    from.read(head.data(), head.size());
    from.seekg(-std::streamoff(tail.size()), std::ios::end);
    from.read(tail.data(), tail.size());
    if (!from || !std::string_view(head.data(), 4).ends_with("PNG") ||
        !std::string_view(tail.data(), 4).ends_with("IEND"))
        return {};
    auto number = [&](int at) {
        std::uint32_t value = 0;
        for (int i = 0; i < 4; ++i) value = value << 8 | std::uint8_t(head[at + i]);
        return float(value);
    };
    const Size size{number(16), number(20)};
    auto isUsual = [](float side) { return side >= 1 && side <= 16'384; };
    return isUsual(size.width) && isUsual(size.height) ? std::optional(size) : std::nullopt;
}

// Only downloaded pictures have other formats, so the many libraries for them aren't loaded at every start.
static SDL_Surface* readWithSdl(const std::string& bytes) {
    static void* const library = SDL_LoadObject("libSDL2_image-2.0.so.0");
    auto load = reinterpret_cast<decltype(&IMG_Load_RW)>(library ? SDL_LoadFunction(library, "IMG_Load_RW") : nullptr);
    return load ? load(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1) : nullptr;
}

static std::optional<Pixels> readOther(const std::string& bytes) {
    SDL_Surface* read = readWithSdl(bytes);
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

std::optional<Pixels> loadImage(const std::string& file) {
    std::string bytes = readFile(file).value_or("");
    return bytes.starts_with("\x89PNG") ? readPng(bytes) : readOther(bytes);
}
