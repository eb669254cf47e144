/*
 * Loads pictures into premultiplied pixels and finds their size, if possible without decoding
 * them. `sizeOfImage` reads a few bytes of the file and falls back on `loadImage` if they don't
 * give a plausible answer. `loadImage` chooses by the first bytes between Cairo for PNG and SDL
 * for the rest. Whatever can't be read gives an empty result.
 */
#include "engine/draw/image_file.h"
#include <SDL_image.h>
#include "engine/base/files.h"
#include "engine/draw/surface.h"

constexpr std::string_view PngMark = "\x89PNG", JpegMark = "\xFF\xD8", JpegEnd = "\xFF\xD9";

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

static std::uint32_t numberAt(std::string_view bytes, std::size_t at, int length) {
    std::uint32_t value = 0;
    // Highest byte first: 01 02 gives 258. Without the cast a byte from 80 on could be negative
    // and set all higher bits.
    for (char byte : bytes.substr(at, length)) value = value << 8 | std::uint8_t(byte);
    return value;
}

static std::string bytesAt(std::ifstream& file, std::streamoff at, std::ios::seekdir from, std::size_t count) {
    // Bytes that can't be read stay 0, and the stream remains failed, which `sizeOfImage` checks
    // at the end.
    std::string bytes(count, '\0');
    file.seekg(at, from);
    file.read(bytes.data(), std::streamsize(count));
    return bytes;
}

static Size sizeOfPng(std::ifstream& file) {  // after its mark: a length, "IHDR", width and height
    // The mark takes 8 bytes, the length and name 4 each, so the width begins at 16.
    const std::string head = bytesAt(file, 16, std::ios::beg, 8);
    const bool isWhole = bytesAt(file, -8, std::ios::end, 4) == "IEND";
    return isWhole ? Size{float(numberAt(head, 0, 4)), float(numberAt(head, 4, 4))} : Size{};
}

static Size sizeOfJpeg(std::ifstream& file) {  // its parts begin with FF, a kind and their length
    if (bytesAt(file, -2, std::ios::end, 2) != JpegEnd) return {};
    for (std::streamoff at = 2; file;) {
        const std::string part = bytesAt(file, at, std::ios::beg, 9);
        const std::uint32_t kind = numberAt(part, 0, 2);
        // The three exceptions share the range but are no frames: C4 and CC hold tables, C8 is
        // reserved.
        const bool isFrame = kind >= 0xFFC0 && kind <= 0xFFCF && kind != 0xFFC4 && kind != 0xFFC8 && kind != 0xFFCC;
        if (isFrame) return {float(numberAt(part, 7, 2)), float(numberAt(part, 5, 2))};
        if (kind < 0xFFC0) break;
        // The length counts its own two bytes but not the two of the kind: a length of 16 leads 18
        // bytes on.
        at += 2 + numberAt(part, 2, 2);
    }
    return {};
}

std::optional<Size> sizeOfImage(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    const std::string mark = bytesAt(file, 0, std::ios::beg, 4);
    const Size size = mark == PngMark ? sizeOfPng(file) : mark.starts_with(JpegMark) ? sizeOfJpeg(file) : Size{};
    auto isUsual = [](float side) { return side >= 1 && side <= 16'384; };
    if (file && isUsual(size.width) && isUsual(size.height)) return size;
    // Also reached by a JPEG with more bytes after its end mark: `loadImage` looks for the mark
    // anywhere, `sizeOfJpeg` only at the very end.
    const auto pixels = loadImage(path);
    return pixels ? std::optional(Size{float(pixels->width), float(pixels->height)}) : std::nullopt;
}

// The many libraries for other formats are only loaded once there is such a picture: most are PNGs.
static SDL_Surface* readWithSdl(const std::string& bytes) {
    static void* const library = SDL_LoadObject("libSDL2_image-2.0.so.0");
    auto load = reinterpret_cast<decltype(&IMG_Load_RW)>(library ? SDL_LoadFunction(library, "IMG_Load_RW") : nullptr);
    return load ? load(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1) : nullptr;
}

static std::optional<Pixels> readOther(const std::string& bytes) {
    SDL_Surface* read = readWithSdl(bytes);
    if (!read) return {};
    Pixels pixels(read->w, read->h);
    // Wraps the memory of `pixels` instead of copying it, so the blit writes straight into the
    // result and freeing `to` leaves it alone.
    SDL_Surface* to = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data.data(), pixels.width, pixels.height, 32,
                                                         pixels.width * 4, SDL_PIXELFORMAT_ARGB8888);
    // Otherwise half-transparent pixels would be blended with the empty target instead of copied.
    SDL_SetSurfaceBlendMode(read, SDL_BLENDMODE_NONE);
    SDL_BlitSurface(read, nullptr, to, nullptr);
    SDL_FreeSurface(to);
    SDL_FreeSurface(read);
    for (std::uint32_t& p : pixels.data) {
        const std::uint32_t a = p >> 24;
        // Premultiplied with rounding: 200 at alpha 128 is (25600 + 127) / 255 = 100.
        auto part = [&](int shift) { return ((p >> shift & 0xFF) * a + 127) / 255 << shift; };
        if (a < 255) p = a << 24 | part(16) | part(8) | part(0);
    }
    return pixels;
}

std::optional<Pixels> loadImage(const std::string& file) {
    std::string bytes = readFile(file).value_or("");
    if (bytes.starts_with(JpegMark) && bytes.rfind(JpegEnd) == bytes.npos) return {};  // cut off: it would end in grey
    return bytes.starts_with(PngMark) ? readPng(bytes) : readOther(bytes);
}
