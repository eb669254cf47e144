// The rich account at one of the small games, opened from its hub.
#pragma once
#include "engine/phone/desktop.h"
#include "game/common/awards/held_change.h"
#include "game/common/window/item.h"
#include "tests/offers/events/journey.h"

// Gives the tests of the small games an account with a store channel, a way in through the holiday
// window and access to both sides of the data. onServer() changes the server's copy, events()
// reads the client's, and tellClient() brings the client up to date. settleAt() belongs after an
// action that may bring awards, so that the next press lands in the game's own window.
class Playing : public EventJourney {
protected:
    Playing() : EventJourney("googleplay") {}
    void openInHoliday(int type) {
        game.closeWindows();
        game.run(0.5);
        game.press("holiday");
        ASSERT_EQ(game.top(), "tzHolidayWnd");
        auto tabs = eventTabs(true);
        Windows::top()->list("tabs").scrollTo(int(std::ranges::find(tabs, type, &EventTab::type) - tabs.begin()));
        game.run(0.1);
        game.press(format("tab%d", type), "open");
    }
    bool comes(std::string_view window) {
        return game.until([&] { return game.top() == window; });
    }
    // Dismisses hero cards and awards, as soon as nothing blocks the screen.
    void settleAt(std::string_view window) {
        game.run(0.3);
        ASSERT_TRUE(game.until([&] { return game.top() != "tzModelWnd"; }));
        // One action can bring several windows in a row; each pass closes one, and 20 passes bound
        // the wait.
        for (int tries = 0; tries < 20 && game.top() != window; ++tries) {
            if (game.top() == "tzAwardTenWnd") Windows::top()->hide();
            else game.back();
            game.run(1);
        }
        ASSERT_EQ(game.top(), window);
    }
    static const OperateInfo& events() { return *g_GameData::OperateInfo; }
    OperateInfo& onServer() { return game.player()[g_GameData::OperateInfo]; }
    void tellClient() {
        game.player().sync<GS_Operate_Data_Req>();
        game.run(2);
    }
    enum StoreAnswer { Cancel = -1, Pay };
    void payInStore(Node& button) { answerStore(button, Pay); }
    void answerStore(Node& button, StoreAnswer answer) {
        // This handler must stay in place for the three seconds in which the store asks; the
        // former one is put back afterwards.
        auto asks = std::exchange(g_askPlayer, [answer](auto&, auto reply) { reply(answer); });
        game.press(button);
        game.run(3);
        g_askPlayer = asks;
    }
    void spendAll(int money) {
        game.player().pay(money, game.player().count(EResourceType::Money, money));
        game.run(2);
    }
    static std::int64_t props(int id) { return getResourceByType(EResourceType::Props, id); }
};
