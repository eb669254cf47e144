// The device that turns triangles into pixels: the graphics card through SDL, or our own code where there is none.
#pragma once
#include "engine/scene/geometry.h"

struct PixelRect {
    int x = 0, y = 0, width = 0, height = 0;  // from the upper left corner
    bool operator==(const PixelRect&) const = default;
};

// Four bytes per pixel (blue, green, red, alpha), premultiplied by alpha, rows from the top.
struct Pixels {
    Pixels() = default;
    Pixels(int width, int height, std::uint32_t color = 0)
        : width(width), height(height), data(std::size_t(width) * height, color) {}
    int width = 0, height = 0;
    std::vector<std::uint32_t> data;
    std::uint32_t* row(int y) { return data.data() + std::size_t(y) * width; }
    const std::uint32_t* row(int y) const { return data.data() + std::size_t(y) * width; }
};

bool savePng(const Pixels&, const std::string& path);

// A picture in the device's memory; many small pictures share one.
class PixelPage : public std::enable_shared_from_this<PixelPage> {
public:
    PixelPage(int width, int height) : width(width), height(height) { held += bytes(); }
    virtual ~PixelPage() { held -= bytes(); }
    std::size_t bytes() const { return std::size_t(width) * height * 4; }
    const int width, height;
    static inline std::size_t held = 0;  // bytes of all pages together
};
using PageRef = std::shared_ptr<PixelPage>;

struct PageVertex {
    float x, y;               // pixels from the upper left corner
    std::uint8_t r, g, b, a;  // multiplied by the opacity; an `a` of 0 adds light
    float u, v;               // 0 to 1 over the page
};

class DrawDevice {
public:
    virtual ~DrawDevice() = default;
    virtual void resize(int width, int height) = 0;  // the frame's new size
    virtual PageRef makePage(int width, int height, bool target) = 0;
    virtual PageRef makePageOf(Pixels pixels) {  // a device that paints from main memory uses the pixels without a copy
        PageRef page = makePage(pixels.width, pixels.height, false);
        write(*page, 0, 0, pixels);
        return page;
    }
    virtual void write(PixelPage&, int x, int y, const Pixels&) = 0;
    virtual void setTarget(PixelPage*) = 0;  // null: the frame
    virtual void clear(Color) = 0;
    virtual void draw(PixelPage&, std::span<const PageVertex>, std::span<const int> indices, const PixelRect& clip) = 0;
    virtual Pixels read() = 0;  // the frame's pixels
    virtual void present() = 0;
};

std::unique_ptr<DrawDevice> makeSoftwareDevice(int width, int height, std::function<void(const Pixels&)> present);
