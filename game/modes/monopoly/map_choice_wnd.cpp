// The way into the board game: eight maps as isles, their awards, and buttons to begin, resume or give up a journey.
#include "game/common/foundation/animation.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/modes/monopoly/monopoly_wnds.h"

static auto& monopoly = g_Self::kMonopolyHandler;

constexpr int Tiles = 8;
constexpr float ClickTime = 0.8f;

// Board 1 has nothing before it. Board 3 needs board 2 passed, and a board that the server hasn't
// listed counts as not passed.
static bool needPrePass(int board) { return board > 1 && !monopoly->isMonopolyPassed(board - 1); }
static bool isTooHigh(const MonopolyRow& board) { return g_Self::getLevel() < board.roleLvl; }

static void showAwards(Panel tile, const MonopolyRow& board) {
    int state = monopoly->getMonopolyAwardState(board.id);
    // YES means ready to claim and END already claimed; in any other state the awards are shown
    // plainly and can't be tapped.
    bool claimable = state == ECommonState::YES, claimed = state == ECommonState::END;
    // Copies the id, as the handler outlives this call.
    auto claim = [id = board.id] { send(GS_Monopoly_PassAward_Req{id}); };
    tile.slots("awards").fill(board.awardList, [=](Panel place, const AwardInfo& award) {
        auto& icon = place.item("award");
        icon.refreshAward(award, {.name = false});
        icon.grey = claimed;
        // The empty function also clears a handler left from an earlier refresh, once the award
        // has been claimed.
        icon.onTap = claimable ? claim : std::function<void()>{};
        place.show("claimed", claimed);
        place.show("glow", claimable);
    });
    tile.enable("claim", claimable);
    tile.onTap("claim", claim);
}

// Checks run from the most pressing obstacle down, and only the first one is reported. With board
// 3 open, choosing 5 names board 3, even if 5 is also too high for the player.
static void begin(int boardId) {
    int open = monopoly->openBoard();
    auto board = qnMonopolyTable.getRecord(boardId);
    if (!board) return;
    if (open && open != boardId)  // "You are still on your way through %s-%s."
        g_Bubble.bubbleInfo(13014, open, qnMonopolyTable[open].name());
    else if (needPrePass(boardId)) g_Bubble.bubbleInfo(11592);               // "Clear the earlier stages first."
    else if (isTooHigh(*board)) g_Bubble.bubbleInfo(10322, board->roleLvl);  // "Needs player Lv.%d"
    else showMonopolyFormationWnd(boardId);
}

namespace {
class tzMonopolyForceWnd : public qnBaseWnd {
public:
    tzMonopolyForceWnd()
        : qnBaseWnd(
              "modes/monopoly_force",
              {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true, .newTag = ENewTagType::Monopoly}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onClick("fight", [this] { begin(curMonopolyId); });
        onClick("continue", [this] {
            hide();
            showMonopolyWnd();
        });
        onTap("giveUp", [] {  // "Give up this journey?"
            showMessageBoxWnd(getStringTable(13013), [] { send(GS_Monopoly_Close_Req{}); });
        });
        onEvent(Event_Monopoly_Open_Ack, [this] { hide(); });
        // The closed board is no longer a useful selection; 0 falls back to the board that the
        // handler suggests.
        onEvent(Event_Monopoly_Close_Ack, [this] { refresh(0); });
        // Keeps the player's selection while awards and states are renewed.
        onEvent(Event_Monopoly_Info_Ack, [this] { refresh(curMonopolyId); });
    }

    void onHide() override {
        run("actions");
        // Hiding within the 0.8 seconds after a click must not leave the tiles locked for the next
        // opening.
        part("tiles").touchable = true;
    }

    void refresh(int board) {
        // The result is at least 1, so with no open board (0) the comparison below yields "new".
        curMonopolyId = board ? board : monopoly->getCurMonopolyId();
        for (int id = 1; id <= Tiles; ++id) {
            auto row = qnMonopolyTable.getRecord(id);
            // An isle without a table row is hidden, and its tile isn't filled.
            show(format("map%d", id), row);
            if (row) showTile(panel(format("map%d", id)), *row);
        }
        state("actions", curMonopolyId == monopoly->openBoard() ? "open" : "new");
    }

private:
    // Plays the button's sign first, and locks the choice meanwhile.
    void onClick(std::string button, std::function<void()> act) {
        onTap(button, [this, button, act] {
            part("tiles").touchable = false;
            // The sign's part is named after its button: "fight" plays "fightSign".
            part<qnUIAnimation>(button + "Sign").playAnimationOnce("click", "idle");
            run("actions").wait(ClickTime).then([this, act] {
                // Unlocks before acting, because the action may hide this window or only show a
                // message and leave it open.
                part("tiles").touchable = true;
                act();
            });
        });
    }

    void showTile(Panel tile, const MonopolyRow& board) {
        bool selected = board.id == curMonopolyId;
        tile.picture("isle", board.icon);
        // Either obstacle greys the isle, but the lock below stands for the level alone.
        tile.part("isle").grey = isTooHigh(board) || needPrePass(board.id);
        tile.text("name", "%d-%s", board.id, board.name());
        tile.show("lock", isTooHigh(board));
        tile.text("level", "Lv.%d", board.roleLvl);
        tile.show("selected", selected);
        // An award ready to claim stays visible even when another board is selected.
        tile.show("awardArea", selected || monopoly->getMonopolyAwardState(board.id) == ECommonState::YES);
        showAwards(tile, board);
        // Holds a reference to the row, so callers must pass the table's own row, not a local
        // copy.
        tile.onTap("touch", [this, &board] {
            if (isTooHigh(board)) g_Bubble.bubbleInfo(11245, board.roleLvl);  // "Reach level %d to unlock"
            else if (needPrePass(board.id)) g_Bubble.bubbleInfo(11592);
            // A board that can't be played yet is still selected after the message, so its awards
            // can be looked at.
            refresh(board.id);
        });
    }

    int curMonopolyId = 0;
};
}

void showMonopolyForceWnd(int board) { openWnd<tzMonopolyForceWnd>(board); }
WINDOW(tzMonopolyForceWnd, [] {
    // Lists board 1 as passed with its award ready, so isle 1 can be claimed and isle 2 isn't held
    // back by the earlier board.
    enterSampleBoard(2);
    showMonopolyForceWnd();
})
