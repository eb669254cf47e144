// Places small pictures and letters side by side on shared pages, so that a whole screen takes few draw calls.
#pragma once
#include "engine/draw/device.h"

// Where a picture's pixels are. The place becomes free again when nobody holds it any more.
class PixelPlace {
public:
    PixelPlace(PageRef page, PixelRect rect) : PixelPlace(std::move(page), rect, rect) {}
    PixelPlace(PageRef page, PixelRect rect, PixelRect whole) : page(std::move(page)), rect(rect), whole(whole) {}
    ~PixelPlace();
    PixelPlace(const PixelPlace&) = delete;
    PixelPlace& operator=(const PixelPlace&) = delete;
    const PageRef page;
    const PixelRect rect;
    const PixelRect whole;  // the same with the empty edges that were cut off
};
using PlaceRef = std::shared_ptr<const PixelPlace>;

// With `edges`, the picture's empty edges are cut off, and its border pixels are repeated around it, so that smooth
// scaling doesn't mix in its neighbours. Without, it is surrounded by nothing, which suits those that fade out at their
// borders.
PlaceRef placePixels(DrawDevice&, Pixels, bool edges);
inline int placings = 0;  // how often that was called: pages may have changed
PixelPage& whitePage(DrawDevice&);

// Pixels from an earlier epoch are gone or have the wrong sharpness.
inline int pixelEpoch = 0;
void forgetPages();  // begins a new epoch
