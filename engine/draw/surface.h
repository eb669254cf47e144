// Cairo drawing into pixels.
#pragma once
#include <cairo.h>
#include "engine/draw/device.h"

struct Surface {
    explicit Surface(Pixels& pixels)
        : surface(cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data.data()),
                                                      CAIRO_FORMAT_ARGB32, pixels.width, pixels.height,
                                                      pixels.width * 4)),
          cr(cairo_create(surface)) {}
    ~Surface() {
        cairo_destroy(cr);
        cairo_surface_destroy(surface);
    }
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;
    operator cairo_t*() const { return cr; }

    cairo_surface_t* surface;
    cairo_t* cr;
};

void blur(Pixels&, float radius);
void sharpen(Pixels&, float enlarged);  // the edges of a picture that was enlarged by this factor
void setColor(cairo_t*, Color);

// Draws a letter or emoji so that its visible part fills the box (upper left corner, y downward).
void drawGlyph(cairo_t*, std::string_view text, const Rect& box, Color);
