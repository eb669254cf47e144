// The window, or an off-screen picture where there is no display: input, frames, and the canvas that nodes draw on.
#pragma once
#include "engine/draw/atlas.h"
#include "engine/scene/canvas.h"

struct Input {
    enum Kind { Down, Move, Up, Wheel, Text, Editing, Key, Back, Quit, Background, Foreground, Resize } kind;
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
    explicit Screen(const ScreenOptions&);  // off-screen, too, where no window can be opened
    ~Screen();

    Size size() const { return {float(width), float(height)}; }  // in pixels
    bool offscreen() const { return !window; }
    std::vector<Input> input();                    // since the last call
    void typing(bool on, const Rect& place = {});  // an edit field has the focus; `place` stays visible

    void begin(Color clear = Black);
    void end();                          // shows the frame
    bool save(const std::string& path);  // the frame as a PNG file; between begin and end, or after end when off-screen

    void triangles(const Texture*, std::span<const Vertex>, std::span<const int> indices, Blend = Normal) override;
    void pushClip(const Rect&) override;
    void popClip() override;
    void pushTarget(Texture&, Color clear) override;
    void popTarget() override;

    // For what brings its own pixels, such as letters: vertices in the page's coordinates, yet y from below.
    void add(PixelPage&, std::span<const PageVertex>, std::span<const int> indices);
    void flush();
    float unitPixels() { return view().scale; }  // for one unit of what is drawn now
    DrawDevice& device() { return *pixels; }
    struct Counts {
        int calls = 0, triangles = 0;
        double painting = 0;      // milliseconds that the device itself took: much where our own code paints
        double paintingWork = 0;  // the same in threadTime
    } counts;                     // of the last frame

private:
    struct View {
        int width, height;
        float scale;
        std::vector<PixelRect> clips;
        PageRef target{};  // none: the frame
    };
    View& view() { return views.back(); }
    PixelRect clip() { return view().clips.back(); }

    int width, height;
    std::unique_ptr<class Window> window;
    std::unique_ptr<DrawDevice> pixels;
    std::vector<View> views;
    std::unique_ptr<class Batches> pending;  // until `flush`
    Counts counting;
};

Screen* openedScreen();
double threadTime();  // milliseconds that the processor has worked for this thread, whatever else it had to do

// How many pixels a design unit takes. Pictures and letters are made anew, as sharp as the screen can show them.
void setPixelScale(float);
float pixelScale();
