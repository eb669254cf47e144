// Places small pictures and letters side by side on shared pages, so that a whole screen takes few drawing calls.
#pragma once
#include "engine/draw/device.h"

// Where a picture's pixels are. The place is free again when nobody holds it any more.
class PixelPlace {
public:
    PixelPlace(PageRef page, PixelRect rect) : page(std::move(page)), rect(rect) {}
    ~PixelPlace();
    PixelPlace(const PixelPlace&) = delete;
    PixelPlace& operator=(const PixelPlace&) = delete;
    const PageRef page;
    const PixelRect rect;
};
using PlaceRef = std::shared_ptr<const PixelPlace>;

// With `edges` the border pixels are repeated around the picture, so that smooth scaling finds no neighbour there;
// without, it finds nothing, which is right for what fades out at its borders.
PlaceRef placePixels(DrawDevice&, Pixels, bool edges);
PixelPage& whitePage(DrawDevice&);

// All pixels made in an earlier epoch are gone or of the wrong sharpness.
inline int pixelEpoch = 0;
void forgetPages();  // begins a new epoch
