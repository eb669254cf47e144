// The tavern's strip of the pools that come and go: which of them are there, which is chosen, how long each lasts.
#pragma once
#include "game/heroes/draw/bar_page.h"
#include "game/heroes/draw/bar_wnd.h"

class tzBarWnd_Limit : public Panel {
public:
    tzBarWnd_Limit(const Panel& wnd, std::function<void()> chosen);

    static bool bopen(int limitTab);  // EBarLimitTab
    static bool anyOpen();

    void select(std::optional<int> limitTab);  // none: the last one, or else the first that is open
    void refreshTabs();
    BarPage& page() const { return *module[std::max(0, selectedTab())]; }

    bool needReq = true;  // the events are fetched once for each visit

private:
    void doSelectTab(int limitTab);
    int firstOpen() const;

    std::unique_ptr<BarPage> module[EBarLimitTab::E_MAX + 1];
};
