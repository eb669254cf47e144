/*
 * Opens a window through SDL, draws to it and turns SDL's events into the engine's own. Window,
 * device and pages share one Handle, so that each of them can tell whether the renderer still
 * exists. A null renderer there means that frames come from the software device and reach the
 * window as a plain surface. input() also gathers what takeDamage() and typing() go by, so it has
 * to run regularly, and a renderer that SDL reports as reset is replaced from within it.
 */
#include "engine/draw/window.h"
#include <SDL.h>

namespace {

// Shared with the pages, which may outlive the window: SDL frees a renderer's textures with it.
struct Handle {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    // Pages compare this with the count from their own creation to learn whether their texture is
    // gone. It has to rise with every renderer that had pages.
    int renderersLost = 0;
    void makeRenderer() {
        renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
    }
    void dropRenderer() {
        ++renderersLost;
        SDL_DestroyRenderer(std::exchange(renderer, nullptr));
    }
    // A phone may take the graphics card from a program in the background. SDL's renderer then keeps drawing with what
    // it had there, which is nowhere to be seen.
    void replaceRenderer() {
        // Without a renderer the software device is in use, and creating one now would take the
        // window away from it.
        if (!renderer) return;
        dropRenderer();
        makeRenderer();
    }
};
using HandleRef = std::shared_ptr<Handle>;

// A texture of the renderer in use when it was made. The order of the fields matters: `owner` is
// set first, as the other two are read through it. The constructor's parameter of that name has
// been moved from by then, hence this->owner.
struct CardPage : PixelPage {
    CardPage(HandleRef owner, int width, int height, bool target)
        : PixelPage(width, height),
          owner(std::move(owner)),
          texture(SDL_CreateTexture(this->owner->renderer, SDL_PIXELFORMAT_ARGB8888,
                                    target ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC, width, height)) {
        // Colours are premultiplied by alpha, so one blend mode covers, fades and adds light.
        SDL_SetTextureBlendMode(
            texture, SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                                SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                                SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD));
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    }
    ~CardPage() override {
        if (renderersLost == owner->renderersLost) SDL_DestroyTexture(texture);  // a lost renderer took it along
    }
    HandleRef owner;
    int renderersLost = owner->renderersLost;
    SDL_Texture* texture;
};

class CardDevice : public DrawDevice {
public:
    explicit CardDevice(HandleRef handle) : handle(std::move(handle)) {}

    void resize(int, int) override {}  // SDL's renderer follows its window
    PageRef makePage(int width, int height, bool target) override {
        return std::make_shared<CardPage>(handle, width, height, target);
    }
    void write(PixelPage& page, int x, int y, const Pixels& from) override {
        SDL_Rect rect{x, y, from.width, from.height};
        // The last argument is the length of a row in bytes: 4 for each pixel, with no gap between
        // rows.
        SDL_UpdateTexture(textureOf(page), &rect, from.data.data(), from.width * 4);
    }
    // Null leads back to the window itself.
    void setTarget(PixelPage* page) override { SDL_SetRenderTarget(renderer(), page ? textureOf(*page) : nullptr); }
    void clear(Color c) override {
        SDL_RenderSetClipRect(renderer(), nullptr);
        // Premultiplied like the pages: red 200 at alpha 128 becomes 200 * 128 / 255 = 100. The
        // product is an int, so it doesn't overflow a byte.
        SDL_SetRenderDrawColor(renderer(), c.r * c.a / 255, c.g * c.a / 255, c.b * c.a / 255, c.a);
        SDL_RenderClear(renderer());
    }
    void draw(PixelPage& page, std::span<const PageVertex> vertices, std::span<const int> indices,
              const PixelRect& clip) override {
        // The vertices are handed over without a copy, so PageVertex must match SDL_Vertex field
        // by field: position, colour, texture coordinates. This checks only the size; a change in
        // the order of fields would go unnoticed.
        static_assert(sizeof(PageVertex) == sizeof(SDL_Vertex));
        SDL_Rect rect{clip.x, clip.y, clip.width, clip.height};
        SDL_RenderSetClipRect(renderer(), &rect);
        SDL_RenderGeometry(renderer(), textureOf(page), reinterpret_cast<const SDL_Vertex*>(vertices.data()),
                           int(vertices.size()), indices.data(), int(indices.size()));
    }
    // Call it before present(), as SDL doesn't promise what the back buffer holds afterwards.
    Pixels read() override {
        int width = 0, height = 0;
        SDL_GetRendererOutputSize(renderer(), &width, &height);
        Pixels frame(width, height);
        SDL_RenderReadPixels(renderer(), nullptr, SDL_PIXELFORMAT_ARGB8888, frame.data.data(), width * 4);
        return frame;
    }
    void present() override { SDL_RenderPresent(renderer()); }

private:
    // The cast isn't checked: only pages from this device's makePage() may come here.
    static SDL_Texture* textureOf(PixelPage& page) { return static_cast<CardPage&>(page).texture; }
    SDL_Renderer* renderer() const { return handle->renderer; }
    HandleRef handle;
};

class SdlWindow : public Window {
public:
    explicit SdlWindow(HandleRef handle) : handle(std::move(handle)) {}
    ~SdlWindow() override {  // at once, as a phone has only one window, also for the next start in the same process
        // The renderer goes before its window. Pages that are still around see the higher count
        // and leave their textures alone.
        handle->dropRenderer();
        SDL_DestroyWindow(handle->window);
    }

    // In pixels when there is a renderer. On a high-density screen that can be more than
    // SDL_GetWindowSize() tells, which counts in the units of the desktop. Input positions and the
    // place given to typing() use this size, too.
    Size size() const override {
        int width = 0, height = 0;
        if (handle->renderer) {
            SDL_GetRendererOutputSize(handle->renderer, &width, &height);
        } else {
            SDL_GetWindowSize(handle->window, &width, &height);
        }
        return {float(width), float(height)};
    }

    bool isHidden() const override {
        return SDL_GetWindowFlags(handle->window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED);
    }

    // Starts out true, so the first frame counts as lost.
    bool takeDamage() override { return std::exchange(damaged, false); }

    std::unique_ptr<DrawDevice> makeDevice() override {
        if (handle->renderer) return std::make_unique<CardDevice>(handle);
        // The surface only borrows the frame's pixels, and freeing it leaves them alone. The cast
        // is needed for SDL's signature, while the blit just reads. The window's surface is
        // fetched anew for each frame because SDL invalidates it when the window changes size.
        auto show = [handle = handle](const Pixels& frame) {
            SDL_Surface* from =
                SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint32_t*>(frame.data.data()), frame.width,
                                                   frame.height, 32, frame.width * 4, SDL_PIXELFORMAT_XRGB8888);
            SDL_BlitSurface(from, nullptr, SDL_GetWindowSurface(handle->window), nullptr);
            SDL_FreeSurface(from);
            SDL_UpdateWindowSurface(handle->window);
        };
        return makeSoftwareDevice(int(size().width), int(size().height), show);
    }

    // Call it every frame with the field that has the focus, or 0 for none. It is false only if a
    // field wants text while SDL's text input is off.
    bool typing(int focus, const Rect& place) override {
        if (focus) {
            int width = 0, height = 0;
            SDL_GetWindowSize(handle->window, &width, &height);
            float scale = width / size().width;
            // From pixels with y upwards to window units with y downwards. If 800 pixels are 400
            // units wide, scale is 0.5; a top at 1000 in a window 800 units high then gives y =
            // 800 - 500 = 300.
            SDL_Rect rect{int(place.x * scale), int(height - place.top() * scale), int(place.width * scale),
                          int(place.height * scale)};
            SDL_SetTextInputRect(&rect);  // first, as a phone only makes room for it when its keyboard opens
        }
        // An input method needs a moment to commit what it has composed, so the next field waits for the next frame.
        if (focus != typedFor && std::exchange(composing, false)) focus = 0;
        // Starting text input in every frame would lose an accent that waits for its letter.
        if (int last = std::exchange(typedFor, focus); last != focus) {
            if (last) SDL_StopTextInput();
            if (focus) startTextInput();
        }
        return !focus || SDL_IsTextInputActive();
    }

    std::vector<Input> input() override {
        std::vector<Input> list;
        for (SDL_Event e; SDL_PollEvent(&e);) add(list, e);
        // The last event decides: an empty text means that nothing is being composed any more.
        for (const Input& input : list)
            if (input.kind == Input::Editing) composing = !input.text.empty();
        return list;
    }

private:
    static void startTextInput() {
        SDL_StartTextInput();
        // What an input method had composed for the last field may only arrive now. That field has it already.
        SDL_PumpEvents();
        // This drops only what is already queued, hence the pump before it. Other kinds of events
        // stay for input().
        SDL_FlushEvent(SDL_TEXTINPUT);
    }

    Point mouse(int x, int y) const {
        int width = 1, height = 1;
        SDL_GetWindowSize(handle->window, &width, &height);
        // Half a unit leads to the middle of the spot under the pointer. Going through fractions
        // of the window makes up for units that are larger than pixels.
        return touch((x + 0.5f) / width, (y + 0.5f) / height);
    }
    // SDL's fractions count from the upper left corner, ours from the lower left: in a height of
    // 800, y = 0.25 becomes 600.
    Point touch(float x, float y) const { return {x * size().width, (1 - y) * size().height}; }

    // Phones number fingers arbitrarily; we count them from 1.
    int finger(SDL_FingerID id, bool up) {
        // A finger keeps its place in the list until it lifts, and the next new one takes the
        // first free place. If fingers 1 and 2 are down and 1 lifts, another becomes 1 while 2
        // stays 2. The mouse is 0, so the two never mix.
        auto at = std::ranges::find(fingers, id);
        if (at == fingers.end()) at = std::ranges::find(fingers, Nobody);
        if (at == fingers.end()) at = fingers.insert(fingers.end(), id);
        *at = up ? Nobody : id;
        return int(at - fingers.begin()) + 1;
    }

    void add(std::vector<Input>& list, const SDL_Event& e) {
        using enum Input::Kind;
        switch (e.type) {
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP: {
                const bool up = e.type == SDL_FINGERUP, cancelled = e.tfinger.x < -1;  // see docs/phone.md
                // Cancelling is told by the position, which is otherwise about 0 to 1, so it has
                // to be tested before the type of the event.
                auto kind = cancelled ? Cancel : e.type == SDL_FINGERDOWN ? Down : up ? Up : Move;
                list.push_back({kind, finger(e.tfinger.fingerId, up), touch(e.tfinger.x, e.tfinger.y)});
                break;
            }
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (e.button.button == SDL_BUTTON_LEFT)
                    list.push_back({e.type == SDL_MOUSEBUTTONDOWN ? Down : Up, 0, mouse(e.button.x, e.button.y)});
                break;
            case SDL_MOUSEMOTION:
                // Moves count only while the button is held, as with a finger.
                if (e.motion.state & SDL_BUTTON_LMASK) list.push_back({Move, 0, mouse(e.motion.x, e.motion.y)});
                break;
            case SDL_MOUSEWHEEL:
                list.push_back({Wheel, 0, mouse(e.wheel.mouseX, e.wheel.mouseY), e.wheel.preciseY});
                break;
            case SDL_TEXTINPUT: list.push_back({.kind = Text, .text = e.text.text}); break;
            case SDL_TEXTEDITING: list.push_back({.kind = Editing, .text = e.edit.text}); break;
            case SDL_TEXTEDITING_EXT:
                list.push_back({.kind = Editing, .text = e.editExt.text});
                // SDL leaves this text to the receiver to free, unlike that of SDL_TEXTEDITING,
                // which lies within the event. With the hint set in openWindow(), long
                // compositions arrive this way and short ones the other.
                SDL_free(e.editExt.text);
                break;
            case SDL_KEYDOWN:
                if (auto key = e.key.keysym.sym; key == SDLK_AC_BACK || key == SDLK_ESCAPE) {
                    // Holding the key goes back only once.
                    if (!e.key.repeat) list.push_back({.kind = Back});
                } else if (key == SDLK_v && e.key.keysym.mod & (KMOD_CTRL | KMOD_GUI)) {
                    std::unique_ptr<char, decltype(&SDL_free)> pasted(SDL_GetClipboardText(), SDL_free);
                    // SDL gives an empty string, not null, if there is nothing to paste.
                    if (*pasted) list.push_back({.kind = Text, .text = pasted.get()});
                } else {
                    list.push_back({.kind = Key, .text = SDL_GetKeyName(key)});
                }
                break;
            case SDL_QUIT: list.push_back({.kind = Quit}); break;
            case SDL_APP_WILLENTERBACKGROUND: list.push_back({.kind = Background}); break;
            case SDL_APP_DIDENTERFOREGROUND: list.push_back({.kind = Foreground}); break;
            case SDL_APP_LOWMEMORY: list.push_back({.kind = LowMemory}); break;
            case SDL_WINDOWEVENT:
                damaged = true;
                // SDL sends this for every change of size, whether by the user or the program, so
                // SDL_WINDOWEVENT_RESIZED would only repeat it.
                if (e.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) list.push_back({.kind = Resize});
                break;
            // A reset device loses all its textures, reset targets only what was drawn on them.
            // Both need the pages made again, but just the first needs a new renderer.
            case SDL_RENDER_DEVICE_RESET: handle->replaceRenderer(); [[fallthrough]];
            case SDL_RENDER_TARGETS_RESET: forgetPages(); break;
        }
    }

    HandleRef handle;
    // Marks a free place in `fingers`.
    static constexpr SDL_FingerID Nobody = std::numeric_limits<SDL_FingerID>::min();
    std::vector<SDL_FingerID> fingers;
    bool damaged = true;
    int typedFor = 0;  // the focus
    bool composing = false;
};

}

std::unique_ptr<Window> openWindow(const ScreenOptions& options) {
    // With these two off, a tap doesn't arrive a second time as a click, nor a click as a tap.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown");
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");   // otherwise it also leaves the game
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // otherwise ten Chinese characters are the most to compose
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) return {};
    std::string driver = SDL_GetCurrentVideoDriver();
    if (driver == "dummy" || driver == "offscreen") {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);  // it would catch Ctrl+C
        return {};
    }

    // A desktop screen may be too low for a phone's height.
    SDL_Rect desk{0, 0, options.width, options.height};
    SDL_GetDisplayUsableBounds(0, &desk);
    // One factor for both sides keeps the shape, and the 1 keeps the window from growing beyond
    // its options. For 400 by 900 on a usable 1440 by 800, it is 760 / 900, or about 0.84.
    float fit = std::min({1.f, float(desk.w) / options.width, (desk.h - 40.f) / options.height});
    auto handle = std::make_shared<Handle>();
    handle->window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                      int(options.width * fit), int(options.height * fit),
                                      SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!handle->window) return {};
    handle->makeRenderer();
    SDL_RendererInfo info{};
    // No page exists yet, so renderersLost needn't count this one. The null left behind is what
    // makes makeDevice() choose the software device.
    if (handle->renderer && !SDL_GetRendererInfo(handle->renderer, &info) && info.flags & SDL_RENDERER_SOFTWARE)
        SDL_DestroyRenderer(std::exchange(handle->renderer, nullptr));  // our own draws more smoothly
    // SDL turns text input on by itself on desktops, while typedFor starts at 0, which stands for
    // off.
    SDL_StopTextInput();
    return std::make_unique<SdlWindow>(handle);
}
