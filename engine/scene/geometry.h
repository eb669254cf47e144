// Points, sizes, colours and transforms. The origin is the lower left corner, y runs upward, lengths are design units.
#pragma once
#include "engine/std.h"

struct Point {
    float x = 0, y = 0;

    Point operator+(Point p) const { return {x + p.x, y + p.y}; }
    Point operator-(Point p) const { return {x - p.x, y - p.y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
    Point& operator+=(Point p) { return *this = *this + p; }
    bool operator==(const Point&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0, height = 0;
    Size operator*(float f) const { return {width * f, height * f}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;
    float right() const { return x + width; }
    float top() const { return y + height; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    bool contains(Point p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    Rect intersect(const Rect& r) const {
        float l = std::max(x, r.x), b = std::max(y, r.y);
        return {l, b, std::max(0.f, std::min(right(), r.right()) - l), std::max(0.f, std::min(top(), r.top()) - b)};
    }
};

// Edges that keep their size when a picture is stretched, or the space around a panel's content.
struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Insets&) const = default;
};

struct Color {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    bool operator==(const Color&) const = default;
    Color withAlpha(float opacity) const { return {r, g, b, std::uint8_t(a * opacity + 0.5f)}; }
    Color greyed() const {
        auto light = std::uint8_t((r * 3 + g * 6 + b) / 10);
        return {light, light, light, a};
    }
    Color operator*(Color c) const {
        auto mul = [](int p, int q) { return std::uint8_t((p * q + 127) / 255); };
        return {mul(r, c.r), mul(g, c.g), mul(b, c.b), mul(a, c.a)};
    }
};

constexpr Color White{}, Black{0, 0, 0}, Clear{0, 0, 0, 0};

// x' = a x + c y + tx, y' = b x + d y + ty
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point operator()(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Transform operator*(const Transform& t) const {  // applies t first, then this
        return {a * t.a + c * t.b, b * t.a + d * t.b,        a * t.c + c * t.d,
                b * t.c + d * t.d, a * t.tx + c * t.ty + tx, b * t.tx + d * t.ty + ty};
    }
    Transform inverse() const {
        float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
    Rect box(const Rect& r) const {  // the upright box around the transformed rectangle
        Point p[] = {(*this)({r.x, r.y}), (*this)({r.right(), r.y}), (*this)({r.x, r.top()}),
                     (*this)({r.right(), r.top()})};
        auto [l, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        auto [b, top] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {l, b, right - l, top - b};
    }
};

// Scales, then turns clockwise, then moves to `at`.
inline Transform placed(Point at, float degrees, Point scale = {1, 1}) {
    if (degrees == 0) return {scale.x, 0, 0, scale.y, at.x, at.y};
    float angle = -degrees * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
    return {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, at.x, at.y};
}
