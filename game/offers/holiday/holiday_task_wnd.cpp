// The holiday's tasks earn experience for levels, and levels earn awards. A pass adds more awards and an exchange.
#include "engine/scene/progress.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item_icon.h"
#include "game/entry/channel/pay.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/games/game_wnd.h"
#include "game/offers/holiday/holiday_tabs.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_wnds.h"

constexpr auto Tasks = &OperateInfo::HolidayTaskList;
// BarCap keeps the bars just short of full, also when the experience reaches or passes what a
// level needs.
constexpr float BarCap = 0.9999f, BarTime = 0.2f;

// Adds up what the pass gives over all levels. The hero's fragments are summed into one entry that
// goes in front after the merge, so it is the first award even if its count is 0. The pass window
// relies on this place for its effect.
static AwardList wholeBoughtLine(int hero) {
    AwardInfo fragments{EResourceType::HeroFrag, hero, 0};
    AwardList others;
    for (const HolidayLevelRow& level : qnHolidayTaskLevelTable) {
        fragments.Count += level.actAward;
        others.insert(others.end(), level.awardHigh.begin(), level.awardHigh.end());
    }
    AwardList awards = mergeAwards(others);
    awards.insert(awards.begin(), fragments);
    return awards;
}

namespace {
struct EHolidayTaskTab {
    // These numbers follow the order of the names passed to tabs() in the constructor.
    static constexpr int Task = 0, Level = 1, Score = 2;
};

// The main window of the holiday's tasks. Each update goes through fill, which draws the head,
// hero, level bar and badges and then only the page of the selected tab. curIndex and lastLevel
// live across updates: the first keeps the chosen day, the second tells the bar whether a level
// was gained.
class tzHolidayTaskWnd : public EventWnd<HolidayTaskEvent> {
public:
    tzHolidayTaskWnd() : EventWnd("offers/holiday/tasks", Tasks, fullScreen(Retain::Lv3)) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        tabs({"task", "level", "score"}, [this](int) {
            // Changing the tab forgets the chosen day, and showTab then picks today again.
            curIndex = 0;
            if (event()) showTab(*event());
            followLevel();
        });
        onTap("introduce", [this] {
            if (event()) showHeroIntroduceWnd(event()->HeroId);
        });
        onTap("poke", [this] {
            if (!hero().acting()) hero().playRandomAnimation();
        });
        // The pages are refilled before the scroll, so followLevel works on the list that belongs
        // to the new level.
        onEvent(Event_HolidayTask_Ack, [this] {
            if (event()) hero().playShowOrWinAnimation();
            update();
            followLevel();
        });
    }

    void refresh(GivenId event) {
        EventWnd::refresh(std::move(event));
        selectTab(EHolidayTaskTab::Task);
    }
    void onRestoreRender() override {  // the player may be back from a task
        if (selectedTab() == EHolidayTaskTab::Task) send(GS_Operate_HolidayTaskData_Req{}, Quiet{});
    }

private:
    qnHeroAvatar& hero() const { return part<qnHeroAvatar>("hero"); }

    void fill(const HolidayTaskEvent& event) override {
        showGameHead(*this, EOperateType::HolidayTask, event);
        refreshAvatar(event.HeroId);
        playProgress(event.Level, event.Exp);
        showTab(event);
        badge("task", [waits = hasTaskGift(event)] { return waits; });
        badge("level", [waits = hasLevelGift(event)] { return waits; });
        badge("score", [waits = hasScoreExchangeGift(event)] { return waits; });
    }

    void showTab(const HolidayTaskEvent& event) {
        // Today is filled in once and then kept, so later updates don't move the player away from
        // the day being viewed.
        if (!curIndex) curIndex = getHolidayTaskToday(event);
        if (selectedTab() == EHolidayTaskTab::Level) showHolidayLevels(panel("level_page"), event);
        if (selectedTab() == EHolidayTaskTab::Score)
            showHolidayExchange(panel("score_page"), event, [this] { update(); });
        if (selectedTab() == EHolidayTaskTab::Task)
            showHolidayDays(panel("task_page"), event, curIndex, [this](int day) {
                // The day is stored first because update() reads it through showTab. The scroll
                // comes last, when the list already holds that day's tasks.
                curIndex = day;
                update();
                list("tasks").scrollTo(0);
            });
    }

    void followLevel() const {
        constexpr int FirstLevels = 8;  // up to this level the list doesn't scroll by itself
        // Rows count from 0 and levels from 1, so level 12 scrolls to row 11, while level 8 leaves
        // the list where it is.
        if (selectedTab() == EHolidayTaskTab::Level && event() && event()->Level > FirstLevels)
            list("levels").scrollTo(event()->Level - 1);
    }

    void refreshAvatar(int id) const {
        auto* row = qnHeroTable.getRecord(id);
        if (!row) return warning("error hero template id: %d", id);
        // The model is loaded only when the hero changes, so it isn't loaded again with each
        // update. The fragment count below is renewed every time.
        if (hero().heroTemplateId != id) hero().refresh(id);
        picture("rarity", getHeroRarityPath(id));
        text("heroName", row->name());
        text("fragments", "%d/%d", getResourceByType(EResourceType::HeroFrag, id),
             g_Self::kHeroFragHandler->getHeroNextNeeds(id));
    }

    // The pale bar runs ahead and the bright one jumps after it. They fill up once, however many levels were gained.
    void playProgress(int level, int exp) {
        // A levelExp of 0 or less becomes 1, which keeps the division below valid.
        int full = std::max(1, kHolidayTaskBaseTable->levelExp);
        float time = lastLevel < 0 ? 0 : BarTime;
        Sequence& play = run("levelBar");
        // The steps run later, so they copy value and time instead of referring to locals of this
        // call.
        auto fillTo = [&](float value) {
            play.then([=, this] { part<ProgressBar>("ahead").setValue(value, time); }).wait(time);
            play.then([=, this] { part<ProgressBar>("expBar").setValue(value, 0); });
        };
        // Going from level 3 to level 5 with 30 of 100 experience fills the bar once to BarCap,
        // changes the label to Lv.5 and then sets the bar to 0.3. Without a gain the bar goes
        // straight to the new value.
        if (lastLevel >= 0 && lastLevel < level) fillTo(BarCap);
        play.then([=, this] { text("reached", "Lv.%d", level); });
        fillTo(std::min(float(exp) / float(full), BarCap));
        play.then([=, this] { text("exp", "%d/%d", exp, full); });
        // exchange returns the old level, so the first fill, with -1, skips to the end and later
        // ones are animated.
        if (std::exchange(lastLevel, level) < 0) play.skip();
    }

    int curIndex = 0;    // the day that is shown; 0: today
    int lastLevel = -1;  // on the bar; -1 until it is first shown
};

// The popup that sells the pass. It shows the awards of all levels together, and the
// acknowledgement event refreshes it, so a purchase changes its state while it is open.
class tzHolidayTaskActiveWnd : public EventWnd<HolidayTaskEvent> {
public:
    tzHolidayTaskActiveWnd() : EventWnd("offers/holiday/pass", Tasks, WndOptions{}) {
        onTap("rule", [] { showVipRuleWnd(); });
        onTap("buy", [this] { onBuy(); });
        onEvent(Event_HolidayTask_Ack, [this] { update(); });
    }

private:
    void fill(const HolidayTaskEvent& event) override {
        list("awards").fill(wholeBoughtLine(event.HeroId), [](Panel cell, const AwardInfo& award, int index) {
            cell.item("award").refreshAward(award, {.name = false, .effect = index == 0});
        });
        state("deal", event.ActiveState ? "bought" : "");
        text("buy", storePriceText(event.GoodsId, {}, Won::Bare));
        countdown("time", double(event.BaseInfo.EndTm));
    }

    void onBuy() const {
        if (!event()) return;
        // Checked at the tap, so that an active pass can't start another payment.
        if (event()->ActiveState) return g_Bubble.bubbleInfo(10194);  // "You already own this."
        qnChannelUtil_Pay::onPay(event()->GoodsId);
    }
};
}

void showHolidayTaskActiveWnd(const GivenId& event) { openWnd<tzHolidayTaskActiveWnd>(event); }

void showHolidayTaskWnd(GivenId uuid) { openEvent<tzHolidayTaskWnd>(uuid); }
WINDOW(tzHolidayTaskWnd, [] { showHolidayTaskWnd(firstOf(Tasks)); })
WINDOW(tzHolidayTaskActiveWnd, [] { showHolidayTaskActiveWnd(firstOf(Tasks)); })
