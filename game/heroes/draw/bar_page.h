// A pool as the tavern shows it. All pools share the window's stage and buttons; the one that is chosen fills them.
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
    virtual void onPool() = 0;  // shows the chances
    virtual void onScore() {}

    virtual bool isFree() const { return false; }  // the next single draw
    virtual bool hasScoreGift() const { return false; }
    virtual bool isOver() const { return false; }  // the window has nothing more to show

protected:
    void showScene(int sceneId) const;
    void showPrices(int ofOne = 1) const;
};

std::unique_ptr<BarPage> createBarNormal(const Panel& wnd), createBarSpecial(const Panel& wnd),
    createBarSeason(const Panel& wnd), createBarSeasonNewer(const Panel& wnd), createBarTime(const Panel& wnd);

// The lists of chances, and what score buys.
void showBarPoolWnd(int barType, int listId = 0);  // of a banner, or of a season's heroes
void showBarScoreWnd(const std::string& timeHeroEvent);
