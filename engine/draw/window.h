// Everything that SDL does for us: the window, its input and the graphics card.
#pragma once
#include "engine/draw/screen.h"

class Window {
public:
    virtual ~Window() = default;
    virtual Size size() const = 0;
    virtual bool isHidden() const = 0;
    virtual bool takeDamage() = 0;  // whether the window may have lost its frame since the last call
    virtual std::vector<Input> input() = 0;
    virtual bool typing(int focus, const Rect& place) = 0;
    virtual std::unique_ptr<DrawDevice> makeDevice() = 0;
};

std::unique_ptr<Window> openWindow(const ScreenOptions&);  // null without a display
