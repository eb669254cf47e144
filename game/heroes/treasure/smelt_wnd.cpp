// Smelting the copies left over once a treasure has reached its cap
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/heroes/treasure/treasure_windows.h"

using Treasures = std::vector<const TreasureRow*>;

// Gives away all copies of each chosen treasure. They are counted when the request is built, not
// when the treasure was ticked, so copies gained in between go too.
static void smelt(const Treasures& treasures) {
    GS_Smelt_TreasureMelt_Req request;
    for (auto treasure : treasures) request.ItemList.push_back({treasure->itemId, int(countCopies(*treasure))});
    send(request);
}

namespace {
// The selection lives in the window until treasure data arrives. The answer to a smelting request
// raises that same event, which clears the ticks and lists what is left.
class tzTreasureSmeltWnd : public qnBaseWnd {
public:
    tzTreasureSmeltWnd() : qnBaseWnd("heroes/treasure_smelt", {.full = true, .begins = true}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onEvent(Event_Treasure_Data_Ack, [this] { refresh(); });
    }
    // Clearing is kept apart from fill(), since a tap on a treasure also redraws through fill()
    // and must not lose the selection.
    void refresh() {
        smeltSelList.clear();
        fill();
    }

private:
    void fill() {
        auto surplus = g_Self::kTreasureHandler->getSurplusTreasures();
        show("empty", surplus.empty());
        list("surplus").fill(surplus, [this](Panel cell, const TreasureRow* treasure) {
            cell.root().id = format("treasure%d", treasure->id);
            showTreasureIcon(cell, *treasure);
            cell.text("count", countCopies(*treasure));
            cell.picture("tick", std::ranges::count(smeltSelList, treasure) ? "ui/check_on" : "ui/check");
            cell.onTap("treasure", [=, this] {
                // Toggles the tick: erase returns how many entries it removed, and 0 means the
                // treasure wasn't chosen yet, so it is added.
                if (!std::erase(smeltSelList, treasure)) smeltSelList.push_back(treasure);
                fill();
            });
        });
        // "Choose something first."
        onTap("smelt", smeltSelList.empty() ? 10696 : 0, [chosen = smeltSelList] { smelt(chosen); });
        refreshGetItem();
    }

    // Adds up what the selection yields: 3 copies at 10 and 2 copies at 50 give 130. The award's
    // type and id come from the first treasure, so the sum relies on all qualities yielding the
    // same item.
    void refreshGetItem() const {
        AwardInfo total;
        for (auto treasure : smeltSelList) {
            auto& each = qnTreasureQualityTable[treasure->quality].decompose;
            if (!total.Type) total = {each.Type, each.Id};
            total.Count += each.Count * countCopies(*treasure);
        }
        show("yield", total.Count > 0);
        if (total.Count > 0) item("yield").refreshAward(total, {.name = false});
    }

    Treasures smeltSelList;  // with all their copies
};
}

void showTreasureSmeltWnd() { openWnd<tzTreasureSmeltWnd>(); }
WINDOW(tzTreasureSmeltWnd, [] { showTreasureSmeltWnd(); })
