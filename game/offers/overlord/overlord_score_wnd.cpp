// The shop for the score of the overlord's track.
#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/set_handler.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_wnds.h"

using namespace g_Self;

static int score() { return g_GameData::OverlordInfo->ScoreInfo.Score; }

// Gives the string id of the objection, or 0 when the tap may go on. The track is tested first, so
// a player without it gets that message even for an offer that is used up. A lack of points is
// left to exchange().
static int whyNot(const OverlordExchangeRow& row) {
    if (!kOverlordHandler->isOverlordActive()) return 10465;  // "Activate the Overlord track first."
    // "You have taken all of these."
    return row.isUsedUp(kOverlordHandler->getExchangeCount(row.index)) ? 10466 : 0;
}

static void exchange(const OverlordExchangeRow& row) {
    // The score is read at the moment of the tap, not when the cell was drawn.
    if (score() < row.score) g_Bubble.bubbleInfo(10467);  // "Not enough points."
    else send(GS_Overlord_Exchange_Req{row.index});
}

static void showReminder(Panel cell, int index) {
    bool reminds = kSetHandler->getOverlordScoreTishiState(index);
    cell.picture("tick", reminds ? "ui/check_on" : "ui/check");
    cell.badge("exchange", [index] { return kOverlordHandler->hasOverlordExchangeGiftByIndex(index); });
    // The callback holds the state as drawn and writes its opposite. The event then makes the
    // window redraw, which gives the cell a callback with the new state; without it a second tap
    // would write the same value again.
    cell.onTap("remind", [=] {
        kSetHandler->setOverlordScoreTishiState(index, !reminds);
        Event_Update_Overlord.send();
    });
}

static void showOffer(Panel cell, const OverlordExchangeRow& row) {
    AwardInfo goods = row.goods(kOverlordHandler->getThemeHeroId());
    cell.item("goods").refreshAward(goods, {.name = false});
    cell.text("name", getAwardName(goods.Type, goods.Id));
    cell.show("stock", row.numLimit != 0);
    // With a limit of 5 and 2 taken the line reads 3/5. With a limit of 0 the difference has no
    // meaning, but the line is hidden then.
    int left = row.numLimit - kOverlordHandler->getExchangeCount(row.index);
    cell.text("stock", "%s%d/%d", getStringTable(10464), left, row.numLimit);  // "Left: "

    bool open = g_GameData::OverlordInfo->LevelInfo.Level >= row.unlockLvl;
    cell.show("limit", !open);
    cell.say("limit", 10462, row.unlockLvl);  // "Opens at track Lv.%d"
    cell.show("exchange", open);
    cell.say("exchange", 10463, row.score);  // "%d points"
    cell.onTap("exchange", whyNot(row), [&row] { exchange(row); });
    showReminder(cell, row.index);
}

namespace {
class tzOverlordScoreWnd : public qnBaseWnd {
public:
    tzOverlordScoreWnd() : qnBaseWnd("offers/overlord_score") {
        onEvent(Event_Update_Overlord, [this] { refresh(); });
    }
    void refresh() {
        text("score", getStringTable(11571) + std::to_string(score()));  // "Points: "
        slots("offers").fill(qnOverlordExchangeTable, showOffer);
    }
};
}

void showOverlordScoreWnd() { openWnd<tzOverlordScoreWnd>(); }
WINDOW(tzOverlordScoreWnd, showOverlordScoreWnd)
