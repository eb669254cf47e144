// Finds pictures by name: a file first, then a recipe. See findTexture in engine/scene/canvas.h.
#pragma once
#include "engine/scene/canvas.h"

// Has it painted now, for a screen that comes soon. Hold on to it until then.
TextureRef preparePicture(std::string_view name);
void placePreparedPictures(class DrawDevice&);  // with the time for pixels that a frame has left over

struct PictureUse {
    std::string name;
    long users;
    std::size_t bytes;  // of its pixels
};
std::vector<PictureUse> heldPictures();
void purgePictures();  // forgets those that nothing uses
// Large ones that nobody has seen for half a minute give their pixels back, and get new ones when they are shown again:
// so hidden windows may keep their pictures. Where more than a screenful is out of sight, they do so sooner,
// small ones too.
void restPictures();
// Makes room on the shared pages: the half of the small unseen ones that was seen longest ago, and those under a window only
// when there are no others. False if there is none.
bool restOldSmallPictures();
void coverPictures();  // those in sight go under a window and will be back: a screenful of them gets its half minute
// A picture that is zoomed gets sharper pixels: only so many in each frame, so that zooming never stutters.
inline std::size_t sharpenedPixels = 0;  // in this frame
std::size_t pixelBytes();                // what all pages take, letters included

// The largest picture that this frame goes without, since its pixels are still being made.
struct MissingPicture {
    float share = 0;  // of the frame
    std::string name;
};
inline MissingPicture missingPicture;
