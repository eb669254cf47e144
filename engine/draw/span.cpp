#include "engine/draw/span.h"

namespace {

constexpr int U = SpanValues::U, V = SpanValues::V, Blue = SpanValues::Blue;
constexpr int Unit = 65536;  // positions in the picture are whole numbers of this part of a pixel

// One pixel or two neighbours, as bytes or with 16 bits per colour channel. Compiler vectors are fast on every machine.
using Bytes = std::uint8_t __attribute__((vector_size(4)));
using Bytes2 = std::uint8_t __attribute__((vector_size(8)));
using Wide = std::uint16_t __attribute__((vector_size(8)));
using Wide2 = std::uint16_t __attribute__((vector_size(16)));
using Floats = float __attribute__((vector_size(16)));
using Ints = int __attribute__((vector_size(16)));

template <class T>
T load(const void* from) {
    T value;
    std::memcpy(&value, from, sizeof value);
    return value;
}
template <class T>
void store(void* to, T value) {
    std::memcpy(to, &value, sizeof value);
}

Wide widen(std::uint32_t pixel) { return __builtin_convertvector(load<Bytes>(&pixel), Wide); }
Wide2 widenTwo(const std::uint32_t* pixels) { return __builtin_convertvector(load<Bytes2>(pixels), Wide2); }
Wide2 both(Wide left, Wide right) { return __builtin_shufflevector(left, right, 0, 1, 2, 3, 4, 5, 6, 7); }
Wide leftOf(Wide2 two) { return __builtin_shufflevector(two, two, 0, 1, 2, 3); }
Wide rightOf(Wide2 two) { return __builtin_shufflevector(two, two, 4, 5, 6, 7); }
void storeOne(std::uint32_t* to, Wide pixel) { store(to, __builtin_convertvector(pixel, Bytes)); }
void storeTwo(std::uint32_t* to, Wide2 pixels) { store(to, __builtin_convertvector(pixels, Bytes2)); }

template <class Channels, class Part>
Channels mix(Channels from, Channels to, Part part) {  // `part`: 0 to 256
    return (from * Part(256 - part) + to * part) >> 8;
}
std::uint16_t partOf(int place) { return std::uint16_t(place >> 8 & 255); }  // fraction of a pixel, in 256ths

// Blends pixels over others. Light that adds up past white stays white.
Wide2 over(Wide2 pixels, Wide2 below) {
    Wide2 alpha = __builtin_shufflevector(pixels, pixels, 3, 3, 3, 3, 7, 7, 7, 7);
    Wide2 sum = pixels + (below * (256 - alpha - (alpha >> 7)) >> 8);
    return (sum | Wide2(sum > 255)) & 255;
}
void layOne(Wide pixel, std::uint32_t& below) {
    storeOne(&below, leftOf(over(both(pixel, pixel), both(widen(below), widen(below)))));
}

Wide tintOf(Floats color) {  // 1 to 256
    Ints whole = __builtin_convertvector(color + 1.5f, Ints);
    whole = whole < 1 ? 1 : whole;
    return __builtin_convertvector(whole > 256 ? 256 : whole, Wide);
}

void layTinted(const std::uint32_t* from, std::span<std::uint32_t> to, Wide tint) {
    constexpr std::uint64_t Opaque = 0xFF000000FF000000, Untinted = 0x0100010001000100;
    const bool plain = load<std::uint64_t>(&tint) == Untinted;
    std::size_t i = 0;
    for (; i + 1 < to.size(); i += 2) {
        const auto two = load<std::uint64_t>(from + i);
        if (plain && (two & Opaque) == Opaque) store(&to[i], two);
        else if (two) storeTwo(&to[i], over(widenTwo(from + i) * both(tint, tint) >> 8, widenTwo(&to[i])));
    }
    if (i < to.size()) layOne(widen(from[i]) * tint >> 8, to[i]);
}

void lay(const std::uint32_t* from, std::span<std::uint32_t> to, const SpanValues& first, const SpanValues& step) {
    auto color = load<Floats>(&first[Blue]);
    bool even = std::all_of(step.begin() + Blue, step.end(), [](float f) { return std::abs(f) < 1e-4f; });
    if (even) return layTinted(from, to, tintOf(color));
    for (std::size_t i = 0; i < to.size(); ++i, color += load<Floats>(&step[Blue]))
        if (from[i]) layOne(widen(from[i]) * tintOf(color) >> 8, to[i]);
}

// The path of a span through the picture, in parts of a pixel.
struct Walk {
    int x, y, dx, dy, count;
    std::pair<int, int> columns() const { return std::minmax({x >> 16, (x + dx * count) >> 16}); }
};

int inParts(float pixels) {
    constexpr float Farthest = 16'000;  // a sliver of a triangle may ask for anything
    return int(std::clamp(pixels, -Farthest, Farthest) * Unit);
}

const std::uint32_t* nearestRow(const Pixels& source, int y) { return source.row(std::clamp(y, 0, source.height - 1)); }

// Unless the picture is rotated, each row on the screen runs between two of the picture's. These are blended first.
void readAlongRow(const Pixels& source, Walk walk, std::uint32_t* to) {
    static std::vector<std::uint64_t> mixed;  // each a Wide
    const auto [left, right] = walk.columns();
    mixed.resize(std::max(mixed.size(), std::size_t(right - left + 2)));
    const std::uint32_t *upper = nearestRow(source, walk.y >> 16), *lower = nearestRow(source, (walk.y >> 16) + 1);
    const std::uint16_t down = partOf(walk.y);
    std::uint64_t* const row = mixed.data();
    for (int x = left; x <= right + 1;) {
        for (int end = std::min(right + 1, source.width - 1); x >= 0 && x < end; x += 2)
            store(row + (x - left), mix(widenTwo(upper + x), widenTwo(lower + x), down));
        if (x > right + 1) break;
        int nearest = std::clamp(x, 0, source.width - 1);
        store(row + (x++ - left), mix(widen(upper[nearest]), widen(lower[nearest]), down));
    }

    int x = walk.x - left * Unit;
    Wide2 parts = both(Wide{} + std::uint16_t(x), Wide{} + std::uint16_t(x + walk.dx));
    for (int i = 0; i < walk.count; i += 2, x += 2 * walk.dx, parts += std::uint16_t(2 * walk.dx)) {
        auto first = load<Wide2>(row + (x >> 16)), second = load<Wide2>(row + ((x + walk.dx) >> 16));
        storeTwo(to + i, mix(both(leftOf(first), leftOf(second)), both(rightOf(first), rightOf(second)), parts >> 8));
    }
}

// Interpolates between two neighbouring pixels on each of two rows.
Wide smooth(const std::uint32_t* upper, const std::uint32_t* lower, const Walk& at) {
    Wide2 mixed = mix(widenTwo(upper), widenTwo(lower), partOf(at.y));
    return mix(leftOf(mixed), rightOf(mixed), partOf(at.x));
}

Wide smoothAtEdge(const Pixels& source, const Walk& at) {
    const int x = at.x >> 16, y = at.y >> 16;
    const int left = std::clamp(x, 0, source.width - 1), right = std::clamp(x + 1, 0, source.width - 1);
    const std::uint32_t upper[] = {nearestRow(source, y)[left], nearestRow(source, y)[right]};
    const std::uint32_t lower[] = {nearestRow(source, y + 1)[left], nearestRow(source, y + 1)[right]};
    return smooth(upper, lower, at);
}

void readAcrossRows(const Pixels& source, Walk walk, std::uint32_t* to) {
    const std::uint32_t* const pixels = source.row(0);
    const auto width = unsigned(source.width), height = unsigned(source.height);
    for (int i = 0; i < walk.count; ++i, walk.x += walk.dx, walk.y += walk.dy) {
        const auto x = unsigned(walk.x >> 16), y = unsigned(walk.y >> 16);  // below 0 wraps to far beyond the edge
        if (x >= width - 1 || y >= height - 1) {
            storeOne(to + i, smoothAtEdge(source, walk));
            continue;
        }
        const std::uint32_t *upper = pixels + y * width + x, *lower = upper + width;
        const bool isClear = !(load<std::uint64_t>(upper) | load<std::uint64_t>(lower));
        storeOne(to + i, isClear ? Wide{} : smooth(upper, lower, walk));
    }
}

// Whole steps from pixel to pixel, as in most of a user interface, need no blending. Null for any other span.
const std::uint32_t* pixelsAsTheyAre(const Pixels& source, int count, const SpanValues& first, const SpanValues& step) {
    if (std::abs(step[U] - 1) >= 1e-5f || std::abs(step[V]) >= 1e-5f) return nullptr;
    const int x = int(first[U] + 0.5f), y = int(first[V] + 0.5f);
    bool whole = std::abs(first[U] - float(x)) < 0.01f && std::abs(first[V] - float(y)) < 0.01f;
    return whole && x >= 0 && y >= 0 && x + count <= source.width && y < source.height ? source.row(y) + x : nullptr;
}

}

void paintSpan(const Pixels& source, std::span<std::uint32_t> to, SpanValues first, const SpanValues& step) {
    constexpr int LongestStep = 4 * Unit;  // beyond this, most of a blended row would be skipped
    const int count = int(to.size());
    if (const std::uint32_t* from = pixelsAsTheyAre(source, count, first, step)) return lay(from, to, first, step);

    static std::vector<std::uint32_t> smoothed;
    smoothed.resize(std::max(smoothed.size(), to.size() + 1));  // pixels are written in pairs
    const Walk walk{inParts(first[U]), inParts(first[V]), inParts(step[U]), inParts(step[V]), count};
    const bool keepsItsRow = std::abs(step[V]) * float(count) < 1 / 256.f;
    if (keepsItsRow && std::abs(walk.dx) <= LongestStep) readAlongRow(source, walk, smoothed.data());
    else readAcrossRows(source, walk, smoothed.data());
    lay(smoothed.data(), to, first, step);
}
