// The forge's gem page: a line for each hole, and the button for new shapes
#include "game/common/tables/skill_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/bubble.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/equipment/detail_pages.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/heroes/equipment/gem_hole.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/tips/tips.h"

static void showGem(Panel line, const GemRow& gem) {
    line.text("gemName", gem.name);
    line.quality("gemName", gem.quality);
    qnHeroHelper::setHeroAttrTip(line.panel("attr"), getGemAttrType(gem));
    line.text("value", getGemValueStr(gem));
    line.show("buff", gem.buffId != 0);
    if (gem.buffId) line.text("buff", getBuffDesc(gem.buffId));
}

// Once the level is reached, it leads to the window where the wearer's holes are opened.
static void showClosedHole(Panel line, const Forged& forged, int level) {
    // Reaching the level exactly is enough: with a limit of 40, a piece at level 40 loses the grey
    // lock. A piece in the bag still leads nowhere, since the window behind the button needs a
    // hero.
    bool reached = forged.piece.Level >= level, leads = reached && forged.heroTid;
    line.state("", "closed");
    line.part("lock").grey = !reached;
    line.text("opensAt", reached ? getStringTable(10751) : getStringTable(11913, level));  // "Not open yet", "Needs..."
    line.show("go", leads);
    line.part<Button>("closed").setEnabled(leads);
    line.onTap("closed", [heroTid = forged.heroTid] { showHeroGemWnd(heroTid); });
}

// Puts a line into one of three states: closed, empty or filled. Taps on the hole differ too: an
// empty one opens the choice of gems, a filled one the tips of its gem, while "change" opens the
// choice for both.
static void showHoleLine(Panel line, const Forged& forged, int index) {
    if (index > std::ssize(forged.piece.GemList)) return showClosedHole(line, forged, getHoleRow(index).lvl);
    GemHole hole = forged.piece.GemList[index - 1];
    // Captures by value, so the tap works on copies of the hole and the piece as they were drawn.
    // A refresh has to set the actions anew for them to see later data.
    auto choose = [=] { showGemsSelect(hole, forged.heroTid, forged.piece, index); };
    line.state("", hole.GemTid ? "filled" : "empty");
    showSocket(line.panel("socket"), hole);
    line.onTap("change", choose);
    // Leaves before the gem table is read, as an empty hole has no gem to look up.
    if (!hole.GemTid) return line.onTap("hole", choose);
    line.onTap("hole", [=] { showGemTipsWnd({.heroTid = forged.heroTid, .equip = forged.piece, .index = index}); });
    showGem(line, qnGemTable[hole.GemTid]);
}

tzEquipDetailWnd_Gem::tzEquipDetailWnd_Gem(const Panel& page) : Panel(page) {
    int index = 0;
    // refresh finds the lines by these names, hole1 up to MaxHoles.
    for (Node* line : part("holes").children()) line->id = format("hole%d", ++index);
    onTap("reshape", [this] { showEquipAutoSelWnd(autoIndex_, [this](int goal) { refreshAuto(goal); }); });
}

void tzEquipDetailWnd_Gem::refresh(const Forged& forged) {
    // Kept for refreshAuto, which runs later from the selection window and needs the current piece
    // and wearer.
    forged_ = forged;
    for (int index = 1; index <= MaxHoles; ++index) showHoleLine(panel(format("hole%d", index)), forged, index);
    text("links", isAddition(forged.piece.GemList));
    // Addition is a fraction: 0.15 is handed to percent as 15.
    text("addition", "+" + percent(forged.piece.AttrInfo.Addition * 100));
}

// Refuses a goal that the open holes can't reach, since the run would only stop when the money is gone.
void tzEquipDetailWnd_Gem::refreshAuto(int goal) {
    // Stored before the check, so even a refused goal is what the selection window receives next
    // time.
    autoIndex_ = goal;
    if (goal > mostLinks(forged_.piece.GemList))
        return g_Bubble.bubbleInfo(getLayoutTable("Open more sockets for this goal."));
    showEquipAutoGemWnd(forged_.heroTid, forged_.piece.EquipId, goal);
}
