// The details of a cell and of a board, and the celebration when a board is passed.
#include "game/common/foundation/animation.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/window/backdrop.h"
#include "game/modes/monopoly/auto_run.h"
#include "game/modes/monopoly/monopoly_wnds.h"

using Kind = EMonopolyEventType;
using Land = EMonopolyLandType;

constexpr float PanelAfter = 0.5f, TouchAfter = 1.5333f;

// A cell has a level unless its land is one of the plain types or its event lies between Level1
// and FightBoss. The range test depends on the order of the event constants.
static bool hasLevel(const MonopolyLand& land) {
    constexpr int Plain[] = {Land::Go, Land::Recover, Land::Rebirth, Land::Random};
    bool isCovered = land.EventType >= Kind::Level1 && land.EventType <= Kind::FightBoss;
    return !std::ranges::count(Plain, land.LandType) && !isCovered;
}

// An event numbered above Res describes itself. Otherwise the land's text is used, and for a
// resource land that text is a format string, filled with the amount for its current stars.
static std::string describe(const MonopolyLand& land) {
    if (land.EventType > Kind::Res) return qnMonopolyEventTypeTable[land.EventType].desc();
    std::string text = qnMonopolyLandTypeTable[land.LandType].desc();
    return isResourceLand(land.LandType) ? format(text, qnMonopolyLandMapTable[land.LandId].amount(land.LandStar))
                                         : text;
}

namespace {
class tzMonopolyLandInfoWnd : public qnBaseWnd {
public:
    tzMonopolyLandInfoWnd() : qnBaseWnd("modes/monopoly_info") {
        onTap("back", [this] { hide(); });
    }
    void refresh(const MonopolyLand& land) {
        auto& type = qnMonopolyLandTypeTable[land.LandType];
        // getRecord() is used because a cell's event may have no row. The title then falls back to
        // the land type's name, as it does for cells without a level.
        auto event = qnMonopolyEventTypeTable.getRecord(land.EventType);
        text("title", hasLevel(land) && event ? event->name() : type.name());
        picture("icon", type.landIcon);
        show("level", hasLevel(land));
        text("level", "Lv.%d", land.LandStar);
        text("desc", describe(land));
    }
};

// Borrows the layout of the cell's details. A board has no level, so that part is hidden once, in
// the constructor.
class tzMonopolySceneInfoWnd : public qnBaseWnd {
public:
    tzMonopolySceneInfoWnd() : qnBaseWnd("modes/monopoly_info") {
        onTap("back", [this] { hide(); });
        show("level", false);
    }
    void refresh(int boardId) {
        auto& board = qnMonopolyTable[boardId];
        text("title", board.name());
        picture("icon", board.icon);
        text("desc", board.desc());
    }
};

// Closing is the player's tap on "anywhere", which also tells the server that the board is done
// with.
class tzMonopolyPassWnd : public qnBaseWnd {
public:
    tzMonopolyPassWnd() : qnBaseWnd("modes/monopoly_pass", {.full = true, .outside = ""}) {
        onTap("anywhere", [this] {
            send(GS_Monopoly_Close_Req{});
            hide();
        });
    }
    // Stops the automatic run, so the celebration waits for the player. The page starts empty: the
    // main part appears after half a second, and "anywhere" follows later, so an early tap can't
    // close the window.
    void refresh() {
        auto& board = qnMonopolyTable[g_Self::kMonopolyHandler->getCurMonopolyId()];
        setMonopolyAutoFalse();
        part<qnCombatScene>("scene").load(g_CombatSystem->combatSceneId);
        picture("isle", board.icon);
        text("boardName", board.name());
        show("main", false);
        show("anywhere", false);
        part<qnUIAnimation>("titleEffect").playAnimationOnce("victory", "victory_loop");
        run("page").wait(PanelAfter).then([this] { show("main"); }).wait(TouchAfter).then([this] { show("anywhere"); });
    }
};
}

void showMonopolyLandInfoWnd(const MonopolyLand& land) { openWnd<tzMonopolyLandInfoWnd>(land); }
void showMonopolySceneInfoWnd(int board) { openWnd<tzMonopolySceneInfoWnd>(board); }
void showMonopolyPassWnd() { openWnd<tzMonopolyPassWnd>(); }

WINDOW(tzMonopolyLandInfoWnd, [] { showMonopolyLandInfoWnd(makeBoard(1).LandList[1]); })
WINDOW(tzMonopolySceneInfoWnd, [] { showMonopolySceneInfoWnd(1); })
WINDOW(tzMonopolyPassWnd, [] {
    showMonopolyPassWnd();
    // Skips the timed sequence that refresh() started under the same name.
    findWnd<tzMonopolyPassWnd>()->skip("page");
})
