// What the journeys through lists of tasks share.
#pragma once
#include "game/common/foundation/holdings.h"
#include "game/common/window/link.h"
#include "server/common/tasks.h"
#include "tests/patient_game.h"

struct TaskJourney : PatientGame {
    TaskJourney(std::string channel = "") : PatientGame({.start = Start::InGame, .channel = std::move(channel)}) {
        run(1);
    }

    void follow(std::string_view link) {
        execLink(link);
        run(0.6);
    }
    Panel row(std::string_view page, int index, std::string_view list = "tasks") {
        return Panel(*in(page).part<ListView>(list).cell(index));
    }
    static Panel child(Panel place, std::string_view id, int index) { return Panel(*place.part(id).children()[index]); }
    void payInStore() {  // on a phone with a shop, once its dialog has been opened
        ASSERT_TRUE(until([&] { return top() == "tzPlayedChannelWnd"; }));
        run(0.5);
        press(child(in("answers"), "", 0), "");
        run(3);
    }
    void changeOnServer(const std::function<void(Player&)>& change) {
        change(player());
        run(1.5);
    }
};
