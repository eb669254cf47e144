// The rich account at the hub of the events.
#pragma once
#include "game/common/foundation/holdings.h"
#include "game/offers/events/event_kinds.h"
#include "game/offers/events/event_wnd.h"
#include "tests/patient_game.h"

// Starts an account in the game and brings a test to the hub or to one event: open() calls
// openHub(), which first closes whatever is open, and then presses the tab().
class EventJourney : public testing::Test {
protected:
    explicit EventJourney(std::string channel = "") : game({.start = Start::InGame, .channel = std::move(channel)}) {}

    void openHub() {
        game.closeWindows();
        game.run(0.5);
        game.tap("operate");
        game.run(0.5);
        ASSERT_EQ(game.top(), "tzOperateWnd");
    }
    Panel tab(int type) {
        auto tabs = eventTabs(false);
        // The tab is scrolled to before it is looked up; a type without a tab would give the index
        // past the last one.
        Windows::top()->list("tabs").scrollTo(int(std::ranges::find(tabs, type, &EventTab::type) - tabs.begin()));
        game.run(0.1);
        return Panel(game.part(format("tab%d", type)));
    }
    void open(int type) {
        openHub();
        game.press(tab(type).part("open"));
    }
    static std::int64_t diamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }

    PatientGame game;
};
