// The tooltips of equipment and of the gems set in it, with the actions for them
#include "game/common/foundation/holdings.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/wearers.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_actions.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/tips/equip_detail.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"

// Two tooltips are drawn here: one for equipment, given as an owned piece or as a table row, and
// one for a gem set in a piece. The openers near the end check the ids first, because the windows
// index the tables directly. Each refresh() fills the window and then sets the actions anew, with
// the tip captured by value, so that they still work after the call has returned. Badges ask the
// handlers for their state through functions instead of a stored result.
static bool hasBetterPiece(int heroTid, int slot) {
    auto hero = getHeroByTemplateId(heroTid);
    auto& heroes = g_Self::kHeroHandler;
    return hero && (heroes->hasBestEquipCanChange(*hero, slot) || heroes->hasComposeEquipChange(*hero, slot));
}

namespace {

class tzTipEquipWnd : public qnBaseWnd {
public:
    tzTipEquipWnd() : qnBaseWnd("heroes/tip_equip", TipOptions) {}

    // For an owned piece. Quality and stars come from the piece, not from its row, and the actions
    // appear only if isGotoUp is set. The way to get the piece is hidden here, unlike in the
    // overload for a row.
    void refresh(const EquipTip& tip) {
        const EquipInfo& piece = tip.equip;
        const EquipRow& equip = qnEquipTable[piece.TemplateId];
        item("icon").refreshEquip(tip);
        item("icon").setItemLevel(std::to_string(piece.Level));
        showHead(equip, piece.Quality, piece.Star);
        showEquipDetail(panel("detail"), piece, tip.heroTid);
        show("getWay", false);
        show("actions", tip.isGotoUp);
        if (tip.isGotoUp) offerActions(tip);
    }

    void refresh(const EquipRow& equip) {
        showAwardHead(*this, EResourceType::Equip, equip.id);
        showHead(equip, equip.quality, 0);
        showEquipDetail(panel("detail"), equip);
        show("actions", false);
        show("getWay");
        // Captures the row by reference, so pass a row that lives in the table and not a temporary
        // one.
        onTap("getWay", [&equip] { showGetWayWnd(EResourceType::Equip, equip.id, 0); });
    }

private:
    void showHead(const EquipRow& equip, int quality, int star) {
        showTipHead(*this, equip.name(), quality);
        showWearers(panel("wearers"), equip.heroType);
        // A row is passed with 0 stars, which hides them.
        show("stars", star > 0);
        part<Stars>("stars").showEquip(star);
    }

    void offerActions(const EquipTip& tip) {
        badge("change", [tip] { return hasBetterPiece(tip.heroTid, tip.subType); });
        badge("upgrade", [tip] { return g_Self::kEquipHandler->getEquipRed(tip.equip); });
        onLastTap(*this, "change", [tip] { showHeroEquipSelectWnd(tip.heroTid, tip.subType); });
        // Taking off is sent as a move from the wearer's slot to one of hero 0, which means
        // nobody.
        onLastTap(*this, "takeOff", [tip] { sendEquipWear(slotOf(tip.heroTid, tip.equip.EquipId), slotOf(0, "")); });
        onLastTap(*this, "upgrade", [tip] { showEquipDetailWnd(tip.heroTid, tip.equip); });
    }
};

// The taps set in the constructor read gemTid_ when they happen and so follow the gem shown last.
// Those that need the whole tip are set again by offerActions() on each refresh.
class tzTipGemWnd : public qnBaseWnd {
public:
    tzTipGemWnd() : qnBaseWnd("heroes/tip_gem", TipOptions) {
        const AwardInfo& castCost = gameCommonTable->gem.castCost;
        say("kind", 10058);  // "Gem"
        cost("cast", castCost);
        // Keeps a reference into the common table, which therefore has to outlive the window.
        onTap("costWay", [&castCost] { showGetWayWnd(castCost.Type, castCost.Id, 0); });
        onTap("getWay", [this] { showGetWayWnd(EResourceType::Gem, gemTid_, 0); });
        onTap("lock", [this] { toggleGemCollect(gemTid_); });
        // The tap on the lock doesn't redraw it; the picture follows when this event arrives.
        onEvent(Event_GemCollect_Ack, [this] { refreshCollectInfo(); });
    }

    void refresh(const GemTip& tip, const GemHole& hole) {
        // Stores the id while looking up the row, since refreshCollectInfo() below depends on it.
        const GemRow& gem = qnGemTable[gemTid_ = hole.GemTid];
        showAwardHead(*this, EResourceType::Gem, gem.id);
        showGemAttrs(slots("attrs"), gem.attr);
        show("buff", gem.buffId);
        if (gem.buffId) text("buffText", getBuffDesc(gem.buffId));
        text("text", gem.desc);
        show("lock", gem.type >= EGemType::Level6);
        // Recasting is offered only for the type MaxNum itself and never in a view-only tooltip,
        // while the lock starts at Level6.
        show("recast", !tip.viewOnly && gem.type == EGemType::MaxNum);
        show("actions", !tip.viewOnly);
        refreshCollectInfo();
        offerActions(tip, hole, gem);
    }

private:
    void refreshCollectInfo() { showLock(*this, g_Self::kGemHandler->isGemCollect(gemTid_)); }

    void offerActions(const GemTip& tip, const GemHole& hole, const GemRow& gem) {
        EquipSlot slot = slotOf(tip.heroTid, tip.equip.EquipId);
        // On a worn piece one gem fewer is wanted: if GemsPerLevel were 3, this gives 2 with a
        // hero and 3 without.
        int wanted = tip.heroTid ? GemsPerLevel - 1 : GemsPerLevel;
        badge("change", [=] { return g_Self::kEquipHandler->getEnchantItemRed(hole, tip.equip); });
        // The row is held by reference and must stay in its table, whereas wanted is copied
        // because it is a local.
        badge("compose", [&gem, wanted] { return g_Self::kGemHandler->previewRed(gem.type, gem.gemShape, wanted); });
        onLastTap(*this, "change", [=] { showGemsSelect(hole, tip.heroTid, tip.equip, tip.index); });
        onLastTap(*this, "remove", [=] { send(GS_Equip_GemRemove_Req{.SrcSlot = slot, .Index = tip.index}); });
        onLastTap(*this, "compose", [=] { showGemComposeWnd(0, tip.equip.EquipId, tip.index); });
        // hideWnd is handed over as a function and isn't called on this line.
        onTap("cast", [=] { recastGem(hole.GemTid, {true, slot, tip.index}, hideWnd<tzTipGemWnd>); });
    }

    int gemTid_ = 0;
};

}

static bool isKnownEquip(int templateId) {
    bool known = qnEquipTable.getRecord(templateId);
    // Logs the unknown id, as the openers then open nothing and the player sees no message.
    if (!known) warning("qnBagEquipDetail_Detail:refresh invalidId: %d", templateId);
    return known;
}

// Registers the opener while the statics are initialised. The tip comes by value and is checked
// before the window sees it.
static const bool opensPiece = showEquipTipsWnd.by([](EquipTip tip) {
    if (isKnownEquip(tip.equip.TemplateId)) openWnd<tzTipEquipWnd>(tip);
});
static const bool opensTemplate = showEquipFragTipsWnd.by([](int id) {
    if (isKnownEquip(id)) openWnd<tzTipEquipWnd>(qnEquipTable[id]);
});
void showGemTipsWnd(GemTip tip) {
    // Looks for the hole by its Index. A missing hole, or one whose gem id has no row, opens
    // nothing, and no warning is logged.
    auto hole = std::ranges::find(tip.equip.GemList, tip.index, &GemHole::Index);
    if (hole != tip.equip.GemList.end() && qnGemTable.getRecord(hole->GemTid)) openWnd<tzTipGemWnd>(tip, *hole);
}

static EquipInfo samplePiece() {
    // Takes the equipment with the most suited heroes and the gem with the highest buffId, so that
    // the optional sections have something to show. Neither table may be empty, as the results are
    // dereferenced at once.
    const EquipRow& equip = *std::ranges::max_element(qnEquipTable, {}, [](auto& row) { return row.fateHero.size(); });
    const GemRow& gem = *std::ranges::max_element(qnGemTable, {}, &GemRow::buffId);
    // The holes cover every case: hole 1 holds a gem, hole 2 is open but empty, and 3 to 5 are
    // missing and so drawn shut.
    return {.TemplateId = equip.id,
            .Quality = equip.quality,
            .Level = 40,
            .Star = 3,
            .AttrInfo = {{{EAttrType::PhysicAttack, EAttrAdditionType::Fixed, 840}}},
            .GemList = {{1, gem.gemShape, gem.id}, {2, 2, 0}}};
}
WINDOW(tzTipEquipWnd, [] { showEquipTipsWnd({samplePiece(), 1001, EEquipType::Weapon, true}); })
WINDOW(tzTipGemWnd, [] { showGemTipsWnd({1001, samplePiece(), 1}); })
