// The screen. Layouts are made for 720 x 1480. They fill the width of a tall screen; on any other they fill the height,
// with a bar on each side.
#pragma once
#include "engine/scene/geometry.h"

inline bool g_Island = false;  // the phone's camera is in the screen's upper edge, so the controls there move down

struct qnLayout {
    static constexpr float DESIGN_WIDTH = 720, DESIGN_HEIGHT = 1480;
    float FRAME_WIDTH = DESIGN_WIDTH, FRAME_HEIGHT = DESIGN_HEIGHT;  // pixels
    float scale = 1;                                                 // applied to every layout
    float offsetX = 0;                                               // width of each side bar
    float HEIGHT = DESIGN_HEIGHT;  // the frame's height in design units when its width is 720

    void init(float width, float height) {
        FRAME_WIDTH = width;
        FRAME_HEIGHT = height;
        scale = isWHRate2() ? width / DESIGN_WIDTH : height / DESIGN_HEIGHT;
        offsetX = (width - DESIGN_WIDTH * scale) / 2;
        HEIGHT = height / width * DESIGN_WIDTH;
    }
    bool isWHRate2() const { return FRAME_HEIGHT / FRAME_WIDTH >= 2.05f; }
    // The screen in design units, which a full-screen layout has to fill.
    Size room() const { return {(FRAME_WIDTH - 2 * offsetX) / scale, FRAME_HEIGHT / scale}; }
};
inline qnLayout g_Layout;
