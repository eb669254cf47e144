/*
 * Turns the triangles of a frame into batches and hands them to a device, either a window's or one
 * that paints in software. After `begin`, each shape is tied to its picture's place on a page,
 * turned into pixels with y downward and added to the pending batches. `flush` draws these, and
 * `end` flushes and presents unless the frame looks like the last. A change of target flushes
 * first, since shapes are added without naming one. The top of the stack of views sets scale and
 * clip.
 */
#include "engine/draw/screen.h"
#include "engine/base/aside.h"
#include "engine/draw/allowance.h"
#include "engine/draw/batches.h"
#include "engine/draw/drawable.h"
#include "engine/draw/glyphs.h"
#include "engine/draw/pictures.h"
#include "engine/draw/trim.h"
#include "engine/draw/window.h"

namespace {

Screen* opened = nullptr;
float scaleNow = 1;
double workedUntilLastFrame = 0;

// After a busy frame, such as one that opens a window, new pixels wait for the next frame, which always gets its turn.
void renewAllowances() {
    constexpr double Much = 6;  // milliseconds
    static bool leftToNext = false;
    // `!leftToNext` stops two frames in a row from waiting: with 8 milliseconds of work before
    // each, only every other frame forgoes its time.
    leftToNext = !leftToNext && threadTime() - workedUntilLastFrame > Much;
    for (Allowance* allowance : {&timeForPixels, &timeForWaiting})
        if (leftToNext) allowance->forgo();
        else allowance->renew();
}

PixelRect common(const PixelRect& a, const PixelRect& b) {
    int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0, std::min(a.x + a.width, b.x + b.width) - x),
            std::max(0, std::min(a.y + a.height, b.y + b.height) - y)};
}

bool isEmpty(const PixelRect& r) { return r.width == 0 || r.height == 0; }

// Whether it is close enough to scroll into view at any moment.
bool isNear(const PixelRect& reach, const PixelRect& clip) {
    return !isEmpty(common(reach, {clip.x - clip.width, clip.y - clip.height, 3 * clip.width, 3 * clip.height}));
}

// Scales multiply, so a damaged file may place a shape anywhere, even beyond what a number can hold. From here on all
// places are equally far from the screen.
int pixelAt(float place) {
    constexpr float Farthest = 1e6f;
    // A float beyond the range of `int` has no defined conversion, hence the limits. `fmin` also
    // turns a NaN into the farthest place, as it returns its other argument.
    return int(std::fmax(-Farthest, std::fmin(place, Farthest)));
}

// The pixels that a shape may touch. It counts as at least one, since a point may still grow.
PixelRect reachOf(std::span<const Vertex> list, float scale, float height) {
    Point least = list[0].position, most = least;
    for (const Vertex& v : list) {
        least = {std::min(least.x, v.position.x), std::min(least.y, v.position.y)};
        most = {std::max(most.x, v.position.x), std::max(most.y, v.position.y)};
    }
    int x = pixelAt(std::floor(least.x * scale)), right = pixelAt(std::ceil(most.x * scale));
    int y = pixelAt(std::floor(height - most.y * scale)), bottom = pixelAt(std::ceil(height - least.y * scale));
    return {x, y, std::max(1, right - x), std::max(1, bottom - y)};
}

// Screen pixels per unit of the picture, along the first edge.
float densityOf(const Texture& texture, std::span<const Vertex> list, float scale) {
    Point on = (list[1].position - list[0].position) * scale, in = list[1].uv - list[0].uv;
    // Length of the edge in the picture's own units: if it crosses a picture 100 wide and covers
    // 200 pixels, the density is 2. An edge without length gives the scale of the view.
    float units = std::hypot(in.x * texture.size.width, in.y * texture.size.height);
    return units > 0 && on.length() > 0 ? on.length() / units : scale;
}

// `picture` is where it lies on its page, in shares of the page's size. The result lasts until the next call.
std::span<const PageVertex> onPage(std::span<const Vertex> list, const Rect& picture, Canvas::Blend blend) {
    static std::vector<PageVertex> made;
    made.resize(list.size());
    for (std::size_t i = 0; i < list.size(); ++i) {
        const Vertex& p = list[i];
        Color c = p.color;
        auto part = [&](int value) { return std::uint8_t((value * c.a + 127) / 255); };
        // SDL draws nothing of a list that leads beyond its page, if only by rounding.
        const float x = std::clamp(picture.x + p.uv.x * picture.width, 0.f, 1.f);
        const float y = std::clamp(picture.y + p.uv.y * picture.height, 0.f, 1.f);
        // Colours are already multiplied by alpha, so an alpha of 0 leaves what lies behind
        // undimmed and the colour is added to it.
        const std::uint8_t alpha = blend == Canvas::Add ? 0 : c.a;
        made[i] = {p.position.x, p.position.y, part(c.r), part(c.g), part(c.b), alpha, x, y};
    }
    return made;
}

}

Screen* openedScreen() { return opened; }
float pixelScale() { return scaleNow; }
void setPixelScale(float scale) {
    if (scale == scaleNow) return;
    scaleNow = scale;
    forgetPages();
}

Screen::Screen(const ScreenOptions& options)
    : width(options.width), height(options.height), pending(std::make_unique<Batches>()) {
    if (!options.offscreen) window = openWindow(options);
    if (window) {
        width = int(window->size().width);
        height = int(window->size().height);
        pixels = window->makeDevice();
    } else {
        pixels = makeSoftwareDevice(width, height, {});
    }
    views.push_back({width, height, 1, {{0, 0, width, height}}});
    opened = this;
    forgetPages();
}

Screen::~Screen() {
    stopHelpers();
    opened = nullptr;
    // Batches refer to pages, so they go first. The device still exists at this point, since
    // members are destroyed after this body.
    pending->clear();
    forgetPages();
}

bool Screen::isHidden() const { return window && window->isHidden(); }

std::vector<Input> Screen::input() {
    if (!window) return {};
    std::vector<Input> list = window->input();
    // What was in sight is lost, so the next frame must be painted even if it looks the same.
    if (window->takeDamage()) shown = 0;
    if (window->size() != size()) {
        width = int(window->size().width);
        height = int(window->size().height);
        pixels->resize(width, height);
    }
    return list;
}

bool Screen::typing(int focus, const Rect& place) { return !window || window->typing(focus, place); }

void Screen::begin(Color clear) {
    counting = {};
    sharpenedPixels = fetchedPixels = 0;
    missingPicture = {};
    ++Errand::frame;
    renewAllowances();
    trimGlyphs();
    views.assign(1, {width, height, 1, {{0, 0, width, height}}});
    background = clear;
}

// A frame that looks like the last one isn't painted, since that is what heats a phone.
void Screen::end() {
    // A flush during the frame has already used up `background`, which gives 0 here and forces
    // painting, since the pending batches are then only part of the frame.
    const std::size_t before = std::exchange(shown, background ? pending->digest(*background) : 0);
    if (shown && shown == before) {
        pending->clear();
        // Otherwise a later `flush`, as in `save`, would clear the unchanged frame.
        background.reset();
    } else {
        flush();
        pixels->present();
    }
    placePreparedPictures(*pixels);
    workedUntilLastFrame = threadTime();
    counts = counting;
}

bool Screen::save(const std::string& path) {
    flush();
    return savePng(pixels->read(), path);
}

void Screen::triangles(const Texture* texture, std::span<const Vertex> list, std::span<const int> order, Blend blend) {
    if (list.size() < 3) return;
    const View& v = view();
    const PixelRect reach = reachOf(list, v.scale, float(v.height)), seen = common(reach, clip());
    if (!texture) {
        if (isEmpty(seen)) return;
        PixelPage& page = whitePage(*pixels);
        // The picture has no width or height here, so all corners get the colour of one point, 2
        // pixels into the white page.
        return add(page, onPage(list, {2.f / page.width, 2.f / page.height, 0, 0}, blend), order);
    }
    auto& drawable = static_cast<const Drawable&>(*texture);
    const float density = densityOf(*texture, list, v.scale);
    if (isEmpty(seen)) return isNear(reach, clip()) ? drawable.prepare(density) : void();
    const PixelPlace* place = drawable.place(*pixels, density);
    if (!place) {
        ++missed;
        const float share = float(seen.width) * seen.height / (width * height);
        if (!rehearsing && views.size() == 1 && share > missingPicture.share) missingPicture = {share, texture->name};
        return;
    }
    const PixelRect &whole = place->whole, &kept = place->rect;
    if (kept != whole) {
        const float width = float(whole.width), height = float(whole.height);
        // In shares of the whole picture: if it is 100 wide from 10 and the kept part 50 wide from
        // 30, x is 0.2 and the width 0.5. The triangles are cut to this part, but their places
        // still refer to the whole, hence `whole` below.
        const Rect part{(kept.x - whole.x) / width, (kept.y - whole.y) / height, kept.width / width,
                        kept.height / height};
        std::tie(list, order) = cut(list, order, part);
        if (order.empty()) return;
    }
    PixelPage& page = *place->page;
    const Rect picture{float(whole.x) / page.width, float(whole.y) / page.height, float(whole.width) / page.width,
                       float(whole.height) / page.height};
    add(page, onPage(list, picture, blend), order);
}

void Screen::add(PixelPage& page, std::span<const PageVertex> list, std::span<const int> order) {
    // A rehearsal stops here, after `triangles` has asked for the place of the picture but before
    // anything is to be painted.
    if (rehearsing) return;
    const View& v = view();
    static std::vector<PageVertex> inPixels;
    inPixels.assign(list.begin(), list.end());
    for (PageVertex& p : inPixels) {
        p.x *= v.scale;
        p.y = float(v.height) - p.y * v.scale;
    }
    pending->add(page, inPixels, order, clip());
}

void Screen::flush() {
    // The clear waits for the first flush, and taking the colour out makes it happen once.
    // `pushTarget` flushes before it switches, so the frame is cleared before another target is
    // set.
    if (const auto color = std::exchange(background, {})) {
        pixels->setTarget(nullptr);
        pixels->clear(*color);
    }
    auto start = std::chrono::steady_clock::now();
    double worked = threadTime();
    for (auto& batch : pending->all()) {
        pixels->draw(*batch.page, batch.vertices, batch.indices, batch.clip);
        ++counting.calls;
        counting.triangles += int(batch.indices.size()) / 3;
    }
    counting.paintingWork += threadTime() - worked;
    counting.painting += std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    pending->clear();
}

void Screen::pushClip(const Rect& r) {
    const View& v = view();
    // Rounds edges, not sizes, so clips that share an edge in units share it in pixels, with no
    // gap or overlap. What lies outside the current clip is cut off, so an inner clip never
    // reaches beyond an outer one.
    int x = pixelAt(std::round(r.x * v.scale)), right = pixelAt(std::round(r.right() * v.scale));
    int y = pixelAt(std::round(v.height - r.top() * v.scale)), bottom = pixelAt(std::round(v.height - r.y * v.scale));
    view().clips.push_back(common(clip(), {x, y, right - x, bottom - y}));
}

void Screen::popClip() { view().clips.pop_back(); }

void Screen::pushTarget(Texture& texture, Color clear) {
    flush();
    // The next frame is to be painted even if its digest repeats, since this picture may now look
    // different.
    shown = 0;
    const PixelPlace* place = static_cast<Drawable&>(texture).place(*pixels, pixelScale());
    int w = place->rect.width, h = place->rect.height;
    views.push_back({w, h, w / texture.size.width, {{0, 0, w, h}}});
    views.back().target = place->page;
    pixels->setTarget(place->page.get());
    pixels->clear(clear);
}

void Screen::popTarget() {
    flush();
    views.pop_back();
    // The target of the view below: null for the frame, or the outer picture if they are nested.
    pixels->setTarget(view().target.get());
}
