// Shared by the windows of both seasons: the scene with the pool's heroes, the tasks with their boxes, and the shop.
#pragma once
#include "game/common/awards/target_track.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/task_row.h"
#include "protocol/task_lists.h"

struct ESeasonTab {
    static constexpr int Hero = 0, Task = 1, Shop = 2, Challenge = 3;
};

class SeasonBaseWnd : public qnBaseWnd {
public:
    void onShow() override { endsAt_ = serverNow() + leftTime(); }
    void refresh(const std::string& tab);
    void onRestoreRender() override { selectTab(selectedTab()); }  // tasks may have been completed in the window above

protected:
    explicit SeasonBaseWnd(std::string_view title);

    virtual double leftTime() const = 0;
    virtual void showPage(int tab) = 0;
    virtual void askFor(int tab) = 0;  // fetches the tab's data, if it has its own
    virtual bool hasNotify(int tab) const = 0;
    virtual bool opens(int /*tab*/) const { return true; }

    void onDataUpdate();
    std::string leftTimeText() const;
    void showPool(int pool, bool chosen);  // if the pool isn't chosen yet, its main hero stands still
    void showWalkers(int pool);            // above the tasks

private:
    void onTab(int tab);

    double endsAt_ = 0;  // the end of the season it was opened for
    std::pair<int, bool> shownPool_;
    int walkingPool_ = 0;
};
