// The window, or an off-screen picture where there is no display: input, frames, and the canvas that nodes draw on.
#pragma once
#include "engine/draw/atlas.h"
#include "engine/scene/canvas.h"

struct Input {
    enum Kind {
        Down,
        Move,
        Up,
        Cancel,  // the phone has taken all touches, for a swipe of its own
        Wheel,
        Text,
        Editing,
        Key,
        Back,
        Quit,
        Background,
        Foreground,
        LowMemory,
        Resize
    } kind;
    int finger = 0;      // the mouse is finger 0
    Point position{};    // frame pixels from the lower left corner
    float wheel = 0;     // notches, away from the user is positive
    std::string text{};  // what was typed, what is still being composed, or the name of a key
};

struct ScreenOptions {
    std::string title = "client";
    int width = 720, height = 1480;
    bool offscreen = false;
};

class Screen : public Canvas {
public:
    explicit Screen(const ScreenOptions&);  // also off-screen if no window can be opened
    ~Screen();

    Size size() const { return {float(width), float(height)}; }  // in pixels
    bool offscreen() const { return !window; }
    bool isHidden() const;       // a minimised window, or one whose app is in the background
    std::vector<Input> input();  // since the last call
    // `focus`: another number each time that an edit field gets the focus; 0: none has it. `place` stays visible. False
    // once the player has hidden the phone's keyboard.
    bool typing(int focus, const Rect& place);

    void begin(Color clear = Black);
    void end();                          // shows the frame
    bool save(const std::string& path);  // saves the frame as PNG; between begin and end, or after end when off-screen

    void triangles(const Texture*, std::span<const Vertex>, std::span<const int> indices, Blend = Normal) override;
    void pushClip(const Rect&) override;
    void popClip() override;
    void pushTarget(Texture&, Color clear) override;
    void popTarget() override;

    // For anything that brings its own pixels, such as letters. Vertices are in the page's coordinates, but with y
    // upward.
    void add(PixelPage&, std::span<const PageVertex>, std::span<const int> indices);
    void flush();
    float unitPixels() { return view().scale; }  // pixels per unit of what is being drawn
    DrawDevice& device() { return *pixels; }
    struct Counts {
        int calls = 0, triangles = 0;
        double painting = 0;      // milliseconds spent in the device itself: many when our own code paints
        double paintingWork = 0;  // the same in threadTime
    } counts;                     // of the last frame

private:
    struct View {
        int width, height;
        float scale;
        std::vector<PixelRect> clips;
        PageRef target{};  // null: the frame
    };
    View& view() { return views.back(); }
    PixelRect clip() { return view().clips.back(); }

    int width, height;
    std::unique_ptr<class Window> window;
    std::unique_ptr<DrawDevice> pixels;
    std::vector<View> views;
    std::unique_ptr<class Batches> pending;  // until `flush`
    std::optional<Color> background;         // until the frame is cleared, just before anything is painted
    std::size_t shown = 0;                   // the digest of the frame in sight; 0 if the next one must be painted
    Counts counting;
};

Screen* openedScreen();

// Screen pixels per design unit. After a change, all pictures and letters are made again, as sharp as the screen can
// show.
void setPixelScale(float);
float pixelScale();
