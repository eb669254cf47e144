// Windows. A window is a class, a function that opens it, and one line that lets tests open it:
//
//     class tzMailWnd : public qnBaseWnd {
//     public:
//         tzMailWnd() : qnBaseWnd("social/mail") {
//             onEvent(Event_Update_Mail, [this] { refresh(); });
//         }
//         void refresh() {
//             onTap("takeAll", mailbox->hasAward() ? 0 : 11690, [] { send(GS_Mail_GetAllAward_Req{}); });
//             list("mails").fill(mailbox->getMailList(), showMail);
//         }
//     };
//     void showMailWnd() { openWnd<tzMailWnd>(); }
//     WINDOW(tzMailWnd, [] { showMailWnd(); })
//
// openWnd finds or creates the window, brings it to the top and calls `refresh` with the given arguments. It repeats
// that call for open windows when all of the player's data is reloaded, as at midnight, unless the arguments were the
// content itself rather than an id, a tab or nothing. The layout's "close" button closes the window, and so do the back
// key and, in a dialog, a tap outside its "panel".
//
// The states of a window:
//
//     Kept      out of the scene, until it opens again or is destroyed (Retain)
//     Opening   springs into view, or plays the layout's timeline "enter"
//     Open
//     Closing   hidden by the game, but in sight until whatever comes next can be drawn completely
//     Leaving   shrinks away, or plays the timeline "leave"
//
//     Kept -> Opening -> Open -> Closing -> Leaving -> Kept
//     Opening -> Closing            closed early
//     Closing -> Kept               closed before the player saw it
//     Closing, Leaving -> Opening   opened again
//
// An Opening or Open window may be out of sight, too: a full-screen one covers all beneath it, and whatever opens or is
// uncovered waits until it can be drawn completely.
#pragma once
#include "engine/base/clock.h"
#include "game/common/window/panel.h"

inline constexpr int ZORDER_BOTTOM = -1'000'000, ZORDER_TOP = 1'000'000;  // in a scene: under and over all windows

enum class Retain { Lv1, Lv2, Lv3 };  // a hidden window is destroyed at once, after 30 seconds, or with its scene

struct WndOptions {
    bool modal = true;  // blocks touches on what is beneath; else a plain part of the scene
    bool full = false;  // covers the screen, so that nothing beneath it is drawn
    Retain retain = Retain::Lv2;
    bool back = true;               // reacts to the back key
    std::string outside = "panel";  // a tap outside this part closes the window; empty: no effect
    bool begins = false;            // `refresh` starts a battle or a choice, so it runs only on opening
    int newTag = 0;                 // ENewTagType that ends once the player has seen the window
    bool holdsNews = false;         // nothing opens over it without a tap
};

class Windows;

class qnBaseWnd : public Panel {
public:
    explicit qnBaseWnd(std::string_view layout, WndOptions options = {});  // no layout: an empty window
    virtual ~qnBaseWnd();
    qnBaseWnd(const qnBaseWnd&) = delete;

    const WndOptions options;
    const std::string& winName() const { return root().id; }  // its class name

    using Panel::show;
    void show();  // on top of the scene's windows
    // Listens only while the window is open. Use Panel::onEvent for what a closed window must hear, too.
    template <class... Values, class F>
    void onEvent(Event<Values...>& event, F f) const {
        Panel::onEvent(event, [this, f = std::move(f)](const Values&... values) mutable {
            if (!isShow()) return;
            if constexpr (std::is_invocable_v<F&, const Values&...>) f(values...);
            else f();
        });
    }
    void hide();  // ignores touches from now on, even while it fades out
    bool isShow() const { return state_ == Opening || state_ == Open; }
    bool isFading() const { return state_ == Opening || state_ == Leaving; }
    void setPrevWnd(qnBaseWnd* wnd);              // hides it while this one is shown
    void onceHidden(std::function<void()> then);  // runs once, however the window is closed
    virtual bool holdsNews() const { return options.holdsNews; }

    virtual void onShow() {}
    virtual void onHide() {}
    virtual void onFrameUpdate(float /*dt*/) {}
    virtual void onBackspace() { hide(); }
    virtual void onTapOutside() { onBackspace(); }
    virtual void onRestoreRender() {}  // called when it is drawn again after a full-screen window covered it

protected:
    // Runs an answer's action, then closes the window, unless the action reopened it with the next question.
    void closeAfter(const std::function<void()>& answer);

private:
    friend class Windows;
    void fillAgain();
    void await();
    void move(const char* timeline, Act ground, Act panel, std::function<void()> then);
    void leave();
    void keep();

    enum { Kept, Opening, Open, Closing, Leaving } state_ = Kept;
    bool awaited_ = false;        // Opening or Open, but unseen until it can be drawn completely
    std::function<void()> fill_;  // repeats the call that opened it; empty: no repeat
    bool stale_ = false;          // due for `fill_`, once nothing plays in it
    std::unique_ptr<Node> kept_;  // `ground_`, while it is Kept
    Node* const ground_;          // the root, or the node around it
    Windows* windows_ = nullptr;
    std::string prevWnd_;
    std::vector<std::function<void()>> promised_;  // callbacks for when it is hidden
    int shows_ = 0;                                // tells closeAfter whether the answer has opened it again
    double lastHideTime = 0;
};
EVENT(Event_Wnd_Shown, qnBaseWnd* wnd)

// The windows of a scene, destroyed with it. Static functions use the newest scene, even while the last one fades out.
class Windows {
public:
    explicit Windows(Node& layer);
    ~Windows();
    void update(float dt);  // each frame, before it is drawn

    static qnBaseWnd* find(std::string_view name);
    static qnBaseWnd* shown(std::string_view name);  // null while it is closed
    static qnBaseWnd* top();                         // the one shown last
    static bool alone(std::string_view name);        // whether it is the only window shown
    // Whether a shown window keeps news waiting, apart from `covered` ones.
    static bool holdNews(const std::vector<const qnBaseWnd*>& covered = {});
    static const qnBaseWnd* place();  // the window where the player is, ignoring news or questions above it
    static std::vector<const qnBaseWnd*> beneathPlace();
    static void hideAll(const qnBaseWnd* but = nullptr);
    static Node* layer() { return now_ ? &now_->layer_ : nullptr; }  // holds the windows, in design units
    static void fill(qnBaseWnd& wnd, std::function<void()> fill);    // calls it now, and again for new data
    static void clickBack();                                         // handles the back key, for the top window only
    static inline std::function<bool()> isGuiding = [] { return false; };  // the tutorial holds the player in place

    template <class Wnd>
    static Wnd* make() {
        return now_ ? &static_cast<Wnd&>(now_->insert(std::make_unique<Wnd>(), wndName<Wnd>())) : nullptr;
    }
    template <class Wnd>
    static std::string wndName() {
        std::string_view name = __PRETTY_FUNCTION__;
        name = name.substr(name.find("Wnd = ") + 6);
        name = name.substr(0, name.find_first_of(";]"));
        return std::string(name.substr(name.rfind(':') + 1));  // without its namespace
    }

private:
    friend class qnBaseWnd;
    qnBaseWnd& insert(std::unique_ptr<qnBaseWnd>, std::string name);
    void hideCovered();

    Node& layer_;
    Listeners listeners_;
    std::vector<std::unique_ptr<qnBaseWnd>> all_;
    std::vector<qnBaseWnd*> shown_;  // the last one is on top
    static inline Windows* now_ = nullptr;
};

template <class Wnd>
Wnd* findWnd() {
    return static_cast<Wnd*>(Windows::find(Windows::wndName<Wnd>()));
}
template <class Wnd>
Wnd* shownWnd() {
    return static_cast<Wnd*>(Windows::shown(Windows::wndName<Wnd>()));
}

// Arguments that only name what to show, so they can be kept: no lists, callbacks or nodes.
template <class T>
inline constexpr bool isName = std::is_convertible_v<T, std::string_view> ||
                               (std::is_trivially_copyable_v<T> && !std::is_pointer_v<T> && !std::is_empty_v<T>);
template <>
inline constexpr bool isName<std::nullptr_t> = false;
template <class T>
using KeptName =
    std::conditional_t<std::is_convertible_v<T, std::string_view> && !std::is_base_of_v<std::string, T>, std::string, T>;

template <class Wnd, class... Args>
void openWnd(Args&&... args) {
    if (opensNothing()) return;
    Wnd* wnd = findWnd<Wnd>();
    if (!wnd) wnd = Windows::make<Wnd>();
    if (!wnd) return;
    wnd->show();
    if constexpr (!requires { wnd->refresh(std::forward<Args>(args)...); })
        static_assert(sizeof...(Args) == 0, "this window has no refresh that takes these arguments");
    else if constexpr ((isName<std::decay_t<Args>> && ...))
        Windows::fill(*wnd, [wnd, ... names = KeptName<std::decay_t<Args>>(args)] { wnd->refresh(names...); });
    else {
        Windows::fill(*wnd, {});
        wnd->refresh(std::forward<Args>(args)...);
    }
}
void hideWnd(std::string_view name);
template <class Wnd>
void hideWnd() {
    hideWnd(Windows::wndName<Wnd>());
}

// How to open each window with sample arguments; the tests and `run --shots` go through them all.
struct WindowSample {
    std::string name;
    std::function<void()> open;
};
std::vector<WindowSample>& windowSamples();
bool addWindowSample(std::string name, std::function<void()> open);
#define WINDOW(Wnd, ...) static const bool sample_##Wnd = addWindowSample(#Wnd, __VA_ARGS__);
