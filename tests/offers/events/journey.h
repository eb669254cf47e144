// The rich account at the hub of the events.
#pragma once
#include "game/common/foundation/holdings.h"
#include "game/offers/events/event_kinds.h"
#include "game/offers/events/event_wnd.h"
#include "server/common/player.h"
#include "tests/game.h"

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
        Windows::top()->list("tabs").scrollTo(int(std::ranges::find(tabs, type, &EventTab::type) - tabs.begin()));
        game.run(0.1);
        return Panel(game.part(format("tab%d", type)));
    }
    void open(int type) {
        openHub();
        tap(tab(type).part("open"));
    }
    void tap(Node& node) {
        game.tap(node.screenRect().center());
        game.run(1);
    }
    void tap(std::string_view id) {
        game.tap(id);
        game.run(1);
    }
    void tapIn(std::string_view row, std::string_view id) { tap(in(row).part(id)); }
    Panel in(std::string_view row) { return Panel(game.part(row)); }
    // Past the windows that show awards.
    void backTo(std::string_view window) {
        for (int tries = 0; tries < 10 && game.top() != window; ++tries) {
            Windows::top()->hide();
            game.run(0.5);
        }
        ASSERT_EQ(game.top(), window);
    }
    static bool isMarked(Panel place, const std::string& mark, const std::string& id) {
        Node* node = place.root().find(mark + " on " + id);
        return node && node->visible;
    }
    static std::int64_t diamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }

    Game game;
};
