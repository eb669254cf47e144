#include "engine/draw/atlas.h"

namespace {

constexpr int PageSize = 2048;
constexpr int Largest = 256;  // larger ones get a page of their own: no copy is made, and no shelf stands half empty
constexpr int White = 4;      // the side of a corner for triangles without a picture

// A page is filled in shelves: rows of places of about the same height.
struct Shelf {
    int y, height;
    std::map<int, int> gaps{{0, PageSize}};  // x to width
    bool empty() const { return gaps.size() == 1 && gaps.begin()->second == PageSize; }
    auto gapFor(int width) {
        return std::ranges::find_if(gaps, [=](auto& gap) { return gap.second >= width; });
    }
};

struct Atlas {
    PageRef page;
    std::vector<Shelf> shelves{};

    std::optional<PixelRect> take(int width, int height) {
        Shelf* best = nullptr;
        for (Shelf& shelf : shelves) {
            bool fits = shelf.height >= height && (shelf.empty() || shelf.height <= height + height / 4 + 4);
            if (fits && (!best || shelf.height < best->height) && shelf.gapFor(width) != shelf.gaps.end())
                best = &shelf;
        }
        if (!best) {
            int y = shelves.empty() ? White : shelves.back().y + shelves.back().height;
            if (y + height > PageSize) return {};
            best = &shelves.emplace_back(Shelf{y, std::min((height + 3) / 4 * 4, PageSize - y)});
        }
        auto gap = best->gapFor(width);
        auto [x, space] = *gap;
        best->gaps.erase(gap);
        if (space > width) best->gaps[x + width] = space - width;
        return PixelRect{x, best->y, width, height};
    }

    void giveBack(const PixelRect& rect) {
        auto& gaps = std::ranges::find(shelves, rect.y, &Shelf::y)->gaps;
        auto gap = gaps.emplace(rect.x, rect.width).first;
        auto joinNext = [&](auto left) {
            auto next = std::next(left);
            if (next == gaps.end() || left->first + left->second != next->first) return;
            left->second += next->second;
            gaps.erase(next);
        };
        joinNext(gap);
        if (gap != gaps.begin()) joinNext(std::prev(gap));
        while (!shelves.empty() && shelves.back().empty()) shelves.pop_back();
    }
};

std::vector<Atlas>& atlases() {
    static auto* all = new std::vector<Atlas>;  // outlives the pictures that static objects hold
    return *all;
}

Atlas& addAtlas(DrawDevice& device) {
    Atlas& atlas = atlases().emplace_back(Atlas{device.makePage(PageSize, PageSize, false)});
    device.write(*atlas.page, 0, 0, Pixels(White, White, 0xFFFFFFFF));
    return atlas;
}

Pixels withBorder(const Pixels& from, bool repeat) {
    Pixels to(from.width + 2, from.height + 2);
    for (int y = repeat ? 0 : 1; y < to.height - !repeat; ++y) {
        const std::uint32_t* row = from.row(std::clamp(y - 1, 0, from.height - 1));
        std::copy_n(row, from.width, to.row(y) + 1);
        if (repeat) to.row(y)[0] = row[0], to.row(y)[from.width + 1] = row[from.width - 1];
    }
    return to;
}

}

PixelPlace::~PixelPlace() {
    auto atlas = std::ranges::find(atlases(), page, &Atlas::page);
    if (atlas == atlases().end()) return;
    atlas->giveBack({rect.x - 1, rect.y - 1, rect.width + 2, rect.height + 2});
    if (atlas->shelves.empty() && atlases().size() > 1) atlases().erase(atlas);
}

PlaceRef placePixels(DrawDevice& device, Pixels pixels, bool edges) {
    if (pixels.width > Largest || pixels.height > Largest) {
        PixelRect whole{0, 0, pixels.width, pixels.height};
        return std::make_shared<PixelPlace>(device.makePageOf(std::move(pixels)), whole);
    }
    Pixels framed = withBorder(pixels, edges);
    std::optional<PixelRect> rect;
    auto atlas = std::ranges::find_if(
        atlases(), [&](Atlas& a) { return (rect = a.take(framed.width, framed.height)).has_value(); });
    Atlas& found = atlas == atlases().end() ? addAtlas(device) : *atlas;
    if (!rect) rect = found.take(framed.width, framed.height);
    device.write(*found.page, rect->x, rect->y, framed);
    return std::make_shared<PixelPlace>(found.page, PixelRect{rect->x + 1, rect->y + 1, pixels.width, pixels.height});
}

PixelPage& whitePage(DrawDevice& device) { return *(atlases().empty() ? addAtlas(device) : atlases().front()).page; }

void forgetPages() {
    atlases().clear();
    ++pixelEpoch;
}
