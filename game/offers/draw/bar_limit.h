// The tavern's strip of temporary pools: which are open, which is selected, and how long each lasts
#pragma once
#include "game/offers/draw/bar_page.h"
#include "game/offers/draw/bar_wnd.h"

class tzBarWnd_Limit : public Panel {
public:
    tzBarWnd_Limit(const Panel& wnd, std::function<void()> chosen);

    static bool bopen(int limitTab);  // EBarLimitTab
    static bool anyOpen();

    void select(std::optional<int> limitTab);  // none: the last one, or else the first open one
    void refreshTabs();
    BarPage& page() const { return *module[std::max(0, selectedTab())]; }

    bool needReq = true;  // the events are fetched once per visit

private:
    void doSelectTab(int limitTab);
    int firstOpen() const;

    std::unique_ptr<BarPage> module[EBarLimitTab::E_MAX + 1];
};
