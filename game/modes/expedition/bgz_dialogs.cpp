// The expedition's clues, and what its boxes may hold.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/modes/expedition/bgz_handler.h"

static int cluesAllowed() { return qnVipTable[g_Self::getVipLevel()].bgzClue; }
// Falls as clues are opened: with 5 allowed and 3 counted, 2 are left.
static int cluesLeft() { return cluesAllowed() - g_GameData::BgzInfo->ClueCount; }
static int cluePrice() { return kBgzBaseTable->clue.priceAfter(g_GameData::BgzInfo->ClueCount); }

namespace {
// Shows the clue for each step and opens further ones. It redraws whenever BgzInfo is updated, so
// buyClue only sends the request and leaves the display to the answer.
class tzBgzXiansuoWnd : public qnBaseWnd {
public:
    tzBgzXiansuoWnd() : qnBaseWnd("modes/bgz_xiansuo") {
        onEvent(Event_Update_BgzInfo, [this] { showClues(true); });
    }
    void refresh() { showClues(false); }

private:
    // Opening passes false, so clues found earlier don't flash. After an update from 3, 0, 0 to 3,
    // 2, 0 only the second step plays its animation.
    void showClues(bool flashNew) {
        auto& clues = g_GameData::BgzInfo->MapClue;
        // Makes every index valid for the comparison below; added entries are 0.
        lastMapClue.resize(clues.size());
        slots("steps").fill(clues, [&](Panel step, int clue, int index) {
            step.picture("clue", cluePicture(clue));
            step.text("number", index + 1);
            if (flashNew && clue != lastMapClue[index]) step.run().play("", "found");
        });
        lastMapClue = clues;
        text("count", "%s%d/%d", getStringTable(11602), cluesLeft(), cluesAllowed());  // "Clues left: "
        // A 0 stands for a step without a clue. Once none is left, the button is disabled and
        // neither "free" nor "price" is switched on.
        const bool isForSale = std::ranges::count(clues, 0);
        enable("btnBribery", isForSale);
        // Set again on each redraw, because the message depends on how many clues are left now.
        if (isForSale) onTap("btnBribery", cluesLeft() > 0 ? 0 : 10233, buyClue);  // "No more clues today."
        show("free", isForSale && cluePrice() == 0);
        show("price", isForSale && cluePrice() != 0);
        cost("price", EMoneyType::Gold, cluePrice());
    }
    static void buyClue() {
        // The zero price is tested first, so a free clue skips the gold check.
        if (cluePrice() == 0 || afford(EMoneyType::Gold, cluePrice())) send(GS_Bgz_OpenClue_Req{});
    }

    std::vector<int> lastMapClue;
};

class tzBgzPreviewWnd : public qnBaseWnd {
public:
    tzBgzPreviewWnd() : qnBaseWnd("modes/bgz_preview") {}
    void refresh() {
        list("boxes").fill(g_Self::kBgzHandler->getBoxes(), [](Panel cell, const BgzBox& box) {
            cell.slots("awards").fill(box.row->awardList);
            cell.text("chance", box.chance);
        });
    }
};
}
void showBgzXiansuoWnd() { openWnd<tzBgzXiansuoWnd>(); }
void showBgzPreviewWnd() { openWnd<tzBgzPreviewWnd>(); }
WINDOW(tzBgzXiansuoWnd, showBgzXiansuoWnd)
WINDOW(tzBgzPreviewWnd, showBgzPreviewWnd)
