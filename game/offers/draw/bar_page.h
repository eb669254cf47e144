// A pool in the tavern. All pools share the window's stage and buttons, which the selected one fills.
#pragma once
#include "game/common/window/panel.h"

class BarPage : public Panel {
public:
    explicit BarPage(const Panel& wnd) : Panel(wnd) {}
    virtual ~BarPage() = default;

    virtual int ticket() const = 0;  // the money that pays
    virtual void refresh() = 0;
    virtual void onFrameUpdate() {}  // once a second, and after each refresh
    virtual void onBar(int count) = 0;
    virtual void onPool() = 0;  // shows the odds
    virtual void onScore() {}

    virtual bool isFree() const { return false; }  // the next single draw
    virtual bool hasScoreGift() const { return false; }
    virtual bool isOver() const { return false; }  // true closes the window

protected:
    void showScene(int sceneId) const;
    void showPrices(int ofOne = 1) const;
};

std::unique_ptr<BarPage> createBarNormal(const Panel& wnd), createBarSpecial(const Panel& wnd),
    createBarSeason(const Panel& wnd), createBarSeasonNewer(const Panel& wnd), createBarTime(const Panel& wnd);

// The lists of odds, and of what score can buy
void showBarPoolWnd(int barType, int listId = 0);  // listId: a banner, or the heroes of a season
void showBarScoreWnd(const GivenId& timeHeroEvent);
