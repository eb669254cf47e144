// Celebrates an awakened legend
#include "game/common/tables/formation_tables.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/tech/tech_handler.h"
#include "game/heroes/tips/tip_parts.h"

namespace {
// Plays an entry figure while the parts appear one by one, then waits for a tap on "next", which
// plays the exit and hides the window.
class tzShowNewTechWnd : public qnBaseWnd {
public:
    tzShowNewTechWnd() : qnBaseWnd("heroes/show_newtech", {.outside = "", .holdsNews = true}) {
        onTap("next", [this] { onFinish(); });
    }

    void refresh(const FormationRow& legend) {
        playFigure(*this, "effect", "enter", "loop");
        picture("icon", legend.icon);
        text("name", legend.name);
        showAll(false);
        // The waits add up: title at 0.4 s, icon at 0.45 s, name at 0.5 s and the button at 1 s.
        // Until then "next" is hidden.
        run()
            .wait(0.4f)
            .act("title", ::show())
            .wait(0.05f)
            .act("icon", ::show())
            .wait(0.05f)
            .act("name", ::show())
            .wait(0.5f)
            .act("next", ::show());
    }

private:
    void showAll(bool shown) {
        for (auto id : {"title", "icon", "name", "next"}) show(id, shown);
    }
    void onFinish() {
        showAll(false);
        playFigure(*this, "effect", "exit");
        // Leaves the exit figure two thirds of a second before the window goes.
        run().wait(2 / 3.f).then([this] { hide(); });
    }
};
}

// Takes the id and resets it to 0, so a legend is announced once. An id without a row opens
// nothing.
void showNewTechWnd() {
    if (auto legend = qnFormationCsvTable.getRecord(std::exchange(g_Self::kFormation->lastFormationId, 0)))
        openWnd<tzShowNewTechWnd>(*legend);
}
WINDOW(tzShowNewTechWnd, [] {
    openWnd<tzShowNewTechWnd>(qnFormationCsvTable.records().front());
    Windows::top()->skip();
})
