// The bag's cards for equipment, equipment fragments and gems
#include "game/common/tables/common_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/wearers.h"
#include "game/heroes/bag/info_panels.h"
#include "game/heroes/equipment/equip_frag_handler.h"
#include "game/heroes/equipment/frag_compose_wnd.h"
#include "game/heroes/equipment/gem_actions.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/tips/equip_detail.h"
#include "game/heroes/tips/tip_parts.h"

using namespace g_Self;

// Asks the handler by EquipId at the moment of the call instead of keeping the hero with the
// piece. 0 means that nobody wears it, which lets callers use the result as a condition.
static int wearerOf(const EquipInfo& piece) { return kEquipHandler->getEquipById(piece.EquipId).heroTid; }

// Turns the wearer into the form a slot uses, where nobody is -1 and not 0. A piece worn by hero
// 1001 gives Hero and 1001; an unworn one gives Bag and -1.
static EquipSlot sharedSlot(const EquipInfo& piece) {
    constexpr int Nobody = -1;
    EquipSlot slot;
    slot.EquipId = piece.EquipId;
    slot.SlotType = wearerOf(piece) ? EEquipSlotType::Hero : EEquipSlotType::Bag;
    slot.HeroTid = wearerOf(piece) ? wearerOf(piece) : Nobody;
    return slot;
}

// Leaves btnOpen visible as the window's common reset set it, and replaces only its caption, badge
// and action.
void showEquipInfo(qnBaseWnd& card, const EquipInfo& piece) {
    const EquipRow& row = qnEquipTable[piece.TemplateId];
    card.state("", "equip");
    showTipHead(card, row.name(), piece.Quality);
    card.item("icon").refreshEquip({piece});
    showWearers(card.panel("wearers"), row.heroType);
    showEquipDetail(card.panel("detail"), piece, wearerOf(piece));
    card.text("btnOpen", getLayoutTable("Improve"));
    card.badge("btnOpen", [piece] { return kEquipHandler->getEquipCanEnchant(piece); });
    // The piece is copied into the handler, but its wearer is looked up on the tap, so a change of
    // hero since the card was filled is respected.
    card.onTap("btnOpen", [piece] { showEquipDetailWnd(wearerOf(piece), piece); });
    card.onTap("btnShare", [piece] { showEquipShare(sharedSlot(piece)); });
}

// One button serves both cases. If 50 fragments are needed, 50 or more offer combining, while 49
// offer the ways to get more, with 50 passed on as the goal.
void showFragInfo(qnBaseWnd& card, const StackInfo& fragments) {
    int fragNum = kEquipFragHandler->getEquipComposeNeeds(fragments.Id).frag;
    bool enough = fragments.Count >= fragNum;
    card.state("", "fragments");
    showWearers(card.panel("wearers"), qnEquipTable[fragments.Id].heroType);
    card.text("needed", getStringTable(11253) + std::to_string(fragNum));  // "Needed: "
    card.say("btnOpen", enough ? 10138 : 10836);                           // "Combine", "Get"
    // The choice is fixed when the card is filled, so caption and action agree. A changed count
    // takes effect when the card is filled again.
    card.onTap("btnOpen", [=] {
        if (enough) showFragComposeWnd(fragments, EEquipSlotType::Bag);
        else showGetWayWnd(EResourceType::EquipFrag, fragments.Id, fragNum);
    });
}

// Separate from showGemInfo so that the window can redraw just the lock when a collect request is
// acknowledged.
void showGemCollectInfo(const Panel& card, int gemTid) { showLock(card, kGemHandler->isGemCollect(gemTid)); }

// Closes by name, since the question asked first may outlive the card.
static std::function<void()> closing(const qnBaseWnd& card) {
    // Copies the name into the function; capturing the card itself would leave a dangling
    // reference if the card were destroyed first.
    return [name = card.winName()] { hideWnd(name); };
}

// A buffId of 0 hides the buff, and its description is then not looked up. The recast part shows
// just for gems of type MaxNum, though its cost and handlers are set for the others too.
static void showGemBuff(qnBaseWnd& card, const GemRow& gem) {
    const AwardInfo castCost = gameCommonTable->gem.castCost;
    card.show("buff", gem.buffId);
    if (gem.buffId) card.text("buffText", getBuffDesc(gem.buffId));
    card.show("recast", gem.type == EGemType::MaxNum);
    card.cost("btnCast", castCost);
    card.onTap("btnCast", [&card, id = gem.id] { recastGem(id, {}, closing(card)); });
    card.onTap("costWay", [castCost] { showGetWayWnd(castCost.Type, castCost.Id, 0); });
}

// A gem of type MaxNum gets smelting in place of combining, so exactly one of btnSmelt and btnOpen
// shows. Collecting is offered from Level6 upwards, whichever of the two is there.
void showGemInfo(qnBaseWnd& card, const StackInfo& gems) {
    const GemRow& gem = qnGemTable[gems.Id];
    bool isTop = gem.type == EGemType::MaxNum;
    card.state("", "gem");
    card.say("kind", 10058);  // "Gem"
    showGemAttrs(card.slots("gemAttrs"), gem.attr);
    showGemBuff(card, gem);
    showGemCollectInfo(card, gem.id);
    card.show("btnCollect", gem.type >= EGemType::Level6);
    card.onTap("btnCollect", [id = gem.id] { toggleGemCollect(id); });
    card.show("btnSmelt", isTop);
    card.onTap("btnSmelt", [&card, id = gem.id] { decomposeGem(id, closing(card)); });
    card.show("btnOpen", !isTop);
    card.say("btnOpen", 10138);  // "Combine"
    onLastTap(card, "btnOpen", [id = gem.id] { showGemComposeWnd(id); });
}
