/*
 * Sorts incoming triangles into batches by page and clip while keeping the picture of strict
 * drawing order. A coarse grid remembers the highest batch that touched each cell; `add` turns the
 * vertices' bounds into cells, looks up the highest number among them and lets the triangles join
 * a batch from there on. The grid, `count_` and the batches belong together, so `clear` resets
 * them all before the next frame.
 */
#include "engine/draw/batches.h"
#include "engine/draw/atlas.h"

// Nothing if no part would be visible.
std::optional<Batches::Cells> Batches::cellsUnder(std::span<const PageVertex> vertices, const PixelRect& clip) {
    float left = INFINITY, top = INFINITY, right = -INFINITY, bottom = -INFINITY;
    for (const PageVertex& vertex : vertices) {
        left = std::min(left, vertex.x);
        right = std::max(right, vertex.x);
        top = std::min(top, vertex.y);
        bottom = std::max(bottom, vertex.y);
    }
    left = std::max(left, float(clip.x));
    right = std::min(right, float(clip.x + clip.width));
    top = std::max(top, float(clip.y));
    bottom = std::min(bottom, float(clip.y + clip.height));
    if (left >= right || top >= bottom) return {};
    // Pixel 40 falls into cell 2; pixel 5000 would be in cell 312 but is held at 127, the last
    // one.
    auto cell = [](float pixel) { return std::min(int(pixel) / CellSize, Side - 1); };
    return Cells{cell(left), cell(top), cell(right), cell(bottom)};
}

std::span<std::uint16_t> Batches::row(const Cells& cells, int y) {
    return std::span(topmost_).subspan(y * Side + cells.left, cells.right - cells.left + 1);
}

std::size_t Batches::batchFor(PixelPage& page, const PixelRect& clip, std::size_t earliest) {
    // A match at `earliest` itself is fine, since a batch draws its own triangles in the order
    // they were added.
    for (std::size_t i = earliest; i < count_; ++i)
        if (batches_[i].page.get() == &page && batches_[i].clip == clip) return i;
    // A slot left from a fuller frame is taken again with its memory; `clear` has already emptied
    // it.
    if (count_ == batches_.size()) batches_.emplace_back();
    batches_[count_].page = page.shared_from_this();
    batches_[count_].clip = clip;
    return count_++;
}

void Batches::add(PixelPage& page, std::span<const PageVertex> vertices, std::span<const int> indices,
                  const PixelRect& clip) {
    const auto cells = cellsUnder(vertices, clip);
    if (!cells) return;
    std::uint16_t earliest = 0;
    for (int y = cells->top; y <= cells->bottom; ++y)
        for (std::uint16_t beneath : row(*cells, y)) earliest = std::max(earliest, beneath);
    const std::size_t number = batchFor(page, clip, earliest);
    // The number is at least `earliest`, so no cell goes back to a lower batch.
    for (int y = cells->top; y <= cells->bottom; ++y) std::ranges::fill(row(*cells, y), std::uint16_t(number));

    Batch& batch = batches_[number];
    const int first = int(batch.vertices.size());
    batch.vertices.insert(batch.vertices.end(), vertices.begin(), vertices.end());
    // Indices arrive counted from 0 for this call: with 8 vertices already in the batch, 0 1 2
    // become 8 9 10.
    for (int index : indices) batch.indices.push_back(first + index);
}

std::size_t Batches::digest(Color background) const {
    std::size_t sum = pixelEpoch + placings;  // pages may hold other pixels than before
    auto add = [&sum](const auto& list) {
        const auto bytes = std::as_bytes(std::span(list));
        const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
        sum = sum * 0x9E3779B97F4A7C15ull + std::hash<std::string_view>()(text);
    };
    add(std::array{background});
    for (const Batch& batch : all()) {
        add(std::array{batch.page.get()});
        add(std::array{batch.clip});
        add(batch.vertices);
        add(batch.indices);
    }
    return sum;
}

// Sooner or later every batch has held a whole screen of text.
static bool isFarTooLarge(const Batches::Batch& batch) {
    constexpr std::size_t Few = 1024;
    return batch.vertices.capacity() > std::max(Few, 4 * batch.vertices.size());
}

void Batches::clear() {
    count_ = 0;
    for (Batch& batch : batches_) {
        // Judged before the vertices are cleared, since their number is needed: 100 vertices may
        // keep room for 1024, 1000 for 4000.
        if (isFarTooLarge(batch)) batch = {};
        batch.page = {};
        batch.vertices.clear();
        batch.indices.clear();
    }
    std::ranges::fill(topmost_, 0);
}
