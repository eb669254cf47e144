/*
 * Runs the tavern window, whose two tabs hold the normal pool and the limited ones. The window
 * owns the buttons and leaves their meaning to a BarPage: page() gives the one of the selected
 * tab, and taps and the tick of each second go to it. Opening the window asks the server for data,
 * and the answers arrive as events that end in onUpdateAck(), where the page refills the window
 * and the badges follow.
 */
#include "game/offers/draw/bar_wnd.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/link.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/draw/bar_limit.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/season/season_handler.h"
#include "game/social/chat/broadcast.h"

using namespace g_Self;

// Refusing also tells the player, so call it only when a tab is really wanted. It guards taps on
// the tabs and the opening in refresh() alike.
static bool bopen(int tab) {
    if (tab == EBarTab::Normal || tzBarWnd_Limit::anyOpen()) return true;
    g_Bubble.bubbleInfo(10517);  // "No limited recruiting at the moment."
    return false;
}

static bool isLimitNew() { return kNewTagHandler->isNewTag(ENewTagType::Bar); }

// Red points of the season apart from its draw, which has its own on the tab
static bool hasSeasonChores() {
    return hasRedPoint(ERedPointType::Season) && !kSeasonHandler->hasSeasonHeroNotify() &&
           !kSeasonNewerHandler->hasSeasonHeroNotify();
}

namespace {
class tzBarWnd : public qnBaseWnd {
public:
    tzBarWnd() : qnBaseWnd("offers/draw/bar", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        tabs({"normal", "limit"}, [this](int tab) { doSelectTab(tab); }, bopen);
        // The handlers look up page() at the tap, so this one registration serves whichever pool
        // is selected.
        onTap("btnOne", [this] { page().onBar(1); });
        onTap("btnTen", [this] { page().onBar(ManyDraws); });
        onTap("btnScore", [this] { page().onScore(); });
        onTap("btnPool", [this] { page().onPool(); });
        onTap("btnMiji", [] { execLink("miji"); });
        onTap("btnSeason", [] { execLink("season"); });
        badge("btnMiji", ERedPointType::Miji);
        badge("btnSeason", hasSeasonChores);
        for (auto* event : {&Event_Update_Bar, &Event_BarDraw_Ack, &Event_BarTarget_Ack, &Event_Update_Season,
                            &Event_Update_SeasonNewer, &Event_Season_HeroDraw_Ack, &Event_LimitTimeHeroDraw_Ack,
                            &Event_Update_Operate})
            onEvent(*event, [this] { onUpdateAck(); });
        onEvent(Event_Exchange_Money_Ack, [this] { onUpdateAck(); });
        // A change of money only affects the badges here, so the page isn't refilled.
        onEvent(Event_Update_Money, [this] { refreshNotify(); });
        everySecond("tick", [this] { onSecond(); });
    }

    // Season data are only asked for while a limited pool is open, and then for one season: the
    // newcomer's or the monthly one. onHide() undoes the stop of the broadcast.
    void onShow() override {
        send(GS_Bar_Data_Req{});
        g_Broadcast.stopScrolling = true;
        if (!tzBarWnd_Limit::anyOpen()) return;
        if (kSeasonNewerHandler->isSeasonNewer()) send(GS_SeasonNewer_Data_Req{});
        else send(GS_Season_Data_Req{});
    }
    void onHide() override { g_Broadcast.stopScrolling = false; }
    void onRestoreRender() override { refreshNotify(); }

    void refresh(std::optional<int> tab, std::optional<int> limitTab) {
        limit_.needReq = true;
        // Set before selectTab(), which leads to doSelectTab() and hands the value to limit_. It
        // is cleared afterwards, so that a later tap on the tab doesn't jump back to this pool.
        askedFor_ = limitTab;
        int wanted = tab.value_or(tzBarWnd_Limit::anyOpen() ? EBarTab::Limit : EBarTab::Normal);
        // A closed limited tab falls back to the normal one, after bopen() has told the player
        // why.
        selectTab(bopen(wanted) ? wanted : EBarTab::Normal);
        askedFor_.reset();
    }

private:
    // Ask again each time and don't keep the reference: the selected tab decides which page it is.
    BarPage& page() const { return selectedTab() == EBarTab::Limit ? limit_.page() : *normal_; }

    void doSelectTab(int tab) {
        if (tab == EBarTab::Limit) limit_.select(askedFor_);
        else onUpdateAck();
    }

    void onUpdateAck() {
        // Emptied first, because not every page writes this line, and the normal one skips it
        // while a draw is free. Then refresh() must precede onFrameUpdate(), which on the page for
        // limited-time heroes works from the event chosen there.
        text("nextFree", "");
        page().refresh();
        page().onFrameUpdate();
        money({page().ticket(), EMoneyType::Diamond});
        refreshNotify();
    }

    void onSecond() {
        if (!isShow()) return;
        // Checked before the update, so a pool that has ended closes the window and isn't drawn
        // once more.
        if (page().isOver()) return hide();
        page().onFrameUpdate();
        refreshNotify();
    }

    void refreshNotify() {
        refreshNormalTab();
        refreshLimitTab();
        limit_.refreshTabs();
        badge("btnOne", [this] { return page().isFree(); });
        badge("btnTen", [this] { return hasEnoughMoney(page().ticket(), ManyDraws); });
        badge("btnScore", [this] { return page().hasScoreGift(); });
    }

    // Uses normal_ and not page(), because this tab is kept up to date while the limited one is
    // selected too.
    void refreshNormalTab() {
        Panel tab = panel("normal");
        bool novice = kBarHandler->isXinShouBar();
        tab.picture("sign", novice ? "image/tz_bar/bar_tab0.png" : "image/tz_bar/bar_tab1.png");
        tab.say("name", novice ? 11671 : 11670);  // "First recruits", "Recruit"
        tab.show("free", normal_->isFree());
        tab.show("clock", !normal_->isFree());
        tab.text("left", kTimeHandler->getRefreshLeftTime());
        badge("normal",
              [] { return kBarHandler->hasNormalGift() || hasEnoughMoney(EMoneyType::BarSoldier, ManyDraws); });
    }

    void refreshLimitTab() {
        // Keeps the bar from looking full while the gate is still shut, even if enough draws were
        // made. If SpecialDraws were 50, then 60 draws would fill the bar to 49.5, while the text
        // reads 60/50.
        constexpr double NearlyThere = SpecialDraws * 0.99;
        Panel tab = panel("limit");
        int draws = g_GameData::BarInfo->Normal.value_or(BarPoolInfo{}).TotalCount;
        tab.root().grey = !tzBarWnd_Limit::anyOpen();
        tab.show("gate", tab.root().grey);
        tab.bar("gateBar", std::min<double>(draws, NearlyThere), SpecialDraws);
        tab.text("gateCount", "%d/%d", draws, SpecialDraws);
        // The new tag takes the place of the red point; the two aren't shown together.
        badge("limit", [] { return tzBarWnd_Limit::anyOpen() && !isLimitNew() && kBarHandler->hasLimitGift(); });
        newTag("limit", isLimitNew);
    }

    // Both members are built after the base window and before the constructor's body, so the
    // handlers set up there can rely on them.
    const std::unique_ptr<BarPage> normal_ = createBarNormal(*this);
    tzBarWnd_Limit limit_{*this, [this] { onUpdateAck(); }};
    std::optional<int> askedFor_;  // the limited pool to open the window with
};
}

void showBarWnd(std::optional<int> tab, std::optional<int> limitTab) { openWnd<tzBarWnd>(tab, limitTab); }
LINK(bar) { showBarWnd(); }
WINDOW(tzBarWnd, [] { showBarWnd(); })
WINDOW(tzBarWnd__Special, [] { showBarWnd(EBarTab::Limit, EBarLimitTab::Special); })
WINDOW(tzBarWnd__Season, [] { showBarWnd(EBarTab::Limit, EBarLimitTab::Season); })
WINDOW(tzBarWnd__Time, [] { showBarWnd(EBarTab::Limit, EBarLimitTab::Time); })
