// Windows. A window is a class, its opener a function beside it, and one line that lets a test open it:
//
//     class tzMailWnd : public qnBaseWnd {
//     public:
//         tzMailWnd() : qnBaseWnd("mail") {
//             onTap("takeAll", [] { send(GS_Mail_GetAllAward_Req{}); });
//             onEvent(Event_Update_Mail, [this] { refresh(); });
//         }
//         void refresh() { list("mails").fill(g_Self::kMailHandler->sorted(), showMail); }
//     };
//     void showMailWnd() { openWnd<tzMailWnd>(); }
//     WINDOW(tzMailWnd, [] { showMailWnd(); })
//
// openWnd finds the window or makes it, brings it to the top and calls `refresh` with the arguments given. It does so once
// more for each open window when all of the player's data has come anew, as at midnight, unless it was handed what it
// shows instead of an id, a tab or nothing. The layout's "close" button closes it, and so do the back key and, in a dialog,
// a tap beside its "panel". Its panel springs into view and shrinks away; a layout that states the timelines "enter" or
// "leave" plays those instead.
#pragma once
#include "engine/base/clock.h"
#include "game/common/window/panel.h"

inline constexpr int ZORDER_BOTTOM = -1'000'000, ZORDER_TOP = 1'000'000;  // in a scene: under and over all windows

enum class Retain { Lv1, Lv2, Lv3 };  // a hidden window goes at once, after 30 seconds, or with its scene

struct WndOptions {
    bool modal = true;  // keeps touches from what lies beneath; else a plain part of the scene
    bool full = false;  // covers the screen: what lies beneath is not drawn
    Retain retain = Retain::Lv2;
    bool back = true;               // the back key reaches it
    std::string outside = "panel";  // a tap beside this part closes the window; empty: nothing happens
    bool begins = false;            // `refresh` begins a battle or a choice: only opening the window does that
    int newTag = 0;                 // the ENewTagType that ends once the player has seen the window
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
    // Only while it is open. Panel::onEvent hears what a closed window must know, too.
    template <class... Values, class F>
    void onEvent(Event<Values...>& event, F f) const {
        Panel::onEvent(event, [this, f = std::move(f)](const Values&... values) mutable {
            if (!isShow_) return;
            if constexpr (std::is_invocable_v<F&, const Values&...>) f(values...);
            else f();
        });
    }
    void hide();  // it can't be touched from now on, even while it still fades away
    bool isShow() const { return isShow_; }
    bool isFading() const { return fading_; }  // on its way in or out
    // The finger that opened it may still tap twice.
    bool isYoung() const { return awaited_ || getGlobalTime() - shownAt_ < 0.3; }
    void setPrevWnd(qnBaseWnd* wnd);              // unseen while this one is shown
    void onceHidden(std::function<void()> then);  // however that happens; each runs once
    virtual bool holdsNews() const { return options.holdsNews; }

    virtual void onShow() {}
    virtual void onHide() {}
    virtual void onFrameUpdate(float /*dt*/) {}
    virtual void onBackspace() { hide(); }
    virtual void onTapOutside() { onBackspace(); }
    virtual void onRestoreRender() {}  // drawn again after a full window had covered it

protected:
    // Runs what an answer asks for, then closes: unless that has opened this very window anew, with the next question.
    void closeAfter(const std::function<void()>& answer);

private:
    friend class Windows;
    void fillAgain();
    void await();
    void move(const char* timeline, Act ground, Act panel, std::function<void()> then);

    std::function<void()> fill_;  // as it was opened; none: it stays as it is
    bool stale_ = false;          // and is filled again, once nothing plays in it
    std::unique_ptr<Node> kept_;  // while the window is hidden: its ground
    Node* const ground_;          // holds the root, or is it
    Windows* windows_ = nullptr;
    std::string prevWnd_;
    std::vector<std::function<void()>> promised_;  // for when it is hidden
    bool isShow_ = false, fading_ = false;
    bool awaited_ = false;  // shown, but unseen until it can be drawn whole
    int shows_ = 0;
    double shownAt_ = 0;  // when it came into sight
    double lastHideTime = 0;
};
EVENT(Event_Wnd_Shown, qnBaseWnd* wnd)

// The windows of a scene, which go with it. The functions speak of the newest scene, even while the last one fades out.
class Windows {
public:
    explicit Windows(Node& layer);
    ~Windows();
    void update(float dt);  // each frame, before it is drawn

    static qnBaseWnd* find(std::string_view name);   // findExistWin
    static qnBaseWnd* shown(std::string_view name);  // null while it is closed
    static qnBaseWnd* top();                         // the one shown last
    static bool alone(std::string_view name);        // that window is shown, and no other
    static bool holdNews();                          // one of those shown does
    static const qnBaseWnd* place();                 // where the player is, whatever news or questions lie over it
    static inline bool stay = false;  // none comes or goes: an answer has come for which the player waits no longer
    static void hideAll(const qnBaseWnd* but = nullptr);
    static Node* layer() { return now_ ? &now_->layer_ : nullptr; }  // in design units; windows lie there
    static void fill(qnBaseWnd& wnd, std::function<void()> fill);    // and again with new data; none: only this once
    static void clickBack();  // the back key: for the top window alone, never for one below
    static inline std::function<bool()> isGuiding = [] { return false; };  // the tutorial keeps the player where he is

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

// What names the wanted thing, and can be kept: no list, callback or node.
template <class T>
inline constexpr bool isName = std::is_convertible_v<T, std::string_view> ||
                               (std::is_trivially_copyable_v<T> && !std::is_pointer_v<T> && !std::is_empty_v<T>);
template <>
inline constexpr bool isName<std::nullptr_t> = false;
template <class T>
using KeptName = std::conditional_t<std::is_convertible_v<T, std::string_view>, std::string, T>;

template <class Wnd, class... Args>
void openWnd(Args&&... args) {
    if (Windows::stay) return;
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

// Every window says how to open it with a sample of its arguments: the tests and `run --shots` go through them all.
struct WindowSample {
    std::string name;
    std::function<void()> open;
};
std::vector<WindowSample>& windowSamples();
bool addWindowSample(std::string name, std::function<void()> open);
#define WINDOW(Wnd, ...) static const bool sample_##Wnd = addWindowSample(#Wnd, __VA_ARGS__);
