// Three events with a single button: the award for daily activity, double drops, and limited-time heroes.
#include "game/common/foundation/message.h"
#include "game/common/tables/function_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/offers/draw/bar_wnd.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/events/event_wnd.h"
#include "protocol/event_messages.h"

using State = ECommonState;

namespace {

class tzOperate_DailyActive : public EventWnd<DailyActiveEvent> {
public:
    tzOperate_DailyActive() : EventWnd("offers/events/daily_active", &OperateInfo::DailyActiveList, Retain::Lv2) {
        money({EMoneyType::Diamond, EMoneyType::Tili});
        // The handler is set once and asks for the event at the tap, so it follows the latest
        // state and round instead of those shown when the page opened.
        onTap("get", [this] { claim(); });
    }
    void onRestoreRender() override { update(); }  // the player may be back from the tasks

private:
    void fill(const DailyActiveEvent& event) override {
        showEventHead(*this, EOperateType::DailyActive, event);
        text("active", getStringTable(10526) + std::to_string(getTodaysActive()));  // "Today's activity: "
        bar("ring", getTodaysActive(), ActiveNeeded);
        slots("awards").fill(event.AwardList, {});
        // NO and END have a look of their own; any other state takes the last one, and then the
        // activity points decide whether claim() sends the request.
        state("", event.State == State::NO ? "go" : event.State == State::END ? "taken" : "");
        // The answer is worked out now and captured, so the red point changes only with the next
        // fill().
        badge("get", [waits = hasDailyActivieGift(event)] { return waits; });
    }

    // The order matters: event() is null once the event is over, and the lines below dereference
    // it. Exactly ActiveNeeded points are enough; one fewer shows the bubble.
    void claim() {
        if (!event()) return closeOver(*this);
        if (event()->State == State::NO) return execLink("task");
        if (event()->State == State::END) return g_Bubble.bubbleInfo(10265);      // "You have claimed everything here."
        if (getTodaysActive() < ActiveNeeded) return g_Bubble.bubbleInfo(10527);  // "Reach 100 activity points first."
        // Nothing is marked as taken here. The page changes when Event_Update_Operate brings the
        // new state.
        send(GS_Operate_DailyActive_Req{uuid});
    }
};

class tzOperate_DoubleDrop : public EventWnd<DoubleDropEvent> {
public:
    tzOperate_DoubleDrop() : EventWnd("offers/events/double_drop", &OperateInfo::DoubleDropList, Retain::Lv2) {}

private:
    void fill(const DoubleDropEvent& event) override {
        // This list holds events of several types, so the type comes from the event itself.
        showEventHead(*this, doubleDropType(event), event);
        // Trial borrows the link of TrialRoundLive; other functions use their own record. Without
        // a record, the tap does nothing.
        int function = event.FuncType == EFuncType::Trial ? EFuncType::TrialRoundLive : event.FuncType;
        onTap("go", [function] {
            if (auto* record = qnFunctionUnlockTable.getRecord(function)) execLink(record->linkUrl);
        });
    }
};

class tzOperate_LimitTimeHero : public EventWnd<TimeHeroEvent> {
public:
    tzOperate_LimitTimeHero() : EventWnd("offers/events/time_hero", &OperateInfo::LimitTimeHeroList, Retain::Lv2) {
        // The target is the same for every hero, so the handler doesn't have to be set again in
        // fill().
        onTap("go", [] { showBarWnd(EBarTab::Limit, EBarLimitTab::Time); });
    }

private:
    void fill(const TimeHeroEvent& event) override {
        showEventHead(*this, EOperateType::LimitTimeHero, event);
        int hero = event.BaseData.HeroTid;
        part<qnHeroAvatar>("hero").refresh(hero);
        text("name", qnHeroTable[hero].name);
        picture("rarity", getHeroRarityPath(hero));
        // update() has marked only the event on this page as read. A hub without a running event
        // gives null and is skipped.
        for (bool holiday : {false, true})  // the tavern shows those of both hubs
            if (auto* first = qnOperateHandler::live(g_GameData::OperateInfo->LimitTimeHeroList, holiday))
                g_Self::kOperateHandler->setActRead(*first);
    }
};
}

void showOperateDailyActiveWnd(GivenId uuid) { openEvent<tzOperate_DailyActive>(uuid); }
void showOperateDoubleDropWnd(GivenId uuid) { openEvent<tzOperate_DoubleDrop>(uuid); }
void showOperateLimitHeroWnd(GivenId uuid) { openEvent<tzOperate_LimitTimeHero>(uuid); }

// firstOf doesn't check the time, so update() may still move on to a running round.
WINDOW(tzOperate_DailyActive, [] { showOperateDailyActiveWnd(firstOf(&OperateInfo::DailyActiveList)); })
WINDOW(tzOperate_DoubleDrop, [] { showOperateDoubleDropWnd(firstOf(&OperateInfo::DoubleDropList)); })
WINDOW(tzOperate_LimitTimeHero, [] { showOperateLimitHeroWnd(firstOf(&OperateInfo::LimitTimeHeroList)); })
