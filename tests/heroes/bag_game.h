// The rich account with its bag open.
#pragma once
#include "game/heroes/bag/bag_entry.h"
#include "server/common/player.h"
#include "tests/patient_game.h"

struct Bag : MainScreenGame {
    // Opened from the main screen, with the question about expired props on top.
    Bag() {
        run(0.5);
        press("bag");
    }
    // Closing whatever lies over the bag first uncovers the pocket's button, so a test can browse
    // again while a card is still open.
    void browse(std::string_view pocket) {
        closeWindows("tzBagWnd");
        run(0.5);
        press(pocket);
    }
    ListView& things() { return Panel(part("things")).part<ListView>(""); }
    void pick(int type, int id) {
        std::string cell = bagCellId(type, id);
        for (int i = 0; i < things().count(); ++i) {
            // A row may have no node until the list is scrolled to it, hence the null check and
            // the short run before its id is read.
            if (Node* node = things().cell(i); !node || node->id == cell) {
                things().scrollTo(i);
                run(0.05);
            }
            if (things().cell(i)->id != cell) continue;
            things().scrollTo(i);
            run(0.1);
            return press(cell);
        }
        FAIL() << cell << " is not in the bag";
    }
    // Sets the count on the server; the wait lets it reach the client.
    void own(int type, int id, std::int64_t count) {
        player().stack(type, id).Count = count;
        run(1.5);
    }
};
