// Finds pictures by name: a file first, then a recipe. See findTexture in engine/scene/canvas.h.
#pragma once
#include "engine/scene/canvas.h"

// Starts to paint a picture for a screen that comes soon. Hold on to the result until then.
TextureRef preparePicture(std::string_view name);
void placePreparedPictures(class DrawDevice&);  // uses the time for pixels that the frame has left over

struct PictureUse {
    std::string name;
    long users;
    std::size_t bytes;
};
std::vector<PictureUse> heldPictures();
void purgePictures();  // drops those that nothing uses
// Frees the pixels of large pictures that were out of sight for half a minute; they are made again when shown. So
// hidden windows may keep their pictures. If more than a screenful is out of sight, pictures go sooner, small ones too.
void restPictures();
// Makes room on the shared pages by dropping the half of the small unseen pictures that was seen longest ago; those
// covered by a window only if there are no others. False if there is nothing to drop.
bool restOldSmallPictures();
void coverPictures();  // call when a window covers those in sight: a screenful is kept for half a minute
// A zoomed picture gets sharper pixels, but only a limited number per frame, so that zooming never stutters.
inline std::size_t sharpenedPixels = 0;  // in this frame
std::size_t pixelBytes();                // of all pages, letters included

// The largest picture missing from this frame because its pixels are still being made.
struct MissingPicture {
    float share = 0;  // of the frame's area
    std::string name;
};
inline MissingPicture missingPicture;
