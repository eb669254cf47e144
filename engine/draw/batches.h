// Gathers triangles into few draw calls, one page each. Triangles join an earlier call of their page if they cover
// nothing drawn since, so the picture is the same as if everything were drawn in order.
#pragma once
#include "engine/draw/device.h"

class Batches {
public:
    struct Batch {
        PageRef page;  // kept even if its last picture is dropped before drawing
        PixelRect clip;
        std::vector<PageVertex> vertices;
        std::vector<int> indices;
    };

    void add(PixelPage&, std::span<const PageVertex>, std::span<const int> indices,
             const PixelRect& clip);  // in pixels
    std::span<const Batch> all() const { return std::span(batches_).first(count_); }
    std::size_t digest(Color background) const;  // the same as for another frame: both look the same
    void clear();

private:
    static constexpr int CellSize = 16, Side = 128;  // in pixels and cells; anything further out shares the last cells

    struct Cells {
        int left, top, right, bottom;  // inclusive
    };
    static std::optional<Cells> cellsUnder(std::span<const PageVertex>, const PixelRect& clip);
    std::span<std::uint16_t> row(const Cells&, int y);
    std::size_t batchFor(PixelPage&, const PixelRect& clip, std::size_t earliest);

    std::vector<Batch> batches_;  // those from `count_` on only keep their memory for the next frame
    std::size_t count_ = 0;
    std::vector<std::uint16_t> topmost_ = std::vector<std::uint16_t>(Side * Side);  // the last batch in each cell
};
