// What the journeys through the shops share.
#pragma once
#include "game/common/text/language.h"
#include "server/common/calendar.h"
#include "tests/offers/task_journey.h"
#include "tests/server/ask.h"

struct ShopJourney : TaskJourney {
    ShopJourney() {
        closeWindows();
        run(0.5);
    }

    static std::int64_t owned(int money) { return getResourceMoneyByType(money); }

    // A cell of a list in the top window, or in `page`; scrolls to it.
    Panel cell(std::string_view list, int index, std::string_view page = "") {
        auto& view = (page.empty() ? *Windows::top() : in(page)).part<ListView>(list);
        view.scrollTo(index);
        run(0.2);
        return Panel(*view.cell(index));
    }

    // Taps, and closes whatever that opens.
    void take(Panel place, std::string_view id) {
        std::string window = top();
        press(place, id);
        if (top() == "tzOlvanePointConfirmWnd") press("ok");
        backTo(window);
    }

    // Answers the simulated store: 0 pays, -1 cancels.
    void pay(Panel place, std::string_view id, int answer = 0) {
        std::string window = top();
        press(place, id);
        ASSERT_TRUE(until([this] { return top() == "tzPlayedChannelWnd"; }, 3)) << top();
        run(0.4);
        if (answer < 0) back();
        else press(child(in("answers"), "", answer), "");
        run(3);
        if (Windows::find(window)->isShow()) backTo(window);
    }

    void sleepUntilTomorrow() {
        std::string window = top();
        clock.advance(double(today().end - serverTime()) + 5);
        run(3);
        backTo(window);
    }
};
