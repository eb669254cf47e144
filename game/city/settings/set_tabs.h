// The four pages of the settings window. Each is made once and refreshed whenever it is chosen, or its data change.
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
    explicit tzSetWnd_Head(Panel page);
    void refresh();    // chooses the head that is worn
    void onNewData();  // keeps the choice

private:
    void onHeadSel(int id);
    int headId = -1;
};

class tzSetWnd_HeadFrame : public Panel {
public:
    explicit tzSetWnd_HeadFrame(Panel page);
    void refresh();    // chooses the frame that is worn
    void onNewData();  // chooses the frame of the last request, or keeps the choice

private:
    void onHeadFrameSel(int id);
    void refreshDetail() const;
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
