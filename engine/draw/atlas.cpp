/*
 * Packs small pictures into shared pages and gives their room back when they are dropped.
 * placePixels cuts off empty edges, adds a border of one pixel, lets takeRoom find a place and
 * writes the pixels there; the PixelPlace it returns owns that room until its destructor hands it
 * back. Pictures over the size limit skip all this but the cutting and get a page of their own.
 * The list behind atlases() is the shared state, and references into it hold only until a page is
 * added or removed.
 */
#include "engine/draw/atlas.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/trim.h"

namespace {

constexpr int PageSize = 2048;
constexpr int Largest = 256;     // larger ones get their own page, which saves a copy and half-empty shelves
constexpr float UsualPages = 2;  // at one pixel per unit
constexpr int White = 4;         // side of the white corner for triangles without a picture

// A page is filled in shelves: rows of places of about the same height.
struct Shelf {
    int y, height;
    // Two gaps never touch, since giveBack joins them; empty() relies on this to see a free shelf
    // as one gap.
    std::map<int, int> gaps{{0, PageSize}};  // x to width
    bool empty() const { return gaps.size() == 1 && gaps.begin()->second == PageSize; }
    auto gapFor(int width) {
        return std::ranges::find_if(gaps, [=](auto& gap) { return gap.second >= width; });
    }
};

struct Atlas {
    PageRef page;
    std::vector<Shelf> shelves{};  // from the top, none of them empty

    // In the first gap between the others that is high enough. Returns the end if there is none.
    std::vector<Shelf>::iterator addShelf(int height) {
        // Shelves start below the white corner, so no picture overwrites it.
        int y = White;
        auto next = shelves.begin();
        // Stops at the first shelf that leaves enough room above it. With shelves at 4 and 44, the
        // first 20 high, a new one of 20 goes to 24. Inserting there keeps them sorted by y.
        for (; next != shelves.end() && next->y < y + height; ++next) y = next->y + next->height;
        return y + height > PageSize ? shelves.end() : shelves.insert(next, Shelf{y, height});
    }

    std::optional<PixelRect> take(int width, int height) {
        auto best = shelves.end();
        for (auto shelf = shelves.begin(); shelf != shelves.end(); ++shelf) {
            // A shelf may be higher by a quarter and 4 pixels, so a height of 40 accepts up to 54.
            // Otherwise low pictures would waste the high shelves.
            bool fits = shelf->height >= height && shelf->height <= height + height / 4 + 4;
            bool isBetter = best == shelves.end() || shelf->height < best->height;
            if (fits && isBetter && shelf->gapFor(width) != shelf->gaps.end()) best = shelf;
        }
        // Rounding up to a multiple of 4 lets nearly equal heights share a shelf: 41 makes one of
        // 44.
        if (best == shelves.end()) best = addShelf((height + 3) / 4 * 4);
        if (best == shelves.end()) return {};
        auto gap = best->gapFor(width);
        // Copies both numbers, because the gap is erased next.
        auto [x, space] = *gap;
        best->gaps.erase(gap);
        if (space > width) best->gaps[x + width] = space - width;
        return PixelRect{x, best->y, width, height};
    }

    void giveBack(const PixelRect& rect) {
        // Needs a rectangle just as take returned it: its y must be that of a shelf, which exists
        // as long as something is on it.
        auto shelf = std::ranges::find(shelves, rect.y, &Shelf::y);
        auto& gaps = shelf->gaps;
        auto gap = gaps.emplace(rect.x, rect.width).first;
        auto joinNext = [&](auto left) {
            auto next = std::next(left);
            if (next == gaps.end() || left->first + left->second != next->first) return;
            left->second += next->second;
            gaps.erase(next);
        };
        // Next neighbour first, then the previous one takes over the result. Gaps at 0 of 10 and
        // at 30 of 5, with 20 given back at 10, become one of 35.
        joinNext(gap);
        if (gap != gaps.begin()) joinNext(std::prev(gap));
        if (shelf->empty()) shelves.erase(shelf);
    }
};

std::vector<Atlas>& atlases() {
    static auto* all = new std::vector<Atlas>;  // never destroyed: static objects may still hold pictures
    return *all;
}

Atlas& addAtlas(DrawDevice& device) {
    Atlas& atlas = atlases().emplace_back(Atlas{device.makePage(PageSize, PageSize, false)});
    device.write(*atlas.page, 0, 0, Pixels(White, White, 0xFFFFFFFF));
    return atlas;
}

// Pages are hardly ever empty again, so beyond the usual few, pictures out of sight make room before a page is added.
std::pair<PageRef, PixelRect> takeRoom(DrawDevice& device, int width, int height) {
    // Grows with the area of a unit in pixels: 2 pages at a scale of 1, 5 at 1.5 and 8 at 2.
    const auto usual = std::size_t(std::ceil(UsualPages * pixelScale() * pixelScale()));
    do {
        for (Atlas& atlas : std::span(atlases()).first(std::min(usual, atlases().size())))
            if (auto rect = atlas.take(width, height)) return {atlas.page, *rect};
    } while (atlases().size() >= usual && restOldSmallPictures());
    for (Atlas& atlas : atlases())
        if (auto rect = atlas.take(width, height)) return {atlas.page, *rect};
    Atlas& added = addAtlas(device);
    return {added.page, *added.take(width, height)};
}

Pixels withBorder(const Pixels& from, bool repeat) {
    Pixels to(from.width + 2, from.height + 2);
    // With repeat, the rows above and below are copies of the first and last one, corners
    // included. Without it, the outer ring is left untouched.
    for (int y = repeat ? 0 : 1; y < to.height - !repeat; ++y) {
        const std::uint32_t* row = from.row(std::clamp(y - 1, 0, from.height - 1));
        std::copy_n(row, from.width, to.row(y) + 1);
        if (repeat) {
            to.row(y)[0] = row[0];
            to.row(y)[from.width + 1] = row[from.width - 1];
        }
    }
    return to;
}

}

PixelPlace::~PixelPlace() {
    auto atlas = std::ranges::find(atlases(), page, &Atlas::page);
    // Pictures on their own page aren't in the list, nor are those from before forgetPages, so
    // they have no room to give back.
    if (atlas == atlases().end()) return;
    // Adds the border again that placePixels left out of rect, to match what take handed out.
    atlas->giveBack({rect.x - 1, rect.y - 1, rect.width + 2, rect.height + 2});
    if (atlas->shelves.empty() && atlases().size() > 1) atlases().erase(atlas);
}

PlaceRef placePixels(DrawDevice& device, Pixels pixels, bool edges) {
    ++placings;
    const int width = pixels.width, height = pixels.height;
    const PixelRect part = edges ? drawnPart(pixels) : PixelRect{0, 0, width, height};
    if (part.width < width || part.height < height) pixels = cut(pixels, part);
    // The last rectangle is where the uncut picture would lie. If 3 columns were cut off at the
    // left and the rest is at x = 101, it starts at 98, so it may reach over neighbours or beyond
    // the page.
    auto placed = [&](PageRef page, int x, int y) {
        return std::make_shared<PixelPlace>(std::move(page), PixelRect{x, y, part.width, part.height},
                                            PixelRect{x - part.x, y - part.y, width, height});
    };
    if (part.width > Largest || part.height > Largest) return placed(device.makePageOf(std::move(pixels)), 0, 0);
    Pixels framed = withBorder(pixels, edges);
    auto [page, rect] = takeRoom(device, framed.width, framed.height);
    device.write(*page, rect.x, rect.y, framed);
    return placed(page, rect.x + 1, rect.y + 1);
}

// Any shared page would do, as addAtlas paints the corner on each; the first is made here if there
// is none yet.
PixelPage& whitePage(DrawDevice& device) { return *(atlases().empty() ? addAtlas(device) : atlases().front()).page; }

void forgetPages() {
    atlases().clear();
    ++pixelEpoch;
}
