// The three halls with all their treasures
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/news.h"
#include "game/common/window/openers.h"
#include "game/common/window/task_row.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/heroes/treasure/treasure_windows.h"

using g_Self::kTreasureHandler;

void showTreasureIcon(Panel cell, const TreasureRow& treasure) {
    cell.quality("treasure", treasure.quality);
    cell.panel("treasure").picture("icon", treasure.icon);
}

// Compares the copies owned with the cost in the upgrade record of the next level. With level 3,
// 12 copies and a cost of 20 for level 4 it shows "12/20"; at the cap there is no next level, so
// "copies" is hidden and the count reads "MAX".
void showTreasureCopies(Panel panel, const TreasureRow& treasure) {
    constexpr double AlmostFull = 99.9;  // per cent
    int level = kTreasureHandler->getTreasureLevel(treasure.id);
    // The upgrade table goes by level alone while the cap belongs to the treasure, so the cap has
    // to be tested first: a record for a higher level doesn't mean that this treasure can reach
    // it.
    auto next = level < getTreasureMaxLv(treasure.id) ? qnTreasureUpgradeTable.getRecord(level + 1) : nullptr;
    panel.show("copies", next);
    if (!next) return panel.text("count", "MAX");
    panel.text("count", "%d/%d", countCopies(treasure), next->cost);
    showCappedBar(panel, "copies", double(countCopies(treasure)), next->cost, AlmostFull);
}

static void showHallTitle(Panel title, int heroType) {
    constexpr int HallNames = 13024;  // "Hall of agility" and the others follow it
    // The hero type is used as an offset, so the hall names must stay in consecutive strings, in
    // the order of the type values.
    title.say("hall", HallNames + heroType);
    title.text("power", kTreasureHandler->getHall(heroType).FV);
    title.onTap("tip", [=] { showTreasureAttrTipWnd(heroType); });
}

static void showTreasureItem(Panel cell, const TreasureRow& treasure) {
    int level = kTreasureHandler->getTreasureLevel(treasure.id);
    showTreasureIcon(cell, treasure);
    showTreasureCopies(cell, treasure);
    cell.text("level", level ? format("lv.%d", level) : "");
    cell.show("lock", !level);
    // A treasure not yet awakened keeps its colours once a copy is owned, though the lock stays
    // until it has a level.
    cell.part("icon").grey = !level && !countCopies(treasure);
    cell.show("new", kTreasureHandler->isCanActive(treasure));
    cell.show("dot", kTreasureHandler->isCanUp(treasure));
    // The row is captured by reference and read at the tap, so it must outlive the cell; the rows
    // passed here belong to the treasure table. The level is the one at the time of drawing, while
    // the copies are counted afresh.
    cell.onTap("treasure", [level, &treasure] {
        if (level || countCopies(treasure)) showTreasureUpWnd(treasure.id);
        else showAwardTip(EResourceType::Item, treasure.itemId);
    });
}

namespace {
// Titles and treasures share one flat list, and the pointer tells the two kinds of row apart.
struct HallEntry {
    int heroType = 0;
    const TreasureRow* treasure = nullptr;  // none: the hall's title
};

class tzTreasureWnd : public qnBaseWnd {
public:
    tzTreasureWnd()
        : qnBaseWnd("heroes/treasure", {.full = true, .retain = Retain::Lv3, .newTag = ENewTagType::Treasure}) {
        onTap("activateAll", [] {
            if (kTreasureHandler->isHaveCanAvtiveTreasure()) send(GS_Treasure_ActivateAll_Req{});
            else g_Bubble.bubbleInfo(13007);  // "No new treasure can be activated at the moment."
        });
        onTap("levelAll", [] {
            if (kTreasureHandler->isHaveCanUpTreasure()) send(GS_Treasure_LevelUpgradeAll_Req{});
            else g_Bubble.bubbleInfo(13006);  // "No treasure can be upgraded at the moment."
        });
        onTap("smelt", showTreasureSmeltWnd);
        // Levels come with the treasure data and copies with the items. Both decide which buttons
        // and marks are shown, so either event redraws the whole window.
        for (auto* event : {&Event_Treasure_Data_Ack, &Event_Update_Item}) onEvent(*event, [this] { refresh(); });
    }
    void refresh() {
        // The two buttons exclude each other, and awakening goes first: while any treasure can be
        // awakened, "levelAll" stays hidden even if others could be raised.
        bool canWake = kTreasureHandler->isHaveCanAvtiveTreasure();
        show("activateAll", canWake);
        show("levelAll", !canWake);
        enable("levelAll", kTreasureHandler->isHaveCanUpTreasure());
        show("smelt", !kTreasureHandler->getSurplusTreasures().empty());
        showHalls();
    }

private:
    void showHalls() {
        std::vector<HallEntry> entries;
        // The order here is the order of the halls on screen. Each title is pushed before its
        // treasures, so a hall without treasures still gets its title.
        for (int heroType : {EHeroType::AGI, EHeroType::INT, EHeroType::STR}) {
            entries.push_back({heroType});
            for (auto treasure : kTreasureHandler->getTreasureListByType(heroType))
                entries.push_back({heroType, treasure});
        }
        list("halls")
            .kinds([entries](int index) { return entries[index].treasure ? "cell" : "heading"; })
            .fill(entries, [](Panel cell, const HallEntry& entry) {
                if (!entry.treasure) return showHallTitle(cell, entry.heroType);
                // The id follows the treasure and not its position: treasure 22 is "treasure22"
                // wherever sorting puts it.
                cell.root().id = format("treasure%d", entry.treasure->id);
                showTreasureItem(cell, *entry.treasure);
            });
    }
};
}

// Wraps the handler's method as a plain function, which the four acknowledgements of upgrades
// below share.
static void takeUpgrade(TreasuresChanged& ack) { kTreasureHandler->takeUpgrade(ack); }

// The flag comes from the request. The link below sets it, so the window opens when the answer is
// there; without it the data is just announced to windows that are listening.
ON_ACK(GS_Treasure_Data, PUT(TreasureInfo), [](auto&, auto& req) {
    if (req.open) openWnd<tzTreasureWnd>();
    else Event_Treasure_Data_Ack.send();
})
ON_ACK(GS_Treasure_Activate, takeUpgrade)
ON_ACK(GS_Treasure_LevelUpgrade, takeUpgrade)
ON_ACK(GS_Treasure_ActivateAll, takeUpgrade, [] { reveal(showTreasureFastUpWnd); })
ON_ACK(GS_Treasure_LevelUpgradeAll, takeUpgrade, [] { reveal(showTreasureFastUpWnd); })
ON_ACK(GS_Smelt_TreasureMelt, change, Event_Treasure_Data_Ack)

LINK(treasure) { send(GS_Treasure_Data_Req{.open = true}); }
// Opens the window directly, without the request that the link sends first, so it shows the
// treasure data already held.
WINDOW(tzTreasureWnd, [] { openWnd<tzTreasureWnd>(); })
