/*
 * Draws one gem hole of a piece and decides what a tap on it does. refresh stores the wearer and a
 * copy of the piece, and both drawing and tapping then work from that copy. Whether a hole is open
 * isn't stored apart: it follows from the length of GemList. Opening is sent to the server after a
 * question, so the hole changes when the piece is passed to refresh again.
 */
#include "game/heroes/equipment/gem_hole.h"

#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/tips/tips.h"

void showSocket(Panel socket, const GemHole& hole) {
    socket.picture("frame", getHoleFramePath(hole.Shape));
    socket.state("", hole.GemTid ? "filled" : "empty");
    if (!hole.GemTid) return;
    socket.picture("gem", qnGemTable[hole.GemTid].icon);
    socket.picture("nail", getHoleNailPath(hole.Shape));
}

tzGemCommonItem::tzGemCommonItem(Panel hole, int index) : Panel(hole), index_(index) {
    onTap("hole", [this] { onTouch(); });
}

const GemHole* tzGemCommonItem::hole() const {
    // Holes count from 1, GemList from 0. With three entries, hole 3 reads entry 2 and hole 4
    // gives null.
    return index_ <= std::ssize(equip_.GemList) ? &equip_.GemList[index_ - 1] : nullptr;
}
// With two holes open, hole 3 can be opened next and hole 4 is far.
bool tzGemCommonItem::isFar() const { return index_ > std::ssize(equip_.GemList) + 1; }

void tzGemCommonItem::refresh(int heroTid, const EquipInfo& equip) {
    bool samePiece = equip.EquipId == equip_.EquipId;
    // Taken by value before equip_ is replaced, because hole() points into equip_. A locked hole
    // gives nullopt, which differs from GemTid 0, so opening a hole plays the effect too.
    auto lastGem = hole() ? std::optional(hole()->GemTid) : std::nullopt;
    heroTid_ = heroTid;
    equip_ = equip;
    if (!hole()) return showLocked();
    showOpen(*hole());
    if (samePiece && lastGem != hole()->GemTid) playEffect(*this, "set");
}

void tzGemCommonItem::showLocked() const {
    int level = getHoleRow(index_).lvl;
    bool tooLow = level > equip_.Level;
    state("", "locked");
    part("lock").grey = tooLow || isFar();
    text("level", tooLow ? format("Lv.%d", level) : "");
    show("dot", false);
    show("up", false);
}

void tzGemCommonItem::showOpen(const GemHole& hole) const {
    auto gem = qnGemTable.getRecord(hole.GemTid);
    bool better = hole.GemTid ? g_Self::kEquipHandler->getEnchantItemRed(hole, equip_)
                              : !g_Self::kGemHandler->getGemsAtType(hole.Shape, &equip_).empty();
    state("", gem ? "filled" : "");
    showSocket(panel("socket"), hole);
    show("dot", better);
    show("up", gem && !better && g_Self::kGemHandler->previewRed(gem->type, gem->gemShape, GemsPerLevel - 1));
    if (!gem) return;
    qnHeroHelper::setHeroAttrTip(panel("attr"), getGemAttrType(*gem));
    text("value", getGemValueStr(*gem));
}

static void askToOpen(const EquipSlot& slot, int cost) {
    showMessageBoxWnd(getStringTable(10853, cost), [=] {  // "Open this socket for %d gem essence?"
        if (afford(EMoneyType::EquipHole, cost)) send(GS_Equip_HoleOpen_Req{slot});
    });
}

void tzGemCommonItem::onTouch() const {
    auto& row = getHoleRow(index_);
    // Once the level and the order are checked, a null hole() can only be the next one to open.
    if (row.lvl > equip_.Level) return g_Bubble.bubbleInfo(10743);  // "Raise the equipment's level first."
    if (isFar()) return g_Bubble.bubbleInfo(10744);                 // "Open the previous socket first."
    if (!hole()) askToOpen(slotOf(heroTid_, equip_.EquipId), row.cost);
    else if (!hole()->GemTid) showGemsSelect(*hole(), heroTid_, equip_, index_);
    else showGemTipsWnd({.heroTid = heroTid_, .equip = equip_, .index = index_});
}
