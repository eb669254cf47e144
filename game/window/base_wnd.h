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
// openWnd finds the window or makes it, brings it to the top and calls `refresh` with the arguments given. The layout's
// "close" button closes it, and so do the back key and, in a dialog, a tap beside its "panel".
#pragma once
#include "game/window/panel.h"

enum class Retain { Lv1, Lv2, Lv3 };  // a hidden window goes at once, after 30 seconds, or with its scene

struct WndOptions {
    bool modal = true;   // keeps touches from what lies beneath; else a plain part of the scene
    bool full = false;   // covers the screen: what lies beneath is not drawn
    Retain retain = Retain::Lv2;
    bool back = true;    // the back key reaches it
    bool popIn = true;   // the panel springs into view
    std::string outside = "panel";  // a tap beside this part closes the window; empty: nothing happens
};

class qnBaseWnd : public Panel {
public:
    explicit qnBaseWnd(std::string_view layout, WndOptions options = {});
    virtual ~qnBaseWnd();
    qnBaseWnd(const qnBaseWnd&) = delete;

    const WndOptions options;
    std::string winName;  // its class name

    void show();  // on top of the running scene's windows
    void hide();
    bool isShow() const { return isShow_; }
    bool isFading() const { return root().acting(); }
    void setPrevWnd(qnBaseWnd* wnd);  // unseen while this one is shown

    virtual void onShow() {}
    virtual void onHide() {}
    virtual void onFrameUpdate(float /*dt*/) {}
    virtual void onBackspace() { hide(); }
    virtual void onRestoreRender() {}  // drawn again after a full window had covered it

private:
    friend struct Windows;
    std::unique_ptr<Node> ground_;  // holds the root; here while the window is hidden
    Node* ground = nullptr;
    std::string prevWnd_;
    bool isShow_ = false;
    double lastHideTime = 0;
};

// All windows there are. The scene of the running state calls `update` each frame and `freeAll` when it ends.
struct Windows {
    static qnBaseWnd* find(std::string_view name);  // findExistWin
    static qnBaseWnd& insert(std::string name, std::unique_ptr<qnBaseWnd>);
    static const std::vector<qnBaseWnd*>& shown();  // the last one is on top
    static qnBaseWnd* top() { return shown().empty() ? nullptr : shown().back(); }
    static void update(float dt);
    static void freeAll();
    static void clickBack();  // the back key: for the top window alone, never for one below
    static inline std::function<bool()> refuseBack;  // the tutorial keeps the player where he is
    static inline Node* layer = nullptr;             // of the running scene, in design units: windows go there

private:
    friend class qnBaseWnd;
    static void hideCovered();
};

template <class Wnd>
Wnd* findWnd();
template <class Wnd>
std::string wndName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("Wnd = ") + 6);
    return std::string(name.substr(0, name.find_first_of(";]")));
}
template <class Wnd>
Wnd* findWnd() { return static_cast<Wnd*>(Windows::find(wndName<Wnd>())); }

template <class Wnd, class... Args>
Wnd& openWnd(Args&&... args) {
    Wnd* wnd = findWnd<Wnd>();
    if (!wnd) wnd = &static_cast<Wnd&>(Windows::insert(wndName<Wnd>(), std::make_unique<Wnd>()));
    wnd->show();
    if constexpr (requires { wnd->refresh(std::forward<Args>(args)...); }) wnd->refresh(std::forward<Args>(args)...);
    else static_assert(sizeof...(Args) == 0, "this window has no refresh that takes these arguments");
    return *wnd;
}
template <class Wnd>
void hideWnd() {
    if (auto* wnd = findWnd<Wnd>()) wnd->hide();
}

// Every window says how to open it with a sample of its arguments: the tests and `run --shots` go through them all.
struct WindowSample {
    std::string name;
    std::function<void()> open;
};
std::vector<WindowSample>& windowSamples();
bool addWindowSample(std::string name, std::function<void()> open);
#define WINDOW(Wnd, ...) static const bool sample_##Wnd = addWindowSample(#Wnd, __VA_ARGS__);
