// The four pages of the settings window. Each is created once, and refreshed when it is selected or its data changes.
#pragma once
#include "game/common/window/panel.h"

class tzSetWnd_Info : public Panel {
public:
    explicit tzSetWnd_Info(Panel page);
    void refresh() const;

private:
    void showLevel() const;
    void showGuild() const;
};

class tzSetWnd_Head : public Panel {
public:
    explicit tzSetWnd_Head(Panel page) : Panel(page) {}
    void refresh();    // selects the current head
    void onNewData();  // keeps the selection

private:
    void onHeadSel(int id);
    int headId = -1;
};

class tzSetWnd_HeadFrame : public Panel {
public:
    explicit tzSetWnd_HeadFrame(Panel page);
    void refresh();    // selects the current frame
    void onNewData();  // selects the frame of the last request, or keeps the selection

private:
    void onHeadFrameSel(int id);
    void refreshDetail();
    void onActivate();
    void onChange();
    int headFrameId = -1;
    std::optional<int> reqId;
};

class tzSetWnd_Music : public Panel {
public:
    tzSetWnd_Music(Panel page, std::function<void()> leave);  // `leave` closes the window
    void refresh() const;
};
